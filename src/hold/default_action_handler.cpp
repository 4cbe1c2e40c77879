/*
 * Decides which of picking up, placing, rotating, discarding and taking on board are offered for
 * the item in focus, and carries out the last two itself. Grid events come in through the On...
 * methods, which ask CanPickUp, CanPlace and CanDiscard and list or unlist the prompts to match.
 * The answers depend on the state of the item and the cell, on what is in the hand, and on repair
 * mode, the harvest minigame and the intro quest. One discard action serves all items, so it is
 * set up again each time it is offered.
 */
#include "hold/default_action_handler.h"

#include "core/game_events.h"
#include "core/managers.h"
#include "hold/grid_cell.h"
#include "hold/grid_manager.h"
#include "hold/grid_object.h"
#include "hold/grid_ui.h"
#include "hold/net_tab.h"
#include "hold/storage_mode_action_handler.h"
#include "input/murkwell_control_bindings.h"
#include "input/on_screen_control_manager.h"
#include "story/quest_manager.h"
#include "ui/ui_controller.h"

namespace murkwell {
namespace {

// The usual time; an item's data can override it in TryAddDiscardAction.
constexpr float discardHoldTimeSec = 0.75f;

// Catches still being harvested and items in a quest grid count too. Anything in another state,
// such as a shop's goods, can be neither picked up nor discarded here.
bool BelongsToPlayer(GridObjectState state) {
    using enum GridObjectState;
    return state == IN_INVENTORY || state == IN_STORAGE || state == BEING_HARVESTED || state == IN_QUEST_GRID ||
           state == IN_TRAY;
}

// Checks the kind of grid, not the room in it, which CanPlace does afterwards. The cell's state
// picks the rule: the cargo takes freely movable items, a harvest grid takes back only what is
// being harvested, and a quest grid takes quest items unless its configuration allows others.
bool IsWelcomeAt(const GridCell& cell, const GridObject& gridObject) {
    switch (cell.gridCellState) {
        case GridObjectState::IN_INVENTORY:
            return gridObject.ItemData()->moveMode == MoveMode::FREE;
        case GridObjectState::IN_STORAGE:
            return true;
        case GridObjectState::BEING_HARVESTED:
            return gridObject.state == GridObjectState::BEING_HARVESTED;
        case GridObjectState::IN_QUEST_GRID:
            return gridObject.state == GridObjectState::IN_QUEST_GRID ||
                   cell.parentGrid->gridConfiguration->canAddItemsInQuestMode;
        case GridObjectState::IN_TRAY:
            return !gridObject.ItemData()->forbidStorageTray;
        default:
            return false;
    }
}

// The presence of the storage handler is the sign that the player is at a storage.
bool IsAtStorage() { return bool(Grids().GetActionHandlerOfType<StorageModeActionHandler>()); }

// As when a leak has taken the place of what is in the hand.
bool FitsNowhere(const GridObject& gridObject) {
    // Room in the storage counts only while the player is there to use it.
    return !HasRoomFor(gridObject, GridKey::INVENTORY) && !(IsAtStorage() && HasRoomFor(gridObject, GridKey::STORAGE));
}

} // namespace

// Picking up and placing share one control. They don't compete for an item, since CanPickUp needs
// an empty hand and CanPlace a held object.
DefaultActionHandler::DefaultActionHandler()
    : MovingActionHandler(GridMode::DEFAULT),
      pickUpAction(MakeAction<MurkwellPlayerActionPress>(
          {.showInTooltip = true, .requireAccurateTouchInput = true, .priority = 1}, "prompt.pickup",
          Controls().PickUpPlace)),
      placeAction(MakeAction<MurkwellPlayerActionPress>(
          {.showInTooltip = true, .requireAccurateTouchInput = true, .priority = 1}, "prompt.place",
          Controls().PickUpPlace)),
      discardAction(MakeAction<MurkwellPlayerActionHold>({.showInTooltip = true, .priority = 3}, "prompt.discard",
                                                         Controls().DiscardItem, discardHoldTimeSec)),
      takeOnBoardAction(MakeAction<MurkwellPlayerActionPress>(
          {.showInTooltip = true, .requireAccurateTouchInput = true, .priority = 3}, "prompt.to-cargo",
          Controls().QuickMove)) {
    pickUpAction->OnPressComplete.Add(this, &DefaultActionHandler::OnPickUpPressed);
    placeAction->OnPressComplete.Add(this, &DefaultActionHandler::OnPlacePressed);
    discardAction->OnPressComplete.Add(this, &DefaultActionHandler::OnDiscardPressed);
    takeOnBoardAction->OnPressEnd.Add(this, &DefaultActionHandler::OnTakeOnBoardPressed);
    Listen(Events().OnActivelyHarvestingChanged, &DefaultActionHandler::OnHarvestMinigameToggled);
}

void DefaultActionHandler::OnItemPickedUp(Ref<GridObject> gridObject) {
    Unlist({pickUpAction, placeAction}); // it can be placed once it has moved
    List({rotateAction});
    TryAddDiscardAction(gridObject);
    OfferToTakeOnBoard(gridObject);
}

// A failed placement changes nothing, so the player can try again with the same prompts.
void DefaultActionHandler::OnItemPlaceComplete(Ref<GridObject>, bool result) {
    if (result) Unlist({pickUpAction, placeAction, rotateAction, takeOnBoardAction});
}

void DefaultActionHandler::OnItemRemovedFromCursor(Ref<GridObject>) {
    Unlist({pickUpAction, placeAction, rotateAction, discardAction, takeOnBoardAction});
}

void DefaultActionHandler::OnItemHoveredChanged(Ref<GridObject> gridObject) {
    const bool isHolding = Grids().IsCurrentlyHoldingObject();
    // With something in the hand, hovering over another item must not turn the discard prompt
    // towards that one.
    if (!isHolding) TryAddDiscardAction(gridObject);
    const bool canPickUp = CanPickUp(gridObject);
    SetListed(pickUpAction, canPickUp);
    if (isHolding) return;
    // With on-screen controls an item can be rotated before it is picked up. Without them,
    // rotation is dropped as long as the hand is empty.
    if (canPickUp && OnScreenControlManager::IsInUse()) return OfferRotation(gridObject);
    Unlist({rotateAction});
}

// Whether the held item can be placed depends on the cell as well, so the offer is worked out anew
// at each change of focus.
void DefaultActionHandler::OnFocusedGridCellChanged(Ref<GridCell> gridCell) {
    SetListed(placeAction, CanPlace(Grids().currentlyHeldObject, gridCell));
    TryAddDiscardAction(Grids().GetCurrentlyFocusedObject());
    OfferToTakeOnBoard(Grids().GetCurrentlyFocusedObject());
}

void DefaultActionHandler::OnHarvestMinigameToggled(bool enabled) {
    // Set before anything else, because CanDiscard and CanPickUp read it.
    isInHarvestMinigame = enabled;
    if (enabled) return Unlist({discardAction, pickUpAction});
    TryAddDiscardAction(Grids().GetCurrentlyFocusedObject());
    List({pickUpAction});
}

void DefaultActionHandler::OnDiscardPressed() {
    discardAction->Reset();
    Grids().DiscardCurrentObject();
    // The focus may now be on another item or on none, so the prompt is worked out again.
    TryAddDiscardAction(Grids().GetCurrentlyFocusedObject());
}

void DefaultActionHandler::OnTakeOnBoardPressed() {
    const auto gridObject = Grids().GetCurrentlyFocusedObject();
    if (!gridObject) return;
    // A transfer that finds no place returns false, and the player gets a notification in place of
    // the quick-move event.
    if (Grids().QuickTransferItemToGrid(gridObject, GridKey::INVENTORY, false)) {
        Events().TriggerItemQuickMoved(gridObject);
    } else {
        Screens().ShowNotification(NotificationType::ERROR, "notification.quick-move-failed");
    }
}

// The test for none comes first, as the later ones read the object. Items that aren't freely
// movable stay where they are.
bool DefaultActionHandler::CanPickUp(const Ref<GridObject>& gridObject) const {
    return gridObject && !Grids().IsInRepairMode && !isInHarvestMinigame && !Grids().currentlyHeldObject &&
           BelongsToPlayer(gridObject->state) && gridObject->ItemData()->moveMode == MoveMode::FREE;
}

// Without a held item or a cell there is nothing to place. Only INVALID forbids it: SEMI_VALID
// passes, so a placement shown in the warning colour is still offered.
bool DefaultActionHandler::CanPlace(const Ref<GridObject>& gridObject, const Ref<GridCell>& destinationCell) const {
    if (!gridObject || !destinationCell || !IsWelcomeAt(*destinationCell, *gridObject)) return false;
    return gridObject->GetPlacementState(gridObject->GetPlacementResult()) != CellState::INVALID;
}

// Modes that forbid discarding come first, then ownership, then the item's own rules, and last the
// protection of equipment.
bool DefaultActionHandler::CanDiscard(const Ref<GridObject>& gridObject) const {
    if (Grids().IsInRepairMode || isInHarvestMinigame) return false;
    if (!gridObject || !BelongsToPlayer(gridObject->state)) return false;
    const auto itemData = gridObject->ItemData();
    if (Screens().IsShowingQuestGrid && !itemData->canBeDiscardedDuringQuestPickup) return false;
    // A catch still being harvested can be let go even if its data forbids discarding; the same
    // item in the cargo can't.
    if (gridObject->state != GridObjectState::BEING_HARVESTED && !itemData->canBeDiscardedByPlayer) return false;
    if (itemData->itemType != ItemType::EQUIPMENT || Quests().IsIntroQuestCompleted()) return true;
    // Until the intro quest is completed, equipment can be discarded only from the hand and only
    // when no grid within reach has room. Otherwise a new player could throw away what the quest
    // needs, yet an item with no place left would block the hand for good.
    return gridObject == Grids().currentlyHeldObject && FitsNowhere(*gridObject);
}

// Alert, hold time and text are all written on each offer, or the values of the previous item
// would remain. The action is listed last, when it is complete.
void DefaultActionHandler::TryAddDiscardAction(const Ref<GridObject>& gridObject) {
    if (!CanDiscard(gridObject)) return Unlist({discardAction});
    const auto itemData = gridObject->ItemData();
    discardAction->showAlertOnHold = itemData->showAlertOnDiscardHold;
    // Without the override the hold takes 0.75 seconds; with it and a discardHoldTimeSec of 2, it
    // takes 2.
    discardAction->holdTimeRequiredSec =
        itemData->discardHoldTimeOverride ? itemData->discardHoldTimeSec : discardHoldTimeSec;
    discardAction->SetPromptString(itemData->hasSpecialDiscardAction ? itemData->discardPromptOverride
                                                                     : "prompt.discard");
    List({discardAction});
}

// At a storage, the same control stows it there.
void DefaultActionHandler::OfferToTakeOnBoard(const Ref<GridObject>& gridObject) {
    SetListed(takeOnBoardAction, gridObject && IsInNet(*gridObject) && !IsAtStorage());
}

} // namespace murkwell
