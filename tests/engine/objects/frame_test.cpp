/*
 * Fixes the order of work within a frame by letting each participant write its name into the
 * shared log of Recorder and comparing the whole text. Taking the log also empties it, so tests
 * take it once before the part they measure. Further tests cover fixed steps, scaled time and a
 * callback that throws.
 */
#include "engine/objects/frame.h"

#include <algorithm>

#include "engine/async/timed_calls.h"
#include "engine/tweens/tween.h"
#include "support/recorder.h"
#include "support/test_game.h"

using namespace engine;

namespace {

class FrameTest : public testing::Test {
protected:
    TestEngine engine;
    Ref<Recorder> recorder;

    void SetUp() override {
        Types::Add<Recorder>();
        recorder = SceneObject::Make("a")->Add<Recorder>();
    }
    // Each entry in the log ends with a space, so spaces count entries.
    static auto Count(const std::string& calls) { return std::ranges::count(calls, ' '); }
};

// Takes its parameters by value, since the coroutine goes on after the caller's temporaries are
// gone.
Routine WriteAfter(std::string name, Wait wait) {
    co_await wait;
    Recorder::Write(name);
}

} // namespace

TEST_F(FrameTest, PhasesFollowEachOther) {
    // Gets the first frame over, so that its one-time calls stay out of the expected text.
    engine.RunFrames(1);
    recorder->reactions["Frame"] = [&] { Destroy(recorder); };
    // Never gets to write: the recorder that runs it is destroyed before this routine would go on.
    recorder->StartRoutine(WriteAfter("end", EndOfFrame()));
    recorder->StartRoutine(WriteAfter("routine", NextFrame()));
    recorder->StartRoutine(WriteAfter("step", NextFixedStep()));
    TweenBetween(*recorder, 0.0f, 1, 1, [](float) { Recorder::Write("tween"); });
    TimedCalls::Once(Callback<>(recorder.Get(), [] { Recorder::Write("timed"); }), 0);
    Recorder::Take();
    // Exactly one fixed step long. The work was started in another order than it is written, so
    // the order comes from the phases.
    Frame::Run(0.02);
    EXPECT_EQ(Recorder::Take(), "a.FixedStep step a.Frame routine timed tween a.LateFrame a.Disabled a.Destroyed ");
}

TEST_F(FrameTest, ServicesRunInTheOrderOfTheirPhases) {
    using enum FramePhase;
    Frame::Add(LAYOUT, [] { Recorder::Write("layout"); });
    Frame::Add(DRAWING, [] { Recorder::Write("drawing"); });
    Frame::Add(VIRTUAL_CAMERAS, [] { Recorder::Write("cameras"); });
    Frame::Add(TIMELINES, [] { Recorder::Write("timelines"); });
    Frame::Add(ANIMATORS, [] { Recorder::Write("animators"); });
    Frame::Add(CONTACTS, [] { Recorder::Write("contacts"); });
    Frame::Add(PHYSICS, [] { Recorder::Write("physics"); });
    Frame::Add(POINTER_EVENTS, [] { Recorder::Write("pointers"); });
    Frame::Add(LOADS, [] { Recorder::Write("loads"); });
    Frame::Add(DEVICES, [] { Recorder::Write("devices"); });
    // Asking for destruction in Frame still leaves LateFrame to run; Disabled and Destroyed follow
    // it, before layout and drawing.
    recorder->reactions["Frame"] = [&] { Destroy(recorder); };
    Recorder::Take();
    engine.RunFrames(1);
    EXPECT_EQ(Recorder::Take(),
              "devices loads pointers a.FirstFrame a.FixedStep physics contacts a.Frame animators timelines cameras "
              "a.LateFrame a.Disabled a.Destroyed layout drawing ");
}

TEST_F(FrameTest, FixedStepsKeepTheirPace) {
    engine.RunSeconds(1);
    Recorder::Take();
    engine.RunSeconds(2);
    EXPECT_NEAR(Count(Recorder::Take("FixedStep")), 100, 1);
    recorder->reactions["FixedStep"] = [] { EXPECT_EQ(Time::delta, Time::fixedDelta); };
    Frame::Run(30);
    // The 30 seconds are cut to 0.1, which holds five steps of 0.02, and one more may be due from
    // time left over before.
    EXPECT_LE(Count(Recorder::Take("FixedStep")), 6) << "a long frame is cut short";
    EXPECT_FLOAT_EQ(Time::delta, 0.1f);
}

TEST_F(FrameTest, APauseStopsScaledTimeOnly) {
    engine.RunFrames(1);
    recorder->StartRoutine(WriteAfter("scaled", Seconds(0.5)));
    recorder->StartRoutine(WriteAfter("real", RealSeconds(0.5)));
    Time::scale = 0;
    const double then = Time::now;
    Recorder::Take();
    engine.RunSeconds(1);
    EXPECT_EQ(Time::now, then);
    const std::string calls = Recorder::Take();
    EXPECT_EQ(calls.find("FixedStep"), calls.npos);
    EXPECT_EQ(calls.find("scaled"), calls.npos);
    EXPECT_NE(calls.find("real"), calls.npos);
    EXPECT_NE(calls.find("a.LateFrame"), calls.npos);
    Time::scale = 2;
    // At double speed 0.3 seconds count as 0.6, enough for the wait of 0.5 that made no progress
    // during the pause.
    engine.RunSeconds(0.3);
    EXPECT_EQ(Recorder::Take("scaled"), "scaled ");
}

TEST_F(FrameTest, AFailingServiceDoesNotEndTheFrame) {
    Scenes::unloaded.Add(recorder.Get(), [](const std::string&) { throw std::runtime_error("no luck"); });
    Scenes::Unload(Scenes::Make("sea"));
    Recorder::Take();
    // The handler's exception must cost neither the rest of this frame nor more than one reported
    // error.
    engine.RunFrames(1);
    EXPECT_EQ(Recorder::Take("LateFrame"), "a.LateFrame ");
    EXPECT_EQ(engine.TakeErrors().size(), 1u);
}
