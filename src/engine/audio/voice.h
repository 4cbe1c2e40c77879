#pragma once

#include "engine/audio/speakers.h"
#include "engine/objects/time.h"

namespace engine {

// One sound of a source. Its position follows the frame's clock; the speakers follow the voice.
struct Voice {
    Asset<AudioClip> clip;
    float scale = 1;
    double position = 0; // in seconds
    std::uint64_t firstFrame = Time::frame;
    std::unique_ptr<Playback> playback = nullptr;
    PlaybackSettings settings = {};
};

} // namespace engine
