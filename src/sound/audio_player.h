#pragma once

#include <string>

#include "core/prelude.h"
#include "engine/assets/object_template.h"
#include "engine/audio/audio_clip.h"
#include "engine/audio/audio_mixer.h"
#include "engine/audio/audio_source.h"
#include "engine/events/event.h"
#include "engine/objects/component.h"
#include "engine/tweens/tween.h"
#include "sound/audio_enums.h"

namespace murkwell {

// How a sound fades with the distance to its place.
struct SoundReach {
    AudioRolloff rolloff = AudioRolloff::LOGARITHMIC;
    float min = 1; // metres up to which it is as loud as it gets
    float max = 500;
    bool use2DVolume = false; // heard from everywhere at the loudness of its distance; max counts from min on
};

// Plays the sounds and the music of the game, from one source for each kind. What has no clip, or one that can't be
// loaded, stays silent.
class AudioPlayer final : public Component {
public:
    static constexpr int order = -850;

    Asset<AudioClip> DefaultSubmitAudio;
    SnapshotType CurrentSnapshotType = SnapshotType::NONE; // the last that was asked for
    Asset<murkwell::AudioMixer> AudioMixer;
    bool IsMixerLoaded = false;
    Event<> OnMixerLoaded;

    // Nothing by layer is heard before the mixer has loaded.
    void PlaySFX(const Asset<AudioClip>& clip, AudioLayer audioLayer, float volumeScale = 1, float pitch = 1);
    void PlaySFX(const AssetReference<AudioClip>& clip, AudioLayer audioLayer, float volumeScale = 1, float pitch = 1);
    void PlaySFX(const Asset<AudioClip>& clip, const Vector3& position, float volumeScale,
                 const Asset<AudioGroup>& audioMixerGroup, const SoundReach& reach, bool ignorePause);
    void PlaySFX(const AssetReference<AudioClip>& clip, const Vector3& position, float volumeScale,
                 const Asset<AudioGroup>& audioMixerGroup, const SoundReach& reach, bool ignorePause);

    // World music takes over from what plays, once that has faded out. A stinger has to wait for silence: while world
    // music plays it is dropped.
    void PlayMusic(const Asset<AudioClip>& clip, AudioLayer musicLayer);
    void PlayMusic(const AssetReference<AudioClip>& clip, AudioLayer musicLayer);
    void RequestMusicStop();
    void RequestStingerStop();
    bool IsPlayingStinger() const { return audioSourceStingerMusic->IsPlaying(); }
    void RestartWorldMusic() { audioSourceWorldMusic->SetPlaybackPosition(0); }

    void PlayLoopingDialogueAudio(const std::string& clipName);
    void StopLoopingDialogueAudio();
    void TransitionToSnapshot(SnapshotType snapshotType, float durationSec);
    void SetIsButtonHeld(bool isHeld);
    void OnHoldActionComplete() { audioSourceHoldUICompleteSFX->Play(); }

    static void Describe(TypeBuilder<AudioPlayer>& type);

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnGameEnded() { TransitionToSnapshot(SnapshotType::MENU, 0.5f); }

    Ref<AudioSource> SourceOf(AudioLayer layer) const;
    void TakeMixer(Asset<murkwell::AudioMixer> mixer);
    void PlayWorldMusic(const Asset<AudioClip>& clip);
    void PlayStinger(const Asset<AudioClip>& clip);
    void PlayFromStart(AudioSource& source, const Asset<AudioClip>& clip);
    void FinishMusicStop();
    void FinishStingerStop();
    void PlayQueuedMusic();
    void LoopDialogueClip(Asset<AudioClip> clip);
    void FinishDialogueLoop();
    Asset<AudioSnapshot> SnapshotOf(SnapshotType type) const;

    Ref<AudioSource> audioSourceStingerMusic, audioSourceWorldMusic;
    Ref<AudioSource> audioSourcePlayerSFX, audioSourceWorldSFX, audioSourceUISFX, audioSourceVocalSFX;
    Ref<AudioSource> audioSourceHoldUISFX, audioSourceHoldUICompleteSFX, audioSourceDialogueLoopSFX;
    float maxMusicVolume = 0;
    float musicFadeDownTimeSec = 0;
    float loopingDialogueVolume = 0;
    float loopingDialogueFadeDuration = 0;
    AssetReference<murkwell::AudioMixer> mixerAssetRef;
    Asset<AudioSnapshot> loadingSnapshot, menuSnapshot, undockedSnapshot, musicOnlySnapshot;
    Asset<AudioSnapshot> indoorDockedSnapshot, outdoorDockedSnapshot, cutsceneSnapshot;
    Asset<ObjectTemplate> defaultAudioSourceTemplate, defaultAudioSourceWith2DVolumeTemplate;

    Asset<AudioClip> queuedMusicClip; // waits for a fade-out
    Tween stingerFadeTween, musicFadeTween;
    bool isButtonHeld = false;
};

} // namespace murkwell
