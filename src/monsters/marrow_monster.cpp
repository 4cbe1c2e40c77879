/*
 * Runs a monster that swims round its waypoints, hunts the boat when its sensor reports it, and
 * leaves after a hit, a banish or the end of its hours. In each frame Move picks the path and a
 * base speed, IsPlayerInReach may start an attack, and SetSpeed eases the agent towards the
 * resulting speed. Sensor events set the flags that these steps read. Despawn sets shouldDespawn,
 * which bars new hunts and attacks, and IsGone then tells when the object can be destroyed. Init
 * has to come first; until then OnFrame does nothing.
 */
#include "monsters/marrow_monster.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>

#include "abilities/ability_data.h"
#include "abilities/player_ability_manager.h"
#include "boat/boat_place.h"
#include "boat/player.h"
#include "core/application_events.h"
#include "core/custom_debug.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "dangers/hunting.h"
#include "dangers/peaceful_game.h"
#include "dangers/variable_player_damager.h"
#include "dangers/vfx_volume_fader.h"
#include "engine/animation/animator.h"
#include "engine/audio/audio_source.h"
#include "engine/math/approach.h"
#include "engine/math/random.h"
#include "engine/navigation/navigation_agent.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/time.h"
#include "engine/physics/physics.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/particle_system.h"
#include "monsters/monster_data.h"
#include "monsters/range_sensor.h"
#include "places/animation_events.h"
#include "sea/buoyant_object.h"
#include "sea/time_controller.h"
#include "sound/audio_player.h"
#include "sound/vibration_manager.h"

namespace murkwell {
namespace {

constexpr float beyondBoat = 2;     // metres past it that a hunt aims at
// Keeps a monster that turns to leave right beside its first waypoint from vanishing at once.
constexpr float leastLeaveTime = 5; // seconds
constexpr float nearFirstPlace = 5; // metres

float DistanceOnWater(const Vector3& a, const Vector3& b) { return std::hypot(a.x - b.x, a.z - b.z); }

} // namespace

void MarrowMonster::Init(const Asset<MonsterData>& newMonsterData, const Ref<Player>& newPlayer,
                         const std::vector<Ref<Transform>>& newPathPoints) {
    monsterData = newMonsterData;
    player = newPlayer;
    pathPoints = newPathPoints;
    buoyantObject->objectDepth = monsterData->idleDepth;
    // The collider is on only during an attack, so merely brushing past the boat does not count as
    // a hit.
    monsterCollider->SetEnabled(false);
    nextCall.Draw(callAudioDelayMin, callAudioDelayMax);
    navMeshAgent->speed = monsterData->patrolSpeed;
    hasInit = true;
}

void MarrowMonster::OnEnabled() {
    Listen(Abilities().OnToggled(banishAbilityData), &MarrowMonster::OnBanishToggled);
    Listen(ApplicationEvents::Instance->OnSettingChanged, &MarrowMonster::OnSettingChanged);
    Listen(sensor->OnDetected, &MarrowMonster::OnPlayerTargetDetected);
    Listen(sensor->OnLost, &MarrowMonster::OnPlayerTargetLost);
}

void MarrowMonster::OnFrame() {
    if (!hasInit || !player) return;
    if (shouldDespawn) despawnTimer += Time::delta;
    // Checked only until it leaves, so running out of hours starts the retreat once.
    if (!shouldDespawn && !monsterData->IsOutAt(Clock().Time())) {
        Despawn();
        SetSpeed(monsterData->patrolSpeed);
    } else {
        const float baseSpeed = Move();
        // Comes before SetSpeed, so the boost and the speed limit of an attack apply from its
        // first frame.
        if (IsPlayerInReach()) DoAttack();
        SetSpeed(baseSpeed);
    }
    if (IsGone()) {
        OnDespawned.Raise();
        return Destroy(object);
    }
    DoAmbientAudio();
    TryDoCallAudio();
}

float MarrowMonster::Move() {
    const float baseSpeed = shouldSeekPlayer ? monsterData->huntSpeed : monsterData->patrolSpeed;
    // A hunt outlasts the contact: if the sensor loses the boat at 100 s and the threshold is 8,
    // the monster follows its last path until just after 108.
    if (shouldSeekPlayer && Time::now > playerLostTime + monsterData->playerLostThreshold)
        TransitionFromHuntingToPatrolling();
    // The path is searched anew only at intervals, not in every frame. Despawn clears
    // detectsPlayer, so a leaving monster does not get here and keeps its way out.
    if (detectsPlayer && Time::now > playerTargetTime + playerTargetReevaluationInterval) {
        EvaluatePathToPlayer();
        return baseSpeed;
    }
    if (shouldDespawn) return monsterData->fleeSpeed;
    if (shouldSeekPlayer) return baseSpeed;
    FollowWaypoints();
    return monsterData->patrolSpeed;
}

void MarrowMonster::FollowWaypoints() {
    // Reads pathIndex at each call, so after the index moves on it gives the new waypoint. The
    // route must not be empty.
    const auto current = [&] { return pathPoints.at(static_cast<std::size_t>(pathIndex))->Position(); };
    if (pathIndex != -1 && glm::distance(Position(), current()) < waypointDistanceThreshold) {
        // Wraps round: with five waypoints, index 4 is followed by 0.
        pathIndex = (pathIndex + 1) % static_cast<int>(pathPoints.size());
        hasWaypoint = false;
    }
    // The destination is set once for each waypoint. Whatever sends the agent elsewhere has to
    // clear hasWaypoint, or the patrol would not resume.
    if (hasWaypoint) return;
    if (pathIndex == -1) SeekClosestWaypoint();
    navMeshAgent->SetDestination(current());
    hasWaypoint = true;
}

void MarrowMonster::SeekClosestWaypoint() {
    const auto closest = std::ranges::min_element(
        pathPoints, {}, [&](const Ref<Transform>& point) { return glm::distance(Position(), point->Position()); });
    pathIndex = static_cast<int>(closest - pathPoints.begin());
}

void MarrowMonster::EvaluatePathToPlayer() {
    CustomDebug::EditorLog("[MarrowMonster] EvaluatePathToPlayer()");
    playerTargetTime = Time::now;
    const Vector3 boat = player->Position(), surface(boat.x, 0, boat.z);
    // Taken in three dimensions, though only x and z are used below, so depth shortens the
    // overshoot. From (0, -3, 0) to a boat at x = 4, the direction is (0.8, 0.6, 0) and the goal
    // lies at x = 5.6, not 6.
    const Vector3 direction = Normalized(surface - Position());
    const Vector3 goal = surface + Vector3(direction.x, 0, direction.z) * beyondBoat;
    const NavigationPath path = navMeshAgent->FindPath(goal);
    // Only a path that goes all the way counts. With a partial one the monster falls back to its
    // waypoints and tries again after the interval, as long as it detects the boat.
    shouldSeekPlayer = path.status == PathStatus::COMPLETE;
    if (shouldSeekPlayer) return navMeshAgent->SetPath(path);
    hasWaypoint = false;
}

void MarrowMonster::TransitionFromHuntingToPatrolling() {
    CustomDebug::EditorLog("[Monster] TransitionFromHuntingToPatrolling()");
    shouldSeekPlayer = false;
    hasWaypoint = false;
    // The hunt may have led far from the old waypoint, so the patrol resumes at the nearest one.
    SeekClosestWaypoint();
}

void MarrowMonster::SetSpeed(float baseSpeed) {
    const float fastest = isAttacking ? attackMaxBoatSpeed : boatSpeedMax;
    const float boost = isAttacking ? attackSpeedBoostFactor : 1;
    const float speed = moveSpeedScalar * SpeedWithBoat(baseSpeed * boost, boatSpeedMin, fastest);
    // Eased from the present speed, so a change of mode does not make the monster jump to a new
    // pace.
    navMeshAgent->speed = Approach(navMeshAgent->speed, speed, Time::delta);
}

// On the water's plane: a monster that leaves sinks on and on.
bool MarrowMonster::IsGone() const {
    // The timer must reach leastLeaveTime first; then it is enough to be near the first waypoint
    // or far from the boat. At 3 m from that waypoint it goes after 5 s, wherever the boat is.
    return shouldDespawn && despawnTimer >= leastLeaveTime &&
           (DistanceOnWater(Position(), pathPoints.front()->Position()) < nearFirstPlace ||
            DistanceOnWater(Position(), player->Position()) > monsterData->despawnDistanceThreshold);
}

void MarrowMonster::OnPlayerTargetDetected() {
    CustomDebug::EditorLog("[Monster] OnPlayerTargetDetected()");
    if (shouldDespawn || IsGamePeaceful()) return;
    shouldSeekPlayer = detectsPlayer = true;
    playerLostTime = -never;
    if (Time::now <= timeOfLastPlayerDetectionAudioClipPlayed + timeBetweenPlayerDetectionAudioClips) return;
    timeOfLastPlayerDetectionAudioClipPlayed = Time::now;
    // Comes after shouldSeekPlayer is set, so the call is taken from the aggressive clips.
    DoCallAudio();
}

void MarrowMonster::OnPlayerTargetLost() {
    // A detection that was ignored, as in a peaceful game, has no loss to record. shouldSeekPlayer
    // is left alone here; Move ends the hunt later.
    if (!detectsPlayer) return;
    detectsPlayer = false;
    playerLostTime = Time::now;
}

bool MarrowMonster::IsPlayerInReach() const {
    // The flags come first, so the distance and the line of sight are worked out only when an
    // attack is possible at all.
    return canDoDamage && !isAttacking && detectsPlayer && !shouldDespawn &&
           DistanceToBoat(*this) < attackDistanceThreshold &&
           HasClearLineToBoat(*this, attackDistanceThreshold, viewLayerMask);
}

void MarrowMonster::DoAttack() {
    CustomDebug::EditorLog("[MarrowMonster] DoAttack()");
    isAttacking = true;
    monsterCollider->SetEnabled(true);
    // These listeners are taken off again when the animation completes. isAttacking bars a second
    // attack until then, so they are not added twice.
    variablePlayerDamager->AddListeners();
    variablePlayerDamager->PlayerHit.Add(this, &MarrowMonster::OnPlayerHit);
    animationEvents->OnComplete.Add(this, &MarrowMonster::OnAttackAnimationComplete);
    stateAnimator->SetTrigger("attack");
}

void MarrowMonster::OnAttackAnimationComplete() {
    variablePlayerDamager->RemoveListeners();
    variablePlayerDamager->PlayerHit.Remove(this, &MarrowMonster::OnPlayerHit);
    animationEvents->OnComplete.Remove(this, &MarrowMonster::OnAttackAnimationComplete);
    monsterCollider->SetEnabled(false);
    isAttacking = false;
}

void MarrowMonster::OnPlayerHit() {
    CustomDebug::EditorLog("[MarrowMonster] OnPlayerHit()");
    // Not set back in this class: after one hit no further attack starts.
    canDoDamage = false;
    Game().AudioPlayer->PlaySFX(attackSFX, AudioLayer::SFX_PLAYER);
    hitVFX->SetActive(true);
    Events().TriggerPlayerHitByMonster();
    StartRoutine(LeaveAfterHit());
    Shake(hitVibration);
}

Routine MarrowMonster::LeaveAfterHit() {
    // The collider stays on for a quarter of a second after the hit, and the retreat begins after
    // half a second.
    co_await Seconds(0.25);
    monsterCollider->SetEnabled(false);
    co_await Seconds(0.25);
    Despawn();
}

void MarrowMonster::Despawn() {
    // A hit, a banish and the end of its hours can overlap; only the first starts the fade, the
    // sound and the way out.
    if (shouldDespawn) return;
    shouldSeekPlayer = detectsPlayer = isAttacking = false;
    shouldDespawn = true;
    StartRoutine(volumeFader->FadeOut());
    buoyantObject->objectDepth = monsterData->disappearDepth;
    retreatAudio->Play();
    navMeshAgent->stoppingDistance = 0; // else it keeps off the boat by the length of its neck
    // This target holds, because Move returns before FollowWaypoints once shouldDespawn is set.
    navMeshAgent->SetDestination(pathPoints.front()->Position());
    bubbles->Stop();
}

void MarrowMonster::OnBanishToggled(bool isActive) {
    if (!isActive || !hasInit) return;
    // Has to be raised before Despawn, which clears both flags that tell whether the monster was a
    // threat just now.
    Events().TriggerThreatBanished(shouldSeekPlayer || isAttacking);
    monsterCollider->SetEnabled(false);
    Despawn();
}

void MarrowMonster::OnSettingChanged(SettingType setting) {
    if (setting != SettingType::GAME_MODE) return;
    if (!IsGamePeaceful()) {
        // Detections were ignored while the game was peaceful, so the sensor is restarted for the
        // hunt to begin afresh.
        sensor->SetEnabled(false);
        sensor->SetEnabled(true);
    } else if (shouldSeekPlayer) {
        // Left set, it would let the next path search turn the hunt on again.
        detectsPlayer = false;
        TransitionFromHuntingToPatrolling();
    }
}

void MarrowMonster::DoAmbientAudio() {
    BlendMood(*idleLoopAudio, *aggroLoopAudio, !shouldDespawn && !shouldSeekPlayer);
    // Comes after BlendMood, which would otherwise have the last word on the volume.
    if (shouldDespawn) aggroLoopAudio->volume = idleLoopAudio->volume;
}

void MarrowMonster::TryDoCallAudio() {
    if (!shouldDespawn && nextCall.Pass()) DoCallAudio();
}

void MarrowMonster::DoCallAudio() {
    AudioSource& source = shouldSeekPlayer ? *aggroCallAudio : *callAudio;
    source.clip = Random::Pick(shouldSeekPlayer ? aggroCallAudioClips : callAudioClips);
    source.Play();
    // Drawn after every call, so one made on detecting the boat also puts off the next call.
    nextCall.Draw(callAudioDelayMin, callAudioDelayMax);
}

void MarrowMonster::Describe(TypeBuilder<MarrowMonster>& type) {
    type.Base<Component>();
    type.Fields<&MarrowMonster::stateAnimator, &MarrowMonster::buoyantObject, &MarrowMonster::monsterCollider,
                &MarrowMonster::navMeshAgent, &MarrowMonster::waypointDistanceThreshold,
                &MarrowMonster::playerTargetReevaluationInterval, &MarrowMonster::idleLoopAudio,
                &MarrowMonster::aggroLoopAudio, &MarrowMonster::callAudio, &MarrowMonster::aggroCallAudio,
                &MarrowMonster::callAudioClips, &MarrowMonster::aggroCallAudioClips, &MarrowMonster::retreatAudio,
                &MarrowMonster::timeBetweenPlayerDetectionAudioClips, &MarrowMonster::callAudioDelayMin,
                &MarrowMonster::callAudioDelayMax, &MarrowMonster::banishAbilityData, &MarrowMonster::volumeFader,
                &MarrowMonster::moveSpeedScalar, &MarrowMonster::boatSpeedMin, &MarrowMonster::boatSpeedMax,
                &MarrowMonster::attackSpeedBoostFactor, &MarrowMonster::attackMaxBoatSpeed,
                &MarrowMonster::attackDistanceThreshold, &MarrowMonster::attackSFX, &MarrowMonster::hitVFX,
                &MarrowMonster::hitVibration, &MarrowMonster::variablePlayerDamager, &MarrowMonster::animationEvents,
                &MarrowMonster::viewLayerMask, &MarrowMonster::bubbles, &MarrowMonster::sensor>();
    // These four are state that the monster works out while it runs, unlike the settings and
    // references above.
    type.Property<&MarrowMonster::shouldSeekPlayer>("shouldSeekPlayer");
    type.Property<&MarrowMonster::shouldDespawn>("shouldDespawn");
    type.Property<&MarrowMonster::isAttacking>("isAttacking");
    type.Property<&MarrowMonster::detectsPlayer>("detectsPlayer");
}

} // namespace murkwell
