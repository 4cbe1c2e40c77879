/*
 * Turns a tap on its area into a press of the action that leads back. It finds that action by its
 * prompt when enabled, when the prompt is changed and when the active action set changes. Lifting
 * the finger forces the action down, and disabling the component forces it up again.
 */
#include "input/touch/mobile_popup_dismisser.h"

#include <algorithm>

#include "core/managers.h"
#include "engine/reflection/type_builder.h"
#include "input/murkwell_input_manager.h"

namespace murkwell {

void MobilePopupDismisser::OnEnabled() {
    CheckCurrentActionSet();
    Listen(Input().OnPlayerActionSetChanged, &MobilePopupDismisser::CheckForAction);
}

void MobilePopupDismisser::OnDisabled() {
    // The field is emptied before ForcePointerUp runs, so whatever that call sets off finds no
    // action here.
    if (const auto action = std::exchange(_backAction, {})) action->ForcePointerUp();
}

void MobilePopupDismisser::SetPromptName(std::string inPromptName) {
    _backActionPromptName = std::move(inPromptName);
    CheckCurrentActionSet();
}

void MobilePopupDismisser::CheckCurrentActionSet() { CheckForAction(Input().GetActiveActionSet()); }

void MobilePopupDismisser::CheckForAction(Shared<MurkwellPlayerActionSet> set) {
    const auto& offered = set->PlayerActions();
    // Compares prompts only; the first match in the set's order wins.
    const auto found =
        std::ranges::find(offered, _backActionPromptName, [](const auto& one) { return one->promptString; });
    if (found != offered.end()) _backAction = *found;
}

void MobilePopupDismisser::OnPointerUp(const PointerEvent& /*event*/) {
    if (_backAction) _backAction->ForcePointerDown();
}

void MobilePopupDismisser::Describe(TypeBuilder<MobilePopupDismisser>& type) {
    type.Base<Component>();
    type.Fields<&MobilePopupDismisser::_backActionPromptName>();
    type.Method<&MobilePopupDismisser::SetPromptName>("SetPromptName");
}

} // namespace murkwell
