#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/math/vectors.h"
#include "engine/objects/component.h"

namespace murkwell {

class OozePatch;

// Knows where ooze lies on the water.
class OozePatchManager final : public Component {
public:
    bool isOozeNearToPlayer = false;
    float totalOozeCollected = 0; // of a canister

    float SampleOozeAtPosition(const Vector3& /*position*/) const { return 0; } // above 0 there is some
    std::vector<Ref<OozePatch>> GetAllActiveOozePatches() const { return {}; }
    Ref<OozePatch> TryGetOozePatchAtPosition(const Vector3& /*position*/) const { return {}; }
    int GetAreaIndexWithOozePresent() const { return -1; } // -1: none
    int RepopulateRandomAreaWithOoze() { return -1; }
    void NotifyOozeGathered(float /*amount*/) {}
    bool GetIsCurrentlyGatheringOoze() const { return false; }

    static void Describe(TypeBuilder<OozePatchManager>& type);
};

} // namespace murkwell
