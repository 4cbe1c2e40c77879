/*
 * Opens the settings over a running game and uses them by keyboard, controller and pointer. Cases
 * follow a change from its row to Settings() and on to where it takes effect, such as the mixer or
 * the language. Whether it was saved is tested by Restart and ReachTitle, after which the value
 * must have come back. Others check what closes the window and what closes only a dialog, a list
 * or a slider inside it.
 */
#include <set>

#include "boat/player.h"
#include "core/game_manager.h"
#include "engine/async/background.h"
#include "engine/canvas/dropdown.h"
#include "engine/canvas/event_system.h"
#include "engine/canvas/slider.h"
#include "engine/localisation/localisation.h"
#include "engine/objects/scene.h"
#include "engine/reflection/stream.h"
#include "saves/save_manager.h"
#include "settings/display_dropdowns.h"
#include "settings/dropdown_setting_input.h"
#include "settings/settings_save_data.h"
#include "settings/settings_toggle.h"
#include "settings/slider_setting_input.h"
#include "sound/audio_player.h"
#include "support/drive.h"
#include "ui/popup_dialog.h"

using namespace murkwell;

namespace {

// The settings of the real game, opened over it.
class OpenSettings : public testing::Test {
protected:
    // Every case starts with the window open, because Escape is pressed here. The frames before it
    // let the game get going, and those after it let the window finish opening.
    OpenSettings() {
        game.BeginGame();
        game("pointer 1200 300");
        game("frames 120");
        Tap("Escape");
        game("frames 20");
    }

    void Tap(const std::string& control) {
        game("press " + control + " 0.05");
        game("frames 8");
    }
    void Tap(std::initializer_list<const char*> controls) {
        for (const char* control : controls) Tap(control);
    }
    // Asks whether the game is paused, not whether the window is visible. The first case checks
    // that the two agree.
    bool IsOpen() { return game("get GameManager.IsPaused") == "true"; }
    static std::string Selected() { return EventSystem::Selected() ? EventSystem::Selected()->name : ""; }
    // The second argument of FindObject includes inactive objects, so a slider can be set while
    // another tab is shown.
    static Ref<Slider> SliderOf(const std::string& row) {
        return Scenes::FindObject("/Settings/Window/Tabs/Panels/Sound/Rows/View/Entries/" + row + "/Slider", true)
            ->Get<Slider>();
    }

    Drive game;
};

} // namespace

TEST_F(OpenSettings, CloseWithTheKeyThatOpenedThem) {
    for (const bool isOpen : {true, false, true}) {
        EXPECT_EQ(IsOpen(), isOpen);
        EXPECT_EQ(Scenes::FindObject("/Settings/Window", true)->IsActive(), isOpen);
        Tap("Escape");
        game("frames 20");
    }
}

TEST_F(OpenSettings, ChangeTheLanguageAndLeadBackToTheMenu) {
    // E goes one tab on, twice. The first arrow and Return open the list of languages, and the
    // second pair picks the entry below the current one.
    Tap({"E", "E", "DownArrow", "Return", "DownArrow", "Return"});
    EXPECT_EQ(Localisation::SelectedLocale()->identifier, "de");
    EXPECT_EQ(Settings().localeId, "de");
    game.Click("QuitToMenuButton");
    Tap("Escape");
    EXPECT_TRUE(IsOpen()) << "the player has only taken back that he wants to leave";
    game.Click("QuitToMenuButton");
    // The button is looked up by its German text, so this also needs the dialog to follow the new
    // language.
    game.Click("'Bestätigen'");
    game.ReachTitle();
    game.Restart();
    game.ReachTitle();
    EXPECT_EQ(Localisation::SelectedLocale()->identifier, "de");
}

TEST_F(OpenSettings, DontLeaveAGameThatCannotBeSaved) {
    game.Click("QuitToMenuButton");
    // Background work now really runs beside the game, which lets the saving of the settings
    // overlap with the failing save below.
    Background::isInPlace = false;
    Game().SaveSettings(); // is still under way when the game's save fails
    Game().SaveManager->forceCrashDuringSave = true;
    // Answers the dialog directly, so no frames pass between the start of the settings' save and
    // the answer.
    Scenes::FindFirst<PopupDialog>()->OnButtonPressComplete(1);
    game("frames 120");
    EXPECT_TRUE(IsOpen());
    game.Click("'Confirm'"); // has been told
    EXPECT_TRUE(IsOpen());
    // Switched off again so that later saves of this game succeed. The one failure must have left
    // exactly one error.
    Game().SaveManager->forceCrashDuringSave = false;
    EXPECT_EQ(game.TakeErrors().size(), 1u);
}

TEST_F(OpenSettings, LetAControllerIntoASliderAndOutAgain) {
    Tap({"Pad.Down", "Pad.Down"});
    EXPECT_EQ(Selected(), "Music");
    Tap("Pad.Left");
    EXPECT_EQ(Settings().musicVolume, 0.8f) << "the slider is locked";
    // Both buttons must lead out of the slider, and East must not close the window as well. Each
    // round takes one step of 0.1: from 0.8 to 0.7, then to 0.6.
    for (const char* way : {"Pad.South", "Pad.East"}) {
        Tap("Pad.South");
        EXPECT_EQ(Selected(), "Slider");
        const float before = Settings().musicVolume;
        Tap("Pad.Left");
        EXPECT_NEAR(Settings().musicVolume, before - 0.1f, 0.001f);
        Tap(way);
        EXPECT_EQ(Selected(), "Music") << way;
        EXPECT_TRUE(IsOpen());
    }
    // The slider that was entered is hidden by the change of tabs. East must then close the window
    // at once and not be spent on leaving the slider.
    Tap({"Pad.South", "Q", "Q", "Pad.East"}); // the keyboard shows another tab while the controller is in the slider
    EXPECT_FALSE(IsOpen());
}

TEST_F(OpenSettings, KeepTheFocusInAnOpenListWhenTheDeviceChanges) {
    Tap({"E", "E", "DownArrow", "Return"});
    EXPECT_TRUE(Dropdown::IsAnyOpen());
    // The list was opened by keyboard. The controller has to take over inside it, so that East
    // closes the list and leaves the window open.
    Tap({"Pad.Down", "Pad.East"});
    EXPECT_FALSE(Dropdown::IsAnyOpen());
    EXPECT_TRUE(IsOpen());
}

TEST_F(OpenSettings, SetTheMixerInDecibels) {
    const std::pair<const char*, const char*> rows[] = {{"Master", "masterVolume"},
                                                        {"Music", "musicVolume"},
                                                        {"Effects", "sfxVolume"},
                                                        {"Interface", "uiVolume"},
                                                        {"Voices", "voiceVolume"}};
    // The decibels are 20 times the decimal logarithm of the volume: 0.1 gives -20 and 0.5 about
    // -6.02. Zero has no logarithm and is set to -60.
    const std::pair<float, float> volumes[] = {{0, -60}, {0.1f, -20}, {0.5f, -6.02f}, {1, 0}};
    for (const auto& [row, parameter] : rows) {
        for (const auto& [volume, decibels] : volumes) {
            SliderOf(row)->SetValue(volume);
            const auto heard = Game().AudioPlayer->AudioMixer->GetParameter(parameter);
            EXPECT_NEAR(heard.value(), decibels, 0.01f) << row;
        }
    }
}

TEST_F(OpenSettings, AllChangeWithTheirRowsAndComeBack) {
    // Writes out the whole of the settings as bytes, so a change in any stored field shows without
    // naming the field.
    const auto record = [] { return WriteStream(TypeInfoOf<SettingsSaveData>(), &Settings()); };
    std::set<const Component*> changed;
    const auto expectChange = [&](const Component& row, const auto& change) {
        // FindAll may meet a row on several pages. It is changed only the first time, as a second
        // Toggle would turn it back.
        if (!changed.insert(&row).second) return;
        const auto before = record();
        change();
        EXPECT_FALSE(record() == before) << row.object->name;
    };
    const int pages = 7;
    for (int page = 0; page < pages; ++page) {
        for (const auto& row : Scenes::FindAll<DropdownSettingInput>()) {
            Dropdown& list = *row->object->Get<Dropdown>();
            // Rows without a setting are left out, and so is the language.
            const bool isStored = row->settingType != SettingType::NONE && row->settingType != SettingType::LANGUAGE;
            const int options = static_cast<int>(list.Options().size());
            // Goes one option on and from the last back to the first: with three options 2 becomes
            // 0. A single option would lead back to itself, hence the check for more than one.
            if (isStored && options > 1 && list.IsInteractable())
                expectChange(*row, [&] { list.SetValue((list.Value() + 1) % options); });
        }
        for (const auto& row : Scenes::FindAll<SliderSettingInput>()) {
            // No slider may already stand at 0.35, or the record would stay the same and the check
            // would fail.
            expectChange(*row, [&] { row->object->GetInChildren<Slider>()->SetValue(0.35f); });
        }
        for (const auto& row : Scenes::FindAll<SettingsToggle>()) expectChange(*row, [&] { row->Toggle(); });
        Tap("E");
    }
    // Guards against loops that find hardly any rows and so would pass without testing much.
    EXPECT_GT(changed.size(), 30u);
    const auto chosen = record();
    game.Restart();
    game.ReachTitle();
    EXPECT_TRUE(record() == chosen);
}

TEST_F(OpenSettings, AreWrittenWhenTheyCloseChanged) {
    const auto written = [&] { return game("log").find("SaveSettings()") != std::string::npos; };
    written();
    // Closing without a change must not write. Below, moving the slider alone doesn't write
    // either; only closing after it does.
    Tap("Escape");
    EXPECT_FALSE(written());
    game("frames 20");
    Tap("Escape");
    SliderOf("Music")->SetValue(0.25f);
    EXPECT_FALSE(written());
    game("frames 20");
    Tap("Escape");
    EXPECT_TRUE(written());
    game.Restart();
    game.ReachTitle();
    EXPECT_EQ(Settings().musicVolume, 0.25f);
}

TEST_F(OpenSettings, AreWrittenWhenTheProgramEndsBeforeTheyClose) {
    Game().Player->IsDocked = false; // at sea nothing else is saved then
    SliderOf("Music")->SetValue(0.25f);
    // The window is still open, so the end of the program has to write the change itself.
    game.Restart();
    game.ReachTitle();
    EXPECT_EQ(Settings().musicVolume, 0.25f);
}

TEST_F(OpenSettings, CanAllBeReset) {
    SliderOf("Music")->SetValue(0.25f);
    // The last slot isn't a choice of the player's, so the reset must leave it at 3 while
    // textSpeed goes from 0 back to 1.
    Settings().lastSaveSlot = 3;
    Settings().textSpeed = 0;
    Tap({"E", "E", "E"});
    game.Click("ResetAllSettingsButton");
    game.Click("'Confirm'");
    EXPECT_EQ(SliderOf("Music")->Value(), 0.8f);
    EXPECT_EQ(Settings().musicVolume, 0.8f);
    EXPECT_EQ(Settings().textSpeed, 1);
    // The reset must reach the text in the row too, not only the stored number.
    EXPECT_EQ(Scenes::FindFirst<FrameRateDropdown>()->object->FindChild("Value")->Get<Text>()->GetText(), "60");
    EXPECT_EQ(Settings().lastSaveSlot, 3);
    EXPECT_TRUE(IsOpen());
}
