/*
 * Runs one creature through a chain of states: clip events end SPAWNING and EMERGING, a timer ends
 * PEEKING, and from then on it swings between SEARCHING and DRAINING until something sends it to
 * DESPAWNING. OnFrame moves the timers through Live, while events for banishing, dialogue and game
 * mode arrive separately and may call Despawn. The same object is used again for the next rising,
 * so OnEnabled has to put the state and timers back.
 */
#include "monsters/ts_monster.h"

#include <algorithm>
#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

#include "abilities/ability_data.h"
#include "abilities/player_ability_manager.h"
#include "boat/boat_place.h"
#include "boat/player.h"
#include "boat/player_controller.h"
#include "core/application_events.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "dangers/peaceful_game.h"
#include "dangers/player_sanity.h"
#include "dangers/world_event_manager.h"
#include "engine/animation/animator.h"
#include "engine/async/timed_calls.h"
#include "engine/audio/audio_source.h"
#include "engine/math/approach.h"
#include "engine/math/random.h"
#include "engine/math/rotations.h"
#include "engine/navigation/navigation_agent.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "monsters/field_of_view.h"
#include "sound/vibration_manager.h"

namespace murkwell {
namespace {

constexpr float nearlyMad = 0.05f;
constexpr double sinkingTime = 2.5; // seconds

} // namespace

void TSMonster::OnEnabled() {
    Listen(Abilities().OnToggled(banishAbility), &TSMonster::OnBanishToggled);
    Listen(ApplicationEvents::Instance->OnGameModeChanged, &TSMonster::OnGameModeChanged);
    Listen(Events().OnDialogueStarted, &TSMonster::Despawn);
    Listen(animationEvents->PeekCompleteAction, &TSMonster::OnPeekComplete);
    Listen(animationEvents->EmergeCompleteAction, &TSMonster::OnEmergeComplete);
    timeSpentPeeking = timeSpentDetectingPlayer = timeSpentLostPlayer = timeSpentDraining = 0;
    timeUntilSearchExpires = searchTimeUntilGiveUpSec;
    timeUntilRepath = timeBetweenRepaths;
    spawnPos = Position();
    currentState = SPAWNING;
    navMeshAgent->SetEnabled(false);
}

void TSMonster::OnPeekComplete() {
    // The state is checked so that a clip event arriving after Despawn cannot bring a sinking
    // creature back.
    if (currentState == SPAWNING) currentState = PEEKING;
}

void TSMonster::OnEmergeComplete() {
    if (currentState != EMERGING) return;
    currentState = SEARCHING;
    timeUntilSearchExpires = searchTimeUntilGiveUpSec;
}

void TSMonster::OnFrame() {
    if (Game().Player && currentState != DESPAWNING) Live();
    PlayLoops();
}

void TSMonster::Live() {
    // Holds in each state but DESPAWNING, so a creature that follows the boat too far from where
    // it rose gives up even in mid-drain.
    if (glm::distance(Position(), spawnPos) > spawnDistanceThreshold) return Despawn();
    if (currentState == PEEKING) Peek();
    if (currentState != SEARCHING && currentState != DRAINING) return;
    TurnTowardsPlayer(*eye->transform);
    currentState == SEARCHING ? Search() : Drain();
}

void TSMonster::Peek() {
    timeSpentPeeking += Time::delta;
    if (timeSpentPeeking < peekTimeUntilEmergeSec) return;
    currentState = EMERGING;
    animator->SetTrigger("emerge");
    Shake(spawnVibration);
}

// Who lies still is not seen.
bool TSMonster::IsPlayerNoticed() const {
    const PlayerController& boat = *Game().Player->Controller;
    // Either kind of movement is enough, and both comparisons are strict: a boat exactly at the
    // thresholds stays unnoticed. In a peaceful game the result is false whatever the boat does.
    return !IsGamePeaceful() && eye->TrackedObject &&
           (glm::length(boat.Velocity()) > velocityMagnitudeThreshold ||
            glm::length(boat.AngularVelocity()) > angularVelocityMagnitudeThreshold);
}

void TSMonster::Search() {
    if (IsPlayerNoticed()) {
        timeUntilSearchExpires = searchTimeUntilGiveUpSec;
        timeSpentDetectingPlayer += Time::delta;
        if (timeSpentDetectingPlayer < detectTimeUntilDrainSec) return;
        timeSpentLostPlayer = timeUntilRepath = 0;
        currentState = DRAINING;
        animator->SetBool("detectsPlayer", true);
    } else {
        timeSpentDetectingPlayer = std::max(timeSpentDetectingPlayer - Time::delta, 0.0f);
        timeUntilSearchExpires -= Time::delta;
        if (timeUntilSearchExpires <= 0) Despawn();
    }
}

void TSMonster::Drain() {
    const bool isInReach = DistanceToBoat(*this) < navMeshAgent->stoppingDistance;
    navMeshAgent->SetEnabled(!isInReach);
    if (isInReach) {
        TurnTowardsPlayer(*transform);
        Shake(sanityDrainVibration, false);
    }
    // This sum is kept when the player is lost and found again, as nothing but OnEnabled clears
    // it.
    timeSpentDraining += Time::delta;
    if (timeSpentDraining >= minTimeSpentDraining && Game().Player->Sanity->CurrentSanity() <= nearlyMad) {
        Game().WorldEventManager->DoEvent(vineAttackData);
        return Despawn();
    }
    timeUntilRepath -= Time::delta;
    // DoesPathReachPlayer restarts the repath timer and replaces the agent's path, so the cheap
    // tests stand before it and keep it from running in each frame or within reach.
    const bool isCutOff = timeUntilRepath <= 0 && !isInReach && !DoesPathReachPlayer();
    if (isCutOff || !eye->TrackedObject) return CountLoss();
    timeSpentLostPlayer = 0;
}

bool TSMonster::DoesPathReachPlayer() {
    timeUntilRepath = timeBetweenRepaths;
    Vector3 goal = Game().Player->Position();
    goal.y = 0;
    const NavigationPath path = navMeshAgent->FindPath(goal, navMeshAgent->areas);
    navMeshAgent->SetPath(path);
    const auto corners = path.FirstCorners();
    // No corners counts as reached, which also keeps back() off an empty list. With a threshold of
    // 3, a path ending 5 metres from the goal fails.
    return corners.empty() || glm::distance(corners.back(), goal) < arriveDistanceThreshold;
}

void TSMonster::CountLoss() {
    timeSpentLostPlayer += Time::delta;
    if (timeSpentLostPlayer < lossTimeUntilLoseDetectionSec) return;
    // After a drain this is at least detectTimeUntilDrainSec; left there, the first noticed frame
    // of Search would start draining again at once.
    timeSpentDetectingPlayer = 0;
    timeUntilSearchExpires = searchTimeUntilGiveUpSec;
    currentState = SEARCHING;
    animator->SetBool("detectsPlayer", false);
}

void TSMonster::TurnTowardsPlayer(Transform& turned) const {
    const Vector3 way = Game().Player->Position() - turned.Position();
    // The speed is kept in radians but the step is in degrees: 1 radian a second over a frame of
    // 0.02 seconds allows about 1.15 degrees.
    const float most = glm::degrees(rotationSpeedRadPerSec) * Time::delta;
    turned.SetRotation(RotateTowards(turned.Rotation(), LookRotation(way), most));
}

void TSMonster::Despawn() {
    // Several callers can ask for this in one rising; a second pass would schedule
    // OnDespawnComplete twice and raise OnDespawned twice.
    if (currentState == DESPAWNING) return;
    currentState = DESPAWNING;
    navMeshAgent->SetEnabled(false);
    animator->SetTrigger("despawn");
    Shake(spawnVibration);
    TimedCalls::Once({this, &TSMonster::OnDespawnComplete}, sinkingTime);
}

void TSMonster::OnBanishToggled(bool isActive) {
    if (!isActive || currentState == DESPAWNING) return;
    Events().TriggerThreatBanished(true);
    Despawn();
}

void TSMonster::OnGameModeChanged() {
    // SEARCHING needs no case here, since IsPlayerNoticed is false in a peaceful game and the
    // search runs out by itself.
    if (IsGamePeaceful() && currentState == DRAINING) Despawn();
}

void TSMonster::PlayLoops() {
    // A step of Time::delta lets a loop go from silence to full volume in one second, and the two
    // cross-fade when the state changes.
    currentDrainVolume = Approach(currentDrainVolume, currentState == DRAINING ? 1.0f : 0.0f, Time::delta);
    currentScanVolume = Approach(currentScanVolume, currentState == SEARCHING ? 1.0f : 0.0f, Time::delta);
    drainAudio->volume = currentDrainVolume;
    scanAudio->volume = currentScanVolume;
}

void TSMonster::PlayEmergeSFX() {
    audioSource->PlayOnce(Random::Pick(emergeClips));
    audioSource->PlayOnce(Random::Pick(splashClips));
}
void TSMonster::PlaySubmergeSFX() { audioSource->PlayOnce(Random::Pick(submergeClips)); }

void TSMonsterAnimationEvents::PlayEmergeSFX() { tsMonster->PlayEmergeSFX(); }
void TSMonsterAnimationEvents::PlaySubmergeSFX() { tsMonster->PlaySubmergeSFX(); }

void TSMonsterAnimationEvents::Describe(TypeBuilder<TSMonsterAnimationEvents>& type) {
    type.Base<Component>();
    type.Fields<&TSMonsterAnimationEvents::tsMonster>();
    type.Method<&TSMonsterAnimationEvents::OnEmergeComplete>("OnEmergeComplete");
    type.Method<&TSMonsterAnimationEvents::OnPeekComplete>("OnPeekComplete");
    type.Method<&TSMonsterAnimationEvents::PlayEmergeSFX>("PlayEmergeSFX");
    type.Method<&TSMonsterAnimationEvents::PlaySubmergeSFX>("PlaySubmergeSFX");
}

void TSMonster::Describe(TypeBuilder<TSMonster>& type) {
    type.Base<Component>();
    // The timers are left out, as OnEnabled sets each of them anew.
    type.Fields<&TSMonster::scanAudio, &TSMonster::drainAudio, &TSMonster::audioSource, &TSMonster::emergeClips,
                &TSMonster::splashClips, &TSMonster::submergeClips, &TSMonster::animator, &TSMonster::animationEvents,
                &TSMonster::eye, &TSMonster::banishAbility, &TSMonster::navMeshAgent,
                &TSMonster::peekTimeUntilEmergeSec, &TSMonster::detectTimeUntilDrainSec,
                &TSMonster::searchTimeUntilGiveUpSec, &TSMonster::lossTimeUntilLoseDetectionSec,
                &TSMonster::velocityMagnitudeThreshold, &TSMonster::angularVelocityMagnitudeThreshold,
                &TSMonster::rotationSpeedRadPerSec, &TSMonster::timeBetweenRepaths, &TSMonster::spawnDistanceThreshold,
                &TSMonster::arriveDistanceThreshold, &TSMonster::spawnVibration, &TSMonster::sanityDrainVibration,
                &TSMonster::minTimeSpentDraining, &TSMonster::vineAttackData>();
    type.Property<&TSMonster::currentState>("currentState");
}

} // namespace murkwell
