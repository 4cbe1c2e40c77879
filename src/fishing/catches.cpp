#include "fishing/catches.h"

#include "core/game_manager.h"
#include "engine/math/random.h"
#include "items/item_manager.h"
#include "saves/save_data.h"
#include "upgrades/research_helper.h"

namespace murkwell {

std::vector<float> WeightsOf(const Catches& catches) {
    std::vector<float> weights;
    for (const auto& item : catches) weights.push_back(item->harvestItemWeight);
    return weights;
}

Asset<HarvestableItemData> DrawOneOf(const Catches& catches) {
    const int drawn = Random::WeightedIndex(WeightsOf(catches));
    return drawn < 0 ? nullptr : catches[static_cast<std::size_t>(drawn)];
}

const SpatialItemData& OrResearchItem(const HarvestableItemData& caught, float chance) {
    const auto& research = Game().ResearchHelper;
    if (!caught.canBeReplacedWithResearchItem || !research || !research->researchItemData) return caught;
    if (Random::Value() >= chance) return caught;
    return *research->researchItemData;
}

void MoveToHold(SerializableGrid& grid) {
    const auto items = grid.spatialItems; // the list changes as they go
    for (auto item = items.rbegin(); item != items.rend(); ++item) {
        IntVector3 place;
        const auto kind = (*item)->GetItemData<SpatialItemData>();
        if (!kind || !Hold().FindPositionForObject(kind.Get(), place)) continue;
        grid.RemoveObjectFromGridData(*item, true);
        Items().AddObjectToInventory(*item, place, true);
    }
}

} // namespace murkwell
