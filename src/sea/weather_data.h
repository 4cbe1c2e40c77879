#pragma once

#include "core/prelude.h"
#include "engine/assets/asset.h"

namespace murkwell {

// What a weather is like.
struct WeatherParameters {
    bool forbidStingers = false; // no short pieces of music while it lasts

    static void Describe(TypeBuilder<WeatherParameters>& type);
};

class WeatherData final : public DataAsset {
public:
    WeatherParameters parameters;

    static void Describe(TypeBuilder<WeatherData>& type);
};

} // namespace murkwell
