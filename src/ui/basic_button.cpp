/*
 * Passes a button's state on to additional graphics and lets fixed neighbours take the place of
 * the usual navigation. DoStateTransition may first replace the state for touch input, then gives
 * the same one to the base button and to every additional graphic. The Find methods of the derived
 * class ask the base only where no neighbour is set.
 */
#include "ui/basic_button.h"

#include "core/managers.h"
#include "engine/canvas/graphic.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "input/murkwell_input_manager.h"

namespace murkwell {

std::string BasicButton::GraphicalTransition::ToString() const {
    return _graphic ? _graphic->Name() : "GraphicalTransition";
}

void BasicButton::GraphicalTransition::Show(SelectionState state, bool instant) const {
    // A graphic that is switched off keeps its tint and takes on the colour of the next transition
    // that finds it active.
    if (!_graphic || !_graphic->object->IsActive()) return;
    _graphic->FadeTint(_colors.In(state), instant ? 0 : _colors.fadeSeconds);
}

void BasicButton::DoStateTransition(SelectionState state, bool instant) {
    const bool looksChosen = state == SelectionState::HIGHLIGHTED || state == SelectionState::SELECTED;
    // Replaced before the base call, so the button and its additional graphics agree. States other
    // than highlighted and selected pass unchanged.
    if (looksChosen && _preventSelectedStateForTouchInput && Input().IsUsingTouchInput()) {
        state = SelectionState::NORMAL;
    }
    Button::DoStateTransition(state, instant);
    for (const auto& transition : _additionalGraphics) transition.Show(state, instant);
}

void BasicButton::GraphicalTransition::Describe(TypeBuilder<GraphicalTransition>& type) {
    type.Fields<&GraphicalTransition::_graphic, &GraphicalTransition::_colors>();
}

void BasicButton::Describe(TypeBuilder<BasicButton>& type) {
    type.Base<Button>();
    type.Fields<&BasicButton::_preventSelectedStateForTouchInput, &BasicButton::_additionalGraphics>();
}

Ref<Selectable> SelectableWithNavigationPriority::FindSelectableOnUp() {
    // Each direction is decided by itself, so a button can have a fixed neighbour above and leave
    // the other three to the base's search.
    return upSelectable ? upSelectable : BasicButton::FindSelectableOnUp();
}

Ref<Selectable> SelectableWithNavigationPriority::FindSelectableOnDown() {
    return downSelectable ? downSelectable : BasicButton::FindSelectableOnDown();
}

Ref<Selectable> SelectableWithNavigationPriority::FindSelectableOnLeft() {
    return leftSelectable ? leftSelectable : BasicButton::FindSelectableOnLeft();
}

Ref<Selectable> SelectableWithNavigationPriority::FindSelectableOnRight() {
    return rightSelectable ? rightSelectable : BasicButton::FindSelectableOnRight();
}

void SelectableWithNavigationPriority::Describe(TypeBuilder<SelectableWithNavigationPriority>& type) {
    type.Base<BasicButton>();
    type.Fields<&SelectableWithNavigationPriority::upSelectable, &SelectableWithNavigationPriority::downSelectable,
                &SelectableWithNavigationPriority::leftSelectable,
                &SelectableWithNavigationPriority::rightSelectable>();
}

} // namespace murkwell
