#pragma once

#include <optional>
#include <vector>

#include "core/countdown.h"
#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/async/routine.h"
#include "engine/audio/audio_clip.h"
#include "engine/events/event.h"
#include "engine/objects/component.h"
#include "engine/objects/layers.h"
#include "places/path_followers.h"

namespace engine {
class Animator;
class AudioSource;
} // namespace engine

namespace murkwell {

class AbilityData;
class AnimationEvents;
class DepthMonitor;
class FieldOfView;
class MonsterData;
class Player;
class PlayerProximityMonitor;
class VariablePlayerDamager;
class VFXVolumeFader;
class VibrationData;

enum class GaleCliffsMonsterMode {
    NONE,
    PATROLLING,
    MOVING_TO_PLAYER,
    MOVING_TO_PLAYER_GHOST, // to where it saw the boat last
    MOVING_TO_DESPAWN,
    ATTACKING,
};
inline EnumTable Describe(GaleCliffsMonsterMode) {
    using enum GaleCliffsMonsterMode;
    return EnumTable::Of<NONE, PATROLLING, MOVING_TO_PLAYER, MOVING_TO_PLAYER_GHOST, MOVING_TO_DESPAWN, ATTACKING>();
}

// The hunter of the cliffs. It swims a route once, sees the boat only from deep water and with nothing in between, and
// leaves when it has bitten, was banished or has hunted for long enough.
class GCMonster final : public Component {
public:
    Event<> OnMonsterDespawned; // its object is destroyed

    void Init(const Asset<MonsterData>& newMonsterData, const std::vector<Ref<Transform>>& pathPoints,
              RouteDirection direction);

    static void Describe(TypeBuilder<GCMonster>& type);

private:
    using Mode = GaleCliffsMonsterMode;

    void OnEnabled() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnDestroyed() override { OnMonsterDespawned.Raise(); }

    void Look();
    void Chase();
    void ShowProximity();
    void SetSpeed();
    float BaseSpeed() const;

    Ref<SceneObject> FindSeenTarget() const;
    bool CanReachTarget(const Ref<SceneObject>& target) const;
    bool IsChasing() const {
        return currentState == Mode::MOVING_TO_PLAYER || currentState == Mode::MOVING_TO_PLAYER_GHOST;
    }
    void OnPlayerDetected(const Ref<SceneObject>& target);
    void OnPlayerDetectionLost();
    Routine LosePlayerDelayed(float seconds);
    void DoLosePlayer();

    void DoPatrolRoute(const RouteConfig& route);
    void FindClosestPatrolRoute();
    std::optional<RouteConfig> FindClosestRoute() const;
    std::optional<RouteConfig> FindClosestExitRoute() const;
    float ScoreOf(const Transform& waypoint) const; // the higher, the more it lies ahead
    void OnPathComplete();
    void MoveToDespawn();
    void Despawn();

    void DoAttack();
    void OnAttackComplete();
    void OnPlayerHit();
    void OnBanishToggled(bool isActive);
    void OnGameModeChanged();

    void DoAmbientAudio();
    void TryDoCallAudio();
    void DoCallAudio();

    Ref<Animator> animator;
    Ref<AnimationEvents> animationEvents;
    Ref<NavigationAgent> navMeshAgent;
    Ref<SimplePathFollow> pathFollow;
    Ref<TargetFollow> targetFollow;
    Ref<TargetMove> targetMove;
    Ref<VariablePlayerDamager> variablePlayerDamager;
    Ref<SceneObject> hitVFX;
    Asset<VibrationData> hitVibration, callVibration;
    std::vector<Ref<FieldOfView>> eyes;
    Ref<PlayerProximityMonitor> playerProximityMonitor;
    Ref<Animator> playerProximityAnimator;
    AssetReference<AudioClip> attackSFX;
    Ref<AudioSource> idleLoopAudio, aggroLoopAudio;
    Ref<AudioSource> callAudio, banishAudio, playerDetectedAudio;
    LayerMask viewLayerMask;
    std::vector<Asset<AudioClip>> aggroCalls, idleCalls;
    float attackMaxBoatSpeed = 0;
    float attackMovementSpeedMultiplier = 1;
    float attackDistanceThreshold = 0; // metres
    float maxChaseTimeSec = 0;
    float timeBetweenPlayerDetectionAudioClips = 0;
    float callAudioDelayMin = 0;
    float callAudioDelayMax = 0;
    float callAudioPitchMin = 1;
    float callAudioPitchMax = 1;
    float ambienceFadeDurationSec = 0;
    float arriveThreshold = 0; // metres from the boat at which a path may end
    Ref<DepthMonitor> depthMonitor;
    float attackDepthThreshold = 0; // of the water, as a share of 100 m; where it is less deep it sees nothing
    float proximityAnimatorThresholdNear = 0;
    float proximityAnimatorThresholdFar = 0;
    float moveSpeedScalar = 1; // from what engines give a boat to metres a second
    float boatSpeedMin = 0;
    float boatSpeedMax = 0;
    Ref<VFXVolumeFader> volumeFader;
    Asset<AbilityData> banishAbilityData;

    Asset<MonsterData> monsterData;
    Ref<Player> player;
    Mode currentState = Mode::NONE;
    RoutineHandle losePlayerCoroutine; // while it still hopes to see the boat again
    bool forceEyesShut = false;        // for good
    bool isBanished = false;
    bool shouldBlendAmbientVolumes = true;
    double timeOfLastPlayerDetectionAudioClipPlayed = 0;
    double timeOfLastCallAudioClipPlayed = 0;
    float lerpedProximityValue = 0;
    Countdown nextCall;
    float chaseDuration = 0;
};

} // namespace murkwell
