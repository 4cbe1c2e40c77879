#pragma once

#include <string>

#include "ui/ui_enums.h"

namespace murkwell {

// Stands before the size of a trophy.
inline constexpr const char* trophyMark = "<color=#FFD104><sprite name=\"TrophyIcon\" tint=1></color>";

std::string Coloured(const std::string& text, const std::string& colorCode); // RRGGBB
std::string Coloured(const std::string& text, MurkwellColorTypeEnum role);

} // namespace murkwell
