#include "sea/weather_data.h"

#include "engine/reflection/type_builder.h"

namespace murkwell {

void WeatherData::Describe(TypeBuilder<WeatherData>& type) { type.Base<DataAsset>(); }

} // namespace murkwell
