#pragma once

#include "core/prelude.h"
#include "engine/canvas/event_handlers.h"
#include "engine/events/event.h"
#include "engine/objects/component.h"

namespace murkwell {

// Tells how far the pointer over it has moved since the last frame. Of several fingers, the first one counts.
class SimpleDragReceiver final : public Component,
                                 public PointerEnterHandler,
                                 public PointerMoveHandler,
                                 public PointerExitHandler {
public:
    bool IsDragging = false;
    Vector2 PrevMousePosition{0, 0}; // screen pixels
    Vector2 MouseDelta{0, 0};

    void OnPointerEnter(const PointerEvent& event) override;
    void OnPointerMove(const PointerEvent& event) override;
    void OnPointerExit(const PointerEvent& event) override;

    static void Describe(TypeBuilder<SimpleDragReceiver>& type);

private:
    void OnLateFrame() override;
    void OnDisabled() override;
    bool IsOtherFinger(const PointerEvent& event) const { return event.IsTouch() && event.pointerId != pointerId; }

    Vector2 currentMousePos{0, 0};
    std::int64_t pointerId = mousePointer;
};

// Hears of the first pointer that goes down on it, and of the last one that goes up.
class PointerEventHandler final : public Component, public PointerDownHandler, public PointerUpHandler {
public:
    Event<> OnPointerDownEvent;
    Event<> OnPointerUpEvent;

    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;

    static void Describe(TypeBuilder<PointerEventHandler>& type);

private:
    void OnDisabled() override { _pointerCount = 0; }

    int _pointerCount = 0;
};

} // namespace murkwell
