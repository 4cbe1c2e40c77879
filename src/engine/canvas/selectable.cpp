/*
 * Keeps track of which controls are enabled, shows the state of each as a tint and finds where the
 * selection goes from one to the next. Pointer and selection events only set flags; State ranks
 * these, and RefreshState hands the result to DoStateTransition. A direction passes from OnMove
 * through FindSelectable and its virtual methods to FindNeighbour, which takes an explicit link or
 * searches the shared list of enabled selectables. The selection itself belongs to the
 * EventSystem, and hasSelection is a copy that the handlers keep in step.
 */
#include "engine/canvas/selectable.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/canvas/canvas_group.h"
#include "engine/canvas/event_system.h"
#include "engine/reflection/type_builder.h"

namespace engine {
namespace {

// In the order of enabling, which FirstChoice relies on. The pointers own nothing: OnDisabled has
// to take each one out.
std::vector<Selectable*> enabledSelectables;

// How far it is from one area to another one in a direction; infinite when it doesn't lie there. A way to the side
// counts twice, and of two that are equally far the one whose middle is nearer is taken. What lies more to the side
// than ahead comes after all others.
float WayTo(const Vector4& from, const Vector4& to, MoveDirection direction) {
    const bool isVertical = direction == MoveDirection::UP || direction == MoveDirection::DOWN;
    const bool isUpwards = direction == MoveDirection::UP || direction == MoveDirection::RIGHT;
    const int along = isVertical;
    const int across = !isVertical;
    // Areas hold left, bottom, right, top, so along + 2 is the far side of the same axis. For LEFT
    // and DOWN the values are negated, so that larger means further ahead in all four directions.
    const float edge = isUpwards ? from[along + 2] : -from[along];
    const float nearEdge = isUpwards ? to[along] : -to[along + 2];
    const float middle = (isUpwards ? 1 : -1) * (to[along] + to[along + 2]) / 2;
    // The middle decides, not the near edge, so an area that overlaps this one can still be
    // reached.
    if (middle <= edge) return std::numeric_limits<float>::infinity();
    const float aside = std::max({to[across] - from[across + 2], from[across] - to[across + 2], 0.0f});
    const float offset = std::abs(to[across] + to[across + 2] - from[across] - from[across + 2]) / 2;
    const float detour = aside > middle - edge ? 1e5f : 0;
    // From an area of 0 to 100 by 0 to 40, going RIGHT to one of 120 to 220 by 60 to 100: 20
    // ahead, 20 aside counted as 40, and 6 for middles that are 60 apart, which makes 66.
    return detour + std::max(nearEdge - edge, 0.0f) + 2 * aside + 0.1f * offset;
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
    // Reached only by a value that is none of the states.
    return {0, 0, 0, 1};
}

void Selectable::SetInteractable(bool interactable) {
    if (isInteractable == interactable) return;
    isInteractable = interactable;
    RefreshState();
}

bool Selectable::IsUsable() const {
    // Worked out anew at each call, so a change in a canvas group counts here at once, while the
    // tint waits for the next RefreshState.
    return isInteractable && IsActiveAndEnabled() && CanvasGroup::IsInteractable(*object);
}

Ref<Selectable> Selectable::FirstChoice() {
    const auto isOne = [](const Selectable* one) { return one->isFirstChoice && one->IsUsable(); };
    // Searches from the end, where OnEnabled appends. One that can't be used is passed over for an
    // earlier one.
    const auto latest = std::find_if(enabledSelectables.rbegin(), enabledSelectables.rend(), isOne);
    return latest == enabledSelectables.rend() ? Ref<Selectable>() : Ref<Selectable>(*latest);
}

void Selectable::Select() { EventSystem::Select(object); }

SelectionState Selectable::State() const {
    // The order is the ranking: a disabled control never looks pressed, and a selected one doesn't
    // show that the pointer is over it.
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
    // The multiplier works on the alpha too: 0.5 with a multiplier of 2 gives 1.
    tint = {tint.r * colours.multiplier, tint.g * colours.multiplier, tint.b * colours.multiplier,
            tint.a * colours.multiplier};
    graphic->FadeTint(tint, instant ? 0 : colours.fadeSeconds);
}

void Selectable::OnEnabled() {
    enabledSelectables.push_back(this);
    // The object may have been selected while this component was off and heard no OnSelect.
    hasSelection = EventSystem::Selected() == object;
    RefreshState(true);
}

void Selectable::OnDisabled() {
    std::erase(enabledSelectables, this);
    // The exit and the release may not arrive while it is off; flags left set would show a wrong
    // state when it is enabled again.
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
    // Set before the selection, so that a refresh by OnSelect already finds PRESSED. It is set on
    // an unusable control too, where State still answers DISABLED.
    isPointerDown = true;
    if (IsUsable() && navigation.mode != SelectionLinks::NONE) EventSystem::Select(object, event);
    RefreshState();
}

void Selectable::OnPointerUp(const PointerEvent&) {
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
            // Goes through the virtual methods, so a derived class can redirect a single
            // direction.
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
    // Matters for explicit links, which can lead to something switched off; FindAutomatic has
    // already checked its result.
    if (next && next->IsActiveAndEnabled()) EventSystem::Select(next->object, event);
}

Ref<Selectable> Selectable::FindNeighbour(MoveDirection direction) const {
    const bool isVertical = direction == MoveDirection::UP || direction == MoveDirection::DOWN;
    const auto wanted = isVertical ? SelectionLinks::VERTICAL : SelectionLinks::HORIZONTAL;
    // HORIZONTAL and VERTICAL search like AUTOMATIC, but only along their own axis: with
    // HORIZONTAL, UP ends here. NONE matches nothing and ends here for each direction.
    if (navigation.mode != SelectionLinks::EXPLICIT && navigation.mode != SelectionLinks::AUTOMATIC &&
        navigation.mode != wanted) {
        return {};
    }
    if (navigation.mode != SelectionLinks::EXPLICIT) return FindAutomatic(direction);
    switch (direction) {
        case MoveDirection::UP:
            return navigation.up;
        case MoveDirection::DOWN:
            return navigation.down;
        case MoveDirection::LEFT:
            return navigation.left;
        case MoveDirection::RIGHT:
            return navigation.right;
    }
    return {};
}

Ref<Selectable> Selectable::FindAutomatic(MoveDirection direction) const {
    const Vector4 own = Rectangle().AreaOnScreen();
    Selectable* nearest = nullptr;
    float shortest = std::numeric_limits<float>::infinity();
    for (Selectable* other : enabledSelectables) {
        if (other == this || other->navigation.mode == SelectionLinks::NONE || !other->IsUsable()) continue;
        const float way = WayTo(own, other->Rectangle().AreaOnScreen(), direction);
        // Infinity is never less than the start value, so what doesn't lie in the direction is not
        // taken. Of equal ways the one enabled first stays.
        if (way >= shortest) continue;
        nearest = other;
        shortest = way;
    }
    return nearest;
}

EnumTable Describe(SelectionLinks::Mode) {
    return EnumTable::Of<SelectionLinks::NONE, SelectionLinks::HORIZONTAL, SelectionLinks::VERTICAL,
                         SelectionLinks::AUTOMATIC, SelectionLinks::EXPLICIT>();
}

void ColourBlock::Describe(TypeBuilder<ColourBlock>& type) {
    type.Fields<&ColourBlock::normal, &ColourBlock::highlighted, &ColourBlock::pressed, &ColourBlock::selected,
                &ColourBlock::disabled, &ColourBlock::multiplier, &ColourBlock::fadeSeconds>();
}

void SelectionLinks::Describe(TypeBuilder<SelectionLinks>& type) {
    type.Fields<&SelectionLinks::mode, &SelectionLinks::up, &SelectionLinks::down, &SelectionLinks::left,
                &SelectionLinks::right>();
}

void Selectable::Describe(TypeBuilder<Selectable>& type) {
    type.Base<Component>();
    type.Fields<&Selectable::targetGraphic, &Selectable::colours, &Selectable::navigation, &Selectable::isInteractable,
                &Selectable::isFirstChoice>();
    type.Method<&Selectable::Select>("Select");
}

} // namespace engine
