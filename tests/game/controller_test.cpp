// What only a controller does: one button has several tasks, and the focus is in one place.
#include "engine/canvas/event_system.h"
#include "engine/canvas/image.h"
#include "game/builder.h"
#include "ui/basic_button.h"

using namespace murkwell;
using testing::HasSubstr;
using testing::Not;

namespace {

// Plays with the buttons of a pad. Most helpers let some frames pass after they act, so that the
// next press meets a screen that has caught up.
class Pilot : public Builder {
public:
    void Run(std::initializer_list<const char*> commands) {
        for (const char* command : commands) game(std::string("console ") + command);
    }
    // Puts "Pad." before each name and presses them in the order given, so "LeftStick.Click"
    // becomes "Pad.LeftStick.Click". The order matters, as a button's task depends on where the
    // presses before it have led.
    void PressAll(std::initializer_list<const char*> controls) {
        for (const char* control : controls) Press(std::string("Pad.") + control);
    }
    // The harbour's storage takes its place.
    void OpenCargo() {
        Press("Pad.North");
        game("until 5 /Screen/Cargo Panel.SlidePanel.isShowing");
        game("frames 40");
    }
    void Visit(const std::string& name) {
        // The class must be named here; without it the method would call itself without end.
        Captain::Visit(name);
        game("frames 60");
    }
    void GoToCell(const Ref<GridUI>& grid, int x, int y) {
        // Selects the cell directly, so a test doesn't depend on how many steps lead there.
        grid->GetCellAtPos(x, y)->Select();
        game("frames 10");
    }
    bool IsHolding() { return bool(Grids().currentlyHeldObject); }
    std::string Windows() { return game("get UIController.showingWindowTypes"); }
    // Tells by its picture which button the prompt shows: the tests expect "pad-y" where North
    // closes the cargo and "pad-b" while the focus is on a catch.
    std::string ButtonOfCargo() {
        return Scenes::FindObject("/Screen/Cargo Panel/Cargo Tab/Tab/Prompt/Picture")->Get<Image>()->GetSprite()->name;
    }
};

} // namespace

TEST(Controllers, ReachTheCabinFromTheStorage) {
    Pilot pilot;
    pilot.OpenCargo();
    pilot.PressAll({"LeftBumper", "LeftStick.Click"});
    EXPECT_FALSE(Grids().currentlyHoveredObject) << "the next press would be for two";
    pilot.Press("Pad.South");
    EXPECT_THAT(pilot.Windows(), HasSubstr("MAP"));
    pilot("frames 30");
    // The way back from the map has to end on an object again, or the pad would have nothing to
    // act on.
    pilot.PressAll({"East", "RightBumper", "LeftStick.Click"});
    EXPECT_TRUE(Grids().currentlyHoveredObject);
}

TEST(Controllers, BringTheCatchOfTheNetOnBoard) {
    Pilot pilot;
    pilot.Run({"upgrade.add tier-1-net-1", "item.add net1", "item.addnet sprat 3"});
    pilot.OpenCargo();
    pilot.PressAll({"RightBumper", "North", "East"});
    // One of the three sprats goes to the storage while the boat is in the harbour. The other two
    // are taken on board at sea, which is why the counts below end at 2.
    EXPECT_EQ(Record().GetNumItemInGridById("sprat", &Record().Storage()), 1) << "it is beside the hold";
    pilot.WaitForHarbour();
    pilot.CastOff();
    pilot.OpenCargo();
    pilot.PressAll({"RightBumper", "Right", "South", "North"});
    EXPECT_EQ(pilot.Owned("sprat"), 1) << "it was in his hand already";
    // This one isn't picked up first: North takes it straight from under the focus. With it the
    // net is empty, and the same button is free to close the cargo.
    pilot.PressAll({"Right", "North"});
    EXPECT_EQ(pilot.Owned("sprat"), 2);
    EXPECT_THAT(pilot.Windows(), HasSubstr("TRAWL_NET"));
    EXPECT_EQ(pilot.ButtonOfCargo(), "pad-y") << "there is nothing more to take";
    pilot.Press("Pad.North");
    EXPECT_THAT(pilot.Windows(), Not(HasSubstr("TRAWL_NET")));
}

TEST(Controllers, LeaveTheCargoToTheKeyboard) {
    Pilot pilot;
    pilot.Run({"upgrade.add tier-1-net-1", "item.add net1", "item.addnet sprat 1"});
    pilot.CastOff();
    pilot.OpenCargo();
    pilot.Press("Pad.RightBumper"); // to the catch in the net
    // Without an object under the focus the button would be the other one, and the test would say
    // nothing about the keyboard.
    ASSERT_TRUE(Grids().currentlyHoveredObject);
    EXPECT_EQ(pilot.ButtonOfCargo(), "pad-b") << "the usual button takes the catch";
    pilot.Press("Tab");
    EXPECT_THAT(pilot.Windows(), Not(HasSubstr("TRAWL_NET")));
}

TEST(Controllers, StowWhatTheyBuy) {
    Pilot pilot;
    pilot.Run({"upgrade.add tier-1-net-1", "item.add net1", "item.addnet sprat 1"});
    pilot.Visit("Fishmonger");
    pilot.PressAll({"Down", "RightBumper"});
    // Another tab than the hold's has to be open before the purchase, or the change to tab 1 below
    // would prove nothing.
    EXPECT_EQ(pilot.OpenTab(), 2);
    const Decimal funds = Record().Funds();
    pilot.GoToCell(pilot.GridAt("/Screen/Destinations/Market Panel/Slide/Panel/Content/Grid"), 0, 0);
    pilot.Press("Pad.South");
    ASSERT_TRUE(pilot.IsHolding());
    EXPECT_LT(Record().Funds(), funds);
    EXPECT_EQ(pilot.OpenTab(), 1);
    // The same button that bought the thing now lays it down, so it must be in hand first and out
    // of it afterwards.
    pilot.Press("Pad.South");
    EXPECT_FALSE(pilot.IsHolding());
    EXPECT_EQ(pilot.Owned("ice-block-1"), 1);
}

TEST(Controllers, RepairEverythingWithoutStowingAnything) {
    Pilot pilot;
    pilot.Run({"item.add cod", "damage 4 4"});
    pilot.Visit("Shipwright");
    pilot.Press("Pad.RightStick.Click");
    // A reference to the last entry of the hold, which is the cod just added. It is used before
    // the cod leaves the hold.
    const auto& cod = Hold().spatialItems.back();
    pilot.GoToCell(pilot.HoldView(), cod->x, cod->y);
    // Held for 1.2, North repairs and must leave the cod under the focus alone. The short press
    // further down is the one that takes the cod.
    pilot("press Pad.North 1.2");
    pilot("frames 80");
    EXPECT_EQ(Record().GetNumberOfDamagedSlots(), 0);
    EXPECT_EQ(pilot.Owned("cod"), 1);
    pilot.Press("Pad.North");
    EXPECT_EQ(pilot.Owned("cod"), 0);
    pilot.PressAll({"RightTrigger", "RightTrigger"}); // into the mode for single repairs, and out of it
    // The shelf has to be the same after the mode was entered and left. Texts come back in quotes,
    // so these belong to what is expected.
    EXPECT_EQ(pilot("get /Screen/Destinations/Shipyard Panel/Slide/Tabs/Panels/Shelf/Title.Text.text"), "\"Engines\"");
}

TEST(Controllers, LeaveTheMaterialsWhereTheyAreWhenABoatIsRefused) {
    Pilot pilot;
    pilot.Run({"damage 4 4", "money.add 500"});
    auto& materials = *Record().GetGridByKey(GridKey::UPGRADE_T2_HULL);
    // The lumber goes to (0,0), (2,0), (0,1) and (2,1), two columns apart. Three pieces of scrap
    // fill (0,2) to (2,2) and the cloth takes (3,2): 4 + 3 + 1 = 8 items, the number that must
    // still be there at the end.
    for (int i = 0; i < 4; ++i) pilot.Put(materials, "lumber", i % 2 * 2, i / 2);
    for (int i = 0; i < 3; ++i) pilot.Put(materials, "scrap", i, 2);
    pilot.Put(materials, "cloth", 3, 2);
    pilot.OpenGrid("Skiff", "Hull");
    pilot.PressAll({"RightStick.Click", "LeftStick.Click", "Down", "Down", "Down", "South"});
    EXPECT_FALSE(pilot.IsHolding());
    EXPECT_EQ(materials.spatialItems.size(), 8u);
    EXPECT_FALSE(pilot.Owns("tier-2-hull"));
    EXPECT_EQ(pilot("get /Screen/Materials Panel/Slide/Content/Materials/Material/Count.Text.text"), "\"4/4\"");
}

TEST(Controllers, HoldWhatTheFullStorageRefusesOverIt) {
    Pilot pilot;
    // With no room left in the storage, North can't stow the cloth there and it stays in hand.
    pilot.Fill(Record().Storage(), "scrap");
    pilot.Put(*Record().GetGridByKey(GridKey::UPGRADE_T2_HULL), "cloth", 0, 0);
    pilot.OpenGrid("Skiff", "Hull");
    pilot.PressAll({"RightStick.Click", "LeftStick.Click", "North"});
    ASSERT_TRUE(pilot.IsHolding());
    const auto leave = Scenes::FindObject("/Screen/Materials Panel/Slide/Content/Exit")->Get<BasicButton>();
    // The exit is barred while something is in hand, and opens again once the cloth is on board.
    EXPECT_FALSE(leave->IsInteractable());
    ASSERT_TRUE(Grids().lastSelectedCell);
    EXPECT_EQ(Grids().lastSelectedCell->parentGrid->gridKey, GridKey::STORAGE);
    pilot.Press("Pad.North"); // there is room on board
    EXPECT_EQ(pilot.Owned("cloth"), 1);
    EXPECT_TRUE(leave->IsInteractable());
}

TEST(Controllers, StayOnTheBookThatTheyChoose) {
    Pilot pilot;
    pilot("console item.add book-fishing-1");
    pilot.OpenCargo();
    pilot.PressAll({"LeftBumper", "Down", "South"});
    // Choosing a book must not send the focus elsewhere, so it has to be on an entry of the list
    // still.
    EXPECT_THAT(pilot("get UIFocusObject.targetObject"), HasSubstr("Entries/Book"));
}

TEST(Controllers, StayOnWhatTheyHaveInstalled) {
    Pilot pilot;
    pilot.Visit("Shipwright");
    for (const char* control : {"Pad.LeftStick.Click", "Pad.Up", "Pad.Right"}) pilot.Press(control); // to the lamp
    // A copy, taken while the focus is on the lamp, so that the damage hits just its cell: (2, 5)
    // would give "console damage 2 5".
    const IntVector2 lamp = Grids().lastSelectedCell->Coord;
    pilot("console damage " + std::to_string(lamp.x) + " " + std::to_string(lamp.y));
    pilot.Press("Pad.RightTrigger"); // to repair it
    pilot("press Pad.North 1.2");
    pilot("frames 90");
    // Each round is the same long press, which takes the lamp out or puts it back. It works three
    // times running only if the focus stays on the lamp's cell.
    for (const bool isHeld : {true, false, true}) { // removed, installed, and removed again
        pilot("press Pad.South 2");
        pilot("frames 150");
        // The work makes time pass by force; the next press has to wait until that is over.
        pilot("until 20 TimeController.IsTimePassingForcefully = false");
        pilot("frames 20");
        EXPECT_EQ(bool(Grids().currentlyHeldObject), isHeld);
    }
}

TEST(Controllers, GoOnWithWhatLiesBelowAnItemThatTheyStore) {
    Pilot pilot;
    pilot("console item.add sprat 2");
    pilot.Visit("Shipwright");
    pilot.Press("Pad.LeftStick.Click"); // from the wares to the hold
    for (const auto& sprat : Hold().GetAllItemsOfType(ItemType::GENERAL, ItemSubtype::FISH)) {
        pilot.GoToCell(Screens().inventoryGrid, sprat->x, sprat->y);
        // The first sprat is picked up, and the second cell is reached with it still in hand, so
        // nothing is pressed there. North then stores the one in hand and South has to take the
        // one below: one is in hand and none is left on board.
        if (!pilot.IsHolding()) pilot.Press("Pad.South");
    }
    pilot.PressAll({"North", "South"});
    EXPECT_TRUE(pilot.IsHolding());
    EXPECT_EQ(pilot.Owned("sprat"), 0);
}

TEST(Controllers, ReachSaveOnEachPageOfTheSettings) {
    Pilot pilot;
    pilot.Press("Pad.Start");
    const auto pages = Scenes::FindObject("/Settings/Window/Tabs/Panels");
    // The order isn't that of the tabs, and two pages come twice, so that they are also reached
    // from other pages than the first time.
    for (const char* name : {"Sound", "Controls", "Display", "Graphics", "Keys", "Game", "Colours", "Sound", "Keys"}) {
        const auto page = pages->FindChild(name);
        // One press for each page at most, a full round. If the page never opens, the loop still
        // ends and the check below names it.
        for (auto left = pages->ChildCount(); !page->IsActive() && left > 0; --left) {
            pilot.Press("Pad.RightBumper");
            pilot("frames 40");
        }
        ASSERT_TRUE(page->IsActive()) << name;
        // Starts from the same button on each page, so that what is tested is the one step down to
        // Save.
        EventSystem::Select(Scenes::FindObject("/Settings/Window/Bar/Reset"));
        pilot.Press("Pad.Down");
        EXPECT_EQ(EventSystem::Selected()->name, "Save") << name;
    }
}
