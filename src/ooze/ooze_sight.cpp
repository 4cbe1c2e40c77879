/*
 * Tints the whole scene while ooze is near the boat, and hands the global ooze fade to the
 * shaders. The darkening reads the two flags that PlayerOozeDetector sets on the patch manager,
 * and smooths them in steps: they push a velocity, the velocity moves a target, and the shown
 * strength follows the target. The rig's phase sets how far the target can go.
 */
#include "ooze/ooze_sight.h"

#include <algorithm>

#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/math/approach.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/environment.h"
#include "ooze/ooze_patch_manager.h"
#include "saves/save_data.h"

namespace murkwell {
namespace {

void ShowDarkness(float strength) { Environment::tintStrength = strength; }

} // namespace

void OozePatchSceneDarkening::OnEnabled() {
    Listen(Events().OnVEXWorldPhaseChanged, &OozePatchSceneDarkening::OnVexWorldPhaseChanged);
    // The limit is 0 until this call, which would hold the target at 0 too.
    OnVexWorldPhaseChanged(Record().VEXWorldPhase());
}

void OozePatchSceneDarkening::OnVexWorldPhaseChanged(int phase) {
    // With the default limits of 0 and 1, phase 3 gives 0.6, and from phase 5 on it stays at 1.
    const float progress = std::min(static_cast<float>(phase) / 5, 1.0f);
    maximumDarknessForVexPhase = minDarkness + (maximumDarkness - minDarkness) * progress;
}

void OozePatchSceneDarkening::OnFirstFrame() { ShowDarkness(targetStrength); }
// The tint belongs to the environment and not to this object, so it would stay on after it.
void OozePatchSceneDarkening::OnDestroyed() { ShowDarkness(0); }

void OozePatchSceneDarkening::OnFrame() {
    const auto& ooze = Game().OozePatchManager;
    if (!ooze) return;
    const bool isInSight = ooze->isOozeNearToPlayer || ooze->isOozeFarToPlayer;
    // The velocity needs a second to swing from -0.5 to 0.5, so after ooze comes into sight the
    // target may go on falling for up to half a second. At 0.5 and the default speed of 2 the
    // target moves by 1 in a second.
    changeVelocity = std::clamp(changeVelocity + (isInSight ? Time::delta : -Time::delta), -0.5f, 0.5f);
    targetStrength =
        std::clamp(targetStrength + changeVelocity * Time::delta * transitionSpeed, 0.0f, maximumDarknessForVexPhase);
    darkeningStrength = Approach(darkeningStrength, targetStrength, Time::delta * transitionSpeed);
    Environment::tint = color;
    ShowDarkness(darkeningStrength);
}

void GlobalOozeVisibilityController::OnFrame() {
    GlobalShaderValues().SetFloat("_GlobalOozeFade", globalOozeFadeAmount);
}

void OozePatchSceneDarkening::Describe(TypeBuilder<OozePatchSceneDarkening>& type) {
    type.Base<Component>();
    type.Fields<&OozePatchSceneDarkening::transitionSpeed, &OozePatchSceneDarkening::minDarkness,
                &OozePatchSceneDarkening::maximumDarkness, &OozePatchSceneDarkening::color>();
}
void GlobalOozeVisibilityController::Describe(TypeBuilder<GlobalOozeVisibilityController>& type) {
    type.Base<Component>();
    type.Fields<&GlobalOozeVisibilityController::globalOozeFadeAmount>();
}

} // namespace murkwell
