/*
 * Gives the same answer for whatever role is passed: a default Colour from GetColor, and the code
 * for white from GetColorCode.
 */
#include "ui/language_manager.h"

#include "engine/reflection/type_builder.h"

namespace murkwell {

Colour LanguageManager::GetColor(MurkwellColorTypeEnum) const { return {}; }
std::string LanguageManager::GetColorCode(MurkwellColorTypeEnum) const { return "FFFFFF"; }

void LanguageManager::Describe(TypeBuilder<LanguageManager>& type) { type.Base<Component>(); }

} // namespace murkwell
