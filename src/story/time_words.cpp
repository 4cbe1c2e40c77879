/*
 * Lets dialogue scripts read the clock, let time pass, and measure how long ago a remembered
 * moment was. The time of day is a share of a day, which oneHour turns into hours. A marker holds
 * day and time in one number whose whole part is the day. The words that pass time are routines
 * that end when the clock has caught up.
 */
#include <cmath>
#include <limits>

#include "core/managers.h"
#include "engine/async/waits.h"
#include "saves/save_data.h"
#include "sea/time_controller.h"
#include "story/dialogue_words.h"
#include "story/murkwell_dialogue_runner.h"

// Words for the clock, and for moments that a talk remembers.
namespace murkwell {
namespace {

constexpr float tolerance = 0.0001f;                   // in hours: full hours have no exact share of a day
// As the largest int it passes a test for "at least so many hours ago". A script that must tell
// the two apart asks GetTemporalMarkerExists.
constexpr int never = std::numeric_limits<int>::max(); // since a moment that was not remembered

// Without the tolerance, seven o'clock stored as 6.99999 would count as 6. The remainder turns a
// 24 that the tolerance can produce just before midnight into 0.
int HourOfDay() { return static_cast<int>(std::floor(Clock().Time() / TimeController::oneHour + tolerance)) % 24; }

Routine Pass(float hours, std::string reasonKey) {
    Clock().ForcefullyPassTime(hours, reasonKey, TimePassageMode::OTHER);
    co_await Until([] { return !Clock().IsTimePassingForcefully(); });
}
Routine PassTime(int hours, std::string reasonKey) { return Pass(static_cast<float>(hours), std::move(reasonKey)); }

Routine PassTimeUntil(int wantedHour, std::string reasonKey) {
    const float now = Clock().Time() / TimeController::oneHour;
    const float wanted = static_cast<float>(wantedHour);
    // Without this, a wanted hour that rounding puts just behind the present one would cost a
    // whole day.
    const bool isNow = std::abs(wanted - now) < tolerance;
    // An hour that is still ahead is reached today, another one tomorrow: from 6 to 22 takes 16
    // hours, from 22 to 6 takes 6 + 24 - 22 = 8.
    return Pass(isNow ? 0 : wanted > now ? wanted - now : wanted + 24 - now, std::move(reasonKey));
}

Routine WaitFor(float seconds) { co_await Seconds(seconds); }

} // namespace

void MurkwellDialogueRunner::SetTemporalMarker(const std::string& id, bool replace) {
    Record().RecordTemporalMarker(id, Clock().TimeAndDay(), replace);
}

int MurkwellDialogueRunner::GetHoursSinceTemporalMarker(const std::string& id) const {
    const auto marker = Record().GetTemporalMarkerById(id);
    // The difference is in days, so 3.75 to 4.25 gives 12 hours. It is rounded to the nearest
    // hour, not down.
    return marker ? static_cast<int>(std::nearbyint((Clock().TimeAndDay() - marker->timeAndDay) * 24)) : never;
}

int MurkwellDialogueRunner::GetDaysSinceTemporalMarker(const std::string& id) const {
    const auto marker = Record().GetTemporalMarkerById(id);
    // Counts changes of the date, not spans of 24 hours: a marker at 3.9 is one day old as soon as
    // day 4 begins.
    return marker ? Clock().Day - static_cast<int>(std::floor(marker->timeAndDay)) : never;
}

void AddTimeWords(MurkwellDialogueRunner& runner) {
    const auto function = [&runner](const char* name, auto answer) { runner.AddFunction(name, &runner, answer); };
    const auto command = [&runner](const char* name, auto act) { runner.AddCommand(name, &runner, act); };
    using Text = std::string;

    function("GetNumDaysPassed", [] { return Clock().Day; });
    // Whole division makes four periods of six hours: 0 from midnight, 1 from 6, 2 from 12 and 3
    // from 18.
    function("GetDayPeriod", [] { return HourOfDay() / 6; });
    function("GetHour", &HourOfDay);
    function("GetTemporalMarkerExists", [](const Text& id) { return bool(Record().GetTemporalMarkerById(id)); });
    function("GetHoursSinceTemporalMarker", &MurkwellDialogueRunner::GetHoursSinceTemporalMarker);
    function("GetDaysSinceTemporalMarker", &MurkwellDialogueRunner::GetDaysSinceTemporalMarker);
    command("SetTemporalMarker", &MurkwellDialogueRunner::SetTemporalMarker);
    command("RemoveTemporalMarker", [](const Text& id) { Record().RemoveTemporalMarker(id); });
    command("PassTime", &PassTime);
    command("PassTimeUntil", &PassTimeUntil);
    command("wait", &WaitFor);
    command("ToggleFreezeTime", [](bool freeze) { Clock().ToggleFreezeTime(freeze); });
}

} // namespace murkwell
