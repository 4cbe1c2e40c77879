/*
 * Checks when a caught fish turns into an aberration, which one it becomes and what the save
 * records of it. Tests script the random draws, so a roll just below or above a chance shows where
 * the limit lies. The outcome also hangs on state in the shared record, such as the unlock,
 * earlier catches, the spawn modifier and the world phase, so the order in which a test sets these
 * matters.
 */
#include "items/aberration_enabler.h"
#include "support/harbour.h"

using namespace murkwell;
using testing::ElementsAre;

namespace {

// The two ends of a draw: as a pick from a list, 0 takes the first entry and 0.999 the last.
constexpr float hit = 0, miss = 0.999f;

// The draws are used up in order. In the chance mode the first decides whether an aberration comes
// and the next which one; in the forced mode the first is already the pick.
Shared<FishItemInstance> Catch(Harbour& harbour, FishAberrationGenerationMode mode, std::vector<float> chance,
                               bool isSpecialSpot = false, float multiplier = 1) {
    Random::Script(std::move(chance));
    Items().DebugNextFishSize = 0.5f;
    return Items().CreateFishItem("cod", mode, isSpecialSpot, FishSizeGenerationMode::ANY, multiplier);
}

} // namespace

TEST(Aberrations, ComeByChance) {
    struct Case {
        const char* name;
        float roll;
        bool isDay, isSpecialSpot, hadSpecialOne;
        float gear, multiplier;
        const char* caught;
    };
    // Pairs of rolls enclose a limit: by day 0.09 succeeds and 0.11 fails. Strong gear stops at a
    // cap between 0.49 and 0.51. Doubling that afterwards gives about 1, so 0.99 succeeds, which
    // it would not if the cap came last. A first special spot succeeds even at 0.99, a later one
    // up to about 0.35.
    const Case cases[] = {{"by day", 0.09f, true, false, false, 0, 1, "cod-pale"},
                          {"by day", 0.11f, true, false, false, 0, 1, "cod"},
                          {"at night", 0.19f, false, false, false, 0, 1, "cod-pale"},
                          {"capped", 0.49f, true, false, false, 3, 1, "cod-pale"},
                          {"capped", 0.51f, true, false, false, 3, 1, "cod"},
                          {"multiplied after the cap", 0.99f, true, false, false, 3, 2, "cod-pale"},
                          {"first special spot", 0.99f, true, true, false, 0, 1, "cod-pale"},
                          {"later special spot", 0.34f, true, true, true, 0, 1, "cod-pale"},
                          {"later special spot", 0.36f, true, true, true, 0, 1, "cod"}};
    Harbour harbour;
    Record().SetCanCatchAberrations(true);
    Record().IncrementCaughtCounterById("cod");
    for (const auto& [name, roll, isDay, isSpecialSpot, hadSpecialOne, gear, multiplier, caught] : cases) {
        Clock().IsDaytime = isDay;
        Game().PlayerStats->EquipmentAberrationCatchModifier = gear;
        Record().SetHasCaughtAberrationAtSpecialSpot(hadSpecialOne);
        // Counting a catch raises this modifier, so it goes back to zero before each case to keep
        // the limits where the table expects them.
        Record().SetAberrationSpawnModifier(0);
        const auto fish =
            Catch(harbour, FishAberrationGenerationMode::RANDOM_CHANCE, {roll, 0}, isSpecialSpot, multiplier);
        EXPECT_EQ(fish->id, caught) << name << " " << roll;
    }
}

TEST(Aberrations, NeedAnUnlockedSpeciesThatWasCaughtBefore) {
    Harbour harbour;
    auto& save = Record();
    const auto force = [&](float pick) { return Catch(harbour, FishAberrationGenerationMode::FORCE, {pick})->id; };
    // The conditions are added one at a time: neither unlocked nor caught, then unlocked, then
    // both. Even the forced mode yields a plain cod until both hold.
    EXPECT_EQ(force(0), "cod");
    save.SetCanCatchAberrations(true);
    EXPECT_EQ(force(0), "cod");
    save.IncrementCaughtCounterById("cod");
    EXPECT_EQ(save.AberrationSpawnModifier(), *Decimal::Parse("0.02"));
    EXPECT_EQ(force(miss), "cod-horned") << "the elder one waits for the third phase";
    EXPECT_EQ(save.AberrationSpawnModifier(), 0);
    EXPECT_EQ(save.NumAberrationsCaught(), 1);

    // The horned one created above is still offered as uncaught, so creating a fish does not raise
    // its caught counter; the test has to do that itself.
    save.IncrementCaughtCounterById("cod-pale");
    EXPECT_EQ(force(hit), "cod-horned") << "uncaught ones first";
    save.IncrementCaughtCounterById("cod-horned");
    EXPECT_EQ(force(hit), "cod-pale") << "all of them again once each was caught";
    // The elder one is now the sole uncaught kind, so it wins even over a pick of 0.
    save.SetWorldPhase(3);
    EXPECT_EQ(force(hit), "cod-elder");
}

TEST(Aberrations, LeaveNoTraceWhereTheyAreForbidden) {
    Harbour harbour;
    const auto before = Record().decimalVariables.Count();
    EXPECT_EQ(Catch(harbour, FishAberrationGenerationMode::FORBID, {})->id, "cod");
    EXPECT_EQ(Record().decimalVariables.Count(), before);
}

TEST(Aberrations, TakeThePlaceOfAFishOnBoard) {
    Harbour harbour;
    const auto fish = harbour.Put<FishItemInstance>("cod", 1, 1);
    fish->size = 0.75f;
    fish->freshness = 2;
    // The two calls differ in the last argument alone: with false the missing earlier catch stops
    // the replacement, with true it does not.
    Items().ReplaceFishWithAberration(fish, Hold(), true, false);
    EXPECT_THAT(harbour.IdsInHold(), ElementsAre("engine", "cod")) << "none was caught yet";
    Random::Script({hit});
    Items().ReplaceFishWithAberration(fish, Hold(), true, true);
    // The cod was put at (1, 1) and covers two cells, so (2, 1) is its second one: the aberration
    // fills that place too.
    const auto aberration = Hold().GetItemAtPosition({2, 1, 0}).As<FishItemInstance>();
    ASSERT_TRUE(aberration);
    EXPECT_EQ(aberration->id, "cod-pale");
    EXPECT_EQ(aberration->size, 0.75f);
    EXPECT_EQ(aberration->freshness, 0);
    EXPECT_TRUE(aberration->isInfected);
}

TEST(Catches, CountWhenTheyAreSeenFirst) {
    Harbour harbour;
    int trophies = 0;
    Events().OnTrophyFishCaught.Add(&harbour, [&](Shared<FishItemInstance>) { ++trophies; });
    const auto fish = Items().CreateItem<FishItemInstance>("cod");
    fish->size = Config().trophyMaxSize;
    Items().SetItemSeen(fish);
    // Seeing the same fish again must change neither the count nor the number of trophies.
    Items().SetItemSeen(fish);
    EXPECT_EQ(Record().GetCaughtCountById("cod"), 1);
    EXPECT_EQ(Record().GetLargestFishRecordById("cod"), fish->size);
    EXPECT_EQ(trophies, 1);
}

TEST(Aberrations, EnterTheSeaOnTheirDay) {
    Harbour harbour;
    Config().aberrationStartDay = 5;
    const auto enabler = SceneObject::Make("Enabler")->Add<AberrationEnabler>();
    Events().TriggerDayChanged(3);
    EXPECT_FALSE(Record().CanCatchAberrations());
    // Day 4 in the event is already enough for a start day of 5, while 3 is not. Once it has done
    // its work, the enabler switches its object off.
    Events().TriggerDayChanged(4);
    EXPECT_TRUE(Record().CanCatchAberrations());
    EXPECT_FALSE(enabler->object->IsActive());
}
