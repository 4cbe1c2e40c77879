#pragma once

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/objects/component.h"

namespace engine {
class Light;
}

namespace murkwell {

class AbilityData;

// A light of the boat. It may grow stronger with the advanced lights.
class PlayerLight : public Component {
public:
    Ref<engine::Light> Light;
    bool respondToAdvancedLightsAbility = false;
    float lumensIntensityCoefficient = 0;
    float CalculatedIntensity = 0; // unless something makes it flicker
    float CalculatedRange = 0;

    float Intensity() const;
    void SetIntensity(float intensity);
    float Range() const;
    void SetRange(float range);

    virtual void RefreshLightStrength();

    static void Describe(TypeBuilder<PlayerLight>& type);

private:
    void OnEnabled() override;
    void OnPlayerAbilitiesChanged(Asset<AbilityData> abilityData);

    bool hasAdvancedLights = false;
};

// Shines alike whatever is installed.
class FixedPlayerLight final : public PlayerLight {
public:
    float fixedIntensity = 0;
    float fixedRange = 0;

    void RefreshLightStrength() override;

    static void Describe(TypeBuilder<FixedPlayerLight>& type);
};

// Shines as strongly as the installed lamps.
class VariablePlayerLight final : public PlayerLight {
public:
    void RefreshLightStrength() override;

    static void Describe(TypeBuilder<VariablePlayerLight>& type);
};

} // namespace murkwell
