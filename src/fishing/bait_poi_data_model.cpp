/*
 * Answers a harvest spot's questions from a plain pile of fish. The last fish decides the kind and
 * the gear needed, an empty pile counts as no stock, and the methods only ever take fish away.
 */
#include "fishing/bait_poi_data_model.h"

#include "engine/reflection/type_builder.h"

namespace murkwell {

Asset<HarvestableItemData> BaitPOIDataModel::GetActiveFirstHarvestableItem() const {
    return itemStock.empty() ? nullptr : itemStock.back();
}

HarvestableType BaitPOIDataModel::GetHarvestType() const {
    return itemStock.empty() ? HarvestableType::NONE : itemStock.back()->harvestableType;
}

bool BaitPOIDataModel::GetIsAdvancedHarvestType() const {
    return !itemStock.empty() && itemStock.back()->requiresAdvancedEquipment;
}

HarvestQueryEnum BaitPOIDataModel::IsHarvestable() const {
    return itemStock.empty() ? HarvestQueryEnum::INVALID_NO_STOCK : HarvestQueryEnum::VALID;
}

void BaitPOIDataModel::AddStock(float count, bool normalDepletion) {
    if (count != -1 || itemStock.empty()) return;
    itemStock.pop_back();
    // Reached only when a fish was just taken, so a depletion is counted once, as the last one
    // goes. Going from two to one counts nothing.
    if (itemStock.empty() && normalDepletion) CountDepletion();
}

void BaitPOIDataModel::Describe(TypeBuilder<BaitPOIDataModel>& type) {
    type.Base<HarvestPOIDataModel>();
    type.Fields<&BaitPOIDataModel::itemStock>();
}

} // namespace murkwell
