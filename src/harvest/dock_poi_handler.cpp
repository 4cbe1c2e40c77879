/*
 * Remembers the dock that is on offer, with a flag that says whether there is one. Both change
 * together.
 */
#include "harvest/dock_poi_handler.h"

#include "boat/ability_data.h"
#include "boat/player.h"
#include "engine/reflection/type_builder.h"
#include "harvest/dock_poi.h"
#include "input/murkwell_player_action.h"

namespace murkwell {

void DockPOIHandler::OnCreated() {}
void DockPOIHandler::OnEnabled() {}
void DockPOIHandler::OnDisabled() {}
// A second call simply replaces the dock; no Deactivate is needed in between.
void DockPOIHandler::Activate(Ref<DockPOI> dockPoi) {
    targetDockPOI = dockPoi;
    IsHandlerActive = true;
}
void DockPOIHandler::Deactivate() {
    targetDockPOI = nullptr;
    IsHandlerActive = false;
}
void DockPOIHandler::CancelDockingAttempt() {}

void DockPOIHandler::Describe(TypeBuilder<DockPOIHandler>& type) { type.Base<Component>(); }

} // namespace murkwell
