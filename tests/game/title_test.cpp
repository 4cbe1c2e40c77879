/*
 * Tests the title screen through a Drive that has already reached it, a fresh one for each test.
 * They cover the user's name on a console, the picture themes, the focus after a pad press and the
 * room for texts in the offered languages.
 */
#include "core/application_events.h"
#include "core/game_manager.h"
#include "engine/canvas/event_system.h"
#include "engine/localisation/localisation.h"
#include "engine/objects/scene.h"
#include "engine/text/text.h"
#include "platform/console_manager.h"
#include "saves/save_manager.h"
#include "settings/settings_save_data.h"
#include "start/title_controller.h"
#include "support/drive.h"
#include "ui/popup_window.h"

using namespace murkwell;

namespace {

// Stands in for a console with two users. It starts with Ben and a switch makes it Ada, so the
// name on screen tells whether the switch took place. Its tasks finish without awaiting anything.
class TwoUsers final : public IConsoleManagementStrategy {
public:
    Task<void> InitConsole() override { co_return; }
    Task<void> LoginUser() override { co_return; }
    std::string GetUserName() const override { return user; }
    void UpdateConsole() override {}
    Task<bool> SwitchUser() override {
        user = "Ada";
        co_return true;
    }

private:
    std::string user = "Ben";
};

class Title : public testing::Test {
protected:
    Title() { game.ReachTitle(); }
    Drive game;
};

} // namespace

TEST_F(Title, ShowsWhoPlaysOnAConsole) {
    Game().ConsoleManager->CurrentConsole = MakeShared<TwoUsers>();
    const auto title = Scenes::FindFirst<TitleController>();
    title->SwitchUserGameCore();
    title->SetupUserSwitch();
    game("frames 3");
    const auto name = Scenes::FindObject("/Menu/User");
    ASSERT_TRUE(name && name->IsActive());
    EXPECT_EQ(name->Get<Text>()->GetText(), "Ada");
}

// Each of its pictures is a piece of the world, whose errors would fail this.
TEST_F(Title, StandsForAWhileBeforeTheFirstGame) {
    SettingsSaveData& settings = Settings();
    settings.hasEverTouchedTitleTheme = true;
    // The loop counts in the live settings themselves, so the theme is already changed when the
    // event announces it. Themes 0 to 3 get 600 frames apiece.
    for (settings.titleTheme = 0; settings.titleTheme < 4; ++settings.titleTheme) {
        ApplicationEvents::Instance->TriggerSettingChanged(SettingType::TITLE_THEME);
        game("frames 600");
    }
}

TEST_F(Title, KeepsItsFocusBesideTheWayToSignIn) {
    game("press Pad.Down 0.1");
    game("frames 10");
    EventSystem::Select(Scenes::FindObject("/Menu/Buttons/Sign In"));
    game("press Pad.South 0.1");
    game("frames 20");
    // An ASSERT, because the next line reads through the selection and would fail badly on an
    // empty one.
    ASSERT_TRUE(EventSystem::Selected());
    EXPECT_EQ(EventSystem::Selected()->name, "Credits");
}

TEST_F(Title, HasRoomForItsTextsInEveryLanguage) {
    Game().SaveManager->CreateSaveData(0);
    Game().SaveManager->LoadAllIntoMemory();
    // The popup is opened so that its texts can be measured along with the menu's.
    Scenes::FindFirst<PopupWindow>()->Show();
    for (const auto& locale : Localisation::Locales()) {
        Localisation::Select(locale);
        game("frames 30");
        for (const auto& text : Scenes::FindAll<Text>()) {
            const Rect& room = text->Rectangle().Rect();
            // The height the text wants at its present width may pass the room by 1 at most: a
            // room 40 high takes 41. A line cut short with an ellipsis fails too, even where the
            // height fits.
            EXPECT_LE(text->PreferredHeight(room.width), room.height + 1) << text->object->Path();
            for (const TextLine& line : text->Layout().Lines()) EXPECT_FALSE(line.hasEllipsis) << text->GetText();
        }
    }
}
