/*
 * Answers region queries from currentZones, which the base class refreshes at intervals, so an
 * answer can lag behind the boat by up to one interval. Where regions overlap, the first match
 * wins.
 */
#include "boat/player_zone_detector.h"

#include "engine/reflection/type_builder.h"

namespace murkwell {

ZoneEnum PlayerZoneDetector::GetCurrentZone() const {
    for (const auto& [id, zone] : currentZones) {
        if (zone) return zone->zone;
    }
    return ZoneEnum::OPEN_OCEAN;
}

ZoneEnum PlayerZoneDetector::GetZoneForPoint(const Vector3& point) const {
    for (const auto& [id, zone] : currentZones) {
        // Radius 0 tests the bare point, without the detector's own radius.
        if (zone && zone->IsIntersecting(point, 0)) return zone->zone;
    }
    return ZoneEnum::OPEN_OCEAN;
}

void PlayerZoneDetector::Describe(TypeBuilder<PlayerZoneDetector>& type) {
    type.Base<Component>();
    type.Fields<&PlayerZoneDetector::zoneDetectorRadius, &PlayerZoneDetector::timeBetweenZoneUpdates>();
    type.Property<&PlayerZoneDetector::GetCurrentZone>("GetCurrentZone");
}

} // namespace murkwell
