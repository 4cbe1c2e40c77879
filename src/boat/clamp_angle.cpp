/*
 * Each fixed step limits the body's pitch and roll to the range on either side of level and leaves
 * its yaw alone.
 */
#include "boat/clamp_angle.h"

#include <algorithm>
#include <cmath>

#include "core/math_util.h"
#include "engine/math/rotations.h"
#include "engine/physics/rigid_body.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

void ClampAngle::OnFixedStep() {
    const Vector3 angles = ToEuler(rigidBody->Rotation());
    // An angle of 350 has to count as -10. Otherwise a range of 20 would clamp it to 20 and tip
    // the body to the other side.
    const float pitch = MathUtil::TransformAngleToNegative180Positive180(angles.x);
    const float roll = MathUtil::TransformAngleToNegative180Positive180(angles.z);
    // A body within the range isn't written to, so physics alone turns it.
    if (std::abs(pitch) <= range && std::abs(roll) <= range) return;
    rigidBody->SetRotation(FromEuler({std::clamp(pitch, -range, range), angles.y, std::clamp(roll, -range, range)}));
}

void ClampAngle::Describe(TypeBuilder<ClampAngle>& type) {
    type.Base<Component>();
    type.Fields<&ClampAngle::rigidBody, &ClampAngle::range>();
}

} // namespace murkwell
