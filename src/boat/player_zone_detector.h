#pragma once

#include "boat/zone_collider.h"
#include "boat/zone_detector.h"

namespace murkwell {

// Knows which region the boat is in.
class PlayerZoneDetector final : public ZoneDetector<ZoneCollider> {
public:
    ZoneEnum GetCurrentZone() const;
    // Only regions that the boat is in count; anywhere else is open ocean.
    ZoneEnum GetZoneForPoint(const Vector3& point) const;

    void OnCurrentZonesChanged() override {}
    const std::vector<Ref<ZoneCollider>>& GetAllZones() const override { return ZoneCollider::allZones; }

    static void Describe(TypeBuilder<PlayerZoneDetector>& type);
};

} // namespace murkwell
