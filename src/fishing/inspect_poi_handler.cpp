/*
 * Switches the offer of a look on and off with one flag; the spot that is passed in is not kept.
 */
#include "fishing/inspect_poi_handler.h"

#include "engine/reflection/type_builder.h"
#include "fishing/conversation_poi.h"

namespace murkwell {

void InspectPOIHandler::Activate(Ref<ConversationPOI> /*poi*/) { IsHandlerActive = true; }

void InspectPOIHandler::Deactivate() { IsHandlerActive = false; }

void InspectPOIHandler::Describe(TypeBuilder<InspectPOIHandler>& type) { type.Base<Component>(); }

} // namespace murkwell
