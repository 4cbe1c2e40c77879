/*
 * Turns numbers and money into text through FormatNumber, with the number format of the locale
 * selected at the time of the call.
 */
#include "texts/number_text.h"

#include "engine/localisation/localisation.h"
#include "engine/math/number_format.h"
#include "texts/rich_text.h"
#include "upgrades/upgrade_data.h"

namespace murkwell {

std::string NumberText(float number, std::string_view pattern) {
    return FormatNumber(number, pattern, Localisation::SelectedLocale()->numberFormat);
}

std::vector<TextArgument> NumbersOf(const UpgradeData& upgrade) {
    // The order matters to texts that take these arguments by position: a hull gives its tier
    // first, other upgrades start with the count.
    if (dynamic_cast<const HullUpgradeData*>(&upgrade)) return {upgrade.tier, upgrade.GetNewCellCount()};
    return {upgrade.GetNewCellCount()};
}

std::string MoneyText(const Decimal& amount) {
    return "$" + FormatNumber(amount, "n2", Localisation::SelectedLocale()->numberFormat);
}

std::string MoneyText(const Decimal& amount, MurkwellColorTypeEnum colour, const char* sign) {
    // The sign ends up before the dollar and inside the colour, so "-" gives a coloured "-$5.00".
    return Coloured(sign + MoneyText(amount), colour);
}

} // namespace murkwell
