/*
 * Works out a rectangle from its anchors, pivot, size and position within its parent. Setters only
 * store values and call MarkMoved; Place does the sums when Rect or LocalPosition is next asked
 * for, going up through the parents first. So everything in here reads the rectangle through those
 * two and not from the cached members. MarkMoved also passes the change on to the graphic, mask
 * and layout beside it.
 */
#include "engine/canvas/rect_transform.h"

#include <glm/common.hpp>
#include <glm/matrix.hpp>

#include "engine/canvas/canvas.h"
#include "engine/canvas/canvas_contents.h"
#include "engine/canvas/layouts.h"
#include "engine/objects/lifecycle.h"
#include "engine/objects/scene.h"
#include "engine/reflection/type_builder.h"

namespace engine {

Ref<RectTransform> RectTransform::Make(std::string name, Ref<SceneObject> parent) {
    SceneObject& made =
        Lifecycle::Make(std::move(name), parent.Get(), Scenes::Active().Get(), Types::Get(typeid(RectTransform)));
    Lifecycle::Start({&made});
    return Of(&made);
}

RectTransform* RectTransform::Of(const SceneObject* object) {
    Transform* transform = object ? object->transform.Get() : nullptr;
    // Compares the exact type, so a class derived from RectTransform would give null too.
    return transform && typeid(*transform) == typeid(RectTransform) ? static_cast<RectTransform*>(transform) : nullptr;
}

void RectTransform::SetAnchors(const Vector2& min, const Vector2& max) {
    if (anchorMin == min && anchorMax == max) return;
    anchorMin = min;
    anchorMax = max;
    MarkMoved();
}

void RectTransform::SetPivot(const Vector2& newPivot) {
    if (pivot == newPivot) return;
    pivot = newPivot;
    MarkMoved();
}

void RectTransform::SetPivotInPlace(const Vector2& newPivot) {
    // How far the pivot travels in local units: from 0 to 0.5 on a width of 100 is 50. Scale and
    // rotation then turn that into the parent's units, so the rectangle stays where it is.
    const Vector2 inside = (newPivot - pivot) * Rect().Size();
    const Vector3 moved = LocalRotation() * (LocalScale() * Vector3(inside, 0));
    // The pivot also shifts where the anchors hold the rectangle, so the place is set after it.
    const Vector3 place = LocalPosition() + moved;
    SetPivot(newPivot);
    SetLocalPosition(place);
}

void RectTransform::SetAnchoredPosition(const Vector2& position) {
    if (anchoredPosition == position) return;
    anchoredPosition = position;
    MarkMoved();
}

void RectTransform::SetSizeDelta(const Vector2& delta) {
    if (sizeDelta == delta) return;
    sizeDelta = delta;
    MarkMoved();
}

void RectTransform::SetOffsets(const Vector2& min, const Vector2& max) {
    SetSizeDelta(max - min);
    // Uses the sizeDelta set just above, so the order matters. Offsets of 10 and -30 with the
    // pivot at 0.5 give a size of -40 and a position of -10.
    SetAnchoredPosition(min + sizeDelta * pivot);
}

// Leaves out what the anchors add: if they span 200 and sizeDelta is -50, the size is 150, and
// asking for 100 makes sizeDelta -100.
void RectTransform::SetSize(const Vector2& size) { SetSizeDelta(sizeDelta + size - Rect().Size()); }

const engine::Rect& RectTransform::Rect() const {
    Place();
    return rect;
}

const Vector3& RectTransform::LocalPosition() const {
    Place();
    return localPosition;
}

void RectTransform::SetLocalPosition(const Vector3& position) {
    if (LocalPosition() == position) return;
    // Anchors and parent add the same amount before and after, so the difference can go straight
    // into the anchored position. They have no say over z, which is stored as it is.
    anchoredPosition += Vector2(position) - Vector2(LocalPosition());
    localPosition.z = position.z;
    MarkMoved();
}

void RectTransform::Place() const {
    if (isPlaced) return;
    isPlaced = true;
    const RectTransform* parent = Parent();
    const engine::Rect around = parent ? parent->Rect() : engine::Rect();
    const Vector2 held = (anchorMax - anchorMin) * around.Size();
    const Vector2 size = held + sizeDelta;
    // The pivot's place in the parent's space. In a parent from -100 to 100, anchors 0 and 1,
    // pivot 0.5 and position 5 give -100 + 0 + 100 + 5 = 5.
    const Vector2 place = around.Min() + anchorMin * around.Size() + held * pivot + anchoredPosition;
    auto& self = const_cast<RectTransform&>(*this); // the local position follows from the rest
    self.localPosition.x = place.x;
    self.localPosition.y = place.y;
    // Relative to the pivot: a width of 80 with the pivot at 0.25 reaches from -20 to 60.
    rect = {-size.x * pivot.x, -size.y * pivot.y, size.x, size.y};
}

std::array<Vector2, 4> RectTransform::Corners() const {
    const engine::Rect& own = Rect();
    const auto corner = [&](float x, float y) { return Vector2(ToWorld({x, y, 0})); };
    const Vector2 min = own.Min();
    const Vector2 max = own.Max();
    return {corner(min.x, min.y), corner(min.x, max.y), corner(max.x, max.y), corner(max.x, min.y)};
}

Vector4 RectTransform::AreaOnScreen(const engine::Rect& part) const {
    const glm::mat4& toScreen = LocalToWorld();
    const Vector2 centre(toScreen * Vector4(part.Centre(), 0, 1));
    // Adding up the absolute axes gives the upright box around a turned rectangle: 100 by 20
    // turned by 90 degrees reaches 10 sideways and 50 up.
    const Vector2 reach =
        (glm::abs(Vector2(toScreen[0])) * part.width + glm::abs(Vector2(toScreen[1])) * part.height) / 2.0f;
    return {centre - reach, centre + reach};
}

Vector2 RectTransform::FromScreen(const Vector2& point) const { return Vector2(ToLocal(Vector3(point, Position().z))); }

// Null also when the parent object has another kind of transform; Place then uses a default Rect.
RectTransform* RectTransform::Parent() const { return object ? Of(object->Parent().Get()) : nullptr; }

void RectTransform::OnEnabled() { Layouts::MarkChanged(*this); }
void RectTransform::OnDisabled() { Layouts::MarkChanged(*this); }

void RectTransform::MarkMoved() {
    // Comes first, so that whoever is told below and asks for the rectangle has it placed afresh.
    isPlaced = false;
    Transform::MarkMoved();
    if (neighbours.graphic) neighbours.graphic->MarkMoved();
    if (neighbours.mask) Canvas::MarkScopesChanged(*this);
    if (neighbours.layout) Layouts::MarkMoved(*this);
}

void RectTransform::MarkTreeChanged() {
    Canvas::MarkTreeChanged(*this);
    Layouts::MarkChanged(*this);
}

void RectTransform::Describe(TypeBuilder<RectTransform>& type) {
    type.Base<Transform>();
    type.Fields<&RectTransform::anchorMin, &RectTransform::anchorMax, &RectTransform::pivot,
                &RectTransform::anchoredPosition, &RectTransform::sizeDelta>();
    type.Property<&RectTransform::Rect>("rect");
}

} // namespace engine
