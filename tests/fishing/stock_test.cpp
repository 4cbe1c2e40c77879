/*
 * Checks how a fishing spot's stock falls with catches and grows back with days, and which fish
 * the spot gives next. The stock lives in the record under the spot's id, so SetStock writes there
 * and the model reads it back. The fixture fixes the numbers for regrowth and gathers the ids of
 * depleted spots from the event. Bait works otherwise: its own list of fish is its stock.
 */
#include "fishing/bait_poi_data_model.h"
#include "fishing/item_poi_data_model.h"
#include "support/harbour.h"

using namespace murkwell;
using testing::ElementsAre;

namespace {

class Stock : public testing::Test {
protected:
    Stock() {
        Config().stockReplenishCoefficient = 0.5f;
        Config().minStockReplenish = 0.2f;
        Events().OnFishingSpotDepletedWithID.Add(&harbour,
                                                 [this](const std::string& id) { depletedSpots.push_back(id); });
        spot.id = "reef";
        spot.items = {cod};
    }
    void SetStock(float stock) { Record().harvestSpotStocks["reef"] = stock; }

    Harbour harbour;
    Asset<FishItemData> cod = harbour.Kind<FishItemData>("cod");
    Asset<FishItemData> elder = harbour.Kind<FishItemData>("cod-elder");
    HarvestPOIDataModel spot;
    std::vector<std::string> depletedSpots;
};

} // namespace

TEST_F(Stock, CountsASpotAsDepletedWhenItsLastCatchGoes) {
    constexpr float infinite = std::numeric_limits<float>::infinity();
    struct Case {
        float before, change;
        bool normalDepletion;
        float after;
        int depleted;
    };
    // Normal depletion counts when it takes the stock from 1 or more to below 1. So 1.5 to 0.5
    // counts, but 0.5 to 0 does not, as no whole fish was left to take. The stock stays between 0
    // and 5: 2 plus 10 gives 5, and minus infinity gives 0.
    for (const auto& [before, change, normalDepletion, after, depleted] :
         {Case{3, -1, true, 2, 0}, Case{1, -1, true, 0, 1}, Case{1, -1, false, 0, 0}, Case{0.5f, -1, true, 0, 0},
          Case{1.5f, -1, true, 0.5f, 1}, Case{2, 10, true, 5, 0}, Case{4, -infinite, false, 0, 0}}) {
        SetStock(before);
        Record().SetDepletedSpotCount(0);
        spot.AddStock(change, normalDepletion);
        EXPECT_EQ(spot.GetStockCount(true), after) << before << " " << change;
        EXPECT_EQ(Record().DepletedSpotCount(), depleted) << before << " " << change;
    }
    // Two of the seven cases deplete the spot, and the list is not emptied between them.
    EXPECT_THAT(depletedSpots, ElementsAre("reef", "reef"));
}

TEST_F(Stock, GrowsBackFasterTheMoreIsLeft) {
    struct Case {
        float before, days, after;
        bool isAnotherNumber;
    };
    // A day adds half of what is left: 2.5 gains 1.25, while 4 would reach 6 and stops at 5. An
    // empty spot still gains 0.5. The call returns true where the whole number changes, so 0 to
    // 0.5 gives false although the stock has grown. A step back in time adds nothing.
    for (const auto& [before, days, after, isAnotherNumber] :
         {Case{0, 1, 0.5f, false}, Case{2.5f, 1, 3.75f, true}, Case{4, 1, 5, true}, Case{5, 1, 5, false},
          Case{2.5f, -1, 2.5f, false}, Case{2, 0.1f, 2.1f, false}}) {
        SetStock(before);
        // Sets the time from which the next call measures; otherwise a case would count from where
        // the one before ended.
        spot.Init(10);
        EXPECT_EQ(spot.AdjustStockLevels(10 + days), isAnotherNumber) << before << " " << days;
        EXPECT_NEAR(spot.GetStockCount(true), after, 1e-4f) << before << " " << days;
    }
    spot.AdjustStockLevels(20);
    EXPECT_EQ(spot.lastUpdate, 20) << "the clock goes on also where nothing grows";
}

TEST_F(Stock, DependsOnTheTimeOfDayWhereNightsDiffer) {
    spot.usesTimeSpecificStock = true;
    for (const bool isDay : {true, false}) {
        Clock().IsDaytime = isDay;
        using enum HarvestQueryEnum;
        EXPECT_EQ(spot.IsHarvestable(), isDay ? VALID : INVALID_INCORRECT_TIME);
        EXPECT_EQ(spot.GetStockCount(false), isDay ? 3 : 0);
        EXPECT_EQ(spot.GetStockCount(true), 3);
        EXPECT_EQ(spot.GetNextHarvestableItem(), isDay ? cod : nullptr);
    }
    // The loop left the clock at night, so the elder is now the active fish, while
    // GetFirstHarvestableItem still looks at the day's list.
    spot.nightItems = {elder};
    EXPECT_EQ(spot.GetNextHarvestableItem(), elder);
    EXPECT_EQ(spot.GetActiveFirstHarvestableItem(), elder);
    EXPECT_EQ(spot.GetFirstHarvestableItem(), cod);
    // Less than one whole fish counts as no stock.
    SetStock(0.9f);
    EXPECT_EQ(spot.IsHarvestable(), HarvestQueryEnum::INVALID_NO_STOCK);
}

TEST_F(Stock, GivesCatchesByWeight) {
    cod->harvestItemWeight = 3;
    elder->harvestItemWeight = 1;
    spot.items = {cod, elder};
    // The weights 3 and 1 give cod the draws up to 3/4 and the elder the rest, so 0.7 is still cod
    // and 0.8 is not.
    for (const auto& [drawn, item] : {std::pair{0.1f, cod}, {0.7f, cod}, {0.8f, elder}}) {
        engine::Random::Script({drawn});
        EXPECT_EQ(spot.GetNextHarvestableItem(), item) << drawn;
    }
    cod->harvestItemWeight = elder->harvestItemWeight = 0;
    EXPECT_FALSE(spot.GetNextHarvestableItem());
}

TEST_F(Stock, TurnsSpecialOnlyWhereAberrationsSwim) {
    Config().specialSpotChanceDay = 0.5f;
    Clock().IsDaytime = true;
    // Scripts the next random number, so that the result hangs on the drawn value and the state
    // set before. A draw below the chance succeeds; 0 is the luckiest one.
    const auto roll = [this](float drawn) {
        engine::Random::Script({drawn});
        return spot.RollForSpecial();
    };
    EXPECT_FALSE(roll(0)) << "before the story brings aberrations";
    Record().SetCanCatchAberrations(true);
    EXPECT_TRUE(roll(0.4f));
    EXPECT_FALSE(roll(0.6f));
    spot.overrideDefaultDaySpecialChance = true;
    EXPECT_FALSE(roll(0)) << "a chance of its own, which is 0";
    spot.overrideDefaultDaySpecialChance = false;
    cod->harvestableType = HarvestableType::MURKWELL;
    EXPECT_FALSE(roll(0)) << "salvage never does";
    spot.items = {elder};
    EXPECT_FALSE(spot.CanBeSpecial());
}

TEST_F(Stock, OfBaitIsAPileOfFish) {
    BaitPOIDataModel bait;
    bait.id = "bait";
    bait.itemStock = {cod, cod, elder};
    // The pile is taken from its end, where the elder lies.
    EXPECT_EQ(bait.GetNextHarvestableItem(), elder);
    bait.AddStock(1, true);
    EXPECT_EQ(bait.GetStockCount(false), 3);
    for (int catches = 0; catches < 3; ++catches) bait.OnHarvested(true, true);
    EXPECT_EQ(bait.IsHarvestable(), HarvestQueryEnum::INVALID_NO_STOCK);
    EXPECT_THAT(depletedSpots, ElementsAre("bait"));
    EXPECT_EQ(Record().DepletedSpotCount(), 1);
}
