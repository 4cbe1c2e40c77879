#pragma once

#include "core/prelude.h"
#include "engine/math/decimal.h"
#include "engine/objects/shared.h"

// The books of what the player sells. Whoever sells takes the items out of their grids, tells of it, and pays.
namespace murkwell {

class MarketDestination;
class SpatialItemInstance;

struct Proceeds {
    Decimal gained;
    Decimal repaid; // of a debt
};

// What a shop pays, or gives back for what it has just sold.
Proceeds BookPayment(const MarketDestination& shop, const Decimal& value, bool isRefund = false);
// Something that is the player's no more. What shops pay for fish and trinkets is counted.
void BookSoldItem(const Shared<SpatialItemInstance>& item, const Decimal& paidByShop = 0);

} // namespace murkwell
