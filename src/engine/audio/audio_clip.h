#pragma once

#include <cstdint>
#include <vector>

#include "engine/assets/asset.h"

namespace engine {

// A sound. Every .ogg and .wav file is one.
class AudioClip final : public DataAsset {
public:
    int channels = 1; // or 2
    int rate = 44100; // frames a second
    std::int64_t frames = 0;

    double Length() const { return static_cast<double>(frames) / rate; } // in seconds

    // All frames one after the other. Without any, it is a packed file, which is read and unpacked as it plays.
    std::vector<std::int16_t> samples;

    static void Describe(TypeBuilder<AudioClip>& type);
};

} // namespace engine
