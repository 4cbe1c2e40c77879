/*
 * Runs the weather and turns one kind into the next. CheckZone(), CheckDuration(), a teleport or a
 * console command can start a change; ChangeWeather() then keeps the old state in previousWeather,
 * the goal in currentWeather and the start time. While needsTransitioning is set, OnFrame() has
 * Blend() mix the two into shown, or Complete() settle it, and Apply() hands shown to the
 * particles, sounds, waves and Environment. An immediate change takes the same path with its start
 * set far back. OnCreated() must run before the rest, since it loads the list and gives the first
 * weather to change from.
 */
#include "sea/weather_controller.h"

#include <algorithm>
#include <cctype>
#include <cmath>
#include <sstream>

#include "boat/player.h"
#include "boat/player_zone_detector.h"
#include "core/custom_debug.h"
#include "core/data_loader.h"
#include "core/enum_helper.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/audio/audio_source.h"
#include "engine/cameras/camera.h"
#include "engine/math/random.h"
#include "engine/math/rotations.h"
#include "engine/objects/time.h"
#include "engine/objects/transform.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/environment.h"
#include "engine/render/particle_system.h"
#include "saves/save_data.h"
#include "sea/lightning.h"
#include "sea/time_controller.h"
#include "sea/wave_controller.h"

namespace murkwell {
namespace {

constexpr double longAgo = -99999; // a change that began then is over in the next frame

ZoneEnum ZoneOfBoat() {
    const auto& player = Game().Player;
    return player ? player->PlayerZoneDetector->GetCurrentZone() : ZoneEnum::OPEN_OCEAN;
}

// A curve may overshoot; clamped, its share keeps a blend between its two ends.
float ShareOf(const Curve& curve, float progress) { return std::clamp(curve.Evaluate(progress), 0.0f, 1.0f); }

float ShareIn(const ConsoleArguments& arguments) { return std::clamp(arguments.front().Float(), 0.0f, 1.0f); }
std::string NameIn(const ConsoleArguments& arguments) { return arguments.empty() ? "" : arguments.front().Text(); }

} // namespace

// Rain and snow come and go by the same rules.
struct WeatherController::Fall {
    // Pointers to members, so that BlendFall() serves both with one body: it reads all five from
    // the old or new weather and also writes speed and rate into shown.
    bool WeatherParameters::*falls;
    float WeatherValues::*speed;
    float WeatherValues::*rate;
    Curve WeatherParameters::*enterCurve;
    Curve WeatherParameters::*exitCurve;
};
const WeatherController::Fall WeatherController::rain{&WeatherParameters::hasRain, &WeatherValues::rainSpeed,
                                                      &WeatherValues::rainRate, &WeatherParameters::rainEnterCurve,
                                                      &WeatherParameters::rainExitCurve};
const WeatherController::Fall WeatherController::snow{&WeatherParameters::hasSnow, &WeatherValues::snowSpeed,
                                                      &WeatherValues::snowRate, &WeatherParameters::snowEnterCurve,
                                                      &WeatherParameters::snowExitCurve};

void WeatherController::OnCreated() {
    GameManager& game = Game();
    game.WeatherController = this;
    AddCommands();
    allWeather = game.DataLoader->allWeather;
    timeUntilNextZoneCheck = timeBetweenZoneChecks;
    // ChangeWeather() blends away from currentWeather and shown, so both need values before the
    // first call.
    CurrentWeatherData = FallbackWeather;
    currentWeather = FallbackWeather->parameters;
    shown = currentWeather;
    // The fallback was never really there, so no rain, snow or sound of it may fade out.
    shown.rainRate = shown.snowRate = shown.sfxVolume = 0;
    // Null without a save, and also for a name that allWeather doesn't hold; the list must be
    // filled by now.
    const auto saved = game.SaveData() ? GetWeatherDataByString(Record().Weather()) : nullptr;
    SetWeather(saved ? saved : FallbackWeather); // the game begins in it
}

void WeatherController::OnEnabled() {
    if (GameEvents::Instance) Listen(Events().OnTeleportComplete, &WeatherController::OnTeleportComplete);
}

void WeatherController::OnFrame() {
    CheckZone();
    CheckDuration();
    // Done even while the weather stands still, as the camera may turn and the rain must slant
    // with the view.
    SlantRain();
    if (!needsTransitioning) return;
    const double past = Time::now - weatherChangeTransitionStartTime;
    // With a duration of 10 seconds, 4 seconds give a progress of 0.4 and 10 lead to Complete(). A
    // duration of 0 completes at once, without a division by it.
    past < TransitionDurationSec ? Blend(static_cast<float>(past / TransitionDurationSec)) : Complete();
    // Also runs after Complete(), to send the final values; from the next frame on nothing is sent
    // until another change.
    Apply();
}

void WeatherController::CheckZone() {
    if (!Game().Player) return;
    timeUntilNextZoneCheck -= Time::delta;
    if (timeUntilNextZoneCheck > 0) return;
    timeUntilNextZoneCheck = timeBetweenZoneChecks;
    if (CanCurrentWeatherExistInCurrentZone()) return;
    CustomDebug::EditorLog("[WeatherController] The boat is where " + CurrentWeatherData->Name() +
                           " can't be in. Changing.");
    PickNewWeather(false);
}

void WeatherController::CheckDuration() {
    // Age starts no change during a transition, so a short duration can't cut a blend off; a
    // forbidden zone can.
    if (needsTransitioning || !Game().IsPlaying || !Game().SaveData()) return;
    // In days: a start at 3.5 and a duration of 12 hours make an end at 4.0.
    const float end = Record().WeatherChangeTime() + currentWeather.durationHours * TimeController::oneHour;
    if (Clock().TimeAndDay() > end) PickNewWeather(false);
}

bool WeatherController::CanCurrentWeatherExistInCurrentZone() const {
    return EnumHelper::Overlaps(CurrentWeatherData->permittedZones, ZoneOfBoat());
}

Asset<WeatherData> WeatherController::GetWeatherDataByString(const std::string& name) const {
    const auto found = std::ranges::find(allWeather, name, [](const auto& weather) { return weather->Name(); });
    return found == allWeather.end() ? nullptr : *found;
}

std::vector<Asset<WeatherData>> WeatherController::Candidates() const {
    const ZoneEnum zone = ZoneOfBoat();
    const bool isDay = Clock().IsDaytime;
    std::vector<Asset<WeatherData>> candidates;
    for (const auto& weather : allWeather) {
        const bool isInTime = isDay ? weather->day : weather->night;
        if (isInTime && EnumHelper::Contains(weather->permittedZones, zone)) candidates.push_back(weather);
    }
    return candidates;
}

void WeatherController::PickNewWeather(bool setImmediate) {
    const auto candidates = Candidates();
    std::ostringstream line;
    line << "[WeatherController] PickNewWeather() Valid weathers: ";
    std::vector<float> weights;
    for (const auto& weather : candidates) {
        weights.push_back(weather->parameters.weight);
        line << weather->Name() << " [" << weights.back() << "], ";
    }
    CustomDebug::EditorLog(line.str());
    const int index = Random::WeightedIndex(weights);
    if (index < 0) return RememberStart(); // where none may be, the old one stays for as long again
    ChangeWeather(candidates[index]);
    if (setImmediate) FinishChange();
}

void WeatherController::ChangeWeather(std::string weatherName) {
    if (!weatherName.empty()) {
        // So "cloudy" finds "Cloudy"; the other letters must match already. The cast to unsigned
        // char is needed since toupper is undefined for most negative values.
        weatherName[0] = static_cast<char>(std::toupper(static_cast<unsigned char>(weatherName[0])));
    }
    const auto found = GetWeatherDataByString(weatherName);
    // An unknown or empty name isn't refused but leads to a pick by chance.
    found ? ChangeWeather(found) : PickNewWeather(false);
}

void WeatherController::SetWeather(const Asset<WeatherData>& weatherData) {
    ClearParticles();
    ChangeWeather(weatherData);
    FinishChange();
}

// Makes the change look long begun: needsTransitioning stays set, so the next OnFrame() goes
// straight to Complete() and Apply(). It must follow ChangeWeather(), which sets the start to now.
void WeatherController::FinishChange() { weatherChangeTransitionStartTime = longAgo; }

void WeatherController::ChangeWeather(const Asset<WeatherData>& weatherData) {
    CustomDebug::EditorLog("[WeatherController] ChangeWeather(" + weatherData->Name() + ")");
    weatherChangeTransitionStartTime = Time::now;
    needsTransitioning = true;
    // The order matters: the snapshot and the handover read currentWeather while it is still the
    // old one, and RememberStart() saves the name of the new CurrentWeatherData.
    TakeSnapshot();
    HandOverSound(weatherData->parameters.sfx);
    currentWeather = weatherData->parameters;
    CurrentWeatherData = weatherData;
    if (snowParticles && currentWeather.hasSnow) snowParticles->startColour = currentWeather.snowColour;
    RememberStart();
}

// The old weather as it is now, perhaps half way from the one before.
void WeatherController::TakeSnapshot() {
    const bool isHeard = currentWeather.sfx != nullptr;
    previousWeather = currentWeather;
    // Overwrites just the WeatherValues part; the flags and curves of rain and snow stay those of
    // the old weather.
    static_cast<WeatherValues&>(previousWeather) = shown;
    if (!isHeard) previousWeather.sfxVolume = prevSfxVolume; // then an older sound may still be fading
}

void WeatherController::HandOverSound(const Asset<AudioClip>& newSound) {
    // The old sound moves to the other source to fade out, and the new one takes the source that
    // is free. If the old weather had no sound there is no swap, so a still older sound goes on
    // fading undisturbed.
    if (currentWeather.sfx && prevWeatherAudioSource) std::swap(currentWeatherAudioSource, prevWeatherAudioSource);
    if (!currentWeatherAudioSource) return;
    // Silent until Apply() sets the volume, so the new clip doesn't burst in.
    currentWeatherAudioSource->volume = 0;
    currentWeatherAudioSource->clip = newSound;
    currentWeatherAudioSource->Play(); // nothing without a clip
}

void WeatherController::RememberStart() const {
    if (!Game().IsPlaying || !Game().SaveData()) return;
    Record().SetWeather(CurrentWeatherData->Name());
    Record().SetWeatherChangeTime(Clock().TimeAndDay());
}

void WeatherController::Blend(float progress) {
    using Values = WeatherValues;
    const WeatherParameters &from = previousWeather, &to = currentWeather;
    for (const auto value : {&Values::cloudiness, &Values::cloudDarkness, &Values::auroraAmount, &Values::waveSteepness,
                             &Values::foamAmount, &Values::splashChance}) {
        shown.*value = std::lerp(from.*value, to.*value, progress);
    }
    shown.lightningDelayMin = to.lightningDelayMin;
    shown.lightningDelayMax = to.lightningDelayMax;
    // A minimum of 0 counts as no height set, so the new heights hold at once instead of climbing
    // up from 0.
    const float dropShare = from.dropletHeightMin > 0 ? progress : 1;
    shown.dropletHeightMin = std::lerp(from.dropletHeightMin, to.dropletHeightMin, dropShare);
    shown.dropletHeightMax = std::lerp(from.dropletHeightMax, to.dropletHeightMax, dropShare);
    BlendFall(rain, progress);
    BlendFall(snow, progress);
    shown.sfxVolume = to.sfxVolume * ShareOf(to.sfxEnterCurve, progress);
    // The exit curve tells how much is gone: a share of 0.25 leaves three quarters of the volume.
    prevSfxVolume = from.sfxVolume * (1 - ShareOf(from.sfxExitCurve, progress));
}

void WeatherController::BlendFall(const Fall& fall, float progress) {
    const WeatherParameters &from = previousWeather, &to = currentWeather;
    const bool fell = from.*fall.falls, falls = to.*fall.falls;
    float &speed = shown.*fall.speed, &rate = shown.*fall.rate;
    if (falls) {
        const float share = ShareOf((fell ? to : from).*fall.enterCurve, progress);
        // Where nothing fell before, the speed starts from the neutral factor 1 and not from the
        // old weather's own.
        speed = std::lerp(fell ? from.*fall.speed : 1, to.*fall.speed, share);
        rate = std::lerp(from.*fall.rate, to.*fall.rate, ShareOf(to.*fall.enterCurve, progress));
        return;
    }
    // Works on from the last frame's value instead of the snapshot: a speed of 2 at progress 0.5
    // becomes 1.5, and the next step starts there. At the end Complete() sets the new weather's
    // own.
    speed = std::lerp(speed, 1.0f, progress);
    // The weather that ends brings the curve for its own fading; if neither has this fall, what is
    // left of an earlier one runs out.
    rate = fell ? std::lerp(from.*fall.rate, to.*fall.rate, ShareOf(from.*fall.exitCurve, progress))
                : std::lerp(rate, 0.0f, progress);
}

void WeatherController::Complete() {
    // Copies the exact goal, so curves that don't end on 1 leave no remainder.
    shown = currentWeather;
    needsTransitioning = false;
    CustomDebug::EditorLog("[WeatherController] Weather transition complete.");
}

void WeatherController::Apply() const {
    Environment::wind = 3 + 5 * shown.foamAmount; // the same that breaks waves
    if (rainParticles) {
        rainParticles->startHeight = {shown.dropletHeightMin, shown.dropletHeightMax};
        rainParticles->speedFactor = shown.rainSpeed;
        rainParticles->emissionRate = shown.rainRate;
        if (!rainParticles->subEmitters.empty()) rainParticles->subEmitters.front().chance = shown.splashChance;
    }
    if (snowParticles) {
        snowParticles->speedFactor = shown.snowSpeed;
        snowParticles->emissionRate = shown.snowRate;
    }
    if (LightningParticlesEmission) {
        LightningParticlesEmission->SetLightningDelay(shown.lightningDelayMin, shown.lightningDelayMax);
    }
    if (currentWeatherAudioSource) currentWeatherAudioSource->volume = shown.sfxVolume;
    if (prevWeatherAudioSource) prevWeatherAudioSource->volume = prevSfxVolume;

    Environment::windAloft = wind;
    Environment::cloudiness = shown.cloudiness;
    Environment::cloudDarkness = shown.cloudDarkness;
    Environment::auroraAmount = shown.auroraAmount;
    Environment::waveSteepness = shown.waveSteepness;
    // The waves that carry things and the waves that are drawn must get the same steepness.
    if (const auto& waves = Game().WaveController) waves->steepness = shown.waveSteepness;
    Environment::foamAmount = shown.foamAmount;
}

// With the wind, as whoever looks sees it from the side.
void WeatherController::SlantRain() const {
    constexpr float lean = -14; // towards the camera, which looks down on it: so all drops fall side by side
    const auto camera = Camera::Main();
    if (!rainParticles || !camera) return;
    // 1 when the wind blows straight to the viewer's right, 0 when it blows along the view. With a
    // wind of 5, 0.25 gives an aside of 3.125 instead of 1.25, while 1 still gives 5.
    const float across = glm::dot(Environment::downwind, camera->transform->Right());
    // Rain that hardly slants looks as if there were no wind.
    const float aside = Environment::wind * across * 1.25f / (std::abs(across) + 0.25f);
    const float fall = std::abs(rainParticles->startSpeed.min), seconds = rainParticles->startLifetime.min;
    Transform& source = *rainParticles->transform;
    source.SetLocalRotation(FromEuler({lean, 0, glm::degrees(std::atan(aside / fall))}));
    source.SetLocalPosition({-aside * seconds / 2, source.LocalPosition().y, 0}); // half of the way before the middle
}

void WeatherController::ClearParticles() const {
    // Drops already in the air would otherwise go on falling through the new weather for the rest
    // of their lifetime.
    for (const auto& particles : {rainParticles, snowParticles}) {
        if (particles) particles->Clear();
    }
}

void WeatherController::EmitLightning() {
    if (LightningParticlesEmission) LightningParticlesEmission->Emit();
}

void WeatherController::OnTeleportComplete() {
    CustomDebug::EditorLog("[WeatherController] OnTeleportComplete()");
    if (CanCurrentWeatherExistInCurrentZone()) return;
    CustomDebug::EditorLog(
        "[WeatherController] OnTeleportComplete() detected invalid weather after teleport. "
        "Changing.");
    ClearParticles();
    // Must come before PickNewWeather(), whose snapshot is taken from shown and prevSfxVolume, so
    // that the weather left behind has nothing to fade from.
    shown.rainRate = shown.snowRate = shown.auroraAmount = prevSfxVolume = 0;
    // Apply() runs only with the next OnFrame(), and the aurora would stay set until then.
    Environment::auroraAmount = 0;
    PickNewWeather(true);
}

void WeatherController::AddCommands() {
    const char* options = "Options: clear, fine, cloudy, dark";
    Console::Add(
        this, {{"weather.list", &WeatherController::ListWeather, 0, 0, "Lists the weather ids"},
               {"weather.set", &WeatherController::SetByName, 0, 1, options},
               {"weather.change", &WeatherController::ChangeByName, 0, 1, options},
               {"sky.cloud", [this](const ConsoleArguments& arguments) { SetCloudiness(ShareIn(arguments)); }, 1, 1,
                "Sets cloudiness. 0 - 1 range"},
               {"sky.wind", [this](const ConsoleArguments& arguments) { wind = ShareIn(arguments); }, 1, 1,
                "Sets wind speed. 0 - 3 range"},
               {"sky.dark", [this](const ConsoleArguments& arguments) { SetCloudDarkness(ShareIn(arguments)); }, 1, 1,
                "Sets cloud darkness. 0 - 1 range"}});
}

void WeatherController::ListWeather() {
    std::string names;
    for (const auto& weather : allWeather) names += weather->Name() + ", ";
    CustomDebug::Log(names);
}

void WeatherController::SetByName(const ConsoleArguments& arguments) {
    ClearParticles();
    ChangeWeather(NameIn(arguments));
    FinishChange();
}

void WeatherController::ChangeByName(const ConsoleArguments& arguments) { ChangeWeather(NameIn(arguments)); }

void WeatherController::Describe(TypeBuilder<WeatherController>& type) {
    using Weather = WeatherController;
    type.Base<Component>();
    type.Fields<&Weather::FallbackWeather, &Weather::LightningParticlesEmission, &Weather::TransitionDurationSec,
                &Weather::wind, &Weather::rainParticles, &Weather::snowParticles, &Weather::currentWeatherAudioSource,
                &Weather::prevWeatherAudioSource, &Weather::timeBetweenZoneChecks>();
    type.Property<&Weather::Cloudiness>("Cloudiness");
    type.Property<&Weather::needsTransitioning>("needsTransitioning");
}

} // namespace murkwell
