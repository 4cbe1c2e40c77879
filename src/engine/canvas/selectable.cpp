#include "engine/canvas/selectable.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "engine/canvas/canvas_group.h"
#include "engine/canvas/event_system.h"
#include "engine/reflection/type_builder.h"

namespace engine {
namespace {

std::vector<Selectable*> switchedOn;

// Where a ray from the centre in this direction leaves the rectangle, on the screen.
Vector2 EdgeTowards(const RectTransform& rectangle, const Vector2& direction) {
    const Vector2 local(rectangle.DirectionToLocal(Vector3(direction, 0)));
    const Vector2 share = local / std::max(std::abs(local.x), std::abs(local.y));
    const Rect& rect = rectangle.Rect();
    return Vector2(rectangle.ToWorld(Vector3(rect.Centre() + rect.Size() / 2.0f * share, 0)));
}

Vector2 CentreOf(const RectTransform& rectangle) {
    return Vector2(rectangle.ToWorld(Vector3(rectangle.Rect().Centre(), 0)));
}

} // namespace

Colour ColourBlock::In(SelectionState state) const {
    switch (state) {
        case SelectionState::NORMAL:
            return normal;
        case SelectionState::HIGHLIGHTED:
            return highlighted;
        case SelectionState::PRESSED:
            return pressed;
        case SelectionState::SELECTED:
            return selected;
        case SelectionState::DISABLED:
            return disabled;
    }
    return {0, 0, 0, 1};
}

void Selectable::SetInteractable(bool interactable) {
    if (isInteractable == interactable) return;
    isInteractable = interactable;
    RefreshState();
}

bool Selectable::IsUsable() const {
    return isInteractable && IsActiveAndEnabled() && CanvasGroup::IsInteractable(*object);
}

Ref<Selectable> Selectable::FirstChoice() {
    const auto isOne = [](const Selectable* one) { return one->isFirstChoice && one->IsUsable(); };
    const auto latest = std::find_if(switchedOn.rbegin(), switchedOn.rend(), isOne);
    return latest == switchedOn.rend() ? Ref<Selectable>() : Ref<Selectable>(*latest);
}

void Selectable::Select() { EventSystem::Select(object); }

SelectionState Selectable::State() const {
    if (!IsUsable()) return SelectionState::DISABLED;
    if (isPointerDown) return SelectionState::PRESSED;
    if (hasSelection) return SelectionState::SELECTED;
    return isPointerInside ? SelectionState::HIGHLIGHTED : SelectionState::NORMAL;
}

void Selectable::RefreshState(bool instant) {
    if (IsActiveAndEnabled()) DoStateTransition(State(), instant);
}

void Selectable::DoStateTransition(SelectionState state, bool instant) {
    const Ref<Graphic> graphic = targetGraphic ? targetGraphic : object->Get<Graphic>();
    if (!graphic) return;
    Colour tint = colours.In(state);
    tint = {tint.r * colours.multiplier, tint.g * colours.multiplier, tint.b * colours.multiplier,
            tint.a * colours.multiplier};
    graphic->FadeTint(tint, instant ? 0 : colours.fadeSeconds);
}

void Selectable::OnEnabled() {
    switchedOn.push_back(this);
    hasSelection = EventSystem::Selected() == object;
    RefreshState(true);
}

void Selectable::OnDisabled() {
    std::erase(switchedOn, this);
    isPointerInside = isPointerDown = false;
    if (EventSystem::Selected() == object) EventSystem::Select({});
    hasSelection = false;
}

void Selectable::OnPointerEnter(const PointerEvent&) {
    isPointerInside = true;
    RefreshState();
}

void Selectable::OnPointerExit(const PointerEvent& event) {
    if (!event.hasFullyLeft) return;
    isPointerInside = false;
    RefreshState();
}

void Selectable::OnPointerDown(const PointerEvent& event) {
    if (event.button != PointerButton::LEFT) return;
    isPointerDown = true;
    if (IsUsable() && navigation.mode != Navigation::NONE) EventSystem::Select(object, event);
    RefreshState();
}

void Selectable::OnPointerUp(const PointerEvent& event) {
    if (event.button != PointerButton::LEFT) return;
    isPointerDown = false;
    RefreshState();
}

void Selectable::OnSelect(const CanvasEvent&) {
    hasSelection = true;
    RefreshState();
}

void Selectable::OnDeselect(const CanvasEvent&) {
    hasSelection = false;
    RefreshState();
}

Ref<Selectable> Selectable::FindSelectable(MoveDirection direction) {
    switch (direction) {
        case MoveDirection::UP:
            return FindSelectableOnUp();
        case MoveDirection::DOWN:
            return FindSelectableOnDown();
        case MoveDirection::LEFT:
            return FindSelectableOnLeft();
        case MoveDirection::RIGHT:
            return FindSelectableOnRight();
    }
    return {};
}

void Selectable::OnMove(const MoveEvent& event) {
    const Ref<Selectable> next = FindSelectable(event.direction);
    if (next && next->IsActiveAndEnabled()) EventSystem::Select(next->object, event);
}

Ref<Selectable> Selectable::FindNeighbour(MoveDirection direction) const {
    const bool isVertical = direction == MoveDirection::UP || direction == MoveDirection::DOWN;
    const auto wanted = isVertical ? Navigation::VERTICAL : Navigation::HORIZONTAL;
    if (navigation.mode != Navigation::EXPLICIT && navigation.mode != Navigation::AUTOMATIC &&
        navigation.mode != wanted) {
        return {};
    }
    const bool isExplicit = navigation.mode == Navigation::EXPLICIT;
    switch (direction) {
        case MoveDirection::UP:
            return isExplicit ? navigation.up : FindAutomatic({0, 1});
        case MoveDirection::DOWN:
            return isExplicit ? navigation.down : FindAutomatic({0, -1});
        case MoveDirection::LEFT:
            return isExplicit ? navigation.left : FindAutomatic({-1, 0});
        case MoveDirection::RIGHT:
            return isExplicit ? navigation.right : FindAutomatic({1, 0});
    }
    return {};
}

// The nearest one, where a way to the side counts for more than a way ahead.
Ref<Selectable> Selectable::FindAutomatic(const Vector2& direction) const {
    const auto& own = Rectangle();
    const Vector2 start = EdgeTowards(own, direction);
    Selectable* best = nullptr;
    float bestScore = 0;
    for (Selectable* other : switchedOn) {
        if (other == this || other->navigation.mode == Navigation::NONE || !other->IsUsable()) continue;
        const Vector2 way = CentreOf(other->Rectangle()) - start;
        const float ahead = glm::dot(way, direction);
        if (ahead <= 0) continue;
        const float score = ahead / glm::dot(way, way);
        if (score <= bestScore) continue;
        best = other;
        bestScore = score;
    }
    return best;
}

EnumTable Describe(Navigation::Mode) {
    return {"Mode",
            {{"NONE", Navigation::NONE},
             {"HORIZONTAL", Navigation::HORIZONTAL},
             {"VERTICAL", Navigation::VERTICAL},
             {"AUTOMATIC", Navigation::AUTOMATIC},
             {"EXPLICIT", Navigation::EXPLICIT}}};
}

void ColourBlock::Describe(TypeBuilder<ColourBlock>& type) {
    type.Fields<&ColourBlock::normal, &ColourBlock::highlighted, &ColourBlock::pressed, &ColourBlock::selected,
                &ColourBlock::disabled, &ColourBlock::multiplier, &ColourBlock::fadeSeconds>();
}

void Navigation::Describe(TypeBuilder<Navigation>& type) {
    type.Fields<&Navigation::mode, &Navigation::up, &Navigation::down, &Navigation::left, &Navigation::right>();
}

void Selectable::Describe(TypeBuilder<Selectable>& type) {
    type.Base<Component>();
    type.Fields<&Selectable::targetGraphic, &Selectable::colours, &Selectable::navigation, &Selectable::isInteractable,
                &Selectable::isFirstChoice>();
    type.Method<&Selectable::Select>("Select");
}

} // namespace engine
