#include "docks/types.h"

#include "docks/base_destination.h"
#include "docks/dock_data.h"
#include "docks/highlight_condition.h"
#include "docks/market_destination.h"
#include "docks/market_destination_ui.h"
#include "docks/recipe_data.h"
#include "docks/research_prerequisites.h"
#include "docks/upgrade_data.h"
#include "docks/upgrade_manager.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

void AddDockTypes() {
    Types::Add<AssetReferenceOverride>();
    Types::Add<BaseDestination>();
    Types::Add<DockData>();
    Types::Add<HighlightConditionExtraData>();
    Types::Add<HighlightCondition>();
    Types::Add<MarketTabConfig>();
    Types::Add<MarketDestination>();
    Types::Add<MarketDestinationUI>();
    Types::Add<RecipeData>();
    Types::Add<ItemRecipeData>();
    Types::Add<AbilityRecipeData>();
    Types::Add<HullRecipeData>();
    Types::Add<BuildingRecipeData>();
    Types::Add<OwnedItemResearchablePrerequisite>();
    Types::Add<ResearchedItemResearchablePrerequisite>();
    Types::Add<UpgradeCost>();
    Types::Add<UpgradeData>();
    Types::Add<HullUpgradeData>();
    Types::Add<SlotUpgradeData>();
    Types::Add<UpgradeManager>();
}

} // namespace murkwell
