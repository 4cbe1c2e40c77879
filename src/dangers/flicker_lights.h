#pragma once

#include "dangers/world_event.h"
#include "engine/audio/audio_clip.h"
#include "engine/math/curve.h"

namespace murkwell {

class AbilityData;
class LightAbility;

// Lights the boat's lamps, plays with them for a while and puts them out. Nothing cuts it short.
class FlickerLightsWorldEvent final : public WorldEvent {
public:
    void Activate() override;

    static void Describe(TypeBuilder<FlickerLightsWorldEvent>& type);

private:
    void Leave() override {} // who asks has to wait
    void DelayedEventFinish();

    Curve flickerCurve;
    bool enableAfterFinish = false;
    Asset<AbilityData> lightAbilityData;
    AssetReference<AudioClip> flickerSFX;
    float flickerVolume = 1;

    Ref<LightAbility> lightAbility;
};

} // namespace murkwell
