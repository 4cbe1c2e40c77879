/*
 * Declares the component whose methods a bait trap's clips call, together with the sound,
 * animator, particle and vibration references those methods use. The methods go straight to these
 * references, so they must be set before a clip runs.
 */
#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/audio/audio_clip.h"
#include "engine/objects/component.h"

namespace engine {
class Animator;
class AudioSource;
class ParticleSystem;
} // namespace engine

namespace murkwell {

class VibrationData;

// What happens at a bait trap while its animation runs, which calls all of this.
class TwistedStrandTrapAnimationEvents final : public Component {
public:
    // The mortar has a source of its own, used by PlayFireSFX; the other sounds share
    // trapAudioSource.
    Ref<AudioSource> trapAudioSource, mortarAudioSource;
    // Random::Pick draws from these, whereas the single clips below are played as they are.
    std::vector<Asset<AudioClip>> emergeSFXClips, emergeCallSFXClips, trappedSFXClips;
    Asset<AudioClip> eatingSFXClip, triggerSFXClip, explodeSFXClip;
    Ref<Animator> mainTrapAnimator, trapAnimator, monsterAnimator;
    Ref<ParticleSystem> mortarFireParticles, mortarHitParticles;
    Asset<VibrationData> mortarFireVibration, mortarHitVibration;

    void MortarFire();
    void MortarHit();
    void StartTrap();
    void ResetTrap();
    void SetDestroyed();
    void StartMonsterAnimations();
    void StartBaitEat();

    void PlayEmergeSFX();
    void PlayEmergeCallSFX();
    void PlayTrappedSFX();
    void PlayEatingSFX();
    void PlayTriggerSFX();
    void PlayExplodeSFX();
    void PlayFireSFX();

    static void Describe(TypeBuilder<TwistedStrandTrapAnimationEvents>& type);
};

} // namespace murkwell
