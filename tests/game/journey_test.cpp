#include "support/drive.h"

namespace {

void PlayFromTitle(Drive& game) {
    game("until 30 /Menu");
    game("until 5 LoadingScreen.HasAnimatedLoadingScreen");
    game("pointer 200 438 click");
    game("until 20 GameManager.IsPlaying");
}

} // namespace

TEST(Journey, LeadsFromTheSplashIntoAGameAndToTheSameOneNextTime) {
    Drive game;
    PlayFromTitle(game);
    game.Restart();
    PlayFromTitle(game);
    EXPECT_EQ(game("get SaveManager.activeSaveSlot"), "0");
}
