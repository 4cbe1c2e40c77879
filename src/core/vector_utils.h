#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/math/vectors.h"
#include "engine/objects/trackable.h"

namespace engine {
class Transform;
}

namespace murkwell {

struct VectorUtils {
    // The first of the nearest, -1 when there are none.
    static int GetClosestIndex(const Transform& origin, const std::vector<Ref<Transform>>& objects);
    static Vector3 RotatePointAroundPivot(const Vector3& point, const Vector3& pivot, const Vector3& degrees);
};

} // namespace murkwell
