#pragma once

#include "fishing/harvest_poi_data_model.h"

namespace murkwell {

// The fish that came to a bait: a pile from which the last one is caught first. Saves don't know it.
class BaitPOIDataModel final : public HarvestPOIDataModel {
public:
    Catches itemStock; // the next catch is the last

    Asset<HarvestableItemData> GetActiveFirstHarvestableItem() const override;
    bool CanBeSpecial() const override { return false; }
    bool RollForSpecial() override { return false; }
    Asset<ObjectTemplate> GetParticleTemplate() const override { return nullptr; }
    Asset<HarvestableItemData> GetNextHarvestableItem() override { return GetActiveFirstHarvestableItem(); }
    ItemSubtype GetHarvestableItemSubType() const override { return ItemSubtype::FISH; }
    HarvestableType GetHarvestType() const override;
    bool GetIsAdvancedHarvestType() const override;
    bool GetDoesRestock() const override { return false; }
    float GetStockCount(bool /*ignoreTimeOfDay*/) const override { return static_cast<float>(itemStock.size()); }
    HarvestQueryEnum IsHarvestable() const override;
    void AddStock(float count, bool normalDepletion) override; // takes one fish for -1, and does nothing else
    void AtrophyStock() override { itemStock.clear(); }

    static void Describe(TypeBuilder<BaitPOIDataModel>& type);
};

} // namespace murkwell
