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

    // All frames one after the other, or a packed file, which is unpacked as it plays.
    std::vector<std::int16_t> samples;
    std::vector<std::uint8_t> packed;

    static void Describe(TypeBuilder<AudioClip>& type);
};

} // namespace engine
