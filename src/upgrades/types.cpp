/*
 * Registers the types of this folder with the reflection system in a single call. A new described
 * type has to be added to the list as well as given its Describe method.
 */
#include "upgrades/types.h"

#include "engine/reflection/type_builder.h"
#include "upgrades/constructable_building_manager.h"
#include "upgrades/constructable_destination_data.h"
#include "upgrades/recipe_data.h"
#include "upgrades/research_coroutine.h"
#include "upgrades/research_helper.h"
#include "upgrades/research_notch.h"
#include "upgrades/research_prerequisites.h"
#include "upgrades/upgrade_data.h"
#include "upgrades/upgrade_manager.h"

namespace murkwell {

void AddUpgradeTypes() {
    // In this list a base comes before the classes derived from it, as here with
    // RecipeListDestinationTier next; keep to that when adding one.
    Types::Add<BaseDestinationTier>();
    Types::Add<RecipeListDestinationTier>();
    Types::Add<ConstructableDestinationData>();
    Types::Add<ConstructableBuildingDependencyData>();
    Types::Add<ConstructableBuildingDependencyConfig>();
    Types::Add<ConstructableBuildingManager>();
    Types::Add<BuildingStateResponder>();
    Types::Add<RecipeData>();
    Types::Add<ItemRecipeData>();
    Types::Add<AbilityRecipeData>();
    Types::Add<HullRecipeData>();
    Types::Add<BuildingRecipeData>();
    Types::Add<ResearchPrerequisite>();
    Types::Add<OwnedItemResearchablePrerequisite>();
    Types::Add<ResearchedItemResearchablePrerequisite>();
    // A plain struct that UpgradeData holds in a list, so it is registered in its own right.
    Types::Add<UpgradeCost>();
    Types::Add<UpgradeData>();
    Types::Add<HullUpgradeData>();
    Types::Add<SlotUpgradeData>();
    Types::Add<UpgradeManager>();
    Types::Add<ResearchHelper>();
    Types::Add<ResearchNotch>();
    Types::Add<ResearchCoroutine>();
}

} // namespace murkwell
