/*
 * Decides from the state of a grid object whether the quick move is offered, under which prompt,
 * and which way a press sends the item. Picking up, hovering and focusing lead to Offer, which
 * lists or unlists the one action. A press ends in MoveToStorage or MoveToCargo. Both ask
 * HasRoomFor first, and either transfer the item at once or put it on the cursor and show the
 * target grid, so that the player can place it by hand.
 */
#include "hold/storage_mode_action_handler.h"

#include "core/custom_debug.h"
#include "core/game_events.h"
#include "core/managers.h"
#include "hold/grid_manager.h"
#include "hold/grid_object.h"
#include "hold/grid_ui.h"
#include "input/murkwell_control_bindings.h"
#include "saves/save_data.h"
#include "ui/player_tabs.h"
#include "ui/tabbed_panel_container.h"
#include "ui/ui_controller.h"

namespace murkwell {
namespace {

// Not the crane, which belongs on board.
bool IsTakenByStorage(const SpatialItemData& kind) {
    return Record().Storage().GetCell(0, 0)->DoesCellAcceptItem(kind);
}

// nullptr for what can't be moved with one press.
const char* PromptFor(const GridObject& gridObject) {
    switch (gridObject.state) {
        case GridObjectState::IN_INVENTORY:
            // Equipment that sits in a grid gets no prompt. Without a parent grid it goes on to
            // the storage test below.
            if (gridObject.parentGrid && gridObject.ItemData()->moveMode == MoveMode::INSTALL) return nullptr;
            return IsTakenByStorage(*gridObject.ItemData()) ? "prompt.to-storage" : nullptr;
        case GridObjectState::IN_QUEST_GRID:
        case GridObjectState::JUST_PURCHASED:
            return "prompt.to-storage";
        case GridObjectState::IN_STORAGE:
            return "prompt.to-cargo";
        default:
            return nullptr;
    }
}

void Transfer(const Ref<GridObject>& gridObject, GridKey destination) {
    // Cleared before the move, so that the item doesn't take the mark of its old cell along.
    gridObject->spatialItemInstance->SetIsOnDamagedCell(false);
    Grids().QuickTransferItemToGrid(gridObject, destination, false);
    Events().TriggerItemQuickMoved(gridObject);
}

void TellOfMissingRoom() { Screens().ShowNotification(NotificationType::ERROR, "notification.quick-move-failed"); }

} // namespace

bool HasRoomFor(const GridObject& gridObject, GridKey destination) {
    // The search asks for a position to fill in, but only its yes or no is of use here.
    IntVector3 position{0, 0, 0};
    return Record().GetGridByKey(destination)->FindPositionForObject(gridObject.ItemData().Get(), position);
}

StorageModeActionHandler::StorageModeActionHandler()
    : BaseGridModeActionHandler(GridMode::STORAGE),
      quickTransferAction(MakeAction<MurkwellPlayerActionPress>(
          {.showInTooltip = true, .requireAccurateTouchInput = true, .priority = 3}, "prompt.to-storage",
          Controls().QuickMove)) {
    // A controller has the same button for the hold that repairs everything.
    quickTransferAction->OnPressEnd.Add(this, &StorageModeActionHandler::OnQuickTransferPressed);
    Listen(Events().OnItemsRepaired, &StorageModeActionHandler::OnItemsRepaired);
}

void StorageModeActionHandler::OnItemPickedUp(Ref<GridObject> gridObject) { Offer(gridObject); }

void StorageModeActionHandler::OnItemPlaceComplete(Ref<GridObject>, bool result) {
    // A failed placement leaves the action as it was.
    if (result) Unlist({quickTransferAction});
}

void StorageModeActionHandler::OnItemRemovedFromCursor(Ref<GridObject>) { Unlist({quickTransferAction}); }

void StorageModeActionHandler::OfferForFocusedObject() { Offer(Grids().GetCurrentlyFocusedObject()); }

void StorageModeActionHandler::Offer(const Ref<GridObject>& gridObject) {
    const char* prompt = gridObject ? PromptFor(*gridObject) : nullptr;
    // Covers both a missing object and a state without a prompt, so an outdated offer doesn't stay
    // listed.
    if (!prompt) return Unlist({quickTransferAction});
    quickTransferAction->SetPromptString(prompt);
    // Underlay items and repair mode keep the action off the list, though its prompt has been set
    // by then.
    SetListed(quickTransferAction, !gridObject->ItemData()->isUnderlayItem && !Grids().IsInRepairMode);
}

void StorageModeActionHandler::OnQuickTransferPressed() {
    const auto gridObject = Grids().GetCurrentlyFocusedObject();
    if (!gridObject) {
        return CustomDebug::LogWarning("[StorageModeActionHandler] OnQuickTransferPressed() found no focused object");
    }
    // Whatever is not IN_STORAGE goes to storage, so this relies on Offer to unlist the action for
    // states that must not move.
    gridObject->state == GridObjectState::IN_STORAGE ? MoveToCargo(gridObject) : MoveToStorage(gridObject);
}

void StorageModeActionHandler::MoveToStorage(const Ref<GridObject>& gridObject) {
    if (HasRoomFor(*gridObject, GridKey::STORAGE)) return Transfer(gridObject, GridKey::STORAGE);
    PutOnCursor(gridObject, GridObjectState::IN_STORAGE);
    GridManager& grids = Grids();
    // The panel has to be up before the last line, which looks the grid up again and uses it at
    // once.
    if (!grids.FindShowingGrid(GridKey::STORAGE)) Screens().playerTabbedPanel->ShowNewPanel(PlayerTab::STORAGE, true);
    TellOfMissingRoom();
    grids.FindShowingGrid(GridKey::STORAGE)->SelectMostSuitableCellForObjectPlacement();
}

// Equipment is installed by hand.
void StorageModeActionHandler::MoveToCargo(const Ref<GridObject>& gridObject) {
    // Two reasons lead to the cursor, a full hold and equipment, but only the first is reported as
    // an error. Hence the answer is kept from before the pick-up.
    const bool hasRoom = HasRoomFor(*gridObject, GridKey::INVENTORY);
    if (hasRoom && gridObject->ItemData()->moveMode != MoveMode::INSTALL) {
        return Transfer(gridObject, GridKey::INVENTORY);
    }
    PutOnCursor(gridObject, GridObjectState::IN_INVENTORY);
    const UIController& screens = Screens();
    if (screens.playerTabbedPanel->currentIndex != PlayerTab::CARGO)
        screens.playerTabbedPanel->ShowNewPanel(PlayerTab::CARGO, true);
    if (!hasRoom) TellOfMissingRoom();
    screens.inventoryGrid->SelectMostSuitableCellForObjectPlacement();
}

// A purchase can still be given back there.
void StorageModeActionHandler::PutOnCursor(const Ref<GridObject>& gridObject, GridObjectState state) {
    // With empty hands the focused item has to be picked up first. The next line makes sure that
    // it really became the held one before its state is changed.
    if (!Grids().IsCurrentlyHoldingObject()) OnPickUpPressedCallback.Raise();
    if (Grids().currentlyHeldObject != gridObject || gridObject->state == GridObjectState::JUST_PURCHASED) return;
    gridObject->state = state;
    // The new state turns the prompt round: an item now marked IN_STORAGE is offered with
    // prompt.to-cargo.
    Offer(gridObject);
}

} // namespace murkwell
