#pragma once

#include <memory>
#include <optional>
#include <span>
#include <string>

#include "engine/audio/audio_clip.h"

struct stb_vorbis;

namespace engine {

// Gives the sound of a clip piece by piece.
class ClipReader {
public:
    explicit ClipReader(const AudioClip& clip);
    ~ClipReader();

    void MoveTo(std::int64_t frame);
    // Fills the room with as many frames as are left, and says how many samples those are.
    std::size_t Read(std::span<std::int16_t> room);

private:
    const AudioClip& clip;
    std::size_t next = 0; // sample
    std::optional<std::string> packed;
    stb_vorbis* unpacker = nullptr;
};

// Importers of the two kinds of files. They log what is wrong and return nullptr.
DataAsset* ReadWaveFile(const std::string& address, std::span<const std::uint8_t> bytes);
DataAsset* ReadVorbisFile(const std::string& address, std::span<const std::uint8_t> bytes); // only its head

} // namespace engine
