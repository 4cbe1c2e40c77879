/*
 * Lets a usable control be pressed by click or by submit; a submit also shows the pressed look for
 * the fade time, then RefreshState() ends it.
 */
#include "engine/canvas/button.h"

#include "engine/async/waits.h"
#include "engine/reflection/type_builder.h"

namespace engine {

void Pressable::OnPointerClick(const PointerEvent&) {
    if (IsUsable()) Press();
}

void Pressable::OnSubmit(const CanvasEvent&) {
    if (!IsUsable()) return;
    StartRoutine(ShowPress());
    Press();
}

Routine Pressable::ShowPress() {
    DoStateTransition(SelectionState::PRESSED, false);
    co_await RealSeconds(colours.fadeSeconds);
    RefreshState();
}

void Button::Describe(TypeBuilder<Button>& type) {
    type.Base<Selectable>();
    type.Fields<&Button::onClick>();
}

} // namespace engine
