/*
 * Runs routines on a Recorder and compares the text they write with what each frame should bring.
 * Count writes its name before each wait, and its Marker tells when the coroutine's variables are
 * destroyed, whether it ran to its end or was stopped. Run steps the frames and takes the entries
 * about "count", so the names used in the tests contain that word. Two tests at the end cover a
 * routine that destroys its own object and an engine that ends while coroutines still wait.
 */
#include "engine/async/routine.h"

#include "engine/async/task.h"
#include "support/recorder.h"
#include "support/test_game.h"

using namespace engine;

namespace {

// Says when it goes out of scope.
struct Marker {
    std::string name;
    ~Marker() { Recorder::Write(name + " gone"); }
};

// Takes its arguments by value because the coroutine needs them after the caller's have gone. With
// two rounds it writes "count count count over count gone". The default of 100 rounds is more than
// a test runs through, so such a routine ends only by being stopped.
Routine Count(std::string name, Wait wait, int times = 100) {
    const Marker marker{name};
    for (int count = 0; count < times; ++count) {
        Recorder::Write(name);
        co_await wait;
    }
    Recorder::Write(name + " over");
}

// Throws after the wait, so the error arises while a frame runs and not inside StartRoutine.
Routine Fail(Wait wait) {
    co_await wait;
    throw std::runtime_error("no luck");
}

class RoutineTest : public testing::Test {
protected:
    TestEngine engine;
    Ref<Recorder> owner;

    void SetUp() override {
        Types::Add<Recorder>();
        owner = SceneObject::Make("owner")->Add<Recorder>();
        // Lets the first frame of the component pass and then empties the record, so that tests
        // start from nothing.
        engine.RunFrames(1);
        Recorder::Take();
    }
    std::string Run(int frames = 1) {
        engine.RunFrames(frames);
        return Recorder::Take("count");
    }
};

} // namespace

TEST_F(RoutineTest, RunsAtOnceUpToItsFirstWait) {
    const auto routine = owner->StartRoutine(Count("count", NextFrame(), 2));
    EXPECT_EQ(Recorder::Take(), "count ");
    EXPECT_EQ(Run(), "count ");
    EXPECT_TRUE(routine.IsRunning());
    EXPECT_EQ(Run(), "count over count gone ");
    EXPECT_FALSE(routine.IsRunning());
}

TEST_F(RoutineTest, AFrameIsNotOverInTheFrameInWhichTheWaitBegan) {
    // Each wait is begun from within a frame, and even one of zero seconds must last until the
    // next. The first Run therefore ends at "count", and the second brings the rest.
    for (const Wait& wait : {NextFrame(), Seconds(0), RealSeconds(0)}) {
        owner->reactions["Frame"] = [&] {
            owner->reactions.clear();
            owner->StartRoutine(Count("count", wait, 1));
        };
        EXPECT_EQ(Run(), "count ");
        EXPECT_EQ(Run(), "count over count gone ");
    }
}

TEST_F(RoutineTest, CanUseOneWaitAgainAndAgain) {
    owner->StartRoutine(Count("count", Seconds(0.1)));
    // At 60 frames a second, 0.1 seconds are six frames, or seven if rounding costs one. Three
    // waits fit into 21 frames either way, which makes four entries with the one at the start.
    EXPECT_EQ(Run(21), "count count count count ");
}

TEST_F(RoutineTest, EndsWithTheActivityOfItsObject) {
    RoutineHandle routine;
    // The last value says whether the routine survives the change; only disabling the component
    // leaves it running. Destroying the object has to stay last, because no owner is left after
    // it. The component is not enabled again, so the cases after the first also start their
    // routines on a disabled one.
    const std::tuple<const char*, std::function<void()>, bool> cases[] = {
        {"component disabled", [&] { owner->SetEnabled(false); }, true},
        {"one stopped", [&] { routine.Stop(); }, false},
        {"all stopped", [&] { owner->StopAllRoutines(); }, false},
        {"object deactivated", [&] { owner->object->SetActive(false); }, false},
        {"object destroyed", [&] { DestroyNow(owner->object); }, false},
    };
    for (const auto& [name, change, goesOn] : cases) {
        routine = owner->StartRoutine(Count("count", NextFrame()));
        Recorder::Take();
        change();
        // Read before a frame has run: a stopped routine is destroyed within the call that stops
        // it.
        EXPECT_EQ(Recorder::Take("count"), goesOn ? "" : "count gone ") << name;
        EXPECT_EQ(routine.IsRunning(), goesOn) << name;
        EXPECT_EQ(Run(), goesOn ? "count " : "") << name;
        if (!owner) return;
        // Ends the routine that outlived the first case, which would otherwise write into the
        // next.
        owner->StopAllRoutines();
        owner->object->SetActive(true);
    }
}

TEST_F(RoutineTest, DoesNotStartOnAnInactiveObject) {
    owner->object->SetActive(false);
    Recorder::Take();
    EXPECT_FALSE(owner->StartRoutine(Count("count", NextFrame())).IsRunning());
    // Not even the first "count" is written, nor a "gone" from the Marker, so the body was never
    // entered.
    EXPECT_EQ(Recorder::Take(), "");
}

TEST_F(RoutineTest, MaySwitchOffOrDestroyItsOwnObject) {
    const auto end = [](Ref<SceneObject> object, bool isDestroyed) -> Routine {
        const Marker marker{"count"};
        co_await NextFrame();
        // A routine that ends its own object runs on to its next wait and is destroyed there, so
        // "count goes on" is written and "count never" is not.
        isDestroyed ? DestroyNow(object) : object->SetActive(false);
        Recorder::Write("count goes on");
        co_await NextFrame();
        Recorder::Write("count never");
    };
    // Switching off comes first, since it can be undone and destroying can't.
    for (const bool isDestroyed : {false, true}) {
        owner->object->SetActive(true);
        owner->StartRoutine(end(owner->object, isDestroyed));
        EXPECT_EQ(Run(3), "count goes on count gone ");
    }
}

TEST_F(RoutineTest, MayBeStoppedByItsOwnCondition) {
    const auto stop = [this] {
        owner->object->SetActive(false);
        // The condition holds, but the routine was ended while it was being checked. If the answer
        // counted, another "count" would follow instead of "count gone".
        return true;
    };
    owner->StartRoutine(Count("count", Until(stop)));
    EXPECT_EQ(Run(), "count count gone ");
}

TEST_F(RoutineTest, WaitsForWhatItStarts) {
    const auto outer = [](Ref<Recorder> recorder) -> Routine {
        // Awaited directly, the inner routine runs as part of this one; the next is started on the
        // recorder and awaited through its handle, and the last is a task that yields a value.
        co_await Count("count inner", NextFrame(), 1);
        const auto beside = recorder->StartRoutine(Count("count beside", NextFrame(), 1));
        co_await beside;
        const auto task = []() -> Task<int> {
            co_await NextFrame();
            co_return 7;
        };
        const int value = co_await task();
        Recorder::Write("count " + std::to_string(value));
    };
    owner->StartRoutine(outer(owner));
    EXPECT_EQ(Run(10),
              "count inner count inner over count inner gone "
              "count beside count beside over count beside gone count 7 ");
}

TEST_F(RoutineTest, ItsFailureIsLoggedAndOthersGoOn) {
    const auto outer = []() -> Routine {
        try {
            // An awaited routine passes its error on to whoever awaits it. As it is caught here it
            // isn't logged, which leaves two errors for the three failures.
            co_await Fail(NextFrame());
        } catch (const std::runtime_error& error) {
            Recorder::Write(std::string("count caught ") + error.what());
        }
    };
    owner->StartRoutine(outer());
    owner->StartRoutine(Fail(NextFrame()));
    // An error thrown by the condition itself counts as a failure of the routine that waits for
    // it.
    owner->StartRoutine(Fail(Until([]() -> bool { throw std::runtime_error("no answer"); })));
    owner->StartRoutine(Count("count", NextFrame(), 1));
    EXPECT_EQ(Run(3), "count count caught no luck count over count gone ");
    const auto errors = engine.TakeErrors();
    ASSERT_EQ(errors.size(), 2u);
    EXPECT_EQ(errors[0], "[Recorder] routine of owner: no luck");
    EXPECT_TRUE(errors[1].ends_with("no answer"));
}

TEST_F(RoutineTest, ItsFailureIsLoggedEvenWhenItHasDestroyedItsObject) {
    const auto fail = [](Ref<SceneObject> object) -> Routine {
        co_await NextFrame();
        DestroyNow(object);
        throw std::runtime_error("no luck");
    };
    owner->StartRoutine(fail(owner->object));
    engine.RunFrames(1);
    // The failure is logged after the object has gone, so "(destroyed)" takes the place of its
    // name.
    EXPECT_EQ(engine.TakeErrors(), std::vector<std::string>{"[Recorder] routine of (destroyed): no luck"});
}

TEST(Shutdown, DestroysWhatStillWaits) {
    const auto wait = []() -> Task<void> {
        const Marker marker{"task"};
        co_await Until([] { return false; });
    };
    {
        TestEngine engine;
        Types::Add<Recorder>();
        SceneObject::Make("owner")->Add<Recorder>()->StartRoutine(Count("routine", NextFrame()));
        // The returned task is dropped, yet its coroutine goes on waiting until the engine ends
        // with this block. Both markers must have written by then.
        wait();
    }
    EXPECT_EQ(Recorder::Take("gone"), "routine gone task gone ");
}
