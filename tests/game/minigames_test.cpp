#include <algorithm>
#include <functional>
#include <random>

#include "boat/player_stats.h"
#include "core/game_config_data.h"
#include "engine/math/random.h"
#include "engine/render/material.h"
#include "fishing/harvest_minigame_view.h"
#include "fishing/harvest_poi.h"
#include "game/captain.h"
#include "settings/settings_save_data.h"
#include "texts/language_manager.h"

using namespace murkwell;

namespace {

// Knows of a game what its dial shows.
class Angler : public Captain, public engine::Trackable {
public:
    Ref<HarvestMinigame> minigame;
    std::vector<MurkwellColorTypeEnum> wanted = {MurkwellColorTypeEnum::POSITIVE}; // what he goes for

    explicit Angler(const Device& device = keyboard) : device(device) {
        usesTouch = device.IsTouch();
        BeginOrGoOn();
        Game().SettingsSaveData()->tutorials = 0;
        Game().GameConfigData->trophyNotchSpawnChance = 0;
        CastOff();
        game("console tp spot.jetty");
        game("console item.add murkwell1");
        game("frames 60");
    }

    // The next catch at the jetty is won in this game.
    void Meet(HarvestMinigameType type, HarvestDifficulty difficulty) {
        const bool isSalvage = type == HarvestMinigameType::MURKWELL_RADIAL;
        const auto kind = engine::Assets::Get<HarvestableItemData>(isSalvage ? "items/lumber" : "items/mackerel");
        kind->harvestMinigameType = type;
        kind->harvestDifficulty = difficulty;
        const auto spot = engine::Scenes::FindObject("/Harbour/Fishing Spots/Jetty Shoal")->Get<HarvestPOI>();
        spot->harvestPOIData->items = {kind};
        spot->AddStock(9, false);
        Press(device.interact);
        game("frames 90");
        const auto& games = Game().UI->harvestMinigameView->minigames;
        minigame = *std::ranges::find(games, type, [](const auto& one) { return one->harvestMinigameType; });
        ASSERT_TRUE(minigame->object->IsActive());
    }
    // So many seconds at most. Answers how many it took.
    float Play(float seconds, const std::function<bool()>& shallPress) {
        HoldFor(device.reel, 3);
        game("frames 9");
        EXPECT_TRUE(minigame->IsGameRunning);
        int frames = 0;
        for (; minigame->IsGameRunning && frames < seconds * 60; frames += 3) {
            shallPress() ? HoldFor(device.reel, 1) : void(game("frames 1"));
            game("frames 2");
        }
        return static_cast<float>(frames) / 60;
    }
    void GoOn() {
        if (Game().GridManager->currentlyHeldObject) {
            Game().GridManager->DiscardCurrentObject();
            game("frames 30");
        }
        Press(device.leave);
        game("frames 76");
    }

    Ref<SceneObject> Dial(const std::string& path) { return minigame->object->FindChild("Dial/" + path); }
    bool IsWanted(const engine::Colour& colour) {
        return std::ranges::any_of(wanted, [&](auto role) { return colour == Game().LanguageManager->GetColor(role); });
    }
    bool IsWanted(const SceneObject& picture) {
        return picture.IsActive() && IsWanted(picture.Get<engine::Image>()->GetColour());
    }
    // Degrees against the clock from the top.
    float AngleOf(const SceneObject& object) { return object.transform->EulerAngles().z; }
    bool IsWithin(const SceneObject& arc, float angle, float margin) {
        const float width = arc.Get<engine::Image>()->FillAmount() * 360;
        return std::abs(std::remainder(angle - (AngleOf(arc) - width / 2), 360.0f)) <
               width / 2 + std::max(margin, -width / 8);
    }

    bool IsOverArc(const std::string& pointer, const std::vector<std::string>& arcs) {
        const float angle = AngleOf(*Dial(pointer));
        return std::ranges::any_of(
            arcs, [&](const auto& arc) { return IsWanted(*Dial(arc)) && IsWithin(*Dial(arc), angle, -6); });
    }
    bool IsBallInZone() {
        return std::ranges::any_of(Dial("Balls")->Children(), [this](const auto& ball) {
            return IsWanted(*ball->FindChild("Picture")) && IsWithin(*Dial("Zone"), AngleOf(*ball), -6);
        });
    }
    bool IsBallOfOtherColourNear() {
        return std::ranges::any_of(Dial("Balls")->Children(), [this](const auto& ball) {
            return !IsWanted(*ball->FindChild("Picture")) && IsWithin(*Dial("Zone"), AngleOf(*ball), 10);
        });
    }
    bool IsDiamondInWindow() {
        return std::ranges::any_of(Dial("Diamonds")->Children(), [this](const auto& diamond) {
            const float size = diamond->transform->LocalScale().x;
            return IsWanted(*diamond) && size > 0.8f && size < 0.96f;
        });
    }
    // How far along the track it is can be seen from its distance to the middle.
    bool IsBallInNotch() {
        const auto ball = engine::RectTransform::Of(Dial("Track/Ball").Get());
        const float along = (119.6f - glm::length(ball->AnchoredPosition())) / 59.8f;
        const engine::Material& track = *Dial("Track")->Get<engine::Image>()->GetMaterial();
        for (const char* notch : {"_notch1", "_notch2", "_notch3", "_notch4", "_notch5"}) {
            const auto value = [&](const char* name) { return track.GetFloat(std::string(notch) + name); };
            const bool isThere = along > value("_start") && along < value("_end");
            if (isThere && IsWanted(track.GetColour(std::string(notch) + "_color"))) return true;
        }
        return false;
    }
    bool IsWreckAhead(const std::string& lane) {
        return std::ranges::any_of(Dial(lane)->Children(), [this](const auto& wreck) {
            return wreck->IsActive() && (IsWithin(*wreck, -8, 12) || IsWithin(*wreck, 0, 2));
        });
    }
    bool IsOtherLaneBetter() {
        const bool isInner = Dial("Inner Hook")->IsActive();
        const std::string lanes[] = {"Outer Lane", "Inner Lane"};
        return IsWreckAhead(lanes[isInner]) && !IsWreckAhead(lanes[!isInner]);
    }

    std::function<bool()> EyesFor(HarvestMinigameType type) {
        switch (type) {
            case HarvestMinigameType::FISHING_RADIAL:
                return [this] { return IsOverArc("Float", {"Target 1", "Target 2", "Target 3", "Target 4"}); };
            case HarvestMinigameType::FISHING_PENDULUM:
                return [this] { return IsOverArc("Sinker", {"Arc 1/Target", "Arc 2/Target", "Arc 3/Target"}); };
            case HarvestMinigameType::FISHING_BALL_CATCHER:
                return [this] { return IsBallInZone(); };
            case HarvestMinigameType::FISHING_DIAMOND:
                return [this] { return IsDiamondInWindow(); };
            case HarvestMinigameType::FISHING_SPIRAL:
                return [this] { return IsBallInNotch(); };
            case HarvestMinigameType::MURKWELL_RADIAL:
                return [this] { return IsOtherLaneBetter(); };
        }
        return {};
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
    for (const auto difficulty : {HarvestDifficulty::EASY, HarvestDifficulty::VERY_HARD}) {
        engine::Random::Seed(1); // else whatever is added to the sea changes the guesses
        angler.Meet(type, difficulty);
        const float watched = angler.Play(40, angler.EyesFor(type));
        EXPECT_LT(watched, 20);
        angler.GoOn();
        angler.Meet(type, difficulty);
        std::minstd_rand chance(7); // the same guesses each time
        const float guessed = angler.Play(watched * 1.5f, [&] { return chance() % 100 < 8; });
        EXPECT_GE(guessed, watched * 1.4f);
        angler.GoOn();
    }
}

TEST_P(MinigamesBy, AreWonToo) {
    Angler angler(GetParam());
    for (const auto type : allGames) {
        SCOPED_TRACE(NameOf(type));
        angler.Meet(type, HarvestDifficulty::EASY);
        EXPECT_LT(angler.Play(30, angler.EyesFor(type)), 20);
        angler.GoOn();
    }
}

TEST_P(RodGames, GiveATrophyToWhoHitsItsColour) {
    Angler angler;
    angler.Meet(GetParam(), HarvestDifficulty::EASY);
    angler.Game().GameConfigData->trophyNotchSpawnChance = 1.1f;
    angler.Save().SetRodFishCaught(1);
    angler.Save().SetFishUntilNextTrophyNotch(0);
    angler.wanted.push_back(MurkwellColorTypeEnum::VALUABLE);
    EXPECT_LT(angler.Play(20, angler.EyesFor(GetParam())), 12);
    EXPECT_TRUE(angler.minigame->DidHitSpecialTarget);
}

TEST(BallGame, LetsOnlyObstaclesCountAsAMiss) {
    Angler angler;
    angler.Meet(HarvestMinigameType::FISHING_BALL_CATCHER, HarvestDifficulty::MEDIUM);
    int misses = 0;
    angler.minigame->OnProgressRemoved.Add(&angler, [&misses] { ++misses; });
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
    angler.Play(8, [] { return false; });
    EXPECT_GE(blows, 1);
    EXPECT_LE(blows, 8) << "one in 0.7 seconds at most, and only at wrecks";
}

INSTANTIATE_TEST_SUITE_P(Each, Minigames, testing::ValuesIn(allGames),
                         [](const auto& one) { return NameOf(one.param); });
INSTANTIATE_TEST_SUITE_P(Device, MinigamesBy, testing::Values(controller, touch),
                         [](const auto& one) { return std::string(one.param.name); });
INSTANTIATE_TEST_SUITE_P(Each, RodGames,
                         testing::Values(HarvestMinigameType::FISHING_PENDULUM,
                                         HarvestMinigameType::FISHING_BALL_CATCHER,
                                         HarvestMinigameType::FISHING_DIAMOND, HarvestMinigameType::FISHING_SPIRAL),
                         [](const auto& one) { return NameOf(one.param); });
