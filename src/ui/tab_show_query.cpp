/*
 * Answers whether the player may enter a tab, from the state of buildings, abilities and upgrades.
 * The answers are worked out afresh on each call and nothing is cached. Neither query here
 * overrides GetCanShow, so a tab that they refuse stays visible and the container gives it the
 * locked picture.
 */
#include "ui/tab_show_query.h"

#include "abilities/ability_data.h"
#include "abilities/player_ability_manager.h"
#include "core/game_manager.h"
#include "engine/reflection/type_builder.h"
#include "saves/save_data.h"
#include "upgrades/constructable_building_manager.h"
#include "upgrades/upgrade_data.h"

namespace murkwell {

bool BuildingTabShowQuery::GetCanNavigate() {
    const auto& buildings = *Game().ConstructableBuildingManager;
    return buildings.GetIsBuildingConstructed(BuildingTierId) || buildings.GetCanBuildingBeConstructed(BuildingTierId);
}

bool ResearchTabShowQuery::GetCanNavigate() {
    const auto game = GameManager::Instance;
    // Each condition counts only if its asset is set; with neither set the tab is open. The null
    // test also guards the dereference of the upgrade below.
    if (dependentAbility && !game->PlayerAbilities->GetIsAbilityUnlocked(dependentAbility)) return false;
    return !dependentUpgrade || Record().GetIsUpgradeOwned(*dependentUpgrade);
}

void TabShowQuery::Describe(TypeBuilder<TabShowQuery>& type) {
    type.Base<Component>();
    type.Fields<&TabShowQuery::canNavigateChanged, &TabShowQuery::canShowChanged>();
}

void BuildingTabShowQuery::Describe(TypeBuilder<BuildingTabShowQuery>& type) {
    type.Base<TabShowQuery>();
    type.Fields<&BuildingTabShowQuery::BuildingTierId>();
}

void ResearchTabShowQuery::Describe(TypeBuilder<ResearchTabShowQuery>& type) {
    type.Base<TabShowQuery>();
    type.Fields<&ResearchTabShowQuery::dependentUpgrade, &ResearchTabShowQuery::dependentAbility>();
}

} // namespace murkwell
