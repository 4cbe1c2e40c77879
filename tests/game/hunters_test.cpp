/*
 * Puts a boat where the monsters of the night lurk and checks whether they strike, hold on, let go
 * or stay away. Each case builds a fresh `Night`, so neither damage nor a monster carries over
 * into the next. A test places the boat, waits for a monster to reach a certain state, acts, and
 * then reads the health or the state again. Where several reactions share one course, a table of
 * `Hunt` rows supplies the reaction and the outcome.
 */
#include "core/managers.h"
#include "game/night.h"
#include "monsters/ds_big_monster.h"
#include "monsters/gc_monster.h"
#include "story/murkwell_dialogue_runner.h"

using namespace murkwell;

namespace {

// `act` runs when the monster has reached the state the test waits for, and `strikes` is the
// outcome expected afterwards. The root eye's test reads the same field as `drains`.
struct Hunt {
    const char* name;
    std::function<void(Night&)> act; // once it has begun
    bool strikes;
};

} // namespace

TEST(KettleEel, BitesOnceUnlessOneGetsAwayAndLeavesInTheEnd) {
    const Hunt hunts[] = {
        {"one waits", [](Night&) {}, true},
        {"banished", [](Night& night) { night.Banish(); }, false},
        {"home",
         [](Night& night) {
             night.PutBoat({306, 0, 104}, 180);
         },
         false},
        {"passive", [](Night& night) { night.PlayIn(GameMode::PASSIVE); }, false},
    };
    for (const auto& [name, act, strikes] : hunts) {
        Night night;
        night.PutBoat({345, 0, 100}, 20);
        night.game("frames 3");
        // Three frames near the hole are enough for the eel to exist. The handle is kept until the
        // end, where it has to test false because the eel is gone.
        const auto eel = Scenes::FindFirst<GCMonster>();
        night.PutBoat({372, 0, 140}, 0);
        night.game("until 20 GCMonster.currentState = \"MOVING_TO_PLAYER\"");
        // Read after the eel has set out and before `act`, so that only what follows counts as a
        // bite.
        const int health = Game().Player->RemainingHealth();
        act(night);
        night.game("frames 900");
        EXPECT_EQ(Game().Player->RemainingHealth() < health, strikes) << name;
        night.PutBoat({200, 0, 100}, 0);
        night.game("until 120 GCMonsterManager.isMonsterSpawned = false");
        EXPECT_FALSE(eel) << name;
    }
}

TEST(KettleEel, StaysInItsHoleOnTheLastVoyage) {
    Night night;
    // Has to come before the boat nears the hole, for the same place and three frames bring the
    // eel out in the test above.
    Events().TriggerFinaleVoyageStarted();
    night.PutBoat({345, 0, 100}, 20);
    night.game("frames 3");
    EXPECT_EQ(night.game("get GCMonsterManager.isMonsterSpawned"), "false");
}

TEST(KettleEel, ShakesRocksLooseOverItsHole) {
    Night night;
    night.PutBoat({345, 0, 100}, 20);
    night.game("frames 130");
    const auto isActive = [](const std::string& path) {
        // Two of the four objects asked for are switched off and have to be found all the same,
        // since the result is dereferenced at once.
        return Scenes::FindObject("/Kettle Cliffs/Holes/" + path, true)->IsActive();
    };
    // Frame 130 catches the rocks at different stages: one place has its rockfall, the next only
    // its warning, and the third not even that.
    EXPECT_TRUE(isActive("North Rocks/Rockfall"));
    EXPECT_TRUE(isActive("North Ledge/Warning"));
    EXPECT_FALSE(isActive("North Ledge/Rockfall"));
    EXPECT_FALSE(isActive("South Rocks/Warning"));
}

TEST(Cinders, HoldTheBoatUntilTheFurnaceHasStruckIt) {
    Night night;
    night.PutBoat({-418, 0, -592}, 60);
    night.game("until 20 PlayerStats.AttachedMonsterCount > 1");
    night.game("until 20 DSBigMonster.currentMode = \"CHASING\"");
    const int health = Game().Player->RemainingHealth();
    night.game("until 20 PlayerStats.AttachedMonsterCount = 0");
    night.game("frames 60");
    // The furnace costs exactly two, and the cinders have let go by then.
    EXPECT_EQ(Game().Player->RemainingHealth(), health - 2);
    EXPECT_EQ(night.game("get DSBigMonster.currentMode"), "\"PATROLLING\"");

    night.PutBoat({-200, 0, -420}, 0);
    night.game("frames 240");
    EXPECT_THAT(night.game("get DSLittleMonsterSpawner.monsters"), "[]");
    EXPECT_FALSE(Scenes::FindFirst<DSBigMonster>());
}

TEST(Cinders, LetGoOfWhoBanishesThemAndNeverHoldPassivePlayers) {
    for (const bool isPassive : {false, true}) {
        Night night;
        if (isPassive) night.PlayIn(GameMode::PASSIVE);
        night.PutBoat({-418, 0, -592}, 60);
        // For a passive player the count has to stay at 0, so there is nothing to wait for and a
        // fixed stretch is played instead.
        isPassive ? night.game("frames 500") : night.game("until 20 PlayerStats.AttachedMonsterCount > 1");
        EXPECT_EQ(night.game("get PlayerStats.AttachedMonsterCount") == "0", isPassive);
        night.Banish();
        night.game("frames 150");
        EXPECT_EQ(night.game("get PlayerStats.AttachedMonsterCount"), "0");
    }
}

TEST(RootEye, SeesOnlyWhatMovesAndSinksAgain) {
    const Hunt hunts[] = {
        {"one lies still", [](Night&) {}, false},
        {"one sails on", [](Night& night) { night.game("press W 2"); }, true},
    };
    for (const auto& [name, act, drains] : hunts) {
        Night night;
        night.PutBoat({-530, 0, 104}, -80);
        night.game("until 20 TSMonster.currentState = \"SEARCHING\"");
        act(night);
        night.game("frames 260");
        EXPECT_EQ(night.game("get TSMonster.currentState"), drains ? "\"DRAINING\"" : "\"SEARCHING\"") << name;
        // An eye that is draining is banished here, while one that found nothing has to sink by
        // itself.
        if (drains) night.Banish();
        night.game("until 20 TwistedStrandMonsterManager.IsMonsterSpawned = false");
    }
}

TEST(RootEye, LeavesTheWorkToItsVinesWhenTheMindIsGone) {
    Night night;
    night.PutBoat({-530, 0, 104}, -80);
    night.game("until 20 TSMonster.currentState = \"SEARCHING\"");
    night.game("press W 2");
    night.game("until 9 TSMonster.currentState = \"DRAINING\"");
    night.game("frames 200");
    night.game("console player.sanity 0.04");
    // With sanity at 0.04 the eye has to go although nobody banished it, and the vines become the
    // current event.
    night.game("until 9 TSMonster.currentState = \"DESPAWNING\"");
    EXPECT_EQ(night.game("get WorldEventManager.CurrentEvent"), "\"/Vines\"");
}

TEST(RootEye, KeepsOffWaterWhoseTrapIsBaited) {
    for (const int trap : {0, 1}) {
        Night night;
        // Set before the boat arrives. The round with 0 shows that this water does bring the eye
        // when the trap isn't set.
        Runner().SetActiveTrapState(1, trap);
        night.PutBoat({-588, 0, 50}, 0);
        night.game("frames 10");
        EXPECT_EQ(night.game("get TwistedStrandMonsterManager.IsMonsterSpawned"), trap == 0 ? "true" : "false");
    }
}
