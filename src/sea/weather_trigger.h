#pragma once

#include <limits>

#include "core/prelude.h"
#include "engine/objects/component.h"
#include "sea/weather_data.h"

namespace murkwell {

// A place that may bring a weather of its own when the boat comes in.
class WeatherTrigger final : public Component {
public:
    Asset<WeatherData> weather;
    float cooldownDays = 0; // of the game, from one attempt to the next
    float chance = 1;

    static void Describe(TypeBuilder<WeatherTrigger>& type);

private:
    void OnTriggerEntered(Collider& other) override;
    void OnTriggerLeft(Collider& other) override;

    float timeOfLastTrigger = -std::numeric_limits<float>::infinity();
};

} // namespace murkwell
