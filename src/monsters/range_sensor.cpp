/*
 * Measures at intervals whether the boat is in range, and raises an event only when the answer
 * changes. The answer is kept in detectsPlayer, which is already up to date when the listeners
 * run.
 */
#include "monsters/range_sensor.h"

#include <cmath>

#include "boat/player.h"
#include "boat/player_detection_collider.h"
#include "core/game_manager.h"
#include "dangers/world_event_manager.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/time.h"
#include "engine/physics/collider.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

void RangeSensor::OnEnabled() {
    // Forgetting the last answer makes a boat that is still in range count as newly found, and the
    // zero lets the next frame measure at once.
    detectsPlayer = false;
    timeOfNextPulse = 0;
}

void RangeSensor::OnFrame() {
    if (Time::now < timeOfNextPulse) return;
    timeOfNextPulse = Time::now + secondsBetweenPulses;
    const bool isThere = FeelsPlayer();
    if (isThere == detectsPlayer) return;
    detectsPlayer = isThere;
    (isThere ? OnDetected : OnLost).Raise();
}

bool RangeSensor::FeelsPlayer() const {
    const auto player = Game().Player;
    // Without a player the boat counts as lost, and RangeNow, which needs one when it heeds light
    // and noise, is not reached.
    if (!player) return false;
    const Vector3 place = player->Position(), way = place - Position();
    // Height is left out, and the edge is outside: with range 50 and a trace radius of 20, a boat
    // at 69 metres is felt and one at 70 is not.
    if (std::hypot(way.x, way.z) >= RangeNow()) return false;
    return !shunsSafeZones || !Game().WorldEventManager->DoesHitSafeZone(place);
}

float RangeSensor::RangeNow() const {
    const auto trace = heedsLightAndNoise ? Game().Player->object->GetInChildren<PlayerDetectionCollider>() : nullptr;
    return trace ? range + trace->sphereCollider->radius : range;
}

void RangeSensor::Describe(TypeBuilder<RangeSensor>& type) {
    type.Base<Component>();
    type.Fields<&RangeSensor::range, &RangeSensor::secondsBetweenPulses, &RangeSensor::heedsLightAndNoise,
                &RangeSensor::shunsSafeZones>();
    type.Property<&RangeSensor::detectsPlayer>("detectsPlayer");
}

} // namespace murkwell
