#pragma once

#include "core/prelude.h"
#include "engine/math/vectors.h"
#include "engine/objects/component.h"

namespace murkwell {

// Knows where ooze lies on the water.
class OozePatchManager final : public Component {
public:
    bool isOozeNearToPlayer = false;

    float SampleOozeAtPosition(const Vector3& /*position*/) const { return 0; } // above 0 there is some

    static void Describe(TypeBuilder<OozePatchManager>& type);
};

} // namespace murkwell
