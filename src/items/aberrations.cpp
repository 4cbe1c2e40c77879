// When a fish is caught as an aberration of its kind, or becomes one.
#include <algorithm>

#include "boat/player_stats.h"
#include "core/custom_debug.h"
#include "core/game_config_data.h"
#include "core/game_manager.h"
#include "engine/math/number_format.h"
#include "engine/math/random.h"
#include "items/item_manager.h"
#include "saves/save_data.h"
#include "sea/time_controller.h"

namespace murkwell {

// Only a species that was caught before brings them. Those that the player has not caught yet come first.
Asset<FishItemData> ItemManager::RollForAberration(const std::string& speciesId, FishAberrationGenerationMode mode,
                                                   bool isSpecialSpot, float bonusMultiplier) const {
    const SaveData& save = Record();
    const auto species = GetItemDataById<FishItemData>(speciesId);
    // An empty result means no aberration, and CreateFishItem then keeps the plain fish.
    if (!species || !save.CanCatchAberrations() || species->aberrations.empty()) return {};
    if (save.GetCaughtCountById(speciesId) == 0) return {};
    // Only RANDOM_CHANCE rolls; other modes that get here are sure of an aberration if one is
    // possible. With a chance of 0.2, a roll of 0.1 goes on and one of 0.2 stops.
    if (mode == FishAberrationGenerationMode::RANDOM_CHANCE &&
        Random::Value() >= GetAberrationChance(isSpecialSpot, bonusMultiplier)) {
        return {};
    }
    std::vector<Asset<FishItemData>> possible, uncaught;
    for (const auto& aberration : species->aberrations) {
        // The world must have reached the aberration's phase, so the list may end up empty though
        // the species has some.
        if (aberration->minWorldPhaseRequired > save.WorldPhase()) continue;
        possible.push_back(aberration);
        if (save.GetCaughtCountById(aberration->id) == 0) uncaught.push_back(aberration);
    }
    if (possible.empty()) return {};
    // With three possible and one of them uncaught, that one is certain; once all are caught, the
    // pick is among the three.
    return Random::Pick(uncaught.empty() ? possible : uncaught);
}

float ItemManager::GetAberrationChance(bool isSpecialSpot, float bonusMultiplier) const {
    const GameConfigData& config = Config();
    const SaveData& save = Record();
    const float timeOfDay = Clock().IsDaytime ? config.baseAberrationSpawnChance : config.nightAberrationSpawnChance;
    const float gear = Game().PlayerStats->TotalAberrationCatchModifier();
    const float player = save.AberrationSpawnModifier().ToFloat();
    float bonus = 0;
    // Until the first aberration from a special spot the bonus is 1, which takes the chance to at
    // least 1 unless the rest is negative.
    if (isSpecialSpot) bonus = save.HasCaughtAberrationAtSpecialSpot() ? config.specialSpotAberrationSpawnBonus : 1;
    // The cap holds the sum down before multiplier and bonus, so the result can exceed it: with a
    // cap of 0.3, a sum of 0.4, a multiplier of 2 and a bonus of 0.1, the chance is 0.7.
    const float chance = std::min(config.maxAberrationSpawnChance, player + timeOfDay + gear) * bonusMultiplier + bonus;
    CustomDebug::EditorLog("[ItemManager] aberration spawn chance is " + FormatNumber(chance) +
                           " (time of day chance: " + FormatNumber(timeOfDay) +
                           " + player chance: " + save.AberrationSpawnModifier().ToText() + " + bonus chance " +
                           FormatNumber(bonus) + " + gear chance " + FormatNumber(gear) + ". Modifier was " +
                           FormatNumber(bonusMultiplier) + "x)");
    return chance;
}

void ItemManager::ReplaceFishWithAberration(Shared<FishItemInstance> fish, SerializableGrid& grid, bool autoInfect,
                                            bool allowUndiscovered) {
    const auto species = fish->GetItemData<FishItemData>();
    if (!species) return;
    // A copy, so that the filter leaves the species' own list whole.
    auto aberrations = species->aberrations;
    std::erase_if(aberrations, [&](const auto& aberration) {
        return !allowUndiscovered && Record().GetCaughtCountById(aberration->id) == 0;
    });
    // If the filter leaves nothing, the fish stays as it is.
    if (aberrations.empty()) return;
    const auto aberration = MakeShared<FishItemInstance>();
    aberration->id = Random::Pick(aberrations)->id;
    aberration->size = fish->size;
    aberration->freshness = fish->freshness;
    if (autoInfect) aberration->Infect();
    // The old fish goes first so that the two never lie in the same cells; the new one takes over
    // its position.
    grid.RemoveObjectFromGridData(fish, true);
    grid.AddObjectToGridData(aberration, fish->GetPosition(), true);
}

} // namespace murkwell
