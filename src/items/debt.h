#pragma once

#include "core/prelude.h"
#include "engine/math/decimal.h"

// What the player owes the fishmonger, who paid for the boat. She keeps a share of each sale until it is repaid.
namespace murkwell {

class MarketDestination;

Decimal RemainingDebt();
Decimal RepaidShareOfDebt(); // 0 to 1
void RepayDebt(const Decimal& amount);
Decimal RepayFromSale(const MarketDestination& shop, const Decimal& income); // what the shop keeps

} // namespace murkwell
