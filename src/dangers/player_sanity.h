#pragma once

#include "core/prelude.h"
#include "engine/console/console.h"
#include "engine/objects/component.h"

namespace murkwell {

class Player;

// How sane the player is, from 0 to 1. It changes while the game's clock moves: by day and night, in sleep, by what is
// around the boat, and by abilities.
class PlayerSanity final : public Component {
public:
    float RateOfChange = 0;       // a second, when it was last worked out
    float AbilitySanityValue = 0; // that an ability adds to the rate
    Ref<Player> PlayerRef;

    float CurrentSanity() const { return sanity; }
    void ChangeSanity(float changeAmount);

    static void Describe(TypeBuilder<PlayerSanity>& type);

private:
    void OnCreated() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    float FindRateOfChange() const;
    void SetSanity(float value);
    void HandleConsole(const ConsoleArguments& arguments);

    float sanity = 0;
};

} // namespace murkwell
