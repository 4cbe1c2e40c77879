/*
 * Records on the on-screen control manager which element is under the finger, and clears that when
 * the finger lifts or the element is disabled. MatchesAction ties an element to actions by looking
 * for their prompt string in its own list.
 */
#include "input/ui_element_action_activator.h"

#include <algorithm>

#include "core/game_manager.h"
#include "engine/reflection/type_builder.h"
#include "input/murkwell_player_action.h"
#include "input/on_screen_control_manager.h"

namespace murkwell {

bool UIElementActionActivator::MatchesAction(const MurkwellPlayerActionBase& inAction) const {
    return std::ranges::find(promptKeys, inAction.promptString) != promptKeys.end();
}

void UIElementActionActivator::OnPointerDown(const PointerEvent& /*event*/) {
    const auto manager = Game().OnScreenControlManager;
    if (manager) manager->ActiveActionTouchInputElement = this;
}

void UIElementActionActivator::LetGo() {
    const auto game = GameManager::Instance;
    // OnDisabled leads here too, so neither the game nor its manager is taken for granted.
    const auto manager = game ? game->OnScreenControlManager : nullptr;
    // Another button may have been pressed since; its claim must outlast this release.
    if (manager && manager->ActiveActionTouchInputElement.Get() == this) manager->ActiveActionTouchInputElement = {};
}

void UIElementActionActivator::Describe(TypeBuilder<UIElementActionActivator>& type) {
    type.Base<Component>();
    type.Fields<&UIElementActionActivator::promptKeys>();
}

} // namespace murkwell
