/*
 * Gives tests a game that is already at sea on a clear first evening, with shortcuts to move the
 * boat, change the mode and banish monsters. The constructor begins the game before it sends
 * console commands, then lets two frames pass so that they take effect.
 */
#pragma once

#include "abilities/ability_data.h"
#include "abilities/player_ability_manager.h"
#include "core/application_events.h"
#include "core/game_events.h"
#include "game/captain.h"
#include "settings/settings_save_data.h"

// At sea by night, with a sound boat.
class Night : public Captain {
public:
    Night() {
        BeginAtSea();
        game("console world.phase 1");
        game("console weather.set Clear");
        game("console time.set 0.9");
        game("frames 2");
    }
    // Apart from the constructor, so that a test can call it again after a restart and keep the
    // saved clock and phase.
    void BeginAtSea() {
        BeginOrGoOn();
        CastOff();
    }
    engine::Transform& Boat() { return *murkwell::Game().Player->transform; }
    // A jump, not a voyage. Heading 90 looks along +x, and one frame passes before the caller goes
    // on.
    void PutBoat(const engine::Vector3& place, float heading) {
        Boat().SetPosition(place);
        Boat().SetEulerAngles({0, heading, 0});
        game("frames 1");
    }
    void PlayIn(murkwell::GameMode mode) {
        // Set first, then announced: listeners that read the mode on the event would otherwise
        // find the old one.
        murkwell::Settings().SetGameMode(static_cast<int>(mode));
        murkwell::ApplicationEvents::Instance->TriggerSettingChanged(murkwell::SettingType::GAME_MODE);
    }
    void Banish() { murkwell::Abilities().ActivateAbility(Banishing()); }
    void StopBanishing() { murkwell::Abilities().DeactivateAbility(Banishing()); }

private:
    static engine::Asset<murkwell::AbilityData> Banishing() {
        return engine::Assets::Get<murkwell::AbilityData>("abilities/banish");
    }
};
