/*
 * Plays the cargo hold as a player would, with keys, clicks, pad presses and console commands, and
 * compares the recorded layout with what the play should have left behind. `Stower` adds to
 * `Captain` a way to open the cargo and to print a grid as strings, so that one expectation can
 * cover a whole layout. Each test begins its own game and stays at the dock or casts off first,
 * for equipment obeys other rules at sea. Items travel from a grid to the hand and back, and while
 * in the hand they are missing from the grid's list.
 */
#include <string>
#include <vector>

#include "game/captain.h"
#include "hold/grid_ui.h"
#include "ui/notifications_ui.h"
#include "ui/ui_controller.h"

using namespace murkwell;
using testing::ElementsAre;
using testing::IsSupersetOf;
using testing::UnorderedElementsAre;

namespace {

// Stows his cargo.
class Stower : public Captain {
public:
    Ref<GridUI> Storage() { return Game().UI->storageGrid; }

    // Lets 60 frames pass so that the cargo is open before the caller points at a cell. It checks
    // nothing itself, so a hold that stayed shut shows up only in what the test does next.
    void OpenCargo() {
        game("press Tab 0.1");
        game("frames 60");
    }

    // "eel 1 2 90": each item with its cell and how it is turned.
    std::vector<std::string> Stowed(const SerializableGrid& grid) {
        // The strings follow the order of `spatialItems`, which says nothing about cells, so the
        // layouts are compared without regard to order.
        std::vector<std::string> items;
        for (const auto& item : grid.spatialItems) {
            items.push_back(item->id + " " + std::to_string(item->x) + " " + std::to_string(item->y) + " " +
                            std::to_string(item->z));
        }
        return items;
    }
    // Gives a snapshot: the strings stay as they are when the grid changes, so a test may keep
    // them and compare later.
    std::vector<std::string> InHold() { return Stowed(Hold()); }
    std::vector<std::string> InStorage() { return Stowed(Record().Storage()); }
};

} // namespace

TEST(Hold, KeepsEveryItemInItsCellFromOneGameToTheNext) {
    Stower captain;
    captain.BeginOrGoOn();
    captain("console item.add cod");
    captain("console item.add shore-crab");
    captain.OpenCargo();
    // The clicks below aim at these very cells, so the test stops here if the items lie elsewhere.
    ASSERT_THAT(captain.InHold(), IsSupersetOf({"repair-boat 1 1 0", "cod 4 0 270", "shore-crab 1 0 0"}));

    captain.ClickOn(captain.HoldView(), 4, 0);
    captain.Press("Mouse.Right"); // turns the cod
    // One turn takes the cod from 270 to 180. It ends as "cod 2 4 180" although the pointer is on
    // 1 4, so the recorded cell need not be the one pointed at.
    captain.ClickOn(captain.HoldView(), 1, 4);
    captain.ClickOn(captain.HoldView(), 1, 0);
    captain.ClickOn(captain.HoldView(), 1, 1); // leaves the crab there, and takes the kit
    captain.ClickOn(captain.Storage(), 3, 4);
    captain.PointAt(captain.Storage(), 2, 0);
    // The lumber ends at 4 0 270, where the cod lay at first, so the cod has to be moved before
    // this.
    captain.Press("Mouse.Middle"); // brings the lumber on board
    captain.PointAt(captain.HoldView(), 1, 1);
    // The pad lifts the crab at 1 1, goes two cells to the right and sets it down, hence
    // "shore-crab 3 1 0" below.
    for (const char* control : {"Pad.South", "Pad.Right", "Pad.Right", "Pad.South"}) captain.Press(control);
    captain.Leave();

    // This slot is mended at the shipwright's, while the later damage at 0 3 is left alone, so
    // exactly one damaged slot has to outlast the restart.
    captain("console damage 4 4");
    EXPECT_EQ(Record().GetNumberOfDamagedSlots(), 1);
    captain.Visit("Shipwright");
    captain.Press("T");
    captain.ClickOn(captain.HoldView(), 4, 4);
    EXPECT_EQ(Record().GetNumberOfDamagedSlots(), 0);
    captain.Leave();
    captain("console damage 0 3");

    captain.CastOff(); // which saves the game
    captain.game.Restart();
    captain.BeginOrGoOn();
    EXPECT_THAT(captain.InHold(), UnorderedElementsAre("light1 2 0 0", "rod1 5 2 0", "engine1 2 5 0", "cod 2 4 180",
                                                       "lumber 4 0 270", "shore-crab 3 1 0"));
    EXPECT_THAT(captain.InStorage(), UnorderedElementsAre("pot1 0 0 0", "repair-boat 3 4 0"));
    EXPECT_EQ(Record().GetNumberOfDamagedSlots(), 1);
}

TEST(Hold, KeepsTheCursorOutOfItsCutCorners) {
    Stower captain;
    captain.BeginOrGoOn();
    captain.CastOff();
    captain.Press("Pad.North"); // opens the cargo
    captain("frames 60");
    for (const char* way : {"Up", "Up", "Up", "Up", "Up", "Up", "Left", "Left", "Left", "Left", "Up", "Left"}) {
        // The cursor is checked after each of the twelve steps, so even a brief stop on a hidden
        // cell fails. A missing cell ends the test at once, because the next line dereferences it.
        captain.Press(std::string("Pad.") + way);
        const auto cell = Grids().lastSelectedCell;
        ASSERT_TRUE(cell);
        EXPECT_FALSE(cell->GridCellData()->IsHidden) << cell->object->name;
    }
}

// Nobody could install it again there.
TEST(Hold, KeepsEquipmentInPlaceAtSea) {
    Stower captain;
    captain.BeginOrGoOn();
    captain.CastOff();
    for (const auto& item : Hold().GetAllItemsOfType(ItemType::EQUIPMENT)) {
        EXPECT_FALSE(item->GetItemData<SpatialItemData>()->GetCanBeMoved()) << item->id;
    }
    captain.OpenCargo();
    const auto place = captain.HoldView()->GetCellAtPos(2, 6); // for an engine
    EXPECT_NE(place->hitImage->GetSprite(), place->regularSprite) << "it takes nothing else";
}

TEST(Hold, LosesEquipmentOverboardOnlyByALongHold) {
    Stower captain;
    captain.BeginOrGoOn();
    captain("console quest.complete smokehouse_supper");
    captain("console item.add cod");
    captain.CastOff();
    captain.OpenCargo();
    // Looks the item up by its id at each call, so the same lamp can be tried twice, and reports
    // whether none is owned any more.
    const auto throwAway = [&captain](const std::string& id, const char* seconds) {
        for (const auto& item : Hold().spatialItems) {
            if (item->id == id) captain.PointAt(captain.HoldView(), item->x, item->y);
        }
        captain("press Z " + std::string(seconds));
        captain("frames 150");
        return captain.Owned(id) == 0;
    };
    EXPECT_TRUE(throwAway("cod", "1"));
    // The lamp stays after 1.8 seconds and goes after 2.2, so the time needed lies between them,
    // while one second is enough for a cod.
    EXPECT_FALSE(throwAway("light1", "1.8"));
    EXPECT_TRUE(throwAway("light1", "2.2"));
}

TEST(Hold, LetsGoOfEquipmentThatFitsNowhere) {
    Stower captain;
    captain.BeginOrGoOn();
    captain("console item.add pot1");
    captain("console item.add sprat 60");
    // Works on what is already in the hand, unlike the helper of the test above, and reports
    // whether the hand is empty afterwards.
    const auto throwAway = [&captain](const Ref<GridUI>& grid, int x, int y) {
        captain.PointAt(grid, x, y);
        captain("press Z 2.2");
        captain("frames 150");
        return !Grids().currentlyHeldObject;
    };
    captain.Visit("Storage");
    captain.ClickOn(captain.Storage(), 0, 0);
    EXPECT_FALSE(throwAway(captain.Storage(), 4, 4)) << "the other pot still fits there";
    captain.ClickOn(captain.Storage(), 4, 4);
    captain.Leave();

    captain.CastOff();
    captain.OpenCargo();
    captain.ClickOn(captain.HoldView(), 3, 1);
    EXPECT_FALSE(throwAway(captain.HoldView(), 2, 2)) << "nobody knows yet what he needs";
    // Damages the cell from which the pot was just taken, so that it cannot go back there either.
    captain("console damage 3 1");
    EXPECT_TRUE(throwAway(captain.HoldView(), 3, 2)) << "a leak has taken its place";
}

TEST(Hold, LetsEquipmentGoBackFromTheHandWithOnePress) {
    Stower captain;
    captain.BeginOrGoOn();
    captain("console item.addstore engine2");
    captain.OpenCargo();
    captain.ClickOn(captain.Storage(), 4, 0);
    for (const bool isBack : {false, true}) { // the first press means the hold, where one installs it by hand
        captain.Press("Mouse.Middle");
        // The store begins with a pot and lumber, so the engine makes three. It holds two while
        // the engine is in the hand, still two after the first press and three again after the
        // second.
        EXPECT_EQ(captain.InStorage().size() == 3, isBack);
    }
}

TEST(Hold, TakesBackWhatIsInTheHandWhenTheGameEnds) {
    Stower captain;
    captain.BeginOrGoOn();
    captain.CastOff();
    captain("console item.add research-item");
    captain.OpenCargo();
    const auto before = captain.InHold();
    // This refers to an entry of the list itself, and the click takes that entry out, so it must
    // not be used after the click.
    const auto& item = Hold().spatialItems.back();
    captain.ClickOn(captain.HoldView(), item->x, item->y);
    ASSERT_LT(captain.InHold().size(), before.size());
    Game().EndGame();
    EXPECT_EQ(captain.InHold().size(), before.size());
}

TEST(Hold, StepsThroughItsTabsAtSeaAndBackToTheFirst) {
    Stower captain;
    captain.BeginOrGoOn();
    captain.CastOff();
    captain.OpenCargo();
    std::vector<int> tabs;
    for (int step = 0; step < 3; ++step) {
        captain.Press("E");
        tabs.push_back(captain.OpenTab());
    }
    // Only the tab after each press is noted, not the one shown at opening. The third press has to
    // wrap round to 0.
    EXPECT_THAT(tabs, ElementsAre(0, 1, 0)); // without a net, its tab is passed over
}

TEST(Hold, StaysShutUntilTheHarbourHasHadItsSay) {
    Drive game;
    game.ReachTitle();
    game.Click("/Menu/Buttons/Continue Or New");
    game("until 20 GameManager.IsPlaying");
    // Waiting for the DIALOGUE layer makes sure that Tab arrives while somebody is speaking.
    game("console node.visit Keeper_Welcome");
    game("until 5 MurkwellInputManager.activeActionLayer = \"DIALOGUE\"");
    game("press Tab 0.1");
    game("frames 60");
    EXPECT_EQ(game("get UIController.showingWindowTypes"), "[\"DOCK\"]");
}

TEST(Hold, KeepsItsTooltipsBelowTheNotices) {
    Stower captain;
    captain.BeginOrGoOn();
    captain.OpenCargo();
    captain.PointAt(captain.HoldView(), 2, 0);
    const auto tooltip = RectTransform::Of(Scenes::FindObject("/Front/Tooltip/Box").Get());
    const float usualTop = tooltip->AreaOnScreen().w;
    captain("console note One");
    captain("console note Two");
    captain("frames 10");
    const float notices = Scenes::FindFirst<NotificationsUI>()->LowerEdge();
    // Heights grow upwards here. The notices must reach below the tooltip's usual top, or it would
    // have nothing to avoid and the next check would prove nothing.
    ASSERT_LT(notices, usualTop);
    EXPECT_NEAR(tooltip->AreaOnScreen().w, notices, 1);
    // Long enough for both notices to go, after which the tooltip has to return to its old height.
    captain("frames 600");
    EXPECT_NEAR(tooltip->AreaOnScreen().w, usualTop, 1);
}
