/*
 * Offers the prompts for lifting, turning and installing equipment, and decides when a held piece
 * may be installed. Hovering over an item lists one of two pick-up actions; once equipment is on
 * the cursor, the handler follows focus changes and rotations, and each of them restarts a hit
 * test that enables or disables the install action. A successful placement, or an item leaving the
 * cursor, ends this following and clears the prompts. Installing in the cargo then makes game time
 * pass. The three actions share one control, so the prompts that no longer apply have to be
 * unlisted as the situation changes.
 */
#include "hold/equipment_mode_action_handler.h"

#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/async/waits.h"
#include "hold/grid_cell.h"
#include "hold/grid_manager.h"
#include "hold/grid_object.h"
#include "input/murkwell_input_manager.h"
#include "items/item_manager.h"
#include "sea/time_controller.h"
#include "texts/number_text.h"

namespace murkwell {
namespace {

constexpr float holdTimeSec = 0.6f;
constexpr float cursorSettlesAfterSec = 0.1f;

// The null test comes first because everything after it reads the object. A pending object counts
// as held too, so nothing can be lifted in the middle of a swap. Items in other states, such as
// IN_SHOP or IN_TRAY, are refused.
bool CanPickUp(const Ref<GridObject>& gridObject) {
    using enum GridObjectState;
    if (!gridObject || Grids().IsCurrentlyHoldingObject()) return false;
    const bool isWithinReach =
        gridObject->state == IN_INVENTORY || gridObject->state == IN_STORAGE || gridObject->state == IN_QUEST_GRID;
    const auto itemData = gridObject->ItemData();
    return isWithinReach && itemData->moveMode == MoveMode::INSTALL && itemData->GetCanBeMoved();
}

} // namespace

EquipmentModeActionHandler::EquipmentModeActionHandler()
    : MovingActionHandler(GridMode::EQUIPMENT),
      pickUpActionHold(MakeAction<MurkwellPlayerActionHold>(
          {.showInTooltip = true, .requireAccurateTouchInput = true, .priority = 1}, "prompt.uninstall",
          Controls().PickUpPlace, holdTimeSec)),
      pickUpActionPress(MakeAction<MurkwellPlayerActionPress>(
          {.showInTooltip = true, .requireAccurateTouchInput = true, .priority = 1}, "prompt.pickup",
          Controls().PickUpPlace)),
      placeAction(MakeAction<MurkwellPlayerActionHold>(
          {.showInTooltip = true, .requireAccurateTouchInput = true, .priority = 1}, "prompt.install",
          Controls().PickUpPlace, holdTimeSec)) {
    pickUpActionHold->OnPressComplete.Add(this, &EquipmentModeActionHandler::OnPickUpPressed);
    pickUpActionPress->OnPressComplete.Add(this, &EquipmentModeActionHandler::OnPickUpPressed);
    placeAction->OnPressComplete.Add(this, &EquipmentModeActionHandler::OnPlacePressed);
    // Focus changes are to arrive only through FollowHeldEquipment, while equipment is on the
    // cursor. A subscription under the base class's method would also call the override below when
    // nothing is held.
    Events().OnFocusedGridCellChanged.Remove<BaseGridModeActionHandler>(
        this, &BaseGridModeActionHandler::OnFocusedGridCellChanged);
}

void EquipmentModeActionHandler::OnItemHoveredChanged(Ref<GridObject> gridObject) {
    Unlist({pickUpActionHold, pickUpActionPress});
    // Returns before placeAction is touched: CanPickUp is also false while an item is held, and
    // the install prompt of that item has to stay.
    if (!CanPickUp(gridObject)) return Unlist({rotateAction});
    // Taking out an installed item needs a hold of 0.6 seconds, while one from the storage or a
    // quest grid comes with a single press.
    const bool isInstalled = gridObject->state == GridObjectState::IN_INVENTORY;
    const bool canRotate = Input().IsUsingTouchInput() && !isInstalled;
    canRotate ? OfferRotation(gridObject) : Unlist({rotateAction});
    Unlist({placeAction});
    isInstalled ? List({pickUpActionHold}) : List({pickUpActionPress});
}

void EquipmentModeActionHandler::OnItemPickedUp(Ref<GridObject> gridObject) {
    Unlist({pickUpActionHold, pickUpActionPress, rotateAction});
    if (gridObject->ItemData()->itemType != ItemType::EQUIPMENT) return;
    // The cell below was focused before this handler began to listen, so its state is taken over
    // by hand. Otherwise the install prompt would wait for the next move of the cursor.
    OnFocusedGridCellChanged(Grids().lastSelectedCell);
    FollowHeldEquipment(true);
}

// A refused hold starts again from the beginning.
void EquipmentModeActionHandler::OnItemPlaceComplete(Ref<GridObject> gridObject, bool result) {
    if (!result) return placeAction->Reset();
    LetGo();
    const auto itemData = gridObject->ItemData();
    if (itemData->moveMode != MoveMode::INSTALL) return;
    // LetGo leaves this state as the last focused cell set it, so it still tells where the item
    // went. Equipment put into the storage costs no time.
    if (currentlySelectedCellState != GridObjectState::IN_INVENTORY) return;
    Clock().ForcefullyPassTime(Items().GetInstallTimeForItem(*itemData), "feedback.pass-time-install-equipment",
                               TimePassageMode::INSTALL);
}

void EquipmentModeActionHandler::OnItemRemovedFromCursor(Ref<GridObject>) { LetGo(); }

void EquipmentModeActionHandler::OnFocusedGridCellChanged(Ref<GridCell> gridCell) {
    currentlySelectedCellState = gridCell ? gridCell->gridCellState : GridObjectState::NONE;
    const auto held = Grids().currentlyHeldObject;
    const bool canInstall = currentlySelectedCellState == GridObjectState::IN_INVENTORY && held &&
                            held->ItemData()->moveMode == MoveMode::INSTALL;
    if (!canInstall) return Unlist({placeAction});
    ShowInstallTime(*held->ItemData());
    List({placeAction});
    // The action is listed first; the test then decides whether it is enabled on these cells.
    OnCellsUnderItemChanged();
}

void EquipmentModeActionHandler::ShowInstallTime(const SpatialItemData& itemData) {
    SetPromptArgument(*placeAction, " [" + NumberText(Items().GetInstallTimeForItem(itemData), "0.#") + "h]");
}

void EquipmentModeActionHandler::OnCellsUnderItemChanged() {
    const auto held = Grids().currentlyHeldObject;
    if (!held || held->ItemData()->itemType != ItemType::EQUIPMENT) return;
    // A test that still waits is dropped, so that an answer for earlier cells can't follow the
    // newer one.
    hitTest.Stop();
    hitTest = Grids().StartRoutine(DoHitTest());
}

Routine EquipmentModeActionHandler::DoHitTest() {
    // With a controller the test waits 0.1 seconds for the cursor to arrive. Further moves within
    // that time start the wait again, so a quick run over several cells is tested once, at its
    // end.
    if (Input().IsUsingController()) co_await Seconds(cursorSettlesAfterSec);
    bool isValid = false;
    bool isUndamaged = true;
    // Read after the wait, since the item may have left the cursor meanwhile. With none held, the
    // defaults report an invalid but undamaged place.
    if (const auto held = Grids().currentlyHeldObject) {
        const auto result = held->GetPlacementResult();
        isValid = held->GetPlacementState(result) != CellState::INVALID;
        isUndamaged = result.placementCellsAreUndamaged;
    }
    Events().TriggerCanInstallHoveredItemChanged(isValid, isUndamaged);
    if (isValid) {
        placeAction->Enable();
    } else {
        // A hold already under way loses its progress, so it can't be carried over from valid
        // cells to invalid ones.
        placeAction->Reset();
        placeAction->Disable(true);
    }
}

void EquipmentModeActionHandler::FollowHeldEquipment(bool follow) {
    GameEvents& events = Events();
    // Removing comes first in both cases, so that a second call with true doesn't subscribe twice.
    events.OnFocusedGridCellChanged.Remove(this, &EquipmentModeActionHandler::OnFocusedGridCellChanged);
    events.OnItemRotated.Remove(this, &EquipmentModeActionHandler::OnCellsUnderItemChanged);
    if (!follow) return hitTest.Stop();
    events.OnFocusedGridCellChanged.Add(this, &EquipmentModeActionHandler::OnFocusedGridCellChanged);
    events.OnItemRotated.Add(this, &EquipmentModeActionHandler::OnCellsUnderItemChanged);
}

void EquipmentModeActionHandler::LetGo() {
    FollowHeldEquipment(false);
    Unlist({pickUpActionHold, pickUpActionPress, placeAction, rotateAction});
}

void EquipmentModeActionHandler::Shutdown() {
    // The subscriptions made here are this class's own, so they go before the base class shuts
    // down; otherwise events would still reach a handler that is no longer in use.
    FollowHeldEquipment(false);
    BaseGridModeActionHandler::Shutdown();
}

} // namespace murkwell
