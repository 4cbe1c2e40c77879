/*
 * Two components write readings into the log from OnFrame. One reports the depth that its
 * DepthMonitor holds, with more than a second between lines; the other reports in every frame in
 * which there is a patch of ooze at its position.
 */
#include "debug/probes.h"

#include "core/custom_debug.h"
#include "core/game_manager.h"
#include "engine/math/number_format.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "ooze/ooze_patch.h"
#include "ooze/ooze_patch_manager.h"
#include "places/monitors.h"
#include "texts/number_text.h"

namespace murkwell {

void PlayerDepthMonitor::OnFirstFrame() {
    Console::Add(this, {{"depth.monitor", &PlayerDepthMonitor::ToggleLogging, 1, 1,
                         "Toggles the logging of player depth [0/1]"}});
}

void PlayerDepthMonitor::ToggleLogging(const ConsoleArguments& arguments) {
    loggingEnabled = arguments[0].Float() == 1;
    depthMonitor->SetEnabled(loggingEnabled);
    // The monitor has rested while logging was off, so the depth is renewed at once for the first
    // line.
    if (loggingEnabled) depthMonitor->UpdateDepth();
}

void PlayerDepthMonitor::OnFrame() {
    // Counts on while logging is off and starts at infinity, so the first line needn't wait a
    // second after switching on.
    timeSinceDepthUpdated += Time::delta;
    if (!loggingEnabled || timeSinceDepthUpdated <= 1) return;
    timeSinceDepthUpdated = 0;
    // CurrentDepth is multiplied by 100 for metres: 0.35 is written as 35.00m.
    CustomDebug::EditorLog(
        "[PlayerDepthMonitor] Player is above depth: " + NumberText(depthMonitor->CurrentDepth * 100, "0.00") + "m");
}

void OozeSamplingTestScript::OnFrame() {
    const auto patch = Game().OozePatchManager->TryGetOozePatchAtPosition(Position());
    if (!patch) return;
    CustomDebug::EditorLog("[OozeSamplingTestScript] Update() in ooze patch: " +
                           FormatNumber(patch->GetProportionFilled()));
}

void PlayerDepthMonitor::Describe(TypeBuilder<PlayerDepthMonitor>& type) {
    type.Base<Component>();
    type.Fields<&PlayerDepthMonitor::depthMonitor>();
}
void OozeSamplingTestScript::Describe(TypeBuilder<OozeSamplingTestScript>& type) { type.Base<Component>(); }

} // namespace murkwell
