/*
 * Sets the strength of a boat light from a base value and, where allowed, the advanced lights
 * bonus. A subclass writes CalculatedIntensity and CalculatedRange and then calls the base
 * RefreshLightStrength, which scales them and passes them to the Light. This runs on enabling and
 * again at each change of the player stats.
 */
#include "boat/player_light.h"

#include "abilities/ability_data.h"
#include "boat/player_stats.h"
#include "core/game_config_data.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/light.h"
#include "saves/save_data.h"

namespace murkwell {

void PlayerLight::OnEnabled() {
    if (respondToAdvancedLightsAbility) {
        // Must be known before the first refresh below. Lights that don't respond to the ability
        // keep this false and are never scaled.
        hasAdvancedLights = Record().HasUnlockedAbility(AbilityData::ADVANCED_LIGHTS);
        Listen(Events().OnPlayerAbilitiesChanged, &PlayerLight::OnPlayerAbilitiesChanged);
    }
    RefreshLightStrength();
    // The method is virtual, so the handler that runs is the subclass's.
    Listen(Events().OnPlayerStatsChanged, &PlayerLight::RefreshLightStrength);
}

void PlayerLight::OnPlayerAbilitiesChanged(Asset<AbilityData> abilityData) {
    if (!abilityData || abilityData->name != AbilityData::ADVANCED_LIGHTS) return;
    // One unlocking is enough; the flag is not taken back here.
    Events().OnPlayerAbilitiesChanged.Remove(this, &PlayerLight::OnPlayerAbilitiesChanged);
    hasAdvancedLights = true;
    RefreshLightStrength();
}

float PlayerLight::Intensity() const { return Light->intensity; }
void PlayerLight::SetIntensity(float intensity) { Light->intensity = intensity; }
float PlayerLight::Range() const { return Light->range; }
void PlayerLight::SetRange(float range) { Light->range = range; }

void PlayerLight::RefreshLightStrength() {
    if (hasAdvancedLights) {
        const GameConfigData& config = Config();
        // Scales in place, so an override must first write fresh base values, or each refresh
        // would multiply the last result again.
        CalculatedIntensity *= config.advancedLightsIntensityModifier;
        CalculatedRange *= config.advancedLightsRangeModifier;
    }
    SetIntensity(CalculatedIntensity);
    SetRange(CalculatedRange);
}

void FixedPlayerLight::RefreshLightStrength() {
    CalculatedIntensity = fixedIntensity;
    CalculatedRange = fixedRange;
    PlayerLight::RefreshLightStrength();
}

void VariablePlayerLight::RefreshLightStrength() {
    // PlayerStats must have been created before such a light is enabled.
    const PlayerStats& stats = *Game().PlayerStats;
    CalculatedIntensity = stats.LightLumens * lumensIntensityCoefficient;
    CalculatedRange = stats.LightRange;
    PlayerLight::RefreshLightStrength();
}

void PlayerLight::Describe(TypeBuilder<PlayerLight>& type) {
    type.Base<Component>();
    type.Fields<&PlayerLight::Light, &PlayerLight::respondToAdvancedLightsAbility,
                &PlayerLight::lumensIntensityCoefficient>();
}

void FixedPlayerLight::Describe(TypeBuilder<FixedPlayerLight>& type) {
    type.Base<PlayerLight>();
    type.Fields<&FixedPlayerLight::fixedIntensity, &FixedPlayerLight::fixedRange>();
}

void VariablePlayerLight::Describe(TypeBuilder<VariablePlayerLight>& type) { type.Base<PlayerLight>(); }

} // namespace murkwell
