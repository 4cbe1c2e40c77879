/*
 * Declares a component that plays one flicker at a time: BeginFlicker fills the private state, and
 * OnFrame uses it up until the duration is over.
 */
#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/math/curve.h"
#include "engine/objects/component.h"

namespace murkwell {

class BoatModelProxy;
class PlayerLight;

// Lets the boat's lamps flicker along a curve.
class LightFlickerEffect final : public Component {
public:
    Ref<murkwell::BoatModelProxy> boatModelProxy;
    std::vector<Ref<PlayerLight>> lights;
    float maxMaterialLightStrength = 0;

    // The last argument decides whether lamps and beams stay on afterwards.
    void BeginFlicker(const Curve& newCurve, float durationSec, bool leaveOn);

    static void Describe(TypeBuilder<LightFlickerEffect>& type);

private:
    void OnFrame() override;
    void Shine(float strength);
    void Finish();
    void SwitchLights(bool isOn);
    void SwitchBeams(bool isOn);

    // Read from 0 at the start to 1 at the end, whatever the duration.
    Curve flickerCurve; // strength over its progress
    float flickerDurationSec = 0;
    bool enableAfterFinish = false;
    // Seconds since the start, which may run past the duration in the last frame.
    float currentFlickerDuration = 0;
    bool isFlickering = false;
};

} // namespace murkwell
