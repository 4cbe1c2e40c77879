#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/math/vectors.h"
#include "engine/objects/component.h"
#include "engine/objects/shared.h"

namespace murkwell {

class MurkwellPlayerActionTwoAxis;
class PlayerController;

// Turns rudders and propellers as the player steers.
class SteeringAnimator final : public Component {
public:
    std::vector<Ref<Transform>> rudders;
    std::vector<Ref<Transform>> propellers;
    float rudderMaxTurnDegrees = 50;
    Vector3 propellorMaxTurnSpeed{0, 0, 50}; // degrees a second at full thrust

    static void Describe(TypeBuilder<SteeringAnimator>& type);

private:
    void OnEnabled() override;
    void OnFrame() override;

    Shared<MurkwellPlayerActionTwoAxis> moveAction;
    Ref<PlayerController> controller;
    float lerpedMoveValY = 0;
};

} // namespace murkwell
