/*
 * Runs the whole game up to its title scene and steers it with written commands, as a player would
 * with keys and pointer. The tests check which theme is shown, that the music isn't disturbed, and
 * that keys reach the window or notice in front instead of the question about leaving. Commands
 * are followed by some frames where the game needs time to react.
 */
#include "core/application_events.h"
#include "core/game_manager.h"
#include "engine/audio/audio_source.h"
#include "engine/objects/scene.h"
#include "engine/services/application.h"
#include "settings/settings_save_data.h"
#include "start/title_screen_view.h"
#include "support/drive.h"

using namespace murkwell;

TEST(TitleScene, ShowsWhatThePlayerHasChosen) {
    Drive game;
    game("until 30 /Menu");
    const auto view = Scenes::FindFirst<TitleScreenView>();
    EXPECT_EQ(game("get TitleScreenView.currentTitleTheme"), "3");
    // Marks both themes so that the outcome can be told: the base game's 0.25 must turn up as the
    // fake time, and the ice, active until now, must be switched off.
    view->baseGame.Time = 0.25f;
    view->dlc2.MapData = SceneObject::Make("Ice");

    const auto settings = Game().SettingsSaveData();
    settings->hasEverTouchedTitleTheme = true;
    game("frames 60");
    ApplicationEvents::Instance->TriggerSettingChanged(SettingType::TITLE_THEME);
    EXPECT_EQ(game("get DummyTimeProxy.fakeTime"), "0.25");
    EXPECT_FALSE(view->dlc2.MapData->IsActive());

    game("frames 60");
    // The 60 frames before have moved the position on, so music that began anew would show. No
    // frame runs between the two readings, which is why they can be equal.
    const float played = view->titleAudio->PlaybackPosition();
    ApplicationEvents::Instance->TriggerSettingChanged(SettingType::UNITS);
    EXPECT_EQ(view->titleAudio->PlaybackPosition(), played) << "the music must go on";
}

TEST(TitleScene, ComesBehindAConsoleThatWasOpenedFirst) {
    Drive game;
    game("press Backquote 0.1");
    game.ReachTitle();
}

TEST(TitleScene, AsksNothingBehindTheNoticeItBeginsWith) {
    Drive game;
    game.BeginGame();
    Game().Save();
    game.Restart();
    // Text that is no save makes the next start begin with a notice. Escape must not open the
    // question about leaving behind it.
    ReplaceFile(Application::DataFolder() + "/saves/murkwell-save0.bin", "no save");
    game.Restart();
    game("until 30 'Confirm'");
    game("frames 60");
    game("press Escape 0.1");
    game("frames 20");
    EXPECT_THAT(game.Refusal("hover 'Leave Murkwell?'"), testing::HasSubstr("nothing on the screen"));
    game.TakeErrors();
}

TEST(TitleScene, LeavesWindowsToTheirOwnKeys) {
    Drive game;
    const auto press = [&game](const std::string& key) {
        game("press " + key + " 0.1");
        game("frames 60");
    };
    const auto open = [&game](const std::string& window) {
        game("until 30 '" + window + "'.canBeClicked");
        game("click '" + window + "'");
        game("frames 60");
    };
    open("Achievements");
    press("Pad.Start");
    game.Refusal("hover 'Leave Murkwell?'");
    press("Pad.East");
    // Settings are opened afresh for each key, as either of them may close the window.
    for (const char* key : {"Escape", "Pad.East"}) {
        open("Settings");
        press(key);
        game.Refusal("hover 'Reset everything'");
    }
}

TEST(TitleScene, ShowsAllWatersWithoutAGame) {
    Drive game;
    game("until 30 /Menu");
    const auto settings = Game().SettingsSaveData();
    // Set first, as the themes below are to count as the player's own choice; the test begins no
    // game, and each of the four must still be shown.
    settings->hasEverTouchedTitleTheme = true;
    for (const int theme : {0, 1, 2, 3}) {
        settings->titleTheme = theme;
        ApplicationEvents::Instance->TriggerSettingChanged(SettingType::TITLE_THEME);
        game("frames 60");
        EXPECT_EQ(game("get TitleScreenView.currentTitleTheme"), std::to_string(theme));
    }
}
