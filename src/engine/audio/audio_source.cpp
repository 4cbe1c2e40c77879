/*
 * Turns a source's settings into voices that Audio drives each frame. While isClipPlaying is set,
 * the first voice is the clip's, and sounds played once stand behind it; every method that touches
 * the list keeps to that. Advance moves positions and ends voices, then Sound works out gain,
 * pitch and direction for the listener and updates the playbacks. The Doppler pitch found in Sound
 * takes effect on positions in the next Advance.
 */
#include "engine/audio/audio_source.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>

#include "engine/audio/audio.h"
#include "engine/audio/voice.h"
#include "engine/math/approach.h"
#include "engine/objects/transform.h"
#include "engine/reflection/type_builder.h"

namespace engine {
namespace {

constexpr float speedOfSound = 343; // in metres a second

} // namespace

AudioSource::AudioSource() = default;
AudioSource::~AudioSource() = default;

void AudioSource::OnEnabled() {
    if (playsWhenEnabled) Play();
}

void AudioSource::OnDisabled() {
    Stop();
    // Stop ends only the clip, so the sounds played once are dropped here.
    voices.clear();
}

void AudioSource::Play() {
    // Taken before Stop, which resets it, and used up even when nothing can play.
    const float from = std::exchange(startPosition, 0);
    Stop();
    if (!clip || !IsActiveAndEnabled()) return;
    // Goes to the front, where the other methods look for the clip's voice.
    voices.insert(voices.begin(), std::make_unique<Voice>(clip, 1, from));
    isClipPlaying = true;
    Audio::AddSounding(*this);
}

void AudioSource::Stop() {
    if (isClipPlaying) {
        Voice& voice = *voices.front();
        // The speakers take over the playback for the fade, since its voice is erased at once.
        if (voice.playback) Speakers::FadeOut(std::move(voice.playback), voice.settings);
        voices.erase(voices.begin());
    }
    isClipPlaying = false;
    startPosition = 0;
}

bool AudioSource::IsPlaying() const { return isClipPlaying; }

void AudioSource::PlayOnce(const Asset<AudioClip>& sound, float volumeScale) {
    if (!sound || !IsActiveAndEnabled()) return;
    voices.push_back(std::make_unique<Voice>(sound, volumeScale));
    Audio::AddSounding(*this);
}

float AudioSource::PlaybackPosition() const {
    return isClipPlaying ? static_cast<float>(voices.front()->position) : startPosition;
}

void AudioSource::SetPlaybackPosition(float seconds) {
    // The clip field may have been changed since Play, so the voice's own clip sets the limit
    // while it plays.
    const Asset<AudioClip>& played = isClipPlaying ? voices.front()->clip : clip;
    if (!played) return;
    const float position = std::clamp(seconds, 0.0f, static_cast<float>(played->Length()));
    if (!isClipPlaying) {
        startPosition = position;
        return;
    }
    voices.front()->position = position;
    // Without a playback, the next Sound makes one that starts at the new position.
    voices.front()->playback = nullptr;
}

bool AudioSource::IsFrozen() const { return Audio::isListenerPaused && !ignoresListenerPause; }

void AudioSource::Advance(double seconds) {
    if (IsFrozen()) return;
    for (auto& voice : voices) {
        if (voice->firstFrame == Time::frame) continue; // else it would lack its beginning
        const double length = voice->clip->Length();
        // At pitch 1.5 without Doppler, 0.02 seconds move it by 0.03. A negative pitch stands
        // still instead of going backwards.
        voice->position += seconds * std::max(pitch, 0.0f) * dopplerPitch;
        if (voice->position < length) continue;
        const bool isClip = isClipPlaying && voice == voices.front();
        if (isClip && isLooping && length > 0) {
            // Keeps what went past the end: with a length of 2, position 2.03 becomes 0.03. The
            // check of the length above avoids a division by zero.
            voice->position = std::fmod(voice->position, length);
            continue;
        }
        // Must be cleared with its voice, or the next one in the list would pass for the clip's.
        if (isClip) isClipPlaying = false;
        if (voice->playback) Speakers::LetEnd(std::move(voice->playback), voice->settings);
        // Only emptied here, as erasing inside the loop would break the iteration.
        voice = nullptr;
    }
    std::erase(voices, nullptr);
}

float AudioSource::GainAt(float distance) const {
    const float within = std::clamp(distance, minDistance, std::max(minDistance, maxDistance));
    if (rolloff == AudioRolloff::LINEAR) return 1 - FractionOf(distance, minDistance, maxDistance);
    if (rolloff == AudioRolloff::CUSTOM) return customRolloff.Evaluate(FractionOf(distance, 0, maxDistance));
    // With the distances 1 and 500, a distance of 4 gives 0.25, and everything past 500 stays at
    // 0.002 rather than silent. The check avoids 0 / 0 when minDistance is 0.
    return within > 0 ? minDistance / within : 1;
}

float AudioSource::Loudness() const { return isClipPlaying ? voices.front()->settings.gain : 0; }

std::vector<std::string> AudioSource::Playing() const {
    std::vector<std::string> addresses;
    for (const auto& voice : voices) addresses.push_back(voice->clip->address);
    return addresses;
}

void AudioSource::Sound(const Transform* listener, double seconds) {
    // Without a listener the world's origin serves as one.
    const Vector3 place = listener ? listener->DirectionToLocal(Position() - listener->Position()) : Position();
    const float distance = glm::length(place);
    // Positive when coming closer. No speed is known in the first frame, nor when no time has
    // passed.
    const float approach =
        lastDistance < 0 || seconds <= 0 ? 0 : (lastDistance - distance) / static_cast<float>(seconds);
    // Coming closer at 34.3 metres a second gives 1.1 when level and blend are both 1.
    dopplerPitch = std::clamp(1 + dopplerLevel * spatialBlend * approach / speedOfSound, 0.5f, 2.0f);
    lastDistance = distance;

    const float gain = volume * (group ? group->Gain() : 1) * glm::mix(1.0f, GainAt(distance), spatialBlend);
    // Right at the listener there is no direction to divide out, so it counts as straight ahead.
    const Vector3 direction = glm::mix(forward, distance > 1e-3f ? place / distance : forward, spatialBlend);
    for (const auto& voice : voices) {
        // Filled in without speakers too, because Loudness reads the gain from here. A pitch of 0
        // or less has to pause, since the pitch passed on never falls below 0.01.
        voice->settings = {.gain = std::max(gain * voice->scale, 0.0f),
                           .pitch = std::max(pitch * dopplerPitch, 0.01f),
                           .isLooping = isLooping && isClipPlaying && voice == voices.front(),
                           .isPaused = IsFrozen() || pitch <= 0,
                           .direction = direction};
        if (!Speakers::AreOpen()) continue;
        if (!voice->playback) {
            // Starts where the voice is by now, which may be well past the beginning if the
            // speakers opened late.
            voice->playback = std::make_unique<Playback>(*voice->clip, voice->position, spatialBlend > 0);
        }
        voice->playback->Update(voice->settings);
    }
}

void AudioSource::Describe(TypeBuilder<AudioSource>& type) {
    type.Base<Component>();
    type.Fields<&AudioSource::clip, &AudioSource::group, &AudioSource::volume, &AudioSource::pitch,
                &AudioSource::isLooping, &AudioSource::playsWhenEnabled, &AudioSource::ignoresListenerPause,
                &AudioSource::spatialBlend, &AudioSource::rolloff, &AudioSource::minDistance, &AudioSource::maxDistance,
                &AudioSource::customRolloff, &AudioSource::dopplerLevel>();
    type.Method<&AudioSource::Play>("Play");
    type.Method<&AudioSource::Stop>("Stop");
    type.Property<&AudioSource::IsPlaying>("isPlaying");
    type.Property<&AudioSource::Loudness>("loudness");
    type.Property<&AudioSource::Playing>("playing");
    type.Property<&AudioSource::PlaybackPosition>("playbackPosition");
}

} // namespace engine
