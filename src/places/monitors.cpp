#include "places/monitors.h"

#include <glm/geometric.hpp>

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
    timeSinceDepthUpdated = 0;
    CurrentDepth = GameManager::Instance->WaveController->SampleWaterDepthAtPosition(Position());
}

void PlayerProximityMonitor::OnFrame() {
    timeSinceProximityUpdated += Time::delta;
    if (timeSinceProximityUpdated > updateFrequencySec) Look();
}

void PlayerProximityMonitor::Look() {
    const auto& player = GameManager::Instance->Player;
    if (!player) return;
    timeSinceProximityUpdated = 0;
    CurrentProximity = glm::distance(Position(), player->Position());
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
