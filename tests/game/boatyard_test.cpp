/*
 * Plays purchases at the boatyard and the shipwright, and the research of rods, with clicks, keys,
 * a controller and touches. The tests set up a state through the record's grids or console
 * commands, then work the interface and compare what the screen says with what the record holds.
 * Since the screen needs time to follow, waits for frames or for a condition stand between the
 * steps. Two tests also save and restart halfway, so that what they check afterwards comes from
 * the saved game.
 */
#include "game/builder.h"
#include "upgrades/research_helper.h"

using namespace murkwell;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::UnorderedElementsAreArray;

TEST(Boatyard, KeepsMaterialsUntilTheyAreEnoughForANet) {
    Builder captain;
    captain.Put(Hold(), "lumber", 1, 2);
    captain.Put(Hold(), "scrap", 3, 2);
    captain.OpenGrid("Skiff", "Net");
    const std::string tabs = "/Screen/Cargo Panel/Tabs/Top Bar/Tabs/";
    captain.Use(tabs + "Cabin");
    captain.Use("'Map'");
    captain("frames 40");
    captain("press Escape 0.1");
    captain("until 2 UIController.mapWindow.isShowing = false"); // and nothing else, as the rest shows
    captain.Use(tabs + "Cargo");
    captain.ClickOn(captain.HoldView(), 1, 2);
    // The lumber from cell (1, 2) is in his hand now. Escape must leave the panel open as long as
    // it is there, so the panel is asked 20 frames later whether it is still to show.
    captain("press Escape 0.1");
    captain("frames 20");
    ASSERT_EQ(captain("get /Screen/Materials Panel/Slide.SlidePanel.willShow"), "true") << "he holds something";
    captain.ClickOn(captain.Materials(), 0, 0);
    captain("press Escape 0.1");
    captain.CloseGrid();
    EXPECT_THAT(captain.LaidIn(GridKey::UPGRADE_T1_NET_1), ElementsAre("lumber"));
    // The driver gives a text back in quotation marks, hence the escaped ones here, while a truth
    // value comes bare. One lumber of one needed makes 1/1, although the scrap is still missing.
    EXPECT_EQ(captain("get " + captain.Node("Skiff", "Net") + "/Cost/Materials/Material/Count.Text.text"), "\"1/1\"");
    captain("press Escape 0.1");
    captain.WaitForHarbour();

    captain.SaveAndRestart();
    captain.OpenGrid("Skiff", "Net");
    // The lumber laid before the restart is still in the grid, but the scrap lies in the hold at
    // (3, 2), so the purchase stays locked until the next two clicks carry it over.
    EXPECT_EQ(captain("get /Screen/Materials Panel/Slide/Content/Buy.canBeClicked"), "false");
    captain.ClickOn(captain.HoldView(), 3, 2);
    captain.ClickOn(captain.Materials(), 2, 0);
    for (const char* control : {"Pad.RightStick.Click", "Pad.LeftStick.Click", "Pad.Down", "Pad.South"})
        captain.Press(control); // to the button below
    captain.CloseGrid();
    EXPECT_EQ(Record().Funds(), 60);
    EXPECT_TRUE(captain.Owns("tier-1-net-1"));
    const auto net = Items().GetItemDataById<SpatialItemData>("net1");
    EXPECT_TRUE(Record().GetIsItemResearched(*net));
    IntVector3 place;
    EXPECT_TRUE(Hold().FindPositionForObject(net.Get(), place));
    captain("press Escape 0.1");
    captain.WaitForHarbour();
}

TEST(Boatyard, TakesAFullHoldOverIntoALargerHull) {
    Builder captain;
    captain.Fill(Hold(), "cod");
    // Fill stops when another cod finds no place, so the sprat takes up the gaps that a cod does
    // not fit into.
    captain.Fill(Hold(), "sprat");
    auto& grid = *Record().GetGridByKey(GridKey::UPGRADE_T2_HULL);
    for (int row = 0; row < 3; ++row) captain.Put(grid, "lumber", 0, row);
    captain.Put(grid, "lumber", 2, 0);
    for (int x = 0; x < 2; ++x) captain.Put(grid, "scrap", 2 + x, 1);
    captain.Put(grid, "scrap", 2, 2);
    captain.Put(grid, "cloth", 3, 2);
    captain("console money.add 400");
    // Taken before the lumber for the lights is laid. Belongings looks at the hold, the storage
    // and the overflow, so the hull's materials, which the purchase uses up, are not in this list.
    auto owned = captain.Belongings();
    captain.Put(*Record().GetGridByKey(GridKey::UPGRADE_T1_LIGHTS_1), "lumber", 0, 0);
    owned.push_back("lumber"); // comes back, for the new hull has no use for it

    Record().OverflowStorage().FindSpaceAndAddObjectToGridData(Items().GetItemDataById<SpatialItemData>("cod").Get(),
                                                               false);
    captain.OpenGrid("Skiff", "Hull");
    // Not Buy(), for that waits until the panel has closed, and here the purchase has to be
    // refused while a cod lies in the overflow storage.
    captain.Use("/Screen/Materials Panel/Slide/Content/Buy");
    captain("frames 10");
    EXPECT_FALSE(captain.Owns("tier-2-hull")) << "something was left behind at the storage";
    // The extra cod would block the purchase again, and it is not in the list of what he owned.
    Record().OverflowStorage().Clear(true);
    captain.Buy();
    EXPECT_EQ(Record().HullTier(), 2);
    EXPECT_EQ(Record().Funds(), 270);
    // Items may change places between hold and storage, so the order is left open, but an id must
    // come up as often as before.
    EXPECT_THAT(captain.Belongings(), UnorderedElementsAreArray(owned));
    captain("press Escape 0.1");
    captain.WaitForHarbour();

    captain.SaveAndRestart();
    EXPECT_EQ(Record().HullTier(), 2);
    EXPECT_THAT(captain.Belongings(), UnorderedElementsAreArray(owned));
    captain.Use("'Boatyard'");
    captain("until 5 " + captain.Node("Coaster", "Rods") + ".canBeClicked");
    captain.Press("Q");
    captain("until 5 'Made for a smaller hull.'");
    EXPECT_EQ(captain("get " + captain.Node("Skiff", "Net") + "/Cost.active"), "true") << "it brings more than a place";
}

TEST(Boatyard, HasAPlaceOnTheNewHullForEachRodOnTheOld) {
    Builder captain;
    captain("console upgrade.add tier-1-fishing-1");
    captain("console item.remove rod1 1");
    for (const std::string gear : {"rod2", "murkwell1"}) captain("console item.add " + gear);
    for (const std::string tier : {"2", "3", "4", "5"}) {
        captain("console upgrade.add tier-" + tier + "-hull");
        EXPECT_THAT(Game().UpgradeManager->GetSlotUpgradesForCurrentTier(), IsEmpty()) << "all is to be built anew";
        // Owned counts in the hold alone, so a rod that a new hull had put into storage would give
        // 0 here.
        for (const std::string gear : {"rod2", "murkwell1"}) EXPECT_EQ(captain.Owned(gear), 1) << gear;
    }
}

TEST(Shipwright, SellsWhatANewTabPutsBelowARestingMouse) {
    Builder captain;
    captain("console money.add 500");
    captain("click 'Shipwright'");
    captain("frames 60");
    captain("hover /Screen/Destinations/Shipyard Panel/Slide/Tabs/Panels/Shelf/Grid/Cells/[0, 0]/Look");
    // The mouse stays where it is while E changes the tab, so the click below has to reach the
    // cell that came to lie under it without a movement.
    captain("press E 0.1");
    captain("frames 40");
    captain("press Mouse.Left 0.05");
    captain("frames 10");
    EXPECT_THAT(captain("get GridManager.currentlyHeldObject"), HasSubstr("rod1"));
}

TEST(Research, IsDoneWithEveryDevice) {
    const std::string rods = "/Screen/Research/Window/Tabs/Panels/Rods/Content/";
    for (const std::string device : {"mouse", "keys", "controller", "finger"}) {
        Builder captain(device == "finger");
        auto& parts = *Game().ResearchHelper;
        const auto points = [&](const std::string& id) {
            return Record().GetResearchProgress(*Items().GetItemDataById<SpatialItemData>(id));
        };
        captain.Fill(Record().Storage(), "research-item");
        captain.Use(captain.research);
        captain("frames 40");
        const int before = parts.TotalPartCount;
        if (device == "mouse") {
            captain("click " + rods + "Long Rod");
            captain("frames 10");
            // The click before and this long press may take one part between them: the count must
            // end at before - 1, not at before - 2.
            captain("press Mouse.Left 0.7");
        } else if (device == "finger") {
            captain.Press("Pad.Down"); // whose prompts give way
            captain.HoldUntil(rods + "Long Rod", "1 ResearchHelper");
            captain("frames 30");
            EXPECT_EQ(captain("get /Front/Tooltip/Box/Buttons/Study.active"), "true");
            EXPECT_EQ(parts.TotalPartCount, before) << "the first touch only looks";
            // Lets go as soon as the count has fallen, so that one hold does not go on to spend a
            // second part.
            captain.HoldUntil(rods + "Long Rod", "3 ResearchHelper.TotalPartCount < " + std::to_string(before));
        } else {
            captain("pointer 2 2"); // it would choose what lies below it
            captain.Press(device == "keys" ? "DownArrow" : "Pad.Down");
            captain(device == "keys" ? "press Return 0.7" : "press Pad.South 0.7");
        }
        captain("frames 40");
        EXPECT_EQ(parts.TotalPartCount, before - 1) << device;
        EXPECT_EQ(points("rod2"), 1) << device;
        EXPECT_EQ(captain("get " + rods + "Abyss Rod.ResearchableSelectable.CanBeResearched"), "true") << device;
        captain.usesTouch ? captain.Use("/Screen/Research/Window/Close") : void(captain("press Escape 0.1"));
        captain.WaitForHarbour();
    }
}

TEST(Boatyard, LeavesNothingBehindThatTakesTheNextPress) {
    Builder captain;
    captain("console money.add 500");
    auto& materials = *Record().GetGridByKey(GridKey::UPGRADE_T1_NET_1);
    captain.Put(materials, "lumber", 0, 0);
    captain.Put(materials, "scrap", 2, 0);
    captain.OpenGrid("Skiff", "Net");
    captain.Buy();
    // Something left over from the purchase would swallow this X, and the harbour's buttons would
    // not become clickable again.
    captain("press X 0.1");
    captain.WaitForHarbour();
    captain.Use("'Storage'");
    captain("frames 60");
    captain("press X 0.1");
    captain.WaitForHarbour();
}
