#pragma once

#include "abilities/ability_data.h"
#include "boat/player.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/objects/scene.h"
#include "engine/objects/transform.h"
#include "support/drive.h"

// At sea by night, with a sound boat.
class Night {
public:
    Drive game;

    Night() {
        BeginAtSea();
        game("console world.phase 1");
        game("console weather.set Clear");
        game("console time.set 0.9");
        game("frames 2");
    }
    void BeginAtSea() {
        game.BeginGame();
        game("until 20 'Cast off'.canBeClicked");
        game("press X 0.5");
        game("until 5 Player.IsDocked = false");
    }
    static murkwell::GameManager& Game() { return *murkwell::GameManager::Instance; }
    static engine::Transform& Boat() { return *Game().Player->transform; }
    void PutBoat(const engine::Vector3& place, float heading) {
        Boat().SetPosition(place);
        Boat().SetEulerAngles({0, heading, 0});
        game("frames 1");
    }
    static void Banish() {
        murkwell::GameEvents::Instance->TogglePlayerAbility(
            engine::Assets::Get<murkwell::AbilityData>("abilities/banish"), true);
    }
};
