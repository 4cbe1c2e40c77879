/*
 * Follows sign-in from the silent attempt at the start to the player's own press of the button.
 * Listeners record what they are told, and frames run after each step because the attempts finish
 * later than the calls that begin them.
 */
#include "engine/services/game_services.h"
#include "platform/sign_in_manager.h"
#include "support/test_game.h"

using namespace engine;
using murkwell::SignInManager;

TEST(SigningIn, AsksThePlayerOnlyAfterASilentAttemptThatFailed) {
    TestEngine engine;
    std::vector<bool> told;
    const auto listener = MakeShared<SignInManager>();
    EXPECT_FALSE(SignInManager::IsSignedIn());
    // The listener counts notices as well as their values, so a repeated one would show.
    SignInManager::OnSignInChanged.Add(listener.Get(), [&](bool isSignedIn) { told.push_back(isSignedIn); });

    listener->Init();
    engine.RunFrames(5);
    EXPECT_THAT(told, testing::ElementsAre(false));
    listener->Init();
    engine.RunFrames(5);
    EXPECT_EQ(told.size(), 1u) << "the set-up happens once";

    listener->OnSignInPressed();
    engine.RunFrames(5);
    EXPECT_THAT(told, testing::ElementsAre(false, true));
    EXPECT_TRUE(SignInManager::IsSignedIn());

    listener->OnSignOutPressed();
    engine.RunFrames(5);
    EXPECT_TRUE(SignInManager::IsSignedIn()) << "there is no way out";
    EXPECT_EQ(told.size(), 2u);
}

TEST(SigningIn, TellsNobodyOfAnAttemptThatFails) {
    TestEngine engine;
    const auto manager = MakeShared<SignInManager>();
    bool wasTold = false;
    SignInManager::OnSignInChanged.Add(manager.Get(), [&](bool) { wasTold = true; });
    GameServices::Instance()->troubles[GameServices::Operation::SIGN_IN] = {{.status = ServiceStatus::FAILED}};
    // The result is kept because the failure is stored in it and thrown again by Result. Unlike a
    // silent attempt that ends with no, which is told as false, an error reaches no listener.
    const auto starting = manager->Init();
    engine.RunFrames(5);
    EXPECT_THROW(starting.Result(), std::runtime_error);
    EXPECT_FALSE(wasTold);
}
