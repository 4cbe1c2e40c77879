#include "engine/audio/clip_reader.h"

#include <algorithm>

#include "engine/console/log.h"

#pragma GCC diagnostic push
#pragma GCC diagnostic ignored "-Wall"
#pragma GCC diagnostic ignored "-Wextra"
#define STB_VORBIS_NO_STDIO
#define STB_VORBIS_NO_PUSHDATA_API
#include <stb/stb_vorbis.h>
#pragma GCC diagnostic pop

namespace engine {
namespace {

stb_vorbis* OpenVorbis(const std::vector<std::uint8_t>& bytes) {
    return stb_vorbis_open_memory(bytes.data(), static_cast<int>(bytes.size()), nullptr, nullptr);
}

} // namespace

ClipReader::ClipReader(const AudioClip& clip) : clip(clip) {
    if (!clip.packed.empty()) unpacker = OpenVorbis(clip.packed);
}

ClipReader::~ClipReader() {
    if (unpacker) stb_vorbis_close(unpacker);
}

void ClipReader::MoveTo(std::int64_t frame) {
    frame = std::clamp<std::int64_t>(frame, 0, clip.frames);
    next = static_cast<std::size_t>(frame * clip.channels);
    if (unpacker) stb_vorbis_seek(unpacker, static_cast<unsigned>(frame));
}

std::size_t ClipReader::Read(std::span<std::int16_t> room) {
    if (unpacker) {
        const int frames = stb_vorbis_get_samples_short_interleaved(unpacker, clip.channels, room.data(),
                                                                    static_cast<int>(room.size()));
        return static_cast<std::size_t>(frames * clip.channels);
    }
    const std::size_t count = std::min(room.size(), clip.samples.size() - next);
    std::copy_n(clip.samples.begin() + static_cast<std::ptrdiff_t>(next), count, room.begin());
    next += count;
    return count;
}

DataAsset* ReadVorbisFile(const std::string& address, const std::vector<std::uint8_t>& bytes) {
    stb_vorbis* file = OpenVorbis(bytes);
    if (!file) {
        Log::Error(address + ": no Ogg Vorbis file");
        return nullptr;
    }
    const stb_vorbis_info info = stb_vorbis_get_info(file);
    auto clip = std::make_unique<AudioClip>();
    clip->channels = std::min(info.channels, 2);
    clip->rate = static_cast<int>(info.sample_rate);
    clip->frames = stb_vorbis_stream_length_in_samples(file);
    clip->packed = bytes;
    stb_vorbis_close(file);
    return clip.release();
}

} // namespace engine
