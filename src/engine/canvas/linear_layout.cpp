/*
 * Lays children out in a line along one axis and side by side with the padding across it. Measure
 * folds the children's wishes into one for the group, summing along the line and taking the
 * largest across it. Arrange then shares the real length out by the same wishes, so WishOf has to
 * give both the same answer. PutInSlot has the last word on each child's length and place.
 */
#include "engine/canvas/linear_layout.h"

#include <algorithm>

#include "engine/canvas/layouts.h"
#include "engine/reflection/type_builder.h"

namespace engine {

void LinearLayout::SetExpands(bool width, bool height) {
    expandsWidth = width;
    expandsHeight = height;
    MarkChanged();
}

// A negative preferred length means none was stated. The child then counts with its present
// length, or with its minimum if it is going to grow anyway.
LayoutWish LinearLayout::WishOf(const RectTransform& child, Axis axis) const {
    LayoutWish wish = Controls(axis) ? Layouts::WishOf(child, axis) : LayoutWish();
    if (wish.preferred < 0) {
        const bool growsAnyway = Controls(axis) && (Expands(axis) || wish.flexible > 0);
        wish.preferred = growsAnyway ? wish.min : LengthAlong(child, axis);
    }
    if (!Controls(axis)) wish.min = wish.preferred;
    if (Expands(axis)) wish.flexible = std::max(wish.flexible, 1.0f);
    return wish;
}

LayoutWish LinearLayout::Measure(Axis axis) {
    LayoutWish all{0, 0, 0};
    for (const RectTransform* child : children) {
        const LayoutWish wish = WishOf(*child, axis);
        if (axis == along) {
            all = {all.min + wish.min, all.preferred + wish.preferred, all.flexible + wish.flexible};
        } else {
            all = {std::max(all.min, wish.min), std::max(all.preferred, wish.preferred),
                   std::max(all.flexible, wish.flexible)};
        }
    }
    // Three children have two gaps. An empty group must be left out, or it would count one gap
    // less than none.
    const float gaps = axis == along && !children.empty() ? SpacingAlong(axis) * (children.size() - 1) : 0;
    all.min += PaddingAlong(axis) + gaps;
    all.preferred += PaddingAlong(axis) + gaps;
    return all;
}

void LinearLayout::Arrange(Axis axis) {
    if (axis == along) {
        ArrangeAlong();
    } else {
        ArrangeAcross(axis);
    }
}

void LinearLayout::ArrangeAlong() {
    const LayoutWish all = Measure(along);
    const float room = LengthAlong(Rectangle(), along);
    // How far slots get from minimum to preferred length: with 100 and 200 in total and room for
    // 150 it is 0.5. Equal totals would divide by zero, so they count as fully grown.
    const float grown =
        all.preferred > all.min ? std::clamp((room - all.min) / (all.preferred - all.min), 0.0f, 1.0f) : 1;
    const float spare = std::max(room - all.preferred, 0.0f);
    const float spareEach = all.flexible > 0 ? spare / all.flexible : 0;
    // Flexible children use up the spare room. Only without them is there some left to align the
    // whole line with.
    float start = PaddingBefore(along) + (all.flexible > 0 ? 0 : spare * RoomBefore(along));
    for (RectTransform* child : children) {
        const LayoutWish wish = WishOf(*child, along);
        const float slot = wish.min + (wish.preferred - wish.min) * grown + wish.flexible * spareEach;
        PutInSlot(*child, along, start, slot, slot);
        start += slot + SpacingAlong(along);
    }
}

void LinearLayout::ArrangeAcross(Axis axis) {
    const float room = LengthAlong(Rectangle(), axis) - PaddingAlong(axis);
    for (RectTransform* child : children) {
        const LayoutWish wish = WishOf(*child, axis);
        // A child shrinks to the room but not below its minimum: preferred 80, minimum 50 and room
        // 30 give 50, which sticks out.
        const float length = wish.flexible > 0 ? room : std::min(wish.preferred, std::max(room, wish.min));
        PutInSlot(*child, axis, PaddingBefore(axis), room, length);
    }
}

// What it doesn't control keeps its length.
void LinearLayout::PutInSlot(RectTransform& child, Axis axis, float start, float slot, float length) const {
    if (!Controls(axis)) length = LengthAlong(child, axis);
    Put(child, axis, start + (slot - length) * RoomBefore(axis), length);
}

void LinearLayout::Describe(TypeBuilder<LinearLayout>& type) {
    type.Base<LayoutGroup>();
    type.Fields<&LinearLayout::controlsWidth, &LinearLayout::controlsHeight, &LinearLayout::expandsWidth,
                &LinearLayout::expandsHeight>();
}

void HorizontalLayout::Describe(TypeBuilder<HorizontalLayout>& type) { type.Base<LinearLayout>(); }
void VerticalLayout::Describe(TypeBuilder<VerticalLayout>& type) { type.Base<LinearLayout>(); }

} // namespace engine
