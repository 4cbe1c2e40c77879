/*
 * Moves a content rectangle behind the rectangle right above it by changing the content's anchored
 * position. Drags, the wheel, gliding and the selection push it by a distance, while bars ask for
 * an exact place through ScrollTo. None of them minds the ends: Settle clamps the axes that are
 * switched on and writes the result back to the bars. SettleAll has to run after the layouts,
 * since ExtentAlong measures the sizes that they leave.
 */
#include "engine/canvas/scroll_view.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>

#include "engine/canvas/event_system.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"

namespace engine {
namespace {

constexpr float keptEachSecond = 0.1f; // of the speed with which the content was let go
// Held speed fades faster, so a pointer that rests before it lets go throws hardly anything: after
// half a second 1 % is left.
constexpr float keptWhileHeld = 0.0001f;
constexpr float slowest = 5;

std::vector<ScrollView*> enabledViews;

} // namespace

void ScrollView::OnEnabled() {
    enabledViews.push_back(this);
    if (horizontalBar) Listen(horizontalBar->onValueChanged, &ScrollView::OnHorizontalBar);
    if (verticalBar) Listen(verticalBar->onValueChanged, &ScrollView::OnVerticalBar);
}

void ScrollView::OnDisabled() {
    std::erase(enabledViews, this);
    // The end of the drag may not arrive any more, and a pointer kept here would make OnDragBegin
    // refuse all others.
    draggedBy.reset();
    velocity = Vector2(0);
}

ScrollView::Extent ScrollView::ExtentAlong(Axis axis) const {
    const RectTransform* view = content ? content->Parent() : nullptr;
    if (!view) return {};
    const Rect& rect = content->Rect();
    const Vector2 place(content->LocalPosition());
    const Vector2 scale(content->LocalScale());
    if (axis == Axis::X) {
        // Content that begins 30 units left of the view gives hidden = 30; a gap before it makes
        // the value negative.
        return {view->Width(), rect.width * scale.x, view->Rect().x - (place.x + rect.x * scale.x)};
    }
    return {view->Height(), rect.height * scale.y, place.y + rect.Max().y * scale.y - view->Rect().Max().y};
}

void ScrollView::ScrollTo(Axis axis, float hidden) {
    const float further = hidden - ExtentAlong(axis).hidden;
    // Content goes left to hide more of its left end, but up to hide more of its top.
    if (content && further != 0) Move(axis == Axis::X ? Vector2(-further, 0) : Vector2(0, further));
}

void ScrollView::Move(const Vector2& units) {
    if (content) content->SetAnchoredPosition(content->AnchoredPosition() + units);
}

void ScrollView::BringIntoView(const RectTransform& child) {
    const RectTransform* view = content ? content->Parent() : nullptr;
    if (!view) return;
    const auto corners = child.Corners();
    const Vector2 low = view->FromScreen(corners[0]);
    const Vector2 high = view->FromScreen(corners[2]);
    const Rect& area = view->Rect();
    Vector2 way(0);
    // The upper left end counts when the child is longer than the view.
    if (high.x > area.Max().x) way.x = area.Max().x - high.x;
    // Comes after the right edge and wins over it: with a view from 0 to 100 and a child from 80
    // to 220, way.x is first -120, then -80.
    if (low.x + way.x < area.x) way.x = area.x - low.x;
    if (low.y < area.y) way.y = area.y - low.y;
    if (high.y + way.y > area.Max().y) way.y = area.Max().y - high.y;
    Move({isHorizontal ? way.x : 0, isVertical ? way.y : 0});
}

void ScrollView::OnDragBegin(const PointerEvent& event) {
    if (draggedBy) return;
    draggedBy = event.pointerId;
    velocity = Vector2(0);
}

void ScrollView::OnDrag(const PointerEvent& event) {
    const RectTransform* view = content ? content->Parent() : nullptr;
    if (!view || draggedBy != event.pointerId) return;
    const Vector2 way = view->FromScreen(event.position) - view->FromScreen(event.position - event.delta);
    const Vector2 units(isHorizontal ? way.x : 0, isVertical ? way.y : 0);
    Move(units);
    const float seconds = std::max(Time::unscaledDelta, 0.001f);
    // The newest speed counts for 20 % in a frame of 0.01 seconds and replaces the old one from
    // 0.05 seconds on.
    velocity += (units / seconds - velocity) * std::min(seconds * 20, 1.0f);
}

void ScrollView::OnDragEnd(const PointerEvent& event) {
    if (draggedBy == event.pointerId) draggedBy.reset();
}

void ScrollView::OnScroll(const PointerEvent& event) {
    velocity = Vector2(0);
    const float units = event.scroll.y * wheelStep;
    // Without a vertical axis the ordinary wheel turns the content sideways.
    if (isVertical) return Move({event.scroll.x * (isHorizontal ? wheelStep : 0), -units});
    Move({units, 0});
}

void ScrollView::OnLateFrame() {
    if (velocity == Vector2(0)) return;
    velocity *= std::pow(draggedBy ? keptWhileHeld : keptEachSecond, Time::unscaledDelta);
    // OnDrag has moved the content already; the speed is only kept for the time after the release.
    if (draggedBy) return;
    if (glm::length(velocity) < slowest) velocity = Vector2(0);
    Move(velocity * Time::unscaledDelta);
}

void ScrollView::FollowSelection() {
    const Ref<SceneObject> selected = EventSystem::Selected();
    // Acts once for each change of the selection, so players can scroll away from what is
    // selected.
    if (selected == std::exchange(lastSelected, selected) || !selected || !content) return;
    const RectTransform* rectangle = RectTransform::Of(selected.Get());
    if (rectangle && selected->IsBelow(*content->object)) BringIntoView(*rectangle);
}

void ScrollView::Settle() {
    if (followsSelection) FollowSelection();
    if (isHorizontal) SettleAlong(Axis::X, horizontalBar);
    if (isVertical) SettleAlong(Axis::Y, verticalBar);
}

void ScrollView::SettleAlong(Axis axis, const Ref<ScrollBar>& bar) {
    const Extent extent = ExtentAlong(axis);
    const float hidden = std::clamp(extent.hidden, 0.0f, extent.Spare());
    ScrollTo(axis, hidden);
    if (!bar) return;
    bar->object->SetActive(extent.Spare() > 0.5f);
    // Show raises no event, so the bar doesn't scroll the view in return. With a view of 200, a
    // content of 500 and 150 hidden, the bar gets the value 0.5 and the size 0.4.
    bar->Show(extent.Spare() > 0 ? hidden / extent.Spare() : 0, extent.content > 0 ? extent.view / extent.content : 1);
}

void ScrollView::SettleAll() {
    // Walks a copy, because switching bars on or off can enable or disable views and so change the
    // list.
    for (ScrollView* view : std::vector(enabledViews)) view->Settle();
}

void ScrollView::Describe(TypeBuilder<ScrollView>& type) {
    type.Base<Component>();
    type.Fields<&ScrollView::content, &ScrollView::horizontalBar, &ScrollView::verticalBar, &ScrollView::isHorizontal,
                &ScrollView::isVertical, &ScrollView::wheelStep, &ScrollView::followsSelection>();
}

} // namespace engine
