#pragma once

#include <string>

#include "engine/assets/asset.h"
#include "engine/console/log.h"

namespace engine {

// Reports a number of content that nothing can be built with, and puts the usual one in its place.
template <class Number>
void CheckNumber(const DataAsset& asset, const std::string& field, Number& value, int least, int most, Number usual) {
    if (value >= least && value <= most) return;
    const std::string range = std::to_string(least) + " to " + std::to_string(most);
    Log::Error(asset.address + ": " + field + ": it must be from " + range);
    value = usual;
}

} // namespace engine
