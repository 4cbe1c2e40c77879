/*
 * Builds rich text in which the colour tag also encloses the sign, so "-" comes before the dollar
 * sign.
 */
#include "ui/money_text.h"

#include "engine/localisation/localisation.h"

namespace murkwell {

std::string MoneyText(const Decimal& amount, const std::string& colorCode, const char* sign) {
    return "<color=#" + colorCode + ">" + sign + "$" +
           FormatNumber(amount, "n2", Localisation::SelectedLocale()->numberFormat) + "</color>";
}

} // namespace murkwell
