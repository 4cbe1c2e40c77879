// What a fish is like when it is caught.
#include "core/custom_debug.h"
#include "core/game_config_data.h"
#include "core/game_manager.h"
#include "core/math_util.h"
#include "engine/math/random.h"
#include "items/item_manager.h"
#include "saves/save_data.h"

namespace murkwell {

// Takes the ID by value because an aberration may replace it before the fish is made. Size and
// freshness are then set alike for either.
Shared<FishItemInstance> ItemManager::CreateFishItem(std::string itemId, FishAberrationGenerationMode aberrationMode,
                                                     bool isSpecialSpot, FishSizeGenerationMode sizeMode,
                                                     float aberrationBonusMultiplier) {
    CustomDebug::EditorLog("[ItemManager] CreateFishItem(" + itemId + ")");
    const GameConfigData& config = Config();
    // FORBID leaves the modifier and the counts in the save untouched.
    if (aberrationMode != FishAberrationGenerationMode::FORBID) {
        SaveData& save = Record();
        if (const auto aberration =
                RollForAberration(itemId, aberrationMode, isSpecialSpot, aberrationBonusMultiplier)) {
            itemId = aberration->id;
            // The chance built up by plain catches is spent, and building starts again from 0.
            save.SetAberrationSpawnModifier(0);
            if (isSpecialSpot) save.SetHasCaughtAberrationAtSpecialSpot(true);
            save.SetNumAberrationsCaught(save.NumAberrationsCaught() + 1);
        } else {
            // Each empty roll counts, even for a species without aberrations. At 0.01 a time,
            // three plain fish in a row raise the modifier by 0.03.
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

float ItemManager::RollSize(FishSizeGenerationMode mode) const {
    // -1 means that no size is forced; another value is returned as it is, whatever the mode.
    if (DebugNextFishSize != -1) return DebugNextFishSize;
    const float trophySize = Config().trophyMaxSize;
    switch (mode) {
        case FishSizeGenerationMode::FORCE_BIG_TROPHY:
            return Random::Range(trophySize, 1.0f);
        case FishSizeGenerationMode::NO_BIG_TROPHY:
            // The upper bound passed is just short of the trophy size: 0.9 gives 0.89.
            return MathUtil::GetRandomGaussian(0, trophySize - 0.01f);
        default:
            return MathUtil::GetRandomGaussian(0, 1);
    }
}

} // namespace murkwell
