/*
 * Plays the minigames for real at a jetty and measures how long they take. Angler joins the hands
 * of a Captain to the eyes of MinigameEyes: Meet starts a chosen game, Play asks a callback again
 * and again whether to press, and GoOn clears up so that the next Meet can follow. The callback
 * decides who is playing, be it a watcher, a guesser or somebody who does nothing. Lessons and
 * trophies are off unless a test turns them on.
 */
#include <algorithm>
#include <array>
#include <functional>
#include <random>

#include "boat/player_stats.h"
#include "core/game_config_data.h"
#include "engine/audio/audio_source.h"
#include "engine/math/random.h"
#include "fishing/harvest_minigame_view.h"
#include "fishing/harvest_poi.h"
#include "game/captain.h"
#include "game/minigame_eyes.h"
#include "settings/settings_save_data.h"
#include "story/tutorial/tutorial_popup.h"

using namespace murkwell;

namespace {

class Angler : public Captain, public MinigameEyes, public engine::Trackable {
public:
    // The device is kept by reference and must outlive the angler.
    explicit Angler(const Device& device = keyboard) : device(device) {
        usesTouch = device.IsTouch();
        BeginOrGoOn();
        // A lesson or a trophy would change how a game runs and how long it takes; tests about
        // them set these again.
        Settings().tutorials = 0;
        Config().trophyNotchSpawnChance = 0;
        CastOff();
        game("console tp spot.jetty");
        game("console item.add murkwell1");
        game("frames 60");
    }

    // The next catch at the jetty is won in this game.
    void Meet(HarvestMinigameType type, HarvestDifficulty difficulty) {
        const bool isSalvage = type == HarvestMinigameType::MURKWELL_RADIAL;
        const auto kind = engine::Assets::Get<HarvestableItemData>(isSalvage ? "items/lumber" : "items/mackerel");
        // This changes the loaded item itself, so it stays that way until the next Meet with the
        // same item.
        kind->harvestMinigameType = type;
        kind->harvestDifficulty = difficulty;
        const auto spot = engine::Scenes::FindObject("/Harbour/Fishing Spots/Jetty Shoal")->Get<HarvestPOI>();
        // The only item on offer, so the catch can't be of another kind.
        spot->harvestPOIData->items = {kind};
        spot->AddStock(9, false);
        Press(device.interact);
        game("frames 90");
        const auto& games = Game().UI->harvestMinigameView->minigames;
        // The type has to be among the view's games, for the result of the search is used
        // unchecked.
        minigame = *std::ranges::find(games, type, [](const auto& one) { return one->harvestMinigameType; });
        ASSERT_TRUE(minigame->object->IsActive());
    }
    // So many seconds at most. Answers how many it took.
    float Play(float seconds, const std::function<bool()>& shallPress) {
        // The first press starts the game and is not part of the time that is returned.
        HoldFor(device.reel, 3);
        game("frames 9");
        EXPECT_TRUE(minigame->IsGameRunning);
        int frames = 0;
        // Each turn takes 3 frames, so the question is asked 20 times a second and the result is a
        // multiple of 0.05. Running out of time is no failure here: the limit comes back and the
        // caller judges it.
        for (; minigame->IsGameRunning && frames < seconds * 60; frames += 3) {
            // Both branches of the operator must be void, hence the cast.
            shallPress() ? HoldFor(device.reel, 1) : void(game("frames 1"));
            game("frames 2");
        }
        return static_cast<float>(frames) / 60;
    }
    void GoOn() {
        // A catch still in hand is thrown away before leaving, so the next game begins with empty
        // hands.
        if (Grids().currentlyHeldObject) {
            Grids().DiscardCurrentObject();
            game("frames 30");
        }
        Press(device.leave);
        game("frames 76");
    }

private:
    const Device& device;
};

// Those whose trophy waits until the player comes to it.
class RodGames : public testing::TestWithParam<HarvestMinigameType> {};
class Minigames : public testing::TestWithParam<HarvestMinigameType> {};
class MinigamesBy : public testing::TestWithParam<Device> {}; // the keyboard plays them all above

constexpr HarvestMinigameType allGames[] = {
    HarvestMinigameType::FISHING_RADIAL,       HarvestMinigameType::FISHING_PENDULUM,
    HarvestMinigameType::FISHING_BALL_CATCHER, HarvestMinigameType::FISHING_DIAMOND,
    HarvestMinigameType::FISHING_SPIRAL,       HarvestMinigameType::MURKWELL_RADIAL};

} // namespace

TEST_P(Minigames, AreWonByWatchingAndNotByChance) {
    Angler angler;
    const auto type = GetParam();
    const auto watch = [&] { return angler.SeeAChance(); };
    for (const auto difficulty : {HarvestDifficulty::EASY, HarvestDifficulty::VERY_HARD}) {
        engine::Random::Seed(1); // else whatever is added to the sea changes the guesses
        angler.Meet(type, difficulty);
        // The limit is twice what is allowed, so a slow win shows up as a number and not as a
        // timeout.
        const float watched = angler.Play(40, watch);
        EXPECT_LT(watched, 20);
        angler.GoOn();
        std::minstd_rand chance(7); // the same guesses each time
        std::array<float, 3> guessed{};
        for (float& time : guessed) {
            angler.Meet(type, difficulty);
            // 8 in 100 at 20 questions a second makes about 1.6 blind presses a second.
            time = angler.Play(watched * 1.5f, [&] { return chance() % 100 < 8; });
            angler.GoOn();
        }
        std::ranges::sort(guessed);
        // After sorting, this is the middle one of three. If watching took 10 seconds, guessing
        // stops at 15 and at least two of the tries must have lasted 14.
        EXPECT_GE(guessed[1], watched * 1.4f); // anybody may be lucky once
    }
}

TEST_P(MinigamesBy, AreWonToo) {
    // One angler plays them in a row, so this also shows that GoOn leaves the jetty ready for the
    // next game.
    Angler angler(GetParam());
    for (const auto type : allGames) {
        SCOPED_TRACE(NameOf(type));
        angler.Meet(type, HarvestDifficulty::EASY);
        EXPECT_LT(angler.Play(30, [&] { return angler.SeeAChance(); }), 20);
        angler.GoOn();
    }
}

TEST_P(RodGames, GiveATrophyToWhoHitsItsColour) {
    Angler angler;
    angler.Meet(GetParam(), HarvestDifficulty::EASY);
    // Set after Meet but before Play, whose first press starts the game. A chance above 1 leaves
    // nothing to a roll between 0 and 1.
    Config().trophyNotchSpawnChance = 1.1f;
    Record().SetRodFishCaught(1);
    Record().SetFishUntilNextTrophyNotch(0);
    // Added to the usual colour, not put in its place, so the catch still makes headway.
    angler.wanted.push_back(MurkwellColorTypeEnum::VALUABLE);
    EXPECT_LT(angler.Play(20, [&] { return angler.SeeAChance(); }), 12);
    EXPECT_TRUE(angler.minigame->DidHitSpecialTarget);
}

TEST(FishingGame, EndsWithTheBoat) {
    Angler angler;
    angler.Meet(HarvestMinigameType::FISHING_RADIAL, HarvestDifficulty::EASY);
    // A second without a press, so the boat is lost in the middle of a running game.
    angler.Play(1, [] { return false; });
    angler("console player.die");
    EXPECT_FALSE(angler.minigame->IsGameRunning);
    EXPECT_FALSE(angler.minigame->loopAudioSource->IsPlaying());
}

TEST(BallGame, LetsOnlyObstaclesCountAsAMiss) {
    Angler angler;
    angler.Meet(HarvestMinigameType::FISHING_BALL_CATCHER, HarvestDifficulty::MEDIUM);
    int misses = 0;
    angler.minigame->OnProgressRemoved.Add(&angler, [&misses] { ++misses; });
    // Now the eyes look for obstacles, and balls of the other colours are what must not be near.
    angler.wanted = {MurkwellColorTypeEnum::NEGATIVE};
    bool hasPressed = false;
    angler.Play(
        8, [&] { return !hasPressed && !angler.IsBallOfOtherColourNear() && (hasPressed = angler.IsBallInZone()); });
    EXPECT_TRUE(hasPressed);
    EXPECT_EQ(misses, 1);
}

TEST(SalvageGame, KnocksTheCatchBackOnceABlow) {
    Angler angler;
    angler.Meet(HarvestMinigameType::MURKWELL_RADIAL, HarvestDifficulty::MEDIUM);
    int blows = 0;
    angler.minigame->OnProgressRemoved.Add(&angler, [&blows] { ++blows; });
    // With no press the hook keeps to its lane and runs into wrecks. If contact counted in each
    // frame, a single wreck could already pass the limit below.
    angler.Play(8, [] { return false; });
    EXPECT_GE(blows, 1);
    EXPECT_LE(blows, 8) << "one in 0.7 seconds at most, and only at wrecks";
}

TEST(MinigameLessons, TeachEachGameOnce) {
    Angler angler;
    // Undoes what the constructor has switched off.
    Settings().tutorials = 1;
    const auto lesson = engine::Scenes::FindObject("/Screen/Tutorial/Minigame Prompt")->Get<TutorialPopup>();
    for (const auto type : allGames) {
        for (const bool isFirst : {true, false}) {
            bool isTaught = false;
            angler.Meet(type, HarvestDifficulty::EASY);
            // The part before the comma only takes note of the lesson; the part after it is the
            // answer. The game is played on while the lesson shows, and by the end it must be
            // gone.
            angler.Play(30, [&] { return isTaught |= lesson->IsShowing, angler.SeeAChance(); });
            EXPECT_EQ(isTaught, isFirst) << NameOf(type);
            EXPECT_FALSE(lesson->IsShowing);
            angler.GoOn();
        }
    }
}

// The names become part of the test names, so they must be unique and made of letters, digits and
// underscores.
INSTANTIATE_TEST_SUITE_P(Each, Minigames, testing::ValuesIn(allGames),
                         [](const auto& one) { return NameOf(one.param); });
INSTANTIATE_TEST_SUITE_P(Device, MinigamesBy, testing::Values(controller, touch),
                         [](const auto& one) { return std::string(one.param.name); });
INSTANTIATE_TEST_SUITE_P(Each, RodGames,
                         testing::Values(HarvestMinigameType::FISHING_PENDULUM,
                                         HarvestMinigameType::FISHING_BALL_CATCHER,
                                         HarvestMinigameType::FISHING_DIAMOND, HarvestMinigameType::FISHING_SPIRAL),
                         [](const auto& one) { return NameOf(one.param); });
