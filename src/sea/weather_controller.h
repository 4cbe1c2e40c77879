#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"
#include "sea/weather_data.h"

namespace murkwell {

// The weather over the bay.
class WeatherController final : public Component {
public:
    Asset<WeatherData> CurrentWeatherData;
    float Cloudiness = 0;
    float CloudDarkness = 0;
    Asset<WeatherData> FallbackWeather;

    void SetWeather(const Asset<WeatherData>& /*weatherData*/) {} // at once

    static void Describe(TypeBuilder<WeatherController>& type);
};

} // namespace murkwell
