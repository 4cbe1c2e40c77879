#include "sea/weather_controller.h"

#include "engine/reflection/type_builder.h"

namespace murkwell {

void WeatherController::Describe(TypeBuilder<WeatherController>& type) { type.Base<Component>(); }

} // namespace murkwell
