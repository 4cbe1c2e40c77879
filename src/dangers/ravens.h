#pragma once

#include <vector>

#include "dangers/world_event.h"
#include "engine/audio/audio_clip.h"

namespace engine {
class Animator;
class AudioSource;
class ParticleSystem;
} // namespace engine

namespace murkwell {

class VibrationData;

// Ravens circle above the boat and steal small fish. Their animation tells when they swoop.
class RavenWorldEvent final : public WorldEvent {
public:
    Ref<ParticleSystem> swirlingRavenParticleSystem;
    float finishDelaySec = 0;
    Ref<Animator> ravenAnimator;
    Ref<AudioSource> audioSource;
    float ravenAttackDelay = 0; // seconds from one swoop to the next
    int numAttacksToMake = 0;
    std::vector<AssetReference<AudioClip>> attackSFX;
    int stealableFishSizeThreshold = 0; // cells of the largest that they can carry
    Asset<VibrationData> stealFishVibration;

    void Activate() override;
    void OnRavenAttackBegin();
    void OnRavenAttackComplete();

    static void Describe(TypeBuilder<RavenWorldEvent>& type);

private:
    void OnFrame() override;
    void Leave() override;

    double timeOfLastRavenAttack = 0;
    int numAttacksMade = 0;
};

} // namespace murkwell
