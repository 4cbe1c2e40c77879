#include "sea/weather_data.h"

#include "engine/reflection/type_builder.h"

namespace murkwell {

void WeatherParameters::Describe(TypeBuilder<WeatherParameters>& type) {
    type.Fields<&WeatherParameters::forbidStingers>();
}

void WeatherData::Describe(TypeBuilder<WeatherData>& type) {
    type.Base<DataAsset>();
    type.Fields<&WeatherData::parameters>();
}

} // namespace murkwell
