/*
 * Works out where a tooltip goes from plain rectangles, without touching the scene.
 * PlaceTooltipBeside picks a pivot and position, and FitTooltip corrects the sideways choice
 * against the box. Heights grow upwards, so a pivot y of 1 is the upper edge.
 */
#include "ui/tooltips/tooltip_placement.h"

#include <algorithm>

namespace murkwell {

TooltipPlace PlaceTooltipBeside(const Vector4& cursor, bool goesRight, const Vector2& size, const Vector4& box) {
    const bool fitsBeside = cursor.x - size.x >= box.x || cursor.z + size.x <= box.z;
    const bool fitsBelow = cursor.y - size.y >= box.y;
    const bool fitsAbove = cursor.w + size.y <= box.w;
    // The width test also keeps std::clamp valid, as its lower bound must not exceed the upper
    // one. Below is preferred to above.
    if (!fitsBeside && size.x <= box.z - box.x && (fitsBelow || fitsAbove)) {
        return {{0, 1}, {std::clamp(cursor.x, box.x, box.z - size.x), fitsBelow ? cursor.y : cursor.w + size.y}};
    }
    const TooltipPlace beside{{goesRight ? 0 : 1, 1}, {goesRight ? cursor.z : cursor.x, cursor.w}};
    return FitTooltip(beside, cursor, goesRight, size, box);
}

TooltipPlace FitTooltip(TooltipPlace place, const Vector4& cursor, bool goesRight, const Vector2& size,
                        const Vector4& box) {
    const Vector2 lowerLeft = place.position - place.pivot * size;
    const Vector2 upperRight = lowerLeft + size;
    if (upperRight.x > box.z) {
        // Going right, it flips to the cursor's left edge. Going left, it only shifts: an edge at
        // 110 in a box ending at 100 moves by 10.
        if (goesRight) {
            place.pivot.x = 1;
            place.position.x = cursor.x;
        } else {
            place.position.x -= upperRight.x - box.z;
        }
    } else if (lowerLeft.x < box.x) {
        if (goesRight) {
            place.position.x += box.x - lowerLeft.x;
        } else {
            place.pivot.x = 0;
            place.position.x = cursor.z;
        }
    }
    if (upperRight.y > box.w)
        place.position.y -= upperRight.y - box.w;
    else if (lowerLeft.y < box.y)
        place.position.y += box.y - lowerLeft.y;
    return place;
}

} // namespace murkwell
