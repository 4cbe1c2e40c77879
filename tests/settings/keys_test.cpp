/*
 * Rebinds keys in the running game through clicks, taps and key presses, and reads the outcome
 * from the bindings of the input actions. A click on a cell makes the controls listen, and the
 * next control is bound unless it cancels or something else ends the listening. Cells are found by
 * their action and scrolled into view first. Bindings are compared as text, so their order counts
 * too.
 */
#include "core/game_manager.h"
#include "driving/path.h"
#include "engine/canvas/scroll_view.h"
#include "engine/objects/scene.h"
#include "input/murkwell_input_manager.h"
#include "settings/control_entry_ui.h"
#include "support/drive.h"
#include "ui/basic_button_wrapper.h"
#include "ui/dialog_manager.h"

using namespace murkwell;

namespace {

// The page of the keys in the real game.
class KeysPage : public testing::Test {
protected:
    KeysPage() {
        game.ReachTitle();
        game.Click("/Menu/Buttons/Settings");
        game("frames 30");
        game.Click("/Settings/Window/Tabs/Top Bar/Tabs/Keys");
        game("frames 30");
    }

    void Tap(const std::string& control) {
        game("press " + control + " 0.05");
        game("frames 12");
    }
    // Gives an empty Ref when no row belongs to the action. ClickCell doesn't check for that, so
    // it may be used only for actions that the page lists.
    static Ref<ControlEntryUI> RowOf(const Shared<InputAction>& action) {
        for (const auto& row : Scenes::FindAll<ControlEntryUI>()) {
            if (row->PlayerAction == action) return row;
        }
        return {};
    }
    // The part has to lie inside a ScrollView. The frames after scrolling let it come to rest
    // before its place is clicked.
    void Click(const Ref<SceneObject>& part) {
        part->GetInParents<ScrollView>()->BringIntoView(static_cast<RectTransform&>(*part->transform));
        game("frames 4");
        game.Click(driving::PathTo(*part));
        game("frames 4");
    }
    void ClickCell(const Shared<InputAction>& action, int column) {
        Click(RowOf(action)->controlBindingEntryUIs.at(column)->object);
    }
    // A space follows each name, the last one too, which is why the expected texts end with one.
    static std::string Names(const Shared<InputAction>& action) {
        std::string names;
        for (const Binding& binding : action->Bindings()) names += binding.control.ToText() + " ";
        return names;
    }

    static MurkwellControlBindings& Controls() { return *Input().Controls; }

    Drive game;
};

// The cells of a row are counted from 0. The first one takes the controller's buttons, as the last
// case here shows.
constexpr int keyColumn = 1;

} // namespace

TEST_F(KeysPage, TakesANewKeyAndGivesTheOldOneBack) {
    ClickCell(Controls().Interact, keyColumn);
    EXPECT_TRUE(Controls().IsListening());
    Tap("Escape");
    EXPECT_EQ(Names(Controls().Interact), "F Pad.South ") << "Escape changes nothing";
    ClickCell(Controls().Interact, keyColumn);
    Tap("G");
    EXPECT_EQ(Names(Controls().Interact), "G Pad.South ");
    Click(RowOf(Controls().Interact)->resetEntryUI->object);
    EXPECT_EQ(Names(Controls().Interact), "F Pad.South ");

    ClickCell(Controls().OpenMap, keyColumn);
    Tap("U");
    // The page is still open here, so the new key has to last without anybody closing the
    // settings.
    game.Restart(); // he leaves from here
    game.ReachTitle();
    Tap("W"); // fingers have the usual keys
    EXPECT_EQ(Names(Controls().OpenMap), "U Pad.Up ");
}

TEST_F(KeysPage, LetsActionsShareAKey) {
    ClickCell(Controls().OpenMap, keyColumn);
    // OpenJournal already has J. It must keep it, so that both actions name J afterwards.
    Tap("J");
    EXPECT_EQ(Names(Controls().OpenMap) + Names(Controls().OpenJournal), "J Pad.Up J Pad.Left ");
    game.Click("'Reset all keys'");
    EXPECT_EQ(Names(Controls().OpenMap), "M Pad.Up ");
}

TEST_F(KeysPage, CanTakeKeysAwayAndObeysFingers) {
    game("pointer 5 5");
    ClickCell(Controls().MoveForward, keyColumn);
    // Escape drops the choice as in the first case. The right button that follows isn't bound but
    // takes the old key away, so only the controller's binding is left.
    Tap("Escape");
    Tap("Mouse.Right");
    EXPECT_EQ(Names(Controls().MoveForward), "Pad.LeftStick.Up ");

    const auto cell = RowOf(Controls().MoveForward)->controlBindingEntryUIs.at(keyColumn)->object;
    game("tap " + driving::PathTo(*cell));
    EXPECT_TRUE(Controls().IsListening());
    for (const char* move : {"down", "up"}) {
        game(std::string("touch 1 734 150 ") + move); // above "Reset all keys"
        game("frames 6");
    }
    EXPECT_FALSE(Controls().IsListening()) << "a finger has nothing to bind";
    EXPECT_EQ(Names(Controls().MoveForward), "Pad.LeftStick.Up ");

    ClickCell(Controls().MoveForward, keyColumn);
    // If the controls went on listening, the key that answers the question would become the new
    // binding.
    Game().DialogManager->ShowDialog({.text = "popup.confirm-quit"}, {});
    EXPECT_FALSE(Controls().IsListening()) << "a question hears the keys";
}

// A finger starts the listening, but the pointer moves and a key ends it. The case has no
// expectation of its own: it rests on the taps at the end, which must still reach the tabs.
TEST_F(KeysPage, LeavesTheMenuToFingersOnceAnotherDeviceHasBroughtTheKey) {
    game.Tap(driving::PathTo(*RowOf(Controls().MoveForward)->controlBindingEntryUIs.at(keyColumn)->object));
    game("pointer 900 300");
    game("frames 4");
    Tap("G");
    for (const char* tab : {"'Sound'", "'Display'", "'Keys'"}) game.Tap(tab);
}

TEST_F(KeysPage, TakesNoKeyAwayFromTheButtonsBelow) {
    Tap("Pad.Down");
    // Takes the last row found for the lowest, which holds as long as FindAll returns the rows in
    // the order of the page.
    const auto lowest = Scenes::FindAll<ControlEntryUI>().back();
    const auto cell = lowest->controlBindingEntryUIs.front()->ButtonWrapper()->button;
    const std::string before = Names(lowest->PlayerAction);
    cell->Select();
    // Down leaves the cell, so the next button goes to what is below and must not change the
    // binding. The second half presses the same button with the cell selected and sees a change,
    // which proves that the button can be bound at all.
    Tap("Pad.Down");
    Tap("Pad.North");
    EXPECT_EQ(Names(lowest->PlayerAction), before);
    cell->Select();
    game("frames 2");
    Tap("Pad.North");
    EXPECT_NE(Names(lowest->PlayerAction), before);
}
