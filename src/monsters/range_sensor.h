#pragma once

#include "core/prelude.h"
#include "engine/events/event.h"
#include "engine/objects/component.h"

namespace murkwell {

// Feels when the boat comes into its range and leaves it. Switched off and on again, it tells anew what is there.
class RangeSensor final : public Component {
public:
    float range = 0; // metres, on the water's plane
    float secondsBetweenPulses = 0.25f;
    bool heedsLightAndNoise = false; // a boat with lamps, engine or horn is felt from farther away
    bool shunsSafeZones = false;     // a boat in a harbour's calm counts as gone
    Event<> OnDetected;
    Event<> OnLost;

    float RangeNow() const;
    bool DetectsPlayer() const { return detectsPlayer; }

    static void Describe(TypeBuilder<RangeSensor>& type);

private:
    void OnEnabled() override;
    void OnFrame() override;
    bool FeelsPlayer() const;

    bool detectsPlayer = false;
    double timeOfNextPulse = 0;
};

} // namespace murkwell
