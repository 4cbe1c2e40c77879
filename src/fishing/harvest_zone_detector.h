#pragma once

#include <functional>
#include <string>

#include "boat/zone_detector.h"
#include "fishing/harvest_zone.h"

namespace murkwell {

// Knows what can be caught where the boat is.
class HarvestZoneDetector final : public ZoneDetector<HarvestZone> {
public:
    using Filter = std::function<bool(const HarvestableItemData&)>;

    void OnCurrentZonesChanged() override {}
    const std::vector<Ref<HarvestZone>>& GetAllZones() const override { return HarvestZone::allZones; }

    // Without a filter, all kinds. The list is the same each time, and good until the next call.
    const std::vector<std::string>& GetHarvestableItemIds(const Filter& filter, float currentDepth, bool isDay);
    std::vector<Ref<HarvestZone>> GetHarvestZonesForPoint(const Vector3& point) const;

    static void Describe(TypeBuilder<HarvestZoneDetector>& type);

private:
    std::vector<std::string> _harvestableItemIds;
};

} // namespace murkwell
