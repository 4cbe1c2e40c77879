#pragma once

#include <string>

#include "core/prelude.h"
#include "engine/console/console.h"
#include "engine/math/decimal.h"
#include "engine/math/gradient.h"
#include "engine/objects/component.h"
#include "sea/time_passage_mode.h"

namespace engine {
class Light;
}

namespace murkwell {

class PlayerProxy;
class TimeProxy;

// The clock of the game. It goes on while the boat moves or fishes, or while hours are passed on purpose; a boat that
// lies still stops it. It also turns the sun.
class TimeController final : public Component {
public:
    static constexpr int order = -900;
    static constexpr float oneHour = 1 / 24.0f; // of a day

    bool IsDaytime = false;
    int Day = 0;              // whole days since the game began
    float SceneLightness = 0; // 1 while lamps should burn
    TimePassageMode CurrentTimePassageMode = TimePassageMode::NONE;
    bool IsPlayerPassingTimeManually = false;
    float dawnTime = 0; // of a day, from 0 to 1
    float duskTime = 0;

    float TimeAndDay() const { return _timeAndDay.ToFloat(); }
    float Time() const { return _time.ToFloat(); } // of the day: 0 is midnight, 0.5 noon

    float GetDurationOfDayInSeconds() const;
    bool IsTimePassingViaMovement() const;
    bool IsTimePassingViaFishing() const;
    bool IsTimePassingForcefully() const { return timeRemainingToForcefullyPass > 0; }
    bool IsTimePassing() const;
    float GetTimePassageModifier() const;
    Decimal GetTimeChangeThisFrame() const; // in days, also while the clock is frozen

    // Passes hours quickly, in place of those still being passed. None or fewer pass nothing.
    void ForcefullyPassTime(float hours, const std::string& reasonKey, TimePassageMode mode);
    void StopForcefullyPassingTime();
    float GetProportionForcefullyPassedTimeRemaining() const;

    float RecalculateSceneLightness() const;
    // Such as "6:30 AM", in the player's style, with digits of one width.
    std::string GetTimeFormatted(float timeToFormat) const;
    void ToggleFreezeTime(bool freeze) { _freezeTime = freeze; }
    bool IsTimeFrozen() const { return _freezeTime; }

    static void Describe(TypeBuilder<TimeController>& type);

private:
    void OnCreated() override;
    void OnFrame() override;

    void CountDown(const Decimal& change);
    void ReadTime();
    void AnnounceChanges(bool wasDaytime);
    void LightScene();

    void SetTime(const ConsoleArguments& arguments);
    void StopTime(const ConsoleArguments&) { _freezeTime = true; }
    void StartTime(const ConsoleArguments&) { _freezeTime = false; }
    void PassTime(const ConsoleArguments& arguments);
    void WrapTime(const ConsoleArguments& arguments);

    Ref<TimeProxy> timeProxy;
    Ref<PlayerProxy> playerProxy;
    Ref<Light> directionalLight;
    Gradient sunColour;
    Gradient ambientLightColor;
    float lightAngleMin = 0;
    float cloudLightEnableThreshold = 0;

    bool _freezeTime = false;
    Decimal _timeAndDay;
    Decimal _time;
    int _lastDay = 0; // the last that was announced
    Decimal timeRemainingToForcefullyPass;
    Decimal totalTimeToForcefullyPass;
};

} // namespace murkwell
