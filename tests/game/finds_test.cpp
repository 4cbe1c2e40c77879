/*
 * Tests what a boat comes upon at sea, such as finds, stones, currents, laid pots and fishing
 * spots. Finder begins a game and casts off in its constructor, then sails or is put somewhere,
 * presses keys and listens. Results are read mostly from the hold, the record and the scene's
 * objects rather than from the screen. Where something must last, SaveAndComeBack is called and
 * the same check is made again.
 */
#include "boat/player_controller.h"
#include "core/game_events.h"
#include "engine/physics/collider.h"
#include "fishing/harvest_minigame_view.h"
#include "fishing/harvest_poi.h"
#include "fishing/harvester.h"
#include "fishing/serialized_crab_pot_poi_data.h"
#include "game/captain.h"
#include "items/item_manager.h"
#include "points/conversation_poi.h"
#include "points/teleport_anchor_poi.h"
#include "sea/time_controller.h"
#include "start/game_scene_initializer.h"

using namespace murkwell;

namespace {

// Looks around at sea.
class Finder : public Captain {
public:
    Finder() {
        BeginOrGoOn();
        CastOff();
    }
    // Meant for the last answer of a talk, since it waits for the whole dialogue to end and not
    // for a further question.
    void Answer(const std::string& option) {
        Use("'" + option + "'");
        Listen();
        game("until 3 MurkwellDialogueRunner.IsDialogueRunning = false");
        game("frames 40");
    }
    bool HasVisited(const std::string& node) { return Record().visitedNodes.Contains(node); }
    // Opens the cargo, points at the item's own cell and holds the key down, as a short press is
    // not what discards. The item must be in the hold, because the search result is used
    // unchecked.
    void Discard(const std::string& id) {
        Press("Tab");
        game("frames 40");
        const auto& items = Hold().spatialItems;
        const auto item = std::ranges::find(items, id, [](const auto& one) { return one->id; });
        PointAt(HoldView(), (*item)->x, (*item)->y);
        HoldFor("Z", 60);
        Press("Tab");
        game("frames 40");
    }
    // Gives -1 when no such pot is aboard, which can't be mistaken for a pot's durability.
    float PotDurability() {
        for (const auto& item : Hold().spatialItems) {
            if (item->id == "pot1") return item->durability;
        }
        return -1;
    }
};

} // namespace

TEST(Finds, ComeAboardOnceAndOnlyWhereThereIsRoom) {
    Finder finder;
    std::vector<Shared<SpatialItemInstance>> ballast;
    SerializableGrid& hold = Hold();
    // Small crabs are added until no space is found for another. Each is kept in ballast so that
    // exactly these can be taken out again.
    const auto scrap = engine::Assets::Get<SpatialItemData>("items/shore-crab");
    while (const auto item = hold.FindSpaceAndAddObjectToGridData(scrap.Get(), false)) ballast.push_back(item);
    finder.GoTo(-203, -90);
    finder.Press("F");
    // With the hold full the find must stay in place, to be taken once there is room.
    EXPECT_EQ(finder.Owned("research-item"), 0);
    for (const auto& item : ballast) hold.RemoveObjectFromGridData(item, true);
    finder.Press("F");
    EXPECT_EQ(finder.Owned("research-item"), 1);
    finder.Press("F");
    EXPECT_EQ(finder.Owned("research-item"), 1);

    // The find must also stay gone in the loaded game, or saving would give a second one.
    finder.SaveAndComeBack();
    finder.GoTo(-203, -90);
    finder.Press("F");
    EXPECT_EQ(finder.Owned("research-item"), 1);
}

TEST(Rubble, GivesWayToPowderAndLeavesAWreck) {
    Finder finder;
    finder.GoTo(394, 140);
    finder.Press("F");
    finder.Listen();
    finder("frames 40");
    // Without explosives aboard the talk must not get as far as the blast.
    EXPECT_FALSE(finder.HasVisited("Cliffs_Blast"));
    finder("console item.add explosives");
    finder.Press("F");
    finder.Listen();
    finder.Answer("Set a charge");
    EXPECT_TRUE(finder.HasVisited("Cliffs_Blast"));
    EXPECT_EQ(finder.Owned("explosives"), 0);
    const std::string rubble = "/Kettle Cliffs/Finds/Rubble/";
    // The second argument lets inactive objects be found too; the charge is still there after the
    // blast, only switched off.
    EXPECT_FALSE(engine::Scenes::FindObject(rubble + "Charge", true)->IsActive());
    EXPECT_TRUE(engine::Scenes::FindObject(rubble + "Basin", true)->IsActive());
    finder.SaveAndComeBack();
    EXPECT_FALSE(engine::Scenes::FindObject(rubble + "Charge", true)->IsActive());
    EXPECT_TRUE(engine::Scenes::FindObject(rubble + "Basin", true)->IsActive());
}

TEST(CarvedStones, CanBeReadDayAfterDay) {
    Finder finder;
    for (int day = 0; day < 2; ++day) {
        finder.GoTo(122, -18);
        // Clears the lines of the day before, which would otherwise satisfy the check on the
        // second round.
        finder.heard.clear();
        finder.Press("F");
        finder.Listen();
        EXPECT_THAT(finder.heard, testing::Contains(testing::HasSubstr("The second row is"))) << day;
        finder.SaveAndComeBack();
    }
}

TEST(PlacesToLookAt, HideNoOtherForGood) {
    Finder finder;
    const auto places = engine::Scenes::FindAll<InspectPOI>(true);
    // The radius of the place's sphere. Two places with radii of 4 and 5 must lie more than 9
    // apart, so that a boat is never within both spheres at once.
    const auto reach = [](const auto& place) { return place->object->template Get<engine::SphereCollider>()->radius; };
    for (const auto& place : places) {
        // Such a place is skipped only in the outer loop. Next to a lasting one it is still
        // measured from the other's side, so only two passing places may overlap.
        const bool goesOneDay = place->isOneTimeOnly || place->shouldDisableOnOtherNodeVisit;
        if (goesOneDay) continue;
        for (const auto& other : places) {
            if (place == other) continue;
            EXPECT_GT(glm::distance(place->Position(), other->Position()), reach(place) + reach(other))
                << place->conversationNodeName << " " << other->conversationNodeName;
        }
    }
}

TEST(HomingStones, PairUpUntilTheirOwnerTakesOneBack) {
    Finder finder;
    const auto item = engine::Assets::Get<SpatialItemData>("items/teleport-anchor");
    const auto old = engine::Scenes::FindObject("/Harbour/Finds/Old Homing Stone")->Get<TeleportAnchorPOI>();
    EXPECT_FALSE(old->PairedAnchor);
    finder.GoTo(60, -120);
    // Sets out a stone by raising the event directly, with none in the hold. A count of 1 later on
    // can therefore only come from taking one back.
    Events().TriggerSpecialItemHandlerRequest(item);
    finder("frames 30");
    ASSERT_TRUE(old->PairedAnchor);
    EXPECT_TRUE(old->effects->IsActive());
    finder.HoldFor("F", 40);
    // The boat set out from about x 60, so an x below -60 shows that the stone has carried it to
    // the harbour's one.
    finder("until 9 Player.transform.position.x < -60");
    finder("frames 120");
    finder.Press("X");
    EXPECT_EQ(finder.Owned("teleport-anchor"), 0) << "the old one stays";
    finder.GoTo(60, -120);
    finder.Press("X");
    EXPECT_EQ(finder.Owned("teleport-anchor"), 1);
    // Taking back one stone must undo the pair on the other side as well, together with its
    // effects and the record's flag.
    EXPECT_FALSE(old->PairedAnchor);
    EXPECT_FALSE(old->effects->IsActive());
    EXPECT_FALSE(Record().GetHasTeleportAnchor());
}

TEST(HomingStones, AreDroppedOneAtATimeAndClearOfMoorings) {
    Finder finder;
    const std::string stone = "teleport-anchor";
    finder("console item.add " + stone);
    finder.GoTo(11, -70);
    finder.Discard(stone);
    // A refused discard leaves the stone in the hold, so the count stays at 1.
    EXPECT_EQ(finder.Owned(stone), 1) << "boats moor here";
    finder.GoTo(60, -120);
    finder.Discard(stone);
    EXPECT_EQ(finder.Owned(stone), 0);
    EXPECT_TRUE(Record().GetHasTeleportAnchor());
    // A second stone is given while the first lies in the sea. The new place is clear of moorings,
    // so only the first stone can be the reason for the refusal.
    finder("console item.add " + stone);
    finder.GoTo(60, -160);
    finder.Discard(stone);
    EXPECT_EQ(finder.Owned(stone), 1) << "the other one is out";
}

TEST(Currents, CarryTheBoatAndLetItGo) {
    Finder finder;
    finder.GoTo(512, 428);
    const float from = Game().Player->Position().z;
    finder.Press("F");
    finder.Listen();
    finder("until 3 MurkwellDialogueRunner.IsDialogueRunning = false");
    // No key steers here, so the way along z comes from the current alone. Afterwards the
    // automatic movement must be off, or the player would not have the helm back.
    EXPECT_GT(Game().Player->Position().z, from + 8);
    EXPECT_FALSE(Game().Player->Controller->IsAutoMoving());
}

TEST(Ebbe, CallsOnceToWhoeverPassesTheEdgeOfTheBay) {
    Finder finder;
    finder("put -200 -250 180");
    finder("frames 60");
    finder.Listen();
    finder("frames 40");
    EXPECT_THAT(finder.heard, testing::Contains(testing::HasSubstr("Mind the buoy")));
    // Goes away from the edge and passes it again, which must not start the call a second time.
    finder.GoTo(0, -150);
    finder.GoTo(0, -250);
    EXPECT_EQ(finder("get MurkwellDialogueRunner.IsDialogueRunning"), "false");
}

TEST(Ebbe, LeavesTheCargoAsItWas) {
    // Each round has its own game, as the call comes only once in each.
    for (const bool isOpenBefore : {true, false}) {
        Finder finder;
        if (isOpenBefore) finder.Press("Tab");
        finder("frames 60");
        finder("put 0 -250 180");
        finder("frames 1");
        if (!isOpenBefore) finder("press Tab 0.1"); // before his first line shows
        finder.Listen();
        finder("until 3 MurkwellDialogueRunner.IsDialogueRunning = false");
        // With the cargo closed at first, the Tab pressed while the talk begins must not leave it
        // open. The input layer has to match as well, or keys would go to a screen that isn't
        // there.
        EXPECT_EQ(finder("get /Screen/Cargo Panel.SlidePanel.isShowing") == "true", isOpenBefore);
        EXPECT_EQ(finder("get MurkwellInputManager.activeActionLayer"), isOpenBefore ? "\"UI_WINDOW\"" : "\"BASE\"");
    }
}

TEST(LaidPots, AreEmptiedAndTakenAlong) {
    Finder finder;
    const auto kind = Items().CreateItem<SpatialItemInstance>("pot1");
    kind->durability = 2.5f;
    const auto pot = MakeShared<SerializedCrabPotPOIData>(*kind, 0.0f, -130.0f, 0.0f);
    pot->lastUpdate = Clock().TimeAndDay();
    // The pot has to be in the record as well as in the scene, because picking it up is checked by
    // the record being empty again.
    Record().serializedCrabPotPOIs.push_back(pot);
    GameSceneInitializer::Instance->CreatePlacedHarvestPOI(pot);
    const auto crab = engine::Assets::Get<SpatialItemData>("items/shore-crab");
    for (int i = 0; i < 2; ++i) pot->grid->FindSpaceAndAddObjectToGridData(crab.Get(), false);
    finder.GoTo(0, -133);

    finder.Press("F");
    finder("frames 60");
    // The crabs count as caught when the pot is opened, before any are taken. Opening it again
    // below must leave the count at 2.
    EXPECT_EQ(Record().PotCrabsCaught(), 2);
    finder.Use("/Screen/Pot Panel/Slide/Content/Take All");
    finder("frames 60");
    EXPECT_EQ(finder.Owned("shore-crab"), 2);
    EXPECT_FALSE(Game().Player->Harvester->IsEnabled());

    finder.Press("F");
    finder("frames 60");
    finder.Use("/Screen/Pot Panel/Slide/Content/Pick Up");
    finder("frames 60");
    EXPECT_EQ(Record().PotCrabsCaught(), 2);
    // The pot comes back with the wear it was laid with, not as a new one.
    EXPECT_NEAR(finder.PotDurability(), 2.5f, 0.1f);
    EXPECT_TRUE(Record().serializedCrabPotPOIs.empty());
    EXPECT_FALSE(Game().Player->Harvester->IsEnabled());
    EXPECT_EQ(finder("get /Screen/Pot Panel/Slide/Content.active"), "false");
}

TEST(SortingTray, IsEmptiedIntoTheSeaWhenThePlayerLeaves) {
    Finder finder;
    finder("console tp spot.jetty");
    finder("frames 60");
    finder.Press("F");
    finder("frames 90");
    const auto tray = Game().UI->harvestMinigameView->storageTrayGridUI->linkedGrid;
    // A cod is laid in by hand, so the test doesn't hang on what the spot would yield. Left behind
    // in the tray, it must count as one discarded fish.
    tray->FindSpaceAndAddObjectToGridData(engine::Assets::Get<SpatialItemData>("items/cod").Get(), false);
    finder.Press("X");
    EXPECT_FALSE(Game().Player->Harvester->IsEnabled());
    EXPECT_TRUE(tray->spatialItems.empty());
    EXPECT_EQ(Record().FishDiscardCount(), 1);
}

TEST(BaitedSpots, GiveTheirWholeCatchAtOnce) {
    Finder finder;
    finder("console tp spot.jetty");
    finder("frames 60");
    Harvester& harvester = *Game().Player->Harvester;
    // Read before the harvest lowers it. Only whole fish come aboard: a stock of 3.6 gives 3 and
    // leaves 0.6, which is why less than 1 is expected afterwards.
    const float stock = std::floor(harvester.CurrentHarvestPOI->Stock());
    harvester.IsAtrophyMode = true;
    harvester.SetEnabled(true);
    finder("frames 60");
    EXPECT_LT(harvester.CurrentHarvestPOI->Stock(), 1);
    finder.Use("/Screen/Catch Panel/Slide/Content/Take All");
    finder("frames 60");
    // Either kind of mackerel may come up, so both are counted towards the stock.
    EXPECT_EQ(finder.Owned("mackerel") + finder.Owned("mackerel-ab-1"), stock);
    EXPECT_FALSE(harvester.IsEnabled());
}
