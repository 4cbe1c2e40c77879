/*
 * Builds up Pump Nine, uses its workshops and checks that neither materials nor products nor the
 * player's place in the menus get lost. Engineer arrives with money and the foreman's greeting
 * behind him, and brings helpers to enter a building, choose a recipe, make it and leave.
 * Ingredients mostly go straight into the save's grids, while the buttons are pressed as a player
 * would. Buildings are either made in the panel or put up by console, and many tests then restart
 * so that the game has to set itself up from the save.
 */
#include "boat/player_camera.h"
#include "boat/player_stats.h"
#include "game/builder.h"
#include "points/dock_poi_handler.h"
#include "story/quest_manager.h"
#include "upgrades/recipe_data.h"
#include "windows/constructable_destination_ui.h"

using namespace murkwell;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

// Builds up Pump Nine.
class Engineer : public Builder {
public:
    const std::string panels = "/Screen/Destinations/Construction Panel/Slide/Tabs/Panels/";

    // By default he is moored at the rig when this returns. Without isThere he stays in the home
    // harbour, for tests that have business there first.
    explicit Engineer(bool byTouch = false, bool isThere = true) : Builder(byTouch) {
        game("console money.add 2000");
        // Counts the greeting as heard, or it would stand between him and the dock's buttons.
        game("console node.visit Foreman_FirstSight");
        Record().SetVEXWorldPhase(1);
        if (isThere) SailThere();
    }

    void SailThere() {
        CastOff();
        MoorAt({270, -690}, {256, -600});
        WaitForDock();
    }
    void WaitForDock() {
        game("until 10 'Market'.canBeClicked");
        game("frames 20");
    }
    void SaveAndGoOn() {
        Game().Save();
        game.Restart();
        // Begins with the same kind of input as before, so a test by touch stays one after the
        // restart.
        game.BeginGame(usesTouch);
        WaitForDock();
    }
    void Enter(const std::string& name) {
        Use("'" + name + "'");
        // The wait ends when the panel begins to count as showing; the frames after it let things
        // settle before anything is clicked.
        game("until 5 /Screen/Destinations/Construction Panel/Slide.SlidePanel.isShowing");
        game("frames 40");
    }
    // Carries its own checks, so that each test that leaves a building also makes sure that the
    // talk has stopped and no grid is left open.
    void LeaveBuilding() {
        Use(WayBack());
        WaitForDock();
        EXPECT_FALSE(Runner().IsDialogueRunning()) << "the foreman goes on, unheard";
        game("until 2 /Screen/Destinations/Construction Panel/Slide.SlidePanel.isShowing = false");
        EXPECT_FALSE(Grids().IsShowingGrid()) << "controllers are kept for it";
    }
    void Choose(int recipe) {
        // Recipes up to 5 are in the top row: 4 is "Top Row/Recipe 4" and 7 is "Bottom Row/Recipe
        // 7".
        Use(panels + "Recipes/" + (recipe > 5 ? "Bottom" : "Top") + " Row/Recipe " + std::to_string(recipe));
        game("frames 40");
    }
    void Make() {
        Use(panels + "Recipe/Make");
        game("frames 60");
    }
    bool CanMake() { return game("get " + panels + "Recipe/Make.canBeClicked") == "true"; }
    // Without the way from the hold, which another test takes.
    void LayIn(GridKey key, const std::string& id, int count) {
        // Writes into the grid of the save, wherever there is space. A panel that is already open
        // is not told, so ingredients are laid in before Enter or Choose, or the building is
        // entered again.
        const auto kind = Items().GetItemDataById<SpatialItemData>(id);
        while (count-- > 0) Record().GetGridByKey(key)->FindSpaceAndAddObjectToGridData(kind.Get(), false);
    }
    // The name comes with its quotes, which the checks have to include.
    std::string View() { return game("get ConstructableDestinationUI.currentViewState"); }
    bool Stands(const std::string& building) {
        // Asks for the model's own switch and not its parents', and finds it even when it is
        // switched off.
        return Scenes::FindObject("/Pump Nine/Pump Nine/Buildings/" + building + "/Model", true)->IsActiveSelf();
    }
    Ref<GridUI> Ingredients() { return GridAt(panels + "Recipe/Grid"); }
    Ref<GridUI> Products() { return GridAt(panels + "Products/Grid"); }
};

} // namespace

TEST(Rig, IsBuiltByWhatIsLaidInAndNothingOfItIsLost) {
    Engineer captain;
    captain.LayIn(GridKey::VEX_RIG_BASE, "crate", 1);
    captain.LayIn(GridKey::VEX_RIG_BASE, "lumber", 4);
    captain.LayIn(GridKey::VEX_RIG_BASE, "scrap", 4);
    // One wire short: the deck takes two, and the other has to come from the hold by hand.
    captain.LayIn(GridKey::VEX_RIG_BASE, "wire", 1);
    captain.Put(Hold(), "wire", 1, 2);
    captain.Enter("Mooring Deck");
    EXPECT_FALSE(captain.CanMake());
    // Takes the wire from the hold and puts it into the free cell of the recipe, which alone makes
    // the button work.
    captain.ClickOn(captain.HoldView(), 1, 2);
    captain.ClickOn(captain.Ingredients(), 4, 3);
    EXPECT_TRUE(captain.CanMake());
    captain.LeaveBuilding();
    captain.SaveAndGoOn();
    // 1 crate, 4 lumber, 4 scrap and 2 wires are 11, still there after leaving and a restart.
    EXPECT_EQ(captain.LaidIn(GridKey::VEX_RIG_BASE).size(), 11u);

    captain.Enter("Mooring Deck");
    captain.Make();
    captain.Listen();
    captain.WaitForDock();
    EXPECT_TRUE(captain.Stands("Deck"));
    EXPECT_FALSE(captain.Stands("Workshop"));
    EXPECT_THAT(captain.LaidIn(GridKey::VEX_RIG_BASE), IsEmpty());
    // The deck itself moves the world on from phase 1, which the constructor had set.
    EXPECT_EQ(Record().VEXWorldPhase(), 2);
    // Not Enter, which would wait for a panel: the deck is finished and has none to show.
    captain.Use("'Mooring Deck'");
    captain.Listen(); // only a look at it
    captain.WaitForDock();

    captain.Enter("Workshop");
    captain.LayIn(GridKey::VEX_FACTORY_TIER_1, "scrap", 3);
    captain.LayIn(GridKey::VEX_FACTORY_TIER_1, "metal", 2);
    captain.LeaveBuilding();
    // Left and entered again, so that the panel sees what was laid in behind its back.
    captain.Enter("Workshop");
    const Decimal funds = Record().Funds();
    captain.Make();
    EXPECT_EQ(Record().Funds(), funds - 100);
    captain.Listen();
    // Unlike the deck, the workshop has recipes, so its panel comes back with their list instead
    // of the dock.
    captain("until 5 /Screen/Destinations/Construction Panel/Slide.SlidePanel.isShowing");
    EXPECT_EQ(captain.View(), "\"RECIPE_LIST\"");
    captain.LeaveBuilding();
    captain.SaveAndGoOn();
    EXPECT_TRUE(captain.Stands("Workshop"));
}

TEST(Rig, TheForemanFinishesWhatHeSaysWhenTheNextPanelHasNoLine) {
    Engineer captain;
    // The base comes first, as the workshop stands on it.
    for (const char* tier : {"base", "factory-tier-1"}) captain("console construct " + std::string(tier) + " 1");
    captain.SaveAndGoOn();
    captain.Enter("Workshop");
    const auto& runner = Game().DialogueRunner;
    EXPECT_TRUE(runner->IsDialogueRunning()) << "he has a word to each list of recipes";
    captain.Choose(4);
    EXPECT_EQ(captain.View(), "\"ITEM_RECIPE\"");
    // The recipe's panel brings no line of its own, and that must not cut off the one being
    // spoken.
    EXPECT_TRUE(runner->IsDialogueRunning());
}

TEST(Rig, MakesThingsThatWaitUntilThereIsRoomForThem) {
    for (const bool byTouch : {false, true}) {
        SCOPED_TRACE(byTouch);
        Engineer captain(byTouch);
        for (const char* tier : {"base", "factory-tier-1"}) captain("console construct " + std::string(tier) + " 1");
        captain.SaveAndGoOn();
        captain.LayIn(GridKey::VEX_BAIT_CRAB_RECIPE, "bait", 2); // one too many
        captain.LayIn(GridKey::VEX_BAIT_CRAB_RECIPE, "sprat", 1);
        // No room is left in the hold, so what is made has to wait with the products.
        captain.Fill(Hold(), "sprat");
        captain.Enter("Workshop");
        captain.Choose(4);
        captain.Make();
        EXPECT_EQ(captain.View(), "\"ITEM_RECIPE_COMPLETE\"");
        // The bait too many is gone as well; nothing stays behind in the recipe.
        EXPECT_THAT(captain.LaidIn(GridKey::VEX_BAIT_CRAB_RECIPE), IsEmpty());
        captain.LeaveBuilding();
        captain.SaveAndGoOn();
        captain.Enter("Workshop");
        // One making gives two, and both are still there after the restart.
        EXPECT_THAT(captain.LaidIn(GridKey::VEX_FACTORY_PRODUCT), ElementsAre("bait-crab", "bait-crab"));

        Hold().Clear(true);
        // Clearing changes only the data; the event tells the views to draw the hold anew.
        Hold().TriggerRefreshEvent();
        const std::string take = "/Front/Tooltip/Box/Buttons/Do"; // and put down
        for (int i = 0; i < 2; ++i) {
            EXPECT_EQ(captain.View(), "\"ITEM_RECIPE_COMPLETE\"");
            // Product i lies in column i and goes to column 1 + i of the hold. By touch a tap only
            // selects, and the tooltip's button then does the taking and the putting down.
            captain.Use(driving::PathTo(*captain.Products()->GetCellAtPos(i, 0)->object));
            captain("frames 20");
            if (byTouch) captain.Use(take);
            captain.Use(driving::PathTo(*captain.HoldView()->GetCellAtPos(1 + i, 2)->object));
            captain("frames 20");
            if (byTouch) captain.Use(take);
            captain("frames 20");
        }
        // With the last product taken, the panel goes back to its list by itself.
        EXPECT_EQ(captain.View(), "\"RECIPE_LIST\"");
        EXPECT_EQ(captain.Owned("bait-crab"), 2);
    }
}

TEST(Rig, BuildsTheIronHullForWhoCanPay) {
    Engineer captain;
    for (const char* tier : {"base", "factory-tier-1", "fleet-services-tier-1"})
        captain("console construct " + std::string(tier) + " 1");
    captain.SaveAndGoOn();
    captain.LayIn(GridKey::UPGRADE_T5_HULL, "metal", 6);
    captain.LayIn(GridKey::UPGRADE_T5_HULL, "crate", 2);
    captain.Enter("Slipway");
    captain.Choose(1);
    EXPECT_EQ(captain.View(), "\"ITEM_RECIPE\"");
    // This leaves 320, which must not be enough. With 100 more it is 420, and the 20 left at the
    // end show a price of 400.
    captain("console money.add -1800");
    captain.Make();
    EXPECT_EQ(Record().HullTier(), 1) << "320 is too little";
    captain("console money.add 100");
    captain.Make();
    EXPECT_EQ(Record().HullTier(), 5);
    EXPECT_TRUE(captain.HasEarned(MurkwellAchievementId::DLC_4_8));
    EXPECT_EQ(Record().Funds(), 20);
    const auto& upgrades = *Game().UpgradeManager;
    // Tier 5 was reached without the tiers between, so the lower hulls must no longer be on offer.
    EXPECT_TRUE(upgrades.IsOutgrown(*upgrades.GetUpgradeDataById("tier-2-hull"))) << "the ship would shrink";
    captain.Choose(1);
    EXPECT_EQ(captain.View(), "\"RECIPE_LIST\"") << "he has it";
}

TEST(Rig, ImprovesHornAndLightsInTheLaboratory) {
    Engineer captain;
    for (const char* tier : {"base", "rnd-tier-1"}) captain("console construct " + std::string(tier) + " 1");
    captain.SaveAndGoOn();
    captain.Fill(Record().Storage(), "research-item");
    captain.Enter("Laboratory");
    // Each is the recipe's number, its grid and the wires it takes; metal and canister are the
    // same for both.
    for (const auto& [recipe, key, wire] : {std::tuple{7, GridKey::VEX_ABILITY_1, 2}, {8, GridKey::VEX_ABILITY_2, 3}}) {
        captain.LayIn(key, "metal", 2);
        captain.LayIn(key, "wire", wire);
        captain.LayIn(key, "canister", 1);
        // After the ingredients, so that the recipe opens with everything in place.
        captain.Choose(recipe);
        captain.Make();
        captain("frames 60");
    }
    // Asked after the loop, when both improvements have been made.
    EXPECT_TRUE(captain.HasEarned(MurkwellAchievementId::DLC_4_10));
}

TEST(Rig, ResearchesARecipeBeforeItIsMade) {
    for (const std::string device : {"mouse", "controller", "finger"}) {
        SCOPED_TRACE(device);
        Engineer captain(device == "finger");
        for (const char* tier : {"base", "factory-tier-1", "factory-tier-2"})
            captain("console construct " + std::string(tier) + " 1");
        captain.SaveAndGoOn();
        // Research is paid for from the storage, so it is filled before the building is entered.
        captain.Fill(Record().Storage(), "research-item");
        captain.Enter("Workshop");
        captain.Use("'Machine Hall'");
        captain("frames 40");
        const std::string rod = captain.panels + "Recipes/Top Row/Recipe 1";
        if (device == "mouse") {
            captain.Use(rod);
            // A short click on a recipe not yet researched must not open it.
            EXPECT_EQ(captain.View(), "\"RECIPE_LIST\"");
            // The mouse is still over the rod from the click before, so holding the button there
            // does the research.
            captain("press Mouse.Left 0.7");
        } else if (device == "finger") {
            // The first touch lasts until the helper appears, the second until the recipe opens.
            // The frames between keep them apart as two touches.
            captain.HoldUntil(rod, "1 ResearchHelper");
            captain("frames 30");
            captain.HoldUntil(rod, "3 ConstructableDestinationUI.currentViewState = ITEM_RECIPE");
        } else {
            captain.Press("Pad.LeftStick.Click");
            captain("press Pad.South 0.7");
        }
        captain("frames 40");
        EXPECT_EQ(captain.View(), "\"ITEM_RECIPE\"");
        EXPECT_TRUE(Record().GetIsItemResearched(*Assets::Get<RecipeData>("recipes/vex-rod1")));
        EXPECT_THAT(captain("get /Screen/Shell/Banner/Box/Subtitle.Text.text"), HasSubstr("You can now build"));
        // What follows is about hovering, which the other two don't do.
        if (device != "mouse") continue;
        captain.game.Click("'Back'"); // not to the harbour yet
        captain("frames 40");
        captain("hover " + rod);
        captain("frames 20");
        // Leaves by key while the mouse rests on a recipe, so no click moves the focus away from
        // it first.
        captain.Press("X");
        captain.WaitForDock();
        EXPECT_THAT(captain("get UIFocusObject.targetObject"), testing::Not(HasSubstr("Recipes")))
            << "its frame would stay over everything";
    }
}

TEST(Rig, ShowsWhereTheForemansWorkWaits) {
    Engineer captain;
    const auto isMarked = [&](const std::string& path) { return captain("get " + path + ".active") == "true"; };
    const std::string sign = "VexDestinationButton.questAttentionCallout";
    // Before the quest there must be no mark, or the later checks would prove nothing.
    EXPECT_FALSE(isMarked(sign));
    captain("console quest.start pump_nine");
    captain("console quest.step pump_nine_ask");
    // The sign is looked for after a restart, so it has to be worked out from the saved quest.
    captain.SaveAndGoOn();
    EXPECT_TRUE(isMarked(sign));
    captain.Enter("Mooring Deck");
    const std::string tab = "/Screen/Destinations/Construction Panel/Slide/Tabs/Top Bar/Tabs/First/Callout/Mark";
    EXPECT_TRUE(isMarked(tab));
    captain.LeaveBuilding();
    captain("console construct base 1");
    // With the base up, the quest moves on by itself to the step for the workshop.
    EXPECT_TRUE(Game().QuestManager->GetIsQuestStepActive("pump_nine_workshop"));
}

TEST(Rig, LeavesRoomBehindTheBoatForTheCamera) {
    Engineer captain;
    // Both stand beside the berths, and it is their walls that could crowd the camera.
    for (const char* building : {"base", "fleet-services-tier-1"}) {
        captain("console construct " + std::string(building) + " 1");
    }
    // Each pass casts off from where the one before has moored: the first from (256, -600), where
    // the constructor left the boat, the second from (246, -600).
    for (const engine::Vector2 berth : {engine::Vector2(246, -600), engine::Vector2(256, -600)}) {
        captain.CastOff();
        captain("frames 200");         // until it has come from the dock's view
        captain.Press("Mouse.Middle"); // brings it straight behind the boat
        captain("frames 60");
        EXPECT_LT(Game().PlayerCamera->Position().y, 8) << "it looks straight down, for want of room";
        captain.MoorAt({berth.x, -690}, berth);
        captain.WaitForDock();
    }
}

TEST(Rig, OffersNoBerthBehindItsLanding) {
    Engineer captain;
    captain.CastOff();
    // Same x, 26 units apart: at z = -574 no docking may be offered, at -600 it must be.
    for (const auto& [z, isOffered] : {std::pair(-574.0f, false), {-600, true}}) {
        captain.GoTo(250, z);
        EXPECT_EQ(Game().Player->Docker->IsHandlerActive, isOffered) << z;
    }
}

TEST(Progress, IsAllFoundAgainAfterARestart) {
    // Mouse, and still in the home harbour, where the research and the hull are bought first.
    Engineer captain(false, false);
    captain.Fill(Record().Storage(), "research-item");
    captain.Use(captain.research);
    captain.Use("/Screen/Research/Window/Tabs/Panels/Rods/Content/Long Rod");
    captain("frames 10");
    // The mouse is still over the rod, and a press this long does the research.
    captain("press Mouse.Left 0.7");
    captain("frames 40");
    captain("press Escape 0.1");
    captain.WaitForHarbour();

    // A full hold, to see that the larger hull keeps the whole cargo.
    captain.Fill(Hold(), "sprat");
    captain.LayIn(GridKey::UPGRADE_T2_HULL, "lumber", 4);
    captain.LayIn(GridKey::UPGRADE_T2_HULL, "scrap", 3);
    captain.LayIn(GridKey::UPGRADE_T2_HULL, "cloth", 1);
    captain.OpenGrid("Skiff", "Hull");
    captain.Buy();
    captain("press Escape 0.1");
    captain.WaitForHarbour();
    // Noted after the purchase, so the comparison at the end is about the restart and not about
    // the new hull.
    const auto cargo = captain.IdsIn(Hold());

    captain("console map.add-poi spot.wreck");
    captain("console item.add message-1");
    captain.CastOff();
    captain.Press("M");
    captain("frames 40");
    captain.Press("F"); // offers the stamps
    captain.Press("F");
    captain.Press("Escape");
    captain.Press("Escape");
    captain.Press("I");
    captain("frames 40");
    // Opening the message counts as having seen it, which is checked at the end.
    captain.Use("'To the next keeper'");
    captain("frames 40");
    captain.Press("Escape");
    captain.Press("Escape");

    // Not SailThere, which would cast off a second time; the boat is at sea already.
    captain.MoorAt({270, -690}, {256, -600});
    captain.WaitForDock();
    captain.LayIn(GridKey::VEX_RIG_BASE, "crate", 1);
    captain.LayIn(GridKey::VEX_RIG_BASE, "lumber", 4);
    captain.LayIn(GridKey::VEX_RIG_BASE, "scrap", 4);
    // Two wires this time, so the deck can be made without anything from the hold.
    captain.LayIn(GridKey::VEX_RIG_BASE, "wire", 2);
    captain.Enter("Mooring Deck");
    captain.Make();
    captain.Listen();
    captain.WaitForDock();
    captain.SaveAndGoOn();

    // Taken after the restart, so the checks below read what was loaded, not what this game had in
    // memory before.
    const SaveData& save = Record();
    EXPECT_TRUE(save.GetIsItemResearched(*Assets::Get<SpatialItemData>("items/rod2")));
    EXPECT_EQ(save.HullTier(), 2);
    EXPECT_EQ(captain.IdsIn(save.Inventory()), cargo);
    EXPECT_EQ(save.mapStamps->size(), 1u);
    EXPECT_EQ(save.harvestPOIMapMarkers.size(), 1u);
    EXPECT_FALSE(save.GetHasUnseenMessages(-1));
    EXPECT_TRUE(captain.Stands("Deck"));
}
