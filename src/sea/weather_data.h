#pragma once

#include "core/prelude.h"
#include "engine/assets/asset.h"

namespace murkwell {

class WeatherData final : public DataAsset {
public:
    static void Describe(TypeBuilder<WeatherData>& type);
};

} // namespace murkwell
