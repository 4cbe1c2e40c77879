#include "core/game_manager.h"
#include "engine/canvas/event_system.h"
#include "engine/objects/scene.h"
#include "input/murkwell_input_manager.h"
#include "settings/control_entry_ui.h"
#include "settings/settings_save_data.h"
#include "support/drive.h"

using namespace murkwell;

namespace {

// The page of the keys in the real game.
class KeysPage : public testing::Test {
protected:
    KeysPage() {
        game.ReachTitle();
        game.Click("SettingsButton");
        game.Click("Top Bar/Tabs/Keys");
        game("frames 30");
    }

    void Tap(const std::string& control) {
        game("press " + control + " 0.05");
        game("frames 12");
    }
    static Ref<ControlEntryUI> RowOf(const Shared<InputAction>& action) {
        for (const auto& row : Scenes::FindAll<ControlEntryUI>()) {
            if (row->PlayerAction == action) return row;
        }
        return {};
    }
    void ClickCell(const Shared<InputAction>& action, int column) {
        game.Click(Drive::PathTo(*RowOf(action)->controlBindingEntryUIs.at(column)->object));
        game("frames 4");
    }
    static std::string Names(const Shared<InputAction>& action) {
        std::string names;
        for (const Binding& binding : action->Bindings()) names += binding.control.ToText() + " ";
        return names;
    }

    Drive game;
    MurkwellControlBindings& controls = *GameManager::Instance->Input->Controls;
};

constexpr int keyColumn = 1;

} // namespace

TEST_F(KeysPage, TakesANewKeyAndGivesTheOldOneBack) {
    ClickCell(controls.Interact, keyColumn);
    EXPECT_TRUE(controls.IsListening());
    Tap("Escape");
    EXPECT_EQ(Names(controls.Interact), "F Pad.South ") << "Escape changes nothing";
    ClickCell(controls.Interact, keyColumn);
    Tap("G");
    EXPECT_EQ(Names(controls.Interact), "G Pad.South ");
    game.Click(Drive::PathTo(*RowOf(controls.Interact)->resetEntryUI->object));
    EXPECT_EQ(Names(controls.Interact), "F Pad.South ");

    ClickCell(controls.OpenMap, keyColumn);
    Tap("U");
    Tap("Escape");
    game("frames 30");
    game.Restart();
    game.ReachTitle();
    EXPECT_EQ(Names(GameManager::Instance->Input->Controls->OpenMap), "U Pad.Up ");
}

TEST_F(KeysPage, AsksWhenAKeyIsTaken) {
    const std::tuple<const char*, const char*, const char*> cases[] = {{"'Cancel'", "M Pad.Up ", "J Pad.Left "},
                                                                       {"'Use for both'", "J Pad.Up ", "J Pad.Left "},
                                                                       {"'Only here'", "J Pad.Up ", "Pad.Left "}};
    for (const auto& [answer, map, journal] : cases) {
        controls.OpenMap->RestoreDefaults();
        ClickCell(controls.OpenMap, keyColumn);
        Tap("J");
        game.Click(answer);
        game("frames 10");
        EXPECT_EQ(Names(controls.OpenMap), map) << answer;
        EXPECT_EQ(Names(controls.OpenJournal), journal) << answer;
    }
    game.Click("'Reset all keys'");
    EXPECT_EQ(Names(controls.OpenMap) + Names(controls.OpenJournal), "M Pad.Up J Pad.Left ");
}
