#pragma once

#include <stdexcept>
#include <string>
#include <vector>

#include "core/prelude.h"
#include "engine/assets/object_template.h"
#include "items/item_data.h"
#include "points/poi_enums.h"

namespace murkwell {

// What can be caught at a spot, and how much of it is left. Game times are in days.
class IHarvestable {
public:
    virtual ~IHarvestable() = default;

    virtual std::vector<float> GetItemWeights() const = 0; // of the day's catches, or of all
    virtual std::vector<float> GetNightItemWeights() const = 0;
    // The one that stands for the spot, also as it is now, by day or by night.
    virtual Asset<HarvestableItemData> GetFirstHarvestableItem() const = 0;
    virtual Asset<HarvestableItemData> GetActiveFirstHarvestableItem() const = 0;
    virtual std::string GetId() const = 0;
    virtual bool GetUsesTimeSpecificStock() const = 0;
    virtual bool CanBeSpecial() const = 0;
    virtual bool RollForSpecial() = 0;
    virtual std::vector<Asset<ItemData>> GetItems() const = 0;
    virtual std::vector<Asset<ItemData>> GetNightItems() const = 0;
    virtual Asset<ItemData> GetFirstItem() const = 0;
    virtual bool ContainsItem(const ItemData& itemData) const = 0;
    virtual Asset<ObjectTemplate> GetParticleTemplate() const = 0;
    virtual Asset<HarvestableItemData> GetRandomHarvestableItem() = 0;
    virtual Asset<HarvestableItemData> GetNextHarvestableItem() = 0; // what the next catch gives
    virtual ItemSubtype GetHarvestableItemSubType() const = 0;
    virtual HarvestableType GetHarvestType() const = 0;
    virtual bool GetIsAdvancedHarvestType() const = 0;
    virtual bool GetDoesRestock() const = 0;
    virtual float GetStockCount(bool ignoreTimeOfDay) const = 0;
    virtual float GetStartStock() const = 0;
    virtual float GetMaxStock() const = 0;
    virtual HarvestQueryEnum IsHarvestable() const = 0;
    virtual void OnHarvested(bool deductFromStock, bool countTowardsDepletionAchievement) = 0;
    virtual void AddStock(float count, bool normalDepletion) = 0;
    virtual void AtrophyStock() = 0;
    // True when another whole number of catches is there.
    virtual bool AdjustStockLevels(float newGameTime) = 0;
    // Placed pots wear down: true when it just broke.
    virtual bool AdjustDurability(float newGameTime) = 0;
    virtual float GetDurability() const = 0;
    virtual void SetDurability(float newDurability) = 0;
    virtual void Init(float currentInGameTime) = 0;

protected:
    [[noreturn]] static void RefuseCall(const char* operation) {
        throw std::logic_error(std::string("A spot of this kind has no ") + operation);
    }
};

} // namespace murkwell
