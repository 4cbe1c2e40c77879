/*
 * Calls the words of the dialogue scripts directly on the runner and checks their answers as text.
 * A speaker in a harbour offers one way to give commands and one to ask questions. The first test
 * goes through a long table on one game, where cases build on each other; the rest set the time,
 * script the dice or look at the map markers, with a new speaker for each test or case.
 */
#include "engine/math/random.h"
#include "story/murkwell_dialogue_runner.h"
#include "support/harbour.h"

using namespace murkwell;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

using Arguments = std::vector<DialogueValue>;

struct Call {
    const char* word;
    Arguments arguments;
};

// Speaks to the game as scripts do.
class Speaker : public Harbour {
public:
    // The flag tells the two kinds of words apart: false finds commands, true finds questions.
    void Do(const Call& call) { Runner().Find(call.word, false)->Run(call.arguments); }
    // Answers are compared as written, so truth values, whole numbers and decimals fit one table.
    std::string Ask(const Call& call) { return Runner().Find(call.word, true)->Run(call.arguments).value.Written(); }

    // Gives the counts asked for below: one shell, two fish, of which the cod is the only trophy
    // and the elder the only aberrant one. The cod's 0.5 lies between 0 and 1; the elder's 2 lies
    // between 1 and 3, where a search for cod must still find nothing.
    void FillHold() {
        Put("shell", 3, 0);
        const auto cod = Put<FishItemInstance>("cod", 1, 1);
        cod->freshness = 0.5f;
        cod->size = 1;
        const auto elder = Put<FishItemInstance>("cod-elder", 1, 2);
        elder->freshness = 2;
        elder->size = 0; // else it is a trophy now and then
    }
};

} // namespace

TEST(DialogueWords, ChangeWhatTheyAskAbout) {
    // Without commands a case asks about what the former ones have left.
    struct Case {
        std::vector<Call> commands;
        Call question;
        const char* answer;
    };
    // Must stay in order. Shells go from 1 to 0, then to 2 with one in the hold and one in
    // storage, then to 0 again. Of a debt of 100, a payment of -30 changes nothing, 25 makes a
    // progress of 0.25, and 500 against the remaining 75 ends at 0, not below. An unknown item
    // counts as affordable.
    const Case cases[] = {
        {{}, {"GetIsQuestInactive", {"lamp_oil"}}, "true"},
        {{}, {"GetIsQuestCanBeStarted", {"lamp_oil"}}, "true"},
        {{{"SetQuestAvailable", {"lamp_oil"}}}, {"GetIsQuestAvailable", {"lamp_oil"}}, "true"},
        {{}, {"GetIsQuestCanBeStarted", {"lamp_oil"}}, "true"},
        {{{"SetQuestStartedSilent", {"lamp_oil"}}}, {"GetIsQuestInProgress", {"lamp_oil"}}, "true"},
        {{}, {"GetIsQuestCanBeStarted", {"lamp_oil"}}, "false"},
        {{}, {"GetIsQuestStepActive", {"fill_lamp"}}, "true"},
        {{{"SetQuestStepCompletedSilent", {"fill_lamp"}}}, {"GetIsQuestStepCompleted", {"fill_lamp"}}, "true"},
        {{{"SetQuestCompletedWithResolution", {"lamp_oil", 1}}}, {"GetIsQuestCompleted", {"lamp_oil"}}, "true"},
        {{}, {"GetIsQuestStepActive", {"light_lamp"}}, "false"},

        {{}, {"GetBoolVariable", {"met"}}, "false"},
        {{{"SetBoolVariable", {"met", true}}}, {"GetBoolVariable", {"met"}}, "true"},
        {{{"AdjustIntVariable", {"visits", -1}}}, {"GetIntVariable", {"visits"}}, "-1"},
        {{{"SetIntVariable", {"visits", 4}}, {"AdjustIntVariable", {"visits", 2}}},
         {"GetIntVariable", {"visits"}},
         "6"},

        {{}, {"GetNumItemInInventoryById", {"shell"}}, "1"},
        {{}, {"GetNumItemsByTypeAndSubtype", {"GENERAL", "FISH"}}, "2"},
        {{}, {"GetNumFishByIdAndCondition", {"cod", 0, 1}}, "1"},
        {{}, {"GetNumFishByIdAndCondition", {"cod", 1, 3}}, "0"},
        {{}, {"GetNumTrophyFish", {}}, "1"},
        {{}, {"GetNumAberrantFish", {}}, "1"},
        {{}, {"GetCanAffordItemById", {"crown"}}, "false"},
        {{}, {"GetCanAffordItemById", {"no such thing"}}, "true"},
        {{}, {"GetHasSpaceForItem", {"shell"}}, "true"},
        {{{"RemoveItemById", {"shell", -1}}}, {"GetNumItemInInventoryById", {"shell"}}, "0"},
        {{{"AddItemById", {"shell"}}, {"AddItemToGrid", {"shell", "STORAGE"}}},
         {"GetNumItemAnywhereById", {"shell"}},
         "2"},
        {{{"RemoveItemByIdInInventoryAndStorage", {"shell"}}}, {"GetNumItemAnywhereById", {"shell"}}, "0"},
        {{{"RemoveFishByIdAndCondition", {"cod", 1, 3, -1}}}, {"GetNumItemInInventoryById", {"cod"}}, "1"},
        {{{"SellItemById", {"cod", -1, 1.0f}}}, {"GetNumItemsSoldById", {"cod"}}, "1"},
        {{{"SellSingleAberrantFish", {1.0f}}}, {"GetNumAberrantFish", {}}, "0"},

        {{{"ChangeFunds", {Decimal(50)}}}, {"GetDockProgressRemainingRaw", {"GM_REPAYMENTS"}}, "100"},
        {{{"RepayDebt", {"GM_REPAYMENTS", Decimal(-30)}}}, {"GetDockProgressRemainingRaw", {"GM_REPAYMENTS"}}, "100"},
        {{{"RepayDebt", {"GM_REPAYMENTS", Decimal(25)}}}, {"GetDockProportionalProgress", {"GM_REPAYMENTS"}}, "0.25"},
        {{{"RepayDebt", {"GM_REPAYMENTS", Decimal(500)}}}, {"GetDockProgressRemainingRaw", {"GM_REPAYMENTS"}}, "0"},
        {{{"SetSpeakerAvailability", {"keeper", true}}}, {"GetSpeakerAvailability", {"keeper"}}, "true"},
    };
    Speaker speaker;
    speaker.FillHold();
    for (const auto& [commands, question, answer] : cases) {
        for (const Call& command : commands) speaker.Do(command);
        EXPECT_EQ(speaker.Ask(question), answer)
            << question.word << " after " << (commands.empty() ? "" : commands.back().word);
    }
}

TEST(DialogueWords, TellTheTime) {
    struct Case {
        int minutes; // of the day
        int hour, period;
    };
    // Mostly pairs around a limit: minute 299 is still hour 4 and 300 is hour 5, while the period
    // changes between 359 and 360. The three whole days added below must not disturb either
    // answer.
    for (const auto& [minutes, hour, period] :
         {Case{0, 0, 0}, {299, 4, 0}, {300, 5, 0}, {359, 5, 0}, {360, 6, 1}, {1200, 20, 3}, {1439, 23, 3}}) {
        Speaker speaker;
        Record().SetTime(Decimal(3) + Decimal(minutes) / 1440);
        speaker.engine.RunFrames(1);
        EXPECT_EQ(speaker.Ask({"GetHour", {}}), std::to_string(hour)) << minutes;
        EXPECT_EQ(speaker.Ask({"GetDayPeriod", {}}), std::to_string(period)) << minutes;
        EXPECT_EQ(speaker.Ask({"GetNumDaysPassed", {}}), "3");
    }
}

TEST(DialogueWords, RememberMoments) {
    Speaker speaker;
    const auto setTime = [&](const char* days) {
        Record().SetTime(*Decimal::Parse(days));
        speaker.engine.RunFrames(1);
    };
    // A moment that was never marked is as long ago as an int can tell, so a script that waits for
    // some days finds them passed.
    EXPECT_EQ(speaker.Ask({"GetDaysSinceTemporalMarker", {"storm"}}), "2147483647");
    setTime("1.958333");
    speaker.Do({"SetTemporalMarker", {"storm", false}});
    // 23:00 on one day and 1:00 on the next: two hours apart, but one day, since days count by the
    // date and not by 24 hours.
    setTime("2.041667");
    speaker.Do({"SetTemporalMarker", {"storm", false}}); // the first time stays
    EXPECT_EQ(speaker.Ask({"GetDaysSinceTemporalMarker", {"storm"}}), "1");
    EXPECT_EQ(speaker.Ask({"GetHoursSinceTemporalMarker", {"storm"}}), "2");
}

TEST(DialogueWords, PassTimeUpToAnHour) {
    // From 8 the next 6 o'clock is 22 hours away, on the following day; from 4 it is 2. At 6
    // itself no time passes, rather than a whole day.
    for (const auto& [from, hours] : {std::pair{8, 22}, {4, 2}, {6, 0}}) {
        Speaker speaker;
        Record().SetTime(Decimal(from) / 24);
        speaker.engine.RunFrames(1);
        speaker.Do({"PassTimeUntil", {6, "feedback.pass-time-generic"}});
        EXPECT_EQ(Clock().IsTimePassingForcefully(), hours > 0);
        speaker.engine.RunSeconds(hours + 1); // an hour a second
        EXPECT_FALSE(Clock().IsTimePassingForcefully());
        // Hours are counted on from the first midnight, so the first case ends at 8 + 22 = 30 and
        // not at 6.
        EXPECT_NEAR(Record().Time().ToFloat() * 24, from + hours, 0.05f) << from;
    }
}

TEST(DialogueWords, RollDice) {
    Speaker speaker;
    // Rolls run from 0 to one below the top: 6 times 0.999 is 5.994, cut to 5. A top of 1 or even
    // 0 leaves nothing but 0.
    for (const auto& [top, drawn, roll] :
         {std::tuple{6, 0.999f, "5"}, {6, 0.0f, "0"}, {1, 0.9f, "0"}, {0, 0.9f, "0"}}) {
        engine::Random::Script({drawn});
        speaker.Do({"SetRollDice", {top}});
        EXPECT_EQ(Runner().variables["$roll"].Written(), roll) << top;
    }
}

TEST(DialogueWords, MarkTheMapOnce) {
    Speaker speaker;
    speaker.Do({"AddMapMarker", {"wreck", true}});
    // Neither adds a second marker nor takes back that the first was seen. The next one has an
    // unknown name and is left out.
    speaker.Do({"AddMapMarker", {"wreck", false}});
    speaker.Do({"AddMapMarker", {"nowhere", true}});
    ASSERT_EQ(Record().mapMarkers.size(), 1u);
    EXPECT_TRUE(Record().mapMarkers[0]->seen);
    speaker.Do({"RemoveMapMarker", {"wreck"}});
    EXPECT_THAT(Record().mapMarkers, IsEmpty());
}
