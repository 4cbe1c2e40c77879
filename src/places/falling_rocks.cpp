/*
 * Shows a warning and lets rocks fall, each after a delay given by the caller. The two run as
 * separate routines that do not wait for each other, so the delays alone decide their order.
 * Either can be triggered again, since it resets its object first.
 */
#include "places/falling_rocks.h"

#include "engine/async/waits.h"
#include "engine/cameras/impulse.h"
#include "engine/objects/scene_object.h"
#include "engine/physics/rigid_body.h"
#include "engine/reflection/type_builder.h"
#include "sound/vibration_manager.h"

namespace murkwell {

void FallingRocks::TriggerWarningDelayed(float delaySec) {
    StartRoutine(After(delaySec, &FallingRocks::TriggerWarning));
}
void FallingRocks::TriggerRockfallDelayed(float delaySec) {
    StartRoutine(After(delaySec, &FallingRocks::TriggerRockfall));
}

Routine FallingRocks::After(float seconds, void (FallingRocks::*trigger)()) {
    co_await Seconds(seconds);
    (this->*trigger)();
}

void FallingRocks::TriggerWarning() {
    // Switching on an object that is still on from an earlier warning would change nothing, so it
    // goes off first.
    warning->SetActive(false);
    warning->SetActive(true);
    warningImpulseSource->Fire();
}

void FallingRocks::TriggerRockfall() {
    rockfallImpulseSource->Fire();
    // Off while the body is put back, so that it starts its fall from the initial place and not
    // from where it last came to rest.
    rockFall->SetActive(false);
    rockfallCollider->transform->SetLocalPosition({0, 0, 0});
    // No rotation, written with w first.
    rockfallCollider->transform->SetLocalRotation({1, 0, 0, 0});
    rockFall->SetActive(true); // bodies begin at rest
    Shake(rockFallVibration);
}

void FallingRocks::Describe(TypeBuilder<FallingRocks>& type) {
    type.Base<Component>();
    type.Fields<&FallingRocks::rockFall, &FallingRocks::rockfallCollider, &FallingRocks::warning,
                &FallingRocks::associatedHole, &FallingRocks::island, &FallingRocks::warningImpulseSource,
                &FallingRocks::rockfallImpulseSource, &FallingRocks::rockFallVibration>();
}

} // namespace murkwell
