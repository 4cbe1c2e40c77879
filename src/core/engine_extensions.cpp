#include "core/engine_extensions.h"

#include "engine/canvas/canvas.h"
#include "engine/canvas/scroll_view.h"

namespace murkwell {

Vector2 EngineExtensions::GetSnapToPositionToBringChildIntoView(const ScrollView& scroller,
                                                                const RectTransform& child) {
    Canvases::RebuildNow();
    const RectTransform& view = *scroller.content->Parent();
    const Vector2 start(view.Rect().x, view.Rect().Max().y);
    const Vector2 way = start - view.FromScreen(child.Corners()[1]);
    return scroller.content->AnchoredPosition() +
           Vector2(scroller.isHorizontal ? way.x : 0, scroller.isVertical ? way.y : 0);
}

} // namespace murkwell
