#pragma once

#include <string>

#include "core/prelude.h"
#include "engine/math/vectors.h"
#include "engine/objects/component.h"
#include "engine/objects/shared.h"

namespace murkwell {

class MurkwellPlayerActionTwoAxis;
class PlayerCamera;

// Turns the cameras as the player wants, unless a window is open or the camera moves by itself.
class FreeLookInputProvider final : public Component {
public:
    Ref<PlayerCamera> playerCamera;
    bool Freelook = false;

    float GetAxisCustom(const std::string& axisName) const;

    static void Describe(TypeBuilder<FreeLookInputProvider>& type);

private:
    void OnEnabled() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnGameWindowToggled();
    Vector2 Wanted() const;

    bool canMoveCamera = false;
    Shared<MurkwellPlayerActionTwoAxis> cameraMoveAction;
    Shared<MurkwellPlayerActionTwoAxis> photoCameraMoveAction;
};

} // namespace murkwell
