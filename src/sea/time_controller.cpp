/*
 * Moves the game's clock on by a small part of a day each frame, and sets the light, the fog and
 * the day events by it. The time itself is held by the TimeProxy; this class adds to it and reads
 * it back, so a time set there by others is picked up in the next frame. Within a frame the change
 * is worked out first, then a forced passage is counted down, and the clock is moved and read.
 * Announcements and lighting come last, as they use what was read.
 */
#include "sea/time_controller.h"

#include <cmath>

#include "boat/player.h"
#include "boat/player_controller.h"
#include "core/game_config_data.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/cameras/camera.h"
#include "engine/objects/time.h"
#include "engine/objects/transform.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/environment.h"
#include "engine/render/light.h"
#include "sea/player_proxy.h"
#include "sea/time_proxy.h"
#include "sea/weather_controller.h"
#include "settings/settings_save_data.h"

namespace murkwell {
namespace {

// 1/24, read from text so that it isn't rounded to a float first.
const Decimal daysPerHour = *Decimal::Parse("0.0416666666666666666666666667");

Ref<Player> LivingPlayer() {
    const auto& game = GameManager::Instance;
    return game && game->Player && game->Player->IsAlive ? game->Player : Ref<Player>();
}

std::string TwoDigits(int number) { return (number <= 9 ? "0" : "") + std::to_string(number); }

} // namespace

void TimeController::OnCreated() {
    if (GameManager::Instance) Game().Time = this;
    _timeAndDay = timeProxy->GetTimeAndDay();
    Console::Add(this, {{"time.set", &TimeController::SetTime, 1, 1,
                         "Sets time e.g. 'time.set 1.5' would be halfway through the second day"},
                        {"time.stop", &TimeController::StopTime, 0, 0, "Stops the passage of time"},
                        {"time.start", &TimeController::StartTime, 0, 0, "Resumes the passage of time"},
                        {"time.pass", &TimeController::PassTime, 1, 3,
                         "Forcefully passes a number of hours e.g. 'time.pass 6' passes 6 hours"},
                        {"time.wrap", &TimeController::WrapTime, 0, Console::anyCount,
                         "Sets the time used by shaders and waves to 5 seconds before the wrap"}});
}

float TimeController::GetDurationOfDayInSeconds() const { return Config().hourDurationInSeconds * 24; }

bool TimeController::IsTimePassingViaMovement() const {
    const auto player = LivingPlayer();
    return player && player->Controller && player->Controller->IsMoving();
}

bool TimeController::IsTimePassingViaFishing() const {
    const auto player = LivingPlayer();
    return player && player->IsFishing;
}

// Tells whether something drives the clock, not whether it moves: freezing isn't considered here.
bool TimeController::IsTimePassing() const {
    return IsTimePassingViaMovement() || IsTimePassingViaFishing() || IsPlayerPassingTimeManually ||
           IsTimePassingForcefully();
}

// The order decides where several hold: a forced passage goes before fishing, and fishing before
// the rest. The last line may use the player without a test, because IsTimePassingViaMovement has
// just found one.
float TimeController::GetTimePassageModifier() const {
    if (IsTimePassingForcefully()) return Config().forcedTimePassageSpeedModifier;
    if (IsTimePassingViaFishing()) return Config().fishingTimePassageSpeedModifier;
    if (IsPlayerPassingTimeManually) return 1;
    return IsTimePassingViaMovement() ? Game().Player->Controller->InputMagnitude : 0;
}

Decimal TimeController::GetTimeChangeThisFrame() const {
    return Decimal(1 / GetDurationOfDayInSeconds() * engine::Time::delta * GetTimePassageModifier());
}

void TimeController::OnFrame() {
    const bool wasDaytime = IsDaytime;
    // Taken before CountDown, which may end the forced passage and with it its speed. CountDown
    // also runs while the clock is frozen.
    const Decimal change = GetTimeChangeThisFrame();
    if (IsTimePassingForcefully()) CountDown(change);
    if (!_freezeTime && change > 0) timeProxy->SetTimeAndDay(timeProxy->GetTimeAndDay() + change);
    ReadTime();
    AnnounceChanges(wasDaytime);
    LightScene();
}

void TimeController::CountDown(const Decimal& change) {
    timeRemainingToForcefullyPass -= change;
    if (timeRemainingToForcefullyPass > 0) return;
    CurrentTimePassageMode = TimePassageMode::NONE;
    Events().TriggerTimeForcefullyPassingChanged(false, "", TimePassageMode::NONE);
}

void TimeController::ReadTime() {
    _timeAndDay = timeProxy->GetTimeAndDay();
    _time = timeProxy->GetTimeOfDay();
    Day = static_cast<int>(_timeAndDay.Floor().ToInteger());
    // Dawn and dusk themselves count as night, and dawn must be the smaller number for there to be
    // any day.
    IsDaytime = Time() > dawnTime && Time() < duskTime;
}

void TimeController::AnnounceChanges(bool wasDaytime) {
    if (!GameEvents::Instance) return;
    if (IsDaytime != wasDaytime) Events().TriggerDayNightChanged();
    // Only a day later than the last announced one counts. A clock that is set back stays quiet
    // until it passes that day, and a leap from day 2 to day 5 is announced once, as 5.
    if (_lastDay >= Day) return;
    Events().TriggerDayChanged(Day);
    _lastDay = Day;
}

// Cloudiness 0.7 and darkness 0.6 make 1.3, which lights the lamps even at noon if the threshold
// is 1.2.
float TimeController::RecalculateSceneLightness() const {
    const auto& weather = Game().WeatherController;
    const float clouds = weather ? weather->Cloudiness() + weather->CloudDarkness() : 0;
    return clouds > cloudLightEnableThreshold || !IsDaytime ? 1 : 0;
}

void TimeController::LightScene() {
    SceneLightness = RecalculateSceneLightness();
    Environment::sceneLightness = SceneLightness;
    GlobalShaderValues().SetFloat("_TimeOfDay", Time());

    if (directionalLight) {
        directionalLight->transform->SetEulerAngles({lightAngleMin + Time() * 360, -90, 0});
        directionalLight->colour = sunColour.Evaluate(Time());
    }
    Environment::ambientLight = ambientLightColor.Evaluate(Time());

    // With neither a proxy nor a camera the fog keeps its old centre.
    if (playerProxy) {
        Environment::fogCentre = {playerProxy->GetPlayerPosition(), 0};
    } else if (const auto camera = Camera::Current()) {
        Environment::fogCentre = {camera->Position(), 0};
    }
}

void TimeController::ForcefullyPassTime(float hours, const std::string& reasonKey, TimePassageMode mode) {
    // Written this way round so that NaN is refused as well.
    if (!(hours > 0)) return;
    // Listeners are told before the remaining time and the mode are set, so they must go by the
    // arguments.
    Events().TriggerTimeForcefullyPassingChanged(true, reasonKey, mode);
    timeRemainingToForcefullyPass = Decimal(hours) * daysPerHour;
    CurrentTimePassageMode = mode;
    totalTimeToForcefullyPass = timeRemainingToForcefullyPass;
}

void TimeController::StopForcefullyPassingTime() {
    timeRemainingToForcefullyPass = 0;
    CurrentTimePassageMode = TimePassageMode::NONE;
    Events().TriggerTimeForcefullyPassingChanged(false, "", TimePassageMode::NONE);
}

float TimeController::GetProportionForcefullyPassedTimeRemaining() const {
    // Before the first forced passage there is nothing to divide by. Later, 1.5 of 6 hours left
    // give 0.25.
    if (totalTimeToForcefullyPass == 0) return 0;
    return (timeRemainingToForcefullyPass / totalTimeToForcefullyPass).ToFloat();
}

// Takes a part of a day, from 0 to below 1: 0.27 is 6.48 hours, so the hour is 6 and the minute,
// from 0.48 * 60 = 28.8, is 28.
std::string TimeController::GetTimeFormatted(float timeToFormat) const {
    const float hours = timeToFormat * 24;
    int hour = static_cast<int>(std::floor(hours));
    const int minute = static_cast<int>(std::floor((hours - static_cast<float>(hour)) * 60));
    const std::string minutes = ":<mspace=13>" + TwoDigits(minute) + "</mspace>";
    if (Settings().clockStyle == 1) return "<mspace=13>" + TwoDigits(hour) + "</mspace>" + minutes;

    // Chosen before the hour is changed below: 0 becomes 12 AM, 12 stays 12 PM and 13 becomes 1
    // PM.
    const char* half = hour < 12 ? " AM" : " PM";
    hour = hour % 12 == 0 ? 12 : hour % 12;
    return "<mspace=13>" + std::to_string(hour) + "</mspace>" + minutes + half;
}

void TimeController::SetTime(const ConsoleArguments& arguments) {
    const float days = arguments[0].Float();
    // Negative numbers, NaN and infinity are ignored.
    if (days >= 0 && std::isfinite(days)) timeProxy->SetTimeAndDay(Decimal(days));
}

void TimeController::PassTime(const ConsoleArguments& arguments) {
    const float hours = NumberAt(arguments, 0), speed = NumberAt(arguments, 1), hourLength = NumberAt(arguments, 2);
    // Both settings stay in the configuration after this passage has ended.
    if (speed > 0) Config().forcedTimePassageSpeedModifier = speed;
    if (hourLength > 0) Config().hourDurationInSeconds = hourLength;
    ForcefullyPassTime(hours, "feedback.pass-time-generic", TimePassageMode::OTHER);
}

void TimeController::WrapTime(const ConsoleArguments&) { Game().gameTime = 995; }

void TimeController::Describe(TypeBuilder<TimeController>& type) {
    type.Base<Component>();
    type.Fields<&TimeController::timeProxy, &TimeController::playerProxy, &TimeController::directionalLight,
                &TimeController::sunColour, &TimeController::lightAngleMin, &TimeController::cloudLightEnableThreshold,
                &TimeController::ambientLightColor, &TimeController::dawnTime, &TimeController::duskTime,
                &TimeController::IsPlayerPassingTimeManually>();
    type.Property<&TimeController::TimeAndDay>("TimeAndDay");
    type.Property<&TimeController::Time>("Time");
    // ReadTime overwrites Day and IsDaytime each frame, so a value set from elsewhere doesn't
    // last.
    type.Property<&TimeController::Day>("Day");
    type.Property<&TimeController::IsDaytime>("IsDaytime");
    type.Property<&TimeController::IsTimePassingForcefully>("IsTimePassingForcefully");
}

} // namespace murkwell
