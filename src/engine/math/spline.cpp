/*
 * Evaluates a Catmull-Rom curve: the stretch between two points is a cubic that also uses one
 * neighbour on either side, so the line passes through its points.
 */
#include "engine/math/spline.h"

#include <algorithm>
#include <cmath>

namespace engine {

Vector3 OnSpline(std::span<const Vector3> points, float at, bool isClosed) {
    const int count = static_cast<int>(points.size());
    if (count < 2) return count == 0 ? Vector3(0) : points[0];
    const auto point = [&](int index) {
        // Closed lines wrap, also below zero: with 4 points, index -1 gives 3. Open ones repeat
        // their end points as the missing neighbours.
        return points[isClosed ? (index % count + count) % count : std::clamp(index, 0, count - 1)];
    };
    // At the last point of an open line this stays on the last stretch, with t at 1.
    const int first = isClosed ? static_cast<int>(std::floor(at)) : std::clamp(static_cast<int>(at), 0, count - 2);
    const float t = isClosed ? at - static_cast<float>(first) : std::clamp(at - static_cast<float>(first), 0.0f, 1.0f);
    const Vector3 before = point(first - 1), from = point(first), to = point(first + 1), after = point(first + 2);
    const Vector3 bend = before * 2.0f - from * 5.0f + to * 4.0f - after;
    const Vector3 twist = from * 3.0f - before - to * 3.0f + after;
    return from + ((to - before) * t + bend * (t * t) + twist * (t * t * t)) * 0.5f;
}

} // namespace engine
