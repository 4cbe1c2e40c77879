#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/math/vectors.h"
#include "engine/objects/component.h"

namespace murkwell {

// Ooze that floats on the water around its place.
class OozePatch final : public Component {
public:
    static void Describe(TypeBuilder<OozePatch>& type);
};

// Knows where ooze lies on the water.
class OozePatchManager final : public Component {
public:
    bool isOozeNearToPlayer = false;

    float SampleOozeAtPosition(const Vector3& /*position*/) const { return 0; } // above 0 there is some
    std::vector<Ref<OozePatch>> GetAllActiveOozePatches() const { return {}; }

    static void Describe(TypeBuilder<OozePatchManager>& type);
};

} // namespace murkwell
