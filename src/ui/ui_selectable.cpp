/*
 * Lets an object take the focus frame when it is selected or pointed at, and give it back when
 * that ends. Depending on the flags, submitting, clicking, disabling or destroying it also
 * releases the frame.
 */
#include "ui/ui_selectable.h"

#include "core/game_manager.h"
#include "engine/canvas/event_system.h"
#include "engine/reflection/type_builder.h"
#include "input/murkwell_input_manager.h"
#include "ui/ui_focus_object.h"

namespace murkwell {

void UISelectable::TakeFocusFrame() {
    if (blockForTouchInput && Input().IsUsingTouchInput()) return;
    const auto frame = Game().UIFocusObject;
    if (frame) frame->SetFocusObject(object, delayForOneFrame);
}

void UISelectable::ClearFocusFrame() {
    const auto game = GameManager::Instance;
    // Not forced, so if another object has already taken the frame, a late exit or deselect here
    // leaves it there.
    if (game && game->UIFocusObject) game->UIFocusObject->ClearFocusObject(object, false);
}

void UISelectable::OnSelect(const CanvasEvent&) { TakeFocusFrame(); }

void UISelectable::OnPointerEnter(const PointerEvent& event) {
    // With strictPointerEnter an enter event counts only if this very object was entered.
    if (!strictPointerEnter || event.entered == object) TakeFocusFrame();
}

void UISelectable::OnDeselect(const CanvasEvent&) { ClearFocusFrame(); }

void UISelectable::OnPointerExit(const PointerEvent& event) {
    if (!event.hasFullyLeft) return;
    ClearFocusFrame();
    // Selecting nothing keeps the mouse from leaving a selection behind; with other input the
    // selection stays.
    if (Input().IsUsingKeyboardMouse()) EventSystem::Select({});
}

void UISelectable::OnSubmit(const CanvasEvent&) {
    if (clearFocusOnSubmit) ClearFocusFrame();
}

void UISelectable::OnPointerClick(const PointerEvent&) {
    if (clearFocusOnSubmit) ClearFocusFrame();
}

void UISelectable::OnDestroyed() {
    if (clearFocusOnDestroy) ClearFocusFrame();
}

void UISelectable::OnDisabled() {
    if (clearFocusOnDisable) ClearFocusFrame();
}

void UISelectable::Describe(TypeBuilder<UISelectable>& type) {
    type.Base<Component>();
    type.Fields<&UISelectable::clearFocusOnSubmit, &UISelectable::clearFocusOnDestroy,
                &UISelectable::clearFocusOnDisable, &UISelectable::delayForOneFrame, &UISelectable::strictPointerEnter,
                &UISelectable::blockForTouchInput>();
}

} // namespace murkwell
