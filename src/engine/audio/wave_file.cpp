/*
 * Turns the bytes of a wave file into a clip of 16-bit samples, all unpacked at once. The reader
 * looks up the format and data chunks, picks a converter for the sample format and runs it over
 * each sample. A file that fails a check is logged and gives nullptr.
 */
#include <algorithm>
#include <bit>
#include <cmath>
#include <cstring>
#include <optional>

#include "engine/audio/clip_reader.h"
#include "engine/console/log.h"

namespace engine {
namespace {

using Bytes = std::span<const std::uint8_t>;

// Lowest byte first: 44 AC 00 00 gives 0xAC44, which is 44100. It checks no bounds, so callers
// make sure that the bytes are there, four at most.
std::uint32_t NumberAt(Bytes bytes, std::size_t at, std::size_t size) {
    std::uint32_t number = 0;
    for (std::size_t index = 0; index < size; ++index) number |= std::uint32_t{bytes[at + index]} << (8 * index);
    return number;
}

// The content of the first chunk with that name.
Bytes FindChunk(Bytes file, const char* name) {
    for (std::size_t at = 12; at + 8 <= file.size();) {
        // A chunk that claims more than the file has left is cut to what is there, so the span
        // stays inside the file.
        const std::size_t size = std::min<std::size_t>(NumberAt(file, at + 4, 4), file.size() - at - 8);
        if (std::memcmp(&file[at], name, 4) == 0) return file.subspan(at + 8, size);
        // Chunks of odd size are followed by a filling byte: one of 5 bytes takes up 8 + 5 + 1 =
        // 14.
        at += 8 + size + size % 2;
    }
    return {};
}

// Whole numbers of 8 to 32 bits, or floats.
std::optional<std::int16_t (*)(Bytes, std::size_t)> ConverterFor(std::uint32_t format, std::uint32_t bits) {
    if (format == 3 && bits == 32) {
        return [](Bytes data, std::size_t at) {
            const float value = std::bit_cast<float>(NumberAt(data, at, 4));
            return static_cast<std::int16_t>(std::lround(std::clamp(value, -1.0f, 1.0f) * 32767));
        };
    }
    if (format != 1 && format != 0xfffe) return {};
    switch (bits) {
        case 8:
            // Samples of 8 bits have their silence at 128: 128 becomes 0, 0 becomes -32768 and 255
            // becomes 32512.
            return [](Bytes data, std::size_t at) { return static_cast<std::int16_t>((data[at] - 128) * 256); };
        case 16:
            return [](Bytes data, std::size_t at) { return static_cast<std::int16_t>(NumberAt(data, at, 2)); };
        case 24:
            // Skips the lowest byte and keeps the upper two; with 32 bits, two are skipped.
            return [](Bytes data, std::size_t at) { return static_cast<std::int16_t>(NumberAt(data, at + 1, 2)); };
        case 32:
            return [](Bytes data, std::size_t at) { return static_cast<std::int16_t>(NumberAt(data, at + 2, 2)); };
        default:
            return {};
    }
}

} // namespace

DataAsset* ReadWaveFile(const std::string& address, std::span<const std::uint8_t> bytes) {
    const bool isWave = bytes.size() > 12 && std::memcmp(bytes.data() + 8, "WAVE", 4) == 0;
    const Bytes header = isWave ? FindChunk(bytes, "fmt ") : Bytes();
    const Bytes data = isWave ? FindChunk(bytes, "data") : Bytes();
    const std::uint32_t channels = header.size() < 16 ? 0 : NumberAt(header, 2, 2);
    const std::uint32_t bits = header.size() < 16 ? 0 : NumberAt(header, 14, 2);
    const auto convert = header.size() < 16 ? std::nullopt : ConverterFor(NumberAt(header, 0, 2), bits);
    // The order matters: a converter exists only if the header has its 16 bytes, so the rate can
    // be read last.
    if (!convert || data.empty() || channels < 1 || channels > 2 || NumberAt(header, 4, 4) == 0) {
        Log::Error(address + ": no wave file that can be played");
        return nullptr;
    }
    auto clip = std::make_unique<AudioClip>();
    clip->channels = static_cast<int>(channels);
    clip->rate = static_cast<int>(NumberAt(header, 4, 4));
    // Rounds down, so an incomplete frame at the end is dropped: 10 bytes of 16-bit stereo make 2
    // frames. The converter thus stays within the data.
    clip->frames = static_cast<std::int64_t>(data.size() / (bits / 8 * channels));
    clip->samples.resize(static_cast<std::size_t>(clip->frames) * channels);
    for (std::size_t index = 0; index < clip->samples.size(); ++index) {
        clip->samples[index] = (*convert)(data, index * (bits / 8));
    }
    return clip.release();
}

} // namespace engine
