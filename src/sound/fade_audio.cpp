/*
 * Moves the volume of an audio source between two levels, either through the free helpers or
 * through a component that keeps its own tween. The component fades up once when created, then
 * compares the clock with its two hours each frame. The flag that says it is faded in changes only
 * when a tween completes, so a running tween blocks new decisions.
 */
#include "sound/fade_audio.h"

#include "core/managers.h"
#include "engine/math/random.h"
#include "engine/reflection/type_builder.h"
#include "sea/time_controller.h"

namespace murkwell {

void FadeIn(AudioSource& source, float volume, float seconds) {
    TweenValue(source, &AudioSource::volume, volume, seconds).From(0);
}

Tween FadeOut(AudioSource& source, float seconds) { return TweenValue(source, &AudioSource::volume, 0, seconds); }

void FadeAudio::OnCreated() {
    audioSource->Play();
    FadeUp();
}

void FadeAudio::OnFrame() {
    // With both hours at their default of 0 no automatic fade takes place.
    if (fadeTween.IsRunning() || autoFadeUpGameTime >= autoFadeDownGameTime) return;
    const float time = Clock().Time();
    // With hours 0.25 and 0.75, time 0.5 fades up and 0.8 fades down; at exactly 0.75 neither
    // happens.
    if (autoFadeUp && !isFadedIn && time > autoFadeUpGameTime && time < autoFadeDownGameTime) FadeUp();
    if (autoFadeDown && isFadedIn && time > autoFadeDownGameTime) FadeDown();
}

void FadeAudio::FadeUp() {
    if (fadeTween.IsRunning()) return;
    // A fade up starts from downVolume whatever the volume was, while FadeDown starts from the
    // present one.
    audioSource->volume = downVolume;
    fadeTween = TweenValue(*audioSource, &AudioSource::volume, upVolume, durationSec);
    fadeTween.OnCompleted(this, &FadeAudio::OnFadedUp);
}

void FadeAudio::FadeDown(float overrideDurationSec) {
    if (fadeTween.IsRunning()) return;
    fadeTween = TweenValue(*audioSource, &AudioSource::volume, downVolume, overrideDurationSec);
    fadeTween.OnCompleted(this, &FadeAudio::OnFadedDown);
}

void RandomizeAudioPlayback::OnCreated() {
    // Without a clip there is no length to scale. A draw of 0.25 on a length of 40 starts at 10.
    if (!audioSource->clip) return;
    audioSource->SetPlaybackPosition(Random::Value() * static_cast<float>(audioSource->clip->Length()));
}

void FadeAudio::Describe(TypeBuilder<FadeAudio>& type) {
    type.Base<Component>();
    type.Fields<&FadeAudio::audioSource, &FadeAudio::durationSec, &FadeAudio::upVolume, &FadeAudio::downVolume,
                &FadeAudio::autoFadeUp, &FadeAudio::autoFadeUpGameTime, &FadeAudio::autoFadeDown,
                &FadeAudio::autoFadeDownGameTime>();
    type.Method<&FadeAudio::FadeUp>("FadeUp");
    // FadeDown is overloaded, so the cast picks which one each name calls.
    type.Method<static_cast<void (FadeAudio::*)()>(&FadeAudio::FadeDown)>("FadeDown");
    type.Method<static_cast<void (FadeAudio::*)(float)>(&FadeAudio::FadeDown)>("FadeDownWithin");
}
void RandomizeAudioPlayback::Describe(TypeBuilder<RandomizeAudioPlayback>& type) {
    type.Base<Component>();
    type.Fields<&RandomizeAudioPlayback::audioSource>();
}

} // namespace murkwell
