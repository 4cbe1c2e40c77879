#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/math/decimal.h"
#include "engine/objects/shared.h"
#include "items/grid_key.h"

namespace murkwell {

class ItemCountCondition;

// What is bought with money and with materials that the player lays into a grid.
class IUpgradeCost {
public:
    virtual ~IUpgradeCost() = default;
    virtual Decimal GetMonetaryCost() const = 0;
    virtual std::vector<Shared<ItemCountCondition>> GetItemCost() const = 0;
    virtual GridKey GetGridKey() const = 0;
};

} // namespace murkwell
