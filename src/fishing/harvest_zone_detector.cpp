/*
 * Turns the zones that the detector is in into a list of item ids, narrowed by time of day, the
 * caller's filter and depth. GetHarvestZonesForPoint does not depend on those current zones: it
 * tests the enabled ones against a given point.
 */
#include "fishing/harvest_zone_detector.h"

#include <algorithm>

#include "core/game_config_data.h"
#include "core/managers.h"
#include "engine/reflection/type_builder.h"
#include "items/item_data.h"

namespace murkwell {

const std::vector<std::string>& HarvestZoneDetector::GetHarvestableItemIds(const Filter& filter, float currentDepth,
                                                                           bool isDay) {
    const GameConfigData& config = Config();
    _harvestableItemIds.clear();
    for (const auto& [id, zone] : currentZones) {
        // A zone with both flags counts at all hours, one with neither never does. The reference
        // may be null if the zone has gone.
        if (!zone || !(isDay ? zone->day : zone->night)) continue;
        for (const auto& item : zone->harvestableItems) {
            if ((filter && !filter(*item)) || !item->CanCatchByDepth(currentDepth, config)) continue;
            // Zones can share an item; its id is listed once, at the place where it first turned
            // up.
            if (std::ranges::count(_harvestableItemIds, item->id) == 0) _harvestableItemIds.push_back(item->id);
        }
    }
    return _harvestableItemIds;
}

std::vector<Ref<HarvestZone>> HarvestZoneDetector::GetHarvestZonesForPoint(const Vector3& point) const {
    std::vector<Ref<HarvestZone>> zones;
    std::ranges::copy_if(GetAllZones(), std::back_inserter(zones),
                         [&point](const auto& zone) { return zone->IsIntersecting(point, 0); });
    return zones;
}

void HarvestZoneDetector::Describe(TypeBuilder<HarvestZoneDetector>& type) {
    type.Base<Component>();
    type.Fields<&HarvestZoneDetector::zoneDetectorRadius, &HarvestZoneDetector::timeBetweenZoneUpdates>();
}

} // namespace murkwell
