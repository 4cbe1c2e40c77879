/*
 * Hands days to a deployed pot's data object and checks the catch, the timer and the wear that
 * come of them. What a pot finds depends on a shoal around the place where it lies, and
 * RefreshCatchableItems makes it look again after the shoal or the fish has changed. The last test
 * puts pots into the record, starts the scene and looks for the object placed from them.
 */
#include "boat/player.h"
#include "fishing/harvest_zone_detector.h"
#include "fishing/placed_harvest_poi.h"
#include "fishing/poi_manager.h"
#include "fishing/serialized_crab_pot_poi_data.h"
#include "start/game_scene_initializer.h"
#include "support/harbour.h"

using namespace murkwell;

namespace {

// Pots that try once a day and always catch cod, which takes two cells of eight.
class Pots : public testing::Test {
protected:
    Pots() {
        Game().POIManager = MakeShared<POIManager>();
        Game().Player->HarvestZoneDetector = Game().Player->object->Add<HarvestZoneDetector>();
        const auto kind = harbour.Kind<DeployableItemData>("pot");
        kind->timeBetweenCatchRolls = 1;
        kind->catchRate = 1;
        kind->gridConfig = Assets::Get<GridConfiguration>("layouts/counter");
        cod->canBeCaughtByPot = true;
    }
    Ref<HarvestZone> MakeShoal() {
        const auto shoal = SceneObject::Make("Shoal")->Add<HarvestZone>();
        shoal->zoneRadius = 50;
        shoal->harvestableItems = {cod};
        return shoal;
    }
    Shared<SerializedCrabPotPOIData> Deploy() {
        const auto item = Items().CreateItem<SpatialItemInstance>("pot");
        return MakeShared<SerializedCrabPotPOIData>(*item, 3.0f, 4.0f, 0.0f);
    }

    // Stands before cod, whose initializer calls it; members are built in the order they are
    // declared.
    Harbour harbour;
    Asset<FishItemData> cod = harbour.Kind<FishItemData>("cod");
};

} // namespace

TEST_F(Pots, CatchAtFixedTimesUntilTheyBreak) {
    MakeShoal();
    const auto pot = Deploy();
    // Rolls fall on days 1 and 2, so 2.5 days bring two cod and leave 0.5 until the third.
    EXPECT_TRUE(pot->AdjustStockLevels(2.5f));
    EXPECT_EQ(pot->GetStockCount(false), 2);
    EXPECT_FLOAT_EQ(pot->timeUntilNextCatchRoll, 0.5f);
    EXPECT_FALSE(pot->AdjustDurability(2.5f));
    EXPECT_FLOAT_EQ(pot->GetDurability(), 5.5f);

    // Eight cells hold four cod, so two more find room, however many rolls the 50 days bring.
    EXPECT_TRUE(pot->AdjustStockLevels(50));
    EXPECT_EQ(pot->GetStockCount(false), 4) << "it is full";
    // True comes from the call that breaks the pot: 50 days use up the 5.5 left, and the next call
    // has nothing to break.
    EXPECT_TRUE(pot->AdjustDurability(50));
    EXPECT_FALSE(pot->AdjustDurability(51)) << "it broke before";
    pot->AtrophyStock();
    EXPECT_FALSE(pot->AdjustStockLevels(60));
}

TEST_F(Pots, CatchWhatLivesWhereTheyLie) {
    const auto pot = Deploy();
    EXPECT_FALSE(pot->AdjustStockLevels(1)) << "nothing lives there";
    const auto shoal = MakeShoal();
    pot->RefreshCatchableItems();
    EXPECT_EQ(pot->GetFirstHarvestableItem(), cod);
    cod->canBeCaughtByPot = false;
    pot->RefreshCatchableItems();
    EXPECT_FALSE(pot->GetFirstHarvestableItem());
}

TEST_F(Pots, ComeBackWithTheirCatchWhenAGameGoesOn) {
    const auto shoal = MakeShoal();
    const auto pot = Deploy();
    pot->AdjustStockLevels(1);
    const auto forgotten = MakeShared<SerializedCrabPotPOIData>();
    // No item kind has this id. Loading must log one error that names it and still place the pot
    // that follows.
    forgotten->deployableItemId = "a pot of old";
    Record().serializedCrabPotPOIs = {forgotten, pot};
    Instantiate(Assets::Get<ObjectTemplate>("pots/start"));
    harbour.engine.RunFrames(3);
    EXPECT_THAT(harbour.engine.TakeErrors(), testing::ElementsAre(testing::HasSubstr("a pot of old")));

    const auto spots = Scenes::FindAll<PlacedHarvestPOI>();
    ASSERT_EQ(spots.size(), 1u);
    EXPECT_TRUE(spots[0]->IsCrabPotPOI());
    EXPECT_EQ(spots[0]->Position().x, 3);
    EXPECT_EQ(spots[0]->Stock(), 1);

    shoal->SetEnabled(false);
    pot->RefreshCatchableItems();
    EXPECT_FALSE(pot->GetFirstHarvestableItem());
    shoal->SetEnabled(true);
    EXPECT_TRUE(pot->GetFirstHarvestableItem()) << "pots hear of shoals that come later";
}
