/*
 * Plays visits to the harbour's dock in a running game: arriving, talking, shopping, resting and
 * leaving. Moored starts a new game and waits until the dock can be used, and its helpers open a
 * destination, read the current talk and end it. Tests change the data of docks, quests or shops,
 * open the screen again and check what is heard, shown or selected. Frames must run after most
 * steps, because the screens and talks need them to catch up.
 */
#include "boat/player.h"
#include "core/game_manager.h"
#include "docks/base_destination_ui.h"
#include "docks/dock.h"
#include "docks/dock_data.h"
#include "docks/dock_progress_ui.h"
#include "docks/dock_ui.h"
#include "docks/market_destination.h"
#include "engine/canvas/event_system.h"
#include "engine/canvas/image.h"
#include "engine/localisation/localisation.h"
#include "engine/objects/scene.h"
#include "engine/text/text.h"
#include "hold/grid_ui.h"
#include "input/murkwell_input_manager.h"
#include "saves/save_data.h"
#include "sea/time_controller.h"
#include "story/murkwell_dialogue_runner.h"
#include "story/quest_manager.h"
#include "story/speaker_data.h"
#include "support/drive.h"
#include "ui/tabbed_panel_container.h"
#include "ui/ui_controller.h"

using namespace murkwell;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// A new game, which begins at the harbour.
class Moored : public testing::Test {
protected:
    Moored() {
        game.BeginGame();
        // The dock is usable once the shipwright can be clicked. Tests that began earlier would
        // meet screens that are still on their way in.
        game("until 20 'Shipwright'.canBeClicked");
    }

    // Read from the screen and not from the player, who stays docked during talks and visits. It
    // depends on the names in the scene.
    bool IsAtDock() { return bool(Scenes::FindObject("/Screen/Dock Screen/Destinations/Boat Actions")); }
    void Visit(const Ref<BaseDestination>& destination) {
        Game().UI->ShowDestination(destination);
        game("frames 3");
    }
    // What is said now, or nothing.
    std::string Talk() { return Runner().IsDialogueRunning() ? Runner().PreviousNodeName : ""; }
    // The completion is raised by hand after the stop, so that whoever waits for the end of the
    // talk goes on. The frames let the next screen appear.
    void EndTalk() {
        Runner().Stop();
        Runner().onDialogueComplete.Raise();
        game("frames 3");
    }

    Drive game;
};

} // namespace

TEST_F(Moored, HearsWhatTheDockHasToSayFirst) {
    const auto dock = Scenes::FindFirst<Dock>();
    EXPECT_TRUE(IsAtDock());
    dock->dockData->dialogueRootNode = "Keeper_Fog";
    // Hiding and showing the screen repeats the arrival, which is when the root node is looked at.
    Game().UI->dockUI->HideUI();
    Game().UI->dockUI->Show(dock, 0);
    game("frames 3");
    EXPECT_EQ(Talk(), "Keeper_Fog");
    EXPECT_FALSE(IsAtDock());
    EndTalk();
    EXPECT_TRUE(IsAtDock());

    // A node that doesn't exist must not leave the player stuck without a screen. The dock
    // appears, and exactly one error names the node.
    dock->dockData->dialogueRootNode = "Nobody_Wrote_This";
    Game().UI->dockUI->HideUI();
    Game().UI->dockUI->Show(dock, 0);
    game("frames 3");
    EXPECT_TRUE(IsAtDock());
    EXPECT_THAT(game.TakeErrors(), ElementsAre(HasSubstr("Nobody_Wrote_This")));
}

TEST_F(Moored, FindsTheDockReadyOnceTheSettingsAreClosed) {
    const auto dock = Scenes::FindFirst<Dock>();
    // The two rounds cover a dock with something to say and one without. While the settings are
    // open neither the talk nor the dock may appear. Afterwards the input must belong to whichever
    // of them comes up.
    for (const auto& [node, layer] : {std::pair("Keeper_Fog", ActionLayer::DIALOGUE), {"", ActionLayer::DOCKED}}) {
        dock->dockData->dialogueRootNode = node;
        Game().UI->dockUI->HideUI();
        Game().PauseAndShowSettings();
        Game().UI->dockUI->Show(dock, 0);
        game("frames 60");
        EXPECT_EQ(Talk(), "");
        EXPECT_FALSE(IsAtDock());
        Game().UnpauseAndDismissSettings();
        game("frames 60");
        EXPECT_EQ(Talk(), node);
        EXPECT_EQ(Input().GetActiveActionLayer(), layer);
        if (!Talk().empty()) EndTalk();
    }
}

TEST_F(Moored, HearsAtADestinationWhatMattersMost) {
    const auto shop = Scenes::FindFirst<MarketDestination>();
    const auto fishmonger = Assets::Get<SpeakerData>("story/speakers/fishmonger");
    const auto step = Game().QuestManager->GetQuestStepDataByStepId("hear_marta_out");
    // The quest has to be under way, and the step tied to the fishmonger, for the step's node to
    // compete with the others.
    Game().QuestManager->StartQuest("smokehouse_supper", true);
    step->showAtSpeaker = true;
    step->stepSpeaker = fishmonger;
    struct Case {
        Asset<SpeakerData> speaker;
        const char* ofDestination;
        const char* ofQuest;
        const char* heard;
    };
    // The quest's node comes before the destination's, and that before the speaker's own. Without
    // a speaker the step has nobody to match, so "Keeper_Lamp" is passed over in the first two
    // rows and the destination's node, if there is one, is heard.
    for (const auto& [speaker, ofDestination, ofQuest, heard] :
         {Case{{}, "", "Keeper_Lamp", ""},
          {{}, "Keeper_Fog", "Keeper_Lamp", "Keeper_Fog"},
          {fishmonger, "", "", "Fishmonger_Offer"}, // where the speaker's own leads
          {fishmonger, "Keeper_Fog", "", "Keeper_Fog"},
          {fishmonger, "Keeper_Fog", "Keeper_Lamp", "Keeper_Lamp"}}) {
        shop->speakerData = speaker;
        shop->speakerRootNodeOverride = ofDestination;
        step->scriptRootNode = ofQuest;
        Visit(shop);
        EXPECT_EQ(Talk(), heard);
        if (!Talk().empty()) EndTalk();
        Game().UI->HideCurrentDestination(0);
        game("frames 3");
        EXPECT_TRUE(IsAtDock());
    }
}

TEST_F(Moored, FindsTheFocusAtTheFirstDestination) {
    const auto press = [this](const std::string& control) {
        game("press " + control + " 0.05");
        game("frames 90");
        return EventSystem::Selected() ? EventSystem::Selected()->name : "";
    };
    // The first press on the pad brings up a focus, and Down moves it on. After opening and
    // leaving a destination the focus must be back at the first one, not at the one that was
    // chosen.
    const std::string first = press("Pad.RightBumper");
    const std::string chosen = press("Pad.Down");
    EXPECT_NE(chosen, first);
    press("Pad.South");
    EXPECT_FALSE(IsAtDock());
    EXPECT_EQ(press("Pad.East"), first);
}

TEST_F(Moored, SeesTheDebtUntilItIsRepaid) {
    const auto bar = Scenes::FindFirst<DockProgressUI>()->object->FindChild("Content");
    const auto isShownAfterRepaying = [&](int amount) {
        Record().SetRezazurAzerirRepayments(amount);
        // The dock is shown again after each change, so that the bar takes up the new amount.
        Game().UI->dockUI->Show(Game().Player->CurrentDock, 0);
        game("frames 2");
        return bar->IsActive();
    };
    EXPECT_FALSE(isShownAfterRepaying(75)); // nobody has told of it
    Record().SetBoolVariable("gm-debt-introduced", true);
    EXPECT_TRUE(isShownAfterRepaying(75));
    // Of a debt of 300, 75 are repaid: a quarter of the bar, with 225 left.
    EXPECT_EQ(bar->FindChild("Bar/Fill")->Get<Image>()->FillAmount(), 0.25f);
    EXPECT_EQ(bar->FindChild("Value")->Get<Text>()->GetText(), "$225.00 left");
    // The dock isn't shown again here, so the text has to follow the change of language by itself,
    // including the place of the dollar sign and the decimal comma.
    Localisation::Select(Assets::Get<Locale>("texts/german"));
    EXPECT_EQ(bar->FindChild("Value")->Get<Text>()->GetText(), "noch $225,00");
    EXPECT_FALSE(isShownAfterRepaying(300));
}

TEST_F(Moored, RestsUntilSixInTheMorning) {
    const auto bed = Scenes::FindFirst<RestDestination>();
    for (const float bedtime : {2.5f, 4.1f}) {
        game("console time.set " + std::to_string(bedtime));
        game("frames 2");
        Visit(bed);
        EXPECT_FALSE(IsAtDock());
        game("until 60 /Screen/Dock Screen/Destinations/Boat Actions");
        // Six o'clock is 0.25 of a day, and the sum finds the next one. From 2.5 it is ceil(2.25)
        // + 0.25 = 3.25, the following morning. From 4.1, which is before six, it is ceil(3.85) +
        // 0.25 = 4.25, the same morning.
        EXPECT_NEAR(Clock().TimeAndDay(), std::ceil(bedtime - 0.25f) + 0.25f, 0.005f);
    }
}

TEST_F(Moored, CanBeSentAwayBeforeTheRest) {
    const auto bed = Scenes::FindFirst<RestDestination>();
    const float time = Clock().Time();
    bed->speakerRootNodeOverride = "Keeper_Fog";
    Visit(bed);
    // Set before the talk ends, since the end of the talk is what would start the rest. The time
    // must then be exactly what it was.
    Game().UI->exitDestinationRequested = true;
    EndTalk();
    EXPECT_TRUE(IsAtDock());
    EXPECT_EQ(Clock().Time(), time);
}

TEST_F(Moored, FindsTheShelvesThatItWasToldOf) {
    const auto shop = Scenes::FindFirst<ShipyardDestination>();
    const auto panel = Game().UI->shipyardDestinationUI->object->Parent()->FindChild("Shipyard Panel/Slide/Tabs");
    shop->marketTabs.resize(4);
    Record().visitedNodes.Add("heard");
    struct Case {
        std::vector<const char*> nodes; // of each tab; nullptr for one without
        std::vector<int> shown;
        GridKey first;
    };
    // In these rows a tab without a node shares the answer of the tab before it, and the first one
    // counts as shown. In row one, tab 1 is locked and tab 2 follows it, while tab 3 was heard of,
    // which gives 0 and 3. The grid shows the first tab of the list, or NONE if the list is empty.
    const Case cases[] = {
        {{nullptr, "unheard", nullptr, "heard"}, {0, 3}, GridKey::SHIPWRIGHT_ENGINES},
        {{"unheard", nullptr, "heard", nullptr}, {2, 3}, GridKey::SHIPWRIGHT_LIGHTS},
        {{"unheard", nullptr, nullptr, nullptr}, {}, GridKey::NONE},
    };
    for (const auto& [nodes, shown, first] : cases) {
        for (std::size_t i = 0; i < nodes.size(); ++i) {
            shop->marketTabs.at(i).isUnlockedBasedOnDialogue = nodes[i];
            // A tab without a node keeps the list from an earlier row, so the flag above has to be
            // what decides.
            if (nodes[i]) shop->marketTabs.at(i).unlockDialogueNodes = {nodes[i]};
        }
        Visit(shop);
        EXPECT_EQ(panel->Get<TabbedPanelContainer>()->showablePanelIndexes, shown);
        EXPECT_EQ(panel->FindChild("Panels/Shelf/Grid")->Get<GridUI>()->gridKey, first);
        game("frames 60");
        // The shop is left and given time to close, so that the next row opens it afresh with its
        // own tabs.
        Game().UI->currentDestinationUI->OnLeavePressComplete();
        game("frames 60");
    }
}

TEST_F(Moored, WakesUpInTheSameNightWhileTheClockStandsStill) {
    Clock().ToggleFreezeTime(true);
    const float night = Clock().TimeAndDay();
    game.Click("BoatActionsDestinationUI.restDestinationButton");
    // The shipwright can be clicked before the rest begins, so without this wait the next one
    // could be over at once.
    game("until 5 TimeController.IsTimePassingForcefully");
    game("until 60 'Shipwright'.canBeClicked");
    EXPECT_EQ(Clock().TimeAndDay(), night);
}
