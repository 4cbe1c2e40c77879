#pragma once

#include <limits>

#include "engine/canvas/rect_transform.h"

namespace engine {

// How content says where a rectangle lies in its parent:
//     {"left": 20, "right": 20, "top": 10, "height": 40}
// left, right, top and bottom are distances from the parent's edges. Along an axis without them it lies in the middle,
// moved by x or y. Of what nothing is said stays as the template has it; without one, the rectangle fills its parent.
// The pivot is at the edge that holds the rectangle, or else in its middle.
struct RectPlacement {
    static constexpr float unsaid = std::numeric_limits<float>::quiet_NaN();
    float left = unsaid, right = unsaid, top = unsaid, bottom = unsaid;
    float width = unsaid, height = unsaid;
    float x = unsaid, y = unsaid;
    Vector2 pivot{unsaid, unsaid};

    void Apply(RectTransform& rectangle) const;

    static void Describe(TypeBuilder<RectPlacement>& type);
};

} // namespace engine
