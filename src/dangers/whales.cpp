/*
 * Moves whales past the boat. SurfacingWorldEvent carries the object in a straight line while the
 * pod container beneath it rises and sinks, and it also handles calls, ducking near the boat and
 * the final dive. The pod enters by rising and lets its animals leap once it is up; the blue whale
 * starts in IDLING, so ducking sets its height from the first frame. The sighting stands apart: it
 * merely turns to the boat's heading and ends itself after a delay.
 */
#include "dangers/whales.h"

#include "boat/boat_place.h"
#include "core/custom_debug.h"
#include "dangers/world_event_data.h"
#include "engine/animation/animator.h"
#include "engine/async/timed_calls.h"
#include "engine/audio/audio_source.h"
#include "engine/math/random.h"
#include "engine/math/rotations.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/particle_system.h"
#include "engine/tweens/transform_tweens.h"
#include "places/animation_events.h"
#include "sound/fade_audio.h"

namespace murkwell {

void SurfacingWorldEvent::OnCreated() {
    // Only the height changes; the container keeps its place sideways within the object.
    podContainer->SetLocalPosition({podContainer->LocalPosition().x, downY, podContainer->LocalPosition().z});
    if (swimAudio) FadeIn(*swimAudio, 1, 1);
}

// To be called on activation, since OnFrame compares the position with endPos from then on. The
// linear ease keeps the speed even, and drawing the first call here spaces it out from the start.
void SurfacingWorldEvent::TravelTo(const Vector3& end, float seconds) {
    endPos = end;
    TweenPosition(*transform, end, seconds).Ease(Easing::LINEAR);
    DrawNextCall();
}

void SurfacingWorldEvent::OnFrame() {
    if (!finishRequested && glm::distance(Position(), endPos) < destinationProximityThreshold) RequestEventFinish();
    // While entering or exiting, podHeightTween moves the same container, and ducking would fight
    // it.
    if (currentState == SurfacingState::IDLING) Duck();
    if (currentState != SurfacingState::EXITING && nextCall.Pass()) PlayCallSFX();
}

void SurfacingWorldEvent::Duck() {
    const float distance = DistanceToBoat(*this);
    const bool isNear = distance < ducking.distance;
    // The hook runs only when the boat crosses the distance, whereas the height is adjusted every
    // frame.
    if (isNear != isDucked) {
        isDucked = isNear;
        OnDuckedChanged();
    }
    ducking.Move(*podContainer, distance);
}

void SurfacingWorldEvent::DrawNextCall() { nextCall.Draw(timeBetweenCallsMin, timeBetweenCallsMax); }

void SurfacingWorldEvent::PlayCallSFX() {
    if (callAudio) callAudio->PlayOnce(Random::Pick(callClips));
    DrawNextCall();
}

void SurfacingWorldEvent::Leave() {
    currentState = SurfacingState::EXITING;
    OnExit();
    // The rise may still be under way, and its completion would let the animals jump and set
    // IDLING again.
    podHeightTween.Kill();
    // Timed by the depth still to go: from 0 down to -6 at a speed of 2 takes 3 seconds, while a
    // whale already at downY takes none.
    const float seconds = std::abs(podContainer->LocalPosition().y - downY) / exitVerticalSpeed;
    podHeightTween = TweenLocalY(*podContainer, downY, seconds).Ease(Easing::IN_SINE);
    podHeightTween.OnCompleted(this, &SurfacingWorldEvent::Vanish);
    if (swimAudio) FadeOut(*swimAudio, seconds);
}

void Cetacean::OnCreated() {
    // Drawn for each animal by itself, so the members of a pod leap at different times.
    nextJump.Draw(timeBetweenJumpsMin, timeBetweenJumpsMax);
    Animator->speed = animatorSpeed;
    if (animationEvents) animationEvents->OnSignalFired.Add(this, &Cetacean::OnLeap);
}

void Cetacean::OnLeap() {
    if (jumpParticles) jumpParticles->Play();
}

void Cetacean::OnFrame() {
    // isAllowedToJump is the animal's own setting, CanJump the pod's permission; both must hold
    // before the timer counts.
    if (!isAllowedToJump || !CanJump || !nextJump.Pass()) return;
    nextJump.Draw(timeBetweenJumpsMin, timeBetweenJumpsMax);
    Animator->SetTrigger("jump");
    // The sound follows the trigger by a fixed delay, while the splash waits for the signal from
    // the animation in OnLeap.
    if (jumpAudio) TimedCalls::Once({this, &Cetacean::PlayJumpSound}, jumpAudioDelaySec);
}

// Needs no test for jumpAudio, as OnFrame schedules it only when there is one.
void Cetacean::PlayJumpSound() { jumpAudio->PlayOnce(Random::Pick(jumpClips)); }

void CetaceanPodWorldEvent::OnCreated() {
    SurfacingWorldEvent::OnCreated();
    // Has to follow the base call, which moves the container down.
    prevPos = podContainer->Position();
}

void CetaceanPodWorldEvent::Activate() {
    Log("Activate()");
    currentState = SurfacingState::ENTERING;
    // From a height of -6 to an upY of 0 at a speed of 2, the rise takes 3 seconds.
    const float rise = std::abs(podContainer->LocalPosition().y - ducking.upY) / enterVerticalSpeed;
    podHeightTween = TweenLocalY(*podContainer, ducking.upY, rise);
    // Leaping and ducking both wait until the pod is up.
    podHeightTween.OnCompleted(this, [this] {
        SetAllCanJump(true);
        currentState = SurfacingState::IDLING;
    });
    // The way runs parallel to the boat's heading at this moment and does not follow later turns.
    // A pathLength of 100 at a speed of 5 lasts 20 seconds.
    Vector3 end = Position() + BoatTransform().Forward() * pathLength;
    end.y = 0;
    TravelTo(end, pathLength / horizontalSpeed);
}

void CetaceanPodWorldEvent::OnFrame() {
    SurfacingWorldEvent::OnFrame();
    TurnAlongWay(*podContainer, prevPos, Time::delta * rotationSpeed);
}

void CetaceanPodWorldEvent::SetAllCanJump(bool canJump) {
    for (const auto& cetacean : cetaceans) cetacean->CanJump = canJump;
}

void CetaceanPodWorldEvent::OnExit() {
    SetAllCanJump(false);
    // A ducked pod is already down, so it makes no sound of submerging.
    if (!isDucked && submergeAudio) submergeAudio->Play();
}

void BlueWhaleWorldEvent::Activate() {
    Log("Activate()");
    currentState = SurfacingState::IDLING;
    // The event's path needs at least two different points: front and back of an empty list are
    // undefined, and a single point gives no direction. Points between them are ignored.
    const Vector3 start = PlaceBesideBoat(worldEventData->depthTestPath.front());
    const Vector3 end = PlaceBesideBoat(worldEventData->depthTestPath.back());
    podContainer->SetRotation(LookRotation(end - start));
    // 60 metres between the two points at a speed of 3 make 20 seconds.
    TravelTo(end, glm::distance(start, end) / horizontalSpeed);
    TimedCalls::Once({this, &BlueWhaleWorldEvent::PlayEmergeCall}, emergeSoundDelay);
}

void BlueWhaleWorldEvent::PlayEmergeCall() { emergeAudio->Play(); }

void SurfacingWorldEvent::Describe(TypeBuilder<SurfacingWorldEvent>& type) {
    using Surfacing = SurfacingWorldEvent;
    type.Base<WorldEvent>();
    type.Fields<&Surfacing::swimAudio, &Surfacing::callAudio, &Surfacing::callClips, &Surfacing::podContainer,
                &Surfacing::ducking, &Surfacing::downY, &Surfacing::horizontalSpeed, &Surfacing::exitVerticalSpeed,
                &Surfacing::destinationProximityThreshold, &Surfacing::timeBetweenCallsMin,
                &Surfacing::timeBetweenCallsMax>();
    type.Property<&Surfacing::currentState>("currentState");
}

void Cetacean::Describe(TypeBuilder<Cetacean>& type) {
    type.Base<Component>();
    type.Fields<&Cetacean::animationEvents, &Cetacean::jumpParticles, &Cetacean::jumpAudio, &Cetacean::jumpClips,
                &Cetacean::jumpAudioDelaySec, &Cetacean::timeBetweenJumpsMin, &Cetacean::timeBetweenJumpsMax,
                &Cetacean::animatorSpeed, &Cetacean::isAllowedToJump>();
    // Registered in lower case, as the member's own name begins with a capital.
    type.Field<&Cetacean::Animator>("animator");
}

void CetaceanPodWorldEvent::Describe(TypeBuilder<CetaceanPodWorldEvent>& type) {
    using Pod = CetaceanPodWorldEvent;
    type.Base<SurfacingWorldEvent>();
    type.Fields<&Pod::submergeAudio, &Pod::cetaceans, &Pod::rotationSpeed, &Pod::enterVerticalSpeed,
                &Pod::pathLength>();
}

void BlueWhaleWorldEvent::Describe(TypeBuilder<BlueWhaleWorldEvent>& type) {
    type.Base<SurfacingWorldEvent>();
    type.Fields<&BlueWhaleWorldEvent::emergeAudio, &BlueWhaleWorldEvent::emergeSoundDelay>();
}

// The countdown starts at creation, not at activation.
void WhaleSightingWorldEvent::OnCreated() { TimedCalls::Once({this, &WhaleSightingWorldEvent::Dive}, finishDelaySec); }

void WhaleSightingWorldEvent::Activate() {
    CustomDebug::EditorLog("[WhaleSightingWorldEvent] Activate()");
    // Faces against the boat's heading: a boat at 30 degrees gives 210. Pitch and roll stay 0.
    transform->SetEulerAngles({0, BoatTransform().EulerAngles().y + 180, 0});
}

void WhaleSightingWorldEvent::Dive() {
    // Reports the end only if no finish was requested before; the object is destroyed either way.
    if (!finishRequested) EventFinished();
    Destroy(object);
}

void WhaleSightingWorldEvent::Describe(TypeBuilder<WhaleSightingWorldEvent>& type) {
    type.Base<WorldEvent>();
    type.Fields<&WhaleSightingWorldEvent::finishDelaySec>();
}

} // namespace murkwell
