#include "abilities/ability_data.h"
#include "boat/player.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/objects/scene.h"
#include "engine/objects/transform.h"
#include "monsters/marrow_monster.h"
#include "support/drive.h"

using namespace murkwell;

namespace {

// At sea by night, with a sound boat.
class Night {
public:
    Drive game;

    Night() {
        game.BeginGame();
        game("until 20 'Cast off'.canBeClicked");
        game("press X 0.5");
        game("until 5 Player.IsDocked = false");
        game("console world.phase 1");
        game("console weather.set Clear");
        game("console time.set 0.9");
        game("frames 2");
    }
    static GameManager& Game() { return *GameManager::Instance; }
    static Transform& Boat() { return *Game().Player->transform; }
    void PutBoat(const Vector3& place, float heading) {
        Boat().SetPosition(place);
        Boat().SetEulerAngles({0, heading, 0});
        game("frames 1");
    }
    static void Banish() {
        GameEvents::Instance->TogglePlayerAbility(Assets::Get<AbilityData>("abilities/banish"), true);
    }
};

} // namespace

TEST(Wanderer, BitesOnceUnlessOneGetsAwayAndIsGoneInTheEnd) {
    struct Case {
        const char* name;
        std::function<void(Night&)> act; // once it hunts
        bool bites;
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
        {"last voyage", [](Night&) { GameEvents::Instance->TriggerFinaleVoyageStarted(); }, false, true},
    };
    for (const auto& [name, act, bites, leaves] : cases) {
        Night night;
        night.game("until 8 MarrowMonster");
        const auto wanderer = Scenes::FindFirst<MarrowMonster>();
        const int health = night.Game().Player->RemainingHealth();
        night.PutBoat(wanderer->Position() + Vector3(14, 0, 36), 20);
        night.game("until 5 MarrowMonster.shouldSeekPlayer");
        act(night);
        night.game("frames 1500");
        EXPECT_EQ(night.Game().Player->RemainingHealth() < health, bites) << name;
        if (leaves) night.PutBoat({300, 0, -100}, 0);
        night.game("frames 2");
        EXPECT_EQ(!wanderer, leaves) << name;
        if (!leaves) EXPECT_EQ(night.game("get MarrowMonster.shouldSeekPlayer"), "false") << name;
    }
}
