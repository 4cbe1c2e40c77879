/*
 * Turns a detector's report of the player into damage to the inventory, then raises PlayerHit and
 * shakes. The subscriptions follow the component's enabling or are made by a caller, and
 * isListening keeps the two from doubling up.
 */
#include "dangers/variable_player_damager.h"

#include "boat/player.h"
#include "core/game_manager.h"
#include "engine/reflection/type_builder.h"
#include "hold/grid_manager.h"
#include "settings/settings_save_data.h"
#include "sound/vibration_manager.h"

namespace murkwell {

void VariablePlayerDamager::OnEnabled() {
    if (automaticallyAddListeners) AddListeners();
}
void VariablePlayerDamager::OnDisabled() {
    if (automaticallyAddListeners) RemoveListeners();
}

void VariablePlayerDamager::AddListeners() {
    // A second subscription would make one touch count twice.
    if (isListening) return;
    isListening = true;
    for (const auto& detector : playerDetectors) {
        if (detector) detector->OnPlayerDetected.Add(this, &VariablePlayerDamager::OnPlayerHit);
    }
}

void VariablePlayerDamager::RemoveListeners() {
    if (!isListening) return;
    isListening = false;
    for (const auto& detector : playerDetectors) {
        if (detector) detector->OnPlayerDetected.Remove(this, &VariablePlayerDamager::OnPlayerHit);
    }
}

// The sparing rule leaves one health: 3 damage against 2 health becomes 1. At exactly 1 health the
// full 3 goes through and may sink the boat.
int VariablePlayerDamager::DamageNow() const {
    const bool isNightmare = Settings().CurrentGameMode() == GameMode::NIGHTMARE;
    const int damage = damagePoints + (isNightmare ? extraDamageInNightmareMode : 0);
    const int health = Game().Player->RemainingHealth();
    return requireOneHealthToKill && damage >= health && health != 1 ? health - 1 : damage;
}

void VariablePlayerDamager::OnPlayerHit() {
    // Unsubscribes before the damage, so nothing that follows from it can bring a second hit. The
    // next AddListeners arms it again.
    if (oneHitOnly) RemoveListeners();
    Grids().AddDamageToInventory(DamageNow(), -1, -1);
    PlayerHit.Raise();
    Shake(hitVibration);
}

void VariablePlayerDamager::Describe(TypeBuilder<VariablePlayerDamager>& type) {
    type.Base<Component>();
    type.Fields<&VariablePlayerDamager::oneHitOnly, &VariablePlayerDamager::damagePoints,
                &VariablePlayerDamager::requireOneHealthToKill, &VariablePlayerDamager::automaticallyAddListeners,
                &VariablePlayerDamager::playerDetectors, &VariablePlayerDamager::hitVibration,
                &VariablePlayerDamager::extraDamageInNightmareMode>();
}

} // namespace murkwell
