/*
 * Delivers a clip's samples, interleaved and piece by piece, from memory or by unpacking its Ogg
 * Vorbis file. ReadVorbisFile fills a clip with the format alone and no samples, and that lack is
 * what makes a ClipReader open the file. MoveTo and Read then work alike for both kinds.
 */
#include "engine/audio/clip_reader.h"

#include <algorithm>
#include <cstring>
#include <optional>
#include <string_view>
#include <utility>

#include "engine/console/log.h"
#include "engine/services/files.h"

#pragma GCC diagnostic push
#pragma GCC diagnostic ignored "-Wall"
#pragma GCC diagnostic ignored "-Wextra"
#define STB_VORBIS_NO_STDIO
#define STB_VORBIS_NO_PUSHDATA_API
#include <stb/stb_vorbis.h>
#pragma GCC diagnostic pop

namespace engine {
namespace {

// The decoder reads from these bytes without copying them, so they must stay in place until it is
// closed.
stb_vorbis* OpenVorbis(const std::string& bytes) {
    return stb_vorbis_open_memory(reinterpret_cast<const std::uint8_t*>(bytes.data()), static_cast<int>(bytes.size()),
                                  nullptr, nullptr);
}

// Gives 0 for a number that would reach past the end. Copying bytes allows places that are not
// aligned.
template <class Number>
Number NumberAt(std::string_view bytes, std::size_t at) {
    Number number = 0;
    if (at + sizeof(Number) <= bytes.size()) std::memcpy(&number, bytes.data() + at, sizeof(Number));
    return number;
}

struct VorbisFormat {
    int channels = 0, rate = 0;
    std::int64_t frames = 0;
};

// From the start of the first page and of the last one: to open the file would take a thousand times as long.
std::optional<VorbisFormat> FormatOf(std::string_view file) {
    constexpr std::size_t endPlace = 6, segmentCountPlace = 26, pageHeaderSize = 27;
    if (!file.starts_with("OggS")) return std::nullopt;
    // The header is followed by one byte for each segment: with one segment the packet starts at
    // 28, its channels are at 39 and its rate at 40.
    const std::size_t packet = pageHeaderSize + NumberAt<std::uint8_t>(file, segmentCountPlace);
    if (file.size() < packet || !file.substr(packet).starts_with("\1vorbis")) return std::nullopt;
    // Each page states the position at its end, so the last page's is the length of the whole.
    const std::size_t lastPage = file.rfind("OggS");
    const VorbisFormat format{.channels = NumberAt<std::uint8_t>(file, packet + 11),
                              .rate = NumberAt<std::int32_t>(file, packet + 12),
                              .frames = NumberAt<std::int64_t>(file, lastPage + endPlace)};
    if (format.channels == 0 || format.rate <= 0 || format.frames < 0) return std::nullopt;
    return format;
}

} // namespace

ClipReader::ClipReader(const AudioClip& clip) : clip(clip) {
    // Samples in memory need no decoder, and Read copies from them.
    if (!clip.samples.empty()) return;
    packed = ReadFile(Assets::Folder() + "/" + clip.address + ".ogg");
    if (packed) unpacker = OpenVorbis(*packed);
    if (!unpacker) Log::Error(clip.name + ": the sound is damaged");
}

ClipReader::~ClipReader() {
    if (unpacker) stb_vorbis_close(unpacker);
}

void ClipReader::MoveTo(std::int64_t frame) {
    frame = std::clamp<std::int64_t>(frame, 0, clip.frames);
    // Counts samples, not frames: frame 100 in stereo is sample 200.
    next = static_cast<std::size_t>(frame * clip.channels);
    if (unpacker) stb_vorbis_seek(unpacker, static_cast<unsigned>(frame));
}

std::size_t ClipReader::Read(std::span<std::int16_t> room) {
    if (unpacker) {
        const int frames = stb_vorbis_get_samples_short_interleaved(unpacker, clip.channels, room.data(),
                                                                    static_cast<int>(room.size()));
        // The decoder counts frames, the caller samples: a room of 1024 in stereo takes up to 512
        // frames, returned as 1024.
        return static_cast<std::size_t>(frames * clip.channels);
    }
    if (next >= clip.samples.size()) return 0;
    const std::size_t count = std::min(room.size(), clip.samples.size() - next);
    std::copy_n(clip.samples.begin() + static_cast<std::ptrdiff_t>(next), count, room.begin());
    next += count;
    return count;
}

DataAsset* ReadVorbisFile(const std::string& address, std::span<const std::uint8_t> bytes) {
    const auto format = FormatOf({reinterpret_cast<const char*>(bytes.data()), bytes.size()});
    if (!format) {
        Log::Error(address + ": no Ogg Vorbis file");
        return nullptr;
    }
    auto clip = std::make_unique<AudioClip>();
    // A file with more channels counts as stereo, and Read asks the decoder for this number.
    clip->channels = std::min(format->channels, 2);
    clip->rate = format->rate;
    clip->frames = format->frames;
    // The caller takes ownership.
    return clip.release();
}

} // namespace engine
