/*
 * Plays conversations in the real game and checks what they leave in the record: quests, money,
 * items and paint. The fixture begins a new game; TalkTo then opens a node, Listen clicks through
 * the lines until answers appear or the talk is over, and Answer picks one by its place. Some
 * tests go below that level and run dialogue functions by name, or hand options straight to the
 * view. Clicks land wherever the pointer rests, so the fixture keeps it away from things that
 * react.
 */
#include "core/application_events.h"
#include "core/game_manager.h"
#include "docks/dock_ui.h"
#include "engine/canvas/image.h"
#include "engine/objects/scene.h"
#include "input/murkwell_input_manager.h"
#include "items/item_manager.h"
#include "saves/save_data.h"
#include "story/murkwell_dialogue_runner.h"
#include "story/murkwell_dialogue_view.h"
#include "story/quest_manager.h"
#include "support/drive.h"
#include "ui/ui_controller.h"

using namespace murkwell;
using testing::HasSubstr;

namespace {

const std::string box = "/Screen/Dialogue/Box";

// A new game, in which the player talks with those at the harbour.
class TalkingHarbour : public testing::Test {
protected:
    // Waits until the people at the dock can be clicked, as a talk begun earlier would run into
    // the arrival.
    TalkingHarbour() {
        game.BeginGame();
        game("until 20 'Shipwright'.canBeClicked");
        PointAtNothing();
    }

    // Opens the node on the runner itself and not through the dock, so the layer that gives the
    // dialogue its controls has to be set by hand.
    void TalkTo(const std::string& node) {
        Runner().StartDialogue(node);
        Input().SetActiveActionLayer(ActionLayer::DIALOGUE);
        game("frames 3");
    }
    // Reads on until there is something to answer, or nothing more to hear.
    void Listen() {
        // Gives up after 40 presses, so a talk that gets stuck leads to a failed check and not to
        // an endless loop.
        for (int presses = 0; presses < 40 && !IsAsked() && Runner().IsDialogueRunning(); ++presses) {
            game("frames 20");
            game("press Mouse.Left 0.05");
            game("frames 6");
        }
    }
    // The options are looked up even while hidden, hence the true; whether they are active tells
    // if an answer is awaited.
    bool IsAsked() { return Scenes::FindObject(box + "/Options", true)->IsActive(); }
    // Options count from 0: PathTo(1) gives /Screen/Dialogue/Box/Options[1].
    static std::string PathTo(int option) { return box + "/Options[" + std::to_string(option) + "]"; }
    void Answer(int option) {
        game.Click(PathTo(option));
        PointAtNothing();
    }
    // The next click shall open no shop.
    void PointAtNothing() { game("pointer 640 20"); }

    Drive game;
};

} // namespace

TEST_F(TalkingHarbour, GivesAQuestAndRewardsIt) {
    TalkTo("Keeper_Root");
    game("frames 30");
    Listen();
    game("frames 60");
    Answer(0);
    Listen();
    EXPECT_TRUE(Game().QuestManager->GetIsQuestStepActive("hear_marta_out"));
    // Escape chooses the way out, and the Listen after it reads whatever is still said, until the
    // talk has ended.
    game("press Escape 0.05");
    game("frames 10");
    Listen();
    EXPECT_FALSE(Runner().IsDialogueRunning());

    TalkTo("Fishmonger_Root");
    Listen();
    game("frames 60");
    Answer(0);
    Listen();
    EXPECT_TRUE(Game().QuestManager->GetIsQuestStepActive("catch_mackerel"));

    // Read before the fish are handed over, so the reward shows as the difference.
    const Decimal funds = Record().Funds();
    // Asks with none, one and two mackerel added, and adds one more after each refusal. The fourth
    // visit, below the loop, is the first with three.
    for (int count = 0; count < 3; ++count) {
        TalkTo("Fishmonger_Root");
        Listen();
        // Waits for the second answer, because the first one can't be clicked yet. Once the second
        // can, the refusal below is due to the missing fish and not to answers that are still
        // appearing.
        game("until 5 " + PathTo(1) + ".canBeClicked");
        EXPECT_THAT(game.Refusal("click " + PathTo(0)), HasSubstr("can't be used")) << "there are no three yet";
        game("press Escape 0.05");
        game("frames 10");
        Listen();
        Items().AddItemById("mackerel", &Hold(), true);
    }
    TalkTo("Fishmonger_Root");
    Listen();
    Answer(0);
    game("frames 50");
    Listen();
    EXPECT_TRUE(Game().QuestManager->IsQuestCompleted("smokehouse_supper"));
    EXPECT_EQ(Record().Funds(), funds + 60);
    EXPECT_EQ(Record().GetNumItemInGridById("mackerel", &Hold()), 0);
    EXPECT_TRUE(Record().visitedNodes.Contains("Fishmonger_Reward"));
}

TEST_F(TalkingHarbour, HasTheFishmongerAtTheDock) {
    // Goes through the label at the dock this time, to show that it leads to the node which the
    // other tests open directly.
    game.Click("'Marta, fishmonger'");
    game("frames 10");
    EXPECT_EQ(Runner().PreviousNodeName, "Fishmonger_Root");
}

TEST_F(TalkingHarbour, HasTheBoatPaintedForMoney) {
    // The purchases below come to 75, so 100 more is enough whatever a new game starts with. The
    // funds to compare with are read after this.
    Game().AddFunds(100);
    const Decimal funds = Record().Funds();
    game.Click("'Pim, painter'");
    game("frames 30");
    // Picks answers by their words, so the test doesn't depend on their places in the list.
    // Listening first makes sure they are on the screen.
    const auto answer = [&](const char* text) {
        Listen();
        game.Click("'" + std::string(text) + "'");
        game("frames 30");
    };
    answer("Can you paint my boat?");
    EXPECT_FALSE(Record().GetBoolVariable("has-paint-3", false));
    answer("Mix me a new colour. ($25)");
    answer("The hull.");
    answer("Moss green.");
    EXPECT_EQ(Record().HullColorIndex(), 3);
    // Mixing the colour costs 25; putting it on the hull adds nothing to that.
    EXPECT_EQ(Record().Funds(), funds - 25);
    answer("That will do.");
    answer("Do you know about horns?");
    answer("The deep one. ($30)");
    answer("I'd like something on the mast.");
    answer("Sew me a new one. ($20)");
    Listen();
    EXPECT_EQ(Record().BoatFlagStyle(), 1);
    // 25 for the colour, 30 for the horn and 20 for the flag.
    EXPECT_EQ(Record().Funds(), funds - 75);
}

TEST_F(TalkingHarbour, UsesUpFishThatFindNoRoomAsBait) {
    MurkwellDialogueRunner& runner = Runner();
    const auto add = [&](const char* id, const char* grid, int count) {
        const std::vector<DialogueValue> item{id, grid};
        while (count-- > 0) runner.Find("AddItemToGrid", false)->Run(item);
    };
    // Leaves space for just one more: the output goes from 11 to 12, although three sprats are
    // turned into bait. The input must be empty all the same.
    add("bait", "BAIT_OUTPUT", 11);
    add("sprat", "BAIT_INPUT", 3);
    runner.Find("MakeBait", false)->Run({});
    EXPECT_EQ(Record().GetGridByKey(GridKey::BAIT_OUTPUT)->spatialItems.size(), 12u);
    EXPECT_EQ(Record().GetGridByKey(GridKey::BAIT_INPUT)->spatialItems.size(), 0u);
}

TEST_F(TalkingHarbour, TradesDogTagsForResearchParts) {
    MurkwellDialogueRunner& runner = Runner();
    // The answer comes back as a dialogue value, so it is compared in its written form, "true" or
    // "false".
    const auto trade = [&] { return runner.Find("TryConvertDogTags", true)->Run({}).value.Written(); };
    const auto count = [&](const char* id, GridKey key) {
        return Record().GetNumItemInGridById(id, Record().GetGridByKey(key).Get());
    };
    // Without tags in the input there is nothing to trade, and the function has to say so.
    EXPECT_EQ(trade(), "false");
    const std::vector<DialogueValue> tag{"quest-dog-tag", "SOLDIER_DOG_TAG_INPUT"};
    // Both tags go in before a single trade, which must use up the two of them, give two parts and
    // count two as returned.
    for (int given = 0; given < 2; ++given) runner.Find("AddItemToGrid", false)->Run(tag);
    EXPECT_EQ(trade(), "true");
    EXPECT_EQ(count("quest-dog-tag", GridKey::SOLDIER_DOG_TAG_INPUT), 0);
    EXPECT_EQ(count("research-item", GridKey::SOLDIER_DOG_TAG_OUTPUT), 2);
    EXPECT_EQ(Record().GetIntVariable("dog-tags-returned", 0), 2);
}

TEST_F(TalkingHarbour, LeavesTheControlsToATalkWhenAPanelClosesLate) {
    const auto toggle = [](UIWindowType window, bool isShowing) {
        ApplicationEvents::Instance->TriggerUIWindowToggled(window, isShowing);
    };
    // The order is the point of this test: the panel opens, the dock hides, the talk takes the
    // controls, and only then does the panel report that it has closed. That late report must not
    // take the layer away from the talk.
    toggle(UIWindowType::PLAYER_COMBINED_PANEL, true);
    Game().UI->dockUI->HideUI();
    Runner().StartDialogue("Fishmonger_Root");
    Input().SetActiveActionLayer(ActionLayer::DIALOGUE);
    toggle(UIWindowType::PLAYER_COMBINED_PANEL, false);
    EXPECT_EQ(Input().GetActiveActionLayer(), ActionLayer::DIALOGUE);
}

TEST_F(TalkingHarbour, ShowsAnswersAsTheirTagsSay) {
    struct Case {
        std::vector<std::string> tags;
        bool wasChosen;
        bool attention, looksChosen, icon;
    };
    // A quest answer asks for attention until it was chosen, after which it looks chosen. With
    // "repeat" it asks again, as if new, and "always-mark-visited" outweighs "repeat". The "exit"
    // answer doesn't look chosen even when it was, and like "paint" it has an icon.
    const Case cases[] = {
        {{}, false, false, false, false},
        {{}, true, false, true, false},
        {{"quest"}, false, true, false, false},
        {{"quest"}, true, false, true, false},
        {{"quest", "repeat"}, true, true, false, false},
        {{"repeat", "always-mark-visited"}, true, false, true, false},
        {{"exit"}, true, false, false, true},
        {{"paint"}, false, false, false, true},
    };
    std::vector<DialogueOption> options;
    for (const Case& one : cases) {
        // The id has to differ for each option, since the record of visited nodes tells by it
        // which ones were chosen.
        const std::string id = "option " + std::to_string(options.size());
        if (one.wasChosen) Record().visitedNodes.Add(id);
        options.push_back({.line = {.id = id, .speaker = {}, .text = id, .attributes = {}, .tags = one.tags}});
    }
    // Stays -1 as long as nothing is chosen, which no option has as its index.
    int chosen = -1;
    Game().UI->dialogueView->RunOptions(options, [&](int index) { chosen = index; });
    for (std::size_t i = 0; i < options.size(); ++i) {
        const auto button = Scenes::FindObject(box + "/Options", true)->Child(i);
        EXPECT_EQ(button->FindChild("Attention")->IsActiveSelf(), cases[i].attention) << i;
        EXPECT_EQ(button->Get<Image>()->GetSprite()->name == "option_visited", cases[i].looksChosen) << i;
        EXPECT_EQ(button->FindChild("Icon")->IsActiveSelf(), cases[i].icon) << i;
    }
    // RunOptions was called without a talk, so the dialogue layer must be set here before Escape
    // can reach the options.
    Input().SetActiveActionLayer(ActionLayer::DIALOGUE);
    game("frames 3");
    game("press Escape 0.05");
    game("frames 4");
    EXPECT_EQ(chosen, 6); // the way out
}
