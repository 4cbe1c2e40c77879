/*
 * While enabled, it enters itself in the neighbours of its rectangle, where LayoutGroup looks
 * whether to leave the child out and Layouts looks for lengths that replace those of the content.
 * The setters and switching it on or off ask for a new layout. On an object without a rectangle it
 * has no effect.
 */
#include "engine/canvas/layout_element.h"

#include "engine/canvas/layouts.h"
#include "engine/reflection/type_builder.h"

namespace engine {

void LayoutElement::SetIgnoresLayout(bool ignores) {
    ignoresLayout = ignores;
    MarkChanged();
}

void LayoutElement::SetPreferredSize(const Vector2& size) {
    preferredSize = size;
    MarkChanged();
}

void LayoutElement::SetFlexibleSize(const Vector2& size) {
    flexibleSize = size;
    MarkChanged();
}

void LayoutElement::Override(LayoutWish& wish, Axis axis) const {
    // X is 0 and Y is 1, so the axis picks the component of each size.
    const int along = static_cast<int>(axis);
    // Each value replaces its own part of the wish only: a preferred size of (200, -1) sets the
    // width and leaves the height to the content. 0 counts as a value.
    if (minSize[along] >= 0) wish.min = minSize[along];
    if (preferredSize[along] >= 0) wish.preferred = preferredSize[along];
    if (flexibleSize[along] >= 0) wish.flexible = flexibleSize[along];
}

void LayoutElement::OnEnabled() {
    if (RectTransform* rectangle = RectTransform::Of(object.Get())) rectangle->neighbours.element = this;
    MarkChanged();
}

void LayoutElement::OnDisabled() {
    // The neighbours hold a plain pointer, so it must be cleared here; layouts from now on go by
    // the content alone.
    if (RectTransform* rectangle = RectTransform::Of(object.Get())) rectangle->neighbours.element = nullptr;
    MarkChanged();
}

void LayoutElement::MarkChanged() {
    if (RectTransform* rectangle = RectTransform::Of(object.Get())) Layouts::MarkChanged(*rectangle);
}

void LayoutElement::Describe(TypeBuilder<LayoutElement>& type) {
    type.Base<Component>();
    type.Fields<&LayoutElement::ignoresLayout, &LayoutElement::minSize, &LayoutElement::preferredSize,
                &LayoutElement::flexibleSize>();
}

} // namespace engine
