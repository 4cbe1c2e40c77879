#pragma once

#include <span>

#include "engine/math/vectors.h"

namespace engine {

// A point of the smooth line through some points: at 1.5 it is halfway between the second and the third. A closed line
// leads from the last back to the first.
Vector3 OnSpline(std::span<const Vector3> points, float at, bool isClosed = false);

} // namespace engine
