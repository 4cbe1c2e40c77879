#pragma once

#include "core/prelude.h"
#include "engine/math/vectors.h"

namespace murkwell {

// Where a tooltip goes, in screen pixels: the place of its pivot.
struct TooltipPlace {
    Vector2 pivot;
    Vector2 position;
    bool operator==(const TooltipPlace&) const = default;
};

// Beside the cursor, level with its upper edge, as far as it fits there; below or above it when neither side has room.
// Areas are left, bottom, right, top.
TooltipPlace PlaceTooltipBeside(const Vector4& cursor, bool goesRight, const Vector2& size, const Vector4& box);

// Moved into the box, or to the other side of the cursor when the box has no room on the side to which it goes.
TooltipPlace FitTooltip(TooltipPlace place, const Vector4& cursor, bool goesRight, const Vector2& size,
                        const Vector4& box);

} // namespace murkwell
