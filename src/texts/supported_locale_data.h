#pragma once

#include <string>
#include <vector>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/math/dictionary.h"

namespace engine {
class Font;
class Locale;
} // namespace engine

namespace murkwell {

// The languages that the settings offer.
class SupportedLocaleData final : public DataAsset {
public:
    std::vector<Asset<Locale>> locales; // in the order shown
    Asset<Locale> testLocale;           // after them
    // The names of languages, by their cultures, where the culture's own name is not wanted.
    Dictionary<std::string, std::string> nativeLanguageNameOverrides;
    Dictionary<Asset<Locale>, Asset<Font>> fonts; // for the names

    static void Describe(TypeBuilder<SupportedLocaleData>& type);
};

} // namespace murkwell
