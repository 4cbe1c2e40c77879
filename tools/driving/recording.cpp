/*
 * Renders the game's sound into memory through an OpenAL loopback device, which plays nothing and
 * moves on just by the samples asked of it. Add appends them to the file and counts their bytes.
 * The head is written twice: at the start with a size of 0, to take up its 44 bytes, and at the
 * end over the same bytes with the true size.
 */
#define AL_ALEXT_PROTOTYPES
#include "driving/recording.h"

#include <AL/alext.h>

#include <cmath>
#include <stdexcept>
#include <vector>

#include "engine/audio/speakers.h"

namespace driving {
namespace {

constexpr std::uint32_t rate = 44100;
// 12 bytes up to "WAVE", 24 for the format, and 8 for "data" and its size.
constexpr std::uint32_t headSize = 44;

} // namespace

Recording::Recording(const std::string& path) : file(path, std::ios::binary) {
    if (!file) throw std::runtime_error("can't write " + path);
    WriteHead();
    // These have to agree with the buffer in Add and the numbers in WriteHead.
    const ALCint attributes[] = {ALC_FREQUENCY,
                                 rate,
                                 ALC_FORMAT_CHANNELS_SOFT,
                                 ALC_STEREO_SOFT,
                                 ALC_FORMAT_TYPE_SOFT,
                                 ALC_SHORT_SOFT,
                                 ALC_HRTF_SOFT,
                                 ALC_FALSE,
                                 0};
    device = alcLoopbackOpenDeviceSOFT(nullptr);
    engine::Speakers::Use(device, attributes);
}

Recording::~Recording() {
    file.seekp(0);
    WriteHead();
}

void Recording::Add(double seconds) {
    const auto moments = std::lround(seconds * rate);
    // A sixtieth of a second makes 735 moments, so 1470 samples for two channels and 2940 bytes.
    std::vector<std::int16_t> samples(2 * static_cast<std::size_t>(moments));
    alcRenderSamplesSOFT(device, samples.data(), static_cast<ALCsizei>(moments));
    file.write(reinterpret_cast<const char*>(samples.data()), static_cast<std::streamsize>(2 * samples.size()));
    size += static_cast<std::uint32_t>(2 * samples.size());
}

void Recording::WriteHead() {
    const auto number = [this](std::uint32_t value, int bytes) {
        // Lowest byte first, as WAV wants it: 44100 in 4 bytes becomes 44 ac 00 00.
        for (; bytes > 0; --bytes, value >>= 8) file.put(static_cast<char>(value & 0xff));
    };
    file << "RIFF";
    number(size + headSize - 8, 4);
    file << "WAVEfmt ";
    number(16, 4);
    number(1, 2); // whole numbers
    number(2, 2); // left and right
    number(rate, 4);
    number(4 * rate, 4);
    number(4, 2);
    number(16, 2);
    file << "data";
    number(size, 4);
}

} // namespace driving
