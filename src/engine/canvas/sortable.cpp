/*
 * Lets players lift a picture and exchange its object with a sibling, by dragging or by keys. Both
 * ways go through SetLifted, which pairs each change on lifting with its undoing, and end in
 * ChangePlaces, which swaps sibling indices. Cancelling, deselecting or disabling drops the
 * picture without an exchange.
 */
#include "engine/canvas/sortable.h"

#include "engine/canvas/canvas.h"
#include "engine/canvas/overlay.h"
#include "engine/reflection/type_builder.h"

namespace engine {
namespace {

constexpr float liftedScale = 1.15f;

} // namespace

bool Sortable::CanBeLifted() const { return IsUsable() && picture && picture->object->IsActive(); }

void Sortable::SetLifted(bool lifted) {
    // A second lift would otherwise store a dragged position as the resting place.
    if (isLifted == lifted) return;
    isLifted = lifted;
    if (!picture) return;
    // Dropping sets the scale to 1, whatever it was before.
    picture->SetLocalScale(Vector3(lifted ? liftedScale : 1));
    picture->object->GetOrAdd<Overlay>()->SetEnabled(lifted);
    if (lifted) {
        restingPlace = picture->AnchoredPosition();
    } else {
        picture->SetAnchoredPosition(restingPlace);
    }
}

void Sortable::ChangePlaces(const Ref<SceneObject>& other) {
    if (!other || other == object || other->Parent() != object->Parent() || !other->Get<Sortable>()) return;
    // Read before the first move, which overwrites it.
    const std::size_t own = object->SiblingIndex();
    object->SetSiblingIndex(other->SiblingIndex());
    other->SetSiblingIndex(own);
}

void Sortable::OnDragBegin(const PointerEvent&) { SetLifted(CanBeLifted()); }

void Sortable::OnDrag(const PointerEvent& event) {
    // Position and delta are both in screen pixels.
    if (isLifted && picture) picture->SetPosition(picture->Position() + Vector3(event.delta, 0));
}

void Sortable::OnDragEnd(const PointerEvent& event) {
    if (!isLifted) return;
    // Puts the picture back first, so that the raycast doesn't meet it under the pointer.
    SetLifted(false);
    std::vector<RaycastHit> hits;
    Canvases::Raycast(event.position, hits);
    for (const RaycastHit& hit : hits) {
        if (hit.object->GetInParents<Sortable>()) return ChangePlaces(hit.object->GetInParents<Sortable>()->object);
    }
}

void Sortable::OnSubmit(const CanvasEvent&) { SetLifted(!isLifted && CanBeLifted()); }
void Sortable::OnCancel(const CanvasEvent&) { SetLifted(false); }

void Sortable::OnMove(const MoveEvent& event) {
    if (!isLifted) return Selectable::OnMove(event);
    // The selection stays on this object, so further presses carry it on.
    if (const auto next = FindSelectable(event.direction)) ChangePlaces(next->object);
}

void Sortable::OnDeselect(const CanvasEvent& event) {
    SetLifted(false);
    Selectable::OnDeselect(event);
}

void Sortable::OnDisabled() {
    SetLifted(false);
    Selectable::OnDisabled();
}

void Sortable::Describe(TypeBuilder<Sortable>& type) {
    type.Base<Selectable>();
    type.Fields<&Sortable::picture>();
}

} // namespace engine
