#pragma once

#include <AL/al.h>
#include <AL/alc.h>

#include <memory>

#include "engine/audio/clip_reader.h"
#include "engine/math/vectors.h"

namespace engine {

struct PlaybackSettings {
    float gain = 1;
    float pitch = 1;
    bool isLooping = false;
    bool isPaused = false;
    Vector3 direction{0, 0, 1}; // as the listener hears it
};

// One sound on the device. It is unpacked and handed over a little at a time.
class Playback {
public:
    // A sound with a place is played with one channel: only that can be put somewhere.
    Playback(const AudioClip& clip, double position, bool hasPlace);
    ~Playback();

    void Update(const PlaybackSettings& settings);
    bool HasEnded() const { return hasEnded; }

private:
    bool Fill(ALuint buffer, bool isLooping);
    void Feed(bool isLooping);

    static constexpr int bufferCount = 16;

    const AudioClip& clip;
    ClipReader reader;
    const bool isMixedDown;
    ALuint source = 0;
    ALuint buffers[bufferCount] = {};
    int used = 0;
    bool isReadToEnd = false;
    bool hasEnded = false;
};

// The device that plays everything.
class Speakers {
public:
    // The machine's own. Without one the game goes on in silence.
    static void Open();
    static void Use(ALCdevice* device, const ALCint* attributes = nullptr);
    static void Close();
    static bool AreOpen();
    // The sound server has ended, or somebody has pulled a plug.
    static bool AreLost();
    // Everything stands still, while the game does.
    static void SetPaused(bool isPaused);

    // What the game has done with plays to its end.
    static void LetEnd(std::unique_ptr<Playback> playback, const PlaybackSettings& settings);
    // What it cuts off fades within moments: a sudden end would be heard as a click.
    static void FadeOut(std::unique_ptr<Playback> playback, const PlaybackSettings& settings);
    static void Run();
};

} // namespace engine
