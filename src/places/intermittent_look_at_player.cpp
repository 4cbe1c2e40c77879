/*
 * Eases an object towards a target rotation that is picked anew after random waits. Look() picks
 * it, towards the main camera when that is near and otherwise back to how the object stood at
 * creation, and OnFrame() counts down the wait and turns.
 */
#include "places/intermittent_look_at_player.h"

#include "engine/cameras/camera.h"
#include "engine/math/random.h"
#include "engine/math/rotations.h"
#include "engine/objects/time.h"
#include "engine/objects/transform.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

void IntermittentLookAtPlayer::OnCreated() {
    defaultRotation = targetRotation = transform->Rotation();
    Look();
}

void IntermittentLookAtPlayer::OnFrame() {
    timeUntilLook -= Time::delta;
    if (timeUntilLook <= 0) {
        Look();
        timeUntilLook = Random::Range(timeUntilLookMin, timeUntilLookMax);
    }
    // Each frame covers a share of the turn that is left: a speed of 2 and a delta of 0.02 make 4
    // percent, so it slows towards the end.
    transform->SetRotation(Slerp(transform->Rotation(), targetRotation, speed * Time::delta));
}

void IntermittentLookAtPlayer::Look() {
    const auto watcher = Camera::Main();
    const bool isNear = watcher && glm::distance(watcher->Position(), Position()) < maxDistance;
    // The default rotation is at no angle from itself, so going back passes the limit below.
    const Quaternion wanted = isNear ? LookRotation(watcher->Position() - Position()) : defaultRotation;
    if (AngleBetween(wanted, defaultRotation) <= maxAngle) targetRotation = wanted;
    const auto draw = [](float most) { return Random::Range(-most, most); };
    const Vector3 chance{draw(randomness.x), draw(randomness.y), draw(randomness.z)};
    targetRotation = targetRotation * FromEuler(eulerOffset + chance);
}

void IntermittentLookAtPlayer::Describe(TypeBuilder<IntermittentLookAtPlayer>& type) {
    using Watcher = IntermittentLookAtPlayer;
    type.Base<Component>();
    type.Fields<&Watcher::timeUntilLookMin, &Watcher::timeUntilLookMax, &Watcher::eulerOffset, &Watcher::randomness,
                &Watcher::maxDistance, &Watcher::speed, &Watcher::maxAngle>();
}

} // namespace murkwell
