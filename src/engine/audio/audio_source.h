#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/audio/audio_clip.h"
#include "engine/audio/audio_mixer.h"
#include "engine/math/curve.h"
#include "engine/objects/component.h"
#include "engine/reflection/enum_table.h"

namespace engine {

struct Voice;

enum class AudioRolloff { LOGARITHMIC, LINEAR, CUSTOM };
inline EnumTable Describe(AudioRolloff) {
    return EnumTable::Of<AudioRolloff::LOGARITHMIC, AudioRolloff::LINEAR, AudioRolloff::CUSTOM>();
}

// Plays sounds from its object's place. Everything can be changed while it plays; another clip is heard from the next
// Play on. Switched off it falls silent.
class AudioSource final : public Component {
public:
    static constexpr int order = -3000; // who wakes up beside it can play it at once

    Asset<AudioClip> clip;
    Asset<AudioGroup> group;
    float volume = 1;
    float pitch = 1;
    bool isLooping = false;
    bool playsWhenEnabled = false;
    bool ignoresListenerPause = false;

    float spatialBlend = 0; // from 0, the same everywhere, to 1, heard from its place
    AudioRolloff rolloff = AudioRolloff::LOGARITHMIC;
    float minDistance = 1; // up to there it is as loud as it gets
    float maxDistance = 500;
    Curve customRolloff; // its loudness by the share of maxDistance
    float dopplerLevel = 0;

    AudioSource();
    ~AudioSource() override;

    // From the beginning, or from where the position was set since it stopped.
    void Play();
    void Stop();
    // The clip plays, or would if the listener were not paused. Sounds that are played once don't count.
    bool IsPlaying() const;
    // Besides all that it plays already.
    void PlayOnce(const Asset<AudioClip>& sound, float volumeScale = 1);
    float PlaybackPosition() const; // in seconds
    void SetPlaybackPosition(float seconds);

    // How loud it is at a distance, besides its volume.
    float GainAt(float distance) const;
    // How loud the clip was in the last frame where the listener is, with everything that counts.
    float Loudness() const;
    // The addresses of all that it plays now, also once.
    std::vector<std::string> Playing() const;

    static void Describe(TypeBuilder<AudioSource>& type);

private:
    friend class Audio;

    void OnEnabled() override;
    void OnDisabled() override;
    bool IsFrozen() const;
    void Advance(double seconds);
    void Sound(const Transform* listener, double seconds);

    std::vector<std::unique_ptr<Voice>> voices; // the clip's first while it plays
    bool isClipPlaying = false;
    float startPosition = 0;
    float lastDistance = -1;
    float dopplerPitch = 1;
};

} // namespace engine
