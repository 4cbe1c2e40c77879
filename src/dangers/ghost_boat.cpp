/*
 * Sends the ghost towards a chosen destination with its horn sounding, and asks for the end when
 * time is up, when it arrives or when the boat is near. FadeAway then plays the closing animation
 * and silences the horn if its own timer has not done so yet.
 */
#include "dangers/ghost_boat.h"

#include "boat/boat_place.h"
#include "engine/animation/animator.h"
#include "engine/async/timed_calls.h"
#include "engine/audio/audio_source.h"
#include "engine/math/random.h"
#include "engine/objects/transform.h"
#include "engine/reflection/type_builder.h"
#include "sound/fade_audio.h"

namespace murkwell {

void GhostBoatWorldEvent::Begin() {
    animator->Play("FogGhost_FadeIn");
    PickDestination();
    // Needs the destination picked just above. If the ghost already stands on it, there is no
    // direction to look in.
    const Vector3 way = destination - Position();
    if (way != Vector3(0)) transform->LookAt(destination);
    isFoghornSounding = true;
    TimedCalls::Once({this, &GhostBoatWorldEvent::FoghornEnd}, Random::Range(foghornDurationMin, foghornDurationMax));
}

void GhostBoatWorldEvent::OnFrame() {
    // The conditions stay true while it fades, so without this the end would be requested again in
    // each frame.
    if (finishRequested) return;
    if (IsTimeOver() || glm::distance(Position(), destination) < despawnDestinationProximity ||
        DistanceToBoat(*this) < despawnPlayerProximity)
        RequestEventFinish();
}

void GhostBoatWorldEvent::FoghornEnd() {
    // Both the timer and FadeAway come here. Whichever is first stops the horn, and the other must
    // not play the end clip a second time.
    if (!isFoghornSounding) return;
    isFoghornSounding = false;
    foghornAudioSource->Stop();
    foghornAudioSource->PlayOnce(foghornEndClip);
}

void GhostBoatWorldEvent::FadeAway() {
    animator->Play("FogGhost_FadeOut");
    FoghornEnd();
}

void GhostBoatWorldEvent::Describe(TypeBuilder<GhostBoatWorldEvent>& type) {
    using Ghost = GhostBoatWorldEvent;
    type.Base<RoamingWorldEvent>();
    type.Fields<&Ghost::despawnPlayerProximity, &Ghost::despawnDestinationProximity, &Ghost::animator,
                &Ghost::foghornAudioSource, &Ghost::foghornEndClip, &Ghost::foghornDurationMin,
                &Ghost::foghornDurationMax>();
}

} // namespace murkwell
