/*
 * Plays the story's quests and checks the current step, the marks on the map and the lines that
 * were heard. Each test makes its own Errand, which talks to people or plays a dialogue node by
 * name, choosing the given answers. Items, variables, the clock and finished quests can be set
 * directly, so a test may begin in the middle of the story. Whether something is set before or
 * after a talk is often the very thing under test, so such lines cannot change places.
 */
#include "core/game_events.h"
#include "game/errand.h"
#include "items/item_manager.h"
#include "ui/ui_controller.h"

using namespace murkwell;

TEST(Story, HasAGoalFromTheFirstMinuteOn) {
    Errand captain(true);
    EXPECT_EQ(captain.StepOf("smokehouse_supper"), "hear_marta_out");
    captain.TalkTo("Marta, fishmonger", {"You'll have your three mackerel."});
    captain("console item.add mackerel 3");
    captain.Use("'Fishmonger'"); // who asks for them before they are sold
    captain.HearOut({"Here are your three mackerel."});
    captain("until 5 " + captain.WayBack() + ".canBeClicked");
    EXPECT_FALSE(Game().UI->IsShowing(UIWindowType::DIALOGUE)) << "it would cover the hold";
    captain.Leave();
    EXPECT_EQ(captain.StepOf("smokehouse_supper"), "done");

    captain.TalkTo("Ebbe, harbour keeper");
    EXPECT_EQ(captain.Owned("murkwell1"), 1);
    EXPECT_EQ(captain.StepOf("sunken_glass"), "sunken_glass_raise");
    EXPECT_TRUE(captain.IsMarked("relic1"));
    // A mark shows where something still lies, so it has to go the moment the glass is on board,
    // before it is handed in.
    captain("console item.add relic1");
    EXPECT_FALSE(captain.IsMarked("relic1"));
    captain.BringGlass("relic1");
    EXPECT_EQ(captain.StepOf("sunken_glass"), "done");
    EXPECT_EQ(Record().WorldPhase(), 1);
    EXPECT_THAT(Record().unlockedAbilities, testing::Contains("spyglass"));

    captain.TalkTo("Tove, boat builder");
    EXPECT_TRUE(captain.IsMarked("research_part"));
    captain("console item.add research-item");
    captain.game.Click("/Screen/Dock Screen/Destinations/Boat Actions/Buttons/Research");
    const std::string rod = "/Screen/Research/Window/Tabs/Panels/Rods/Content/Long Rod";
    captain("until 5 " + rod + ".canBeClicked");
    captain("click " + rod);
    captain("frames 10");
    captain("press Mouse.Left 0.7");
    captain("frames 40");
    captain.Leave();
    captain.TalkTo("Tove, boat builder", {"I'll try not to sink her."});
    EXPECT_EQ(captain.StepOf("better_gear"), "better_gear_net");
    const auto inTheNetsPlace = Items().CreateItem<SpatialItemInstance>("wire");
    // Wire fills the net's place in the hold, so this checks that the quest ends even when there
    // is no room for a net there.
    Hold().AddObjectToGridData(inTheNetsPlace, {0, 3, 0}, true);
    captain("console upgrade.add tier-1-net-1");
    captain.TalkTo("Tove, boat builder");
    EXPECT_EQ(captain.StepOf("better_gear"), "done");
    Hold().RemoveObjectFromGridData(inTheNetsPlace, true);
    EXPECT_EQ(captain.Owned("research-item"), 2);

    captain.TalkTo("Marta, fishmonger", {"See you, Marta."});
    captain("console item.add net1");
    for (int i = 0; i < 4; ++i) captain("console item.addnet sprat");
    captain("console item.add shore-crab");
    // The crab came by console and from no pot, so the count is set by hand. It rises after Marta
    // has asked, which is why the crab is accepted here.
    Record().SetPotCrabsCaught(1);
    captain.TalkTo("Marta, fishmonger", {"Here are your sprats.", "Here's your crab."});
    EXPECT_EQ(captain.StepOf("full_nets"), "done");

    captain("console time.set 1.3");
    captain("frames 3");
    captain.TalkTo("Ebbe, harbour keeper");
    EXPECT_EQ(captain.StepOf("kettle_glass"), "kettle_glass_ask");
    EXPECT_TRUE(captain.IsMarked("dock_cliffs"));
    captain.Hear("Smith_Root", {"I'll let you hammer."});
    EXPECT_EQ(captain.StepOf("kettle_glass"), "kettle_glass_blast");
    captain("console item.add explosives");
    captain.Hear("Cliffs_Rubble", {"Set a charge"});
    captain("console item.add relic2");
    EXPECT_EQ(captain.StepOf("kettle_glass"), "kettle_glass_fit");
}

TEST(Story, CountsWhatWasDoneBeforeAnybodyAskedForIt) {
    Errand captain;
    // What the four quests ask for is in place before one of them starts, so a single talk must
    // skip the finished steps. With relic2 on board and the rubble blown up, kettle_glass goes
    // straight to its fit step; with the canister and the three buildings, pump_nine goes straight
    // to bringing it.
    captain("console item.add relic2");
    captain("console item.add relic4");
    captain("console item.add relic5");
    captain("console item.add canister");
    Record().SetBoolVariable("rubble.kettle-detonated", true);
    Record().SetIntVariable("trap-1-state", 2);
    Record().SetIntVariable("flames-lit", 3);
    for (const char* tier : {"base", "factory-tier-1", "defenses-tier-1"}) {
        captain("console construct " + std::string(tier) + " 1");
    }
    struct Case {
        const char* quest;
        const char* node;
        const char* goodbye;
        const char* step;
    };
    for (const auto& [quest, node, goodbye, step] :
         {Case{"kettle_glass", "Smith_Root", "I'll let you hammer.", "kettle_glass_fit"},
          {"old_mortar", "Soldier_Root", "Carry on, Private.", "old_mortar_fit"},
          {"three_flames", "Hermit_Root", "It's getting warm in here.", "three_flames_fit"},
          {"pump_nine", "Foreman_Root", "I'm clocking out.", "pump_nine_bring"}}) {
        captain.Quests().StartQuest(quest, true);
        captain.Hear(node, {goodbye});
        EXPECT_EQ(captain.StepOf(quest), step);
    }
}

TEST(Story, KnowsANetThatIsOlderThanTheTowers) {
    Errand captain;
    for (const char* tier : {"base", "factory-tier-1"}) captain("console construct " + std::string(tier) + " 1");
    captain("console upgrade.add tier-1-net-1");
    // Upgrade and net are both there before the talk about towers, so that talk must lead on to
    // the canister and not back to the net.
    captain("console item.add vex-net1");
    captain.Quests().StartQuest("pump_nine", true);
    captain.Quests().CompleteQuestStep("pump_nine_workshop", true, true);
    captain.Hear("Foreman_Build_Towers");
    EXPECT_EQ(captain.StepOf("pump_nine"), "pump_nine_canister");
}

TEST(Story, ComesToThePointAtTheFirstMeeting) {
    Errand captain;
    captain.Quests().StartQuest("white_gate", true);
    captain.Hear("Smith_Root", {"I'll let you hammer."});
    EXPECT_EQ(captain.StepOf("white_gate"), "white_gate_parts");
    // Set before the hermit is met for the first time, so he has to speak of the lamp in that very
    // talk.
    Record().SetIntVariable("flames-lit", 3);
    captain.Hear("Hermit_Root", {"It's getting warm in here."});
    EXPECT_TRUE(captain.HasHeard("The lamp does it too."));
}

TEST(Story, HasAnotherModelForPimWhenTheFirstOneSpoils) {
    Errand captain;
    captain.Quests().StartQuest("strange_fish", true);
    captain("console item.add cod-ab-1");
    // Losing the model does not turn the quest back to an earlier step. The painter has to hear of
    // it, and after that talk west_bank is on the map for another one.
    captain("console item.remove cod-ab-1");
    EXPECT_EQ(captain.StepOf("strange_fish"), "strange_fish_bring");
    captain.Hear("Painter_Root", {"The model didn't keep.", "See you, Pim."});
    EXPECT_TRUE(captain.IsMarked("west_bank"));
    captain("console item.add cod-ab-1");
    captain.Hear("Painter_Root", {"I've brought you a model."});
    EXPECT_EQ(captain.StepOf("strange_fish"), "done");
    EXPECT_FALSE(captain.IsMarked("west_bank"));
}

TEST(Story, WantsACatchThatIsNewerThanTheWish) {
    Errand captain;
    for (const char* quest : {"smokehouse_supper", "sunken_glass", "better_gear"})
        captain.Quests().CompleteQuest(quest, 0, true);
    captain("console upgrade.add tier-1-net-1");
    captain("console item.add net1");
    captain("console item.add sprat 4");
    captain("console item.add shore-crab");
    Record().SetPotCrabsCaught(1);
    captain.TalkTo("Marta, fishmonger", {"See you, Marta."});
    EXPECT_FALSE(captain.HasHeard("Buy one from Tove"));
    EXPECT_EQ(captain.Owned("sprat"), 0) << "she buys them";
    // The four old sprats were bought and do not count. Three new ones leave the step at
    // full_nets_haul, and the fourth, handed over in the next talk, completes it: 3 + 1 = 4.
    captain("console item.add sprat 3");
    captain.TalkTo("Marta, fishmonger", {"Here are your sprats.", "See you, Marta."});
    EXPECT_EQ(captain.StepOf("full_nets"), "full_nets_haul") << "one is missing";
    captain("console item.add sprat");
    captain.TalkTo("Marta, fishmonger", {"Here are your sprats.", "Here's your crab.", "See you, Marta."});
    // The crab count was already 1 when Marta asked, so the old crab is no new catch: the step
    // stays at the pot and the crab stays in the hold.
    EXPECT_EQ(captain.StepOf("full_nets"), "full_nets_pot");
    EXPECT_EQ(captain.Owned("shore-crab"), 1);
}

TEST(Story, TakesGlassesBeforeAnybodyWasAskedForThem) {
    Errand captain;
    captain.Quests().CompleteQuest("sunken_glass", 0, true);
    captain.Quests().StartQuest("three_lights", true);
    for (const char* glass : {"relic2", "relic3", "relic5"}) captain("console item.add " + std::string(glass));
    captain.TalkTo("Ebbe, harbour keeper");
    // Only three_lights was started, yet one talk has to bring all three quests to the step of
    // fitting, since relic2, relic3 and relic5 belong to them in this order.
    for (const std::string quest : {"kettle_glass", "three_lights", "three_flames"})
        EXPECT_EQ(captain.StepOf(quest), quest + "_fit");
    EXPECT_TRUE(captain.IsMarked("dock_harbour"));
    EXPECT_FALSE(captain.IsMarked("dock_sound")) << "nobody needs to go there now";
}

TEST(Story, KeepsTheStrangersErrandsInTheJournal) {
    Errand captain;
    captain.Hear("HoodedFigure3", {"I'll see what I can do."});
    EXPECT_TRUE(captain.HasHeard("What year is it?")) << "it is the first one that he meets";
    EXPECT_EQ(captain.StepOf("crab_knotwood"), "crab_knotwood_bring");
    EXPECT_TRUE(captain.IsMarked("stranger_knotwood"));
    // The order of meeting counts, not the number in the name: figure 1 comes second here and so
    // speaks of his brother.
    captain.Hear("HoodedFigure1", {"I'll see what I can do."});
    EXPECT_TRUE(captain.HasHeard("You've met my brother."));
    // Time passes with no crab brought. The next talk then closes the errand with resolution 1,
    // and the mark goes with it.
    captain("console time.set 3.5");
    captain("frames 3");
    captain.Hear("HoodedFigure3");
    EXPECT_EQ(captain.Quests().GetQuestEntryById("crab_knotwood")->resolutionIndex, 1);
    EXPECT_FALSE(captain.IsMarked("stranger_knotwood"));
}

TEST(Story, MarksPartsOfTheIcebreakerWhileTheyAreAdrift) {
    std::array<std::string, 3> parts{"1", "2", "3"};
    // The parts begin in sorted order, so the loop goes through all six orders of finding them,
    // each in a new game, and stops when next_permutation wraps round to the first.
    do {
        SCOPED_TRACE(parts[0] + parts[1] + parts[2]);
        Errand captain;
        captain("console item.add quest-icebreaker-" + parts[0]); // before anybody has asked for it
        captain.Quests().StartQuest("white_gate", true);
        captain.Hear("Smith_Root", {"I'll let you hammer."});
        // The part found before the quest began must not get a mark. In the order 2, 3, 1 it is
        // part 2 that stays unmarked, while 3 and 1 are marked until each comes on board.
        EXPECT_FALSE(captain.IsMarked("icebreaker_" + parts[0]));
        for (const int next : {1, 2}) {
            EXPECT_TRUE(captain.IsMarked("icebreaker_" + parts[next]));
            EXPECT_EQ(captain.StepOf("white_gate"), "white_gate_parts");
            captain("console item.add quest-icebreaker-" + parts[next]);
            EXPECT_FALSE(captain.IsMarked("icebreaker_" + parts[next]));
        }
        EXPECT_EQ(captain.StepOf("white_gate"), "white_gate_breaker");
    } while (std::ranges::next_permutation(parts).found);
}

TEST(Story, TakesMarksOffPartsOnBoardInOlderGamesToo) {
    Errand captain;
    captain("console item.add quest-icebreaker-2");
    captain.Quests().StartQuest("white_gate", true);
    captain.Quests().CompleteQuestStep("white_gate_ask", true, true);
    // Marks all three parts by hand, even part 2, which is on board already. The restart must take
    // off that one mark and keep the other two.
    for (const std::string part : {"1", "2", "3"}) Record().AddMapMarker("icebreaker_" + part, true);
    captain.SaveAndRestart();
    EXPECT_TRUE(captain.IsMarked("icebreaker_1"));
    EXPECT_FALSE(captain.IsMarked("icebreaker_2"));
    captain("console item.add quest-icebreaker-1");
    EXPECT_FALSE(captain.IsMarked("icebreaker_1"));
    EXPECT_TRUE(captain.IsMarked("icebreaker_3"));
}

TEST(Story, CountsGlassesAsTheyComeHome) {
    Errand captain;
    Record().SetWorldPhase(2);
    for (const std::string quest : {"three_flames", "old_mortar"}) {
        captain.Quests().StartQuest(quest, true);
        captain.Quests().CompleteQuestStep(quest + "_raise", true, true);
    }
    EXPECT_TRUE(captain.IsMarked("dock_harbour"));
    captain("console item.add relic4");
    captain("console item.add relic5");
    // Phase 2 plus one glass gives three, and the second gives four. The mark on the harbour has
    // to stay after the first, since relic5 still waits on board.
    captain.BringGlass("relic4");
    EXPECT_TRUE(captain.IsMarked("dock_harbour")) << "there is another one on board";
    EXPECT_EQ(captain.StepOf("old_mortar"), "done");
    EXPECT_TRUE(captain.HasHeard("Three."));
    EXPECT_FALSE(captain.HasHeard("Four."));
    captain.BringGlass("relic5");
    EXPECT_FALSE(captain.IsMarked("dock_harbour"));
    EXPECT_TRUE(captain.HasHeard("Four."));
    // Counts only the glasses handed in here, which are two, though the phase began at 2 without
    // any.
    EXPECT_EQ(Record().GetIntVariable("relics-handed-in", 0), 2) << "saves tell it";
}

TEST(Story, GoesOnWhenAGlassWasThrownBack) {
    Errand captain;
    captain.Quests().StartQuest("sunken_glass", true);
    captain.Quests().CompleteQuestStep("sunken_glass_ask", true, true);
    captain("console item.add relic1");
    // The quest has already seen the glass on board when it is lost; that must not keep it from
    // ending once the glass is brought.
    captain("console item.remove relic1");
    captain.BringGlass("relic1");
    EXPECT_EQ(captain.StepOf("sunken_glass"), "done");
}

TEST(Story, RevealsAGlassToWhoeverLightsThreeAltars) {
    Errand captain; // whom nobody has sent
    // Taken before the altars are lit and asked twice: two altars must leave the glass hidden, and
    // the third one shows it.
    const auto glass = engine::Scenes::FindObject("/The Smithies/Fishing Spots/Anvil/Glass", true);
    for (const char* offering : {"lumber", "lumber", "cloth", "vent-goby"}) {
        captain("console item.add " + std::string(offering));
    }
    captain.CastOff();
    captain.Hear("Altar_Wood");
    captain.LayIn("lumber", 0, 1);
    captain.LayIn("lumber", 2, 1);
    captain.Listen();
    captain.Hear("Altar_Cloth");
    captain.LayIn("cloth", 1, 1);
    captain.Listen();
    EXPECT_FALSE(glass->IsActive());
    captain.Hear("Altar_Fish");
    captain.LayIn("vent-goby", 1, 1);
    captain.Listen();
    EXPECT_TRUE(glass->IsActive());
    // The quest was never started by the test, so lighting the altars has to start it, and at the
    // raising step.
    EXPECT_EQ(captain.StepOf("three_flames"), "three_flames_raise");
}

TEST(Story, RevealsAGlassOnceTheMortarHasFired) {
    Errand captain;
    captain.Quests().StartQuest("old_mortar", true);
    captain.Quests().CompleteQuestStep("old_mortar_ask", true, true);
    const auto glass = engine::Scenes::FindObject("/Knotwood/Fishing Spots/Old Battery/Glass", true);
    Record().SetIntVariable("trap-1-state", 1);
    // Setting the bait alone must show nothing yet. The mortar needs time to fire, and the 900
    // frames below give it that.
    captain("console quest.step old_mortar_bait");
    EXPECT_FALSE(glass->IsActive());
    captain("frames 900");
    EXPECT_TRUE(glass->IsActive());
    EXPECT_EQ(captain.StepOf("old_mortar"), "old_mortar_raise");
}

TEST(Story, AsksAtEachLandingWhetherTheLastNightMayBegin) {
    Errand captain;
    for (const char* quest :
         {"sunken_glass", "kettle_glass", "three_lights", "old_mortar", "three_flames", "pump_nine", "white_gate"}) {
        // Asked before each of the seven is completed, so the last night is shown to be closed
        // with none to six of them done.
        EXPECT_FALSE(captain.Quests().IsQuestAvailable("last_night"));
        captain.Quests().CompleteQuest(quest, 0, true);
    }
    captain.TalkTo("Ebbe, harbour keeper", {"Not tonight."});
    EXPECT_EQ(captain.StepOf("last_night"), "last_night_ask");
    captain.TalkTo("Marta, fishmonger", {"See you, Marta."});

    captain.CastOff();
    captain("press F");
    captain("until 30 Player.IsDocked");
    captain("release F");
    captain.HearOut({"Not tonight."});
    captain.WaitForHarbour();

    captain("console time.set 1.9");
    // Earned after the last landing, so the 50 survive the loading only if the game saves between
    // here and the death below, as the night begins.
    Game().AddFunds(50);
    const engine::Decimal earned = Record().Funds();
    captain.Use("'Ebbe, harbour keeper'");
    captain.HearOut({"Let the lamp burn."});
    captain("console player.die");
    captain.game.Click("'Load last save'");
    captain("until 20 GameManager.IsPlaying");
    EXPECT_EQ(Record().Funds(), earned) << "only that night is gone";
}

TEST(Story, BringsYlvaToTheHarbourForTheLastNight) {
    Errand captain;
    captain.Quests().StartQuest("last_night", true);
    captain.Quests().CompleteQuestStep("last_night_ask", true, false);
    captain.Hear("LastNight_Door");
    captain.TalkTo("Ebbe, harbour keeper", {"I'd better cast off."});
    captain.TalkTo("Ylva, hermit");
    EXPECT_TRUE(captain.HasHeard("Ebbe made me tea."));
    captain.game.Refusal("get 'Fishmonger'"); // everybody is out on the quay
}

TEST(Story, HasADogThatLikesToBePatted) {
    Errand captain;
    captain.TalkTo("Ebbe, harbour keeper", {"Pat the dog", "Pat the dog", "I'd better cast off."});
    EXPECT_TRUE(captain.HasHeard("Bosun"));
    EXPECT_TRUE(captain.HasHeard("He'll expect that every time now."));
}

TEST(Story, LeavesNoFrameBehindWhenAWindowOpensOverTheLastLine) {
    Errand captain;
    captain.Use("'Ebbe, harbour keeper'");
    captain.HearOut({"I'd better cast off."});
    // Pressed straight after the last answer, before any wait for the harbour, so the window opens
    // while the talk is closing. Once it is shut again, the dialogue box must not be left on the
    // screen.
    captain("press J 0.1");
    captain("until 3 GameManager.IsPaused");
    captain("press Escape 0.1");
    captain.WaitForHarbour();
    EXPECT_EQ(captain("get /Screen/Dialogue/Box.active"), "false");
}

TEST(Story, LosesACrateThatIsSold) {
    Errand captain;
    captain.Quests().StartQuest("sealed_crate", true);
    // The sale is only announced, with no shop visited: the event alone must close the quest with
    // resolution 1.
    Events().TriggerItemSold(Items().GetItemDataById<SpatialItemData>("quest-package"));
    EXPECT_EQ(captain.Quests().GetQuestEntryById("sealed_crate")->resolutionIndex, 1);
}
