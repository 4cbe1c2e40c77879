#pragma once

#include "core/prelude.h"
#include "engine/math/vectors.h"
#include "engine/objects/component.h"

namespace murkwell {

// Drifts aside where the boat's hull would go through it, and back as the boat leaves.
class GivesWayToBoat final : public Component {
public:
    float hullLength = 0; // metres, with what floats there
    float hullWidth = 0;

    static void Describe(TypeBuilder<GivesWayToBoat>& type);

private:
    void OnFirstFrame() override;
    void OnFrame() override;
    float HalfWidthAt(float ahead) const; // of the hull, so far before its middle

    Vector3 home{0, 0, 0};
};

} // namespace murkwell
