/*
 * Sums what the zones now held add to sanity at the detector's position, for PlayerSanity to use.
 * The flag for ignoring the timescale is worked out only when the set of zones changes, so
 * switching it on a zone already held shows later.
 */
#include "dangers/sanity_modifier_detector.h"

#include "engine/reflection/type_builder.h"

namespace murkwell {

float SanityModifierDetector::GetTotalModifierValue() const {
    float total = 0;
    for (const auto& [id, zone] : currentZones) {
        // An entry whose zone reference is empty adds nothing.
        if (zone) total += zone->GetModifierValueForPoint(Position());
    }
    return total;
}

bool SanityModifierDetector::DoAnyModifiersIgnoreTimescale() const {
    for (const auto& [id, zone] : currentZones) {
        if (zone && zone->ignoreTimescale) return true;
    }
    return false;
}

void SanityModifierDetector::Describe(TypeBuilder<SanityModifierDetector>& type) {
    type.Base<Component>();
    type.Fields<&SanityModifierDetector::zoneDetectorRadius, &SanityModifierDetector::timeBetweenZoneUpdates>();
}

} // namespace murkwell
