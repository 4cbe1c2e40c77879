#pragma once

#include <ctime>
#include <string>
#include <string_view>

#include "engine/assets/asset.h"
#include "engine/math/number_format.h"

namespace engine {

// A language that the game is available in, with the customs of its readers.
class Locale final : public DataAsset {
public:
    std::string identifier; // "en", "pt-BR"
    std::string cultureName;
    std::string nativeName;
    bool isNeutral = true;   // a language, not that of one country
    Asset<Locale> parent;    // of a country's: the language itself, whose texts stand in for missing ones
    bool isFallback = false; // stands in for missing texts of all others, and for languages that the game lacks
    bool hasDottedCapitalI = false;
    NumberFormat numberFormat;
    std::string dateTimePattern = "yyyy-MM-dd HH:mm:ss";
    std::string timeSeparator = ":";
    std::string morning = "AM";
    std::string afternoon = "PM";

    // Each word with a capital letter.
    std::string ToTitleCase(std::string_view text) const;
    // Patterns have d dd M MM yy yyyy H HH h hh m mm s ss tt; a colon is the time separator.
    std::string FormatTime(const std::tm& time, std::string_view pattern) const;

    static void Describe(TypeBuilder<Locale>& type);
};

} // namespace engine
