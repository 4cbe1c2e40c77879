/*
 * Checks what docks, their destinations, highlights and buildings answer as the story moves on.
 * Most tests change the record, the quests or the layouts and then ask the object again, which
 * must answer from the new state. Conditions with fixed answers stand in for quest conditions
 * where the way of combining them is what counts. The building tests also go through the console,
 * to see both the rules for building and what the yard then shows.
 */
#include "docks/dock.h"

#include "docks/destination.h"
#include "docks/highlight_condition.h"
#include "docks/market_destination.h"
#include "engine/assets/object_template.h"
#include "engine/cameras/virtual_camera.h"
#include "engine/console/console.h"
#include "story/murkwell_dialogue_runner.h"
#include "story/quest_conditions.h"
#include "support/harbour.h"
#include "upgrades/constructable_building_manager.h"

using namespace murkwell;

namespace {

// Gives the answer it was made with, so a test can combine conditions without setting up a story.
class FixedCondition final : public QuestStepCondition {
public:
    explicit FixedCondition(bool newAnswer) : answer(newAnswer) {}
    bool Evaluate() const override { return answer; }

private:
    bool answer;
};

// Keeps the order of the answers, and an empty list gives no conditions, which the table for
// further conditions relies on.
std::vector<Shared<QuestStepCondition>> Fixed(const std::vector<bool>& answers) {
    std::vector<Shared<QuestStepCondition>> conditions;
    for (const bool answer : answers) conditions.push_back(MakeShared<FixedCondition>(answer));
    return conditions;
}

} // namespace

TEST(ConditionalDock, ChangesWithTheStory) {
    Harbour harbour;
    const auto dock = Instantiate<ConditionalDock>(Assets::Get<ObjectTemplate>("docks/pier"));
    const auto isOn = [&](const char* place) {
        return dock->object->FindChild(place)->Get<VirtualCamera>()->IsEnabled();
    };
    dock->EnableVCam();
    EXPECT_TRUE(isOn("Calm"));
    EXPECT_EQ(dock->GetDestinations().at(0)->id, "calm");

    Record().SetBoolVariable("storm-has-come", true);
    EXPECT_EQ(dock->GetDestinations().at(0)->id, "storm");
    // The destinations above were right as soon as the variable was set. The cameras are switched
    // by this call, so it has to come before they are checked.
    dock->RefreshVCams();
    EXPECT_FALSE(isOn("Calm"));
    EXPECT_TRUE(isOn("Storm"));

    Record().SetBoolVariable("pier-is-sunk", true); // the later entry counts
    // The storm's variable is still true, so two entries hold here. The sunk one has no
    // destinations to offer and must not fall back on those of the storm.
    EXPECT_TRUE(dock->GetDestinations().empty());
    dock->RefreshVCams();
    EXPECT_FALSE(isOn("Storm"));
    EXPECT_TRUE(isOn("Sunk"));
}

TEST(MarketDestination, PutsThingsOnTheFirstShelfThatTakesThem) {
    Harbour harbour;
    const auto market = SceneObject::Make("Market")->Add<MarketDestination>();
    // The tab without a layout comes first on purpose: the search has to pass over it and go on to
    // the fishmonger's.
    for (const GridKey key : {GridKey::NONE, GridKey::FISHMONGER}) {
        market->marketTabs.emplace_back();
        market->marketTabs.back().gridKey = key; // the first has no layout
    }
    const auto layout = Config().GetGridConfigForKey(GridKey::FISHMONGER);
    layout->mainItemType = ItemType::GENERAL;
    // Subtypes are bits, so one layout can take several kinds. They are joined as int and cast
    // back.
    layout->mainItemSubtype =
        static_cast<ItemSubtype>(static_cast<int>(ItemSubtype::FISH) | static_cast<int>(ItemSubtype::TRINKET));
    // Type and subtype must both fit. A trinket is among the layout's bits, a material is not, and
    // equipment fails by its type although its subtype would fit. NONE means that no shelf takes
    // the thing.
    EXPECT_EQ(market->GetGridKeyForItemType(ItemType::GENERAL, ItemSubtype::TRINKET), GridKey::FISHMONGER);
    EXPECT_EQ(market->GetGridKeyForItemType(ItemType::GENERAL, ItemSubtype::MATERIAL), GridKey::NONE);
    EXPECT_EQ(market->GetGridKeyForItemType(ItemType::EQUIPMENT, ItemSubtype::TRINKET), GridKey::NONE);
}

TEST(OverflowStorage, IsThereWhileSomethingLiesInIt) {
    Harbour harbour;
    const auto storage = SceneObject::Make("Storage")->Add<OverflowStorageDestination>();
    EXPECT_FALSE(storage->IsAvailable());
    const auto cod = Items().CreateItem<SpatialItemInstance>("cod");
    // The item goes into the record's grid and not into the destination, which must look there
    // each time it is asked.
    Record().OverflowStorage().AddObjectToGridData(cod, {0, 0, 0}, false);
    EXPECT_TRUE(storage->IsAvailable());
}

TEST(HighlightCondition, FollowsQuestsAndTalks) {
    Harbour harbour;
    // Leaves find_oil completed and fill_lamp active, so the table has one step of each kind, as
    // it has one visited node and one unvisited.
    Game().QuestManager->StartQuest("lamp_oil", true);
    Game().QuestManager->CompleteQuestStep("find_oil", true, true);
    Record().visitedNodes.Add("heard");
    const auto done = Assets::Get<QuestStepData>("quests/steps/find_oil");
    const auto active = Assets::Get<QuestStepData>("quests/steps/fill_lamp");
    // Always, one of these steps active, one of these nodes unvisited, all of these visited, no such step completed.
    const std::pair<HighlightCondition, bool> cases[] = {
        {{false, {}, {}, {}, {}, {}}, true},
        {{false, {done}, {}, {}, {}, {}}, false},
        {{true, {done}, {}, {}, {}, {}}, true},
        {{false, {done, active}, {}, {"unheard"}, {}, {}}, true},
        {{false, {}, {"heard", "unheard"}, {}, {}, {}}, true},
        {{false, {}, {"heard"}, {}, {}, {}}, false},
        {{false, {}, {}, {"heard", "unheard"}, {}, {}}, false},
        {{true, {}, {}, {"unheard"}, {}, {}}, true},
        {{false, {}, {}, {}, {active}, {}}, true},
        {{false, {}, {}, {}, {active, done}, {}}, false},
    };
    // Case 0 asks for nothing and holds. In cases 2 and 7 the leading flag outweighs lists that
    // would fail by themselves. Case 3 holds through its active step although "unheard" was not
    // visited, so the lists are not simply joined by "and".
    for (std::size_t i = 0; i < std::size(cases); ++i) {
        EXPECT_EQ(cases[i].first.ShouldHighlight(), cases[i].second) << i;
    }
}

TEST(HighlightCondition, CombinesFurtherConditions) {
    struct Case {
        std::vector<bool> wantedTrue;
        bool allTrue;
        std::vector<bool> wantedFalse;
        bool allFalse;
        bool holds;
    };
    // The flags choose between all and at least one: true and false fail as "all true" but pass as
    // "one true". An empty list holds under either flag. The last case has its true part satisfied
    // and its false part not, and fails, so both parts must hold.
    const Case cases[] = {
        {{}, false, {}, false, true},           {{true, false}, true, {}, true, false},
        {{true, false}, false, {}, true, true}, {{false, false}, false, {}, true, false},
        {{}, true, {true, false}, true, false}, {{}, true, {true, false}, false, true},
        {{}, true, {true, true}, false, false}, {{true}, true, {true}, true, false},
    };
    for (const Case& one : cases) {
        HighlightConditionExtraData extra;
        extra.andTheseConditionsTrue = Fixed(one.wantedTrue);
        extra.allConditionsMustBeTrue = one.allTrue;
        extra.andTheseConditionsFalse = Fixed(one.wantedFalse);
        extra.allConditionsMustBeFalse = one.allFalse;
        // The difference of the pointers is the index of the case, shown when it fails. It needs
        // the loop to bind a reference, since a copy would not lie in the array.
        EXPECT_EQ(extra.Evaluate(), one.holds) << &one - cases;
    }
}

TEST(Buildings, CanBeBuiltOnceEverythingIsThere) {
    Harbour harbour;
    const auto yard = Instantiate(Assets::Get<ObjectTemplate>("docks/yard"));
    const auto& buildings = *Game().ConstructableBuildingManager;
    const auto canBuildFactory = [&] { return buildings.GetCanBuildingBeConstructed(BuildingTierId::FACTORY_TIER_1); };
    EXPECT_TRUE(buildings.GetCanBuildingBeConstructed(BuildingTierId::BASE));
    EXPECT_FALSE(buildings.GetCanBuildingBeConstructed(BuildingTierId::RND_TIER_1)); // nobody has planned it

    // The factory needs three things: the world phase, the finished step and a base. They are met
    // one after another, and the answer must stay no until the base stands too.
    Record().SetVEXWorldPhase(3);
    Game().QuestManager->StartQuest("lamp_oil", true);
    Game().QuestManager->CompleteQuestStep("find_oil", true, true);
    EXPECT_FALSE(canBuildFactory());
    Console::Run("construct base 1");
    // What already stands can't be built a second time.
    EXPECT_FALSE(buildings.GetCanBuildingBeConstructed(BuildingTierId::BASE));
    EXPECT_TRUE(canBuildFactory());
    // The phase is asked anew each time, so going back from 3 to 2 takes the permission away
    // again.
    Record().SetVEXWorldPhase(2);
    EXPECT_FALSE(canBuildFactory());
}

TEST(Buildings, ShowWhileTheyStand) {
    Harbour harbour;
    // Recorded before the yard is made, so the crane has to find out by itself that it stands,
    // with no announcement to wait for.
    Record().SetIsBuildingConstructed(BuildingTierId::BASE, true);
    const auto yard = Instantiate(Assets::Get<ObjectTemplate>("docks/yard"));
    const auto crane = yard->FindChild("Crane");
    EXPECT_TRUE(crane->IsActive());
    Console::Run("construct BASE 0");
    EXPECT_FALSE(crane->IsActive());
    // The last argument keeps the change from being announced. The record now says that the base
    // stands while the crane remains hidden, so code that wants the yard to follow has to announce
    // the change.
    Game().ConstructableBuildingManager->SetIsBuildingConstructed("base", true, false);
    EXPECT_FALSE(crane->IsActive()); // it was told to nobody
}
