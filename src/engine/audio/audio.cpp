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
bool areSpeakersLost = false;
double nextSearch = 0;

} // namespace

void Audio::Start(bool isHeadless) {
    lastNow = Time::realNow;
    isListenerPaused = false;
    areSpeakersLost = false;
    if (isHeadless) return;
    Speakers::Open();
    if (!Speakers::AreOpen()) Log::Information("no sound device: the game plays in silence");
}

void Audio::Stop() {
    sounding.clear();
    Speakers::Close();
}

void Audio::LeaveSpeakers() {
    for (const auto& source : sounding) {
        if (!source) continue;
        for (const auto& voice : source->voices) voice->playback = nullptr;
    }
    Speakers::Close();
}

void Audio::ReplaceLostSpeakers() {
    if (Speakers::AreLost()) {
        Log::Information("the sound device is gone: the game looks for another");
        LeaveSpeakers();
        areSpeakersLost = true;
    }
    if (!areSpeakersLost || Time::realNow < nextSearch) return;
    constexpr double pause = 2;
    nextSearch = Time::realNow + pause;
    Speakers::Open();
    areSpeakersLost = !Speakers::AreOpen();
}

void Audio::AddSounding(AudioSource& source) {
    if (std::find(sounding.begin(), sounding.end(), Ref(source)) == sounding.end()) sounding.emplace_back(source);
}

void Audio::Advance() {
    delta = Time::realNow - std::exchange(lastNow, Time::realNow);
    std::erase_if(sounding, [](const auto& source) {
        if (source) source->Advance(delta);
        return !source || source->voices.empty();
    });
}

void Audio::Sound() {
    ReplaceLostSpeakers();
    const auto camera = Camera::Main();
    for (const auto& source : sounding) {
        if (source) source->Sound(camera ? camera->transform.Get() : nullptr, delta);
    }
    if (Speakers::AreOpen()) Speakers::Run();
}

} // namespace engine
