#include "fishing/catches.h"

#include "core/game_manager.h"
#include "engine/math/random.h"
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
    const auto& research = GameManager::Instance->ResearchHelper;
    if (!caught.canBeReplacedWithResearchItem || !research || !research->researchItemData) return caught;
    if (Random::Value() >= chance) return caught;
    return *research->researchItemData;
}

} // namespace murkwell
