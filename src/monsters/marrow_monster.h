#pragma once

#include <limits>
#include <vector>

#include "core/countdown.h"
#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/async/routine.h"
#include "engine/audio/audio_clip.h"
#include "engine/events/event.h"
#include "engine/objects/component.h"
#include "engine/objects/layers.h"
#include "settings/settings_enums.h"

namespace engine {
class Animator;
class AudioSource;
class Collider;
class NavigationAgent;
class ParticleSystem;
} // namespace engine

namespace murkwell {

class AbilityData;
class AnimationEvents;
class BuoyantObject;
class MonsterData;
class Player;
class RangeSensor;
class VariablePlayerDamager;
class VFXVolumeFader;
class VibrationData;

// Wanders on its round at night, and hunts the boat that it feels. It strikes once, and leaves when it has hit.
class MarrowMonster final : public Component {
public:
    Event<> OnDespawned;

    void Init(const Asset<MonsterData>& newMonsterData, const Ref<Player>& newPlayer,
              const std::vector<Ref<Transform>>& newPathPoints);
    void Despawn(); // it begins to leave

    static void Describe(TypeBuilder<MarrowMonster>& type);

private:
    static constexpr double never = -std::numeric_limits<double>::infinity();

    void OnEnabled() override;
    void OnFrame() override;
    void OnDisabled() override { hasInit = false; }

    void OnPlayerTargetDetected();
    void OnPlayerTargetLost();
    void OnBanishToggled(bool isActive);
    void OnSettingChanged(SettingType setting);

    float Move(); // its base speed
    void FollowWaypoints();
    void SeekClosestWaypoint();
    void EvaluatePathToPlayer();
    void TransitionFromHuntingToPatrolling();
    void SetSpeed(float baseSpeed);
    bool IsGone() const;

    bool IsPlayerInReach() const;
    void DoAttack();
    void OnAttackAnimationComplete();
    void OnPlayerHit();
    Routine LeaveAfterHit();

    void DoAmbientAudio();
    void TryDoCallAudio();
    void DoCallAudio();

    Ref<Animator> stateAnimator;
    Ref<BuoyantObject> buoyantObject;
    Ref<Collider> monsterCollider; // on while it strikes
    Ref<NavigationAgent> navMeshAgent;
    float waypointDistanceThreshold = 0;
    float playerTargetReevaluationInterval = 0; // seconds from one path to the boat to the next
    Ref<AudioSource> idleLoopAudio, aggroLoopAudio;
    Ref<AudioSource> callAudio, aggroCallAudio;
    std::vector<Asset<AudioClip>> callAudioClips, aggroCallAudioClips;
    Ref<AudioSource> retreatAudio;
    float timeBetweenPlayerDetectionAudioClips = 0;
    float callAudioDelayMin = 0;
    float callAudioDelayMax = 0;
    Asset<AbilityData> banishAbilityData;
    Ref<VFXVolumeFader> volumeFader;
    float moveSpeedScalar = 1; // from what engines give a boat to metres a second
    float boatSpeedMin = 0;
    float boatSpeedMax = 0;
    float attackSpeedBoostFactor = 1;
    float attackMaxBoatSpeed = 0;
    float attackDistanceThreshold = 0;
    AssetReference<AudioClip> attackSFX;
    Ref<SceneObject> hitVFX;
    Asset<VibrationData> hitVibration;
    Ref<VariablePlayerDamager> variablePlayerDamager;
    Ref<AnimationEvents> animationEvents;
    LayerMask viewLayerMask;
    Ref<ParticleSystem> bubbles;
    Ref<RangeSensor> sensor;

    Asset<MonsterData> monsterData;
    Ref<Player> player;
    std::vector<Ref<Transform>> pathPoints;
    int pathIndex = -1; // of the waypoint that it is on its way to
    bool hasInit = false;
    bool hasWaypoint = false;      // it is on its way already
    bool shouldSeekPlayer = false; // else it follows its waypoints
    bool shouldDespawn = false;
    bool isAttacking = false;
    bool detectsPlayer = false;
    bool canDoDamage = true;
    double playerLostTime = never;
    double playerTargetTime = never;
    double timeOfLastPlayerDetectionAudioClipPlayed = 0;
    float despawnTimer = 0;
    Countdown nextCall;
};

} // namespace murkwell
