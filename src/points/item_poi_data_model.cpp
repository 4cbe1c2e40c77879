/*
 * Answers questions about a floating item from its list of items and its stock; an empty list
 * gives no particle template and contains nothing.
 */
#include "points/item_poi_data_model.h"

#include <algorithm>

#include "engine/reflection/type_builder.h"

namespace murkwell {

bool ItemPOIDataModel::ContainsItem(const ItemData& itemData) const {
    // Compares addresses, so only the very same asset matches, not another with equal contents.
    return std::ranges::any_of(items, [&](const auto& item) { return item.Get() == &itemData; });
}

Asset<ObjectTemplate> ItemPOIDataModel::GetParticleTemplate() const {
    return items.empty() ? nullptr : items.front()->harvestParticlePrefab;
}

HarvestQueryEnum ItemPOIDataModel::IsHarvestable() const {
    return GetStockCount(true) > 0 ? HarvestQueryEnum::VALID : HarvestQueryEnum::INVALID_NO_STOCK;
}

void ItemPOIDataModel::Describe(TypeBuilder<ItemPOIDataModel>& type) {
    type.Base<POIDataModel>();
    type.Fields<&ItemPOIDataModel::items>();
}

} // namespace murkwell
