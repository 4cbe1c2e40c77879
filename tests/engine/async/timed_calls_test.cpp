/*
 * Books calls with TimedCalls and reads from the Recorder which of them came. They follow the
 * scaled time and come even when the owner is switched off, but not once it is destroyed.
 */
#include "engine/async/timed_calls.h"

#include "support/recorder.h"
#include "support/test_game.h"

using namespace engine;

namespace {

class TimedCallsTest : public testing::Test {
protected:
    TestEngine engine;
    Ref<SceneObject> object = SceneObject::Make("bell");
    Ref<Recorder> bell;

    void SetUp() override {
        Types::Add<Recorder>();
        bell = object->Add<Recorder>();
    }
    Callback<> Ring(const std::string& sound) {
        return Callback<>(bell.Get(), [sound] { Recorder::Write(sound); });
    }
};

} // namespace

TEST_F(TimedCallsTest, ComeInScaledTimeEvenToADisabledOwner) {
    TimedCalls::Once(Ring("ding"), 0.5);
    // Due at 0.1, 0.3 and 0.5 seconds, so 0.45 seconds bring two ticks. At scale 0 nothing comes,
    // and the last 0.1 seconds bring the ding and the third tick.
    TimedCalls::Repeat(Ring("tick"), 0.1, 0.2);
    bell->SetEnabled(false);
    object->SetActive(false);
    Recorder::Take();
    engine.RunSeconds(0.45);
    EXPECT_EQ(Recorder::Take(), "tick tick ");
    Time::scale = 0;
    engine.RunSeconds(1);
    EXPECT_EQ(Recorder::Take(), "");
    Time::scale = 1;
    engine.RunSeconds(0.1);
    EXPECT_EQ(Recorder::Take(), "ding tick ");
}

TEST_F(TimedCallsTest, DieWithTheirOwner) {
    TimedCalls::Once(Ring("ding"), 0.1);
    Destroy(object);
    engine.RunSeconds(0.3);
    EXPECT_EQ(Recorder::Take("ding"), "");
}

TEST_F(TimedCallsTest, CanBeCancelledAlsoByACallOfTheSameFrame) {
    const auto ding = Ring("ding");
    // Booked first and due at the same time, so it runs before the others. Cancel goes by the
    // callback and removes both bookings of ding.
    TimedCalls::Once(Callback<>(bell.Get(), [ding] { TimedCalls::Cancel(ding); }), 0.1);
    TimedCalls::Once(ding, 0.1);
    TimedCalls::Repeat(ding, 0.1, 0.1);
    engine.RunSeconds(0.5);
    EXPECT_EQ(Recorder::Take("ding"), "");
}
