/*
 * Fish in the hold lose freshness, turn to rot or infect their neighbours, and ice slows the loss.
 * Each test sets the rates it needs in the shared configuration, fills the hold and starts the
 * service concerned. It then either calls the service directly or moves the record's clock and
 * runs the engine, so that the service finds the elapsed days by itself.
 */
#include "items/freshness_coroutine.h"
#include "items/infection_helper.h"
#include "support/harbour.h"

using namespace murkwell;
using testing::ElementsAre;
using testing::ElementsAreArray;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

// Gives a plain reference to a component that belongs to the scene, so it may be used only while
// the scene object lives.
template <class Service>
Service& Start() {
    return *SceneObject::Make("Services")->Add<Service>();
}

// Moves the clock of the record alone. The engine has to run afterwards before a service can
// notice the days.
void PassDays(Harbour& harbour, double days) { Record().SetTime(Record().Time() + Decimal(days)); }

} // namespace

TEST(Freshness, FishSpoilMoreSlowlyBesideIceThatMelts) {
    struct Case {
        int ice, iceForAll;
        float days, freshness, iceLeft;
    };
    // A block covers two cells. One block of the four cells wanted gives half of 0.8, so a day
    // costs 1 - 0.4 = 0.6: the fish falls from 3 to 2.4 and the ice from 2 to 1.4. With four cells
    // the loss is 0.2, and cells beyond the number wanted add nothing. Where that number is 0
    // there is no cooling, and both lose a full 1.
    const Case cases[] = {{0, 4, 1, 2, 0},                              // nothing cools
                          {1, 4, 1, 2.4f, 1.4f},                        // half of the ice that would be of use
                          {2, 4, 1, 2.8f, 1.8f}, {2, 2, 1, 2.8f, 1.8f}, // more is of no use
                          {1, 0, 1, 2, 1},       {1, 4, 5, 1, 0}}; // it is gone at once, but has cooled all the time
    for (const auto& [ice, iceForAll, days, freshness, iceLeft] : cases) {
        Harbour harbour;
        auto& config = Config();
        config.freshnessLossPerDay = 1;
        config.maxFreshnessLossReduction = 0.8f;
        config.cellsForMaxFreshnessLossReduction = iceForAll;
        config.freshnessLossReductionCurve = Curve::Linear(0, 0, 1, 1);
        const auto fish = harbour.Put<FishItemInstance>("cod", 2, 0);
        // Five days at 0.6 cost 3, so the fish starts at 4 to end at 1 instead of running out.
        fish->freshness = days > 1 ? 4.0f : 3.0f;
        std::vector<Shared<SpatialItemInstance>> blocks;
        for (int block = 0; block < ice; ++block) blocks.push_back(harbour.Put("ice-block", 2 * block, 1));
        Start<FreshnessCoroutine>().AdjustItemFreshness(days);
        EXPECT_FLOAT_EQ(fish->freshness, freshness) << ice << " " << days;
        EXPECT_FLOAT_EQ(blocks.empty() ? 0 : std::max(blocks.front()->durability, 0.0f), iceLeft);
        // The engine and the fish make 2. A melted block leaves the hold, but the test's own
        // pointer keeps it alive, so its durability can still be read above.
        EXPECT_EQ(Hold().spatialItems.size(), 2u + (iceLeft > 0 ? blocks.size() : 0u));
    }
}

TEST(Freshness, SpoiltFishBecomeRotButInfectedOnesStay) {
    Harbour harbour;
    Config().freshnessLossPerDay = 1;
    // Half a day costs 0.5, more than the 0.1 that is left.
    harbour.Put<FishItemInstance>("cod", 2, 0)->freshness = 0.1f;
    harbour.Put<FishItemInstance>("cod", 0, 1)->Infect();
    auto& service = Start<FreshnessCoroutine>();
    service.secondsBetweenChecks = 1;
    harbour.engine.RunSeconds(0.5);
    PassDays(harbour, 0.5);
    // The days have passed, but no frame has run since, so the hold is unchanged until the next
    // check, which comes once a second.
    EXPECT_THAT(harbour.IdsInHold(), ElementsAre("engine", "cod", "cod"));
    harbour.engine.RunSeconds(1);
    // The rot is a new item at the end of the list, while the infected cod keeps its place. The
    // line below shows that the rot lies on the first cell of the spoilt fish.
    EXPECT_THAT(harbour.IdsInHold(), ElementsAre("engine", "cod", "rot"));
    EXPECT_EQ(Hold().GetItemAtPosition({2, 0, 0})->id, "rot");
}

// The sick fish lies on the cells (0, 1) and (1, 1), the upright one beside it on (2, 1) and (2, 0), the third on
// (0, 2) and (1, 2).
TEST(Infection, EachPairOfTouchingCellsIsAChance) {
    struct Case {
        std::vector<float> rolls;
        std::vector<bool> infected;
    };
    // Against a chance of 0.5 a roll of 0.1 infects and 0.9 does not. A low fourth roll reaches
    // the upright fish alone, a low sixth one the fish below alone, and two low rolls at the start
    // reach both.
    const Case cases[] = {{{0.9f, 0.9f, 0.9f, 0.9f, 0.9f, 0.9f}, {false, false}},
                          {{0.1f, 0.1f}, {true, true}},
                          {{0.9f, 0.9f, 0.9f, 0.1f, 0.9f, 0.9f}, {true, false}},
                          {{0.9f, 0.9f, 0.9f, 0.9f, 0.9f, 0.1f}, {false, true}}};
    for (const auto& [rolls, infected] : cases) {
        Harbour harbour;
        Config().itemInfectionSpreadChance = 0.5f;
        harbour.Put<FishItemInstance>("cod", 0, 1)->Infect();
        const auto upright = Items().CreateItem<FishItemInstance>("cod");
        Hold().AddObjectToGridData(upright, {2, 1, 90}, false);
        const auto below = harbour.Put<FishItemInstance>("cod", 0, 2);
        // Scripted after the fish are in place, directly before the service that is to use the
        // rolls.
        Random::Script(rolls);
        Start<InfectionHelper>().TryInfectGrid(Hold(), false);
        // The extra brackets keep the macro from splitting its argument at the comma inside the
        // braces.
        EXPECT_THAT((std::vector{upright->isInfected, below->isInfected}), ElementsAreArray(infected));
    }
}

TEST(Infection, ComesOnceAfterALongTimeAndWarns) {
    struct Case {
        int infected;
        const char* warning;
    };
    for (const auto& [infected, warning] :
         {Case{1, "notification.infection-spread-1"}, Case{2, "notification.infection-spread-n"}}) {
        Harbour harbour;
        Config().itemInfectionSpreadIntervalDays = 1;
        // A chance of 2 lies above any roll from 0 to 1, so luck plays no part here.
        Config().itemInfectionSpreadChance = 2;
        std::vector<Shared<FishItemInstance>> fish;
        for (int row = 0; row < 3; ++row) fish.push_back(harbour.Put<FishItemInstance>("cod", row == 0 ? 2 : 0, row));
        for (int sick = 0; sick < infected; ++sick) fish[static_cast<std::size_t>(sick)]->Infect();
        Start<InfectionHelper>();
        PassDays(harbour, 1);
        harbour.engine.RunFrames(2);
        EXPECT_THAT(harbour.TakeNotifications(), IsEmpty());
        // The first day brought no warning. Now 1 + 2.5 = 3.5 days have passed, several times the
        // interval, yet there is one warning and not one for each day. The time noted is the
        // present one, 3.5, and not a multiple of the interval.
        PassDays(harbour, 2.5);
        harbour.engine.RunFrames(3);
        EXPECT_THAT(harbour.TakeNotifications(), ElementsAre(HasSubstr(warning)));
        EXPECT_FLOAT_EQ(Record().LastInfectTime(), 3.5f);
    }
}
