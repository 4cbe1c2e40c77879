/*
 * Turns objects about z alone, keeping their x and y angles, and picks a target's colour by
 * whether it is a trophy's.
 */
#include "fishing/minigames/looks.h"

#include "engine/objects/transform.h"
#include "texts/language_manager.h"

namespace murkwell {

void TurnTo(Transform& transform, float degrees) {
    Vector3 angles = transform.LocalEulerAngles();
    angles.z = degrees;
    transform.SetLocalEulerAngles(angles);
}

Colour ColourOfTarget(bool isTrophy) {
    return ColourOf(isTrophy ? MurkwellColorTypeEnum::VALUABLE : MurkwellColorTypeEnum::POSITIVE);
}

} // namespace murkwell
