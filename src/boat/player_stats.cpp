#include "boat/player_stats.h"

#include <algorithm>

#include "core/game_config_data.h"
#include "core/game_manager.h"
#include "engine/reflection/type_builder.h"
#include "state/save_data.h"

namespace murkwell {

void PlayerStats::OnCreated() { GameManager::Instance->PlayerStats = this; }

void PlayerStats::CalculateDamageThreshold() {
    const GameManager& game = *GameManager::Instance;
    const GameConfigData& config = *game.GameConfigData;
    DamageThreshold = std::min(config.basePlayerHealth + game.SaveData()->HullTier() * config.playerHealthPerHullTier,
                               config.maxPlayerHealth);
}

void PlayerStats::Describe(TypeBuilder<PlayerStats>& type) { type.Base<Component>(); }

} // namespace murkwell
