#include "hold/repair_buttons.h"

#include "core/application_events.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/reflection/type_builder.h"
#include "hold/grid_manager.h"
#include "hold/repair_action_handler.h"
#include "input/murkwell_input_manager.h"
#include "items/item_manager.h"
#include "ui/custom_selectable.h"
#include "ui/tooltips/tooltip_requester.h"

namespace murkwell {

void RepairButton::OnEnabled() {
    GameEvents& events = *GameEvents::Instance;
    events.OnItemPickedUp.Add(this, &RepairButton::OnItemPickedUp);
    events.OnItemRemovedFromCursor.Add(this, &RepairButton::OnItemRemovedFromCursor);
    events.OnItemPlaceComplete.Add(this, &RepairButton::OnItemPlaceComplete);
    MurkwellInputManager& input = *GameManager::Instance->Input;
    CheckForAction(input.GetActiveActionSet());
    input.OnPlayerActionSetChanged.Add(this, &RepairButton::CheckForAction);
}

void RepairButton::OnDisabled() {
    GameManager::Instance->Input->OnPlayerActionSetChanged.Remove(this, &RepairButton::CheckForAction);
    if (!GameEvents::Instance) return;
    GameEvents& events = *GameEvents::Instance;
    events.OnItemPickedUp.Remove(this, &RepairButton::OnItemPickedUp);
    events.OnItemRemovedFromCursor.Remove(this, &RepairButton::OnItemRemovedFromCursor);
    events.OnItemPlaceComplete.Remove(this, &RepairButton::OnItemPlaceComplete);
}

void RepairButton::OnItemPlaceComplete(Ref<GridObject>, bool result) {
    if (result) SetHandsAreFree(true);
}

void RepairButton::SetHandsAreFree(bool handsAreFree) {
    selectable->SetInteractable(handsAreFree);
    if (tooltipRequester) tooltipRequester->SetEnabled(handsAreFree);
}

void EnterRepairModeButton::OnEnabled() {
    RepairButton::OnEnabled();
    GameEvents::Instance->OnMaintenanceModeToggled.Add(this, &EnterRepairModeButton::OnMaintenanceModeToggled);
    if (repairAllButton) repairAllButton->onClick.Add(this, &EnterRepairModeButton::HandleRepairAllPressed);
    OnMaintenanceModeToggled(GameManager::Instance->GridManager->IsInRepairMode);
}

void EnterRepairModeButton::OnDisabled() {
    if (repairAllAction) repairAllAction->OnPressBegin.Remove(this, &EnterRepairModeButton::HandleRepairAllPressed);
    repairAllAction = {};
    if (repairAllButton) repairAllButton->onClick.Remove(this, &EnterRepairModeButton::HandleRepairAllPressed);
    if (GameEvents::Instance) {
        GameEvents::Instance->OnMaintenanceModeToggled.Remove(this, &EnterRepairModeButton::OnMaintenanceModeToggled);
    }
    RepairButton::OnDisabled();
}

// A finger has the action's own button.
void EnterRepairModeButton::OnPointerClick(const PointerEvent& event) {
    if (GameManager::Instance->Input->IsUsingKeyboardMouse()) OnSubmit(event);
}

void EnterRepairModeButton::OnSubmit(const CanvasEvent&) {
    const auto grids = GameManager::Instance->GridManager;
    if (grids && IsUsable()) grids->ToggleRepairMode();
}

void EnterRepairModeButton::OnMaintenanceModeToggled(bool isActive) {
    if (tooltipRequester) {
        tooltipRequester->SetEnabled(isActive);
        isActive ? ApplicationEvents::Instance->TriggerUITooltipRequested(tooltipRequester)
                 : ApplicationEvents::Instance->TriggerUITooltipClearRequested(tooltipRequester, false);
    }
    localizedButtonText->SetReference(isActive ? disabledRepairModeTag : enabledRepairModeTag);
    localizedButtonText->SetEnabled(true);
}

void EnterRepairModeButton::CheckForAction(Shared<MurkwellPlayerActionSet> actionSet) {
    if (repairAllAction) repairAllAction->OnPressBegin.Remove(this, &EnterRepairModeButton::HandleRepairAllPressed);
    repairAllAction = {};
    bool isToggleOffered = false;
    for (const auto& offered : actionSet->PlayerActions()) {
        const std::string& key = offered->promptString;
        if (key == repairAllPromptKey) repairAllAction = offered;
        isToggleOffered |= key == enterRepairModePromptKey || key == exitRepairModePromptKey;
    }
    basicButton->SetInteractable(isToggleOffered);
    if (customSelectable) customSelectable->SetEnabled(isToggleOffered);
    if (repairAllAction) repairAllAction->OnPressBegin.Add(this, &EnterRepairModeButton::HandleRepairAllPressed);
}

void EnterRepairModeButton::HandleRepairAllPressed() {
    GridManager& grids = *GameManager::Instance->GridManager;
    if (grids.IsInRepairMode) grids.ToggleRepairMode();
}

void RepairAllButton::OnEnabled() {
    RepairButton::OnEnabled();
    GameEvents& events = *GameEvents::Instance;
    events.OnItemInventoryChanged.Add(this, &RepairAllButton::EvaluateState);
    events.OnPlayerFundsChanged.Add(this, &RepairAllButton::EvaluateState);
    events.OnItemsRepaired.Add(this, &RepairAllButton::EvaluateState);
    EvaluateState();
}

void RepairAllButton::OnDisabled() {
    if (GameEvents::Instance) {
        GameEvents& events = *GameEvents::Instance;
        events.OnItemInventoryChanged.Remove(this, &RepairAllButton::EvaluateState);
        events.OnPlayerFundsChanged.Remove(this, &RepairAllButton::EvaluateState);
        events.OnItemsRepaired.Remove(this, &RepairAllButton::EvaluateState);
    }
    RepairButton::OnDisabled();
}

void RepairAllButton::OnPointerClick(const PointerEvent& event) {
    if (!GameManager::Instance->Input->IsUsingTouchInput()) OnSubmit(event);
}

void RepairAllButton::OnSubmit(const CanvasEvent&) {
    if (IsUsable()) RepairActionHandler::RepairAll();
}

void RepairAllButton::SetHandsAreFree(bool handsAreFree) {
    RepairButton::SetHandsAreFree(handsAreFree);
    if (handsAreFree) EvaluateState();
    if (!action) return;
    const bool isUsable = handsAreFree && RepairActionHandler::CanRepairAll();
    isUsable ? action->Enable() : action->Disable(false);
}

void RepairAllButton::CheckForAction(Shared<MurkwellPlayerActionSet> actionSet) {
    if (!actionSet) return;
    for (const auto& offered : actionSet->PlayerActions()) {
        if (offered->promptString == "button.repair-all") action = offered;
    }
}

void RepairAllButton::EvaluateState() {
    const Decimal cost = GameManager::Instance->ItemManager->GetRepairAllCost();
    localizedButtonText->SetArguments({RepairActionHandler::GetFormattedCostString(cost)});
    localizedButtonText->Refresh();
    localizedButtonText->SetEnabled(true);
}

void RepairButton::Describe(TypeBuilder<RepairButton>& type) {
    type.Base<Component>();
    type.Fields<&RepairButton::tooltipRequester, &RepairButton::selectable, &RepairButton::basicButton,
                &RepairButton::localizedButtonText>();
}

void EnterRepairModeButton::Describe(TypeBuilder<EnterRepairModeButton>& type) {
    type.Base<RepairButton>();
    type.Fields<&EnterRepairModeButton::enabledRepairModeTag, &EnterRepairModeButton::disabledRepairModeTag,
                &EnterRepairModeButton::enterRepairModePromptKey, &EnterRepairModeButton::exitRepairModePromptKey,
                &EnterRepairModeButton::repairAllPromptKey, &EnterRepairModeButton::repairAllButton,
                &EnterRepairModeButton::customSelectable>();
}

void RepairAllButton::Describe(TypeBuilder<RepairAllButton>& type) { type.Base<RepairButton>(); }

} // namespace murkwell
