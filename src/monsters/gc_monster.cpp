/*
 * Drives the monster of the cliffs from its first patrol to its dive. currentState says what it is
 * doing, and three movers carry it: pathFollow along routes, targetFollow after a seen boat,
 * targetMove once the boat is lost. Each frame it looks, chases, then sets its animation, speed
 * and sound from the resulting state, while movers, the attack animation and the damager report
 * back through events. A hunt ends in a hit, in a loss that leads back to a patrol, or in a
 * retreat by an exit route. Init must come before the frame loop, which reads monsterData.
 */
#include "monsters/gc_monster.h"

#include <algorithm>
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
#include "engine/reflection/type_builder.h"
#include "monsters/field_of_view.h"
#include "monsters/gc_monster_manager.h"
#include "monsters/gc_monster_places.h"
#include "monsters/monster_data.h"
#include "monsters/monster_manager.h"
#include "places/animation_events.h"
#include "places/monitors.h"
#include "sound/audio_player.h"
#include "sound/fade_audio.h"
#include "sound/vibration_manager.h"

namespace murkwell {
namespace {

void Trace(const std::string& line) { CustomDebug::EditorLog("[GaleCliffsMonster] " + line); }
void Warn(const std::string& line) { CustomDebug::LogWarning("[GaleCliffsMonster] " + line); }

const GCMonsterRouteReference& Routes() { return *Game().MonsterManager->GaleCliffsMonsterManager()->RouteReferences; }

} // namespace

void GCMonster::Init(const Asset<MonsterData>& newMonsterData, const std::vector<Ref<Transform>>& pathPoints,
                     RouteDirection direction) {
    monsterData = newMonsterData;
    navMeshAgent->speed = monsterData->patrolSpeed;
    // Going backwards starts at the far end: with 5 points that is index 4. The size is made
    // signed first because the start index is an int.
    const int last = static_cast<int>(pathPoints.size()) - 1;
    DoPatrolRoute({pathPoints, direction == RouteDirection::BACKWARDS ? last : 0, direction});
}

void GCMonster::OnEnabled() {
    Listen(Abilities().OnToggled(banishAbilityData), &GCMonster::OnBanishToggled);
    Listen(ApplicationEvents::Instance->OnGameModeChanged, &GCMonster::OnGameModeChanged);
}

void GCMonster::OnFirstFrame() {
    // The end of each mover's way leads on to the next stage: a finished route to the dive, a
    // finished search for the lost boat to a patrol.
    pathFollow->OnPathComplete.Add(this, &GCMonster::OnPathComplete);
    targetMove->OnPathComplete.Add(this, &GCMonster::FindClosestPatrolRoute);
    targetFollow->OnPathError.Add(this, [this] {
        // A path error matters in an open hunt only; one that arrives after the state has moved on
        // is ignored.
        if (currentState == Mode::MOVING_TO_PLAYER) DoLosePlayer();
    });
}

void GCMonster::OnFrame() {
    if (!player) {
        player = Game().Player;
        return;
    }
    // Looking comes first so that the chase, the proximity and the speed all go by this frame's
    // state. A boat seen at close quarters can thus be attacked in the same frame.
    Look();
    Chase();
    ShowProximity();
    SetSpeed();
    DoAmbientAudio();
    TryDoCallAudio();
}

void GCMonster::Look() {
    // This skips losing the boat as well as finding it, so a hunt that enters shallow water starts
    // no countdown here.
    if (forceEyesShut || depthMonitor->CurrentDepth < attackDepthThreshold) return;
    const auto seen = FindSeenTarget();
    const bool isHunting = currentState == Mode::MOVING_TO_PLAYER || currentState == Mode::ATTACKING;
    // The path search comes last, so it is made only when all the cheaper tests have passed. The
    // ghost state is not counted as hunting, which lets a lost boat be found again.
    if (seen && !isHunting && !IsGamePeaceful() && CanReachTarget(seen)) OnPlayerDetected(seen);
    // Without the check for a running countdown, each frame without sight would start another.
    if (!seen && currentState == Mode::MOVING_TO_PLAYER && !losePlayerCoroutine.IsRunning()) OnPlayerDetectionLost();
}

void GCMonster::Chase() {
    if (IsChasing()) {
        chaseDuration += Time::delta;
        if (chaseDuration >= maxChaseTimeSec) {
            // The call picks its clip by the current state, so it has to come before the retreat
            // changes that.
            DoCallAudio();
            MoveToDespawn();
        }
    }
    // Only an open hunt may strike. DoAttack changes the state, so this cannot fire again during
    // the strike.
    if (currentState == Mode::MOVING_TO_PLAYER && DistanceToBoat(*this) < attackDistanceThreshold &&
        HasClearLineToBoat(*this, attackDistanceThreshold, viewLayerMask))
        DoAttack();
}

// From 1, close to the boat, to 0; -1 when it flees from a banishing.
void GCMonster::ShowProximity() {
    const bool isHunting = currentState == Mode::MOVING_TO_PLAYER || currentState == Mode::ATTACKING;
    const float nearness = 1 - FractionOf(playerProximityMonitor->CurrentProximity, proximityAnimatorThresholdNear,
                                          proximityAnimatorThresholdFar);
    const float target = isHunting ? nearness : isBanished ? -1.0f : 0.0f;
    // Eased rather than set, so that the animation does not jump when a hunt begins or ends.
    lerpedProximityValue = Approach(lerpedProximityValue, target, Time::delta);
    playerProximityAnimator->SetFloat("Proximity", lerpedProximityValue);
}

float GCMonster::BaseSpeed() const {
    switch (currentState) {
        case Mode::MOVING_TO_PLAYER:
        case Mode::MOVING_TO_PLAYER_GHOST:
            return monsterData->huntSpeed;
        case Mode::MOVING_TO_DESPAWN:
            return monsterData->fleeSpeed;
        case Mode::ATTACKING:
            // With a huntSpeed of 6 and a multiplier of 0.5 it strikes at a base speed of 3.
            return monsterData->huntSpeed * attackMovementSpeedMultiplier;
        default:
            return monsterData->patrolSpeed;
    }
}

void GCMonster::SetSpeed() {
    // A strike has its own ceiling for the boat's speed, separate from the one for the rest of its
    // life.
    const float fastest = currentState == Mode::ATTACKING ? attackMaxBoatSpeed : boatSpeedMax;
    const float speed = moveSpeedScalar * SpeedWithBoat(BaseSpeed(), boatSpeedMin, fastest);
    navMeshAgent->speed = Approach(navMeshAgent->speed, speed, Time::delta);
}

Ref<SceneObject> GCMonster::FindSeenTarget() const {
    // The first eye in the list that holds something wins. Eyes search at intervals, so the target
    // may already have slipped out of sight.
    const auto seeing = std::ranges::find_if(eyes, [](const auto& eye) { return bool(eye->TrackedObject); });
    return seeing == eyes.end() ? Ref<SceneObject>() : (*seeing)->TrackedObject;
}

bool GCMonster::CanReachTarget(const Ref<SceneObject>& target) const {
    if (!target) return false;
    Vector3 aim = target->transform->Position();
    // The aim is brought to the monster's own height, so that the difference in height does not
    // count as distance left over.
    aim.y = Position().y;
    const NavigationPath path = navMeshAgent->FindPath(aim, navMeshAgent->areas);
    const auto corners = path.FirstCorners();
    // A path may end short of its aim, so its last corner is measured: with a threshold of 2, one
    // that stops 5 away means out of reach. No corners at all means the same.
    return !corners.empty() && glm::distance(corners.back(), aim) < arriveThreshold;
}

void GCMonster::OnPlayerDetected(const Ref<SceneObject>& target) {
    Trace("OnPlayerDetected(" + target->name + ")");
    losePlayerCoroutine.Stop();
    animator->SetBool("detectsPlayer", true);
    // Only a hunt that begins from a patrol starts the clock anew. If the boat slips away after 20
    // seconds and is found again on the way to its ghost, those 20 still count towards
    // maxChaseTimeSec.
    if (currentState == Mode::PATROLLING) chaseDuration = 0;
    currentState = Mode::MOVING_TO_PLAYER;
    // The movers take turns, so the other two are switched off before this one is given its
    // target. DoAmbientAudio also reads the mood from whether targetFollow is on.
    pathFollow->SetEnabled(false);
    targetMove->SetEnabled(false);
    targetFollow->SetEnabled(true);
    targetFollow->Init(target);
    // The hunt is already set up by now, so this holds back the sounds and nothing else.
    if (Time::now <= timeOfLastPlayerDetectionAudioClipPlayed + timeBetweenPlayerDetectionAudioClips) return;
    timeOfLastPlayerDetectionAudioClipPlayed = Time::now;
    playerDetectedAudio->Play();
    DoCallAudio();
}

void GCMonster::OnPlayerDetectionLost() {
    Trace("OnPlayerDetectionLost()");
    losePlayerCoroutine = StartRoutine(LosePlayerDelayed(monsterData->playerLostThreshold));
}

Routine GCMonster::LosePlayerDelayed(float seconds) {
    // The state is not looked at again after the wait, so whatever ends the hunt sooner must stop
    // this routine. DoAttack, MoveToDespawn and DoLosePlayer do.
    co_await Seconds(seconds);
    DoLosePlayer();
}

void GCMonster::DoLosePlayer() {
    Trace("DoLosePlayer()");
    losePlayerCoroutine.Stop();
    targetFollow->SetEnabled(false);
    animator->SetBool("detectsPlayer", false);
    // A boat out of reach is given up at once for a patrol. Otherwise targetMove takes over, and
    // its end leads to a patrol through OnPathComplete.
    if (!CanReachTarget(targetFollow->Target)) return FindClosestPatrolRoute();
    currentState = Mode::MOVING_TO_PLAYER_GHOST;
    targetMove->SetEnabled(true);
    targetMove->Init(targetFollow->Target);
}

void GCMonster::DoPatrolRoute(const RouteConfig& route) {
    Trace("DoPatrolRoute()");
    // At this point the call still goes by the state that is being left.
    DoCallAudio();
    currentState = Mode::PATROLLING;
    targetFollow->SetEnabled(false);
    targetMove->SetEnabled(false);
    pathFollow->SetEnabled(true);
    pathFollow->Init(route);
}

void GCMonster::FindClosestPatrolRoute() {
    // Patrols are tried first. With none to join, the exit routes are the way out, and
    // MoveToDespawn copes if those are missing too.
    if (const auto route = FindClosestRoute()) return DoPatrolRoute(*route);
    Warn(
        "OnMoveToPlayerGhostComplete() couldn't find any paths to return to. "
        "Attempting to move to a despawn location.");
    MoveToDespawn();
}

float GCMonster::ScoreOf(const Transform& waypoint) const {
    const Vector3 way = waypoint.Position() - Position();
    // This is the cosine of the turn it would need: near 1 straight ahead, 0 to the side, near -1
    // behind. Distance hardly counts, so a point 10 metres ahead scores 0.999 and beats one a
    // metre to the side. The 0.01 avoids dividing by zero on the point itself.
    return glm::dot(way, transform->Forward()) / (glm::length(way) + 0.01f);
}

std::optional<RouteConfig> GCMonster::FindClosestRoute() const {
    std::optional<RouteConfig> best;
    float highest = -std::numeric_limits<float>::infinity();
    for (const auto& path : Routes().Routes) {
        // Of 4 points, 1 and 2 are tried, and a route with fewer than 3 is passed over. It also
        // means that the chosen point has a neighbour on both sides, which the choice of direction
        // below relies on.
        for (std::size_t index = 1; index + 1 < path->route.size(); ++index) { // their ends are ways out
            const float score = ScoreOf(*path->route[index]);
            // On a tie the route found first is kept.
            if (score <= highest) continue;
            highest = score;
            best = {path->route, static_cast<int>(index)};
        }
    }
    if (!best) {
        Warn("FindClosestRoute() could not find a route.");
        return std::nullopt;
    }
    const auto index = static_cast<std::size_t>(best->startIndex);
    const Vector3 here = best->route[index]->Position();
    const Vector3 heading = Normalized(Vector3(here.x - Position().x, here.y, here.z - Position().z));
    const auto turnTo = [&](std::size_t next) {
        return glm::dot(heading, Normalized(best->route[next]->Position() - here));
    };
    // It goes on towards the neighbour that agrees better with its heading: 0.8 for the next
    // against -0.3 for the one before gives FORWARDS. Equal values give BACKWARDS.
    best->direction = turnTo(index + 1) > turnTo(index - 1) ? RouteDirection::FORWARDS : RouteDirection::BACKWARDS;
    return best;
}

std::optional<RouteConfig> GCMonster::FindClosestExitRoute() const {
    const auto& exits = Routes().ExitRoutes;
    // An exit is joined at its first point, so that point alone is scored. With no exits
    // max_element returns the end, which is caught below.
    const auto best =
        std::ranges::max_element(exits, {}, [&](const auto& path) { return ScoreOf(*path->route.front()); });
    if (best == exits.end()) {
        Warn("FindClosestExitRoute() could not find a route.");
        return std::nullopt;
    }
    return RouteConfig{(*best)->route};
}

void GCMonster::OnPathComplete() {
    Trace("OnPathComplete()");
    pathFollow->SetEnabled(false);
    // A patrol is not a loop: a monster that meets no boat dives at the end of it, just as one in
    // retreat does.
    if (currentState == Mode::MOVING_TO_DESPAWN || currentState == Mode::PATROLLING) Despawn();
}

void GCMonster::MoveToDespawn() {
    Trace("MoveToDespawn()");
    losePlayerCoroutine.Stop();
    targetMove->SetEnabled(false);
    targetFollow->SetEnabled(false);
    // Nothing here opens the eyes again, so a retreat is final and Look can no longer turn it into
    // a hunt.
    forceEyesShut = true;
    animator->SetBool("detectsPlayer", false);
    const auto route = FindClosestExitRoute();
    if (!route) {
        Warn("MoveToDespawn() couldn't find any exit routes. Destroying.");
        // With nowhere to go it is removed on the spot, without the dive or the fades.
        return Destroy(object);
    }
    currentState = Mode::MOVING_TO_DESPAWN;
    pathFollow->SetEnabled(true);
    pathFollow->Init(*route);
}

void GCMonster::Despawn() {
    Trace("Despawn()");
    // DoAmbientAudio sets the mood of the loops every frame and would work against the fade, so it
    // is stopped first. The object is destroyed when that fade has ended, or the sound would be
    // cut off.
    shouldBlendAmbientVolumes = false;
    currentState = Mode::NONE;
    animator->SetTrigger("dive");
    volumeFader->FadeOut(ambienceFadeDurationSec);
    FadeOut(*idleLoopAudio, ambienceFadeDurationSec).OnCompleted(this, [this] { Destroy(object); });
}

void GCMonster::DoAttack() {
    Trace("DoAttack()");
    losePlayerCoroutine.Stop();
    currentState = Mode::ATTACKING;
    // These listeners belong to a single strike. OnAttackComplete takes them all off, including
    // its own, so that they do not pile up from one attack to the next.
    variablePlayerDamager->AddListeners();
    variablePlayerDamager->PlayerHit.Add(this, &GCMonster::OnPlayerHit);
    animator->SetTrigger("attack");
    animationEvents->OnComplete.Add(this, &GCMonster::OnAttackComplete);
}

void GCMonster::OnAttackComplete() {
    Trace("OnAttackComplete()");
    animationEvents->OnComplete.Remove(this, &GCMonster::OnAttackComplete);
    variablePlayerDamager->RemoveListeners();
    variablePlayerDamager->PlayerHit.Remove(this, &GCMonster::OnPlayerHit);
    // Despawn clears this flag, so a strike that outlasts the retreat asks for the dive once more
    // when it ends.
    if (!shouldBlendAmbientVolumes) animator->SetTrigger("dive"); // it was on its way down
    if (currentState != Mode::ATTACKING) return;                  // it has hit, or was banished
    currentState = Mode::MOVING_TO_PLAYER;
    // The game may have turned peaceful during the strike, so the hunt is dropped here instead of
    // being taken up again.
    if (IsGamePeaceful()) DoLosePlayer();
}

void GCMonster::OnPlayerHit() {
    Trace("OnPlayerHit()");
    Game().AudioPlayer->PlaySFX(attackSFX, AudioLayer::SFX_PLAYER);
    hitVFX->SetActive(true);
    // One hit is enough: the retreat changes the state, and OnAttackComplete will then clear the
    // listeners without going back to the hunt.
    MoveToDespawn();
    Shake(hitVibration);
}

void GCMonster::OnBanishToggled(bool isActive) {
    if (!isActive) return;
    // Whether a hunt was broken off has to be told before MoveToDespawn changes the state.
    Events().TriggerThreatBanished(IsChasing() || currentState == Mode::ATTACKING);
    banishAudio->Play();
    // ShowProximity now sinks towards -1 instead of resting at 0, as nothing here resets the flag.
    isBanished = true;
    MoveToDespawn();
}

void GCMonster::OnGameModeChanged() {
    if (IsGamePeaceful() && IsChasing()) DoLosePlayer();
}

void GCMonster::DoAmbientAudio() {
    // The calm loop goes with any state in which targetFollow is off, so the mood already turns
    // while it is on its way to the ghost.
    if (shouldBlendAmbientVolumes) BlendMood(*idleLoopAudio, *aggroLoopAudio, !targetFollow->IsEnabled());
}

void GCMonster::TryDoCallAudio() {
    // The countdown is asked only while it patrols or chases, so no timed call comes during a
    // strike or a retreat.
    if ((currentState == Mode::PATROLLING || IsChasing()) && nextCall.Pass()) DoCallAudio();
}

void GCMonster::DoCallAudio() {
    // Calls also come from a new patrol, a sighting and the end of a long chase, so the shortest
    // gap is kept here for all of them. With 5 seconds, a call at 10 silences one at 12, and 15
    // may sound again.
    if (Time::now < timeOfLastCallAudioClipPlayed + callAudioDelayMin) return;
    if (IsChasing()) callAudio->clip = Random::Pick(aggroCalls);
    // In a state that fits neither line, the clip from the last call is used again.
    if (currentState == Mode::PATROLLING) callAudio->clip = Random::Pick(idleCalls);
    callAudio->pitch = Random::Range(callAudioPitchMin, callAudioPitchMax);
    callAudio->Play();
    timeOfLastCallAudioClipPlayed = Time::now;
    // Drawn anew after every call, including those set off by events, so that a timed one does not
    // follow on its heels.
    nextCall.Draw(callAudioDelayMin, callAudioDelayMax);
    Shake(callVibration);
}

void GCMonster::Describe(TypeBuilder<GCMonster>& type) {
    type.Base<Component>();
    type.Fields<&GCMonster::animator, &GCMonster::animationEvents, &GCMonster::navMeshAgent, &GCMonster::pathFollow,
                &GCMonster::targetFollow, &GCMonster::targetMove, &GCMonster::variablePlayerDamager, &GCMonster::hitVFX,
                &GCMonster::hitVibration, &GCMonster::callVibration, &GCMonster::eyes,
                &GCMonster::playerProximityMonitor, &GCMonster::playerProximityAnimator, &GCMonster::attackSFX,
                &GCMonster::idleLoopAudio, &GCMonster::aggroLoopAudio, &GCMonster::callAudio, &GCMonster::banishAudio,
                &GCMonster::playerDetectedAudio, &GCMonster::viewLayerMask, &GCMonster::aggroCalls,
                &GCMonster::idleCalls, &GCMonster::attackMaxBoatSpeed, &GCMonster::attackMovementSpeedMultiplier,
                &GCMonster::attackDistanceThreshold, &GCMonster::maxChaseTimeSec,
                &GCMonster::timeBetweenPlayerDetectionAudioClips, &GCMonster::callAudioDelayMin,
                &GCMonster::callAudioDelayMax, &GCMonster::callAudioPitchMin, &GCMonster::callAudioPitchMax,
                &GCMonster::ambienceFadeDurationSec, &GCMonster::arriveThreshold, &GCMonster::depthMonitor,
                &GCMonster::attackDepthThreshold, &GCMonster::proximityAnimatorThresholdNear,
                &GCMonster::proximityAnimatorThresholdFar, &GCMonster::moveSpeedScalar, &GCMonster::boatSpeedMin,
                &GCMonster::boatSpeedMax, &GCMonster::volumeFader, &GCMonster::banishAbilityData>();
    type.Property<&GCMonster::currentState>("currentState");
    type.Property<&GCMonster::chaseDuration>("chaseDuration");
}

} // namespace murkwell
