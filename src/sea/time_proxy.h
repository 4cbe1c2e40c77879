#pragma once

#include "core/prelude.h"
#include "engine/math/decimal.h"
#include "engine/objects/component.h"

namespace murkwell {

// Where the clock reads and keeps the game's time: a number of days, with the time of day after the point.
class TimeProxy : public Component {
public:
    virtual Decimal GetTimeAndDay() = 0;
    virtual void SetTimeAndDay(const Decimal& timeAndDay) = 0;
    virtual Decimal GetTimeOfDay() { return GetTimeAndDay() % 1; } // in which the world is shown

    static void Describe(TypeBuilder<TimeProxy>& type);
};

// The time of the game that is being played.
class SaveDataTimeProxy final : public TimeProxy {
public:
    float stagedTime = -1; // of day, for scenes that need another light; below 0 the game's own is shown

    Decimal GetTimeAndDay() override;
    void SetTimeAndDay(const Decimal& timeAndDay) override;
    Decimal GetTimeOfDay() override;

    static void Describe(TypeBuilder<SaveDataTimeProxy>& type);

private:
    Decimal _backupTimeAndDay = Decimal(0.5f);
};

// A time that stands still, for scenes without a game.
class DummyTimeProxy final : public TimeProxy {
public:
    float fakeTime = 0;

    Decimal GetTimeAndDay() override { return Decimal(fakeTime); }
    void SetTimeAndDay(const Decimal&) override {}

    static void Describe(TypeBuilder<DummyTimeProxy>& type);
};

} // namespace murkwell
