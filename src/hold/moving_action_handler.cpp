/*
 * Offers the rotate action and passes its presses on through OnRotatePressedCallback.
 * OfferRotation lists the action for an item that has not been picked up yet and remembers it, so
 * that with touch it can be lifted before it is turned.
 */
#include "hold/moving_action_handler.h"

#include "core/managers.h"
#include "hold/grid_manager.h"
#include "hold/grid_object.h"
#include "input/murkwell_input_manager.h"
#include "input/on_screen_control_manager.h"

namespace murkwell {

MovingActionHandler::MovingActionHandler(GridMode mode)
    : BaseGridModeActionHandler(mode),
      rotateAction(MakeAction<MurkwellPlayerActionAxis>({.showInTooltip = true, .priority = 2}, "prompt.rotate",
                                                        Controls().RotateItem)) {
    rotateAction->OnPressComplete.Add(this, &MovingActionHandler::OnRotatePressed);
    Listen(Input().OnInputChanged, &MovingActionHandler::OnInputChanged);
}

void MovingActionHandler::OfferRotation(Ref<GridObject> hovered) {
    List({rotateAction});
    hoveredObject = hovered;
}

// Others turn only what they hold.
void MovingActionHandler::OnInputChanged() {
    if (!Input().IsUsingTouchInput() && !Grids().IsCurrentlyHoldingObject()) Unlist({rotateAction});
}

// With touch, one tap picks the item up and turns it.
void MovingActionHandler::OnRotatePressed() {
    const bool isHolding = Grids().IsCurrentlyHoldingObject();
    // The pick-up has to be raised before the turn, because GridManager::OnRotatePressed does
    // nothing with an empty hand.
    if (OnScreenControlManager::IsInUse() && hoveredObject && !isHolding) OnPickUpPressed();
    OnRotatePressedCallback.Raise(rotateAction->Value());
}

} // namespace murkwell
