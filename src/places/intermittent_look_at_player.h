#pragma once

#include "core/prelude.h"
#include "engine/math/vectors.h"
#include "engine/objects/component.h"

namespace murkwell {

// Now and then turns to whoever watches, as far as its neck allows.
class IntermittentLookAtPlayer final : public Component {
public:
    float timeUntilLookMin = 0; // seconds
    float timeUntilLookMax = 0;
    Vector3 eulerOffset{0, 0, 0}; // degrees, added to each look
    Vector3 randomness{0, 0, 0};  // degrees to either side
    float maxDistance = 0;
    float speed = 0;
    float maxAngle = 0; // degrees from how it stands

    void Look();

    static void Describe(TypeBuilder<IntermittentLookAtPlayer>& type);

private:
    void OnCreated() override;
    void OnFrame() override;

    float timeUntilLook = 0;
    Quaternion defaultRotation{1, 0, 0, 0};
    Quaternion targetRotation{1, 0, 0, 0};
};

} // namespace murkwell
