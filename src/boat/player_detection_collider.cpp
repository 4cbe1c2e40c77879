/*
 * Sets the radius of a sphere collider each frame from a base and three additions for light,
 * foghorn and speed. Ability events only flip flags; the frame step then eases each addition
 * towards its goal, so a toggle widens or narrows the sphere gradually.
 */
#include "boat/player_detection_collider.h"

#include <glm/geometric.hpp>

#include "abilities/ability_data.h"
#include "boat/player.h"
#include "boat/player_controller.h"
#include "core/game_events.h"
#include "core/managers.h"
#include "engine/math/approach.h"
#include "engine/objects/time.h"
#include "engine/physics/collider.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

void PlayerDetectionCollider::OnEnabled() {
    Listen(Events().OnPlayerAbilityToggled, &PlayerDetectionCollider::OnPlayerAbilityToggled);
}
void PlayerDetectionCollider::OnPlayerAbilityToggled(Asset<AbilityData> ability, bool active) {
    // Toggles of other abilities match neither and leave both flags alone.
    if (ability == lightAbilityData) isLightOn = active;
    if (ability == foghornAbilityData) isFoghornOn = active;
}

void PlayerDetectionCollider::OnFrame() {
    // The length takes in vertical motion too, so bobbing counts as speed.
    const float speed = glm::length(playerRef->Controller->Velocity());
    // At a speed of 6, with limits of 2 and 10, half of addedRadiusForMovement is the goal.
    const float movement = addedRadiusForMovement * FractionOf(speed, movementSpeedMin, movementSpeedMax);
    currentLightModifier =
        Approach(currentLightModifier, isLightOn ? addedRadiusForLight : 0, Time::delta * lerpSpeedLight);
    currentFoghornModifier =
        Approach(currentFoghornModifier, isFoghornOn ? addedRadiusForFoghorn : 0, Time::delta * lerpSpeedFoghorn);
    currentMovementModifier = Approach(currentMovementModifier, movement, Time::delta * lerpSpeedMovement);
    // The additions are eased apart and summed: a base of 10 with 5 for light and 8 for the
    // foghorn, both fully on and the boat still, gives 23.
    sphereCollider->radius = baseRadius + currentLightModifier + currentFoghornModifier + currentMovementModifier;
}

void PlayerDetectionCollider::Describe(TypeBuilder<PlayerDetectionCollider>& type) {
    type.Base<Component>();
    type.Fields<&PlayerDetectionCollider::playerRef, &PlayerDetectionCollider::sphereCollider,
                &PlayerDetectionCollider::lightAbilityData, &PlayerDetectionCollider::foghornAbilityData,
                &PlayerDetectionCollider::baseRadius, &PlayerDetectionCollider::addedRadiusForLight,
                &PlayerDetectionCollider::addedRadiusForFoghorn, &PlayerDetectionCollider::addedRadiusForMovement,
                &PlayerDetectionCollider::lerpSpeedLight, &PlayerDetectionCollider::lerpSpeedFoghorn,
                &PlayerDetectionCollider::lerpSpeedMovement, &PlayerDetectionCollider::movementSpeedMin,
                &PlayerDetectionCollider::movementSpeedMax>();
}

} // namespace murkwell
