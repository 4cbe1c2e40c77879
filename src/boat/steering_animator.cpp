/*
 * Animates rudders and propellers from the same move action that the controller uses. Each frame
 * the input is read, or taken as zero while the player isn't steering, and the parts ease towards
 * it.
 */
#include "boat/steering_animator.h"

#include "boat/player.h"
#include "boat/player_controller.h"
#include "core/game_manager.h"
#include "engine/math/approach.h"
#include "engine/math/rotations.h"
#include "engine/objects/time.h"
#include "engine/objects/transform.h"
#include "engine/reflection/type_builder.h"
#include "input/murkwell_player_action.h"

namespace murkwell {

void SteeringAnimator::OnEnabled() { controller = Game().Player->Controller; }

void SteeringAnimator::OnFrame() {
    // Fetched on a frame and not on enabling; while it is still null, the next frame tries again.
    if (!moveAction) {
        moveAction = controller->moveAction;
        return;
    }
    const bool isSteered = controller->IsMovementAllowed && !controller->autoMoveTarget;
    Vector2 input = isSteered ? moveAction->Value() : Vector2(0);
    lerpedMoveValY = Approach(lerpedMoveValY, input.y, 4 * Time::delta);
    // Going astern swaps the side: with 50 degrees, an input of 0.5 gives -25 ahead and 25 astern.
    if (input.y < 0) input.x = -input.x;

    const Quaternion turned = FromEuler({0, -rudderMaxTurnDegrees * input.x, 0});
    for (const auto& rudder : rudders) {
        rudder->SetLocalRotation(Slerp(rudder->LocalRotation(), turned, 10 * Time::delta));
    }
    // A step for this frame, added to the current rotation: 50 degrees a second at half thrust
    // turn 0.5 degrees in 0.02 seconds.
    const Quaternion turn = FromEuler(propellorMaxTurnSpeed * (lerpedMoveValY * Time::delta));
    for (const auto& propeller : propellers) propeller->SetLocalRotation(propeller->LocalRotation() * turn);
}

void SteeringAnimator::Describe(TypeBuilder<SteeringAnimator>& type) {
    type.Base<Component>();
    type.Fields<&SteeringAnimator::rudders, &SteeringAnimator::propellers, &SteeringAnimator::rudderMaxTurnDegrees,
                &SteeringAnimator::propellorMaxTurnSpeed>();
}

} // namespace murkwell
