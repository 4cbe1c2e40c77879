/*
 * Sets a rectangle's width and height to what its content wishes for, each axis by its own rule.
 * While enabled, the fitter is entered in its rectangle's neighbours.
 */
#include "engine/canvas/fitters.h"

#include "engine/canvas/layouts.h"
#include "engine/reflection/type_builder.h"

namespace engine {

EnumTable Describe(SizeFitter::Fit) {
    return EnumTable::Of<SizeFitter::KEEP, SizeFitter::MIN, SizeFitter::PREFERRED>();
}

void SizeFitter::SetFit(Fit newWidth, Fit newHeight) {
    width = newWidth;
    height = newHeight;
    if (RectTransform* rectangle = RectTransform::Of(object.Get())) Layouts::MarkChanged(*rectangle);
}

void SizeFitter::Apply(RectTransform& rectangle, Axis axis) const {
    const Fit fit = axis == Axis::X ? width : height;
    const LayoutWish wish = Layouts::WishOf(rectangle, axis);
    // A negative preferred size means there is no wish, and then even MIN changes nothing.
    if (fit == KEEP || wish.preferred < 0) return;
    Vector2 size = rectangle.Rect().Size();
    // Only this axis changes: a 200 by 50 rectangle whose preferred height is 80 becomes 200 by 80
    // under PREFERRED.
    size[static_cast<int>(axis)] = fit == MIN ? wish.min : wish.preferred;
    rectangle.SetSize(size);
}

void SizeFitter::OnEnabled() {
    RectTransform* rectangle = RectTransform::Of(object.Get());
    if (!rectangle) return;
    rectangle->neighbours.sizeFitter = this;
    Layouts::MarkChanged(*rectangle);
}

void SizeFitter::OnDisabled() {
    if (RectTransform* rectangle = RectTransform::Of(object.Get())) rectangle->neighbours.sizeFitter = nullptr;
}

void SizeFitter::Describe(TypeBuilder<SizeFitter>& type) {
    type.Base<Component>();
    type.Fields<&SizeFitter::width, &SizeFitter::height>();
}

} // namespace engine
