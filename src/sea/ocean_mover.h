#pragma once

#include "core/prelude.h"
#include "engine/math/vectors.h"
#include "engine/objects/component.h"

namespace murkwell {

// Takes what belongs to the sea along with the boat, in large steps.
class OceanMover final : public Component {
public:
    float distanceBetweenUpdates = 128; // metres
    bool followCameraOverride = false;

    static float RoundTo(float value, float multipleOf);

    static void Describe(TypeBuilder<OceanMover>& type);

private:
    void OnFrame() override;

    Vector3 playerPositionLast{0, 0, 0};
};

} // namespace murkwell
