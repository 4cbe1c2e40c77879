/*
 * BeginFlicker stores a curve and switches the lamps on, OnFrame reads the curve at the share of
 * time that has passed, and Shine applies the result until Finish ends the run. Two sets of lights
 * are involved: those of the boat's model are switched on and off as objects, while the
 * component's own list has its intensity and range scaled.
 */
#include "boat/light_flicker_effect.h"

#include <algorithm>

#include "boat/boat_model_proxy.h"
#include "boat/player_light.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/light.h"

namespace murkwell {

void LightFlickerEffect::BeginFlicker(const Curve& newCurve, float durationSec, bool leaveOn) {
    flickerCurve = newCurve;
    flickerDurationSec = durationSec;
    enableAfterFinish = leaveOn;
    isFlickering = true;
    // A call during a flicker starts over with the new curve from its beginning.
    currentFlickerDuration = 0;
    SwitchLights(true);
}

void LightFlickerEffect::OnFrame() {
    if (!isFlickering) return;
    currentFlickerDuration += Time::delta;
    // After 0.5 of 2 seconds the progress is 0.25. A duration of 0 would divide by zero, so
    // progress stays 0 and the flicker ends in the same frame.
    const float progress =
        flickerDurationSec > 0 ? std::clamp(currentFlickerDuration / flickerDurationSec, 0.0f, 1.0f) : 0;
    Shine(flickerCurve.Evaluate(progress));
    if (currentFlickerDuration >= flickerDurationSec) Finish();
}

void LightFlickerEffect::Shine(float strength) {
    // A curve may overshoot: 1.3 shines like 1, and -0.2 like 0.
    const float share = std::clamp(strength, 0.0f, 1.0f);
    boatModelProxy->SetLightStrength(share * maxMaterialLightStrength);
    SwitchBeams(strength > 0);
    for (const auto& light : lights) {
        // The share applies to the calculated value and not to the current one, or the light would
        // shrink further with each frame.
        light->SetIntensity(share * light->CalculatedIntensity);
        light->SetRange(share * light->CalculatedRange);
    }
}

void LightFlickerEffect::Finish() {
    isFlickering = false;
    // The full values return even if the lamps go dark, so the curve's last value doesn't linger
    // in them.
    for (const auto& light : lights) {
        light->SetIntensity(light->CalculatedIntensity);
        light->SetRange(light->CalculatedRange);
    }
    if (enableAfterFinish) boatModelProxy->SetLightStrength(maxMaterialLightStrength);
    SwitchBeams(enableAfterFinish);
    SwitchLights(enableAfterFinish);
}

void LightFlickerEffect::SwitchLights(bool isOn) {
    for (const auto& light : boatModelProxy->Lights) light->object->SetActive(isOn);
}
void LightFlickerEffect::SwitchBeams(bool isOn) {
    for (const auto& beam : boatModelProxy->LightBeams) beam->SetActive(isOn);
}

void LightFlickerEffect::Describe(TypeBuilder<LightFlickerEffect>& type) {
    type.Base<Component>();
    type.Fields<&LightFlickerEffect::boatModelProxy, &LightFlickerEffect::lights,
                &LightFlickerEffect::maxMaterialLightStrength>();
}

} // namespace murkwell
