#include "core/game_manager.h"
#include "core/time_helper.h"
#include "engine/objects/scene.h"
#include "engine/text/text.h"
#include "saves/save_data.h"
#include "start/scene_loader.h"
#include "support/drive.h"

using namespace murkwell;

namespace {

void ReachTitle(Drive& game) {
    game("until 30 /Menu");
    game("until 5 LoadingScreen.HasAnimatedLoadingScreen");
}

void Play(Drive& game) {
    game("pointer 200 438 click");
    game("until 20 GameManager.IsPlaying");
}

void PlayAndPause(Drive& game) {
    ReachTitle(game);
    Play(game);
    game("frames 3");
    game("press Escape 0.1");
    game("frames 3");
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

TEST(Journey, BeginsAnotherGameInAnEmptySlotAndGoesOnWithIt) {
    Drive game;
    ReachTitle(game);
    Play(game);
    game.Restart();
    ReachTitle(game);
    game("pointer 200 382 click"); // the list of games
    game("frames 30");
    game("pointer 876 282 click"); // its third
    game("until 20 GameManager.IsPlaying");
    EXPECT_EQ(game("get SaveManager.activeSaveSlot"), "2");
    game.Restart();
    ReachTitle(game);
    Play(game);
    EXPECT_EQ(game("get SaveManager.activeSaveSlot"), "2");
}

TEST(Journey, RollsTheCreditsUntilThePlayerSkipsThem) {
    Drive game;
    ReachTitle(game);
    game("pointer 200 326 click");
    game("until 2 CreditsController");
    game("frames 700");
    game("press Escape 1.1");
    game("frames 70");
    EXPECT_THAT(game.Refusal("get CreditsController.speedPxPerSecond"), testing::HasSubstr("CreditsController"));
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
    PlayAndPause(game);
    EXPECT_EQ(game("get GameManager.IsPaused"), "true");
}

TEST(Journey, TellsInThePauseWhenItWasSaved) {
    Drive game;
    PlayAndPause(game);
    const auto label = Scenes::FindObject("/Settings/Window/Last Saved")->Get<Text>();
    label->SetText("");
    GameManager::Instance->Save();
    const auto saved = GameManager::Instance->SaveData()->lastSavedTime;
    EXPECT_EQ(label->GetText(), "Last saved at " + TimeHelper::FormattedTimeString(saved));
}

TEST(Journey, LeadsBackToTheTitleWhateverFailsOnTheWay) {
    Drive game;
    ReachTitle(game);
    Play(game);
    GameManager& manager = *GameManager::Instance;
    manager.Loader->ReloadTitle();
    game("frames 60");
    EXPECT_EQ(game("get LoadingScreen.HasAnimatedLoadingScreen"), "true") << "there is no title to reload";

    manager.OnGameEnded.Add(&manager, [] { throw std::runtime_error("I won't let you go"); });
    manager.Loader->LoadTitleFromGame();
    game("until 20 /Menu");
    EXPECT_EQ(game.TakeErrors().size(), 1u);
}

TEST(Journey, GoesOnFromTheLastSaveOnceTheBoatIsLost) {
    Drive game;
    ReachTitle(game);
    Play(game);
    const Decimal saved = GameManager::Instance->SaveData()->Funds();
    GameManager::Instance->AddFunds(50);
    game("console player.die");
    game("frames 90");
    EXPECT_EQ(game("get GameManager.IsPlaying"), "false");
    game("pointer 772 314 click"); // loads the last save
    game("until 20 GameManager.IsPlaying");
    EXPECT_EQ(GameManager::Instance->SaveData()->Funds(), saved);

    game("console player.die");
    game("frames 90");
    game("pointer 508 314 click"); // back to the menu
    game("until 20 /Menu");
}
