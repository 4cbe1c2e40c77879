#include "engine/canvas/fitters.h"

#include "engine/canvas/layouts.h"
#include "engine/reflection/type_builder.h"

namespace engine {

EnumTable Describe(SizeFitter::Fit) {
    return {"Fit", {{"KEEP", SizeFitter::KEEP}, {"MIN", SizeFitter::MIN}, {"PREFERRED", SizeFitter::PREFERRED}}};
}

EnumTable Describe(AspectFitter::Mode) {
    return {"Mode",
            {{"WIDTH_GIVES_HEIGHT", AspectFitter::WIDTH_GIVES_HEIGHT},
             {"HEIGHT_GIVES_WIDTH", AspectFitter::HEIGHT_GIVES_WIDTH},
             {"FIT_IN_PARENT", AspectFitter::FIT_IN_PARENT},
             {"COVER_PARENT", AspectFitter::COVER_PARENT}}};
}

void SizeFitter::SetFit(Fit newWidth, Fit newHeight) {
    width = newWidth;
    height = newHeight;
    if (RectTransform* rectangle = RectTransform::Of(object.Get())) Layouts::MarkChanged(*rectangle);
}

void SizeFitter::Apply(RectTransform& rectangle, Axis axis) const {
    const Fit fit = axis == Axis::X ? width : height;
    const LayoutWish wish = Layouts::WishOf(rectangle, axis);
    if (fit == KEEP || wish.preferred < 0) return;
    Vector2 size = rectangle.Rect().Size();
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

void AspectFitter::Set(Mode newMode, float widthByHeight) {
    mode = newMode;
    proportion = widthByHeight;
    if (RectTransform* rectangle = RectTransform::Of(object.Get())) Layouts::MarkChanged(*rectangle);
}

void AspectFitter::Apply(RectTransform& rectangle) const {
    if (proportion <= 0) return;
    if (mode == WIDTH_GIVES_HEIGHT) return rectangle.SetHeight(rectangle.Width() / proportion);
    if (mode == HEIGHT_GIVES_WIDTH) return rectangle.SetWidth(rectangle.Height() * proportion);
    const RectTransform* parent = rectangle.Parent();
    if (!parent || parent->Height() <= 0) return;
    const bool isWiderThanParent = proportion > parent->Width() / parent->Height();
    const bool takesWidth = isWiderThanParent == (mode == FIT_IN_PARENT);
    rectangle.SetSize(takesWidth ? Vector2(parent->Width(), parent->Width() / proportion)
                                 : Vector2(parent->Height() * proportion, parent->Height()));
}

void AspectFitter::OnEnabled() {
    RectTransform* rectangle = RectTransform::Of(object.Get());
    if (!rectangle) return;
    rectangle->neighbours.aspectFitter = this;
    Layouts::MarkChanged(*rectangle);
}

void AspectFitter::OnDisabled() {
    if (RectTransform* rectangle = RectTransform::Of(object.Get())) rectangle->neighbours.aspectFitter = nullptr;
}

void AspectFitter::Describe(TypeBuilder<AspectFitter>& type) {
    type.Base<Component>();
    type.Fields<&AspectFitter::mode, &AspectFitter::proportion>();
}

} // namespace engine
