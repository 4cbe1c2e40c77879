#include "ui/number_text.h"

#include "engine/localisation/localisation.h"
#include "engine/math/number_format.h"

namespace murkwell {

std::string NumberText(float number, std::string_view pattern) {
    return FormatNumber(number, pattern, Localisation::SelectedLocale()->numberFormat);
}

std::string MoneyText(const Decimal& amount) {
    return "$" + FormatNumber(amount, "n2", Localisation::SelectedLocale()->numberFormat);
}

} // namespace murkwell
