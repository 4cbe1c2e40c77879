/*
 * Wraps text in colour tags; for a role, the language manager supplies the code, so it must exist
 * before the call.
 */
#include "texts/rich_text.h"

#include "core/game_manager.h"
#include "texts/language_manager.h"

namespace murkwell {

std::string Coloured(const std::string& text, const std::string& colorCode) {
    return "<color=#" + colorCode + ">" + text + "</color>";
}

std::string Coloured(const std::string& text, MurkwellColorTypeEnum role) {
    return Coloured(text, Game().LanguageManager->GetColorCode(role));
}

} // namespace murkwell
