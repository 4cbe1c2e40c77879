/*
 * Money and goods change hands here: prices, sales, repairs, rot, the return of lost fish, units
 * and debt. Most calls go through Items(), which works on the game's record, and the tests read
 * hold, funds and notifications back from there. Steps within a test build on one another, since
 * funds, durability and damage carry over from one call to the next.
 */
#include "engine/console/console.h"
#include "fishing/harvest_poi.h"
#include "fishing/poi_manager.h"
#include "settings/settings_save_data.h"
#include "support/harbour.h"

using namespace murkwell;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Expected prices are parsed from text, so 3.6 is the exact decimal and not the nearest float. The
// result is dereferenced at once, so the text must be a valid number.
Decimal Price(const char* text) { return *Decimal::Parse(text); }

// Where cod swim.
Ref<HarvestPOI> MakeShoal(const std::string& id, float stock, Asset<FishItemData> cod) {
    const auto spot = SceneObject::Make(id)->Add<HarvestPOI>();
    const auto model = MakeShared<HarvestPOIDataModel>();
    model->id = id;
    model->startStock = stock;
    model->items = {cod};
    spot->harvestable = model;
    return spot;
}

} // namespace

TEST(Trade, PricesFollowConditionAndBargaining) {
    Harbour harbour;
    struct Case {
        std::string id;
        BuySellMode mode;
        float modifier, bartering, durability;
        const char* price;
    };
    // A shell is worth 6, and 6 × 0.5 × 1.2 = 3.6; a negative modifier gives 0 and not a negative
    // price. A pot is worth 100 at durability 8 and half of that at 4. At 0.1 its share would be
    // 1.25, but the price does not fall below 10. Durability 0 takes nothing from a shell.
    const Case cases[] = {
        {"shell", BuySellMode::SELL, 1, 1, 0, "6"},        {"shell", BuySellMode::SELL, 0.5f, 1.2f, 0, "3.6"},
        {"shell", BuySellMode::BUY, 0.5f, 1.2f, 0, "3.2"}, {"shell", BuySellMode::SELL, -1, 1, 0, "0"},
        {"crown", BuySellMode::SELL, 1, 1, 0, "123456.8"}, {"pot", BuySellMode::SELL, 1, 1, 8, "100"},
        {"pot", BuySellMode::SELL, 1, 1, 4, "50"},         {"pot", BuySellMode::SELL, 1, 1, 0.1f, "10"},
        {"drill", BuySellMode::SELL, 1, 1, 2, "25"},       {"ice", BuySellMode::SELL, 1, 1, 1, "5"}};
    for (const auto& [id, mode, modifier, bartering, durability, price] : cases) {
        // The harbour serves all rows, so the modifier has to be set anew in each, or the one from
        // the row before would still count.
        Game().PlayerStats->ResearchedBarteringModifier = bartering;
        const auto item = Items().CreateItem<SpatialItemInstance>(id);
        item->durability = durability;
        EXPECT_EQ(Items().GetItemValue(*item, mode, modifier), Price(price)) << id << " " << price;
    }
}

TEST(Trade, PricesOfFishFollowSizeAndFreshness) {
    Harbour harbour;
    struct Case {
        float size, freshness, modifier;
        const char* price;
    };
    // Size leads from 10 at 0 to 20 at 1 and counts no further. Freshness 3 pays in full, 2 and 1
    // pay 0.8, and 0.5 pays half: size 0.5 at freshness 2 makes 15 × 0.8 = 12. A modifier of 1.5
    // raises the price, but one of 0.5 does not lower it.
    const Case cases[] = {{0, 3, 1, "10"}, {1, 3, 1, "20"},   {1.3f, 3, 1, "20"}, {0.5f, 2, 1, "12"},
                          {0, 1, 1, "8"},  {0, 0.5f, 1, "5"}, {0, 3, 0.5f, "10"}, {0, 3, 1.5f, "15"}};
    const auto fish = Items().CreateItem<FishItemInstance>("cod");
    for (const auto& [size, freshness, modifier, price] : cases) {
        fish->size = size;
        fish->freshness = freshness;
        EXPECT_EQ(Items().GetItemValue(*fish, BuySellMode::SELL, modifier), Price(price)) << size << freshness;
    }
}

TEST(Trade, SalesEmptyTheHoldAndFillThePurse) {
    Harbour harbour;
    const auto shell = harbour.Put("shell", 0, 1);
    const auto net = harbour.Put("net", 2, 0);
    // This shell lies in the trawl net, so a sale has to find and remove its goods in both grids.
    const auto caught = Items().CreateItem<SpatialItemInstance>("shell");
    Record().TrawlNet().AddObjectToGridData(caught, {0, 0, 0}, false);

    // Selling nothing must not announce a sale.
    Items().SellItems({}, 1, true);
    EXPECT_THAT(harbour.TakeNotifications(), IsEmpty());
    Items().SellItems({shell, caught}, 1, true);
    EXPECT_THAT(harbour.TakeNotifications(), ElementsAre("notification.sell-fish-bulk"));
    EXPECT_THAT(harbour.IdsInHold(), ElementsAre("engine", "net"));
    EXPECT_THAT(Record().TrawlNet().spatialItems, IsEmpty());
    // Two shells at 6 each on top of the first 100.
    EXPECT_EQ(Record().Funds(), 112);
    EXPECT_EQ(Record().GetItemTransactionById("shell")->sold, 2);

    // With false as the last argument the sale is announced, but the net stays in the hold.
    Items().SellItems({net}, 1, false);
    EXPECT_THAT(harbour.TakeNotifications(), ElementsAre("notification.sell-item"));
    EXPECT_THAT(harbour.IdsInHold(), ElementsAre("engine", "net"));
}

TEST(Repairs, CostWhatIsBrokenAndWorn) {
    Harbour harbour;
    const auto pot = harbour.Put("pot", 0, 1);
    const auto net = harbour.Put("net", 1, 1);
    harbour.Put("dmg", 0, 2);
    harbour.Put("dmg", 1, 2);
    pot->ChangeDurability(-3);
    // Durability stops at 0, so the net has lost 10 and not 100.
    net->ChangeDurability(-100);
    EXPECT_EQ(net->durability, 0);
    // Two damaged cells at 10, three points of the pot at 5 and ten of the net at 3 make 65.
    EXPECT_EQ(Items().GetRepairAllCost(), 2 * 10 + 3 * 5 + 10 * 3);

    // One short of 65, so nothing is mended. From 70 the 65 are taken and 5 remain.
    Record().SetFunds(64);
    Items().RepairHullDamage(false);
    EXPECT_EQ(Record().GetNumberOfDamagedSlots(), 2) << "too dear";
    Record().SetFunds(70);
    Items().RepairHullDamage(false);
    EXPECT_EQ(Record().GetNumberOfDamagedSlots(), 0);
    EXPECT_EQ(Record().Funds(), 5);
    // The hull is whole again, but the pot's wear stays until the durability of the items is
    // repaired.
    EXPECT_EQ(pot->durability, 5);
    Items().RepairAllItemDurability();
    EXPECT_EQ(pot->durability, 8);
    EXPECT_EQ(Items().GetRepairAllCost(), 0);
}

TEST(Repairs, AKitMendsTwoCellsAndEquipmentFirst) {
    Harbour harbour;
    const auto first = harbour.Put("dmg", 0, 2);
    const auto second = harbour.Put("dmg", 1, 2);
    harbour.Put("dmg", 0, 0); // below the engine
    Items().UseRepairKit();
    // The damage below the engine was added last but is mended in the first round, together with
    // the first of the other two. The message waits for the second kit, when no damage is left.
    EXPECT_THAT(Hold().spatialUnderlayItems, ElementsAre(second));
    EXPECT_THAT(harbour.TakeNotifications(), IsEmpty());
    Items().UseRepairKit();
    EXPECT_THAT(Hold().spatialUnderlayItems, IsEmpty());
    EXPECT_THAT(harbour.TakeNotifications(), ElementsAre("notification.hull-repaired"));
}

TEST(Rot, TakesTheFirstCellOfAFish) {
    Harbour harbour;
    const auto fish = harbour.Put<FishItemInstance>("cod", 1, 1);
    fish->isInfected = true;
    // Nothing happens to an infected fish, not even a message: the one notification taken at the
    // end belongs to the second call.
    Items().ReplaceFishWithRot(fish, Hold(), true);
    EXPECT_THAT(harbour.IdsInHold(), ElementsAre("engine", "cod")) << "infected fish never rot";
    fish->isInfected = false;
    Items().ReplaceFishWithRot(fish, Hold(), true);
    EXPECT_THAT(harbour.IdsInHold(), ElementsAre("engine", "rot"));
    EXPECT_EQ(Hold().GetItemAtPosition({1, 1, 0})->id, "rot");
    // The fish covered (1, 1) and (2, 1). Rot takes up one cell, so the second becomes free.
    EXPECT_FALSE(Hold().GetItemAtPosition({2, 1, 0}));
    EXPECT_THAT(harbour.TakeNotifications(), ElementsAre("notification.rot"));
}

TEST(Items, ComeBackToTheEmptiestSpotWhenTheyMustNotRunOut) {
    Harbour harbour;
    Game().POIManager = MakeShared<POIManager>();
    // A reference into the manager, so the assignment below is what makes the shoals known to it.
    auto& shoals = Game().POIManager->GetHarvestPOIs();
    const auto cod = harbour.Kind<FishItemData>("cod");
    shoals = {MakeShoal("north", 2, cod), MakeShoal("south", 1, cod), MakeShoal("west", 1, cod)};
    const auto destroy = [&] {
        Events().TriggerItemDestroyed(cod, true);
        std::vector<float> stocks;
        for (const auto& shoal : shoals) stocks.push_back(shoal->Stock());
        return stocks;
    };
    // Without the flag on the fish's data a destroyed cod is simply lost.
    EXPECT_THAT(destroy(), ElementsAre(2, 1, 1));
    cod->regenHarvestSpotOnDestroy = true;
    // South and west are equally empty at 1. One cod comes back, and it goes to the first of them
    // in the list.
    EXPECT_THAT(destroy(), ElementsAre(2, 2, 1));
}

TEST(Items, AreMeasuredInTheUnitsOfThePlayer) {
    Harbour harbour;
    const auto cod = harbour.Kind<FishItemData>("cod");
    const auto size = [&](float share) { return Items().GetFormattedFishSizeString(share, *cod); };
    // The share is held between 0 and 1, where a cod measures 20 cm and 1.2 m. Depths are
    // multiplied by ten: 1.234 becomes 12.3 m.
    EXPECT_EQ(size(-0.5f), "20.00 cm");
    EXPECT_EQ(size(1.7f), "1.20 m");
    EXPECT_EQ(Items().GetFormattedDepthString(1.234f), "12.3m");

    // There must be settings data before the unit can be changed. With unit 1 the same 20 cm read
    // 7.9 inches, 1.2 m is about 47 inches or 3' 11", and 12.34 m is about 40 feet.
    Game().SaveManager->activeSettingsData = MakeShared<SettingsSaveData>();
    Settings().units = 1;
    EXPECT_EQ(size(0), "7.9\"");
    EXPECT_EQ(size(1), "3' 11\"");
    EXPECT_EQ(Items().GetFormattedDepthString(1.234f), "40ft");
}

TEST(Debt, IsPaidFromTheConsole) {
    Harbour harbour;
    Console::Run("debt.pay 30");
    EXPECT_EQ(Record().RezazurAzerirRepayments(), 30);
    // Paying from the console raises the repayments without touching the purse.
    EXPECT_EQ(Record().Funds(), 100);
    Console::Run("debt.pay 0");
    // Zero is turned down like a negative sum and leaves the repayments as they were.
    EXPECT_THAT(harbour.engine.TakeErrors(), ElementsAre("[ItemManager] RepayDebt() no negative numbers please"));
    EXPECT_EQ(Record().RezazurAzerirRepayments(), 30);
}
