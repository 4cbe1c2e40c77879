/*
 * Takes quests from offer to end and checks them mainly by the order of the events they raise.
 * Quay writes state changes, finished steps, endings and notifications into one list, and News()
 * hands that list over and empties it, so a check sees just what happened since the last one. The
 * tests move things along by setting the clock, calling the quest manager, filling the hold or
 * raising item events, and then look at the news, the entry of the quest or the key of its active
 * step.
 */
#include "support/harbour.h"
#include "upgrades/constructable_building_manager.h"

using namespace murkwell;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

// Hears of quests, in the order in which things happen.
class Quay : public Harbour {
public:
    // Harbour's constructor has already begun the game by now, so whatever is raised during the
    // start is missing from the news. All four listeners write to the same list, which lets a test
    // check the order between different kinds of event.
    Quay() {
        GameEvents& events = Events();
        events.OnQuestStateChanged.Add(
            this, [this](const std::string& id, QuestState state) { news.push_back(id + " " + NameOf(state)); });
        events.OnQuestStepCompleted.Add(this, [this](Asset<QuestStepData> step) { news.push_back(step->name); });
        events.OnQuestCompleted.Add(this, [this](Asset<QuestData> quest, int resolution) {
            news.push_back(quest->name + " ends " + std::to_string(resolution));
        });
        events.OnNotificationTriggered.Add(
            this, [this](NotificationType type, const std::string&) { news.push_back(NameOf(type)); });
    }

    QuestManager& Quests() { return *Game().QuestManager; }
    SerializedQuestEntry& Entry(const std::string& id) { return *Quests().GetQuestEntryById(id); }
    // Leaves an empty list behind, so a second call straight after the first returns nothing.
    std::vector<std::string> News() { return std::exchange(news, {}); }
    std::vector<std::string> Marks() {
        std::vector<std::string> names;
        for (const auto& marker : Record().mapMarkers) names.push_back(marker->id);
        return names;
    }
    // Setting the time is followed by one frame, to give whatever watches the clock a turn before
    // the test looks at the outcome.
    void BeginDay(int day) {
        Record().SetTime(day);
        engine.RunFrames(1);
    }

private:
    std::vector<std::string> news;
};

} // namespace

TEST(Quests, GoFromOfferToEnd) {
    Quay quay;
    QuestManager& quests = quay.Quests();
    quay.BeginDay(1);
    // The offer is due on day 2, so a day too early must stay silent.
    EXPECT_THAT(quay.News(), IsEmpty());
    quay.BeginDay(2);
    EXPECT_THAT(quay.News(), ElementsAre("lamp_oil OFFERED"));
    EXPECT_TRUE(quests.GetIsQuestStepActive("hear_keeper"));

    // The first step can be done while the quest is merely offered, and doing it starts the quest:
    // the notification comes first, then the step.
    quests.CompleteQuestStep("hear_keeper", false, false);
    EXPECT_THAT(quay.News(), ElementsAre("QUEST_STARTED", "hear_keeper"));
    EXPECT_TRUE(quests.IsQuestStarted("lamp_oil"));
    EXPECT_TRUE(quay.Entry("lamp_oil").hasUnseenUpdate);
    EXPECT_THAT(quay.Marks(), ElementsAre("wreck"));

    // A step further on may be done first, but then none that was passed over.
    quests.CompleteQuestStep("fill_lamp", false, false);
    EXPECT_THAT(quay.News(), ElementsAre("QUEST_UPDATED", "fill_lamp"));
    quests.CompleteQuestStep("find_oil", false, false);
    EXPECT_THAT(quay.News(), IsEmpty());
    EXPECT_EQ(quests.GetShortActiveStepKeyByQuestId("lamp_oil").key, "light");

    quests.CompleteQuestStep("light_lamp", false, false);
    // The order matters here: the quest that follows is offered first, then this one changes state
    // and ends with resolution 0, and the event of the step that caused it all comes last.
    EXPECT_THAT(quay.News(), ElementsAre("after_lamp OFFERED", "lamp_oil COMPLETED", "QUEST_COMPLETED",
                                         "lamp_oil ends 0", "light_lamp"));
    // find_oil is missing because it was passed over; the late attempt to complete it left no
    // trace in the entry.
    EXPECT_THAT(quay.Entry("lamp_oil").completedStepIds, ElementsAre("hear_keeper", "fill_lamp", "light_lamp"));
    EXPECT_EQ(quests.GetShortActiveStepKeyByQuestId("lamp_oil").key, "lit");
    EXPECT_FALSE(quay.Entry("lamp_oil").hasUnseenUpdate);
    EXPECT_THAT(quay.Marks(), IsEmpty());
    // A finished quest can't be started again, nor ended a second time with another resolution.
    // Both calls must pass without news.
    quests.StartQuest("lamp_oil", false);
    quests.CompleteQuest("lamp_oil", 1, false);
    EXPECT_THAT(quay.News(), IsEmpty());
}

TEST(Quests, StepsCompleteThemselvesWhenTheirConditionsHold) {
    for (const auto& [item, news] :
         {std::pair{"shell", std::vector<std::string>{"QUEST_UPDATED", "find_oil"}}, {"crown", {"find_oil"}}}) {
        Quay quay;
        quay.Quests().StartQuest("lamp_oil", true);
        EXPECT_THAT(quay.News(), ElementsAre("lamp_oil STARTED"));
        // No frame runs between this and the check, so the step has to complete within the call
        // itself. The shell brings a QUEST_UPDATED notification with it, the crown just the step.
        Hold().AddObjectToGridData(Items().CreateItem<SpatialItemInstance>(item), {3, 0, 0}, true);
        EXPECT_EQ(quay.News(), news) << item;
    }
}

// How an item is lost decides the outcome: a destroyed shell or a sold crown ends the quest, while
// a sold shell or a destroyed crown leaves it running.
TEST(Quests, EndEarlyWhenSomethingNeededIsLost) {
    struct Case {
        const char* item;
        bool isSold;
        bool fails;
    };
    for (const auto& [item, isSold, fails] :
         {Case{"shell", false, true}, {"crown", true, true}, {"shell", true, false}, {"crown", false, false}}) {
        Quay quay;
        quay.Quests().StartQuest("lamp_oil", true);
        // With find_oil done, the next step is the one with the key "fill", which the cases that
        // don't fail must still show.
        quay.Quests().CompleteQuestStep("find_oil", true, true);
        const auto data = quay.Kind<SpatialItemData>(item);
        // Just the event is raised. No such item was ever put in the hold, so the quest has to
        // react to the news of the loss and not to the contents of the grid.
        if (isSold) Events().TriggerItemSold(data);
        if (!isSold) Events().TriggerItemDestroyed(data, false);
        // A failed quest counts as completed too; the key "dark" is what shows that it ended
        // badly.
        EXPECT_EQ(quay.Quests().IsQuestCompleted("lamp_oil"), fails) << item << isSold;
        EXPECT_EQ(quay.Quests().GetShortActiveStepKeyByQuestId("lamp_oil").key, fails ? "dark" : "fill");
    }
}

TEST(Quests, AreNotMovedByUnknownNames) {
    Quay quay;
    quay.Quests().OfferQuest("nobody");
    quay.Quests().CompleteQuestStep("nothing", false, false);
    EXPECT_FALSE(quay.Quests().GetIsQuestStepActive("nothing"));
    quay.Quests().CompleteQuestStep("find_oil", false, false); // of a quest that the player hasn't heard of
    EXPECT_THAT(quay.engine.TakeErrors(),
                ElementsAre(HasSubstr("OfferQuest(nobody)"), HasSubstr("CompleteQuestStep(nothing)"),
                            HasSubstr("GetIsQuestStepActive(nothing)"), HasSubstr("CompleteQuestStep(find_oil)")));
    EXPECT_THAT(quay.News(), IsEmpty());
}

TEST(Quests, ConditionsFollowTheGame) {
    Quay quay;
    SceneObject::Make("Buildings")->Add<ConstructableBuildingManager>();
    // Entry i fulfils condition i of the asset, so both lists have to be kept in the same order.
    const std::function<void()> fulfil[] = {
        [&] { quay.BeginDay(6); },
        [&] { quay.Put("shell", 3, 0); },
        [&] {
            const auto cod = Items().CreateItem<SpatialItemInstance>("cod");
            Record().TrawlNet().AddObjectToGridData(cod, {0, 0, 0}, false);
        },
        [&] { Record().historyOfItemsOwned.Add("shell"); },
        [&] { quay.Put("cod-elder", 1, 2); },
        [&] { Record().SetIsBuildingConstructed(BuildingTierId::FACTORY_TIER_1, true); },
        [&] { quay.Quests().StartQuest("lamp_oil", true); },
        [&] { Record().SetBoolVariable("has-spent-research", true); },
        [&] { Record().AdjustResearchProgress(*quay.Kind<SpatialItemData>("drill"), 99); },
    };
    const auto& conditions = Assets::Get<QuestStepData>("quests/steps/conditions")->showConditions;
    // Has to stop the test when the sizes differ, since the loop would otherwise read beyond the
    // end of fulfil.
    ASSERT_EQ(conditions.size(), std::size(fulfil));
    for (std::size_t i = 0; i < conditions.size(); ++i) {
        // The game is shared by all rounds and nothing is undone, so this also shows that earlier
        // rounds don't fulfil a later condition. The shell put in the hold in round 1, for one,
        // must not yet satisfy round 3, which waits for the history of owned items.
        EXPECT_FALSE(conditions[i]->Evaluate()) << i;
        fulfil[i]();
        EXPECT_TRUE(conditions[i]->Evaluate()) << i;
    }
}
