#pragma once

#include "core/prelude.h"
#include "engine/math/vectors.h"

namespace murkwell {

// Where a tooltip goes, in screen pixels: the place of its pivot, which is one of its upper corners.
struct TooltipPlace {
    Vector2 pivot;
    Vector2 position;
    bool operator==(const TooltipPlace&) const = default;
};

// Beside the cursor, level with its upper edge. On the other side when there is no room in the box, and moved up or
// down into it. Areas are left, bottom, right, top.
TooltipPlace PlaceTooltipBeside(const Vector4& cursor, bool goesRight, const Vector2& size, const Vector4& box);

} // namespace murkwell
