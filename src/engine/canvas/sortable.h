#pragma once

#include "engine/canvas/selectable.h"

namespace engine {

// Changes places with its neighbours in a layout. Pointers drag its picture onto the other one. With keys, a submit
// lifts it, directions carry it on, and another submit puts it down.
class Sortable final : public Selectable, public DragHandler, public SubmitHandler, public CancelHandler {
public:
    Ref<RectTransform> picture; // what moves with the pointer; a place without one is empty

    bool IsLifted() const { return isLifted; }

    void OnDisabled() override;
    void OnDeselect(const CanvasEvent& event) override;
    void OnDragBegin(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnDragEnd(const PointerEvent& event) override;
    void OnSubmit(const CanvasEvent& event) override;
    void OnCancel(const CanvasEvent& event) override;
    void OnMove(const MoveEvent& event) override;

    static void Describe(TypeBuilder<Sortable>& type);

private:
    bool CanBeLifted() const;
    void SetLifted(bool lifted);
    void ChangePlaces(const Ref<SceneObject>& other);

    bool isLifted = false;
    Vector2 restingPlace{0, 0};
};

} // namespace engine
