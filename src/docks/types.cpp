#include "docks/types.h"

#include "docks/base_destination_ui.h"
#include "docks/boat_actions_destination_ui.h"
#include "docks/constructable_building_manager.h"
#include "docks/constructable_destination_data.h"
#include "docks/destination_button.h"
#include "docks/destination_screens.h"
#include "docks/dock.h"
#include "docks/dock_data.h"
#include "docks/dock_progress_ui.h"
#include "docks/dock_ui.h"
#include "docks/highlight_condition.h"
#include "docks/market_destination.h"
#include "docks/market_destination_ui.h"
#include "docks/recipe_data.h"
#include "docks/research_helper.h"
#include "docks/research_prerequisites.h"
#include "docks/upgrade_data.h"
#include "docks/upgrade_manager.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

void AddDockTypes() {
    Types::Add<BaseDestinationTier>();
    Types::Add<RecipeListDestinationTier>();
    Types::Add<ConstructableDestinationData>();
    Types::Add<ConstructableBuildingDependencyData>();
    Types::Add<ConstructableBuildingDependencyConfig>();
    Types::Add<ConstructableBuildingManager>();
    Types::Add<BuildingStateResponder>();
    Types::Add<CharacterDestination>();
    Types::Add<StorageDestination>();
    Types::Add<OverflowStorageDestination>();
    Types::Add<RestDestination>();
    Types::Add<ResearchDestination>();
    Types::Add<UpgradeDestination>();
    Types::Add<ConstructableDestination>();
    Types::Add<UndockDestination>();
    Types::Add<BoatActionsDestination>();
    Types::Add<MarketTabConfig>();
    Types::Add<MarketDestination>();
    Types::Add<ShipyardDestination>();
    Types::Add<Dock>();
    Types::Add<ConditionalDockStruct>();
    Types::Add<ConditionalDock>();
    Types::Add<AssetReferenceOverride>();
    Types::Add<DockData>();
    Types::Add<HighlightConditionExtraData>();
    Types::Add<HighlightCondition>();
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
    Types::Add<ResearchHelper>();
    Types::Add<DockUI>();
    Types::Add<BaseDestinationUI>();
    Types::Add<DestinationButton>();
    Types::Add<VexDestinationButton>();
    Types::Add<SubDestinationButton>();
    Types::Add<BoatActionsDestinationUI>();
    Types::Add<DockProgressUI>();
    Types::Add<DialogueHijack>();
    Types::Add<CharacterDestinationUI>();
    Types::Add<StorageDestinationUI>();
    Types::Add<OverflowStorageDestinationUI>();
    Types::Add<RestDestinationUI>();
}

} // namespace murkwell
