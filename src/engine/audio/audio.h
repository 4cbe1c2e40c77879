#pragma once

#include "engine/audio/audio_source.h"

namespace engine {

// Everything that is heard, from the place of the main camera. Without a device to play on, or in headless runs, all
// sounds still last as long as they should.
class Audio {
public:
    // Sounds stand still where they are, but for those of sources that ignore it.
    static inline bool isListenerPaused = false;

    static void Start(bool isHeadless);
    static void Stop();
    // Gives the device back. What plays is heard on the next one, from where it is by then.
    static void LeaveSpeakers();

    // The frame's steps: what has ended is over before the game looks, and what the game did is heard after it.
    static void Advance();
    static void Sound();

private:
    friend class AudioSource;
    static void AddSounding(AudioSource& source);
    static void FindSpeakers();
};

} // namespace engine
