/*
 * Runs two shark events that have only their base in common. The phantom works in fixed steps as a
 * rigid body: a dodge, a standstill or a hit sets Disappear, and the next fixed step turns that
 * into a finish request. The great white works in frames: a navigation agent carries it through
 * waypoints beside the boat and then after the boat itself, while the model's local height is
 * moved separately to raise or sink it. In both, finishRequested ends the hunt and currentState
 * decides which steps may run.
 */
#include "dangers/sharks.h"

#include <algorithm>

#include "boat/boat_place.h"
#include "boat/player.h"
#include "dangers/bodies.h"
#include "dangers/vfx_volume_fader.h"
#include "dangers/world_event_data.h"
#include "engine/animation/animator.h"
#include "engine/async/timed_calls.h"
#include "engine/audio/audio_source.h"
#include "engine/math/approach.h"
#include "engine/math/rotations.h"
#include "engine/navigation/navigation_agent.h"
#include "engine/objects/time.h"
#include "engine/physics/collider.h"
#include "engine/physics/rigid_body.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/renderer.h"
#include "engine/tweens/transform_tweens.h"
#include "sound/fade_audio.h"
#include "sound/vibration_manager.h"

namespace murkwell {

// Matches currentOpacityVal, which also starts at 0, so the first fade begins without a jump.
void PhantomSharkWorldEvent::OnCreated() { SetOnBody(*meshToFade, "_Opacity", 0); }

void PhantomSharkWorldEvent::Activate() {
    WorldEvent::Activate();
    currentState = PhantomSharkState::Appear;
    currentVelocity = initialSpeed;
    const Vector3 right = BoatTransform().Right();
    // The boat's right is flattened to y 0, so a rolling boat does not tilt the shark's nose up or
    // down.
    transform->SetPose({Position().x, -1, Position().z}, LookRotation({right.x, 0, right.z}));
    // During these 1.5 seconds the shark already turns and swims but cannot lose the boat, as
    // Steer gives up only in Chase.
    LerpOpacityTo(1, 1.5f).OnCompleted(this, [this] { currentState = PhantomSharkState::Chase; });
    FadeIn(*movementAudioSource, 1, 1);
    movementAudioSource->PlayOnce(appearSFXClip);
    Shake(spawnVibration);
}

// The tween drives the member and each step copies it to the mesh, so a new fade starts from the
// opacity the last one reached. Without the kill, two fades would write the same value. The stored
// tween is returned so that the caller can attach what follows.
Tween& PhantomSharkWorldEvent::LerpOpacityTo(float target, float seconds) {
    opacityTween.Kill();
    opacityTween = TweenValue(*this, &PhantomSharkWorldEvent::currentOpacityVal, target, seconds);
    return opacityTween.OnStep(this, [this] { SetOnBody(*meshToFade, "_Opacity", currentOpacityVal); });
}

void PhantomSharkWorldEvent::OnFixedStep() {
    // The turn rate itself grows: with turnSpeed 1 it is about 3 after three seconds, and Steer
    // then covers 0.06 of the remaining turn in a step of 0.02 seconds.
    currentTurnSpeed = MoveTowards(currentTurnSpeed, 10, turnSpeed * Time::delta);
    if (currentState == PhantomSharkState::Disappear) RequestEventFinish();
    if (!finishRequested) Steer();
    Swim();
}

void PhantomSharkWorldEvent::Steer() {
    const Vector3 toBoat = BoatTransform().Position() - Position();
    transform->SetRotation(Slerp(transform->Rotation(), LookRotation(toBoat), Time::delta * currentTurnSpeed));
    // Measured after this step's turn. With a dodgeSensitivity of 0.7, a boat 60 degrees off the
    // nose gives 0.5 and counts as lost, while one at 30 degrees gives 0.87 and does not.
    const float line = std::abs(glm::dot(Normalized(toBoat), transform->Forward()));
    constexpr float heldBack = 1; // metres a second, by ice or rocks
    const bool hasLostBoat = line < dodgeSensitivity || glm::length(rb->Velocity()) < heldBack;
    if (currentState == PhantomSharkState::Chase && hasLostBoat) currentState = PhantomSharkState::Disappear;
}

void PhantomSharkWorldEvent::Swim() {
    // A body at maxSpeed or faster keeps the velocity it has; only a slower one is pushed along
    // the nose again.
    if (glm::length(rb->Velocity()) >= maxSpeed) return;
    currentVelocity = MoveTowards(currentVelocity, maxSpeed, acceleration * Time::delta);
    rb->SetVelocity(transform->Forward() * currentVelocity);
}

void PhantomSharkWorldEvent::OnTriggerEntered(Collider& other) {
    if (!other.HasTag("Player") || finishRequested) return;
    // Only marks the end; the next OnFixedStep requests the finish.
    currentState = PhantomSharkState::Disappear;
    playerCollider->SetActive(false);
    anim->SetBool("Bite", true);
    movementAudioSource->Stop();
    movementAudioSource->clip = impactSFXClip;
    movementAudioSource->Play();
}

void PhantomSharkWorldEvent::Leave() {
    // Takes the place of Disappear, so OnFixedStep stops requesting the finish while the shark
    // fades.
    currentState = PhantomSharkState::Exiting;
    playerCollider->SetActive(false);
    currentVelocity = 10;
    disappearParticles->SetActive(true);
    // Mesh, sound and tint fade over the same time that Vanish waits, so they run out together.
    LerpOpacityTo(0, delayBeforeDestroying);
    FadeOut(*movementAudioSource, delayBeforeDestroying);
    vFXVolumeFader->FadeOut(delayBeforeDestroying);
    TimedCalls::Once({this, &PhantomSharkWorldEvent::Vanish}, delayBeforeDestroying);
}

void GreatWhiteWorldEvent::OnCreated() {
    // The agent only moves the object; TurnAlongWay turns the model in OnFrame.
    navMeshAgent->turns = false;
    model->SetLocalPosition({0, downY, 0});
    // Taken after the model is lowered, so that the first frame does not measure its way from the
    // origin.
    prevPos = model->Position();
}

void GreatWhiteWorldEvent::Activate() {
    WorldEvent::Activate();
    if (!navMeshAgent->IsOnMesh()) return Abort(); // amid ice
    const std::vector<Vector3>& points = worldEventData->depthTestPath;
    // Leaves out the last point: five points give four waypoints. Adding 1 to the index, instead
    // of subtracting it from size(), keeps an empty list from wrapping around.
    for (std::size_t index = 0; index + 1 < points.size(); ++index) path.push_back(PlaceBesideBoat(points[index]));
    navMeshAgent->speed = idleSpeed;
    TweenLocalY(*model, 0, 2).Ease(Easing::OUT_SINE);
    FadeIn(*audioSource, 1, 1);
    FollowPath();
}

// Heads for the current waypoint or, when none is left, starts the pursuit. An empty path starts
// it at once.
void GreatWhiteWorldEvent::FollowPath() {
    if (pathIndex < path.size()) {
        const NavigationPath way = navMeshAgent->FindPath(path[pathIndex]);
        if (!way.corners.empty()) path[pathIndex] = way.corners.back(); // as something solid may stand there
        return navMeshAgent->SetPath(way);
    }
    currentState = GreatWhiteState::SEEKING_PLAYER;
    navMeshAgent->speed = pursueSpeed;
}

void GreatWhiteWorldEvent::OnFrame() {
    if (finishRequested) return;
    if (currentState == GreatWhiteState::SEEKING_PLAYER) SeekPlayer();
    // The state has to be tested first, because pathIndex equals path.size() once the pursuit has
    // begun.
    if (currentState == GreatWhiteState::SWIMMING &&
        glm::distance(Position(), path[pathIndex]) < waypointDistanceThreshold) {
        ++pathIndex;
        FollowPath();
    }
    const float distance = DistanceToBoat(*this);
    // ForceDespawn's tween moves the same local height, so Hide must not touch it while
    // despawning.
    if (currentState != GreatWhiteState::DESPAWNING && distance < playerDistanceThreshold) Hide(distance);
    if (distance < despawnDistanceThreshold) RequestEventFinish();
    TurnAlongWay(*model, prevPos, Time::delta * rotationSpeed);
}

void GreatWhiteWorldEvent::SeekPlayer() {
    if (Time::now > timeOfLastPathUpdate + timeBetweenPathUpdates) {
        timeOfLastPathUpdate = Time::now;
        navMeshAgent->SetDestination(BoatTransform().Position());
    }
    timeSpentSeeking += Time::delta;
    if (timeSpentSeeking > maxSeekTimeSec) ForceDespawn();
}

void GreatWhiteWorldEvent::Hide(float distance) {
    // Despite its name this is 1 at the threshold and 0 at the boat. At 5 metres with a threshold
    // of 20 it is 0.25, so the curve is read at 0.75 and the volume becomes 0.25.
    const float nearness = distance / playerDistanceThreshold;
    const float depth = playerProximityDepth.Evaluate(1 - nearness) * downY;
    model->SetLocalPosition({0, Approach(model->LocalPosition().y, depth, Time::delta), 0});
    audioSource->volume = nearness;
}

void GreatWhiteWorldEvent::ForceDespawn() {
    // Leaving SEEKING_PLAYER stops SeekPlayer, so its time limit cannot restart this tween every
    // frame.
    currentState = GreatWhiteState::DESPAWNING;
    FadeOut(*audioSource, 3);
    TweenLocalY(*model, downY, 3).Ease(Easing::IN_SINE).OnCompleted(this, &GreatWhiteWorldEvent::RequestEventFinish);
}

void PhantomSharkWorldEvent::Describe(TypeBuilder<PhantomSharkWorldEvent>& type) {
    using Shark = PhantomSharkWorldEvent;
    type.Base<WorldEvent>();
    type.Fields<&Shark::anim, &Shark::meshToFade, &Shark::rb, &Shark::playerCollider, &Shark::disappearParticles,
                &Shark::vFXVolumeFader, &Shark::appearSFXClip, &Shark::impactSFXClip, &Shark::movementAudioSource,
                &Shark::spawnVibration, &Shark::maxSpeed, &Shark::acceleration, &Shark::initialSpeed, &Shark::turnSpeed,
                &Shark::dodgeSensitivity, &Shark::delayBeforeDestroying>();
    type.Property<&Shark::currentState>("currentState");
}
void GreatWhiteWorldEvent::Describe(TypeBuilder<GreatWhiteWorldEvent>& type) {
    using Shark = GreatWhiteWorldEvent;
    type.Base<WorldEvent>();
    type.Fields<&Shark::waypointDistanceThreshold, &Shark::playerDistanceThreshold, &Shark::despawnDistanceThreshold,
                &Shark::downY, &Shark::idleSpeed, &Shark::pursueSpeed, &Shark::navMeshAgent, &Shark::model,
                &Shark::maxSeekTimeSec, &Shark::playerProximityDepth, &Shark::rotationSpeed, &Shark::audioSource>();
    type.Property<&Shark::currentState>("currentState");
}

} // namespace murkwell
