#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/audio/audio_clip.h"
#include "engine/audio/audio_mixer.h"
#include "engine/math/curve.h"
#include "engine/objects/component.h"

namespace engine {
class ParticleSystem;
}

namespace murkwell {

// Strikes around the boat, again and again while the weather wants it. The thunder comes later, the farther away it is.
class Lightning final : public Component {
public:
    std::vector<AssetReference<AudioClip>> lightningSFXRefs;
    std::vector<AssetReference<AudioClip>> thunderSFXRefs;
    Ref<ParticleSystem> particles; // the bolt
    Asset<AudioGroup> audioMixerGroup;
    float minRange = 0; // metres from the boat
    float maxRange = 0;
    float thunderDelay = 0;              // seconds a metre
    Ref<Transform> lightningCenterProxy; // stands for a boat where there is none
    Curve flash;                         // how brightly a strike lights the world, by seconds since then

    void SetLightningDelay(float min, float max); // seconds between strikes; 0 ends them
    void Emit();                                  // one strike now

    static void Describe(TypeBuilder<Lightning>& type);

private:
    void OnFrame() override;
    void OnDisabled() override;

    void LightWorld();
    Vector3 Centre() const;
    void Play(const std::vector<AssetReference<AudioClip>>& clips) const;
    Routine Thunder(float distance);

    float lightningDelayMin = 0;
    float lightningDelayMax = 0;
    RoutineHandle delayedThunderPlay;
    bool isPlayingLightning = false;
    float timeUntilNextStrike = 0;
    float timeSinceStrike = 0;
    bool isWorldLit = false;
};

} // namespace murkwell
