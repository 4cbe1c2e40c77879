/*
 * Answers changes of money, of forced time and of cutscene timelines with sound. Money plays a
 * single clip that depends on the sign of the change. Forced time runs a loop from its start to
 * its end and closes with a clip. A timeline remembers the current mixer snapshot, switches to its
 * own and later goes back, so its start has to come before its end.
 */
#include "sound/news_audio.h"

#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/math/random.h"
#include "engine/reflection/type_builder.h"
#include "sound/audio_player.h"

namespace murkwell {

void FundsChangeAudio::OnEnabled() { Listen(Events().OnPlayerFundsChanged, &FundsChangeAudio::OnPlayerFundsChanged); }

void FundsChangeAudio::OnPlayerFundsChanged(const Decimal& /*newTotal*/, const Decimal& changeAmount) {
    const auto& clips = changeAmount > 0 ? increaseClips : decreaseClips;
    // A change of 0 falls to decreaseClips above, and is dropped here before anything plays. A
    // change of -5 plays one of them.
    if (changeAmount == 0 || clips.empty()) return;
    Game().AudioPlayer->PlaySFX(Random::Pick(clips), AudioLayer::SFX_UI);
}

void TimePassingAudio::OnEnabled() {
    Listen(Events().OnTimeForcefullyPassingChanged, &TimePassingAudio::OnTimeForcefullyPassingChanged);
}

void TimePassingAudio::OnTimeForcefullyPassingChanged(bool isPassing, const std::string& /*reason*/,
                                                      TimePassageMode /*mode*/) {
    // Only the end of the passage goes on to the closing sound.
    if (isPassing) return loopAudioSource->Play();
    loopAudioSource->Stop();
    Game().AudioPlayer->PlaySFX(completeAudioReference, AudioLayer::SFX_UI);
}

void AudioSnapshotTimelineExtension::OnTimelineStarted() {
    AudioPlayer& player = *Game().AudioPlayer;
    didJustActivate = true;
    // This has to be read before the transition, or the timeline's own snapshot could be taken for
    // the one to restore.
    snapshotToRestore = player.CurrentSnapshotType;
    player.TransitionToSnapshot(snapshotType, transitionInDurationSec);
}

void AudioSnapshotTimelineExtension::OnTimelineComplete() {
    // Clears the flag as it reads it. An end without a start does nothing, and a second end does
    // not bring the old snapshot back again.
    if (!std::exchange(didJustActivate, false)) return;
    Game().AudioPlayer->TransitionToSnapshot(snapshotToRestore, transitionOutDurationSec);
}

void FundsChangeAudio::Describe(TypeBuilder<FundsChangeAudio>& type) {
    type.Base<Component>();
    type.Fields<&FundsChangeAudio::increaseClips, &FundsChangeAudio::decreaseClips>();
}
void TimePassingAudio::Describe(TypeBuilder<TimePassingAudio>& type) {
    type.Base<Component>();
    type.Fields<&TimePassingAudio::loopAudioSource, &TimePassingAudio::completeAudioReference>();
}
void AudioSnapshotTimelineExtension::Describe(TypeBuilder<AudioSnapshotTimelineExtension>& type) {
    using Extension = AudioSnapshotTimelineExtension;
    type.Base<Component>();
    type.Fields<&Extension::transitionInDurationSec, &Extension::transitionOutDurationSec, &Extension::snapshotType>();
    // Content binds to these names, so a changed name breaks its bindings.
    type.Method<&Extension::OnTimelineStarted>("OnTimelineStarted");
    type.Method<&Extension::OnTimelineComplete>("OnTimelineComplete");
}

} // namespace murkwell
