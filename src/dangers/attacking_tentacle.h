#pragma once

#include <vector>

#include "dangers/world_event.h"
#include "engine/async/routine.h"
#include "engine/audio/audio_clip.h"
#include "engine/physics/collider.h"
#include "sound/vibration_data.h"

namespace engine {
class Animator;
}

namespace murkwell {

// An arm that bursts out of the water beside the boat, strikes and sinks again. Its clips call what happens when; they
// must end with AttackFinished, also after "exit".
class AttackingTentacle final : public WorldEvent {
public:
    AssetReference<AudioClip> emergeSFX, submergeSFX, attackSFX;
    Asset<VibrationData> emergeVibration;
    Ref<Animator> animator;
    Ref<SceneObject> splashEffect;
    Vector3 tentacleAnchorPos{0, 0, 0}; // metres to the right of the boat and ahead of it
    float trackingStrength = 1;         // how well it first keeps up with the boat
    float animationDelay = 0;           // seconds
    std::vector<Ref<Collider>> colliders;

    bool IsAttackFinished = false;
    Event<> OnAttackComplete;

    void RequestAttackFinish();

    void PlayEmergeSFX() const { Play(emergeSFX); }
    void PlaySubmergeSFX() const { Play(submergeSFX); }
    void PlayAttackSFX() const { Play(attackSFX); }
    void StartTrackingPlayer();
    void StopTrackingPlayer() { playerTrackingStrengthTarget = 0; }
    void PlaySplashEffect();
    void TurnOffColliders();
    void AttackFinished();

    static void Describe(TypeBuilder<AttackingTentacle>& type);

private:
    void OnEnabled() override;
    void OnFrame() override;
    void PlayAnimation();
    static void Play(const AssetReference<AudioClip>& sound);

    // From 0 to 1: how it turns towards the boat, and how it goes along with it.
    float playerTrackingStrength = 1;
    float playerTrackingStrengthTarget = 0;
    float playerFollowStrength = 0;
};

// Several arms at once. It is over when the last of them has gone.
class TentaclesWorldEvent : public WorldEvent {
public:
    std::vector<Ref<AttackingTentacle>> members;

    void Activate() override;
    bool GetAllAttacksFinished() const;

    static void Describe(TypeBuilder<TentaclesWorldEvent>& type);

private:
    void Leave() override;
    void OnSingleAttackComplete();
    Routine DelayedEventFinish();
};

class AttackingTentacleWorldEvent final : public TentaclesWorldEvent {
public:
    static void Describe(TypeBuilder<AttackingTentacleWorldEvent>& type);
};

class VinesWorldEvent final : public TentaclesWorldEvent {
public:
    static void Describe(TypeBuilder<VinesWorldEvent>& type);
};

} // namespace murkwell
