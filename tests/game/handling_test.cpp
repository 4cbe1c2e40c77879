// What the devices do in the hands of a player who changes between them.
#include "core/application_events.h"
#include "engine/canvas/event_system.h"
#include "engine/input/cursor.h"
#include "game/captain.h"
#include "input/murkwell_input_manager.h"
#include "input/murkwell_player_action.h"
#include "input/murkwell_player_action_set.h"
#include "items/item_manager.h"
#include "settings/settings_save_data.h"

using namespace murkwell;

namespace {

// The tab of the shop's own shelf, which turns independently of the tab that OpenTab tells.
const std::string shelfTab = "get /Screen/Destinations/Shipyard Panel/Slide/Tabs.TabbedPanelContainer.currentIndex";

} // namespace

TEST(Handling, TheMouseIsThereAgainAfterAController) {
    Captain captain;
    captain.BeginOrGoOn();
    captain.Press("Pad.Down");
    EXPECT_FALSE(Cursor::isVisible);
    captain("pointer 300 300");
    captain("frames 2");
    EXPECT_TRUE(Cursor::isVisible);
    // Visiting somebody afterwards shows that the mouse can be used again and isn't merely
    // visible.
    captain.Visit("Shipwright");
}

TEST(Handling, ASliderLeavesNoPromptBehind) {
    Captain captain;
    captain.BeginOrGoOn();
    captain.Pause();
    captain.Use("/Settings/Window/Tabs/Panels/Sound/Rows/View/Entries/Music/Slider");
    captain("frames 30");
    captain.Press("Escape");
    ASSERT_EQ(captain("get GameManager.IsPaused"), "false");
    // Takes the selection away from the slider, which is the moment when its prompts have to go.
    captain.Visit("Shipwright"); // which the slider loses the choice to
    MurkwellInputManager& input = Input();
    // The prompts are looked for on the layer of the settings, so that layer is made the active
    // one first.
    input.SetActiveActionLayer(ActionLayer::SYSTEM);
    for (const auto& action : input.GetActiveActionSet()->PlayerActions()) {
        EXPECT_FALSE(action->showInControlArea) << action->promptString;
    }
}

TEST(Handling, ASleeperCanBeWoken) {
    Captain captain;
    captain.BeginOrGoOn();
    // Both rounds share one game, so the second also shows that a woken sleeper can go to bed
    // again.
    for (const bool usesTouch : {false, true}) {
        captain.usesTouch = usesTouch;
        captain.GoToBed();
        captain("until 5 'Wake up'.canBeClicked");
        // Waking is the way out of bed, so the touch control for going back must stay away.
        EXPECT_EQ(captain("get " + Captain::TouchControl("Window/Back") + ".active"), "false");
        captain.Use("'Wake up'");
        captain.WaitForHarbour();
    }
    // Woken twice, he has still not slept into the next day.
    EXPECT_EQ(captain("get TimeController.Day"), "0");
}

TEST(Handling, TabKeysWorkAtOnceAndBumpersTurnWhatIsHeld) {
    Captain captain;
    captain.BeginOrGoOn();
    Game().AddFunds(500);
    captain.Visit("Shipwright");
    captain.Press("E");
    EXPECT_EQ(captain.OpenTab(), 3);
    captain.Press("Pad.Down");
    captain.Press("Pad.LeftStick.Click"); // from the storage to the shop
    // Bumpers act on the side where the selection is, so this one turns the shop's shelf and not
    // the captain's own tabs.
    captain.Press("Pad.RightBumper");
    EXPECT_EQ(captain(shelfTab), "1");
    captain.Press("Pad.South");
    ASSERT_TRUE(Grids().currentlyHeldObject);
    // With a piece in hand the same bumper turns the piece, and the open tab must stay at 3.
    captain.Press("Pad.RightBumper");
    EXPECT_EQ(captain("get GridManager.currentlyHeldObject.currentRotation"), "270");
    EXPECT_EQ(captain.OpenTab(), 3);
    captain.Press("Pad.RightStick.Click"); // with what he has bought
    captain.Press("Pad.South");
    ASSERT_FALSE(Grids().currentlyHeldObject);
    // With the hand empty again the bumper goes back to turning tabs, this time on the captain's
    // side, while the shelf stays at 1.
    captain.Press("Pad.RightBumper");
    EXPECT_EQ(captain.OpenTab(), 1);
    EXPECT_EQ(captain(shelfTab), "1");
}

TEST(Handling, AControllerIsNeverLostInTheHold) {
    Captain captain;
    captain.BeginOrGoOn();
    const GridManager& grids = Grids();
    captain.Visit("Shipwright");
    captain.Press("Pad.RightBumper"); // to the storage
    // Leaves while the selection is in the storage. The next visit opens without it, so the
    // remembered cell is gone and the controller has to find another.
    captain.Press("Pad.East");
    captain.WaitForHarbour();
    captain.Visit("Shipwright");
    captain.Press("Pad.Down");
    EXPECT_TRUE(grids.lastSelectedCell) << "the storage is no longer there";

    const auto tea = Items().AddItemById("repair-panic", &Hold(), true).As<SpatialItemInstance>();
    // The position is read from the item, because the hold chooses by itself where to put it.
    const IntVector3 place = tea->GetPosition();
    captain.PointAt(captain.HoldView(), place.x, place.y);
    captain.Press("Pad.South");
    ASSERT_TRUE(grids.currentlyHeldObject);
    captain.Press("Pad.LeftStick.Click"); // over the shop, where it can't lie
    // The piece can't be laid down here, so it must stay in hand and be neither dropped nor sold.
    captain.Press("Pad.South");
    ASSERT_TRUE(grids.currentlyHeldObject);
    captain.Press("Pad.RightStick.Click");
    captain.Press("Pad.South");
    EXPECT_FALSE(grids.currentlyHeldObject);
    EXPECT_EQ(captain.Owned("repair-panic"), 1);
    // None of these presses may have closed the yard's window by the way.
    EXPECT_TRUE(Game().UI->IsShowing(UIWindowType::SHIPYARD_COMBINED_PANEL));
}

TEST(Handling, EscapeClosesOneThingAtATime) {
    Captain captain;
    captain.BeginOrGoOn();
    captain.Pause();
    captain.game.Click("'Save and quit to menu'");
    captain.game.Click("'Cancel'");
    // Asked a second time after a cancel, so that Escape is tried on a question that has been open
    // before.
    captain.game.Click("'Save and quit to menu'");
    captain.Press("Escape");
    EXPECT_EQ(captain("get GameManager.IsPaused"), "true");
    captain.game.Click("'Display'");
    captain.game.Click("'Text speed'");
    captain("until 2 'Fast'.canBeClicked");
    captain("pointer 800 400"); // over the list and out of it again, which leaves nothing selected
    captain("frames 10");
    captain("pointer 1200 400");
    captain("frames 10");
    captain.Press("Escape");
    EXPECT_EQ(captain("get GameManager.IsPaused"), "true");
    captain.game.Refusal("get 'Fast'");
    captain.Press("Escape");
    EXPECT_EQ(captain("get GameManager.IsPaused"), "false");
}

TEST(Handling, ShortcutsAnswerTheMouseOnlyWhileTheyAreSeen) {
    Captain captain;
    captain.BeginOrGoOn();
    captain.CastOff();
    // The pointer stays over the shortcut from here on, and only Tab decides whether a click
    // reaches it.
    captain("hover /Screen/Shortcuts/Keys/Windows/Journal");
    // Serves as both the round and the answer expected: hidden shortcuts must ignore the click,
    // and shown ones must open the journal.
    for (const char* isOpen : {"false", "true"}) {
        captain.Press("Tab"); // hides them behind the cargo, and brings them back
        captain("frames 60");
        captain.Press("Mouse.Left");
        EXPECT_EQ(captain("get JournalWindow.isShowing"), isOpen);
    }
}

TEST(Handling, ButtonsLookAsThePlayerWants) {
    Captain captain;
    captain.BeginOrGoOn();
    captain.Press("Pad.Down");
    captain.Press("Pad.Right");
    // Kept to compare with later, since changing the pictures must not take the selection from a
    // player with a controller.
    const auto selected = EventSystem::Selected();
    const MurkwellInputManager& input = Input();
    const std::pair<int, const char*> looks[] = {{1, "pad-a"}, {2, "shape-cross"}, {3, "plain-a"}};
    for (const auto& [choice, picture] : looks) {
        Settings().controlIconStyle = choice;
        // Writing the setting tells nobody, so the event has to be raised for the icons to change.
        ApplicationEvents::Instance->TriggerSettingChanged(SettingType::CONTROL_ICON_STYLE);
        EXPECT_EQ(input.GetControlIconForActionWithDefault(*input.Controls->Interact).upSpriteName, picture);
        captain("frames 3");
        EXPECT_EQ(EventSystem::Selected(), selected);
    }
}

TEST(Handling, ASpotHasNoSignWhileItIsFished) {
    Captain captain;
    captain.BeginOrGoOn();
    captain.CastOff();
    captain.SailToFish();
    EXPECT_EQ(captain("get InteractPointUI.container.active"), "true");
    captain("press F 0.1");
    captain("until 3 InteractPointUI.container.active = false");
    // Escape ends the fishing, and the sign must come back without the boat having to leave the
    // spot.
    captain("press Escape 0.1");
    captain("until 5 InteractPointUI.container.active");
}
