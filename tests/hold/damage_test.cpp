/*
 * Checks how hits break cells of the hold and what they do to the items there, and how fish fall
 * ill. Hits go through the grid manager, aimed at a cell, at a kind of item, or with -1 at a
 * random cell; each one leaves a leak in the underlay of the hold. Where chance decides the
 * result, the test scripts the random draws, so their number and order must match what the code
 * draws.
 */
#include "boat/player.h"
#include "hold/grid_manager.h"
#include "sound/vibration_data.h"
#include "support/harbour.h"

using namespace murkwell;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

// The harbour with a shipwright, so that the hold can be damaged.
class Reef : public Harbour {
public:
    GridManager& grids = Grids();

    Reef() {
        Record().availableDestinations.Add("shipwright");
        // A hit takes a quarter of the durability: a net of 10 comes down to 7.5.
        Config().deployableDamagePerHitProportional = 0.25f;
    }
    std::vector<IntVector2> Leaks() {
        std::vector<IntVector2> leaks;
        // Leaks keep the order in which the underlay lists them, and the tests compare them in
        // that order.
        for (const auto& leak : Hold().spatialUnderlayItems) leaks.emplace_back(leak->x, leak->y);
        return leaks;
    }
    Shared<FishItemInstance> PutFish(int x, int y) { return Put<FishItemInstance>("cod", x, y); }
};

} // namespace

TEST(Damage, DoesToItemsWhatTheirKindSays) {
    struct Case {
        const char* item;
        DamageMode mode;
        const char* notice;
        bool survives;
        float durability;
    };
    for (const auto& [item, mode, notice, survives, durability] :
         {Case{"cod", DamageMode::DESTROY, "Cod</color> lost", false, 0},
          Case{"net", DamageMode::DURABILITY, "Net</color> worn", true, 7.5f},
          Case{"engine", DamageMode::OPERATION, "Engine</color> broken", true, 0}}) {
        Reef reef;
        reef.Kind<SpatialItemData>(item)->damageMode = mode;
        // The item lies at 0, 1 and is hit at 1, 1, so the hit has to find it by a cell other than
        // its origin.
        const auto target = reef.Put(item, 0, 1);
        EXPECT_TRUE(reef.grids.AddDamageToInventory(1, 1, 1)) << item;
        EXPECT_THAT(reef.TakeNotifications(), ElementsAre(HasSubstr(notice)));
        EXPECT_THAT(reef.Leaks(), ElementsAre(IntVector2(1, 1)));
        EXPECT_EQ(Hold().GetItemAtPosition({0, 1, 0}), survives ? target : nullptr);
        // The handle kept by the test still reads the cod after it has gone from the hold.
        EXPECT_EQ(target->durability, durability);
    }
}

TEST(Damage, NeedsACellThatCanStillBreak) {
    Reef reef;
    int hits = 0;
    Events().OnPlayerDamaged.Add(&reef, [&] { ++hits; });
    reef.Put("shell", 1, 2);
    for (const IntVector2 cell : {IntVector2(1, 2), IntVector2(3, 2), IntVector2(9, 9)}) {
        EXPECT_FALSE(reef.grids.AddDamageToInventory(1, cell.x, cell.y))
            << "unbreakable, hidden or outside: " << cell.x;
    }
    // Neither a call for no hits nor one on an immune player may break a cell or raise the event.
    EXPECT_FALSE(reef.grids.AddDamageToInventory(0, -1, -1));
    Game().Player->IsImmuneModeEnabled = true;
    EXPECT_FALSE(reef.grids.AddDamageToInventory(1, -1, -1));
    EXPECT_EQ(hits, 0);

    Game().Player->IsImmuneModeEnabled = false;
    EXPECT_TRUE(reef.grids.AddDamageToInventory(2, -1, -1));
    // The draws are not scripted here, so only the number of leaks is certain, not their place.
    EXPECT_EQ(reef.Leaks().size(), 2u);
    EXPECT_EQ(hits, 1) << "one for all hits of a call";
}

TEST(Damage, TakesTheFirstCellInColumnsAfterAHundredMisses) {
    Reef reef;
    Hold().Clear(true);
    for (const IntVector2 cell : {IntVector2(0, 0), IntVector2(0, 1), IntVector2(1, 1)})
        reef.Put("shell", cell.x, cell.y);
    // Two draws for each of a hundred tries, all of which end on the shell at 1, 1. The search
    // that follows goes down the first column past the shells at 0, 0 and 0, 1 and takes 0, 2;
    // going along the rows it would have taken 1, 0.
    engine::Random::Script(std::vector<float>(200, 0.4f)); // always 1, 1
    EXPECT_TRUE(reef.grids.AddDamageToInventory(1, -1, -1));
    EXPECT_THAT(reef.Leaks(), ElementsAre(IntVector2(0, 2)));
}

TEST(Damage, AimsAtWhatStillWorks) {
    Reef reef;
    const auto engine = Hold().spatialItems.front();
    reef.grids.AddDamageToInventory(ItemType::EQUIPMENT, ItemSubtype::ENGINE);
    EXPECT_THAT(reef.Leaks(), ElementsAre(IntVector2(0, 0)));
    EXPECT_TRUE(engine->GetIsOnDamagedCell());
    // A place outside the hold, so that 0, 0, 0 below must have been written by the call.
    IntVector3 place{9, 9, 9};
    EXPECT_TRUE(reef.grids.GetGridCoordWithDamageAndType(ItemType::EQUIPMENT, ItemSubtype::ENGINE, place));
    EXPECT_EQ(place, IntVector3(0, 0, 0));

    // The only engine is broken by now, so the aimed hit falls back to a random cell, and these
    // draws make it 2, 1.
    engine::Random::Script({0.5f, 0.5f});
    reef.grids.AddDamageToInventory(ItemType::EQUIPMENT, ItemSubtype::ENGINE);
    EXPECT_THAT(reef.Leaks(), ElementsAre(IntVector2(0, 0), IntVector2(2, 1))) << "nothing left to aim at";

    // Empties the list, so that the notice checked next comes from the repair.
    reef.TakeNotifications();
    Items().RepairHullDamage(true);
    EXPECT_THAT(reef.TakeNotifications(), testing::Contains(HasSubstr("Engine</color> works")));
    EXPECT_FALSE(engine->GetIsOnDamagedCell());
    EXPECT_FALSE(reef.grids.GetGridCoordWithDamageAndType(ItemType::EQUIPMENT, ItemSubtype::ENGINE, place));
}

TEST(Infection, BeginsWithOneFishThatCanFallIll) {
    Reef reef;
    const auto well = reef.PutFish(0, 1);
    const auto immune = reef.Put<FishItemInstance>("cod-pale", 0, 2);
    reef.Kind<FishItemData>("cod-pale")->isAberration = true;
    // The engine, a fish that is immune and a place outside the hold: none of them can be
    // infected, and no notice may appear.
    for (const char* line : {"infect 0 0", "infect 0 2", "infect 7 7"}) Console::Run(line);
    EXPECT_THAT(reef.TakeNotifications(), IsEmpty());
    Console::Run("infect");
    EXPECT_TRUE(well->isInfected);
    EXPECT_FALSE(immune->isInfected);
    EXPECT_THAT(reef.TakeNotifications(), ElementsAre(HasSubstr("infected")));
    // One cod is ill already and the other is an aberration, so there is no one to pick.
    Console::Run("infect");
    EXPECT_THAT(reef.TakeNotifications(), IsEmpty()) << "nobody is left";
}

// A fish beside the splash with two cells is in danger twice.
TEST(Infection, SpreadsAroundDarkWater) {
    struct Case {
        std::vector<float> draws;
        bool falls;
    };
    // A draw below the chance of 0.5 infects. The fish gets one draw for each cell of the splash:
    // 0.9 and 0.9 both spare it, while 0.9 and 0.1 spare it once and then infect it.
    for (const auto& [draws, falls] : {Case{{0.9f, 0.9f}, false}, Case{{0.9f, 0.1f}, true}}) {
        Reef reef;
        Config().darkSplashInfectionChance = 0.5f;
        reef.grids.darkSplashItemData = reef.Kind<SpatialItemData>("shell");
        reef.grids.darkSplashVibrationData = Assets::Get<VibrationData>("shake");
        const auto fish = reef.PutFish(0, 1);
        std::vector<float> script{0, 0.99f, 0}; // rotation and place of the splash: 0, 2
        // The draws for the fish must come after the three that place the splash, or they would
        // move the splash instead.
        script.insert(script.end(), draws.begin(), draws.end());
        engine::Random::Script(script);
        reef.grids.TryAddDarkSplashToInventory();
        // The result for the fish means something only if the splash really lies beside it.
        ASSERT_TRUE(Hold().GetItemAtPosition({0, 2, 0}));
        EXPECT_EQ(fish->isInfected, falls);
        EXPECT_THAT(reef.TakeNotifications(), ElementsAre(HasSubstr("splash")));
    }
}
