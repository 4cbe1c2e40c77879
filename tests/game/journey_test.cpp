/*
 * Follows the player's ways through the whole program: from the title into a game, through pause,
 * shops and the loss of the boat, and back to the menu or out of the program. `Drive` serves where
 * menus are the matter, and `Captain`, with its own `game`, where somebody has to sail or visit
 * places. Several tests make loading or saving fail by a console switch, check that the player is
 * neither stuck nor thrown out, and turn the switch off before trying again. Restarting within a
 * test shows what was really saved.
 */
#include "boat/boat_model_proxy.h"
#include "boat/player.h"
#include "core/game_manager.h"
#include "core/time_helper.h"
#include "engine/objects/scene.h"
#include "engine/objects/scene_object.h"
#include "engine/services/application.h"
#include "engine/text/text.h"
#include "game/captain.h"
#include "saves/save_data.h"
#include "start/scene_loader.h"

using namespace murkwell;

namespace {

// Returns only when the game is paused, so the tests can click in the pause menu straight away.
void PlayAndPause(Drive& game) {
    game.BeginGame();
    game("frames 3");
    game("press Escape 0.1");
    game("until 1 GameManager.IsPaused");
}

} // namespace

TEST(Journey, LeadsFromTheSplashIntoAGameAndToTheSameOneNextTime) {
    // There is no expectation here: the test rests on `BeginGame` getting through both times.
    Drive game;
    game.BeginGame();
    game.Restart();
    game.BeginGame();
}

TEST(Journey, BeginsAnotherGameInAnEmptySlotAndGoesOnWithIt) {
    Drive game;
    game.BeginGame();
    game.Restart();
    game.ReachTitle();
    game.Click("/Menu/Buttons/Load");
    game.Click("/Menu/Save Slots/Window/Box/Slot 3/Select");
    game("until 20 GameManager.IsPlaying");
    // The slots are counted from 0, so the one labelled 3 is number 2. After the restart the game
    // has to go on with that slot, not with the first.
    EXPECT_EQ(game("get SaveManager.activeSaveSlot"), "2");
    game.Restart();
    game.BeginGame();
    EXPECT_EQ(game("get SaveManager.activeSaveSlot"), "2");
}

TEST(Journey, RollsTheCreditsUntilThePlayerSkipsThem) {
    Drive game;
    game.ReachTitle();
    game.Click("'Credits'");
    game("until 2 CreditsController");
    game("frames 700");
    game("until 1 'Skip (hold)'");
    // The button asks for a hold, so the key stays down for 1.1 seconds.
    game("press Escape 1.1");
    game.ReachTitle();
    // The query has to be refused with the controller's name, which shows that the credits are
    // gone and not just hidden.
    EXPECT_THAT(game.Refusal("get CreditsController.speedPxPerSecond"), testing::HasSubstr("CreditsController"));
    game.BeginGame();
}

TEST(Journey, LeadsBackToTheTitleWhenTheGameCannotBeLoaded) {
    Drive game;
    game.BeginGame();
    game.Restart();
    game.ReachTitle();
    game("console func.loadbad 1");
    game.Click("'Continue'");
    game("until 20 /Dialogs/Dialog");
    // The failure must be reported as an error as well as shown in the dialog.
    EXPECT_FALSE(game.TakeErrors().empty());
    game("until 5 LoadingScreen.HasAnimatedLoadingScreen");
    EXPECT_EQ(game("get GameManager.IsPlaying"), "false");
    // Must be off again before the game is begun once more, or that would fail too.
    game("console func.loadbad 0");
    game.Click("'Confirm'");
    EXPECT_EQ(game("get MurkwellInputManager.activeActionLayer"), "\"SYSTEM\"") << "no window is open";
    game.BeginGame();
}

TEST(Journey, CanBePaused) {
    Drive game;
    PlayAndPause(game);
    EXPECT_EQ(game("get GameManager.IsPaused"), "true");
}

TEST(Journey, EndsWithoutAWordAtADockAndWithAQuestionAtSea) {
    Captain captain;
    captain.BeginOrGoOn();
    captain.CastOff();
    captain("close");
    EXPECT_EQ(captain("get GameManager.IsPaused"), "true");
    captain.game.Click("'Cancel'");
    EXPECT_EQ(captain("get GameManager.IsPaused"), "false");
    captain("close");
    captain("until 1 'Confirm'.canBeClicked");
    // The click ends the game before it can answer, so the end is read from the refusal.
    EXPECT_EQ(captain.game.Refusal("click 'Confirm'"), "the game has ended");

    captain.game.Restart();
    captain.BeginOrGoOn();
    // He hasn't cast off this time, so closing quits at once and no question is answered.
    captain("close");
    EXPECT_TRUE(engine::Application::IsQuitting());
}

TEST(Journey, TellsInThePauseWhenItWasSaved) {
    Drive game;
    PlayAndPause(game);
    const auto label = Scenes::FindObject("/Settings/Window/Bar/Last Saved")->Get<Text>();
    // Emptied first, so that the text read below can only come from the save that follows.
    label->SetText("");
    game.Click("SaveButton");
    const auto saved = Record().lastSavedTime;
    EXPECT_EQ(label->GetText(), "Last saved at " + TimeHelper::FormattedTimeString(saved));
    game("console func.savecrash 1");
    game.Click("SaveButton");
    EXPECT_EQ(label->GetText(), "The game could not be saved");
    EXPECT_FALSE(game.TakeErrors().empty());
    game("console func.savecrash 0");
}

TEST(Journey, StaysInAGameThatCannotBeSaved) {
    Drive game;
    PlayAndPause(game);
    game("console func.savecrash 1");
    game.Click("'Save and quit to menu'");
    game.Click("'Confirm'");
    game("frames 5");
    EXPECT_FALSE(game.TakeErrors().empty());
    // A failed save must not lead to the menu, for the progress since the last one would be lost.
    EXPECT_EQ(game("get GameManager.IsPlaying"), "true");

    game("console func.savecrash 0");
    game.Click("'Confirm'"); // has read why
    game.Click("'Save and quit to menu'");
    game.Click("'Confirm'");
    game("until 20 /Menu");
}

TEST(Journey, AsksWhoeverClosesAGameThatCannotBeSaved) {
    Drive game;
    game.BeginGame();
    // Gives the game something that isn't saved yet, so that the comparison of funds at the end
    // means something.
    game("console money.add 7");
    game("console func.savecrash 1");
    game("close");
    game.Click("'Cancel'");
    EXPECT_FALSE(game.TakeErrors().empty());
    EXPECT_EQ(game("get GameManager.IsPlaying"), "true");

    game("console func.savecrash 0");
    const Decimal funds = Record().Funds();
    // This close quits without a question, and the funds read after the restart show that it saved
    // on the way.
    game("close");
    EXPECT_TRUE(engine::Application::IsQuitting());
    game.Restart();
    game.BeginGame();
    EXPECT_EQ(Record().Funds(), funds);
}

TEST(Journey, LetsTheCatchRotOnAllDays) {
    Drive game;
    game.BeginGame();
    game("console item.add cod");
    const auto& hold = Hold();
    const auto fish = hold.GetAllItemsOfType<FishItemInstance>(ItemType::GENERAL, ItemSubtype::FISH).at(0);
    game("console time.pass 54");
    game("until 60 TimeController.Day = 2"); // on which aberrations enter the sea
    game("frames 130");
    // Measured only once day 2 has begun, so the loss seen afterwards belongs to that day.
    const float freshness = fish->freshness;
    game("frames 300");
    EXPECT_LT(fish->freshness, freshness);
}

TEST(Journey, LeadsBackToTheTitleWhateverFailsOnTheWay) {
    Drive game;
    game.BeginGame();
    GameManager& manager = Game();
    manager.Loader->ReloadTitle();
    game("frames 60");
    EXPECT_EQ(game("get LoadingScreen.HasAnimatedLoadingScreen"), "true") << "there is no title to reload";

    // One handler that throws must not keep the game from reaching the title, and its error has to
    // turn up exactly once.
    manager.OnGameEnded.Add(&manager, [] { throw std::runtime_error("I won't let you go"); });
    manager.Loader->LoadTitleFromGame();
    game.ReachTitle();
    EXPECT_EQ(game.TakeErrors().size(), 1u);
}

TEST(Journey, GoesOnFromTheLastSaveOnceTheBoatIsLost) {
    Captain captain;
    captain.BeginOrGoOn();
    Game().Save();
    const Decimal saved = Record().Funds();
    // Earned after the save, so these 50 have to be gone whenever the save is loaded.
    Game().AddFunds(50);
    // The second round loses the boat in a game that was itself loaded after a loss.
    for (int loss = 0; loss < 2; ++loss) {
        captain("console player.die");
        captain.game.Click("'Load last save'");
        captain("until 20 GameManager.IsPlaying");
        captain.WaitForHarbour();
        EXPECT_EQ(Record().Funds(), saved);
        // A visit to a shop shows that the harbour really works again and isn't only on the
        // screen.
        captain.Visit("Fishmonger");
        captain.Leave();
    }
    captain("console player.die");
    captain.game.Click("'Return to menu'");
    captain.BeginOrGoOn();
    captain.Visit("Shipwright");
}

TEST(Journey, ShowsHowTheBoatIsLost) {
    Captain captain;
    // The first entry spells out its pair, which gives the type that the bare braces after it take
    // on.
    for (const auto& [isSwallowed, keyInThatFrame] : {std::pair(false, "M"), {true, "J"}, {false, "Escape"}}) {
        captain.BeginOrGoOn();
        Player& player = *Game().Player;
        // A boat whose model is hidden counts as swallowed, so the other ending has to be shown
        // and the model must not sink.
        if (isSwallowed) player.ToggleBoatModel(false);
        captain(std::string("press ") + keyInThatFrame + " 0.1");
        captain("frames 1");
        // Each of the three keys pauses the game, so the loss has to play out although it begins
        // during a pause.
        EXPECT_TRUE(Game().IsPaused);
        captain("console player.die");
        captain("frames 420");
        EXPECT_EQ(player.object->FindChild("Swallowed")->IsActive(), isSwallowed);
        EXPECT_EQ(player.object->FindChild("Sinking")->IsActive(), !isSwallowed);
        EXPECT_EQ(player.BoatModelProxy->Position().y < -5, !isSwallowed);
        captain.game.Click("'Return to menu'");
    }
}

TEST(Journey, LeadsToTheMenuAndBackAsOftenAsThePlayerLikes) {
    Captain captain;
    captain.BeginOrGoOn();
    captain("console boat.color 1 6");
    // The same property is read on the player's hull and on the boat behind the menu, so the two
    // colours can be compared.
    const std::string hullPaint = ".MeshRenderer.materials[0].vectors._Hull_Color";
    const std::string painted = captain("get /Player/Boat/Skiff/Hull" + hullPaint);
    for (const char* way : {"'Save and quit to menu'", "'Quit to menu'", "'Save and quit to menu'"}) {
        // Compared as a string, since two literals would be compared by address. Leaving without
        // saving is tried at sea, the other two times at the dock.
        if (way == std::string("'Quit to menu'")) captain.CastOff();
        captain.Pause();
        captain.game.Click(way);
        // Cancels once before going through with it, so the button has to work again after a
        // change of mind.
        captain.game.Click("'Cancel'");
        captain.game.Click(way);
        captain.game.Click("'Confirm'");
        captain("until 20 /Menu");
        EXPECT_NE(captain("get /View/Boat" + hullPaint), painted) << "that is another boat";
        captain.BeginOrGoOn();
        captain.Visit("Fishmonger");
        captain.Leave();
    }
}

TEST(Journey, LeadsOutOfTheShopsOnScreensOfAllShapes) {
    Captain captain;
    captain.BeginOrGoOn();
    // Wide, 4:3 and square: the way back has to be within reach on each.
    for (const char* shape : {"2400 1080", "800 600", "1080 1080"}) {
        captain(std::string("resize ") + shape);
        captain.Visit("Fishmonger");
        captain.Use("'Back to the harbour'");
        captain.WaitForHarbour();
    }
}

TEST(Journey, LeadsIntoTheShopsAndOutOfThemWithEveryDevice) {
    Captain captain;
    captain.BeginOrGoOn();
    for (const char* way : {"press Escape 0.1", "press Pad.East 0.1", "click 'Back to the harbour'",
                            "tap /Touch Controls/Controls/Window/Back"}) {
        // Set before the visit, so that the way in uses the same kind of device as the way out.
        captain.usesTouch = std::string_view(way).starts_with("tap");
        for (const char* place : {"Fishmonger", "Shipwright", "Storage"}) {
            // Names the place and the way in failures that arise inside the helpers, which
            // couldn't be told apart otherwise.
            SCOPED_TRACE(std::string(place) + ", " + way);
            captain.Visit(place);
            captain(way);
            captain.WaitForHarbour();
        }
    }
}

TEST(Journey, LeadsThroughTalksByTouch) {
    Captain captain;
    // Set before the game begins, so that the start is played by touch as well.
    captain.usesTouch = true;
    captain.BeginOrGoOn();
    captain.AskForWork();
    captain.Visit("Fishmonger");
    captain.Use(captain.WayBack());
    captain.WaitForHarbour();
}
