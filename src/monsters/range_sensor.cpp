#include "monsters/range_sensor.h"

#include <cmath>

#include "boat/player.h"
#include "core/game_manager.h"
#include "core/managers.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

void RangeSensor::OnEnabled() {
    detectsPlayer = false;
    timeOfNextPulse = 0;
}

void RangeSensor::OnFrame() {
    if (Time::now < timeOfNextPulse) return;
    timeOfNextPulse = Time::now + secondsBetweenPulses;
    const auto player = Game().Player;
    const Vector3 way = player ? player->Position() - Position() : Vector3(0);
    const bool isThere = player && std::hypot(way.x, way.z) < range;
    if (isThere == detectsPlayer) return;
    detectsPlayer = isThere;
    (isThere ? OnDetected : OnLost).Raise();
}

void RangeSensor::Describe(TypeBuilder<RangeSensor>& type) {
    type.Base<Component>();
    type.Fields<&RangeSensor::range, &RangeSensor::secondsBetweenPulses>();
    type.Property<&RangeSensor::detectsPlayer>("detectsPlayer");
}

} // namespace murkwell
