/*
 * Two components that each refresh a reading after a set time instead of every frame. Their timers
 * start at infinity, so the first frame is already due, and a reading sets its timer back to 0.
 */
#include "places/monitors.h"

#include "boat/boat_place.h"
#include "boat/player.h"
#include "core/game_manager.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "sea/wave_controller.h"

namespace murkwell {

void DepthMonitor::OnFrame() {
    timeSinceDepthUpdated += Time::delta;
    if (timeSinceDepthUpdated > depthUpdateFrequencySec) UpdateDepth();
}

void DepthMonitor::UpdateDepth() {
    // A call from outside restarts the wait too, so the next reading comes a full interval later.
    timeSinceDepthUpdated = 0;
    CurrentDepth = Game().WaveController->SampleWaterDepthAtPosition(Position());
}

void PlayerProximityMonitor::OnFrame() {
    timeSinceProximityUpdated += Time::delta;
    if (timeSinceProximityUpdated > updateFrequencySec) Look();
}

void PlayerProximityMonitor::Look() {
    // Leaves before the timer is reset, so a look that was due is tried again each frame until
    // there is a boat.
    if (!Game().Player) return;
    timeSinceProximityUpdated = 0;
    CurrentProximity = DistanceToBoat(*this);
}

void DepthMonitor::Describe(TypeBuilder<DepthMonitor>& type) {
    type.Base<Component>();
    type.Fields<&DepthMonitor::depthUpdateFrequencySec>();
    type.Property<&DepthMonitor::CurrentDepth>("CurrentDepth");
}
void PlayerProximityMonitor::Describe(TypeBuilder<PlayerProximityMonitor>& type) {
    type.Base<Component>();
    type.Fields<&PlayerProximityMonitor::updateFrequencySec>();
    type.Property<&PlayerProximityMonitor::CurrentProximity>("CurrentProximity");
}

} // namespace murkwell
