/*
 * Plays sounds by layer or by position, music, a dialogue loop and the mixer's snapshots. The
 * overloads that take an asset reference load the clip, then call the one that takes the clip
 * itself. World music that has to wait is kept in a single queue slot: a fade-out runs, its
 * completion stops the source, and the queued clip starts. Sounds by layer and music are dropped,
 * not kept for later, if their clip is at hand before the mixer is.
 */
#include "sound/audio_player.h"

#include "core/custom_debug.h"
#include "core/game_manager.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/transform.h"
#include "engine/reflection/type_builder.h"
#include "sound/volume_2d.h"

namespace murkwell {
namespace {

Tween FadeVolume(AudioSource& source, float to, float seconds) {
    return TweenValue(source, &AudioSource::volume, to, seconds);
}

} // namespace

void AudioPlayer::OnCreated() {
    // Made known before the load starts, so that others can reach the player, and listen to
    // OnMixerLoaded, while the mixer is still on its way.
    Game().AudioPlayer = this;
    Assets::Load<murkwell::AudioMixer>(mixerAssetRef, {this, &AudioPlayer::TakeMixer});
}

void AudioPlayer::OnEnabled() { Listen(Game().OnGameEnded, &AudioPlayer::OnGameEnded); }

void AudioPlayer::TakeMixer(Asset<murkwell::AudioMixer> mixer) {
    if (!mixer) return;
    AudioMixer = std::move(mixer);
    // Set before the event is raised: a listener that plays something at once has to get past the
    // checks of this flag. After a failed load the flag stays false and the event isn't raised.
    IsMixerLoaded = true;
    OnMixerLoaded.Raise();
}

Ref<AudioSource> AudioPlayer::SourceOf(AudioLayer layer) const {
    switch (layer) {
        case AudioLayer::SFX_PLAYER:
            return audioSourcePlayerSFX;
        case AudioLayer::SFX_WORLD:
            return audioSourceWorldSFX;
        case AudioLayer::SFX_UI:
            return audioSourceUISFX;
        case AudioLayer::SFX_VOCALS:
            return audioSourceVocalSFX;
        // MASTER, SFX and the music layers have no source here. The empty reference makes PlaySFX
        // return without a sound.
        default:
            return {};
    }
}

void AudioPlayer::PlaySFX(const Asset<AudioClip>& clip, AudioLayer audioLayer, float volumeScale, float pitch) {
    const auto source = SourceOf(audioLayer);
    if (!IsMixerLoaded || !clip || !source) return;
    // The source is shared by all sounds of its layer, so the pitch is set on each call; otherwise
    // the one of the call before would carry over.
    source->pitch = pitch;
    source->PlayOnce(clip, volumeScale);
}

void AudioPlayer::PlaySFX(const AssetReference<AudioClip>& clip, AudioLayer audioLayer, float volumeScale,
                          float pitch) {
    if (!clip.IsSet()) return;
    // The arguments are captured by value, as the load may finish after this call has returned.
    // The mixer is checked when the clip arrives, not when the sound is asked for.
    Assets::Load<AudioClip>(
        clip, {this, [=, this](Asset<AudioClip> loaded) { PlaySFX(loaded, audioLayer, volumeScale, pitch); }});
}

// Each sound gets a source of its own, made from a template, so that sounds at different places
// can overlap. Its object is destroyed after the length of the clip. Unlike the overloads by
// layer, this one doesn't ask whether the mixer has loaded.
void AudioPlayer::PlaySFX(const Asset<AudioClip>& clip, const Vector3& position, float volumeScale,
                          const Asset<AudioGroup>& audioMixerGroup, const SoundReach& reach, bool ignorePause) {
    if (!clip) return;
    const auto& look = reach.use2DVolume ? defaultAudioSourceWith2DVolumeTemplate : defaultAudioSourceTemplate;
    const auto source = Instantiate<AudioSource>(look);
    source->transform->SetPosition(position);
    if (audioMixerGroup) source->group = audioMixerGroup;
    source->clip = clip;
    // With 2D volume the loudness and the distances go to Volume2D, and a blend of 0 keeps the
    // source itself from being placed in space. Otherwise the source is fully spatial and does its
    // own rolloff between min and max.
    if (reach.use2DVolume) {
        const auto volume = source->object->Get<Volume2D>();
        volume->closeDist = reach.min;
        volume->attenuationDistance = reach.max;
        volume->closeVolume = volumeScale;
        source->spatialBlend = 0;
    } else {
        source->dopplerLevel = 0;
        source->spatialBlend = 1;
        source->volume = volumeScale;
        source->rolloff = reach.rolloff;
        source->minDistance = reach.min;
        source->maxDistance = reach.max;
    }
    source->ignoresListenerPause = ignorePause;
    source->Play();
    Destroy(source->object, static_cast<float>(clip->Length()));
}

void AudioPlayer::PlaySFX(const AssetReference<AudioClip>& clip, const Vector3& position, float volumeScale,
                          const Asset<AudioGroup>& audioMixerGroup, const SoundReach& reach, bool ignorePause) {
    if (!clip.IsSet()) return;
    Assets::Load<AudioClip>(clip, {this, [=, this](Asset<AudioClip> loaded) {
                                       PlaySFX(loaded, position, volumeScale, audioMixerGroup, reach, ignorePause);
                                   }});
}

// Only MUSIC_STINGER and MUSIC_WORLD play anything; with another layer, MUSIC included, the call
// does nothing.
void AudioPlayer::PlayMusic(const Asset<AudioClip>& clip, AudioLayer musicLayer) {
    if (!IsMixerLoaded || !clip) return;
    if (musicLayer == AudioLayer::MUSIC_STINGER) PlayStinger(clip);
    if (musicLayer == AudioLayer::MUSIC_WORLD) PlayWorldMusic(clip);
}

void AudioPlayer::PlayMusic(const AssetReference<AudioClip>& clip, AudioLayer musicLayer) {
    if (!clip.IsSet()) return;
    Assets::Load<AudioClip>(clip, {this, [=, this](Asset<AudioClip> loaded) { PlayMusic(loaded, musicLayer); }});
}

// The last request wins, as each call empties the queue first. A playing stinger is faded out
// while the clip waits; in silence the clip starts at once; a clip that plays already goes on from
// where it is and returns to full volume within a second; a different one is faded out while the
// new clip waits.
void AudioPlayer::PlayWorldMusic(const Asset<AudioClip>& clip) {
    AudioSource& source = *audioSourceWorldMusic;
    queuedMusicClip = nullptr;
    if (IsPlayingStinger()) {
        RequestStingerStop();
        queuedMusicClip = clip;
    } else if (!source.IsPlaying()) {
        musicFadeTween.Kill(); // asked for where nothing played, it would end this piece
        PlayFromStart(source, clip);
    } else if (source.clip == clip) {
        // Ends a fade-out under way along with its FinishMusicStop, which would stop the very
        // piece that is wanted again.
        Tweens::KillAll(source);
        FadeVolume(source, maxMusicVolume, 1);
    } else {
        RequestMusicStop();
        // Has to come after RequestMusicStop, which empties the queue. The other way round the
        // clip would be lost and the fade would end in silence.
        queuedMusicClip = clip;
    }
}

void AudioPlayer::PlayStinger(const Asset<AudioClip>& clip) {
    if (audioSourceWorldMusic->IsPlaying()) return;
    // With world music in the queue the fade has to go on, because its completion is what starts
    // that music. The new stinger is then stopped along with it.
    if (!queuedMusicClip) stingerFadeTween.Kill(); // that of the stinger before would end this one
    PlayFromStart(*audioSourceStingerMusic, clip);
}

void AudioPlayer::PlayFromStart(AudioSource& source, const Asset<AudioClip>& clip) {
    // A finished fade-out leaves the source at volume 0, so without this the next piece would be
    // silent.
    source.volume = maxMusicVolume;
    source.clip = clip;
    source.Play();
}

// What waits for a fade-out is no longer wanted either.
void AudioPlayer::RequestMusicStop() {
    queuedMusicClip = nullptr;
    musicFadeTween.Kill();
    // Unscaled time lets the fade finish, and the queued clip start, even while game time is
    // slowed or stands still.
    musicFadeTween = FadeVolume(*audioSourceWorldMusic, 0, musicFadeDownTimeSec).Unscaled();
    musicFadeTween.OnCompleted(this, &AudioPlayer::FinishMusicStop);
}

// One that fades already goes on as it is: whoever moors asks for it twice.
void AudioPlayer::RequestStingerStop() {
    if (stingerFadeTween.IsRunning()) return;
    stingerFadeTween = FadeVolume(*audioSourceStingerMusic, 0, musicFadeDownTimeSec).Unscaled();
    stingerFadeTween.OnCompleted(this, &AudioPlayer::FinishStingerStop);
}

void AudioPlayer::FinishMusicStop() {
    audioSourceWorldMusic->Stop();
    PlayQueuedMusic();
}

void AudioPlayer::FinishStingerStop() {
    audioSourceStingerMusic->Stop();
    PlayQueuedMusic();
}

void AudioPlayer::PlayQueuedMusic() {
    // The copy matters: PlayWorldMusic takes its clip by reference and empties queuedMusicClip
    // first, so passing the member itself would leave it with no clip to play.
    if (const auto clip = queuedMusicClip) PlayWorldMusic(clip);
}

void AudioPlayer::PlayLoopingDialogueAudio(const std::string& clipName) {
    Assets::Load<AudioClip>(AssetReference<AudioClip>{clipName}, {this, &AudioPlayer::LoopDialogueClip});
}

void AudioPlayer::LoopDialogueClip(Asset<AudioClip> clip) {
    AudioSource& source = *audioSourceDialogueLoopSFX;
    if (!clip || source.clip == clip) return;
    // A fade-out of the clip before may still be running. Its completion would stop the source and
    // clear the clip that is set here.
    Tweens::KillAll(source);
    source.clip = std::move(clip);
    FadeVolume(source, loopingDialogueVolume, loopingDialogueFadeDuration);
    source.Play();
}

void AudioPlayer::StopLoopingDialogueAudio() {
    if (!audioSourceDialogueLoopSFX->IsPlaying()) return;
    FadeVolume(*audioSourceDialogueLoopSFX, 0, loopingDialogueFadeDuration)
        .OnCompleted(this, &AudioPlayer::FinishDialogueLoop);
}

void AudioPlayer::FinishDialogueLoop() {
    audioSourceDialogueLoopSFX->Stop();
    // LoopDialogueClip ignores a clip that the source already holds. Were it left here, the same
    // loop could not be started a second time.
    audioSourceDialogueLoopSFX->clip = nullptr;
}

Asset<AudioSnapshot> AudioPlayer::SnapshotOf(SnapshotType type) const {
    switch (type) {
        case SnapshotType::MUSIC_ONLY:
            return musicOnlySnapshot;
        case SnapshotType::DOCKED_INDOORS:
            return indoorDockedSnapshot;
        case SnapshotType::DOCKED_OUTDOORS:
            return outdoorDockedSnapshot;
        case SnapshotType::MENU:
            return menuSnapshot;
        case SnapshotType::LOADING:
            return loadingSnapshot;
        case SnapshotType::CUTSCENE:
            return cutsceneSnapshot;
        // UNDOCKED comes here, and so does NONE, so there is a snapshot to go to for each type.
        default:
            return undockedSnapshot;
    }
}

void AudioPlayer::TransitionToSnapshot(SnapshotType snapshotType, float durationSec) {
    CustomDebug::EditorLog("[AudioPlayer] TransitionToSnapshot(" + NameOf(snapshotType) + ", " +
                           Decimal(durationSec).ToText() + ")");
    CurrentSnapshotType = snapshotType;
    SnapshotOf(snapshotType)->TransitionTo(durationSec);
}

// Can be called again and again with the same state, as only a change starts or stops the sound.
void AudioPlayer::SetIsButtonHeld(bool isHeld) {
    if (isHeld == isButtonHeld) return;
    isButtonHeld = isHeld;
    if (!isHeld) {
        audioSourceHoldUISFX->Stop();
    } else if (!audioSourceHoldUISFX->IsPlaying()) {
        audioSourceHoldUISFX->Play();
    }
}

// Lists the sources, settings, snapshots and templates. The loaded mixer, the queued clip and the
// fades come about while the game runs and are left out.
void AudioPlayer::Describe(TypeBuilder<AudioPlayer>& type) {
    type.Base<Component>();
    type.Fields<&AudioPlayer::audioSourceStingerMusic, &AudioPlayer::audioSourceWorldMusic,
                &AudioPlayer::audioSourcePlayerSFX, &AudioPlayer::audioSourceWorldSFX, &AudioPlayer::audioSourceUISFX,
                &AudioPlayer::audioSourceVocalSFX, &AudioPlayer::audioSourceHoldUISFX,
                &AudioPlayer::audioSourceHoldUICompleteSFX, &AudioPlayer::audioSourceDialogueLoopSFX,
                &AudioPlayer::maxMusicVolume, &AudioPlayer::musicFadeDownTimeSec, &AudioPlayer::loopingDialogueVolume,
                &AudioPlayer::loopingDialogueFadeDuration, &AudioPlayer::mixerAssetRef, &AudioPlayer::loadingSnapshot,
                &AudioPlayer::menuSnapshot, &AudioPlayer::undockedSnapshot, &AudioPlayer::musicOnlySnapshot,
                &AudioPlayer::indoorDockedSnapshot, &AudioPlayer::outdoorDockedSnapshot, &AudioPlayer::cutsceneSnapshot,
                &AudioPlayer::defaultAudioSourceTemplate, &AudioPlayer::defaultAudioSourceWith2DVolumeTemplate,
                &AudioPlayer::DefaultSubmitAudio>();
    type.Property<&AudioPlayer::CurrentSnapshotType>("CurrentSnapshotType");
}

} // namespace murkwell
