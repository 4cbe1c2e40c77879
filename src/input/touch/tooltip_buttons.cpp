/*
 * Keeps the buttons in an item's tooltip in line with the actions the player has. A change of
 * action set is only noted when it happens, and OnLateFrame refreshes from the last one noted, so
 * several changes in a frame cost one refresh. Each refresh hides all buttons, then shows and
 * fills in those that an action asks for, and tells the touch controls of the tooltip and the
 * shops the same.
 */
#include "input/touch/tooltip_buttons.h"

#include "core/game_manager.h"
#include "engine/reflection/type_builder.h"
#include "hold/cursor_proxy.h"
#include "hold/grid_manager.h"
#include "input/murkwell_input_manager.h"
#include "input/on_screen_control_manager.h"
#include "texts/language_manager.h"

namespace murkwell {

void TooltipButton::Init(const Shared<MurkwellPlayerActionBase>& action) {
    localizedString->SetReference({LanguageManager::STRING_TABLE, action->promptString, action->LocalizationArguments});
    if (!holdInfo) return;
    // The key is set before the object is activated, so a ring that was inactive searches with the
    // new key when it is enabled. For actions that are not holds the ring is hidden.
    holdInfo->SetPromptKey(action->promptString);
    holdInfo->object->SetActive(bool(action.As<MurkwellPlayerActionHold>()));
}

// The cursor stays with the item.
void TooltipButton::OnPointerDown(const PointerEvent& /*event*/) {
    if (Input().IsUsingTouchInput()) Grids().cursorProxy->BlockUpdateInputLocationUntilNextTouch();
}

void TooltipButtonManager::OnEnabled() {
    MurkwellInputManager& input = Input();
    Listen(input.OnPlayerActionSetChanged, &TooltipButtonManager::OnActivePlayerActionSetChanged);
    RefreshTooltipButtons(input.GetActiveActionSet());
}

void TooltipButtonManager::OnLateFrame() {
    // Taking the set out makes the refresh run once per change, and leaves room for a change that
    // arrives during it.
    if (auto set = std::exchange(actionSetToUpdateTo, {})) RefreshTooltipButtons(std::move(set));
}

void TooltipButtonManager::RefreshTooltipButtons(Shared<MurkwellPlayerActionSet> set) {
    // Everything is hidden first, so no prompt of the former set stays behind; a null set leaves
    // it that way.
    for (const auto& [key, button] : buttons) {
        button->object->SetActive(false);
        ShowTouchButton(key, false);
    }
    if (!set) return;
    for (const auto& action : set->PlayerActions()) {
        // Actions kept out of tooltips, and those whose prompt has no button here, are passed
        // over.
        const auto* button = action->showInTooltip ? buttons.Find(action->promptString) : nullptr;
        if (!button) continue;
        (*button)->object->SetActive(true);
        (*button)->Init(action);
        ShowTouchButton(action->promptString, true);
    }
}

void TooltipButtonManager::ShowTouchButton(const std::string& key, bool show) {
    const auto controls = Game().OnScreenControlManager;
    if (!controls) return;
    if (controls->TooltipManager) controls->TooltipManager->SetButtonVisiblity(key, show);
    for (const auto& store : controls->StoreTooltipButtonControllers) store->SetButtonVisibility(key, show);
}

void TooltipButton::Describe(TypeBuilder<TooltipButton>& type) {
    type.Base<Component>();
    type.Fields<&TooltipButton::localizedString, &TooltipButton::holdInfo>();
}

void TooltipButtonManager::Describe(TypeBuilder<TooltipButtonManager>& type) {
    type.Base<Component>();
    type.Fields<&TooltipButtonManager::buttons>();
}

} // namespace murkwell
