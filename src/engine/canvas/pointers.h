#pragma once

#include <vector>

#include "engine/canvas/canvas.h"
#include "engine/canvas/event_handlers.h"

namespace engine {

// A finger, or the mouse with its left button, on the canvases: what lies under it, what it holds and what it drags.
class Pointer {
public:
    Pointer(std::int64_t id, const Vector2& position) : id(id), position(position) {}

    std::int64_t Id() const { return id; }
    void MoveTo(const Vector2& newPosition);
    void Press();
    void Release(bool canClick = true);
    void Scroll(const Vector2& notches);
    // Lets go of everything, without clicks.
    void Leave();

private:
    struct Hold {
        bool isDown = false;
        Vector2 position{0, 0};
        Ref<SceneObject> pressed; // the front object
        Ref<SceneObject> up;      // who hears when it is let go
        Ref<SceneObject> click;
        Ref<SceneObject> drag;
        bool isDragging = false;
    };

    PointerEvent EventNow() const;
    void Enter(const Ref<SceneObject>& front);
    void Drag();
    void BeginDrag();
    void TellUp();

    std::int64_t id;
    Vector2 position;
    Vector2 delta{0, 0};
    std::vector<Ref<SceneObject>> inside; // the front object and all around it
    Hold hold;
    std::vector<RaycastHit> hits;
};

// Follows the mouse and all fingers.
class Pointers {
public:
    static void Run();
    static void Reset();
};

} // namespace engine
