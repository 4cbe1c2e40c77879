/*
 * Geometry over positions in the world: a linear search for the nearest transform and a turn
 * around a point.
 */
#include "core/vector_utils.h"

#include <limits>

#include "engine/math/rotations.h"
#include "engine/objects/transform.h"

namespace murkwell {

int VectorUtils::GetClosestIndex(const Transform& origin, const std::vector<Ref<Transform>>& objects) {
    int closest = -1;
    // Starting at infinity lets the first finite distance win; the strict comparison below then
    // keeps the earlier of two equals.
    float least = std::numeric_limits<float>::infinity();
    for (int index = 0; const auto& object : objects) {
        const float distance = glm::distance(origin.Position(), object->Position());
        if (distance < least) {
            least = distance;
            closest = index;
        }
        ++index;
    }
    return closest;
}

Vector3 VectorUtils::RotatePointAroundPivot(const Vector3& point, const Vector3& pivot, const Vector3& degrees) {
    // Moves the pivot to the origin, turns, and moves back: (2, 0, 0) turned 180 degrees about y
    // around (1, 0, 0) lands on (0, 0, 0).
    return pivot + FromEuler(degrees) * (point - pivot);
}

} // namespace murkwell
