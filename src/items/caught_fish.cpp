// What becomes of a caught fish: its size, and whether it is an aberration.
#include <algorithm>

#include "boat/player_stats.h"
#include "core/custom_debug.h"
#include "core/game_config_data.h"
#include "core/game_manager.h"
#include "core/math_util.h"
#include "engine/math/number_format.h"
#include "engine/math/random.h"
#include "items/item_manager.h"
#include "saves/save_data.h"
#include "sea/time_controller.h"

namespace murkwell {

Shared<FishItemInstance> ItemManager::CreateFishItem(std::string itemId, FishAberrationGenerationMode aberrationMode,
                                                     bool isSpecialSpot, FishSizeGenerationMode sizeMode,
                                                     float aberrationBonusMultiplier) {
    CustomDebug::EditorLog("[ItemManager] CreateFishItem(" + itemId + ")");
    const GameConfigData& config = Config();
    if (aberrationMode != FishAberrationGenerationMode::FORBID) {
        SaveData& save = Record();
        if (const auto aberration =
                RollForAberration(itemId, aberrationMode, isSpecialSpot, aberrationBonusMultiplier)) {
            itemId = aberration->id;
            save.SetAberrationSpawnModifier(0);
            if (isSpecialSpot) save.SetHasCaughtAberrationAtSpecialSpot(true);
            save.SetNumAberrationsCaught(save.NumAberrationsCaught() + 1);
        } else {
            save.SetAberrationSpawnModifier(save.AberrationSpawnModifier() +
                                            config.spawnChanceIncreasePerNonAberrationCaught);
        }
    }
    const auto fish = MakeShared<FishItemInstance>();
    fish->id = itemId;
    fish->size = RollSize(sizeMode);
    fish->freshness = config.maxFreshness;
    return fish;
}

// Only a species that was caught before brings them. Those that the player has not caught yet come first.
Asset<FishItemData> ItemManager::RollForAberration(const std::string& speciesId, FishAberrationGenerationMode mode,
                                                   bool isSpecialSpot, float bonusMultiplier) const {
    const SaveData& save = Record();
    const auto species = GetItemDataById<FishItemData>(speciesId);
    if (!species || !save.CanCatchAberrations() || species->aberrations.empty()) return {};
    if (save.GetCaughtCountById(speciesId) == 0) return {};
    if (mode == FishAberrationGenerationMode::RANDOM_CHANCE &&
        Random::Value() >= GetAberrationChance(isSpecialSpot, bonusMultiplier)) {
        return {};
    }
    std::vector<Asset<FishItemData>> possible, uncaught;
    for (const auto& aberration : species->aberrations) {
        if (aberration->minWorldPhaseRequired > save.WorldPhase()) continue;
        possible.push_back(aberration);
        if (save.GetCaughtCountById(aberration->id) == 0) uncaught.push_back(aberration);
    }
    if (possible.empty()) return {};
    return Random::Pick(uncaught.empty() ? possible : uncaught);
}

float ItemManager::GetAberrationChance(bool isSpecialSpot, float bonusMultiplier) const {
    const GameConfigData& config = Config();
    const SaveData& save = Record();
    const float timeOfDay = Clock().IsDaytime ? config.baseAberrationSpawnChance : config.nightAberrationSpawnChance;
    const float gear = Game().PlayerStats->TotalAberrationCatchModifier();
    const float player = save.AberrationSpawnModifier().ToFloat();
    float bonus = 0;
    if (isSpecialSpot) bonus = save.HasCaughtAberrationAtSpecialSpot() ? config.specialSpotAberrationSpawnBonus : 1;
    const float chance = std::min(config.maxAberrationSpawnChance, player + timeOfDay + gear) * bonusMultiplier + bonus;
    CustomDebug::EditorLog("[ItemManager] aberration spawn chance is " + FormatNumber(chance) +
                           " (time of day chance: " + FormatNumber(timeOfDay) +
                           " + player chance: " + save.AberrationSpawnModifier().ToText() + " + bonus chance " +
                           FormatNumber(bonus) + " + gear chance " + FormatNumber(gear) + ". Modifier was " +
                           FormatNumber(bonusMultiplier) + "x)");
    return chance;
}

float ItemManager::RollSize(FishSizeGenerationMode mode) const {
    if (DebugNextFishSize != -1) return DebugNextFishSize;
    const float trophySize = Config().trophyMaxSize;
    switch (mode) {
        case FishSizeGenerationMode::FORCE_BIG_TROPHY:
            return Random::Range(trophySize, 1.0f);
        case FishSizeGenerationMode::NO_BIG_TROPHY:
            return MathUtil::GetRandomGaussian(0, trophySize - 0.01f);
        default:
            return MathUtil::GetRandomGaussian(0, 1);
    }
}

void ItemManager::ReplaceFishWithAberration(Shared<FishItemInstance> fish, SerializableGrid& grid, bool autoInfect,
                                            bool allowUndiscovered) {
    const auto species = fish->GetItemData<FishItemData>();
    if (!species) return;
    auto aberrations = species->aberrations;
    std::erase_if(aberrations, [&](const auto& aberration) {
        return !allowUndiscovered && Record().GetCaughtCountById(aberration->id) == 0;
    });
    if (aberrations.empty()) return;
    const auto aberration = MakeShared<FishItemInstance>();
    aberration->id = Random::Pick(aberrations)->id;
    aberration->size = fish->size;
    aberration->freshness = fish->freshness;
    if (autoInfect) aberration->Infect();
    grid.RemoveObjectFromGridData(fish, true);
    grid.AddObjectToGridData(aberration, fish->GetPosition(), true);
}

} // namespace murkwell
