#include "core/engine_extensions.h"

#include "engine/canvas/canvas.h"
#include "engine/canvas/scroll_view.h"

namespace murkwell {

Vector2 EngineExtensions::GetSnapToPositionToBringChildIntoView(const ScrollView& scroller,
                                                                const RectTransform& child) {
    Canvases::RebuildNow();
    const auto& view = static_cast<RectTransform&>(*scroller.transform);
    const Vector2 content = view.FromScreen(scroller.content->Position());
    const Vector2 toChild = content - view.FromScreen(child.Position());
    return {scroller.isHorizontal ? toChild.x : content.x, scroller.isVertical ? toChild.y : content.y};
}

} // namespace murkwell
