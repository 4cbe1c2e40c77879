/*
 * Turns pointer events into a movement per frame, and the touches of several fingers into one down
 * and one up event. The drag receiver's handlers only store the latest position; its late frame
 * makes MouseDelta from it.
 */
#include "windows/map_pointers.h"

#include "engine/reflection/type_builder.h"

namespace murkwell {

void SimpleDragReceiver::OnPointerEnter(const PointerEvent& event) {
    if (IsDragging && IsOtherFinger(event)) return;
    IsDragging = true;
    // Both positions start out equal, so the jump to where the pointer entered doesn't count as
    // movement.
    PrevMousePosition = currentMousePos = event.position;
    MouseDelta = {0, 0};
    pointerId = event.pointerId;
}

void SimpleDragReceiver::OnPointerMove(const PointerEvent& event) {
    if (!IsOtherFinger(event)) currentMousePos = event.position;
}

void SimpleDragReceiver::OnPointerExit(const PointerEvent& event) {
    if (!IsOtherFinger(event)) IsDragging = false;
}

void SimpleDragReceiver::OnLateFrame() {
    MouseDelta = currentMousePos - PrevMousePosition;
    PrevMousePosition = currentMousePos;
}

void SimpleDragReceiver::OnDisabled() {
    IsDragging = false;
    MouseDelta = {0, 0};
}

void PointerEventHandler::OnPointerDown(const PointerEvent&) {
    // With two fingers the count goes 0, 1, 2, 1, 0: down is raised at the first step, up at the
    // last.
    if (_pointerCount <= 0) {
        _pointerCount = 0;
        OnPointerDownEvent.Raise();
    }
    ++_pointerCount;
}

void PointerEventHandler::OnPointerUp(const PointerEvent&) {
    if (--_pointerCount > 0) return;
    _pointerCount = 0;
    OnPointerUpEvent.Raise();
}

void SimpleDragReceiver::Describe(TypeBuilder<SimpleDragReceiver>& type) { type.Base<Component>(); }
void PointerEventHandler::Describe(TypeBuilder<PointerEventHandler>& type) { type.Base<Component>(); }

} // namespace murkwell
