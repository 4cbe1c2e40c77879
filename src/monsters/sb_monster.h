/*
 * Declares the component that runs the monster's state, sound and animation, and a small one that
 * forwards clip calls to it. The main component takes its tuning and its parts from reflected
 * fields, and keeps the running state in the private members at its end. Calls from the striking
 * arm's clips pass through the forwarder and end in the same three methods, so sounds and damage
 * are handled in one place.
 */
#pragma once

#include <limits>
#include <string>
#include <vector>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/audio/audio_clip.h"
#include "engine/objects/component.h"
#include "engine/tweens/tween.h"
#include "settings/settings_enums.h"

namespace engine {
class Animator;
class AudioSource;
} // namespace engine

namespace murkwell {

class AbilityData;
class LookAtTarget;
class PlayerDetector;
class VariablePlayerDamager;
class VibrationData;

// A mouth with arms around it, which stays where it is. One arm turns after the boat, and strikes what lies before it.
class SBMonsterAnimationHelper final : public Component {
public:
    void OnPlayerDetected();
    void OnPlayerExitDetected();
    // Keeps the flag and the animators' copy of it together; setting the field alone would leave
    // the animation behind.
    void SetDetectsPlayer(bool detectsPlayer);
    void SetBanished(bool banished);
    void RefreshBanishState();
    void TriggerAttack();

    // Its clips call these.
    void PlayPreAttackSFX();
    void PlayAttackSFX();
    void OnAttackComplete();

    static void Describe(TypeBuilder<SBMonsterAnimationHelper>& type);

private:
    // Adding a delay to minus infinity leaves it as it is, so the first call or cry never has to
    // wait.
    static constexpr double never = -std::numeric_limits<double>::infinity();

    void OnFirstFrame() override;
    void OnEnabled() override;
    void OnFrame() override;

    void OnBanishAbilityToggled(bool enabled);
    void OnBanishMachineToggled(bool enabled);
    void OnTeleportBegin();
    void OnSettingChanged(SettingType setting);

    bool IsBanished() const;
    std::vector<Ref<Animator>> Parts() const;
    void SetOnAll(const std::string& parameter, bool isOn);
    void WatchPlayer();
    void Idle();
    bool IsInFront(const Vector3& boat) const;
    float ScaleFor(const Vector3& boat) const;
    void Cry();

    Ref<AudioSource> audioSource;
    std::vector<Asset<AudioClip>> preAttackClips, attackClips, callClips, aggroClips;
    Asset<AudioClip> emergeClip, submergeClip;
    float callDelaySec = 0;
    float aggroDelaySec = 0;
    Ref<Animator> mouthAnimator, largeTentacleAnimator, attackTentacleAnimator;
    std::vector<Ref<Animator>> smallTentacleAnimators;
    Ref<PlayerDetector> playerDetector;
    Ref<VariablePlayerDamager> playerDamager;
    Asset<VibrationData> aggroVibration;
    Ref<LookAtTarget> lookAtTarget;
    Asset<AbilityData> banishAbility;
    Ref<Transform> attackTentacleTransform;
    float attackTentacleIdleSpeed = 0; // degrees a second
    // Reached gradually through the tween when the boat is found, while the idle speed returns at
    // once when it is lost.
    float attackTentacleDetectedSpeed = 0;
    float attackTentacleSpeedTweenDuration = 0;
    float attackTentacleMinScale = 1; // of the arm that strikes, so that it reaches the boat
    float attackTentacleMaxScale = 1;
    float attackTentacleMinProximity = 0; // metres
    float attackTentacleMaxProximity = 0;
    float attackTentacleAngleThreshold = 0;           // degrees
    float attackTentacleInRangeDurationThreshold = 0; // seconds in front of it
    float banishAchievementDistanceThreshold = 0;

    // WatchPlayer and Idle write only the target; OnFrame moves the current scale towards it.
    float attackTentacleCurrentScaleTarget = 1;
    float attackTentacleCurrentScale = 1;
    float timePlayerHasBeenInRange = 0;
    // Says that it hunts, not merely that the boat is near: in a peaceful game it stays false with
    // the boat beside it.
    bool hasDetectedPlayer = false;
    bool isBanishMachineActive = false;
    // Kept so that it can be stopped when the boat is lost or found again.
    Tween attackTentacleSpeedTween;
    // Calls and cries have separate clocks, so a cry does not put off the next idle call.
    double timeOfLastCallSFX = never;
    double timeOfLastAggroSFX = never;
};

// Passes on what the clips of the arm that strikes tell.
class SBMonsterAttackAnimationHelper final : public Component {
public:
    void PlayPreAttackSFX() { sbMonsterMain->PlayPreAttackSFX(); }
    void PlayAttackSFX() { sbMonsterMain->PlayAttackSFX(); }
    void OnAttackComplete() { sbMonsterMain->OnAttackComplete(); }

    static void Describe(TypeBuilder<SBMonsterAttackAnimationHelper>& type);

private:
    Ref<SBMonsterAnimationHelper> sbMonsterMain;
};

} // namespace murkwell
