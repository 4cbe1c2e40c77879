#pragma once

#include "core/prelude.h"
#include "engine/assets/object_template.h"
#include "engine/objects/component.h"

namespace engine {
class Animator;
class AudioSource;
} // namespace engine

namespace murkwell {

class VibrationData;

// They swell and burst when a troubled mind comes near. Their animation tells when.
class ExplodingMushrooms final : public Component {
public:
    Ref<Animator> mushroomAnimator;
    float sanityThreshold = 0;
    Ref<AudioSource> growAudioSource;
    Asset<ObjectTemplate> explodeVFX;
    float pitchMin = 1;
    float pitchMax = 1;
    Asset<VibrationData> explodeVibration;

    void OnExplode();
    void OnReset();

    static void Describe(TypeBuilder<ExplodingMushrooms>& type);

private:
    void OnCreated() override;
    void OnTriggerEntered(Collider& other) override;
};

} // namespace murkwell
