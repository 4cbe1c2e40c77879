/*
 * Sets the overlay flag of the rectangle on the same object and marks the canvas tree as changed,
 * or does nothing if there is no RectTransform.
 */
#include "engine/canvas/overlay.h"

#include "engine/canvas/canvas.h"
#include "engine/canvas/rect_transform.h"
#include "engine/reflection/type_builder.h"

namespace engine {

void Overlay::Join(bool isOverlay) {
    RectTransform* rectangle = RectTransform::Of(object.Get());
    if (!rectangle) return;
    rectangle->neighbours.isOverlay = isOverlay;
    Canvas::MarkTreeChanged(*rectangle);
}

void Overlay::Describe(TypeBuilder<Overlay>& type) { type.Base<Component>(); }

} // namespace engine
