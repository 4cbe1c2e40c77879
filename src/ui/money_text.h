#pragma once

#include <string>

#include "core/prelude.h"
#include "engine/math/decimal.h"

namespace murkwell {

// "$1,250.00", as the player's language writes it, in a colour (RRGGBB).
std::string MoneyText(const Decimal& amount, const std::string& colorCode, const char* sign = "");

} // namespace murkwell
