/*
 * Starts dangers of the sea by name around a boat on open water and checks whom they hurt, whether
 * they leave and what saves the boat. OpenSea prepares a fresh game, puts the boat where it is
 * wanted and runs the engine frame by frame, so seconds are counted in frames and not by the
 * clock. Where events follow each other in one game, SendAway clears the last one first, or its
 * damage would be blamed on the next.
 */
#include <algorithm>

#include "abilities/ability_data.h"
#include "abilities/player_ability_manager.h"
#include "boat/boat_model_proxy.h"
#include "boat/player_controller.h"
#include "boat/player_stats.h"
#include "boat/player_teleport.h"
#include "core/data_loader.h"
#include "core/game_events.h"
#include "dangers/waterspout.h"
#include "dangers/world_event_manager.h"
#include "engine/objects/frame.h"
#include "engine/physics/rigid_body.h"
#include "game/captain.h"
#include "monsters/crocodile.h"

using namespace murkwell;
using engine::Scenes;

namespace {

// At night on deep water, far from all land. No other events come.
class OpenSea {
public:
    Captain captain;

    OpenSea() {
        captain.BeginOrGoOn();
        captain.CastOff();
        captain("console time.set 0.9");
        // Holds the clock once it is set, so that the night lasts however many seconds a test
        // runs.
        captain("console time.stop");
        Dangers().SuppressSpawns = true;
        PutBoat({420, 0, -420});
    }

    WorldEventManager& Dangers() { return *Game().WorldEventManager; }
    int Health() { return Game().Player->RemainingHealth(); }
    // Stops the boat before moving it, or it would drift on with its old speed. The second that
    // follows lets the game notice the new place, and callers have to count it in.
    void PutBoat(const engine::Vector3& place) {
        Game().Player->Controller->rigidBody->SetVelocity({0, 0, 0});
        Game().Player->transform->SetPose(place, {1, 0, 0, 0});
        Run(1);
    }
    std::vector<std::string> AllEvents() {
        std::vector<std::string> names;
        for (const auto& data : Game().DataLoader->allWorldEvents) names.push_back(data->name);
        return names;
    }
    void Start(const std::string& worldEvent) { captain("console world.event " + worldEvent); }
    void SendAway() {
        if (Dangers().CurrentEvent) Dangers().CurrentEvent->RequestEventFinish();
        Run(9);
    }
    // Steps have a fixed length: 2 seconds are 60 frames of 1/30 second each, however fast the
    // machine is.
    void Run(int seconds) {
        for (int frame = 0; frame < seconds * framesASecond; ++frame) engine::Frame::Run(1.0 / framesASecond);
    }
    // Those that were made for one time; others stay in the scene.
    std::vector<std::string> Present() {
        std::vector<std::string> names;
        for (const auto& found : Scenes::FindAll<WorldEvent>()) {
            // Events that belong to the scene are told apart by their path, which has no
            // /Apparitions/ in it.
            if (found->object->Path().find("/Apparitions/") == std::string::npos) names.push_back(found->Name());
        }
        return names;
    }

private:
    static constexpr int framesASecond = 30;
};

} // namespace

TEST(SeaEvents, AllLeaveInTheEnd) {
    OpenSea sea;
    sea.captain("console player.god 1");
    for (const char* place : {"put 420 -420 0", "put 430 375 90"}) { // the other lies beside ice
        sea.captain(place);
        for (const std::string& worldEvent : sea.AllEvents()) sea.Start(worldEvent);
        sea.Run(5);
        // Shows that the events did come; otherwise the empty list after 90 seconds would prove
        // nothing.
        EXPECT_GT(sea.Present().size(), 12u) << place;
        sea.Run(85);
        EXPECT_THAT(sea.Present(), testing::IsEmpty()) << place;
        EXPECT_FALSE(sea.Dangers().CurrentEvent) << place;
    }
}

TEST(SeaEvents, LeaveWhenTheyAreAskedTo) {
    OpenSea sea;
    for (const std::string& worldEvent : sea.AllEvents()) {
        sea.Start(worldEvent);
        sea.Run(5);
        sea.SendAway();
        EXPECT_FALSE(sea.Dangers().CurrentEvent) << worldEvent;
    }
    sea.Run(2); // a whale goes in its own time
    EXPECT_THAT(sea.Present(), testing::IsEmpty());
}

// Rays keep up, until the horn scares them.
TEST(SeaEvents, HitWhoStaysAndMissWhoSailsOnButForRays) {
    OpenSea sea;
    const int whole = sea.Health();
    struct Case {
        const char* worldEvent;
        bool keepsUp;
    };
    for (const auto& [worldEvent, keepsUp] : {Case{"tentacles", false}, Case{"vines", false}, Case{"ray-bite", true},
                                              Case{"ray-sting", true}, Case{"phantom-shark", false}}) {
        for (const bool sailsOn : {false, true}) {
            sea.captain("console repair");
            sea.PutBoat({420, 0, -420});
            sea.Start(worldEvent);
            if (sailsOn) sea.captain("press W");
            sea.Run(18);
            sea.captain("release W");
            // Who stays must be hurt by each of them. Who sails on is hurt only by what keeps up:
            // for tentacles both sides are then false, for ray-bite both are true.
            EXPECT_EQ(sea.Health() < whole, !sailsOn || keepsUp) << worldEvent;
            EXPECT_GE(sea.Health(), whole - 3) << worldEvent;
            sea.SendAway();
        }
    }
}

TEST(SeaEvents, RaysKeepUpWithEveryEngine) {
    OpenSea sea;
    const int whole = sea.Health();
    for (const float engine : {5.0f, 35.0f}) {
        sea.captain("console repair");
        sea.PutBoat({420, 0, -420});
        // Written straight into the stats, so a slow and a fast boat can be tried without fitting
        // an engine.
        Game().PlayerStats->EquipmentMovementSpeedModifier = engine;
        sea.Start("ray-bite");
        sea.captain("press W");
        sea.Run(18);
        sea.captain("release W");
        EXPECT_LT(sea.Health(), whole) << engine;
        sea.SendAway();
    }
}

TEST(SeaEvents, OnlyWarnUntilTheSecondGlassShines) {
    for (const auto& [glasses, strike] : {std::pair{1, false}, {2, true}}) {
        OpenSea sea;
        sea.captain("console world.phase " + std::to_string(glasses));
        sea.captain("console player.sanity 0");
        const int whole = sea.Health();
        for (const auto& worldEvent : Game().DataLoader->allWorldEvents) {
            // Events without weight, and those that the manager's own test turns down, are passed
            // over. There is no repair between the others, so one health check after the loop
            // covers them all: with one glass none may hurt, with two at least one must.
            if (worldEvent->weight <= 0 || !sea.Dangers().TestWorldEvent(worldEvent, true)) continue;
            sea.Start(worldEvent->name);
            sea.Run(15);
            sea.SendAway();
        }
        EXPECT_EQ(sea.Health() < whole, strike) << glasses;
    }
}

TEST(SeaEvents, TheLeviathanComesOnlyWhereThereIsRoomForIt) {
    OpenSea sea;
    sea.PutBoat({20, 0, -90}); // in the harbour's shallow bay
    sea.Start("leviathan");
    sea.Run(1);
    EXPECT_THAT(sea.Present(), testing::IsEmpty());
    EXPECT_FALSE(Record().eventHistory.Contains("leviathan"));

    sea.PutBoat({420, 0, -420});
    sea.Start("leviathan");
    sea.Run(20);
    // Still alive after 20 seconds, lost by 25: the rescues in the tests below have to come before
    // that.
    EXPECT_TRUE(Game().Player->IsAlive);
    sea.Run(5);
    EXPECT_FALSE(Game().Player->IsAlive);
}

TEST(SeaEvents, ATeleportSavesTheBoatFromTheLeviathan) {
    OpenSea sea;
    sea.Start("leviathan");
    sea.Run(21);
    // At 21 seconds the boat is nearly lost; the 12 seconds that follow reach well past the 25th.
    Game().Player->PlayerTeleport->Teleport({40, 0, -95}, 0, nullptr);
    sea.Run(12);
    EXPECT_TRUE(Game().Player->IsAlive);
    EXPECT_TRUE(Game().Player->Controller->IsMovementAllowed);
    EXPECT_THAT(sea.Present(), testing::IsEmpty());
}

TEST(SeaEvents, BanishingSavesTheBoatFromTheLeviathan) {
    for (const int seconds : {5, 23}) { // until it is seen, and until the boat is in its mouth
        OpenSea sea;
        sea.Start("leviathan");
        sea.Run(seconds);
        EXPECT_EQ(Game().Player->BoatModelProxy->object->IsActive(), seconds < 20);
        Abilities().ActivateAbility(engine::Assets::Get<AbilityData>("abilities/banish"));
        // Long enough for both rounds to pass the 25 seconds by which the boat is otherwise lost:
        // 5 + 25 = 30 and 23 + 25 = 48.
        sea.Run(25);
        EXPECT_TRUE(Game().Player->IsAlive);
        EXPECT_TRUE(Game().Player->Controller->IsMovementAllowed);
        EXPECT_TRUE(Game().Player->BoatModelProxy->object->IsActive());
        EXPECT_THAT(sea.Present(), testing::IsEmpty());
    }
}

TEST(SeaEvents, TheEdgeOfTheWorldLetsNobodyTurnBack) {
    OpenSea sea;
    sea.PutBoat({0, 0, -1060});
    sea.Run(3);
    // Coming back inside must not call off what began beyond the edge.
    sea.PutBoat({0, 0, -960});
    sea.Run(26);
    EXPECT_FALSE(Game().Player->IsAlive);
}

TEST(SeaEvents, AWaterspoutThrowsSomethingAboard) {
    OpenSea sea;
    sea.Start("spout");
    sea.Run(1);
    const auto spout = Scenes::FindFirst<WaterspoutWorldEvent>();
    ASSERT_TRUE(spout);
    spout->itemAddChance = 1;
    std::string caught;
    Events().OnWaterspoutCatch.Add(spout.Get(), [&](const auto& item) { caught = item->id; });
    const int health = sea.Health();
    // The second that PutBoat runs is long enough for the spout to strike, so health can be
    // checked at once.
    sea.PutBoat(spout->Position());
    EXPECT_EQ(sea.Health(), health - 1);
    EXPECT_TRUE(std::ranges::count(spout->itemPool, caught, [](const auto& kind) { return kind->id; })) << caught;
    sea.Run(4);
    EXPECT_FALSE(spout);
}

TEST(SeaEvents, TheCrocodileSwimsItsRound) {
    OpenSea sea;
    // No console start here: the crocodile is found soon after the boat gets to this place, though
    // spawns are suppressed.
    sea.PutBoat({-480, 0, 110});
    sea.Run(2);
    const auto crocodile = Scenes::FindFirst<CrocodileWorldEvent>();
    ASSERT_TRUE(crocodile);
    sea.Run(170);
    EXPECT_FALSE(crocodile);
}
