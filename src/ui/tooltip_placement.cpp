/*
 * Picks the side of the cursor first, then corrects the height, so a change of side keeps the
 * upper edge level with the cursor's.
 */
#include "ui/tooltip_placement.h"

#include <algorithm>

namespace murkwell {

TooltipPlace PlaceTooltipBeside(const Vector4& cursor, bool goesRight, const Vector2& size, const Vector4& box) {
    const auto [boxLeft, boxBottom, boxRight, boxTop] = std::array{box.x, box.y, box.z, box.w};
    const TooltipPlace onTheRight{{0, 1}, {cursor.z, cursor.w}}, onTheLeft{{1, 1}, {cursor.x, cursor.w}};
    TooltipPlace place = goesRight ? onTheRight : onTheLeft;
    const float left = goesRight ? cursor.z : cursor.x - size.x;
    // With a cursor from x 900 to 950, a width of 200 and a box that ends at 1000, the right side
    // would reach 1150, so the tooltip goes left and covers 700 to 900.
    if (left + size.x > boxRight) {
        if (goesRight)
            place = onTheLeft;
        else
            place.position.x = boxRight;
    } else if (left < boxLeft) {
        if (goesRight)
            place.position.x = boxLeft;
        else
            place = onTheRight;
    }
    const float top = place.position.y;
    if (top > boxTop)
        place.position.y = boxTop;
    else if (top - size.y < boxBottom)
        place.position.y = boxBottom + size.y;
    return place;
}

} // namespace murkwell
