#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/prelude.h"
#include "engine/localisation/localised_string.h"
#include "engine/math/decimal.h"
#include "ui/ui_enums.h"

namespace murkwell {

class UpgradeData;

// Numbers as the player's language writes them; patterns are those of FormatNumber.
std::string NumberText(float number, std::string_view pattern);
std::string MoneyText(const Decimal& amount); // "$1,234.50"
// In a colour, with a sign before it.
std::string MoneyText(const Decimal& amount, MurkwellColorTypeEnum colour, const char* sign = "");
// That the texts of an upgrade name: a hull's tier, and how many cells are new.
std::vector<TextArgument> NumbersOf(const UpgradeData& upgrade);

} // namespace murkwell
