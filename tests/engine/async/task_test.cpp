/*
 * Checks how tasks carry values and errors, how WhenAll joins them and how a TaskSource answers by
 * hand. An error stays in its task until Result is called, and one that is never asked for is
 * logged. Other tests cover a component destroyed while its own task waits, and a source that goes
 * without answering.
 */
#include "engine/async/task.h"

#include "support/recorder.h"
#include "support/test_game.h"

using namespace engine;

namespace {

Task<int> Double(int number, Wait wait) {
    co_await wait;
    if (number < 0) throw std::runtime_error("negative");
    co_return 2 * number;
}

// Works on its own fields after a wait.
class Baker final : public Recorder {
public:
    // Too long for the string's internal buffer, so it lies on the heap and would be given up if
    // the component were destructed.
    std::string bread = "a loaf that is too long to lie in the string itself";

    Task<void> Bake() {
        co_await NextFrame();
        co_await NextFrame();
        // The first six characters are "a loaf", read here after the object was destroyed.
        Recorder::Write(IsAlive() ? "alive" : "gone but holding " + bread.substr(0, 6));
    }
    static void Describe(TypeBuilder<Baker>& type) { type.Base<Recorder>(); }
};

} // namespace

TEST(Task, CarriesAValueOrAnError) {
    TestEngine engine;
    const auto good = Double(21, NextFrame());
    const auto bad = Double(-1, NextFrame());
    EXPECT_FALSE(good.IsDone());
    engine.RunFrames(1);
    EXPECT_EQ(good.Result(), 42);
    EXPECT_THROW(bad.Result(), std::runtime_error);
}

TEST(Task, AnErrorThatNobodyAsksForIsLogged) {
    TestEngine engine;
    // The task is dropped at once, so nobody can ask for its error any more.
    Double(-1, NextFrame());
    engine.RunFrames(1);
    EXPECT_EQ(engine.TakeErrors(), std::vector<std::string>{"A task failed: negative"});
}

TEST(Task, WhenAllWaitsForTheLastAndThrowsTheFirstError) {
    TestEngine engine;
    const auto wait = [](int frames, std::string error) -> Task<void> {
        while (frames-- > 0) co_await NextFrame();
        if (!error.empty()) throw std::runtime_error(error);
    };
    // "second" is thrown after one frame and "first" after two, but WhenAll goes by the order of
    // the list and not by time. It is done after the third frame, when the longest wait is over.
    std::vector<Task<void>> tasks{wait(3, ""), wait(2, "first"), wait(1, "second")};
    const auto all = WhenAll(tasks);
    engine.RunFrames(2);
    EXPECT_FALSE(all.IsDone());
    engine.RunFrames(1);
    try {
        all.Result();
        ADD_FAILURE() << "no error";
    } catch (const std::runtime_error& error) {
        EXPECT_STREQ(error.what(), "first");
    }
}

TEST(Task, KeepsTheMemoryOfItsComponent) {
    TestEngine engine;
    Types::Add<Baker>();
    auto baker = SceneObject::Make("baker")->Add<Baker>();
    baker->Bake();
    Destroy(baker->object);
    engine.RunFrames(1);
    // The Ref is already empty although Bake still waits. The waiting task keeps the memory of the
    // component, not its life.
    EXPECT_FALSE(baker);
    Recorder::Take();
    engine.RunFrames(3);
    EXPECT_EQ(Recorder::Take(), "gone but holding a loaf ");
}

TEST(TaskSource, WhoWaitsForAnAnswerThatCannotComeEnds) {
    TestEngine engine;
    bool hasEnded = false;
    const auto wait = [](Task<int> answer, bool& ended) -> Task<void> {
        // The deleter sets the flag when the coroutine's variables are destroyed, which shows that
        // the waiting ended even though the code after co_await was never reached.
        const std::shared_ptr<bool> marker(&ended, [](bool* flag) { *flag = true; });
        co_await answer;
        ADD_FAILURE() << "there was no answer";
    };
    {
        TaskSource<int> source;
        wait(source.GetTask(), hasEnded);
        // Copies share one answer, so the waiting may end only when the last copy has gone; here
        // both go with the block.
        const TaskSource<int> copy = source;
    }
    EXPECT_TRUE(hasEnded);
}

TEST(TaskSource, OnlyTheFirstAnswerCounts) {
    TestEngine engine;
    TaskSource<int> source;
    std::string heard;
    const auto listen = [](Task<int> answer, std::string& told) -> Task<void> {
        told += std::to_string(co_await answer) + " ";
    };
    const auto first = listen(source.GetTask(), heard);
    const auto second = listen(source.GetTask(), heard);
    // Finish resumes both listeners before it returns, so no frame has to run. The second value
    // and the error that follow are dropped without a complaint.
    source.Finish(1);
    source.Finish(2);
    source.Fail(std::make_exception_ptr(std::runtime_error("late")));
    EXPECT_EQ(heard, "1 1 ");
}
