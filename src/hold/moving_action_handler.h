#pragma once

#include "hold/base_grid_mode_action_handler.h"

namespace murkwell {

// Base of the modes in which the player picks up, turns and places items.
class MovingActionHandler : public BaseGridModeActionHandler {
protected:
    explicit MovingActionHandler(GridMode mode);

    void OnPickUpPressed() { OnPickUpPressedCallback.Raise(); }
    void OnPlacePressed() { OnPlacePressedCallback.Raise(); }
    void OfferRotation(Ref<GridObject> hovered); // before it is picked up, which touch allows

    const Shared<MurkwellPlayerActionAxis> rotateAction;

private:
    void OnInputChanged();
    void OnRotatePressed();

    Ref<GridObject> hoveredObject;
};

} // namespace murkwell
