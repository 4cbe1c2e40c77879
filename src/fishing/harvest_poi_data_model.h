/*
 * Declares the settings of a spot and the overrides through which a POIDataModel is queried.
 * Describe registers the public fields, and the getters work from them at each call without
 * caching, so a changed field shows in the next answer.
 */
#pragma once

#include "fishing/catches.h"
#include "points/poi_data_model.h"

namespace murkwell {

// A fixed fishing or salvage spot. It may hold other catches by night than by day.
class HarvestPOIDataModel : public POIDataModel {
public:
    Catches items; // by day, or always
    // Drawn from only at night and with usesTimeSpecificStock set. Otherwise it still counts for
    // ContainsItem, and for GetFirstHarvestableItem when items is empty.
    Catches nightItems;
    float startStock = 3;
    float maxStock = 5;
    bool doesRestock = true;
    bool usesTimeSpecificStock = false;
    // A flag of its own, because 0 is a valid override: set with a chance of 0, it keeps the spot
    // from being special by day.
    bool overrideDefaultDaySpecialChance = false;
    float overriddenDaytimeSpecialChance = 0;
    bool overrideDefaultNightSpecialChance = false;
    float overriddenNighttimeSpecialChance = 0;

    float GetDaytimeSpecialChance() const;
    float GetNighttimeSpecialChance() const;
    bool MainItemsHaveAberrations() const;
    bool NighttimeItemsHaveAberrations() const;

    std::vector<float> GetItemWeights() const override;
    std::vector<float> GetNightItemWeights() const override;
    Asset<HarvestableItemData> GetFirstHarvestableItem() const override;
    Asset<HarvestableItemData> GetActiveFirstHarvestableItem() const override;
    bool GetUsesTimeSpecificStock() const override { return usesTimeSpecificStock; }
    bool CanBeSpecial() const override;
    bool RollForSpecial() override;
    std::vector<Asset<ItemData>> GetItems() const override;
    std::vector<Asset<ItemData>> GetNightItems() const override;
    // Ignores the hour, as GetFirstHarvestableItem does.
    Asset<ItemData> GetFirstItem() const override { return GetFirstHarvestableItem(); }
    bool ContainsItem(const ItemData& itemData) const override;
    Asset<ObjectTemplate> GetParticleTemplate() const override;
    Asset<HarvestableItemData> GetRandomHarvestableItem() override;
    // Each call is a fresh draw, not a look at a fixed queue: two calls in a row may give
    // different items, so keep the result if it is needed twice.
    Asset<HarvestableItemData> GetNextHarvestableItem() override { return GetRandomHarvestableItem(); }
    ItemSubtype GetHarvestableItemSubType() const override;
    HarvestableType GetHarvestType() const override;
    bool GetIsAdvancedHarvestType() const override;
    bool GetDoesRestock() const override { return doesRestock; }
    float GetStockCount(bool ignoreTimeOfDay) const override;
    float GetStartStock() const override { return startStock; }
    float GetMaxStock() const override { return maxStock; }
    HarvestQueryEnum IsHarvestable() const override;

    static void Describe(TypeBuilder<HarvestPOIDataModel>& type);

private:
    // Stays false while usesTimeSpecificStock is off.
    bool HasNothingNow() const; // at this time of day
};

} // namespace murkwell
