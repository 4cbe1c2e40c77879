/*
 * Builds small WAVE files in memory and feeds them, whole or damaged, to the clip importers, then
 * reads a packed sound from two places. MakeWave lays out the bytes with Append, and Read turns
 * the raw pointer an importer returns into an owned clip, empty if the file was refused. Each test
 * keeps a TestEngine alive while it works, and the one for broken files also takes the reported
 * errors from it.
 */
#include <cmath>
#include <cstring>

#include "engine/audio/clip_reader.h"
#include "support/test_game.h"

using namespace engine;

namespace {

// Puts the lowest byte first, as WAVE files want: 8000 is 0x1f40 and with a size of 4 becomes 40
// 1f 00 00.
void Append(std::vector<std::uint8_t>& bytes, std::uint32_t number, int size) {
    for (int index = 0; index < size; ++index) bytes.push_back(static_cast<std::uint8_t>(number >> (8 * index)));
}
// Copies exactly four characters and no closing zero, so the text must not be shorter than that.
void Append(std::vector<std::uint8_t>& bytes, const char* text) { bytes.insert(bytes.end(), text, text + 4); }

// With a chunk that nobody needs in the middle.
std::vector<std::uint8_t> MakeWave(int format, int channels, int bits, const std::vector<std::uint32_t>& samples) {
    std::vector<std::uint8_t> bytes;
    Append(bytes, "RIFF");
    Append(bytes, 0, 4);
    Append(bytes, "WAVE");
    Append(bytes, "fmt ");
    Append(bytes, 16, 4);
    Append(bytes, static_cast<std::uint32_t>(format), 2);
    Append(bytes, static_cast<std::uint32_t>(channels), 2);
    Append(bytes, 8000, 4);
    Append(bytes, 0, 4);
    Append(bytes, 0, 2);
    Append(bytes, static_cast<std::uint32_t>(bits), 2);
    Append(bytes, "LIST");
    // The chunk claims 3 bytes but 4 follow, because RIFF pads odd chunks to an even length. A
    // reader that skips just 3 would not find "data" where it looks.
    Append(bytes, 3, 4);
    Append(bytes, 0, 4);
    Append(bytes, "data");
    Append(bytes, static_cast<std::uint32_t>(samples.size()) * bits / 8, 4);
    for (const auto sample : samples) Append(bytes, sample, bits / 8);
    return bytes;
}

std::unique_ptr<AudioClip> Read(Assets::Importer read, const std::vector<std::uint8_t>& bytes) {
    return std::unique_ptr<AudioClip>(static_cast<AudioClip*>(read("sound", bytes)));
}

} // namespace

TEST(ClipFiles, WavesOfAllUsualKindsAreRead) {
    TestEngine game;
    struct Case {
        int format, bits;
        std::vector<std::uint32_t> samples; // half up, half down
    };
    // Samples of 8 bits are unsigned around 128, so 192 lies 64 above the middle and 64 * 256 =
    // 16384. Format 3 holds floats, where 0x3f000000 is 0.5.
    for (const auto& [format, bits, samples] :
         {Case{1, 8, {192, 64}}, Case{1, 16, {0x4000, 0xc000}}, Case{1, 24, {0x400000, 0xc00000}},
          Case{1, 32, {0x40000000, 0xc0000000}}, Case{3, 32, {0x3f000000, 0xbf000000}}}) {
        const auto clip = Read(&ReadWaveFile, MakeWave(format, 2, bits, samples));
        ASSERT_TRUE(clip);
        EXPECT_EQ(clip->frames, 1);
        EXPECT_EQ(clip->rate, 8000);
        EXPECT_NEAR(clip->samples[0], 16384, 1) << bits;
        EXPECT_NEAR(clip->samples[1], -16384, 1) << bits;
    }
}

TEST(ClipFiles, BrokenFilesAreRefused) {
    TestEngine game;
    auto whole = MakeWave(1, 1, 16, {1, 2, 3});
    auto withoutRate = whole;
    // Bytes 24 to 27 hold the rate; bytes 16 to 19, spoilt below, hold the length of the format
    // chunk.
    std::memset(&withoutRate[24], 0, 4);
    auto hugeChunk = whole;
    std::memset(&hugeChunk[16], 0xff, 4);
    for (const auto& bytes : {std::vector<std::uint8_t>(), std::vector(whole.begin(), whole.begin() + 30), withoutRate,
                              hugeChunk, MakeWave(2, 1, 16, {1}), MakeWave(1, 0, 16, {1})}) {
        EXPECT_FALSE(Read(&ReadWaveFile, bytes));
        EXPECT_FALSE(Read(&ReadVorbisFile, bytes));
    }
    // Six inputs, each given to both readers, with one error apiece.
    EXPECT_EQ(game.TakeErrors().size(), 12u);
    whole.pop_back(); // cut off in the last sample
    EXPECT_EQ(Read(&ReadWaveFile, whole)->frames, 2);
}

TEST(ClipFiles, PackedSoundsAreReadFromAnyPlace) {
    TestEngine game("sounds");
    // Half a second of a tone of 440 Hz on the left, at 22050 frames a second.
    const auto clip = Assets::Get<AudioClip>("tone");
    ASSERT_TRUE(clip);
    EXPECT_NEAR(clip->Length(), 0.5, 1e-3);
    ClipReader reader(*clip);
    std::vector<std::int16_t> all(30000), end(30000);
    all.resize(reader.Read(all));
    EXPECT_EQ(all.size(), static_cast<std::size_t>(clip->frames) * 2);
    EXPECT_EQ(reader.Read(end), 0u);
    // The place counts frames, so with two channels 6000 frames skip 12000 samples.
    reader.MoveTo(6000);
    end.resize(reader.Read(end));
    ASSERT_EQ(end.size(), all.size() - 12000);
    int loudest = 0;
    for (std::size_t index = 0; index < end.size(); ++index) {
        ASSERT_NEAR(end[index], all[index + 12000], 2) << index;
        loudest = std::max<int>(loudest, end[index]);
    }
    EXPECT_NEAR(loudest, 12000, 1500);
}
