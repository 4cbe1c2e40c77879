#pragma once

#include <string>
#include <string_view>

#include "core/prelude.h"
#include "engine/math/decimal.h"
#include "ui/ui_enums.h"

namespace murkwell {

// Numbers as the player's language writes them; patterns are those of FormatNumber.
std::string NumberText(float number, std::string_view pattern);
std::string MoneyText(const Decimal& amount); // "$1,234.50"
// In a colour, with a sign before it.
std::string MoneyText(const Decimal& amount, MurkwellColorTypeEnum colour, const char* sign = "");

} // namespace murkwell
