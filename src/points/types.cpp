/*
 * Adds the component and data classes of the points of interest to the reflection registry, all
 * through the one function AddPointTypes.
 */
#include "points/types.h"

#include "engine/reflection/type_builder.h"
#include "points/conversation_poi.h"
#include "points/conversation_trigger.h"
#include "points/dock_poi.h"
#include "points/dock_poi_handler.h"
#include "points/inspect_poi_handler.h"
#include "points/interact_point_ui.h"
#include "points/item_poi.h"
#include "points/item_poi_data_model.h"
#include "points/item_poi_handler.h"
#include "points/player_poi_interaction.h"
#include "points/teleport_anchor_poi.h"
#include "points/teleport_anchor_poi_handler.h"

namespace murkwell {

// Nothing registers itself here: a new class of this folder needs its own line, and its header
// among the includes above.
void AddPointTypes() {
    Types::Add<ItemPOIDataModel>();
    Types::Add<DockPOI>();
    Types::Add<ItemPOI>();
    Types::Add<InspectPOI>();
    Types::Add<AutoMovePOI>();
    Types::Add<ExplosivePOI>();
    Types::Add<ConversationTrigger>();
    Types::Add<TeleportAnchorPOI>();
    Types::Add<PlayerPOIInteraction>();
    Types::Add<ItemPOIHandler>();
    Types::Add<DockPOIHandler>();
    Types::Add<InspectPOIHandler>();
    Types::Add<TeleportAnchorPOIHandler>();
    Types::Add<InteractPointUI>();
}

} // namespace murkwell
