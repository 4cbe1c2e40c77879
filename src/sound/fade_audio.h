#pragma once

#include "core/prelude.h"
#include "engine/audio/audio_source.h"
#include "engine/objects/component.h"
#include "engine/tweens/tween.h"

namespace murkwell {

void FadeIn(AudioSource& source, float volume, float seconds); // from silence
Tween FadeOut(AudioSource& source, float seconds);

// Fades a sound in and out, on call or by the time of day. While one fade runs, others are ignored.
class FadeAudio final : public Component {
public:
    Ref<AudioSource> audioSource;
    float durationSec = 0.5f;
    float upVolume = 0.5f;
    float downVolume = 0;
    bool autoFadeUp = false;
    float autoFadeUpGameTime = 0; // both of the day, and this one earlier
    bool autoFadeDown = false;
    float autoFadeDownGameTime = 0;

    void FadeUp();
    void FadeDown() { FadeDown(durationSec); }
    void FadeDown(float overrideDurationSec);

    static void Describe(TypeBuilder<FadeAudio>& type);

private:
    void OnCreated() override;
    void OnFrame() override;
    void OnFadedUp() { isFadedIn = true; }
    void OnFadedDown() { isFadedIn = false; }

    Tween fadeTween;
    bool isFadedIn = false;
};

// Starts a loop anywhere in it, so that copies of it don't play in step.
class RandomizeAudioPlayback final : public Component {
public:
    Ref<AudioSource> audioSource;

    static void Describe(TypeBuilder<RandomizeAudioPlayback>& type);

private:
    void OnCreated() override;
};

} // namespace murkwell
