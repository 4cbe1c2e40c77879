#include "engine/canvas/types.h"

#include "engine/canvas/canvas.h"
#include "engine/canvas/canvas_group.h"
#include "engine/canvas/mask.h"
#include "engine/canvas/rect_transform.h"
#include "engine/reflection/type_builder.h"

namespace engine {

void AddCanvasTypes() {
    Types::Add<RectTransform>();
    Types::Add<Canvas>();
    Types::Add<CanvasGroup>();
    Types::Add<Mask>();
}

} // namespace engine
