/*
 * Streams clips to OpenAL through the one device and context that all sounds share. A Playback
 * keeps a queue of small buffers: Update tops it up from the clip, sets gain, pitch and direction,
 * and starts or pauses the source. Playbacks given to LetEnd or FadeOut wait in a shared list,
 * which Run updates and thins out. Run has to come regularly, or their queues run dry, and
 * playbacks held elsewhere must be gone before Close takes the context away.
 */
#include "engine/audio/speakers.h"

#include <AL/alext.h>

#include <array>
#include <numbers>
#include <vector>

namespace engine {
namespace {

// Samples, not frames: a stereo buffer holds 4096 frames, about 0.09 s at 44100 Hz, and a full
// queue of sixteen about 1.5 s.
constexpr std::size_t samplesPerBuffer = 8192;
constexpr int mostFilledAtOnce = 2;

ALCdevice* device = nullptr;
ALCcontext* soundContext = nullptr;

struct Ending {
    std::unique_ptr<Playback> playback;
    PlaybackSettings settings;
    float gainKept = 1; // from frame to frame

    // From a gain of 1 with 0.6 kept, the fourteenth Run gets below the limit: 0.6^14 is about
    // 0.0008.
    bool IsOver() const { return playback->HasEnded() || settings.gain < 0.001f; }
};
std::vector<Ending> endings;

// Half as loud as both channels were: what plays it makes up for that.
std::size_t MixDown(std::span<std::int16_t> samples) {
    // Works in place: a frame is written at or before the place it is read from, so nothing unread
    // is lost.
    for (std::size_t frame = 0; frame < samples.size() / 2; ++frame) {
        samples[frame] = static_cast<std::int16_t>((samples[2 * frame] + samples[2 * frame + 1]) / 2);
    }
    return samples.size() / 2;
}

} // namespace

Playback::Playback(const AudioClip& clip, double position, bool hasPlace)
    : clip(clip), reader(clip), isMixedDown(hasPlace && clip.channels == 2) {
    reader.MoveTo(static_cast<std::int64_t>(position * clip.rate));
    alGenSources(1, &source);
    if (alGetError() != AL_NO_ERROR) {
        // Without a source the destructor has nothing to free, and hasEnded keeps Update from
        // touching OpenAL.
        source = 0;
        hasEnded = true; // the device plays as many as it can already
        return;
    }
    alGenBuffers(bufferCount, buffers);
    alSourcei(source, AL_SOURCE_RELATIVE, AL_TRUE);
    alSourcef(source, AL_ROLLOFF_FACTOR, 0);
    // OpenAL's usual limit of 1 would swallow the extra gain that mixed sounds get in Update.
    alSourcef(source, AL_MAX_GAIN, 2);
}

Playback::~Playback() {
    if (!source) return;
    // The source goes first: OpenAL refuses to delete buffers that are still queued on one.
    alSourceStop(source);
    alDeleteSources(1, &source);
    alDeleteBuffers(bufferCount, buffers);
}

bool Playback::Fill(ALuint buffer, bool isLooping) {
    std::array<std::int16_t, samplesPerBuffer> samples;
    std::size_t count = reader.Read(samples);
    // A loop starts over only when nothing is left, so the buffer before it may be short. A second
    // empty read means that the clip holds nothing.
    if (count == 0 && isLooping) {
        reader.MoveTo(0);
        count = reader.Read(samples);
    }
    if (count == 0) return false;
    if (isMixedDown) count = MixDown(std::span(samples).first(count));
    const bool isStereo = clip.channels == 2 && !isMixedDown;
    // OpenAL copies the samples, so the array may go when this method returns.
    alBufferData(buffer, isStereo ? AL_FORMAT_STEREO16 : AL_FORMAT_MONO16, samples.data(),
                 static_cast<ALsizei>(count * sizeof(samples[0])), clip.rate);
    alSourceQueueBuffers(source, 1, &buffer);
    return true;
}

void Playback::Feed(bool isLooping) {
    for (int filled = 0; filled < mostFilledAtOnce; ++filled) {
        ALint done = 0;
        alGetSourcei(source, AL_BUFFERS_PROCESSED, &done);
        if (used == bufferCount && done == 0) return;
        ALuint buffer = 0;
        if (done > 0) {
            alSourceUnqueueBuffers(source, 1, &buffer);
        } else {
            buffer = buffers[used++];
        }
        isReadToEnd = !Fill(buffer, isLooping);
        if (isReadToEnd) return;
    }
}

void Playback::Update(const PlaybackSettings& settings) {
    if (hasEnded) return;
    ALint state = 0;
    alGetSourcei(source, AL_SOURCE_STATE, &state);
    if (state == AL_STOPPED) {
        // A source also stops when its queue runs dry, so only a clip that was read to its end is
        // over.
        hasEnded = isReadToEnd && !settings.isLooping;
        if (hasEnded) return;
        // The game was busy for too long: what was played must not be heard again.
        alSourcei(source, AL_BUFFER, 0);
        used = 0;
    }
    Feed(settings.isLooping);
    alSourcef(source, AL_GAIN, settings.gain * (isMixedDown ? std::numbers::sqrt2_v<float> : 1));
    alSourcef(source, AL_PITCH, settings.pitch);
    // OpenAL looks along negative z, the engine along positive z.
    alSource3f(source, AL_POSITION, settings.direction.x, settings.direction.y, -settings.direction.z);
    if (settings.isPaused) {
        if (state == AL_PLAYING) alSourcePause(source);
    } else if (state != AL_PLAYING) {
        alSourcePlay(source);
    }
}

void Speakers::Open() { Use(alcOpenDevice(nullptr)); }

void Speakers::SetPaused(bool isPaused) {
    if (!device || !alcIsExtensionPresent(device, "ALC_SOFT_pause_device")) return;
    const char* name = isPaused ? "alcDevicePauseSOFT" : "alcDeviceResumeSOFT";
    reinterpret_cast<void (*)(ALCdevice*)>(alcGetProcAddress(device, name))(device);
}

// Takes over the device until Close. Close the previous one first, as both pointers are
// overwritten.
void Speakers::Use(ALCdevice* toUse, const ALCint* attributes) {
    device = toUse;
    soundContext = device ? alcCreateContext(device, attributes) : nullptr;
    if (soundContext) alcMakeContextCurrent(soundContext);
}

void Speakers::Close() {
    // Their destructors call OpenAL and still need the context. The context in turn goes before
    // the device, which can't be closed while it has one.
    endings.clear();
    alcMakeContextCurrent(nullptr);
    if (soundContext) alcDestroyContext(soundContext);
    if (device) alcCloseDevice(device);
    soundContext = nullptr;
    device = nullptr;
}

bool Speakers::AreOpen() { return soundContext != nullptr; }

bool Speakers::AreLost() {
    if (!device || !alcIsExtensionPresent(device, "ALC_EXT_disconnect")) return false;
    ALCint isConnected = ALC_TRUE;
    alcGetIntegerv(device, ALC_CONNECTED, 1, &isConnected);
    return !isConnected;
}

void Speakers::LetEnd(std::unique_ptr<Playback> playback, const PlaybackSettings& settings) {
    endings.push_back({std::move(playback), settings});
}

void Speakers::FadeOut(std::unique_ptr<Playback> playback, const PlaybackSettings& settings) {
    endings.push_back({std::move(playback), settings, 0.6f});
}

void Speakers::Run() {
    for (Ending& ending : endings) {
        ending.settings.gain *= ending.gainKept;
        ending.playback->Update(ending.settings);
    }
    std::erase_if(endings, [](const Ending& ending) { return ending.IsOver(); });
}

} // namespace engine
