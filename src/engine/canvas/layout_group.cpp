/*
 * Keeps the settings that arrangers share and gives them the means to place children. An enabled
 * group enters itself in its rectangle's neighbours, where Layouts finds it. Layouts then has it
 * collect its children and calls Measure and Arrange for each axis; Arrange places children
 * through Put. The setters move nothing themselves but only mark the group for a later layout.
 */
#include "engine/canvas/layout_group.h"

#include "engine/canvas/layout_element.h"
#include "engine/canvas/layouts.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"

namespace engine {

EnumTable Describe(Alignment) {
    return EnumTable::Of<Alignment::UPPER_LEFT, Alignment::UPPER_CENTRE, Alignment::UPPER_RIGHT, Alignment::MIDDLE_LEFT,
                         Alignment::MIDDLE_CENTRE, Alignment::MIDDLE_RIGHT, Alignment::LOWER_LEFT,
                         Alignment::LOWER_CENTRE, Alignment::LOWER_RIGHT>();
}

void LayoutGroup::SetPadding(const Vector4& newPadding) {
    if (padding == newPadding) return;
    padding = newPadding;
    MarkChanged();
}

void LayoutGroup::SetSpacing(const Vector2& newSpacing) {
    if (spacing == newSpacing) return;
    spacing = newSpacing;
    MarkChanged();
}

void LayoutGroup::SetAlignment(Alignment newAlignment) {
    alignment = newAlignment;
    MarkChanged();
}

void LayoutGroup::OnEnabled() {
    if (!RectTransform::Of(object.Get())) throw std::logic_error("a layout needs an object with a rectangle");
    // Must come before the marking, since Layouts passes over a rectangle that has no layout, no
    // size fitter and no parent that arranges it.
    Rectangle().neighbours.layout = this;
    MarkChanged();
}

void LayoutGroup::OnDisabled() {
    if (!RectTransform::Of(object.Get())) return;
    MarkChanged();
    Rectangle().neighbours.layout = nullptr;
}

void LayoutGroup::MarkChanged() {
    // Settings may change while the group is off; nothing is listed then, and OnEnabled marks it
    // later.
    if (IsActiveAndEnabled() && RectTransform::Of(object.Get())) Layouts::MarkChanged(Rectangle());
}

void LayoutGroup::CollectChildren() {
    // These are plain pointers, so they are gathered anew for each layout.
    children.clear();
    for (std::size_t at = 0; at < object->ChildCount(); ++at) {
        RectTransform* child = RectTransform::Of(object->Child(at).Get());
        if (!child || !child->object->IsActive()) continue;
        const LayoutElement* element = child->neighbours.element;
        if (!element || !element->IgnoresLayout()) children.push_back(child);
    }
}

void LayoutGroup::Put(RectTransform& child, Axis axis, float start, float length) {
    const int along = static_cast<int>(axis);
    Vector2 size = child.SizeDelta();
    Vector2 place = child.AnchoredPosition();
    const float pivot = child.Pivot()[along];
    size[along] = length;
    // The place is that of the pivot. Y points up while start counts down from the top, hence the
    // sign and 1 - pivot: start 10, length 40 and pivot 0.5 give -(10 + 20) = -30.
    place[along] = axis == Axis::X ? start + length * pivot : -(start + length * (1 - pivot));
    // With both anchors in the parent's upper left corner, the size delta is the length itself.
    // The other axis is written back as it was read.
    child.SetAnchors({0, 1}, {0, 1});
    child.SetSizeDelta(size);
    child.SetAnchoredPosition(place);
}

float LayoutGroup::RoomBefore(Axis axis) const {
    const int place = static_cast<int>(alignment);
    // Relies on the order of Alignment, three to a row: MIDDLE_RIGHT is 5, so 5 % 3 = 2 gives 1
    // for X and 5 / 3 = 1 gives 0.5 for Y.
    return static_cast<float>(axis == Axis::X ? place % 3 : place / 3) / 2;
}

void LayoutGroup::Describe(TypeBuilder<LayoutGroup>& type) {
    type.Base<Component>();
    type.Fields<&LayoutGroup::padding, &LayoutGroup::spacing, &LayoutGroup::alignment>();
}

float LengthAlong(const RectTransform& rectangle, Axis axis) {
    return axis == Axis::X ? rectangle.Width() : rectangle.Height();
}

} // namespace engine
