/*
 * Switches a beam between going round and pointing at one place, by a command from the dialogue. A
 * toggle enables one of the two turning components and disables the other, while two tweens bring
 * the scale and the front part to the values for that state.
 */
#include "places/lighthouse_beam.h"

#include "core/managers.h"
#include "engine/reflection/type_builder.h"
#include "engine/tweens/transform_tweens.h"
#include "places/ambient_props.h"
#include "places/followers.h"
#include "story/murkwell_dialogue_runner.h"

namespace murkwell {
namespace {

constexpr float secondsToPoint = 2.5f;

}

void LighthouseBeam::OnCreated() {
    // Kept before a toggle can change them, as these are what the tweens go back to.
    origScale = transform->LocalScale();
    origFrontFacingPos = frontFacingBeam->LocalPosition();
}

void LighthouseBeam::OnFirstFrame() {
    Runner().AddCommand("TogglePointToFinalePOI", this, &LighthouseBeam::TogglePointToFinalePOI);
}

void LighthouseBeam::TogglePointToFinalePOI(bool point) {
    isPointing = point;
    constantlyRotateOnY->SetEnabled(!point);
    lookAtTarget->SetEnabled(point);
    lookAtTarget->target = finalePOI;
    // A toggle within the running time of the last one would otherwise leave two tweens writing
    // the same value.
    scaleTweener.Kill();
    frontTweener.Kill();
    scaleTweener = TweenScale(*transform, point ? pointingScale : origScale, secondsToPoint);
    frontTweener =
        TweenLocalPosition(*frontFacingBeam, point ? pointingFrontFacingTransform : origFrontFacingPos, secondsToPoint);
}

void LighthouseBeam::Describe(TypeBuilder<LighthouseBeam>& type) {
    using Beam = LighthouseBeam;
    type.Base<Component>();
    type.Fields<&Beam::finalePOI, &Beam::frontFacingBeam, &Beam::lookAtTarget, &Beam::constantlyRotateOnY,
                &Beam::pointingScale, &Beam::pointingFrontFacingTransform>();
    type.Property<&Beam::isPointing>("isPointing");
}

} // namespace murkwell
