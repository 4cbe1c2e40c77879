/*
 * Writes numbers and money in the number format of the selected locale, optionally inside a colour
 * tag for rich text.
 */
#include "ui/number_text.h"

#include "core/game_manager.h"
#include "engine/localisation/localisation.h"
#include "engine/math/number_format.h"
#include "ui/language_manager.h"

namespace murkwell {

std::string NumberText(float number, std::string_view pattern) {
    return FormatNumber(number, pattern, Localisation::SelectedLocale()->numberFormat);
}

std::string MoneyText(const Decimal& amount) {
    return "$" + FormatNumber(amount, "n2", Localisation::SelectedLocale()->numberFormat);
}

std::string MoneyText(const Decimal& amount, MurkwellColorTypeEnum colour, const char* sign) {
    const std::string code = GameManager::Instance->LanguageManager->GetColorCode(colour);
    // The sign precedes the dollar sign: "+" and 5 give "+$5.00" in an English locale.
    return "<color=#" + code + ">" + sign + MoneyText(amount) + "</color>";
}

} // namespace murkwell
