#pragma once

#include <cstdint>

#include "engine/math/vectors.h"
#include "engine/objects/scene_object.h"

// What components hear from the player's pointers and choices. A component takes part by implementing the interfaces
// below while it is active and enabled.
namespace engine {

struct CanvasEvent {
    virtual ~CanvasEvent() = default;
};

inline constexpr std::int64_t mousePointer = -1; // fingers have their own numbers

struct PointerEvent : CanvasEvent {
    std::int64_t pointerId = mousePointer;
    Vector2 position{0, 0};   // screen pixels
    Vector2 delta{0, 0};      // since the last frame
    Vector2 scroll{0, 0};     // notches of the wheel, to the right and up
    Ref<SceneObject> entered; // the front object under the pointer
    Ref<SceneObject> pressed; // the one that it went down on
    bool hasFullyLeft = true; // false when it only went on to something below the object
    bool IsTouch() const { return pointerId != mousePointer; }
};

enum class MoveDirection { LEFT, UP, RIGHT, DOWN };

struct MoveEvent : CanvasEvent {
    MoveDirection direction = MoveDirection::LEFT;
};

// The pointer is over the object or something below it. All around the front object hear it, the inner ones first.
struct PointerEnterHandler {
    virtual ~PointerEnterHandler() = default;
    virtual void OnPointerEnter(const PointerEvent& event) = 0;
};
struct PointerExitHandler {
    virtual ~PointerExitHandler() = default;
    virtual void OnPointerExit(const PointerEvent& event) = 0;
};
struct PointerMoveHandler {
    virtual ~PointerMoveHandler() = default;
    virtual void OnPointerMove(const PointerEvent& event) = 0;
};

// These go to the nearest object around the front one that handles them. An up goes where the down went; a click
// comes after it when the pointer is still there.
struct PointerDownHandler {
    virtual ~PointerDownHandler() = default;
    virtual void OnPointerDown(const PointerEvent& event) = 0;
};
struct PointerUpHandler {
    virtual ~PointerUpHandler() = default;
    virtual void OnPointerUp(const PointerEvent& event) = 0;
};
struct PointerClickHandler {
    virtual ~PointerClickHandler() = default;
    virtual void OnPointerClick(const PointerEvent& event) = 0;
};
struct ScrollHandler {
    virtual ~ScrollHandler() = default;
    virtual void OnScroll(const PointerEvent& event) = 0;
};
// Fingers and the left button drag. A drag takes the click away from what lies inside its object.
struct DragHandler {
    virtual ~DragHandler() = default;
    virtual void OnDragBegin(const PointerEvent& /*event*/) {}
    virtual void OnDrag(const PointerEvent& event) = 0;
    virtual void OnDragEnd(const PointerEvent& /*event*/) {}
    virtual bool DragsAtOnce() const { return false; } // else after a few pixels
};

// These go to the selected object.
struct SelectHandler {
    virtual ~SelectHandler() = default;
    virtual void OnSelect(const CanvasEvent& event) = 0;
};
struct DeselectHandler {
    virtual ~DeselectHandler() = default;
    virtual void OnDeselect(const CanvasEvent& event) = 0;
};
struct SubmitHandler {
    virtual ~SubmitHandler() = default;
    virtual void OnSubmit(const CanvasEvent& event) = 0;
};
struct CancelHandler {
    virtual ~CancelHandler() = default;
    virtual void OnCancel(const CanvasEvent& event) = 0;
};
struct MoveHandler {
    virtual ~MoveHandler() = default;
    virtual void OnMove(const MoveEvent& event) = 0;
};

} // namespace engine
