/*
 * Narrows the general spot model to a single floating item: a stock of one, a plain list of items
 * and no catch data. ItemPOI reads the stock and the particles through it, and ItemPOIHandler asks
 * it for the item to collect.
 */
#pragma once

#include "points/poi_data_model.h"

namespace murkwell {

// One floating item, which is there until somebody takes it. What only catches have throws here.
class ItemPOIDataModel final : public POIDataModel {
public:
    // The order counts: the front entry supplies both the item collected and its particles, while
    // later ones matter only to GetItems and ContainsItem.
    std::vector<Asset<ItemData>> items; // the first is the one to take

    std::vector<Asset<ItemData>> GetItems() const override { return items; }
    Asset<ItemData> GetFirstItem() const override { return items.empty() ? nullptr : items.front(); }
    bool ContainsItem(const ItemData& itemData) const override;
    Asset<ObjectTemplate> GetParticleTemplate() const override;
    // Start and maximum are equal, so one deduction of 1 from a full stock leaves 0 and
    // IsHarvestable turns invalid.
    float GetStartStock() const override { return 1; }
    float GetMaxStock() const override { return 1; }
    HarvestQueryEnum IsHarvestable() const override;

    // The bodies from here on have no return statement, which is sound only because RefuseCall
    // never comes back.
    std::vector<float> GetItemWeights() const override { RefuseCall("GetItemWeights"); }
    std::vector<float> GetNightItemWeights() const override { RefuseCall("GetNightItemWeights"); }
    Asset<HarvestableItemData> GetFirstHarvestableItem() const override { RefuseCall("GetFirstHarvestableItem"); }
    Asset<HarvestableItemData> GetActiveFirstHarvestableItem() const override {
        RefuseCall("GetActiveFirstHarvestableItem");
    }
    std::vector<Asset<ItemData>> GetNightItems() const override { RefuseCall("GetNightItems"); }
    Asset<HarvestableItemData> GetRandomHarvestableItem() override { RefuseCall("GetRandomHarvestableItem"); }
    Asset<HarvestableItemData> GetNextHarvestableItem() override { RefuseCall("GetNextHarvestableItem"); }
    ItemSubtype GetHarvestableItemSubType() const override { RefuseCall("GetHarvestableItemSubType"); }
    HarvestableType GetHarvestType() const override { RefuseCall("GetHarvestType"); }
    bool GetIsAdvancedHarvestType() const override { RefuseCall("GetIsAdvancedHarvestType"); }
    bool GetDoesRestock() const override { RefuseCall("GetDoesRestock"); }

    static void Describe(TypeBuilder<ItemPOIDataModel>& type);
};

} // namespace murkwell
