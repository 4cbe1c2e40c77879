/*
 * Checks how the clock moves, jumps, announces itself and is written. The fixture sets round
 * speeds and records two events, so tests can compare both the time reached and the calls made on
 * the way. Time is counted in days: the whole part is the day and the fraction the hour, so 1.5 is
 * noon of day 1. Tests that need a clean record make a new Watch, since the recorded events pile
 * up for as long as one lives.
 */
#include "engine/console/console.h"
#include "support/sailing.h"

using namespace murkwell;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// A day of 240 seconds: an hour takes 10.
class Watch : public Sailing {
public:
    Watch() {
        // Two seconds at full speed are 0.2 hours. The factors below multiply that: 20 for forced
        // passing gives 4 hours, and 3 for fishing gives 0.6.
        Config().hourDurationInSeconds = 10;
        Config().forcedTimePassageSpeedModifier = 20;
        Config().fishingTimePassageSpeedModifier = 3;
        Events().OnTimeForcefullyPassingChanged.Add(
            this, [this](bool isPassing, std::string, TimePassageMode) { passages.push_back(isPassing); });
        Events().OnDayChanged.Add(this, [this](int day) { days.push_back(day); });
    }

    // Goes through the console command, then runs a frame so that day, light and events can follow
    // the new time.
    void Set(const char* time) {
        Console::Run(std::string("time.set ") + time);
        engine.RunFrames(1);
    }
    // The clock counts in days, hence the factor 24. The difference includes the day, so running
    // past midnight does no harm.
    float HoursIn(double seconds) {
        const float before = Clock().TimeAndDay();
        engine.RunSeconds(seconds);
        return (Clock().TimeAndDay() - before) * 24;
    }

    std::vector<bool> passages;
    std::vector<int> days;
};

} // namespace

TEST(Clock, GoesAsFastAsTheBoatIsBusy) {
    struct Case {
        const char* name;
        std::function<void(Watch&)> prepare;
        float hours; // in two seconds
    };
    // With the boat still, time stands. Otherwise it goes with the throttle, so half ahead gives
    // half of 0.2. Sleep replaces the fishing speed and isn't multiplied with it: 4 hours, not 12.
    // The last two rows push the boat as well, to show that the stop and the loss win over it.
    const Case cases[] = {
        {"the boat lies still", [](Watch&) {}, 0},
        {"full ahead", [](Watch& watch) { watch.Push(0, 1); }, 0.2f},
        {"half ahead", [](Watch& watch) { watch.Push(0, 0.5f); }, 0.1f},
        {"fishing", [](Watch& watch) { watch.Boat().IsFishing = true; }, 0.6f},
        {"asleep while a line is out",
         [](Watch& watch) {
             watch.Boat().IsFishing = true;
             Clock().ForcefullyPassTime(8, "", TimePassageMode::SLEEP);
         },
         4},
        {"stopped", [](Watch& watch) { watch.Push(0, 1), Console::Run("time.stop"); }, 0},
        {"lost", [](Watch& watch) { watch.Push(0, 1), watch.Boat().IsAlive = false; }, 0},
    };
    for (const auto& [name, prepare, hours] : cases) {
        // A new game for each row, so that no throttle, fishing or stopped clock carries over.
        Watch watch;
        prepare(watch);
        watch.engine.RunFrames(3);
        EXPECT_NEAR(watch.HoursIn(2), hours, 0.03f) << name;
    }
}

TEST(Clock, CanBeSetWhileItGoes) {
    Watch watch;
    watch.Push(0, 1);
    watch.engine.RunFrames(3);
    // The boat is under way, so the clock moves on a little in the frame after the jump. The
    // tolerance allows for that.
    watch.Set("0.9");
    EXPECT_NEAR(Clock().Time(), 0.9f, 0.001f);
}

TEST(Clock, PassesHoursOnPurpose) {
    // Forced time goes 2 hours a second, so 6 hours take 3 seconds: half remains after 1.5, and
    // after 3.1 it is over. With the clock frozen the passage still runs its course and ends, but
    // the time doesn't move. Otherwise it gains 0.25 of a day.
    for (const bool isFrozen : {false, true}) {
        Watch watch;
        Clock().ToggleFreezeTime(isFrozen);
        const float before = Clock().TimeAndDay();
        Clock().ForcefullyPassTime(6, "rest", TimePassageMode::SLEEP);
        watch.engine.RunSeconds(1.5);
        EXPECT_NEAR(Clock().GetProportionForcefullyPassedTimeRemaining(), 0.5f, 0.02f);
        EXPECT_EQ(Clock().CurrentTimePassageMode, TimePassageMode::SLEEP);
        watch.engine.RunSeconds(1.6);
        EXPECT_FALSE(Clock().IsTimePassing());
        EXPECT_EQ(Clock().CurrentTimePassageMode, TimePassageMode::NONE);
        EXPECT_THAT(watch.passages, ElementsAre(true, false));
        EXPECT_NEAR(Clock().TimeAndDay() - before, isFrozen ? 0 : 0.25f, 0.005f);
    }
    Watch watch;
    // Passing no time at all must not announce a beginning, as listeners would then wait for an
    // end.
    Clock().ForcefullyPassTime(0, "", TimePassageMode::OTHER);
    EXPECT_THAT(watch.passages, IsEmpty()) << "nothing would ever end it";
    Clock().ForcefullyPassTime(9, "", TimePassageMode::SLEEP);
    // Stopping early sends the same closing call as running out, so every beginning heard here is
    // paired with an end.
    Clock().StopForcefullyPassingTime();
    EXPECT_FALSE(Clock().IsTimePassing());
    EXPECT_THAT(watch.passages, ElementsAre(true, false));
}

TEST(Clock, AnnouncesEachDayOnce) {
    Watch watch;
    // 3.9 is still day 3, and neither the step back to 1.5 nor the return to 3.2 is announced.
    // Only 3 and 4 are heard, once each.
    for (const char* time : {"3.3", "3.9", "1.5", "3.2", "4.1"}) watch.Set(time);
    EXPECT_THAT(watch.days, ElementsAre(3, 4));
    EXPECT_EQ(Clock().Day, 4);
    // A negative time is turned down and the clock keeps 4.1. Taking the errors clears what the
    // command may have reported, so it isn't held against the test.
    watch.Set("-1");
    watch.engine.TakeErrors();
    EXPECT_NEAR(Clock().TimeAndDay(), 4.1f, 1e-4f);
}

TEST(Clock, LightsLampsBetweenDuskAndDawn) {
    Watch watch;
    // Both limits belong to the night: 0.25 and 0.75 are still dark, and 0.26 and 0.74 are day.
    for (const auto& [time, isDay] :
         {std::pair{"1.25", false}, {"1.26", true}, {"1.5", true}, {"1.74", true}, {"1.75", false}, {"1.9", false}}) {
        watch.Set(time);
        EXPECT_EQ(Clock().IsDaytime, isDay) << time;
        EXPECT_EQ(Clock().SceneLightness, isDay ? 0 : 1) << time;
    }
}

TEST(Clock, IsWrittenInThePlayersStyle) {
    Watch watch;
    struct Case {
        float time;
        const char* in12Hours;
        const char* in24Hours;
    };
    // Minutes are cut off, not rounded. 0.999 of 1440 minutes is 1438.56, shown as 23:58, and
    // 0.9999 is 1439.86, shown as 23:59 and not as the next midnight.
    for (const auto& [time, in12Hours, in24Hours] : {Case{0, "12:00 AM", "00:00"},
                                                     {0.25f, "6:00 AM", "06:00"},
                                                     {0.5f, "12:00 PM", "12:00"},
                                                     {0.999f, "11:58 PM", "23:58"},
                                                     {0.9999f, "11:59 PM", "23:59"}}) {
        for (const int style : {0, 1}) {
            Settings().clockStyle = style;
            std::string text = Clock().GetTimeFormatted(time);
            // The formatted text carries layout tags, which may occur several times. They are
            // taken out so that just the characters of the time are compared.
            for (const std::string tag : {"<mspace=13>", "</mspace>"}) {
                for (auto at = text.find(tag); at != text.npos; at = text.find(tag)) text.erase(at, tag.size());
            }
            EXPECT_EQ(text, style == 0 ? in12Hours : in24Hours);
        }
    }
}
