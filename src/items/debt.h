#pragma once

#include "core/prelude.h"
#include "engine/math/decimal.h"

// What the player owes the partner ashore, who keeps a share of each income until it is paid.
namespace murkwell {

Decimal RemainingDebt();
Decimal RepaidShareOfDebt(); // 0 to 1
Decimal PartnersShare(const Decimal& income);
void RepayDebt(const Decimal& amount);

} // namespace murkwell
