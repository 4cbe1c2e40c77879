#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/math/decimal.h"
#include "engine/objects/shared.h"
#include "engine/objects/trackable.h"

namespace murkwell {

class MarketDestination;
class SpatialItemInstance;

struct SoldItem {
    Shared<SpatialItemInstance> item;
    Decimal value;
};

struct Proceeds {
    Decimal total;
    Decimal repaid; // of a debt
    Decimal Gained() const { return total - repaid; }
};

// Does the books of a sale, and pays. Whoever sells takes the items out of their grids and tells of it. What is given
// back to a shop pays no debt and is no income. A sale in a talk has no shop.
Proceeds BookSale(const std::vector<SoldItem>& sold, const Ref<MarketDestination>& shop = {}, bool isRefund = false);

} // namespace murkwell
