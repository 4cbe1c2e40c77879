#pragma once

#include "engine/audio/audio_clip.h"
#include "places/animation_events.h"

namespace engine {
class Animator;
class AudioSource;
class ParticleSystem;
} // namespace engine

namespace murkwell {

class AbilityData;
class LookAtTarget;

// Lives in a wreck and lets something glitter above it. What comes near is struck once, and then again only when all
// its arms are back.
class WreckMonster final : public Component {
public:
    void TryAttack();
    void OnAttackComplete() { isCurrentlyAttacking = false; }

    static void Describe(TypeBuilder<WreckMonster>& type);

private:
    void OnEnabled() override;
    void OnTriggerEntered(Collider& /*other*/) override { TryAttack(); }
    bool IsBanished() const;
    void OnBanishToggled(bool isBanished);

    Ref<ParticleSystem> lureParticles;
    Ref<Animator> animator;
    Ref<LookAtTarget> lookAtTarget; // turns its arms
    Asset<AbilityData> banishAbility;
    Ref<AnimationEvents> animationEvents;

    bool isCurrentlyAttacking = false;
};

// Its clips call these.
class WreckMonsterAnimationEvents final : public AnimationEvents {
public:
    void PlaySFXEmerge();
    void PlaySFXSlamAttack();
    void PlaySFXSwipeAttack();
    void PlaySFXRetreat();

    static void Describe(TypeBuilder<WreckMonsterAnimationEvents>& type);

private:
    void OnCreated() override;

    Ref<AudioSource> audioSource;
    Asset<AudioClip> emergeSFX, slamAttackSFX, swipeAttackSFX, retreatSFX;
};

} // namespace murkwell
