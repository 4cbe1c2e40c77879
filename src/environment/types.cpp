#include "environment/types.h"

#include "engine/reflection/type_builder.h"
#include "environment/time_controller.h"
#include "environment/weather_data.h"

namespace murkwell {

void AddEnvironmentTypes() {
    Types::Add<TimeController>();
    Types::Add<WeatherData>();
}

} // namespace murkwell
