#pragma once

#include <algorithm>
#include <optional>

#include "engine/canvas/event_handlers.h"
#include "engine/canvas/layout_group.h"
#include "engine/canvas/slider.h"

namespace engine {

// Shows a part of a larger content, which pointers drag, the wheel turns and bars move. Others may set the content's
// anchored position too. At the end of a frame it never leaves room empty that it could fill.
class ScrollView final : public Component, public DragHandler, public ScrollHandler {
public:
    Ref<RectTransform> content; // right below the rectangle through which it is seen
    Ref<ScrollBar> horizontalBar;
    Ref<ScrollBar> verticalBar;
    bool isHorizontal = false;
    bool isVertical = true;
    float wheelStep = 60;          // canvas units a notch
    bool followsSelection = false; // what is selected inside comes into view

    // Scrolls no further than needed.
    void BringIntoView(const RectTransform& child);

    void OnDragBegin(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnDragEnd(const PointerEvent& event) override;
    void OnScroll(const PointerEvent& event) override;

    static void Describe(TypeBuilder<ScrollView>& type);

    static void SettleAll(); // after the layouts

private:
    // How the content lies in the view along an axis, from the left or from the top.
    struct Extent {
        float view = 0; // lengths
        float content = 0;
        float hidden = 0; // before the view's start
        float Spare() const { return std::max(content - view, 0.0f); }
    };

    void OnEnabled() override;
    void OnDisabled() override;
    void OnLateFrame() override; // content that was let go glides on
    Extent ExtentAlong(Axis axis) const;
    void ScrollTo(Axis axis, float hidden);
    void Move(const Vector2& units);
    void FollowSelection();
    void Settle();
    void SettleAlong(Axis axis, const Ref<ScrollBar>& bar);
    void OnHorizontalBar(float value) { ScrollTo(Axis::X, value * ExtentAlong(Axis::X).Spare()); }
    void OnVerticalBar(float value) { ScrollTo(Axis::Y, value * ExtentAlong(Axis::Y).Spare()); }

    std::optional<std::int64_t> draggedBy;
    Vector2 velocity{0, 0}; // canvas units a second
    Ref<SceneObject> lastSelected;
};

} // namespace engine
