/*
 * Offers repairs for money through three actions: a press that toggles repair mode, a hold that
 * repairs everything, and a press that repairs what the player points at. Hovering a broken object
 * in repair mode stores its price in repairCost and lists the repair action; a press then charges
 * that stored price, so the hover has to come first. Finished repairs raise events, and these lead
 * back to RefreshRepairAllPrompt, which works out the total again. The static methods hold the
 * rules on cost and funds that the repair-all button uses too.
 */
#include "hold/repair_action_handler.h"

#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/input/devices.h"
#include "hold/grid_cell.h"
#include "hold/grid_manager.h"
#include "hold/grid_object.h"
#include "hold/grid_ui.h"
#include "input/murkwell_control_bindings.h"
#include "input/on_screen_control_manager.h"
#include "items/item_manager.h"
#include "saves/save_data.h"
#include "texts/number_text.h"

namespace murkwell {
namespace {

constexpr float repairAllHoldTimeSec = 1;

// Funds equal to the cost are enough: 50 pays for 50, 49 does not.
bool CanPay(const Decimal& cost) { return Record().Funds() >= cost; }

// Hull damage is itself a grid object with its own item type. A null object counts as no damage,
// so callers may pass an empty cell's object straight in.
bool IsDamage(const Ref<GridObject>& gridObject) {
    return gridObject && gridObject->ItemData()->itemType == ItemType::DAMAGE;
}

bool IsWornByUse(const Ref<GridObject>& gridObject) {
    return gridObject && gridObject->ItemData()->damageMode == DamageMode::DURABILITY;
}

// Damage is broken by its mere presence, while a worn item has to miss some durability. An item at
// full durability, or null, gives false.
bool IsBroken(const Ref<GridObject>& gridObject) {
    return IsDamage(gridObject) ||
           (IsWornByUse(gridObject) && gridObject->spatialItemInstance->GetMissingDurabilityAmount() > 0);
}

// Passes at once when the on-screen controls are not in use. Otherwise the pointer must lie on one
// of them, so that a touch elsewhere on the grid does not spend money.
bool IsTouchOnItsControl() {
    return !OnScreenControlManager::IsInUse() || OnScreenControlManager::HasControlAt(Devices::PointerPosition());
}

} // namespace

RepairActionHandler::RepairActionHandler()
    : BaseGridModeActionHandler(GridMode::MAINTENANCE),
      toggleRepairModeAction(MakeAction<MurkwellPlayerActionPress>({.showInControlArea = true, .priority = 1},
                                                                   "prompt.enter-repair-mode", Controls().RepairMode)),
      repairAllAction(MakeAction<MurkwellPlayerActionHold>(
          {.showInControlArea = true, .requireAccurateTouchInput = true, .priority = 2}, "button.repair-all",
          Controls().RepairAll, repairAllHoldTimeSec)),
      repairAction(MakeAction<MurkwellPlayerActionPress>({.showInTooltip = true, .priority = 3}, "prompt.repair",
                                                         Controls().RepairItem)) {
    toggleRepairModeAction->OnPressComplete.Add(this, &RepairActionHandler::ToggleRepairMode);
    repairAllAction->OnPressComplete.Add(this, &RepairActionHandler::RepairAll);
    repairAction->OnPressComplete.Add(this, &RepairActionHandler::RepairFocusedItem);
    GameEvents& events = Events();
    // The prompt depends on both the repair cost and the funds, so events that can change either
    // one lead to the same refresh.
    Listen(events.OnItemQuickMoved, &RepairActionHandler::RefreshRepairAllPrompt);
    Listen(events.OnPlayerDamageChanged, &RepairActionHandler::RefreshRepairAllPrompt);
    Listen(events.OnPlayerFundsChanged, &RepairActionHandler::RefreshRepairAllPrompt);
    Listen(events.OnItemsRepaired, &RepairActionHandler::RefreshRepairAllPrompt);
    Listen(events.OnMaintenanceModeToggled, &RepairActionHandler::OnMaintenanceModeToggled);
    List({toggleRepairModeAction, repairAllAction});
    // The events tell of later changes only, so the first state has to be worked out here.
    RefreshRepairAllPrompt();
}

std::string RepairActionHandler::GetFormattedCostString(const Decimal& cost) {
    if (!CanPay(cost)) return MoneyText(cost, MurkwellColorTypeEnum::NEGATIVE);
    return "<color=#FFFFFF>" + MoneyText(cost) + "</color>";
}

// A cost of zero means there is nothing to repair and gives false, even though it could be paid.
bool RepairActionHandler::CanRepairAll() {
    const Decimal cost = Items().GetRepairAllCost();
    return cost > 0 && CanPay(cost);
}

void RepairActionHandler::RepairAll() {
    // Checked again because RepairAllButton calls this directly, without going through the action
    // that RefreshRepairAllPrompt enables and disables.
    if (!CanRepairAll()) return;
    Items().RepairHullDamage(false);
    Items().RepairAllItemDurability();
}

void RepairActionHandler::RefreshRepairAllPrompt() {
    const Decimal cost = Items().GetRepairAllCost();
    // The price is written even when the action ends up disabled, so the player can see what is
    // missing. With a cost of 80 and funds of 60 it appears in the negative colour.
    SetPromptArgument(*repairAllAction, GetFormattedCostString(cost));
    CanRepairAll() ? repairAllAction->Enable() : repairAllAction->Disable(true);
}

void RepairActionHandler::SetIsOnCargoTab(bool onCargoTab) {
    isOnCargoTab = onCargoTab;
    UpdateShowRepairMode();
}

// It changes only on the cargo tab, with empty hands.
void RepairActionHandler::UpdateShowRepairMode() {
    SetListed(toggleRepairModeAction, isOnCargoTab && !Grids().currentlyHeldObject);
}

void RepairActionHandler::ToggleRepairMode() { Grids().ToggleRepairMode(); }

void RepairActionHandler::OnMaintenanceModeToggled(bool isActive) {
    toggleRepairModeAction->SetPromptString(isActive ? "prompt.exit-repair-mode" : "prompt.enter-repair-mode");
    // The repair action belongs to repair mode, so it has to go when the mode ends. The cell is
    // refreshed after that, once the list is right.
    if (!isActive) Unlist({repairAction});
    Grids().RefreshCurrentlySelectedCell();
}

void RepairActionHandler::OnItemPickedUp(Ref<GridObject>) { UpdateShowRepairMode(); }
void RepairActionHandler::OnItemRemovedFromCursor(Ref<GridObject>) { UpdateShowRepairMode(); }

void RepairActionHandler::OnItemPlaceComplete(Ref<GridObject>, bool result) {
    // A failed placement changes neither the cost nor what is in hand, so there is nothing to
    // refresh.
    if (!result) return;
    RefreshRepairAllPrompt();
    UpdateShowRepairMode();
}

void RepairActionHandler::OnItemHoveredChanged(Ref<GridObject> gridObject) {
    if (!gridObject || !Grids().IsInRepairMode) return;
    // A held item or an intact target takes back whatever repair was offered before. The price is
    // therefore asked for broken objects only.
    if (Grids().currentlyHeldObject || !IsBroken(gridObject)) return Unlist({repairAction});
    // Kept as a member because RepairCell and RepairItem take exactly this amount off the funds
    // later.
    repairCost = Items().GetRepairCost(*gridObject->spatialItemInstance);
    List({repairAction});
    SetPromptArgument(*repairAction, GetFormattedCostString(repairCost));
    CanPay(repairCost) ? repairAction->Enable() : repairAction->Disable(false);
}

void RepairActionHandler::RepairFocusedItem() {
    if (!IsTouchOnItsControl()) return;
    const auto cell = Grids().lastSelectedCell;
    // The funds are compared again at the press, as they may have changed since the hover.
    if (cell && CanPay(repairCost)) {
        // Damage in the underlay goes before an item lying in the same cell, and one press repairs
        // one of the two at most.
        if (IsDamage(cell->occupyingUnderlayObject)) {
            RepairCell(*cell);
        } else if (IsWornByUse(cell->occupyingObject)) {
            RepairItem(cell->occupyingObject);
        }
    }
    RefreshRepairAllPrompt();
}

void RepairActionHandler::RepairCell(const GridCell& cell) {
    Game().AddFunds(-repairCost);
    const auto damage = cell.occupyingUnderlayObject->spatialItemInstance;
    cell.parentGrid->linkedGrid->RemoveObjectFromGridData(damage, true);
    // Has to come before the hover event: a listener may list the repair action again for the item
    // that is left in the cell, and unlisting afterwards would take that away.
    Unlist({repairAction});
    Events().TriggerItemHoveredChanged(cell.occupyingObject);
    // Reaches RefreshRepairAllPrompt through the subscription made in the constructor, by which
    // time the damage is out of the grid data.
    Events().TriggerOnPlayerDamageChanged();
}

void RepairActionHandler::RepairItem(Ref<GridObject> gridObject) {
    Game().AddFunds(-repairCost);
    // Durability is restored before the events go out, so listeners that ask IsBroken about this
    // object get false.
    gridObject->spatialItemInstance->RepairToFullDurability();
    Unlist({repairAction});
    Events().TriggerItemInventoryChanged(gridObject->ItemData());
    Events().TriggerItemHoveredChanged(gridObject);
    Events().TriggerItemsRepaired();
}

} // namespace murkwell
