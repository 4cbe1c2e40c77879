/*
 * Shows and hides the touch buttons of tooltips by prompt, ignoring prompts that have no button.
 * For shops a button also stays hidden without a grid manager or while the player holds something.
 */
#include "input/touch/tooltip_touch_buttons.h"

#include "core/game_manager.h"
#include "engine/reflection/type_builder.h"
#include "hold/grid_manager.h"

namespace murkwell {

void TooltipTouchButtonManager::SetButtonVisiblity(std::string_view key, bool visibility) {
    if (const auto* button = buttons.Find(key)) (*button)->SetActive(visibility);
}

void StoreTooltipButtonController::SetButtonVisibility(std::string_view key, bool visibility) {
    const auto grids = Game().GridManager;
    const auto* button = buttons.Find(key);
    // What the player holds is looked at in this call only; picking something up later changes
    // nothing until the next one.
    if (button) (*button)->SetActive(visibility && grids && !grids->IsCurrentlyHoldingObject());
}

void TooltipTouchButtonManager::Describe(TypeBuilder<TooltipTouchButtonManager>& type) {
    type.Base<Component>();
    type.Fields<&TooltipTouchButtonManager::buttons>();
}

void StoreTooltipButtonController::Describe(TypeBuilder<StoreTooltipButtonController>& type) {
    type.Base<Component>();
    type.Fields<&StoreTooltipButtonController::buttons>();
}

} // namespace murkwell
