/*
 * Holds the sources that have something to play and drives them in two steps a frame: Advance
 * moves their voices on by real time and drops sources with none left, Sound then hands the rest
 * to the speakers. Voices keep their own positions, so a device can be closed, lost or found again
 * while sounds go on.
 */
#include "engine/audio/audio.h"

#include <algorithm>

#include "engine/audio/speakers.h"
#include "engine/audio/voice.h"
#include "engine/cameras/camera.h"
#include "engine/console/log.h"
#include "engine/objects/time.h"
#include "engine/objects/transform.h"

namespace engine {
namespace {

std::vector<Ref<AudioSource>> sounding;
double lastNow = 0;
double delta = 0; // in real seconds, since the last frame
bool usesSpeakers = false;
double nextSearch = 0;

} // namespace

void Audio::Start(bool isHeadless) {
    lastNow = Time::realNow;
    isListenerPaused = false;
    nextSearch = 0;
    usesSpeakers = !isHeadless;
    FindSpeakers();
    if (usesSpeakers && !Speakers::AreOpen()) Log::Information("no sound device: the game plays in silence");
}

void Audio::Stop() {
    sounding.clear();
    Speakers::Close();
}

void Audio::LeaveSpeakers() {
    for (const auto& source : sounding) {
        if (!source) continue;
        // Drops each playback before the device closes; Sound makes new ones from the voices'
        // positions.
        for (const auto& voice : source->voices) voice->playback = nullptr;
    }
    Speakers::Close();
}

void Audio::FindSpeakers() {
    if (!usesSpeakers || Time::realNow < nextSearch) return;
    if (!Speakers::AreOpen() || Speakers::AreLost()) {
        LeaveSpeakers();
        Speakers::Open();
    }
    nextSearch = Time::realNow + (Speakers::AreOpen() ? 2 : 10); // the system's library complains of each in vain
}

void Audio::AddSounding(AudioSource& source) {
    // Sources come here at every play, and one listed twice would advance twice a frame.
    if (std::find(sounding.begin(), sounding.end(), Ref(source)) == sounding.end()) sounding.emplace_back(source);
}

void Audio::Advance() {
    // Stores the new time and yields the old: 10.00 followed by 10.02 gives 0.02.
    delta = Time::realNow - std::exchange(lastNow, Time::realNow);
    std::erase_if(sounding, [](const auto& source) {
        if (source) source->Advance(delta);
        return !source || source->voices.empty();
    });
}

void Audio::Sound() {
    FindSpeakers();
    const auto camera = Camera::Main();
    for (const auto& source : sounding) {
        if (source) source->Sound(camera ? camera->transform.Get() : nullptr, delta);
    }
    if (Speakers::AreOpen()) Speakers::Run();
}

} // namespace engine
