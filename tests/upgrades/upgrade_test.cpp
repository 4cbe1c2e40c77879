/*
 * Checks that upgrades change the hold, the funds and the hull, that cargo survives a new hull or
 * overflows in a fixed order, and that game content loads and unloads. Upgrades go through the
 * manager, and the results are read from the record, the hold and the player's stats. Loading only
 * starts with the call and needs frames to finish, so the loading tests run the engine before they
 * look.
 */
#include "core/data_loader.h"
#include "hold/grid_manager.h"
#include "support/harbour.h"

using namespace murkwell;
using testing::ElementsAre;

TEST(Upgrades, OpenCellsNowAndInEachLaterGame) {
    Harbour harbour;
    // Asks the hold afresh at each call, always about the same spot, which is closed until the
    // upgrade.
    const auto fits = [&] {
        IntVector3 place;
        return Hold().TestPos(*harbour.Kind<SpatialItemData>("shell"), 3, 2, 0, place);
    };
    EXPECT_FALSE(fits());
    const auto rear = Game().UpgradeManager->GetUpgradeDataById("rear-1");
    Game().UpgradeManager->AddUpgrade(rear, false);
    EXPECT_EQ(Record().Funds(), 75);
    EXPECT_TRUE(fits());
    // After the record is set up again, the cell has to be open without a second purchase.
    Record().Init();
    EXPECT_TRUE(fits());
}

TEST(Upgrades, ANewHullTakesTheCargoOver) {
    Harbour harbour;
    harbour.Put("pot", 0, 1);
    harbour.Put("shell", 1, 1);
    harbour.Put<FishItemInstance>("cod", 2, 1);
    harbour.Put("murkwell1", 0, 2);
    // With true nothing is paid, as the funds below show; the tests that pass false end with 75.
    Game().UpgradeManager->AddUpgrade(Game().UpgradeManager->GetHullUpgradeDataByTier(2), true);
    EXPECT_EQ(Hold().GetCountNonHiddenCells(), 18);
    // The engine was aboard already. The order counts here, so this also fails if the cargo is
    // moved over in another sequence.
    EXPECT_THAT(harbour.IdsInHold(), ElementsAre("murkwell1", "engine", "shell", "pot", "cod"));
    EXPECT_EQ(Record().HullTier(), 2);
    EXPECT_EQ(Game().PlayerStats->DamageThreshold, 4);
    EXPECT_EQ(Record().Funds(), 100);
}

TEST(Upgrades, OfASmallerHullAreOutgrown) {
    Harbour harbour;
    auto& upgrades = *Game().UpgradeManager;
    const auto rear = upgrades.GetUpgradeDataById("rear-1");
    EXPECT_FALSE(upgrades.IsOutgrown(*rear));
    upgrades.AddUpgrade(upgrades.GetHullUpgradeDataByTier(2), true);
    EXPECT_TRUE(upgrades.IsOutgrown(*rear));
}

TEST(Upgrades, CostNothingWhenTheyChangeNothing) {
    Harbour harbour;
    auto& upgrades = *Game().UpgradeManager;
    const auto rear = upgrades.GetUpgradeDataById("rear-1");
    upgrades.AddUpgrade(rear, false);
    upgrades.AddUpgrade(rear, false);
    EXPECT_EQ(Record().Funds(), 75) << "it is his already";
    // The list starts at 0, so entry 1 is the layout of tier 2. Without it the hull must be
    // refused before any money is taken or the tier changes.
    Config().hullTierGridConfigs[1] = {};
    upgrades.AddUpgrade(upgrades.GetHullUpgradeDataByTier(2), false);
    EXPECT_EQ(Record().Funds(), 75) << "there is no layout for it";
    EXPECT_EQ(Record().HullTier(), 1);
    EXPECT_EQ(Record().GetOwnedUpgrades().size(), 1u);
    harbour.engine.TakeErrors();
}

TEST(Cargo, GoesElsewhereOrIsSoldWhenItDoesNotFit) {
    Harbour harbour;
    auto& storage = Record().Storage();
    std::vector<Shared<SpatialItemInstance>> shells;
    for (int count = 0; count < 7; ++count) {
        shells.push_back(Items().CreateItem<SpatialItemInstance>("shell"));
    }
    SerializableGrid shelf;
    // The shelf gets the same layout as the storage, so the two have equal room.
    shelf.Init(storage.GridConfiguration(), false);
    // False, because not all found a place on the shelf. Of the 7 shells, 2 go there, 2 to storage
    // and 2 to overflow; the last one is sold, which shows in the funds.
    EXPECT_FALSE(Grids().AddBulkItemInstancesToGrid(shells, true, shelf, &storage));
    EXPECT_EQ(shelf.spatialItems.size(), 2u);
    EXPECT_EQ(storage.spatialItems.size(), 2u);
    EXPECT_EQ(Record().OverflowStorage().spatialItems.size(), 2u);
    EXPECT_EQ(Record().Funds(), 106);
    EXPECT_THAT(harbour.TakeNotifications(), ElementsAre("notification.upgrade.items-sent-to-overflow"));
}

TEST(Content, IsLoadedForEachGameAndForgottenAfterIt) {
    Harbour harbour;
    auto& loader = *Game().DataLoader;
    // The second round would find doubled counts, such as 6 quests instead of 3, if the end of a
    // game left anything in the lists.
    for (int game = 0; game < 2; ++game) {
        loader.Load();
        EXPECT_FALSE(loader.HasLoaded());
        harbour.engine.RunFrames(2);
        EXPECT_TRUE(loader.HasLoaded());
        EXPECT_EQ(loader.allQuests.Count(), 3u);
        EXPECT_EQ(loader.allQuestSteps.Count(), 7u);
        EXPECT_EQ(loader.allGridConfigs.Count(), 3u);
        Game().EndGame();
        EXPECT_FALSE(loader.HasLoaded());
        EXPECT_FALSE(Items().HasLoaded());
        EXPECT_TRUE(loader.allQuests.IsEmpty());
    }
}

TEST(Content, ThatCannotBeLoadedIsAnError) {
    Harbour harbour;
    Assets::troubles["layouts"].fails = true;
    // Kept, because the failure comes out only when the result is asked for, not from the call
    // itself.
    const auto load = Game().DataLoader->Load();
    harbour.engine.RunFrames(2);
    EXPECT_FALSE(Game().DataLoader->HasLoaded());
    EXPECT_THROW(load.Result(), std::runtime_error);
    harbour.engine.TakeErrors();
    // The troubles are shared by all tests; left in place, they would make later loads of the
    // layouts fail.
    Assets::troubles.clear();
}
