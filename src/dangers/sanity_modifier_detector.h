#pragma once

#include "boat/zone_detector.h"
#include "dangers/sanity_modifier.h"

namespace murkwell {

// Adds up what the places around the boat do to the player's sanity.
class SanityModifierDetector final : public ZoneDetector<SanityModifier> {
public:
    bool IgnoreTimescale = false; // one of them does

    float GetTotalModifierValue() const;
    bool DoAnyModifiersIgnoreTimescale() const;

    void OnCurrentZonesChanged() override { IgnoreTimescale = DoAnyModifiersIgnoreTimescale(); }
    const std::vector<Ref<SanityModifier>>& GetAllZones() const override { return SanityModifier::allZones; }

    static void Describe(TypeBuilder<SanityModifierDetector>& type);
};

} // namespace murkwell
