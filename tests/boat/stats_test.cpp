/*
 * Checks the figures that PlayerStats works out from equipment, books and the hull. The tests
 * change the hold, the record or an item's data, and then have the stats worked out again, by a
 * direct call or by a game event. Results are read from the stats themselves or, for moved items,
 * from OnPlayerStatsChanged.
 */
#include "hold/grid_object.h"
#include "support/sailing.h"

using namespace murkwell;

TEST(Stats, ComeFromWhatIsInstalled) {
    Sailing sailing;
    PlayerStats& stats = sailing.Stats();
    const auto rod = sailing.Put("long-rod", 0, 1);
    sailing.Put("lamp", 1, 1);
    const auto brightLamp = sailing.Put("lighthouse-lamp", 2, 1);
    sailing.Put("reverse-gear", 3, 1);
    const auto secondGear = sailing.Put("reverse-gear", 0, 2);
    stats.CalculateAllStats();
    EXPECT_TRUE(stats.GetHasEquipmentForHarvestType(HarvestableType::COASTAL, true));
    EXPECT_FALSE(stats.GetHasEquipmentForHarvestType(HarvestableType::OCEANIC, false));
    EXPECT_FLOAT_EQ(stats.FishingSpeedModifier(), 1.5f);
    EXPECT_FLOAT_EQ(stats.MinigameFishingSpeedModifier(), std::pow(1.5f, 0.45f));
    EXPECT_FLOAT_EQ(stats.TotalAberrationCatchModifier(), 0.1f);
    EXPECT_FLOAT_EQ(stats.LightLumens, 150);
    EXPECT_FLOAT_EQ(stats.LightRange, 35);
    EXPECT_FLOAT_EQ(stats.SanityModifier, 0.25f);
    // Two gears add up on a base of 1: 1 + 0.25 + 0.25 = 1.5, where multiplying would give 1.5625.
    // A kind of gadget that is not installed leaves the base.
    EXPECT_EQ(stats.GetGadgetModifierForType(GadgetEffect::REVERSE_SPEED), Decimal(1.5));
    EXPECT_EQ(stats.GetGadgetModifierForType(GadgetEffect::TURN_SPEED), Decimal(1));

    for (const auto& item : {rod, brightLamp, secondGear}) item->SetIsOnDamagedCell(true);
    Events().TriggerEquipmentDamageChanged({});
    // Asked with false, a rod on a damaged cell still counts as equipment, though it no longer
    // speeds up the fishing.
    EXPECT_TRUE(stats.GetHasEquipmentForHarvestType(HarvestableType::COASTAL, false));
    EXPECT_FLOAT_EQ(stats.FishingSpeedModifier(), 1);
    EXPECT_FLOAT_EQ(stats.TotalAberrationCatchModifier(), 0.1f);
    // With the lighthouse lamp damaged the range falls from 35 to 20, which the plain lamp still
    // gives.
    EXPECT_FLOAT_EQ(stats.LightRange, 20);
    EXPECT_EQ(stats.GetGadgetModifierForType(GadgetEffect::REVERSE_SPEED), Decimal(1.25));
}

TEST(Stats, FollowEquipmentThatIsMovedInTheHold) {
    Sailing sailing;
    int changes = 0;
    Events().OnPlayerStatsChanged.Add(&sailing, [&] { ++changes; });
    const auto view = SceneObject::Make("Item")->Add<GridObject>();
    // Clears the counter first, so each call answers for its own placement. The stats may change
    // only for equipment that was placed successfully and lies in the inventory.
    const auto place = [&](const char* id, GridObjectState state, bool result) {
        changes = 0;
        view->spatialItemInstance = Items().CreateItem<SpatialItemInstance>(id);
        view->state = state;
        Events().TriggerItemPlaceCompleteEvent(view, result);
        return changes > 0;
    };
    EXPECT_TRUE(place("long-rod", GridObjectState::IN_INVENTORY, true));
    EXPECT_FALSE(place("long-rod", GridObjectState::IN_INVENTORY, false));
    EXPECT_FALSE(place("long-rod", GridObjectState::IN_SHOP, true));
    EXPECT_FALSE(place("shell", GridObjectState::IN_INVENTORY, true));
}

TEST(Stats, GrowWithBooksAndTheHull) {
    Sailing sailing;
    const auto book = MakeShared<ResearchableItemInstance>();
    book->id = "book-barter-1";
    book->progress = 1;
    Record().AddNonSpatialItemInstance(book);
    const auto data = sailing.Kind<ResearchableItemData>("book-barter-1");
    data->researchBenefitType = ResearchBenefitType::BARTER;
    // The factor is 1 plus the benefit, held between 1 and 1.99: 0.2 gives 1.2, 1.5 would give 2.5
    // and is cut to 1.99, and -0.5 is raised to 1.
    for (const auto& [benefit, factor] : {std::pair{0.2f, 1.2f}, std::pair{1.5f, 1.99f}, std::pair{-0.5f, 1.0f}}) {
        data->researchBenefitValue = benefit;
        Events().TriggerBookReadCompleted(book);
        EXPECT_FLOAT_EQ(sailing.Stats().ResearchedBarteringModifier, factor);
    }
    // From tier 1 to 3 the threshold grows by two, from 3 to 5 by just one, so it is not simply
    // the tier plus 2.
    for (const auto& [tier, threshold] : {std::pair{1, 3}, std::pair{3, 5}, std::pair{5, 6}}) {
        Record().SetHullTier(tier);
        sailing.Stats().CalculateDamageThreshold();
        EXPECT_EQ(sailing.Stats().DamageThreshold, threshold) << tier;
    }
}
