// How spots run dry, and fill again as time passes.
#include <algorithm>

#include "core/game_config_data.h"
#include "core/game_events.h"
#include "core/managers.h"
#include "points/poi_data_model.h"
#include "saves/save_data.h"

namespace murkwell {

// A spot without a record counts as having its start stock. The time of day makes no difference
// here.
float POIDataModel::GetStockCount(bool /*ignoreTimeOfDay*/) const {
    return Record().harvestSpotStocks.GetOr(id, GetStartStock());
}

void POIDataModel::StoreStock(float stock) const { Record().harvestSpotStocks[id] = stock; }

void POIDataModel::OnHarvested(bool deductFromStock, bool countTowardsDepletionAchievement) {
    if (deductFromStock) AddStock(-1, countTowardsDepletionAchievement);
}

void POIDataModel::AddStock(float count, bool normalDepletion) {
    const float current = GetStockCount(true);
    const float changed = current + count;
    // Only the step below one whole catch counts: from 1.4 to 0.4 does, from 0.4 down to the
    // clamped 0 does not count again.
    if (count < 0 && normalDepletion && current >= 1 && changed < 1) CountDepletion();
    StoreStock(std::clamp(changed, 0.0f, GetMaxStock()));
}

void POIDataModel::AtrophyStock() {
    StoreStock(Config().atrophyStockPenalty);
    CountDepletion();
}

void POIDataModel::CountDepletion() const {
    SaveData& save = Record();
    save.SetDepletedSpotCount(save.DepletedSpotCount() + 1);
    Events().TriggerFishingSpotDepleted();
    Events().TriggerFishingSpotDepletedWithID(id);
}

bool POIDataModel::AdjustStockLevels(float newGameTime) {
    const float stock = GetStockCount(true);
    const float max = GetMaxStock();
    const float elapsed = newGameTime - lastUpdate;
    // Moved on even when nothing is refilled, so that time spent at full stock is not credited
    // after the next catch.
    lastUpdate = newGameTime;
    if (stock >= max || elapsed <= 0) return false;

    const GameConfigData& config = Config();
    // Emptier spots refill more slowly, but not below the configured minimum, or a stock of 0
    // would stay 0. With a stock of 1, a maximum of 4 and a minimum below 0.25, the pace is 0.25;
    // if elapsed time times coefficient is 0.2, the stock becomes 1 + 4 * 0.2 * 0.25 = 1.2.
    const float pace = std::max(stock / max, config.minStockReplenish);
    const float refilled = std::min(stock + max * (elapsed * config.stockReplenishCoefficient * pace), max);
    StoreStock(refilled);
    // True only when the whole number changes: 1.2 to 1.9 is stored but reported as no change.
    return static_cast<int>(refilled) != static_cast<int>(stock);
}

} // namespace murkwell
