/*
 * Lets a place start its own weather when the player's collider enters it, by chance and not more
 * often than a cooldown in game days allows.
 */
#include "sea/weather_trigger.h"

#include "core/custom_debug.h"
#include "core/game_manager.h"
#include "engine/math/random.h"
#include "engine/objects/scene_object.h"
#include "engine/physics/collider.h"
#include "engine/reflection/type_builder.h"
#include "sea/time_controller.h"
#include "sea/weather_controller.h"

namespace murkwell {

void WeatherTrigger::OnTriggerEntered(Collider& other) {
    if (!other.HasTag("Player")) return;
    CustomDebug::EditorLog("[WeatherTrigger] " + other.object->name + " has entered");
    const float now = Clock().TimeAndDay();
    // The first entry passes, as the last time starts at minus infinity. With a cooldown of 0.5
    // and an attempt at 3.25, nothing happens up to and including 3.75.
    if (now <= timeOfLastTrigger + cooldownDays) return;
    // Stored before the draw, so that an attempt which chance turns down uses up the cooldown too.
    timeOfLastTrigger = now;
    if (Random::Value() < chance) Game().WeatherController->ChangeWeather(weather);
}

void WeatherTrigger::OnTriggerLeft(Collider& other) {
    if (other.HasTag("Player")) CustomDebug::EditorLog("[WeatherTrigger] " + other.object->name + " has left");
}

void WeatherTrigger::Describe(TypeBuilder<WeatherTrigger>& type) {
    type.Base<Component>();
    type.Fields<&WeatherTrigger::weather, &WeatherTrigger::cooldownDays, &WeatherTrigger::chance>();
}

} // namespace murkwell
