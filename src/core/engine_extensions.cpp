/*
 * Works out where a scroll view's content must be anchored to show a child, and glides it there
 * frame by frame. The target is computed once, before the first step, so a layout that changes
 * during the glide doesn't move it.
 */
#include "core/engine_extensions.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "engine/async/waits.h"
#include "engine/canvas/canvas.h"
#include "engine/canvas/scroll_view.h"
#include "engine/objects/time.h"

namespace murkwell {
namespace {

constexpr float glideSpeed = 10;
constexpr float nearEnough = 10; // square units

} // namespace

Vector2 EngineExtensions::GetSnapToPositionToBringChildIntoView(const ScrollView& scroller,
                                                                const RectTransform& child) {
    Canvases::RebuildNow();
    const RectTransform& view = *scroller.content->Parent();
    const auto cornerOf = [&](const RectTransform& shown, int corner) {
        return view.FromScreen(shown.Corners()[corner]);
    };
    const auto seen = view.Rect();
    const Vector2 start(seen.x, seen.Max().y), end(seen.Max().x, seen.y);
    // These are the moves that bring the content's first corner to the view's start and its last
    // corner to the view's end. They bound the child's move: in a view 100 high with content 300
    // high, still at the top, a child 250 down asks for 250 and gets 200. Content smaller than the
    // view stays at its start, as toFirst is applied last.
    const Vector2 toFirst = start - cornerOf(*scroller.content, 1), toLast = end - cornerOf(*scroller.content, 3);
    const Vector2 way = start - cornerOf(child, 1);
    return scroller.content->AnchoredPosition() +
           Vector2(scroller.isHorizontal ? std::min(std::max(way.x, toLast.x), toFirst.x) : 0,
                   scroller.isVertical ? std::max(std::min(way.y, toLast.y), toFirst.y) : 0);
}

Routine EngineExtensions::ScrollIntoView(Ref<ScrollView> scroller, Ref<Transform> child, float longest) {
    const Vector2 place = GetSnapToPositionToBringChildIntoView(*scroller, static_cast<const RectTransform&>(*child));
    RectTransform& content = *scroller->content;
    // Unscaled time keeps the glide going while game time stands still. A longest of zero skips
    // the loop and jumps straight to the place.
    for (float elapsed = Time::unscaledDelta; elapsed < longest; elapsed += Time::unscaledDelta) {
        // At 0.02 seconds a frame the step is 0.2, so 80% of the way is left. The clamp stops a
        // long frame from overshooting.
        const float step = std::clamp(Time::unscaledDelta * glideSpeed, 0.0f, 1.0f);
        const Vector2 rest = (place - content.AnchoredPosition()) * (1 - step);
        if (glm::dot(rest, rest) < nearEnough) break;
        content.SetAnchoredPosition(place - rest);
        co_await NextFrame();
    }
    content.SetAnchoredPosition(place);
}

} // namespace murkwell
