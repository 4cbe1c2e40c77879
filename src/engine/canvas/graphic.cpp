/*
 * Keeps track of what has to be done again when a graphic changes. New looks need new painting, a
 * new preferred size also a new layout, and a new touch area neither. The canvas that draws it is
 * told through contents, which may be null.
 */
#include "engine/canvas/graphic.h"

#include "engine/canvas/canvas.h"
#include "engine/canvas/canvas_contents.h"
#include "engine/canvas/layouts.h"
#include "engine/canvas/tint_fades.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/material.h"

namespace engine {

void Graphic::SetColour(const Colour& newColour) {
    if (colour == newColour) return;
    colour = newColour;
    MarkChanged();
}

void Graphic::SetMaterial(Asset<Material> newMaterial) {
    if (material == newMaterial) return;
    material = std::move(newMaterial);
    MarkChanged();
}

void Graphic::SetRaycastPadding(const Vector4& padding) {
    raycastPadding = padding;
    MarkMoved();
}

void Graphic::FadeTint(const Colour& newTint, float seconds) { TintFades::Start(*this, newTint, seconds); }

void Graphic::OnEnabled() {
    // Must come first, because Rectangle() casts without checking.
    if (!RectTransform::Of(object.Get())) throw std::logic_error("a graphic needs an object with a rectangle");
    Rectangle().neighbours.graphic = this;
    Canvas::MarkTreeChanged(Rectangle());
    Layouts::MarkChanged(Rectangle());
}

void Graphic::OnDisabled() {
    if (!RectTransform::Of(object.Get())) return;
    // The canvas's contents hold this graphic and have to let go of it.
    if (contents) contents->Forget(*this);
    Rectangle().neighbours.graphic = nullptr;
    Layouts::MarkChanged(Rectangle());
}

void Graphic::MarkChanged() {
    isPainted = false;
    if (contents) contents->MarkChanged(*this);
}

void Graphic::MarkSizeChanged() {
    MarkChanged();
    // Animated fields may change while it is disabled; layouts are asked only when it takes part.
    if (IsActiveAndEnabled() && RectTransform::Of(object.Get())) Layouts::MarkChanged(Rectangle());
}

void Graphic::MarkMoved() {
    // Leaves isPainted as it is, so the triangles are kept.
    isTouchAreaKnown = false;
    if (contents) contents->MarkChanged(*this);
}

void Graphic::Describe(TypeBuilder<Graphic>& type) {
    type.Base<Component>();
    type.Fields<&Graphic::colour, &Graphic::material, &Graphic::isRaycastTarget, &Graphic::raycastPadding>();
}

} // namespace engine
