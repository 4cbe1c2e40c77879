/*
 * Checks that background jobs run one after the other while frames go on, and that their results
 * and errors reach the tasks that Run returns. Both tests turn isInPlace off, since jobs otherwise
 * need not leave the calling thread.
 */
#include "engine/async/background.h"

#include <future>

#include "support/test_game.h"

using namespace engine;

TEST(Background, DoesOneAfterTheOtherWhileFramesGoOn) {
    TestEngine engine;
    Background::isInPlace = false;
    std::promise<void> mayGoOn;
    std::string done;
    const auto first = Background::Run([&] {
        // Keeps the first job unfinished across a frame; run in place, it would wait forever for
        // the set_value below.
        mayGoOn.get_future().wait();
        done += "first ";
    });
    const auto second = Background::Run([&] {
        done += "second";
        throw std::runtime_error("the disk is full");
    });
    engine.RunFrames(1);
    EXPECT_FALSE(first.IsDone());
    mayGoOn.set_value();
    Background::Finish();
    EXPECT_TRUE(first.IsDone());
    EXPECT_THROW(second.Result(), std::runtime_error);
    EXPECT_EQ(done, "first second");
}

TEST(Background, IsWaitedForUntilItIsEnough) {
    TestEngine engine;
    Background::isInPlace = false;
    const auto first = Background::Run([] {});
    const auto second = Background::Run([] {});
    Background::FinishUntil([&] { return first.IsDone(); });
    EXPECT_FALSE(second.IsDone());
    Background::Finish();
}
