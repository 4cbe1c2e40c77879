/*
 * Runs the on-screen buttons for repair mode and for repairing everything. The shared base follows
 * what the player holds and hands the current action set to each button's CheckForAction, at once
 * and again on every change. The mode button then works when the set offers the toggle, and the
 * repair-all button keeps the matching action so that both can be enabled or disabled together.
 * Clicks and submits end in the grid manager or in RepairActionHandler, whose events bring the
 * texts and states up to date.
 */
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
    GameEvents& events = Events();
    Listen(events.OnItemPickedUp, &RepairButton::OnItemPickedUp);
    Listen(events.OnItemRemovedFromCursor, &RepairButton::OnItemRemovedFromCursor);
    Listen(events.OnItemPlaceComplete, &RepairButton::OnItemPlaceComplete);
    MurkwellInputManager& input = Input();
    // Read once by hand, since the event below tells of later changes only and a set may already
    // be active.
    CheckForAction(input.GetActiveActionSet());
    Listen(input.OnPlayerActionSetChanged, &RepairButton::CheckForAction);
}

void RepairButton::OnItemPlaceComplete(Ref<GridObject>, bool result) {
    // After a failed placement the hands keep the state they had.
    if (result) SetHandsAreFree(true);
}

void RepairButton::SetHandsAreFree(bool handsAreFree) {
    selectable->SetInteractable(handsAreFree);
    if (tooltipRequester) tooltipRequester->SetEnabled(handsAreFree);
}

void EnterRepairModeButton::OnEnabled() {
    // The base goes first to set up the shared subscriptions and the check for the toggle action.
    RepairButton::OnEnabled();
    Listen(Events().OnMaintenanceModeToggled, &EnterRepairModeButton::OnMaintenanceModeToggled);
    if (repairAllButton) Listen(repairAllButton->onClick, &EnterRepairModeButton::HandleRepairAllPressed);
    // Shows the mode as it is now, because it may have been switched on before this button was
    // enabled.
    OnMaintenanceModeToggled(Grids().IsInRepairMode);
}

// A finger has the action's own button.
void EnterRepairModeButton::OnPointerClick(const PointerEvent& event) {
    if (Input().IsUsingKeyboardMouse()) OnSubmit(event);
}

void EnterRepairModeButton::OnSubmit(const CanvasEvent&) {
    const auto grids = Game().GridManager;
    // IsUsable joins two conditions kept in different places: selectable follows the free hands,
    // and basicButton follows whether CheckForAction found the toggle.
    if (grids && IsUsable()) grids->ToggleRepairMode();
}

void EnterRepairModeButton::OnMaintenanceModeToggled(bool isActive) {
    if (tooltipRequester) {
        tooltipRequester->SetEnabled(isActive);
        isActive ? ApplicationEvents::Instance->TriggerUITooltipRequested(tooltipRequester)
                 : ApplicationEvents::Instance->TriggerUITooltipClearRequested(tooltipRequester, false);
    }
    // The text names what a press will do, so the tag for disabling is shown while the mode is on.
    localizedButtonText->SetReference(isActive ? disabledRepairModeTag : enabledRepairModeTag);
    localizedButtonText->SetEnabled(true);
}

void EnterRepairModeButton::CheckForAction(Shared<MurkwellPlayerActionSet> actionSet) {
    // The old action must be let go before its reference is dropped, or it would go on calling
    // this button after the set has changed.
    if (repairAllAction) repairAllAction->OnPressBegin.Remove(this, &EnterRepairModeButton::HandleRepairAllPressed);
    repairAllAction = {};
    bool isToggleOffered = false;
    for (const auto& offered : actionSet->PlayerActions()) {
        const std::string& key = offered->promptString;
        if (key == repairAllPromptKey) repairAllAction = offered;
        // RepairActionHandler swaps the prompt of one and the same action when the mode changes,
        // so either key means that the toggle is on offer. Testing for the enter key alone would
        // turn the button off during repair mode.
        isToggleOffered |= key == enterRepairModePromptKey || key == exitRepairModePromptKey;
    }
    basicButton->SetInteractable(isToggleOffered);
    if (customSelectable) customSelectable->SetEnabled(isToggleOffered);
    if (repairAllAction) Listen(repairAllAction->OnPressBegin, &EnterRepairModeButton::HandleRepairAllPressed);
}

void EnterRepairModeButton::HandleRepairAllPressed() {
    GridManager& grids = Grids();
    // The toggle works both ways, so without this test repairing everything would switch repair
    // mode on when it was off. For the action this runs as the press begins, before the hold is
    // complete.
    if (grids.IsInRepairMode) grids.ToggleRepairMode();
}

void RepairAllButton::OnEnabled() {
    // Read from the grid because the pick-up events do not tell what is in hand already.
    // EvaluateState below depends on it.
    areHandsFree = !Grids().IsCurrentlyHoldingObject();
    RepairButton::OnEnabled();
    GameEvents& events = Events();
    Listen(events.OnItemInventoryChanged, &RepairAllButton::EvaluateState);
    Listen(events.OnPlayerFundsChanged, &RepairAllButton::EvaluateState);
    Listen(events.OnPlayerDamageChanged, &RepairAllButton::EvaluateState);
    Listen(events.OnItemsRepaired, &RepairAllButton::EvaluateState);
    EvaluateState();
}

void RepairAllButton::OnPointerClick(const PointerEvent& event) {
    // A touch does nothing here and leaves the repair to the hold action.
    if (!Input().IsUsingTouchInput()) OnSubmit(event);
}

void RepairAllButton::OnSubmit(const CanvasEvent&) {
    // RepairAll checks cost and funds for itself, so a state that has gone stale cannot overspend.
    if (IsUsable()) RepairActionHandler::RepairAll();
}

void RepairAllButton::SetHandsAreFree(bool handsAreFree) {
    areHandsFree = handsAreFree;
    RepairButton::SetHandsAreFree(handsAreFree);
    // Must follow the base call, which makes the button interactable on free hands alone. With
    // free hands and a cost of 0, the base turns it on and EvaluateState turns it off again.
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

// Writes the price whatever the state, then lets the button work only with free hands and a cost
// that is above zero and can be paid. At a cost of 120 and funds of 100 the text is in the
// negative colour and the button rests.
void RepairAllButton::EvaluateState() {
    const Decimal cost = Items().GetRepairAllCost();
    localizedButtonText->SetArguments({RepairActionHandler::GetFormattedCostString(cost)});
    localizedButtonText->Refresh();
    localizedButtonText->SetEnabled(true);
    selectable->SetInteractable(areHandsFree && RepairActionHandler::CanRepairAll());
}

void RepairButton::Describe(TypeBuilder<RepairButton>& type) {
    type.Base<Component>();
    type.Fields<&RepairButton::tooltipRequester, &RepairButton::selectable, &RepairButton::basicButton,
                &RepairButton::localizedButtonText>();
}

// The prompt keys are described fields too, so CheckForAction compares with whatever they hold and
// not with fixed strings.
void EnterRepairModeButton::Describe(TypeBuilder<EnterRepairModeButton>& type) {
    type.Base<RepairButton>();
    type.Fields<&EnterRepairModeButton::enabledRepairModeTag, &EnterRepairModeButton::disabledRepairModeTag,
                &EnterRepairModeButton::enterRepairModePromptKey, &EnterRepairModeButton::exitRepairModePromptKey,
                &EnterRepairModeButton::repairAllPromptKey, &EnterRepairModeButton::repairAllButton,
                &EnterRepairModeButton::customSelectable>();
}

void RepairAllButton::Describe(TypeBuilder<RepairAllButton>& type) { type.Base<RepairButton>(); }

} // namespace murkwell
