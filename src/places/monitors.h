#pragma once

#include <limits>

#include "core/prelude.h"
#include "engine/objects/component.h"

namespace murkwell {

// Knows how deep the water is where it stands, from 0 to 1. It looks now and then.
class DepthMonitor final : public Component {
public:
    float depthUpdateFrequencySec = 0; // from one look to the next
    float CurrentDepth = 0;

    void UpdateDepth(); // at once

    static void Describe(TypeBuilder<DepthMonitor>& type);

private:
    void OnFrame() override;

    float timeSinceDepthUpdated = std::numeric_limits<float>::infinity();
};

// Knows how far away the boat is, in metres. It looks now and then.
class PlayerProximityMonitor final : public Component {
public:
    float updateFrequencySec = 0; // from one look to the next
    float CurrentProximity = 0;

    static void Describe(TypeBuilder<PlayerProximityMonitor>& type);

private:
    void OnEnabled() override { Look(); }
    void OnFrame() override;
    void Look();

    float timeSinceProximityUpdated = std::numeric_limits<float>::infinity();
};

} // namespace murkwell
