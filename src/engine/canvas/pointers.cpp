/*
 * Turns the state of mouse and touches into calls on the handlers of scene objects. Run first
 * drops pointers that are no longer accepted, then moves each remaining one, which finds the front
 * object below it, tells who was left and entered, and carries on a drag. Presses and releases
 * come after the move, so they act on what lies under the new position. What a press finds is kept
 * in the hold until the release, so the same objects hear the end of what they began.
 */
#include "engine/canvas/pointers.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "engine/canvas/event_system.h"
#include "engine/input/control_table.h"
#include "engine/input/cursor.h"
#include "engine/input/devices.h"

namespace engine {
namespace {

constexpr Control mouseButton = ControlNamed("Mouse.Left"); // the others are free for what the game does with them
constexpr float dragThreshold = 10;                         // pixels

std::vector<Pointer> pointers;
Vector2 lastMousePosition{0, 0};
// Taken up by the next Run, as dropping pointers at once could destroy the one whose handler is
// being called.
bool mustReset = false;

bool Contains(const std::vector<Ref<SceneObject>>& objects, const Ref<SceneObject>& object) {
    return std::find(objects.begin(), objects.end(), object) != objects.end();
}

// The reference holds only until pointers grows or shrinks, which is why Follow removes a pointer
// last.
Pointer& PointerWith(std::int64_t id, const Vector2& position) {
    const auto known = std::find_if(pointers.begin(), pointers.end(), [&](auto& one) { return one.Id() == id; });
    return known != pointers.end() ? *known : pointers.emplace_back(id, position);
}

void Remove(std::int64_t id) {
    const auto known = std::find_if(pointers.begin(), pointers.end(), [&](auto& one) { return one.Id() == id; });
    if (known == pointers.end()) return;
    // Must come before erasing, so that handlers still hear the release, the end of a drag and the
    // exit.
    known->Leave();
    std::erase_if(pointers, [&](auto& one) { return one.Id() == id; });
}

void Follow(const Touch& touch) {
    Pointer& pointer = PointerWith(touch.id, touch.position);
    pointer.MoveTo(touch.position);
    if (touch.phase == Touch::BEGAN) pointer.Press();
    if (touch.phase == Touch::ENDED) pointer.Release();
    // An ended touch was released above and could click. Phases after ENDED get here still held,
    // and Leave lets go of them without a click.
    if (touch.phase >= Touch::ENDED) Remove(touch.id);
}

void FollowMouse() {
    const Vector2 position = Devices::PointerPosition();
    const bool isKnown =
        std::any_of(pointers.begin(), pointers.end(), [](auto& one) { return one.Id() == mousePointer; });
    // Until it moves, a mouse lies where the last finger was.
    if (!isKnown && !Devices::IsPressed(mouseButton) && position == lastMousePosition) return;
    lastMousePosition = position;

    Pointer& mouse = PointerWith(mousePointer, position);
    mouse.MoveTo(position);
    if (Devices::WasPressed(mouseButton)) mouse.Press();
    if (Devices::WasReleased(mouseButton)) mouse.Release();
    const float notches =
        Devices::Value(ControlNamed("Mouse.WheelUp")) - Devices::Value(ControlNamed("Mouse.WheelDown"));
    if (notches != 0) mouse.Scroll({0, notches});
}

} // namespace

PointerEvent Pointer::EventNow() const {
    PointerEvent event;
    event.pointerId = id;
    event.position = position;
    event.delta = delta;
    event.pressed = hold.pressed;
    if (!inside.empty()) event.entered = inside.front();
    return event;
}

void Pointer::MoveTo(const Vector2& newPosition) {
    delta = newPosition - position;
    position = newPosition;
    // Done even when the pointer rests, since objects may have moved or vanished under it.
    Canvases::Raycast(position, hits);
    Enter(hits.empty() ? Ref<SceneObject>() : hits.front().object);
    if (delta == Vector2(0)) return;
    // Walks a copy, so the loop doesn't depend on inside staying as it is while handlers run.
    for (const auto& object : std::vector(inside)) {
        EventSystem::Tell(object, &PointerMoveHandler::OnPointerMove, EventNow());
    }
    Drag();
}

// Only the front object and those whose membership changes are told. Going from an icon to the
// button around it, the icon hears a full exit and the button an enter, while a panel around both
// hears nothing. Going back, the button hears an exit that isn't full, as it is still around the
// front object.
void Pointer::Enter(const Ref<SceneObject>& front) {
    const Ref<SceneObject> last = inside.empty() ? Ref<SceneObject>() : inside.front();
    if (front == last) return;
    // The new list is in place before anyone is told, so the events already name the new front
    // object.
    const auto left = std::exchange(inside, {});
    for (Ref<SceneObject> at = front; at; at = at->Parent()) inside.push_back(at);
    const auto entered = inside;

    PointerEvent event = EventNow();
    for (const auto& object : left) {
        event.hasFullyLeft = !Contains(entered, object);
        if (event.hasFullyLeft || object == last) EventSystem::Tell(object, &PointerExitHandler::OnPointerExit, event);
    }
    event.hasFullyLeft = true;
    for (const auto& object : entered) {
        if (object == front || !Contains(left, object)) {
            EventSystem::Tell(object, &PointerEnterHandler::OnPointerEnter, event);
        }
    }
}

void Pointer::Press() {
    hold = {};
    hold.isDown = true;
    hold.position = position;
    if (!inside.empty()) hold.pressed = inside.front();
    // A press outside the selected object's handler drops the selection before anyone hears of the
    // press.
    if (EventSystem::Selected() != EventSystem::HandlerAround<SelectHandler>(hold.pressed)) EventSystem::Select({});
    const auto down = EventSystem::HandlerAround<PointerDownHandler>(hold.pressed);
    // Who takes the press also gets the release; the nearest handler of releases is asked only if
    // nobody takes it.
    hold.up = down ? down : EventSystem::HandlerAround<PointerUpHandler>(hold.pressed);
    hold.click = EventSystem::HandlerAround<PointerClickHandler>(hold.pressed);
    hold.drag = EventSystem::HandlerAround<DragHandler>(hold.pressed);
    EventSystem::Tell(down, &PointerDownHandler::OnPointerDown, EventNow());
    const auto dragged = hold.drag ? hold.drag->Get<DragHandler>() : nullptr;
    if (dragged && dragged->DragsAtOnce()) BeginDrag();
}

void Pointer::Drag() {
    if (!hold.isDown || !hold.drag) return;
    // Measured from where the press began, not from the last move: three steps of 4 pixels in one
    // direction start the drag at 12. That same move is then also told as OnDrag.
    if (!hold.isDragging && glm::distance(position, hold.position) >= dragThreshold) BeginDrag();
    if (hold.isDragging) EventSystem::Tell(hold.drag, &DragHandler::OnDrag, EventNow());
}

void Pointer::BeginDrag() {
    hold.isDragging = true;
    // If another object takes over, as when a list is dragged by a button in it, the button is
    // released early and loses its click. An object that handles both keeps them.
    if (hold.drag != hold.up) {
        TellUp();
        hold.click = {};
    }
    EventSystem::Tell(hold.drag, &DragHandler::OnDragBegin, EventNow());
}

void Pointer::TellUp() {
    // Emptied before the call, so that a release after a drag has begun isn't told twice.
    const auto heard = std::exchange(hold.up, {});
    EventSystem::Tell(heard, &PointerUpHandler::OnPointerUp, EventNow());
}

void Pointer::Release(bool canClick) {
    if (!hold.isDown) return;
    // Made while the hold is still there, since the event names the pressed object.
    const PointerEvent event = EventNow();
    TellUp();
    const Hold held = std::exchange(hold, {});
    const Ref<SceneObject> front = inside.empty() ? Ref<SceneObject>() : inside.front();
    // Press and release may hit different objects, as long as both lead to the same click handler.
    if (canClick && held.click && held.click == EventSystem::HandlerAround<PointerClickHandler>(front)) {
        EventSystem::Tell(held.click, &PointerClickHandler::OnPointerClick, event);
    }
    if (held.isDragging) EventSystem::Tell(held.drag, &DragHandler::OnDragEnd, event);
}

void Pointer::Scroll(const Vector2& notches) {
    if (inside.empty()) return;
    PointerEvent event = EventNow();
    event.scroll = notches;
    EventSystem::Tell(EventSystem::HandlerAround<ScrollHandler>(inside.front()), &ScrollHandler::OnScroll, event);
}

void Pointer::Leave() {
    Release(false);
    Enter({});
}

void Pointers::Run() {
    const bool hasMouse = EventSystem::acceptsMouse && Cursor::lock != CursorLock::LOCKED;
    const bool dropsAll = std::exchange(mustReset, false);
    // Remove erases from pointers, so this walks a copy.
    for (const Pointer& pointer : std::vector(pointers)) {
        const bool isAccepted = pointer.Id() == mousePointer ? hasMouse : EventSystem::acceptsTouch;
        if (dropsAll || !isAccepted) Remove(pointer.Id());
    }
    const auto& touches = Devices::Touches();
    if (!touches.empty()) {
        Remove(mousePointer);
        // Keeps FollowMouse from bringing the mouse back at the finger's last place once all
        // fingers are gone.
        lastMousePosition = touches.front().position;
    }
    if (EventSystem::acceptsTouch) {
        for (const Touch& touch : std::vector(touches)) Follow(touch);
    }
    if (hasMouse && touches.empty()) FollowMouse();
}

// Whoever asks may be called by a pointer.
void Pointers::Reset() { mustReset = true; }

} // namespace engine
