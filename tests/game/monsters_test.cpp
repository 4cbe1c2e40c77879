/*
 * Plays short scenes with the monsters of the sea and checks what they do to the boat. Each test
 * makes a Night, sets up its scene, lets the game run by text commands and then reads the player's
 * health, a reference to the monster or a field asked for with get. Such a field comes back as
 * text, so it is compared with "true" or with a name in quotes. 60 frames are one second of play.
 * The clock counts in days: 0.9 is the first evening, 1.4 falls into the next day.
 */
#include "core/managers.h"
#include "dangers/banish_machine.h"
#include "engine/animation/animator.h"
#include "engine/audio/audio_source.h"
#include "engine/render/particle_system.h"
#include "game/night.h"
#include "monsters/marrow_monster.h"
#include "monsters/monster_manager.h"
#include "monsters/wreck_monster.h"
#include "saves/save_data.h"

using namespace murkwell;

TEST(Wanderer, BitesOnceUnlessOneGetsAwayAndIsGoneInTheEnd) {
    struct Case {
        const char* name;
        std::function<void(Night&)> act; // once it hunts
        bool bites;
        // If set, it must be gone once the boat is far off. If not, it must still exist but have
        // given up the hunt.
        bool leaves;
    };
    const Case cases[] = {
        {"one waits", [](Night&) {}, true, true},
        {"one runs", [](Night& night) { night.game("press W 40"); }, false, false},
        {"banished", [](Night& night) { night.Banish(); }, false, true},
        {"it dawns", [](Night& night) { night.game("console time.set 1.3"); }, false, true},
        {"home",
         [](Night& night) {
             night.PutBoat({14, 0, -66}, 0);
         },
         false, false},
        {"last voyage", [](Night&) { Events().TriggerFinaleVoyageStarted(); }, false, true},
    };
    for (const auto& [name, act, bites, leaves] : cases) {
        Night night;
        night.game("until 8 MarrowMonster");
        const auto wanderer = Scenes::FindFirst<MarrowMonster>();
        const int health = Game().Player->RemainingHealth();
        // The offset (14, 36) points about 21 degrees off the z axis, so a heading of 20 turns the
        // bow almost straight away from the wanderer, some 39 units off. The one who runs has but
        // to hold W.
        night.PutBoat(wanderer->Position() + Vector3(14, 0, 36), 20);
        night.game("until 5 MarrowMonster.shouldSeekPlayer");
        act(night);
        // 25 seconds, far more than one bite needs, so that a second bite would show as a loss of
        // 2.
        night.game("frames 1500");
        EXPECT_EQ(health - Game().Player->RemainingHealth(), bites ? 1 : 0) << name;
        // Those that leave need only be gone when the boat is far away; in the other cases the
        // boat stays where the act has brought it.
        if (leaves) night.PutBoat({300, 0, -100}, 0);
        night.game("frames 2");
        // The reference turns false when its object is destroyed, so this asks about the very
        // wanderer met above and not about a new one.
        EXPECT_EQ(!wanderer, leaves) << name;
        if (leaves) continue;
        EXPECT_EQ(night.game("get MarrowMonster.shouldSeekPlayer"), "false") << name;
    }
}

TEST(Wanderer, KeepsNewOnesAwayUntilDuskByItsBiteButNotTheOthers) {
    Night night;
    MonsterManager& manager = *Game().MonsterManager;
    manager.monsterConfigs.front().maxSpawned = 2;
    manager.TrySpawnMonsters();
    manager.TrySpawnMonsters();
    const auto wanderers = Scenes::FindAll<MarrowMonster>();
    // Stops here if there are fewer, since front() below needs one and the wait for two bites
    // needs both.
    ASSERT_EQ(wanderers.size(), 2u);
    // The wait is for less than one below the present health, which takes two bites. With 3 left,
    // last is "2" and the wait ends at 1. So the second wanderer must bite although the first has
    // done so.
    const std::string last = std::to_string(Game().Player->RemainingHealth() - 1);
    night.PutBoat(wanderers.front()->Position() + Vector3(14, 0, 36), 20);
    night.game("until 60 Player.RemainingHealth < " + last);
    night.PutBoat({300, 0, -100}, 0);
    // 20 seconds in the same night, with both gone and room for two: nobody new may come.
    night.game("frames 1200");
    EXPECT_FALSE(Scenes::FindFirst<MarrowMonster>());
    // First the middle of the next day, then its evening. Two frames at each let the game see the
    // day before the dusk that allows new ones.
    for (const char* time : {"1.5", "1.9"}) {
        night.game(std::string("console time.set ") + time);
        night.game("frames 2");
    }
    night.game("until 20 MarrowMonster");
}

TEST(Mouth, StrikesWhoStaysWithinItsReach) {
    struct Case {
        const char* name;
        float distance;
        std::function<void(Night&)> prepare;
        bool strikes;
    };
    const Case cases[] = {
        {"near", 16, [](Night&) {}, true},
        {"far", 36, [](Night&) {}, false},
        {"banished", 16, [](Night& night) { night.Banish(); }, false},
    };
    for (const auto& [name, distance, prepare, strikes] : cases) {
        Night night;
        // Before the boat comes near, so that the banishing already holds when the mouth could
        // first notice it.
        prepare(night);
        const int health = Game().Player->RemainingHealth();
        // Counted back from z = 560: a distance of 16 puts the boat at 544, one of 36 at 524.
        night.PutBoat(Vector3(-120, 0, 560 - distance), 0);
        night.game("frames 900");
        EXPECT_EQ(Game().Player->RemainingHealth() < health, strikes) << name;
    }
}

TEST(Mouth, WakesForWhomeverThePeaceLeavesWithinItsReach) {
    Night night;
    night.PlayIn(GameMode::PASSIVE);
    night.PutBoat({-120, 0, 544}, 0);
    night.game("frames 60");
    EXPECT_EQ(night.game("get SBMonsterAnimationHelper.hasDetectedPlayer"), "false");
    night.PlayIn(GameMode::NORMAL);
    // The boat hasn't moved and no frames are asked for since the switch, so the mouth has to look
    // again on the change of mode itself, not when somebody enters its reach.
    EXPECT_EQ(night.game("get SBMonsterAnimationHelper.hasDetectedPlayer"), "true");
    night.PlayIn(GameMode::PASSIVE);
    EXPECT_EQ(night.game("get SBMonsterAnimationHelper.hasDetectedPlayer"), "false");
}

TEST(Mouth, IsHeldStillByTheMachineForADay) {
    Night night;
    // Places the boat anew at each call, because a restart comes between the calls, and gives the
    // animator a second to follow. The true lets the search find inactive objects too.
    const auto isStill = [&] {
        night.PutBoat({-120, 0, 500}, 0);
        night.game("frames 60");
        return Scenes::FindObject("/Glass Sound/Mouth/Mouth", true)->Get<Animator>()->GetBool("banished");
    };
    EXPECT_FALSE(isStill());
    Scenes::FindFirst<BanishMachine>()->ActivateBanishMachine();
    EXPECT_TRUE(isStill());
    Game().Save();
    night.game("frames 60");
    night.game.Restart();
    // Not a new Night, whose constructor would set phase and clock again: here the time and the
    // banishing have to come out of the save.
    night.BeginAtSea();
    EXPECT_TRUE(isStill());
    // From about 0.9 to 2 is 1.1 days, just past the day that the machine holds.
    night.game("console time.set 2");
    EXPECT_FALSE(isStill());
}

TEST(FarAnswer, RepeatsThePlayersHornOnceANight) {
    Night night;
    const auto blow = [&] {
        for (const char* seconds : {"60", "30", "120"}) { // on, off, on
            const bool isOn = std::string(seconds) != "30";
            Events().TogglePlayerAbility(Assets::Get<AbilityData>("abilities/foghorn"), isOn);
            night.game("frames " + std::string(seconds));
        }
        // The last of the three turns leaves the horn on, so it is let go here.
        Events().TogglePlayerAbility(Assets::Get<AbilityData>("abilities/foghorn"), false);
    };
    const auto listen = [&] { // for as long as it takes; a letter for each half second
        std::string heard;
        const auto blast = Scenes::FindObject("/Monsters/Far Answer/Blast")->Get<AudioSource>();
        for (int i = 0; i < 20; ++i) {
            // One look each 30 frames, 20 of them, make ten seconds. The blasts of 60 and 120
            // frames with 30 between should thus be heard as "uu", "." and "uuuu".
            night.game("frames 30");
            heard += blast->IsPlaying() ? 'u' : '.';
        }
        return heard;
    };
    blow();
    EXPECT_THAT(listen(), testing::ContainsRegex("[.]uu[.]uuuu[.]"));
    blow();
    EXPECT_THAT(listen(), testing::Not(testing::HasSubstr("u")));
}

TEST(Ink, SpoilsTheHoldOfTheFirstBoatThatSailsIntoIt) {
    Night night;
    // The number expected after each visit: the first brings one stain, the second none, so it
    // stays at 1.
    for (const int stains : {1, 1}) {
        night.PutBoat({-94, 0, 534}, 0);
        night.game("frames 60");
        EXPECT_EQ(Record().GetNumItemInGridById("dark-splash", &Hold()), stains);
        night.PutBoat({-60, 0, 480}, 0);
    }
}

TEST(FogDevil, StandsAheadAtNightAndComesForLampsOnly) {
    Night night;
    const auto devil = Scenes::FindObject("/Monsters/Fog Devil")->transform;
    const auto distance = [&] { return glm::distance(devil->Position(), night.Boat().Position()); };
    night.PutBoat({-60, 0, -330}, -20);
    night.game("frames 1600");
    // Night begins in world phase 1, and 1600 frames there must not bring it.
    EXPECT_EQ(night.game("get FogDevil.currentState"), "\"NOT_SPAWNED\"") << "the story is too young";

    night.game("console world.phase 2");
    night.game("until 60 FogDevil.currentState = \"SPAWNED\"");
    night.game("frames 2");
    const float start = distance();
    night.game("frames 300");
    // For five seconds without lamps it keeps its distance, give or take 2.
    EXPECT_NEAR(distance(), start, 2);
    night.game("press Mouse.Right 0.1");
    night.game("frames 900");
    // 15 seconds after the lamps went on, less than half of the distance may be left.
    EXPECT_LT(distance(), start / 2);

    night.game("console time.set 1.4");
    night.game("frames 400");
    EXPECT_EQ(night.game("get FogDevil.currentState"), "\"NOT_SPAWNED\"");
}

TEST(FogDevil, IsCalmInTheNextGame) {
    const auto calmness = [] {
        const auto devil = Scenes::FindObject("/Monsters/Fog Devil/Shape")->Get<ParticleSystem>();
        return devil->MaterialOf(0).GetFloat("_NeutralAmount");
    };
    {
        // The inner block ends this game before the next begins. What the lamps did to the
        // material must not be carried over into it.
        Night night;
        night.game("console world.phase 2");
        night.PutBoat({-60, 0, -330}, -20);
        night.game("until 60 FogDevil.currentState = \"SPAWNED\"");
        night.game("press Mouse.Right 0.1");
        night.game("frames 30");
        EXPECT_EQ(calmness(), 0);
    }
    const Night next;
    EXPECT_EQ(calmness(), 1);
}

TEST(Wreck, IsBanishedAsLongAsThatLastsWhoeverWasThere) {
    for (const bool wasThere : {false, true}) {
        Night night;
        const Vector3 beside{-190, 0, -360}, away{600, 0, -900};
        // The true finds it even while it is inactive, as it is expected to be when the boat is
        // far away.
        const auto wreck = Scenes::FindFirst<WreckMonster>(true);
        night.PutBoat(wasThere ? beside : away, 0);
        night.game("frames 60");
        EXPECT_EQ(wreck->IsActiveAndEnabled(), wasThere);
        night.Banish();
        // Who was there sails off and returns when the banishing is over: the wreck must attack
        // again, though it was out of sight when that ended. Who was far away comes while it still
        // lasts and must be left alone.
        if (wasThere) {
            night.PutBoat(away, 0);
            night.game("until 40 BanishAbility.isActive = false");
        }
        night.PutBoat({-190, 0, -344}, 0);
        night.game("frames 60");
        EXPECT_EQ(night.game("get WreckMonster.isCurrentlyAttacking"), wasThere ? "true" : "false");
    }
}

TEST(Wreck, StrikesOnceWhoeverComesNearInAnyGame) {
    for (const bool isBanished : {false, true}) {
        Night night;
        night.PlayIn(GameMode::PASSIVE);
        const int health = Game().Player->RemainingHealth();
        // Near enough to wake the wreck but not to be struck; at z = -344 in the test above it
        // attacks.
        night.PutBoat({-190, 0, -360}, 0);
        night.game("frames 60");
        EXPECT_EQ(night.game("get WreckMonster.isCurrentlyAttacking"), "false") << "nobody is there";
        if (isBanished) night.Banish();
        night.PutBoat({-181, 0, -322}, 90);
        night.game("frames 30");
        EXPECT_EQ(night.game("get WreckMonster.isCurrentlyAttacking"), isBanished ? "false" : "true");
        night.game("frames 600");
        EXPECT_EQ(night.game("get WreckMonster.isCurrentlyAttacking"), "false");
        // The boat has lain there for more than ten seconds, so 1 means that it struck once and
        // not again, and that in passive mode.
        EXPECT_EQ(health - Game().Player->RemainingHealth(), isBanished ? 0 : 1);
    }
}
