#pragma once

#include "core/prelude.h"
#include "engine/math/vectors.h"
#include "engine/objects/component.h"

namespace murkwell {

// A round part of the sea that knows whether the boat is in it.
class Zone : public Component {
public:
    bool IsPlayerEntered = false;
    float zoneRadius = 0;

    // The height of the boat does not matter.
    virtual bool IsIntersecting(const Vector3& playerPosition, float playerRadius) const;

    static void Describe(TypeBuilder<Zone>& type);
};

} // namespace murkwell
