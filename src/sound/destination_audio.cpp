/*
 * Plays a sound and starts a loop when a destination or a speaker is visited, and moves the mixer
 * between the indoor and outdoor snapshots. Both events lead to the same Enter and Leave. Leaving
 * doesn't cut the loops but starts a routine that stops them later.
 */
#include "sound/destination_audio.h"

#include "core/game_events.h"
#include "core/game_manager.h"
#include "docks/destination.h"
#include "engine/reflection/type_builder.h"
#include "sound/audio_player.h"
#include "story/speaker_data.h"

namespace murkwell {

void DestinationAudio::OnEnabled() {
    Listen(Events().OnDestinationVisited, &DestinationAudio::OnDestinationVisited);
    Listen(Events().OnSpeakerVisited, &DestinationAudio::OnSpeakerVisited);
}

void DestinationAudio::OnDestinationVisited(Ref<BaseDestination> destination, bool visited) {
    visited ? Enter(*destination) : Leave();
}

void DestinationAudio::OnSpeakerVisited(Asset<SpeakerData> speaker, bool visited) {
    visited ? Enter(*speaker) : Leave();
}

// What was heard before goes on until the player leaves.
template <class Place>
void DestinationAudio::Enter(const Place& place) {
    AudioPlayer& player = *Game().AudioPlayer;
    // The routine stops both sources, so one left over from the last place would soon silence the
    // loop started here.
    delayedStop.Stop();
    player.PlaySFX(place.visitSFX, AudioLayer::SFX_WORLD);
    if (place.isIndoors) player.TransitionToSnapshot(SnapshotType::DOCKED_INDOORS, transitionDuration);
    wasPreviousDestinationIndoors = place.isIndoors;
    if (!place.loopSFX) return;
    AudioSource& source = place.isIndoors ? *indoorDestinationSource : *outdoorDestinationSource;
    source.clip = place.loopSFX;
    source.Play();
}

void DestinationAudio::Leave() {
    delayedStop.Stop();
    // Reads the flag and clears it in one step: a second Leave asks for no second transition, and
    // leaving an outdoor place doesn't touch the snapshot.
    if (std::exchange(wasPreviousDestinationIndoors, false)) {
        Game().AudioPlayer->TransitionToSnapshot(SnapshotType::DOCKED_OUTDOORS, transitionDuration);
    }
    delayedStop = StartRoutine(StopLoopsLater());
}

Routine DestinationAudio::StopLoopsLater() {
    // As long as the snapshot's transition, so the loops are still heard while the mixer changes
    // over.
    co_await Seconds(transitionDuration);
    indoorDestinationSource->Stop();
    outdoorDestinationSource->Stop();
}

void DestinationAudio::Describe(TypeBuilder<DestinationAudio>& type) {
    type.Base<Component>();
    type.Fields<&DestinationAudio::transitionDuration, &DestinationAudio::indoorDestinationSource,
                &DestinationAudio::outdoorDestinationSource>();
}

} // namespace murkwell
