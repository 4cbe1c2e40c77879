/*
 * Converts between angles in degrees, directions and quaternions, and measures and limits turns.
 * Angles of Euler form turn about z first, then x, then y, and ToEuler relies on that order to
 * take them apart again. Inputs of acos and asin are held within -1 to 1, since rounding could
 * push them outside and give NaN.
 */
#include "engine/math/rotations.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>
#include <glm/gtc/quaternion.hpp>
#include <glm/trigonometric.hpp>

namespace engine {
namespace {

// Brings an angle to the range from 0 up to but not including 360: -90 becomes 270.
float FullTurn(float degrees) {
    const float turned = std::fmod(degrees, 360.0f);
    const float positive = turned < 0 ? turned + 360 : turned;
    return positive < 360 ? positive : 0; // a tiny negative angle is rounded to a full turn
}

} // namespace

Quaternion FromEuler(const Vector3& degrees) {
    const Vector3 radians = glm::radians(degrees);
    return glm::angleAxis(radians.y, up) * glm::angleAxis(radians.x, right) * glm::angleAxis(radians.z, forward);
}

Vector3 ToEuler(const Quaternion& rotation) {
    const Vector3 aside = rotation * right;
    const Vector3 above = rotation * up;
    const Vector3 ahead = rotation * forward;
    const float x = std::asin(std::clamp(-ahead.y, -1.0f, 1.0f));
    // Looking straight up or down, y and z turn about the same axis.
    const bool isSteep = std::abs(ahead.y) > 0.99999f;
    // When steep, z is set to 0 and y carries the whole turn, read from the side axis because the
    // one ahead has almost no horizontal part left.
    const float y = isSteep ? std::atan2(-aside.z, aside.x) : std::atan2(ahead.x, ahead.z);
    const float z = isSteep ? 0 : std::atan2(aside.y, above.y);
    return {FullTurn(glm::degrees(x)), FullTurn(glm::degrees(y)), FullTurn(glm::degrees(z))};
}

Quaternion LookRotation(const Vector3& direction, const Vector3& worldUp) {
    if (glm::dot(direction, direction) < 1e-10f) return {1, 0, 0, 0};
    const Vector3 ahead = glm::normalize(direction);
    Vector3 aside = glm::cross(worldUp, ahead);
    // With worldUp along the direction the cross product vanishes, so an axis that can't be
    // parallel to it steps in.
    if (glm::dot(aside, aside) < 1e-10f) aside = glm::cross(std::abs(ahead.y) > 0.9f ? forward : up, ahead);
    aside = glm::normalize(aside);
    // The columns are where the x, y and z axes end up; they have to be perpendicular and of
    // length 1.
    return glm::quat_cast(glm::mat3(aside, glm::cross(ahead, aside), ahead));
}

float HeadingOf(const Vector3& direction) { return glm::degrees(std::atan2(direction.x, direction.z)); }

float AngleBetween(const Quaternion& a, const Quaternion& b) {
    // A quaternion and its negative are the same rotation, hence the absolute value.
    const float likeness = std::min(std::abs(glm::dot(a, b)), 1.0f);
    // Turns below about 0.16 degrees count as 0.
    return likeness > 0.999999f ? 0 : glm::degrees(std::acos(likeness)) * 2;
}

float AngleBetween(const Vector3& a, const Vector3& b) {
    const float lengths = std::sqrt(glm::dot(a, a) * glm::dot(b, b));
    if (lengths < 1e-15f) return 0;
    return glm::degrees(std::acos(std::clamp(glm::dot(a, b) / lengths, -1.0f, 1.0f)));
}

float SignedAngle(const Vector3& from, const Vector3& to, const Vector3& axis) {
    const float angle = AngleBetween(from, to);
    return glm::dot(axis, glm::cross(from, to)) < 0 ? -angle : angle;
}

Quaternion Slerp(const Quaternion& from, const Quaternion& to, float fraction) {
    return glm::slerp(from, to, std::clamp(fraction, 0.0f, 1.0f));
}

Quaternion RotateTowards(const Quaternion& from, const Quaternion& to, float mostDegrees) {
    const float angle = AngleBetween(from, to);
    // An angle of 0 can't be divided by, and ends exactly on the target. With 90 degrees to go and
    // 30 allowed, the fraction is a third; Slerp caps it at 1, so the target isn't passed.
    return angle == 0 ? to : Slerp(from, to, mostDegrees / angle);
}

} // namespace engine
