/*
 * Enters itself as the mask of the rectangle on the same object while enabled and clears that
 * entry when disabled. Both mark the canvas tree as changed; without a RectTransform nothing
 * happens.
 */
#include "engine/canvas/mask.h"

#include "engine/canvas/canvas.h"
#include "engine/canvas/rect_transform.h"
#include "engine/reflection/type_builder.h"

namespace engine {

void Mask::OnEnabled() { Join(this); }
void Mask::OnDisabled() { Join(nullptr); }

void Mask::Join(Mask* mask) {
    RectTransform* rectangle = RectTransform::Of(object.Get());
    if (!rectangle) return;
    rectangle->neighbours.mask = mask;
    Canvas::MarkTreeChanged(*rectangle);
}

void Mask::Describe(TypeBuilder<Mask>& type) {
    type.Base<Component>();
    type.Fields<&Mask::isShaped>();
}

} // namespace engine
