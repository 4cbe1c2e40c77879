/*
 * Tests whether the boat is in a round zone and keeps the list of enabled zone colliders that the
 * detectors go through.
 */
#include "boat/zone.h"

#include <glm/geometric.hpp>

#include "boat/player.h"
#include "boat/zone_collider.h"
#include "boat/zone_detector.h"
#include "core/game_manager.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

bool Zone::IsIntersecting(const Vector3& playerPosition, float playerRadius) const {
    // The boat's height is replaced by 0, while the zone's own height still counts in the
    // distance.
    const Vector3 away = Vector3(playerPosition.x, 0, playerPosition.z) - Position();
    return glm::dot(away, away) <= playerRadius * playerRadius + zoneRadius * zoneRadius;
}

void Zone::Describe(TypeBuilder<Zone>& type) {
    type.Base<Component>();
    type.Fields<&Zone::zoneRadius>();
    type.Property<&Zone::IsPlayerEntered>("IsPlayerEntered");
}

void ZoneCollider::OnEnabled() { allZones.emplace_back(this); }
void ZoneCollider::OnDisabled() { std::erase(allZones, Ref<ZoneCollider>(this)); }

void ZoneCollider::Describe(TypeBuilder<ZoneCollider>& type) {
    type.Base<Zone>();
    type.Fields<&ZoneCollider::zone>();
}

// Defined here so that the ZoneDetector template can ask for the position without including the
// player's header.
Vector3 PlayerPosition() { return Game().Player->Position(); }

} // namespace murkwell
