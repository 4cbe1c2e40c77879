/*
 * Plays the ice country of Whitehollow: its hunter, its floes, the jellyfish of the night and the
 * quest `white_gate` from its first talk to its last. `WhiteDay` turns a `Night` into a clear day
 * with an icebreaker and holds the hunter back until a test wakes or feeds it. `IceCaptain` builds
 * on `Captain` and strings landing, talking, looking and sleeping together into days. The hunter's
 * timer, the feeding table and the phase of the world live in the game's record, so the tests set
 * and read them there.
 */
#include "engine/render/material.h"
#include "engine/render/mesh_renderer.h"
#include "fishing/harvest_poi.h"
#include "game/captain.h"
#include "game/night.h"
#include "ice/ice_monster.h"
#include "input/murkwell_input_manager.h"
#include "monsters/jellyfish.h"
#include "points/inspect_poi_handler.h"
#include "saves/save_manager.h"
#include "sea/time_controller.h"
#include "story/quest_manager.h"

using namespace murkwell;

namespace {

// The start of a query, to which the tests add the state they wait for.
const std::string hunter = "IceMonster.currentState";

// At sea in Whitehollow by day, with nobody hungry yet.
class WhiteDay : public Night {
public:
    WhiteDay() {
        game("console time.set 0.4");
        game("console icebreaker 1");
        game("console weather.set Clear");
        // Keeps the hunter from coming unasked into tests that are about something else.
        // `WakeHunter` replaces it with 0.
        Record().SetIceMonsterTimeUntilSpawn(5);
        PutBoat({458, 0, 552}, 200);
    }
    // Gives a reference into the record, so fish added through it lie on the table of the running
    // game.
    static SerializableGrid& Table() { return *Record().GetGridByKey(GridKey::DLC1_MONSTER_FEEDING_STATION_2); }
    // Sets the timer to its end, sails on for a moment and waits for the hunter to exist. It may
    // not be chasing yet, so callers wait for that state themselves.
    void WakeHunter() {
        Record().SetIceMonsterTimeUntilSpawn(0);
        game("press W 1");
        game("until 3 IceMonster");
    }
    // Starts the talk on the runner directly and sets the input layer along with it, so that the
    // game is in a dialogue without anybody having pressed a key.
    void BeginTalk() {
        Runner().StartDialogue("Ice_Table");
        Input().SetActiveActionLayer(ActionLayer::DIALOGUE);
    }
};

} // namespace

TEST(IceHunter, BitesWhoeverWaitsAndLosesWhoeverDoesNot) {
    struct Case {
        const char* name;
        std::function<void(WhiteDay&)> act; // once it hunts
        bool bites;
        // The same place where `WhiteDay` puts the boat, so a row names one only if it differs, as
        // the row at the table does.
        engine::Vector3 place{458, 0, 552};
    };
    const Case cases[] = {
        {"one waits", [](WhiteDay&) {}, true},
        {"one waits at the table", [](WhiteDay&) {}, true, {410, 0, 540}},
        {"one runs", [](WhiteDay& day) { day.game("press W 12"); }, false},
        {"banished", [](WhiteDay& day) { day.Banish(); }, false},
        {"one talks", [](WhiteDay& day) { day.BeginTalk(); }, false},
        {"one would rather not",
         [](WhiteDay& day) {
             // The mode changes only when the hunt is already on, so this shows that a running
             // chase is called off too.
             day.PlayIn(GameMode::PASSIVE);
             day.game("frames 1");
         },
         false},
    };
    for (const auto& [name, act, bites, place] : cases) {
        WhiteDay day;
        day.PutBoat(place, 200);
        // Read before the hunter wakes, so that a bite at any time from then on counts.
        const int health = Game().Player->RemainingHealth();
        day.WakeHunter();
        day.game("until 9 " + hunter + " = CHASING");
        act(day);
        day.game("frames 1500");
        EXPECT_EQ(Game().Player->RemainingHealth() < health, bites) << name;
        EXPECT_FALSE(Scenes::FindFirst<IceMonster>()) << name;
        // The timer stood at 0 when the hunter was woken, so a value above 0.4 shows that its
        // leaving has set a new wait.
        EXPECT_GT(Record().IceMonsterTimeUntilSpawn(), 0.4f) << name;
    }
}

TEST(IceHunter, EatsWhatIsLaidOutAndStaysAwayForLonger) {
    WhiteDay day;
    const int health = Game().Player->RemainingHealth();
    day.PutBoat({386, 0, 540}, 60); // at the table, on the far side from the lair
    day.game("frames 60");
    EXPECT_TRUE(Scenes::FindFirst<InspectPOIHandler>()->IsHandlerActive);
    const auto mackerel = Assets::Get<SpatialItemData>("items/mackerel");
    for (int fish = 0; fish < 3; ++fish) day.Table().FindSpaceAndAddObjectToGridData(mackerel.Get(), true);
    EXPECT_FALSE(Scenes::FindFirst<IceMonster>()) << "it waits for the end of the talk";
    // The fish alone don't bring the hunter. It comes once a dialogue has ended, and this event
    // stands in for that.
    Events().OnDialogueCompleted.Raise();
    day.game("until 20 " + hunter + " = FEEDING");
    day.game("frames 10");
    EXPECT_FALSE(Scenes::FindFirst<InspectPOIHandler>()->IsHandlerActive) << "nobody touches a laid table";
    // Banished ten frames into its meal, it still has to leave an empty table and the full wait
    // behind.
    day.Banish();
    day.game("until 12 IceMonsterSpawner.isMonsterSpawned = false");
    EXPECT_THAT(day.Table().spatialItems, testing::IsEmpty());
    EXPECT_EQ(Game().Player->RemainingHealth(), health);
    // The wait after this meal is 0.5 + 0.48 = 0.98, give or take 0.01.
    EXPECT_NEAR(Record().IceMonsterTimeUntilSpawn(), 0.5f + 6 * 0.08f, 0.01f);
}

TEST(Floes, LetNobodyInWithoutAnIcebreaker) {
    for (const bool hasIcebreaker : {false, true}) {
        WhiteDay day;
        // Both rounds set the icebreaker themselves, because `WhiteDay` has already given one.
        day.game(hasIcebreaker ? "console icebreaker 1" : "console icebreaker 0");
        day.PutBoat({500, 0, 380}, 0);
        day.game("press W 9");
        day.game("frames 540");
        // The boat starts at 380 and heads for growing z, so it passes 415 only if it gets 35 into
        // the ice.
        EXPECT_EQ(day.Boat().Position().z > 415, hasIcebreaker);
    }
}

TEST(Floes, HarmNoPartOfABoatWithAnIcebreaker) {
    for (const bool hasIcebreaker : {false, true}) {
        WhiteDay day;
        day.game(hasIcebreaker ? "console icebreaker 1" : "console icebreaker 0");
        // Heading 180 turns the bow away from the ice, so going astern drives the stern into it.
        day.PutBoat({500, 0, 385}, 180);
        day.game("press S 12"); // astern, where no blade is
        day.game("frames 720");
        EXPECT_EQ(Record().GetNumberOfDamagedSlots() == 0, hasIcebreaker);
    }
}

TEST(Jellyfish, RiseAtNightAndInfectAFishWhenTheyBurst) {
    Night night;
    // There has to be fish on board before the burst, or nothing could be infected.
    night.game("console item.add mackerel 3");
    night.PutBoat({-55, 0, 430}, 0);
    night.game("frames 700");
    const auto swarm = Scenes::FindAll<Jellyfish>();
    ASSERT_EQ(swarm.size(), 5);
    EXPECT_EQ(night.game("get Jellyfish.isUp"), "true");

    // Refers to the hold's own list, so each call of `countInfected` sees its present state. Items
    // that aren't fish yield nothing in the cast and are not counted.
    const auto& fish = Hold().spatialItems;
    const auto countInfected = [&] {
        return std::ranges::count_if(fish, [](const auto& item) {
            // `template` is needed because the type of `item` depends on the lambda's own
            // parameter.
            const auto one = item.template As<FishItemInstance>();
            return one && one->isInfected;
        });
    };
    // Twelve short of the first jellyfish and facing it, so that sailing straight on bursts it.
    night.PutBoat(swarm.front()->Position() + Vector3(0, 0, -12), 0);
    night.game("press W 4");
    night.game("until 12 JellySporeCollision");
    night.game("frames 60");
    EXPECT_GE(countInfected(), 1);

    night.Banish();
    night.game("frames 600");
    EXPECT_THAT(Scenes::FindAll<Jellyfish>(), testing::IsEmpty()) << "banished";
    night.StopBanishing();
    // They have to be back before the day begins, or their absence would still be the work of the
    // banishing.
    night.game("until 12 Jellyfish");
    night.game("frames 400");
    night.game("console time.set 1.4");
    night.game("frames 800");
    EXPECT_THAT(Scenes::FindAll<Jellyfish>(), testing::IsEmpty()) << "by day";
}

namespace {

// Goes where Hanne sends him.
class IceCaptain : public Captain {
public:
    // A completed quest is told by its state rather than by its last step. Call this only after
    // `white_gate` has been started.
    std::string Step() {
        const auto quest = Game().QuestManager->GetQuestEntryById("white_gate");
        return quest->state == QuestState::COMPLETED ? "done" : quest->activeStepId;
    }
    // Moves the boat directly instead of sailing it, and gives the game 30 frames to catch up.
    void PutBoat(const Vector3& place, float heading) {
        Game().Player->transform->SetPosition(place);
        Game().Player->transform->SetEulerAngles({0, heading, 0});
        game("frames 30");
    }
    // The goodbye has to be an answer that ends the talk, because the harbour's button is waited
    // for afterwards.
    void Talk(const std::string& goodbye) {
        Use("SpeakerButton");
        Listen();
        Answer(goodbye);
        game("until 10 'Cast off'.canBeClicked");
    }
    void Answer(const std::string& answer) {
        Use("'" + answer + "'");
        Listen();
    }
    // Without an answer it only hears out what is said. With one it also waits until the quest's
    // grid has come in, so that fish can be laid in next.
    void Look(const std::string& answer = "") {
        game("frames 30");
        Press("F");
        Listen();
        if (answer.empty()) return;
        Use("'" + answer + "'");
        game("until 3 QuestGridPanel.slidePanel.isShowing");
        game("frames 60");
    }
    // Whoever greets is heard out.
    void Land(const engine::Vector2& from, const engine::Vector2& berth) {
        MoorAt(from, berth);
        game("frames 60");
        if (Runner().IsDialogueRunning()) Listen();
        game("until 10 'Cast off'.canBeClicked");
    }
    void ComeBackTomorrow() {
        // Read before going to bed, since the day may change during sleep. From day 4 the clock is
        // set to 5.3, whatever the hour of waking.
        const int day = Clock().Day;
        GoToBed();
        game("until 5 TimeController.IsTimePassingForcefully");
        game("until 30 TimeController.IsTimePassingForcefully = false");
        game("console time.set " + std::to_string(day + 1.3f));
        game("frames 60");
        // Saving and restarting here means that each new day also proves that the quest's progress
        // was kept.
        Game().SaveManager->Save();
        game.Restart();
        game.BeginGame();
        game("until 20 'Cast off'.canBeClicked");
    }
    float IceOpacity() {
        const auto ice = Scenes::FindObject("/Whitehollow/Whitehollow/Giant in the Ice/Slab", true);
        return ice->Get<MeshRenderer>()->OwnMaterial()->GetFloat("_IceOpacity");
    }
};

} // namespace

TEST(WhiteGate, IsBrokenFedAndFishedOutInThreeDays) {
    IceCaptain captain;
    captain.BeginOrGoOn();
    captain("console upgrade.add tier-4-hull");
    captain("console quest.start white_gate");
    captain("console quest.step white_gate_ask");
    for (const char* part : {"1", "2", "3"}) captain("console item.add quest-icebreaker-" + std::string(part));
    captain.CastOff();
    captain("console weather.set Clear");
    captain.Land({280, 20}, {306, 100});
    for (int time = 0; time < 2; ++time) captain.Talk("I'll let you hammer.");
    EXPECT_EQ(captain.Step(), "white_gate_walker");
    captain.CastOff();

    captain.Land({486, 380}, {487, 440});
    captain.Talk("I can't feel my feet.");
    EXPECT_EQ(captain.Step(), "white_gate_narwhal");
    captain.ComeBackTomorrow();

    // One sprat is for the hunter's table and eight are for the second grid.
    captain("console item.add sprat 9");
    captain.CastOff();
    captain.PutBoat({409, 0, 540}, 290);
    captain.Look("Lay out fish");
    captain.LayIn("sprat", 0, 0);
    captain("until 9 IceMonsterSpawner.isMonsterSpawned = false"); // it had come for the boat, and doesn't interrupt
    captain("press Escape 0.1");
    captain("frames 30");
    captain.Listen();
    captain("until 40 IceMonster.currentState = FEEDING");
    captain("until 10 IceMonsterSpawner.isMonsterSpawned = false");

    captain.PutBoat({545, 0, 598}, 45);
    captain.SailTo(549, 606, 6);
    captain.Look("Give it fish");
    // Fills rows of four: fish 5 goes to column 1 of row 1.
    for (int fish = 0; fish < 8; ++fish) captain.LayIn("sprat", fish % 4, fish / 4);
    captain.Listen();
    EXPECT_EQ(Record().LORNWorldPhase(), 3);
    EXPECT_EQ(captain.Step(), "white_gate_squid");
    captain.Land({486, 418}, {487, 440});
    captain.ComeBackTomorrow();
    // Phase 3 was reached the day before, but the wall is looked at only after the night and the
    // restart.
    EXPECT_FALSE(Scenes::FindObject("/Whitehollow/Narwhal/Wall", true)->IsActive());

    // Found after the restart. The last check looks the spot up again, because another restart
    // lies between them.
    const auto squid = Scenes::FindObject("/Whitehollow/Fishing Spots/Giant's Feet")->Get<HarvestPOI>();
    EXPECT_EQ(squid->Stock(), 0);
    captain.CastOff();
    captain.PutBoat({480, 0, 585}, 0);
    captain.Look();
    captain.Listen(); // after what there is to see
    EXPECT_EQ(Record().LORNWorldPhase(), 4);
    // The spot was empty until the look, so the squid cannot be caught before that step.
    EXPECT_EQ(squid->Stock(), 1);
    captain("console item.add rod5");
    captain.SailTo(480, 606, 8);
    captain.Press("F");
    captain("frames 120");
    captain.Press("F");
    captain("until 120 GridManager.currentlyHeldObject");
    // The quest moves on while the catch is still in the hand, so it needn't be stowed and is
    // thrown away next.
    EXPECT_EQ(captain.Step(), "white_gate_tell");
    Grids().DiscardCurrentObject();
    captain("frames 30");
    captain("press X 0.1");
    captain("frames 90");

    captain.Land({486, 418}, {487, 440});
    captain.Use("SpeakerButton");
    captain.Listen();
    EXPECT_EQ(captain.Step(), "done");
    captain.ComeBackTomorrow();
    EXPECT_GT(captain.IceOpacity(), 2);
    // The one squid stays caught: neither the night nor the restart brings another.
    EXPECT_EQ(Scenes::FindObject("/Whitehollow/Fishing Spots/Giant's Feet")->Get<HarvestPOI>()->Stock(), 0);
}
