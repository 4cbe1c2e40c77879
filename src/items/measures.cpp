// How depths and fish are measured in texts.
#include <algorithm>

#include "core/game_config_data.h"
#include "core/game_manager.h"
#include "engine/localisation/localisation.h"
#include "items/item_manager.h"
#include "texts/language_manager.h"

namespace murkwell {
namespace {

// Rounding is done in Decimal before the pattern is applied, and the selected locale says how the
// digits are written.
std::string Number(float value, int places, const char* pattern) {
    return FormatNumber(Decimal(value).Rounded(places), pattern, Localisation::SelectedLocale()->numberFormat);
}

// From a foot upwards the fraction of an inch is cut off, not rounded: 30.7 becomes 30, which
// reads 2' 6". Below a foot one decimal is kept.
std::string FeetAndInches(float inches) {
    const int whole = static_cast<int>(inches);
    if (whole < 12) return Number(inches, 1, "0.#") + "\"";
    return std::to_string(whole / 12) + "' " + std::to_string(whole % 12) + "\"";
}

} // namespace

std::string ItemManager::GetFormattedDepthString(float depthRaw) const {
    return GetFormattedDepthString(depthRaw, Config());
}

std::string ItemManager::GetFormattedDepthString(float depthRaw, const GameConfigData& config) {
    const float metres = config.depthModifier * depthRaw;
    // The cast cuts off the fraction, so 10 metres are 32.81 feet and read 32ft, while metres are
    // rounded to one place.
    if (IsImperial()) return std::to_string(static_cast<int>(metres * 3.281f)) + "ft";
    return Number(metres, 1, "n1") + "m";
}

std::string ItemManager::GetFormattedFishSizeString(float size, const FishItemData& fish) const {
    // A size is a share of the way from the smallest to the largest of its kind: 0.25 between 20
    // and 60 cm gives 30 cm. Shares outside 0 to 1 are pulled back to the ends.
    const float share = std::clamp(size, 0.0f, 1.0f);
    const float centimetres = fish.minSizeCentimeters + share * (fish.maxSizeCentimeters - fish.minSizeCentimeters);
    if (IsImperial()) return FeetAndInches(centimetres / 2.54f);
    // Exactly 100 cm still reads in centimetres; 150 cm is divided to 1.5 and reads in metres.
    return centimetres > 100 ? Number(centimetres / 100, 2, "n2") + " m" : Number(centimetres, 1, "n2") + " cm";
}

} // namespace murkwell
