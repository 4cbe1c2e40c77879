#pragma once

#include "core/prelude.h"

namespace murkwell {

class ItemData;

// What can be caught at a spot, and how much of it is left.
class IHarvestable {
public:
    virtual ~IHarvestable() = default;
    virtual bool ContainsItem(const ItemData& itemData) const = 0;
    virtual float GetStockCount(bool ignoreTimeOfDay) const = 0;
    virtual void AddStock(float count, bool countTowardsDepletionAchievement) = 0;
};

} // namespace murkwell
