#pragma once

#include "engine/math/vectors.h"

namespace engine {

// Turns about x, y and z in degrees: z is applied first, then x, then y.
Quaternion FromEuler(const Vector3& degrees);
Vector3 ToEuler(const Quaternion& rotation); // each from 0 to 360
// The rotation whose forward points there. The identity for a zero direction.
Quaternion LookRotation(const Vector3& direction, const Vector3& worldUp = up);
float HeadingOf(const Vector3& direction); // degrees about the upright axis, from -180 to 180; 0 is forward
float AngleBetween(const Quaternion& a, const Quaternion& b);
float AngleBetween(const Vector3& a, const Vector3& b); // 0 when a vector is near zero
float SignedAngle(const Vector3& from, const Vector3& to, const Vector3& axis);
Quaternion RotateTowards(const Quaternion& from, const Quaternion& to, float mostDegrees);
Quaternion Slerp(const Quaternion& from, const Quaternion& to, float fraction); // the fraction is clamped

} // namespace engine
