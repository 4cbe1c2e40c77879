#pragma once

#include "abilities/ability.h"

namespace murkwell {

class Player;

// Switches the lamps of the boat.
class LightAbility final : public Ability {
public:
    bool Activate() override; // once more puts them out
    void Deactivate() override;
    void DoActivate();
    void OnBoatModelChanged();

    static void Describe(TypeBuilder<LightAbility>& type);

private:
    void OnEnabled() override;
    void OnDestroyed() override;
    void Shine(bool isOn);

    Ref<Player> playerRef;
    Ref<SceneObject> sanityModifier; // against fear of the dark
};

} // namespace murkwell
