/*
 * Translates distances from a parent's edges into anchors, pivot, size and position. Apply reads
 * the rectangle's present state, works out each axis by itself with Place and writes everything
 * back. Left and bottom are the low edges, so one set of rules serves both axes.
 */
#include "engine/canvas/rect_placement.h"

#include <cmath>

#include "engine/reflection/type_builder.h"

namespace engine {
namespace {

// NaN doesn't equal even itself, so comparing with unsaid would not work.
bool IsSaid(float value) { return !std::isnan(value); }

struct AxisWords {
    float low; // from the parent's left or lower edge
    float high;
    float length;
    float offset;
    float pivot;
};

// A rectangle's members along one axis.
struct AxisState {
    float anchorMin = 0.5f;
    float anchorMax = 0.5f;
    float pivot = 0.5f;
    float position = 0;
    float sizeDelta = 100;
};

AxisState Place(const AxisWords& said, const AxisState& before) {
    const bool isHeld = IsSaid(said.low) || IsSaid(said.high);
    const bool isSilent = !isHeld && !IsSaid(said.length) && !IsSaid(said.offset);
    // A stretched axis keeps a difference to its parent in sizeDelta, which is no use as a length.
    // Once anything is said about it, it starts again from the defaults.
    AxisState now = isSilent || before.anchorMin == before.anchorMax ? before : AxisState();
    if (IsSaid(said.length)) now.sizeDelta = said.length;
    if (IsSaid(said.low) != IsSaid(said.high)) now.pivot = IsSaid(said.low) ? 0 : 1;
    if (IsSaid(said.pivot)) now.pivot = said.pivot;
    if (IsSaid(said.low) && IsSaid(said.high)) {
        // With 20 and 30 said and the pivot at 0.5, sizeDelta is -50 and the position 20 - 25 =
        // -5. A said length or offset has no effect here.
        const float taken = said.low + said.high;
        return {0, 1, now.pivot, said.low - taken * now.pivot, -taken};
    }
    if (IsSaid(said.low)) return {0, 0, now.pivot, said.low + now.sizeDelta * now.pivot, now.sizeDelta};
    // The position is that of the pivot, counted from the high edge: 10 from it with length 40 and
    // pivot 0.5 gives -10 - 20 = -30.
    if (IsSaid(said.high)) return {1, 1, now.pivot, -said.high - now.sizeDelta * (1 - now.pivot), now.sizeDelta};
    if (IsSaid(said.offset)) now.position = said.offset;
    return now;
}

AxisState StateOf(const RectTransform& rectangle, int axis) {
    return {rectangle.AnchorMin()[axis], rectangle.AnchorMax()[axis], rectangle.Pivot()[axis],
            rectangle.AnchoredPosition()[axis], rectangle.SizeDelta()[axis]};
}

} // namespace

void RectPlacement::Apply(RectTransform& rectangle) const {
    const AxisState across = Place({left, right, width, x, pivot.x}, StateOf(rectangle, 0));
    const AxisState upwards = Place({bottom, top, height, y, pivot.y}, StateOf(rectangle, 1));
    rectangle.SetAnchors({across.anchorMin, upwards.anchorMin}, {across.anchorMax, upwards.anchorMax});
    rectangle.SetPivot({across.pivot, upwards.pivot});
    rectangle.SetSizeDelta({across.sizeDelta, upwards.sizeDelta});
    rectangle.SetAnchoredPosition({across.position, upwards.position});
}

void RectPlacement::Describe(TypeBuilder<RectPlacement>& type) {
    type.Fields<&RectPlacement::left, &RectPlacement::right, &RectPlacement::top, &RectPlacement::bottom,
                &RectPlacement::width, &RectPlacement::height, &RectPlacement::x, &RectPlacement::y,
                &RectPlacement::pivot>();
}

} // namespace engine
