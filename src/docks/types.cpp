/*
 * Makes the dock types known to the engine's type registry, in one function that other code calls.
 * Types::Add gets no object, just a class as its template argument, so what the registry learns
 * has to come from the class itself. SpeakerButton shows the pattern: it has a static Describe
 * that takes a TypeBuilder for its own class. Data, destinations and their screens stand in one
 * list.
 */
#include "docks/types.h"

#include "docks/base_destination_ui.h"
#include "docks/boat_actions_destination_ui.h"
#include "docks/destination.h"
#include "docks/destination_button.h"
#include "docks/destination_screens.h"
#include "docks/dock.h"
#include "docks/dock_data.h"
#include "docks/dock_progress_ui.h"
#include "docks/dock_ui.h"
#include "docks/highlight_condition.h"
#include "docks/market_destination.h"
#include "docks/market_destination_ui.h"
#include "docks/popup_destination_ui.h"
#include "docks/speaker_button.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

// Nothing is returned or kept here, so the calls matter for their effect on the registry alone. A
// new dock type needs its own line here as well as its header among the includes above.
void AddDockTypes() {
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
    Types::Add<DockUI>();
    Types::Add<BaseDestinationUI>();
    Types::Add<DestinationButton>();
    Types::Add<VexDestinationButton>();
    Types::Add<SubDestinationButton>();
    Types::Add<SpeakerButton>();
    Types::Add<BoatActionsDestinationUI>();
    Types::Add<DockProgressUI>();
    Types::Add<DialogueHijack>();
    Types::Add<CharacterDestinationUI>();
    Types::Add<StorageDestinationUI>();
    Types::Add<OverflowStorageDestinationUI>();
    Types::Add<RestDestinationUI>();
    Types::Add<PopupDestinationUI>();
    Types::Add<ResearchDestinationUI>();
    Types::Add<UpgradeDestinationUI>();
}

} // namespace murkwell
