/*
 * Runs an eye from its coming up to its going. Once it is up, timed checks choose between
 * following the boat and wandering round the spawn point, and both steer the same navigation
 * agent. Reaching the boat stops the checks and starts a short countdown. That countdown, old age,
 * a banishment or a request from outside all end in QueueDespawn, which takes effect once.
 */
#include "ooze/ooze_eye.h"

#include <glm/geometric.hpp>

#include "boat/boat_place.h"
#include "boat/player.h"
#include "core/game_manager.h"
#include "dangers/vfx_volume_fader.h"
#include "engine/animation/animator.h"
#include "engine/audio/audio_source.h"
#include "engine/math/random.h"
#include "engine/navigation/navigation_agent.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "ooze/ooze_patch_events.h"

namespace murkwell {
void OozeEye::OnCreated() {
    AnimatedOozeEvent::OnCreated();
    // With both at the same point, the first wander check finds the eye already arrived, so it
    // rests here before it picks a place to go.
    spawnPosition = idleDestination = Position();
}

void OozeEye::OnSpawnComplete() {
    // A second call must not restart the lifetime or turn seeking on again after the eye has
    // reached the boat.
    if (isSpawnComplete) return;
    spawnTime = Time::now;
    isSpawnComplete = canSeekPlayer = true;
    PlayIdleClip();
}

void OozeEye::OnFrame() {
    if (canSeekPlayer && Time::now > timeOfLastSeekCheck + seekCheckIntervalSec) TrySeekPlayer();
    const bool hasSeenEnough = hasReachedPlayer && Time::now > timeOfReachedPlayer + timeUntilDespawn;
    // This can stay true for many frames; QueueDespawn acts on the first call and ignores the
    // others.
    if ((isSpawnComplete && HasOutlived()) || hasSeenEnough) QueueDespawn();
}

void OozeEye::TrySeekPlayer() {
    timeOfLastSeekCheck = Time::now;
    const bool canSeePlayer = CanSeePlayer();
    canSeePlayer ? Follow() : Wander();
    // Set after Follow or Wander, because both still need the previous answer: Follow calls out
    // when the boat has just come into view, and Wander heads home when it has just been lost.
    isSeekingPlayer = canSeePlayer;
    animator->SetBool("seeking", canSeePlayer);
}

bool OozeEye::CanSeePlayer() const {
    const auto& player = Game().Player;
    // Two limits hold together. With a seekRange of 30 and a maxDistanceAwayFromSpawnPosition of
    // 50, a boat 20 metres from the eye but 55 from its spawn point is not followed, so the eye
    // can't be led off without end.
    return player && !player->IsDocked && DistanceToBoat(*this) < seekRange &&
           glm::distance(spawnPosition, player->Position()) < maxDistanceAwayFromSpawnPosition;
}

void OozeEye::Follow() {
    const Vector3 boat = Game().Player->Position();
    navMeshAgent->stoppingDistance = seekStoppingDistance;
    navMeshAgent->SetDestination(boat);
    if (!isSeekingPlayer) PlayOneOf(ambientCallAudioClips);
    // The extra metre is slack for an agent that halts a little short: with a stopping distance of
    // 4, a boat 5 metres away counts as reached.
    if (DistanceToBoat(*this) <= seekStoppingDistance + 1) OnReachedPlayer();
}

// It stays where it is, and soon goes.
void OozeEye::OnReachedPlayer() {
    Log("OnReachedPlayer()");
    hasReachedPlayer = true;
    timeOfReachedPlayer = Time::now;
    Log("ScheduleDespawn()");
    timeUntilDespawn = Random::Range(quickDespawnTimeSecMin, quickDespawnTimeSecMax);
    // Without further checks this runs once, so the countdown isn't drawn again.
    canSeekPlayer = false;
}

void OozeEye::Wander() {
    // Must come before the distance test, or the eye would go back to a place it had picked before
    // the chase.
    if (isSeekingPlayer) idleDestination = spawnPosition;
    if (glm::distance(Position(), idleDestination) < wanderArriveThreshold) RestAtDestination();
    navMeshAgent->stoppingDistance = 0;
    navMeshAgent->SetDestination(idleDestination);
}

void OozeEye::RestAtDestination() {
    // The first check after arriving draws the length of the rest; later checks just wait for it
    // to pass.
    if (!isHoldingAtWanderDestination) {
        if (Time::now > timeOfLastIdleClip + timeBetweenIdleClips) PlayIdleClip();
        wanderHoldDurationSec = Random::Range(wanderHoldDurationSecMin, wanderHoldDurationSecMax);
        isHoldingAtWanderDestination = true;
        timeArrivedAtWanderDestination = Time::now;
    }
    if (Time::now <= timeArrivedAtWanderDestination + wanderHoldDurationSec) return;
    const auto next = OozePatchEvents::GetPositionInOoze(spawnPosition, wanderDistanceAwayFromSpawnPosition, 1);
    // One place is tried per check. If there is no ooze round it, the eye goes on holding and
    // tries another at the next check.
    if (!next) return;
    isHoldingAtWanderDestination = false;
    idleDestination = *next;
}

void OozeEye::QueueDespawn() {
    // Keeps the sound, the fade and the animation from starting twice when several causes come
    // together.
    if (finishRequested) return;
    Log("QueueDespawn()");
    finishRequested = true;
    canSeekPlayer = false;
    sanityModifier->SetActive(false);
    vFXVolumeFader->FadeOut(despawnDurationSec);
    PlayOneOf(attackAudioClips);
    Leave("banish");
}

void OozeEye::OnSignal() {
    Log("DoDespawnVFX()");
    Instantiate(despawnVFX, vfxSpawnLocation->Position(), {1, 0, 0, 0});
}

void OozeEye::Finish() {
    Log("OnDespawnComplete()");
    OozeEvent::Finish();
}

void OozeEye::PlayOneOf(const std::vector<Asset<AudioClip>>& clips) { audioSource->PlayOnce(Random::Pick(clips)); }

void OozeEye::PlayIdleClip() {
    PlayOneOf(idleAudioClips);
    timeOfLastIdleClip = Time::now;
}

void OozeEye::Describe(TypeBuilder<OozeEye>& type) {
    type.Base<AnimatedOozeEvent>();
    type.Fields<&OozeEye::despawnVFX, &OozeEye::vfxSpawnLocation, &OozeEye::navMeshAgent,
                &OozeEye::maxDistanceAwayFromSpawnPosition, &OozeEye::wanderDistanceAwayFromSpawnPosition,
                &OozeEye::wanderArriveThreshold, &OozeEye::wanderHoldDurationSecMin, &OozeEye::wanderHoldDurationSecMax,
                &OozeEye::seekStoppingDistance, &OozeEye::seekRange, &OozeEye::seekCheckIntervalSec,
                &OozeEye::despawnDurationSec, &OozeEye::sanityModifier, &OozeEye::vFXVolumeFader,
                &OozeEye::quickDespawnTimeSecMin, &OozeEye::quickDespawnTimeSecMax, &OozeEye::timeBetweenIdleClips,
                &OozeEye::audioSource, &OozeEye::attackAudioClips, &OozeEye::ambientCallAudioClips,
                &OozeEye::idleAudioClips>();
    type.Property<&OozeEye::isSeekingPlayer>("isSeekingPlayer");
}

} // namespace murkwell
