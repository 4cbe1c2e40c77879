#include "support/drive.h"

namespace {

void ReachTitle(Drive& game) {
    game("until 30 /Menu");
    game("until 5 LoadingScreen.HasAnimatedLoadingScreen");
}

void Play(Drive& game) {
    game("pointer 200 438 click");
    game("until 20 GameManager.IsPlaying");
}

} // namespace

TEST(Journey, LeadsFromTheSplashIntoAGameAndToTheSameOneNextTime) {
    Drive game;
    ReachTitle(game);
    Play(game);
    game.Restart();
    ReachTitle(game);
    Play(game);
}

TEST(Journey, LeadsBackToTheTitleWhenTheGameCannotBeLoaded) {
    Drive game;
    ReachTitle(game);
    Play(game);
    game.Restart();
    ReachTitle(game);
    game("console func.loadbad 1");
    game("pointer 200 438 click");
    game("until 20 /Dialogs/Dialog");
    EXPECT_FALSE(game.TakeErrors().empty());
    game("until 5 LoadingScreen.HasAnimatedLoadingScreen");
    EXPECT_EQ(game("get GameManager.IsPlaying"), "false");
    game("console func.loadbad 0");
    game("pointer 640 315 click"); // confirms
    game("frames 20");
    Play(game);
}

TEST(Journey, CanBePaused) {
    Drive game;
    ReachTitle(game);
    Play(game);
    game("frames 3");
    game("press Escape 0.1");
    game("frames 3");
    EXPECT_EQ(game("get GameManager.IsPaused"), "true");
}
