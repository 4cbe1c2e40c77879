/*
 * Lets a Wanderer play the game's own content without a window and checks both outcomes. A sound
 * game has to pass quietly, while a boat that can't move or an error in the log has to end in a
 * runtime_error whose message names the trouble.
 */
#include "boat/player.h"
#include "boat/player_controller.h"
#include "core/game_manager.h"
#include "engine/console/log.h"
#include "engine/physics/rigid_body.h"
#include "engine/services/files.h"
#include "support/drive.h"
#include "wandering/wanderer.h"

using murkwell::GameManager;

namespace {

struct Wander : testing::Test {
    Wander() { engine::Log::isPrinted = false; }

    // Stands before wanderer, which takes its path for the game's data and so must be built later
    // and go earlier.
    engine::TemporaryFolder folder;
    LoggedErrors errors;
    wandering::Wanderer wanderer{{.contentFolder = "content", .dataFolder = folder.path, .isHeadless = true}, 1};
};

} // namespace

// tools/wander goes on for as long as one likes.
TEST_F(Wander, FindsNoFaultInAnHour) { wanderer.Play(0.05); }

TEST_F(Wander, TellsOfABoatThatNothingMoves) {
    wanderer.Play(0.01);
    // Forces don't move a kinematic body, so the boat can't get back to sea.
    murkwell::Game().Player->Controller->rigidBody->isKinematic = true;
    EXPECT_THAT([&] { wanderer.ReturnToSea(); },
                testing::ThrowsMessage<std::runtime_error>(testing::HasSubstr("back to sea")));
}

TEST_F(Wander, TellsOfErrorsInTheLog) {
    engine::Log::Error("the anchor is lost");
    EXPECT_THAT([&] { wanderer.Play(1); },
                testing::ThrowsMessage<std::runtime_error>(testing::HasSubstr("the anchor is lost")));
    // This error was meant to be logged, so it is taken out before the fixture ends.
    errors.Take();
}
