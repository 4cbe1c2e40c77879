// What the player does with an item: picks it up, turns it, puts it down, throws it away.
#include "core/application_events.h"
#include "core/custom_debug.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/input/devices.h"
#include "hold/cursor_proxy.h"
#include "hold/grid_cell.h"
#include "hold/grid_manager.h"
#include "hold/grid_object.h"
#include "hold/grid_ui.h"
#include "input/murkwell_input_manager.h"
#include "input/on_screen_control_manager.h"
#include "items/item_logic_handler.h"
#include "saves/save_data.h"
#include "ui/tooltips/tooltip_ui.h"
#include "ui/ui_controller.h"

namespace murkwell {
namespace {

// A finger that lies elsewhere only moves the item.
bool IsTouchingNoControl() {
    return OnScreenControlManager::IsInUse() && !OnScreenControlManager::HasControlAt(Devices::PointerPosition());
}

// What lies below the cursor may have changed without its moving.
void PointAgain(GridManager& grids) {
    grids.TrySelectPreviousCell();
    if (Input().IsUsingController()) return grids.RefreshCurrentlySelectedCell();
    if (!Input().IsUsingKeyboardMouse()) return;
    grids.ClearLastSelectedCell();
    grids.OnSelectUpdate(grids.DoHitTestFromPos(Devices::PointerPosition()));
}

// So that nothing of the item sticks out.
IntVector2 PlaceInside(const GridConfiguration& grid, const SpatialItemData& itemData, const IntVector2& place) {
    const IntVector2 last{grid.columns - itemData.GetWidth(), grid.rows - itemData.GetHeight()};
    // In a grid of 4 by 3, a 2 by 1 item asked for at (3,2) gets last (2,2) and moves to (2,2).
    // The maximum comes second, so an item larger than the grid starts at 0 and not at a negative
    // cell.
    return glm::max(glm::min(place, last), IntVector2(0));
}

// The cell below the middle of an item that lies there, or the one up and left of it.
IntVector2 MiddleOf(SerializableGrid& grid, const SpatialItemData& itemData, const IntVector3& position) {
    const auto& covered = grid.GetCellsAffectedByObjectAtPosition(itemData.dimensions, position);
    IntVector2 first{covered.front()->x, covered.front()->y};
    IntVector2 last = first;
    for (const GridCellData* cell : covered) {
        first = glm::min(first, IntVector2(cell->x, cell->y));
        last = glm::max(last, IntVector2(cell->x, cell->y));
    }
    // Whole-number division does the choosing: columns 2 to 3 give 5 / 2 = 2, the left one.
    return (first + last) / 2;
}

// From that cell to the item, as if it were turned as it was when it lay in a grid.
Vector2 OffsetFromMiddle(const GridObject& gridObject, float halfCell) {
    const auto itemData = gridObject.ItemData();
    const Vector2 unturned{itemData->GetWidth() % 2 == 0 ? halfCell : 0,
                           itemData->GetHeight() % 2 == 0 ? -halfCell : 0};
    // With half a cell at 20, a 2 by 1 item has its middle 20 to the right of the cell, as (20,0).
    // Turned by 90 it stands upright, and swapping and negating gives (0,-20), that is 20 below
    // the cell.
    return gridObject.spatialItemInstance->z % 180 == 0 ? unturned : -Vector2(unturned.y, unturned.x);
}

void TellOfChange(const Asset<SpatialItemData>& itemData) { Events().TriggerItemInventoryChanged(itemData); }

void TellRefusal(const char* reason) {
    Screens().ShowNotification(NotificationType::ERROR, reason);
    ApplicationEvents::Instance->TriggerUITooltipClearRequested({}, true); // it hides the notice
}

} // namespace

void GridManager::OnPickUpPressed() {
    if (IsTouchingNoControl() || IsCurrentlyHoldingObject()) return;
    Ref<GridObject> target;
    if (OnScreenControlManager::IsInUse()) {
        // With touch the finger is on the control and not on the item, so the item is the one that
        // the tooltip holds.
        target = Game().Tooltip->storedGridObject;
    } else {
        DoHitTestFromCursorProxy(target);
    }
    if (!target || !target->parentGrid || !target->ItemData()->GetCanBeMoved()) return;
    target->parentGrid->PickUpObject(target);
    MarkDirty();
    nextCursorPosition.reset();
}

void GridUI::PickUpObject(Ref<GridObject> objectPickedUp) {
    GridManager& grids = Grids();
    // This needs the item still in its place, as it looks for the cell under it and works out
    // which part of it was selected.
    grids.PrepareObjectForPickUp(objectPickedUp);
    grids.pendingHeldObject = {};
    objectPickedUp->SetIsPickedUp(true);
    objectPickedUp->object->SetParent(grids.heldItemContainer);
    const Vector3 position = objectPickedUp->Position();
    // Measured before the cursor proxy is moved, as the difference would be zero afterwards. An
    // item at (120,50) with the cursor at (100,50) gives (20,0).
    grids.currentHeldObjectSelectionOffset = Vector2(position - grids.cursorProxy->cursorPos);
    grids.cursorProxy->MoveTo(position);
    // In a swap TryPlaceObject has taken the item out and emptied parentGrid already, so it isn't
    // removed twice.
    if (objectPickedUp->parentGrid) RemoveObjectFromListAtCoord(objectPickedUp, true);
    objectPickedUp->parentGrid = {};
    grids.ObjectPickedUp(objectPickedUp);
}

void GridManager::PrepareObjectForPickUp(Ref<GridObject> gridObject) {
    heldObjectCachedPickupCell.reset();
    const auto cell = DoHitTestFromPos(Vector2(gridObject->Position()));
    if (!cell) return;
    if (lastSelectedCell) {
        const IntVector2 fromRoot = gridObject->GetOffsetFromRootPosition(*lastSelectedCell);
        // The selected cell is kept as one of the item's own cells, not of the grid's, so that
        // NotifyOfPlacementAttempt can select the same part of the item wherever it is put down.
        // It has to be worked out before ClearLastSelectedCell.
        if (const auto* held = gridObject->GetObjectCellByCoord(fromRoot)) heldObjectCachedPickupCell = *held;
        ClearLastSelectedCell();
    }
    cell->Select();
}

void GridManager::ObjectPickedUp(Ref<GridObject> gridObject) {
    currentlyHeldObject = gridObject;
    lastTestedCell = {}; // it may have been put down there before
    Events().TriggerItemPickupEvent(gridObject);
    cursorProxy->MoveTo(gridObject->Position());
}

void GridManager::OnPlacePressed() {
    if (IsTouchingNoControl() || !currentlyHeldObject) return;
    TryPlaceObject();
    MarkDirty();
    nextCursorPosition.reset();
}

void GridManager::TryPlaceObject() {
    const auto rootCell = currentlyHeldObject->GetCurrentRootCell();
    if (rootCell && rootCell->parentGrid) {
        rootCell->parentGrid->TryPlaceObject(currentlyHeldObject);
    } else {
        NotifyOfPlacementAttempt(currentlyHeldObject, false);
    }
}

void GridUI::TryPlaceObject(Ref<GridObject> objectToPlace) {
    GridManager& grids = Grids();
    const auto below = objectToPlace->GetPlacementResult();
    const CellState state = objectToPlace->GetPlacementState(below);
    const auto inTheWay = below.objects.empty() ? Ref<GridObject>() : below.objects.front();
    IntVector3 position;
    const bool hasPlace = objectToPlace->GetCurrentRootPositionWithRotation(position);
    if (state != CellState::INVALID && !hasPlace) {
        CustomDebug::EditorLogError("[GridUI: " + Name() + "] TryPlaceObject() didn't find root cell.");
    }
    if (state == CellState::INVALID || !hasPlace) return grids.NotifyOfPlacementAttempt(objectToPlace, false);
    // An item in the way is swapped for the held one. It has to leave before the new one is
    // entered, or clearing its cells would also clear those of the newcomer.
    if (inTheWay) {
        grids.pendingHeldObject = inTheWay;
        RemoveObjectFromListAtCoord(inTheWay, true);
        inTheWay->parentGrid = {};
    }
    PlaceObjectOnGrid(objectToPlace, position, true, false);
    grids.NotifyOfPlacementAttempt(objectToPlace, true);
    // This has to follow NotifyOfPlacementAttempt, which empties the hand; the other way round,
    // the item just picked up would be dropped from it.
    if (inTheWay) PickUpObject(inTheWay);
}

void GridUI::OnObjectPlaced(Ref<GridObject> objectPlaced, bool result) {
    if (result) objectPlaced->SetIsPickedUp(false);
}

void GridManager::NotifyOfPlacementAttempt(Ref<GridObject> gridObject, bool placementSuccess) {
    if (gridObject->parentGrid) gridObject->parentGrid->OnObjectPlaced(gridObject, placementSuccess);
    if (placementSuccess) {
        currentlyHeldObject = {};
        currentlyHoveredObject = {};
    }
    Events().TriggerItemPlaceCompleteEvent(gridObject, placementSuccess);
    if (!placementSuccess) return;
    if (gridObject && gridObject->state == GridObjectState::IN_INVENTORY) {
        Events().TriggerItemAddedEvent(gridObject->spatialItemInstance, true);
    }
    // A listener may have put another item in hand meanwhile; the selection is then left to that
    // one.
    if (currentlyHeldObject || !gridObject) return;
    ClearLastSelectedCell();
    auto cell = heldObjectCachedPickupCell ? heldObjectCachedPickupCell->DoHitTest() : Ref<GridCell>();
    if (!cell) cell = gridObject->GetCurrentRootCell();
    if (cell) cell->Select();
}

void GridManager::OnRotatePressed(float value) {
    if (!currentlyHeldObject || value == 0) return;
    const int step = value > 0 ? -90 : 90;
    currentlyHeldObject->SetRotation(currentlyHeldObject->currentRotation + step, false);
    Events().TriggerItemRotated(currentlyHeldObject);
    if (OnScreenControlManager::IsInUse()) {
        MoveTurnedObjectOverCells();
    } else if (lastSelectedCell) {
        TrySelectPreviousCell();
        nextCursorPosition.reset();
    }
    MarkDirty();
}

// One that is longer by an odd number of cells has come to lie half a cell beside them, both ways. Where it fits as
// well it goes back the way it came, so that it doesn't wander off.
void GridManager::MoveTurnedObjectOverCells() {
    GridObject& held = *currentlyHeldObject;
    const auto itemData = held.ItemData();
    // A 2 by 1 item adds up to 3 and has to be moved; a 3 by 1 adds up to 4 and still lies square
    // on the cells.
    if ((itemData->GetWidth() + itemData->GetHeight()) % 2 == 0) return;
    const Vector3 before = held.Position();
    const Vector2 back = -wayOfLastTurn;
    Vector3 best = before;
    int bestFit = 0;
    // With a last way of (1,-1) the tries are (-1,1), (-1,-1), (1,1) and (1,-1), half a cell in
    // both directions. Each starts from before and not from the last try.
    for (const Vector2& way : {back, Vector2(back.x, -back.y), {-back.x, back.y}, -back}) {
        held.transform->SetPosition(before + Vector3(way * (ScaledCellSize() / 2), 0));
        const auto below = held.GetPlacementResult();
        const CellState state = held.GetPlacementState(below);
        const int fit = state == CellState::VALID ? 3 : state == CellState::SEMI_VALID ? 2 : below.placementCellsValid;
        // A later way has to fit better, not just as well, so a tie goes to the way back. If no
        // try scores above 0, the item stays where it was and wayOfLastTurn is kept.
        if (fit <= bestFit) continue;
        best = held.Position();
        bestFit = fit;
        wayOfLastTurn = way;
    }
    // The item was really moved for each test, since its placement is read from where it is, so
    // the last try has to be replaced by the best one here.
    held.transform->SetPosition(best);
    cursorProxy->MoveTo(best);
    nextCursorPosition.reset();
}

void GridManager::DiscardCurrentObject() {
    const auto gridObject = GetCurrentlyFocusedObject();
    if (!gridObject) return;
    const auto itemData = gridObject->ItemData();
    const bool isUsed = itemData->hasSpecialDiscardAction;
    // Asked before anything changes, so a refused item stays where it is and isn't counted.
    if (const char* reason = isUsed ? Game().ItemLogicHandler->ReasonAgainstUse(*itemData) : nullptr) {
        return TellRefusal(reason);
    }
    SaveData& save = Record();
    if (itemData->itemSubtype == ItemSubtype::FISH) save.SetFishDiscardCount(save.FishDiscardCount() + 1);
    // The view may be gone after this, which is why itemData was fetched earlier; the events below
    // still need it.
    RemoveItem(gridObject);
    Events().TriggerItemDestroyed(itemData, true);
    PointAgain(*this);
    if (isUsed) Events().TriggerSpecialItemHandlerRequest(itemData);
}

void GridManager::RemoveItem(Ref<GridObject> gridObject) {
    if (!gridObject) return;
    if (gridObject->parentGrid) {
        // In a grid the data goes first, and GridUI::OnItemRemovedFromData takes down the view
        // that belongs to it. A held item is in no grid, so it goes straight to OnItemRemoved.
        gridObject->parentGrid->linkedGrid->RemoveObjectFromGridData(gridObject->spatialItemInstance, true);
    } else {
        OnItemRemoved(gridObject);
    }
}

void GridManager::OnItemRemoved(Ref<GridObject> gridObject) {
    const bool wasFocused = gridObject == currentlyHeldObject || gridObject == currentlyHoveredObject;
    if (gridObject == currentlyHeldObject) currentlyHeldObject = {};
    if (gridObject == currentlyHoveredObject) currentlyHoveredObject = {};
    // Comes after the two references are emptied, because InventoryPanelTab asks for the held item
    // in its handler, and before the view is destroyed, because handlers read its item data.
    if (wasFocused) Events().TriggerItemRemovedFromCursor(gridObject);
    if (!gridObject->parentGrid) Destroy(gridObject->object);
}

void GridManager::TakeBackHeldObject() {
    if (!currentlyHeldObject) return;
    SaveData& save = Record();
    // Stored before RemoveItem, which empties currentlyHeldObject and destroys the view that leads
    // to the instance.
    AddItemInstanceToGrid(currentlyHeldObject->spatialItemInstance, false, &save.Inventory(), &save.Storage());
    RemoveItem(currentlyHeldObject);
}

Ref<GridObject> GridManager::AddItemOfTypeToCursor(Shared<SpatialItemInstance> instance, GridObjectState state) {
    // The new item was not lifted from a cell, so a part remembered from the one before must not
    // be selected when this one is put down.
    heldObjectCachedPickupCell.reset();
    const auto gridObject = Instantiate<GridObject>(gridObjectPrefab, heldItemContainer);
    gridObject->object->name = instance->id;
    gridObject->Init(instance, {}, state);
    gridObject->SetSize(CellSize());
    gridObject->SetIsPickedUp(true);
    ObjectPickedUp(gridObject);
    const bool isTouchedCatch = state == GridObjectState::BEING_HARVESTED && OnScreenControlManager::IsInUse();
    if (Input().IsUsingController() || isTouchedCatch) {
        MoveOver(*Screens().inventoryGrid, *gridObject);
    } else {
        TrySelectPreviousCell();
    }
    return gridObject;
}

bool GridManager::MoveOver(GridUI& grid, GridObject& gridObject) {
    const auto itemData = gridObject.ItemData();
    IntVector3 position;
    if (!grid.linkedGrid->FindPositionForObject(itemData.Get(), position, gridObject.currentRotation, true)) {
        // Without a free position the item goes over an empty cell that accepts it, failing that
        // over an occupied one, and is no longer turned. When no visible cell accepts it, the
        // result is false and the item is not moved.
        auto welcoming = grid.GetFirstEmptyCell(itemData.Get());
        if (!welcoming) welcoming = grid.GetFirstCellForItemType(*itemData, true);
        if (!welcoming) return false;
        position = {PlaceInside(*grid.gridConfiguration, *itemData, welcoming->Coord), 0};
    }
    gridObject.SetRotation(position.z, true);
    const IntVector2 middle = MiddleOf(*grid.linkedGrid, *itemData, position);
    const auto cell = grid.GetCellAtPos(middle.x, middle.y);
    gridObject.transform->SetPosition({cell->Centre(), 0});
    currentHeldObjectSelectionOffset = OffsetFromMiddle(gridObject, ScaledCellSize() / 2);
    cell->Select();
    return true;
}

bool GridManager::QuickTransferItemToGrid(Ref<GridObject> gridObject, GridKey destination, bool disregardSpace) {
    if (!gridObject) return false;
    // Kept apart from the view, which RemoveItem may destroy before the instance is entered in its
    // new grid.
    const auto instance = gridObject->spatialItemInstance;
    const auto grid = Record().GetGridByKey(destination);
    IntVector3 position;
    const bool hasRoom = grid && grid->FindPositionForObject(instance->GetItemData<SpatialItemData>().Get(), position);
    // Without room the transfer fails and the item stays, unless the caller disregards space or
    // names NONE as the destination. Then it is removed without being entered elsewhere, and the
    // result is still true.
    if (!hasRoom && !disregardSpace && destination != GridKey::NONE) return false;
    RemoveItem(gridObject);
    if (hasRoom) grid->AddObjectToGridData(instance, position, true);
    PointAgain(*this);
    return true;
}

void GridManager::OnItemPickedUp(Ref<GridObject> gridObject) {
    const auto itemData = gridObject->ItemData();
    // Equipment in hand lies on no cell; OnItemPlaceComplete checks for damage again once it is
    // back in the inventory.
    if (itemData->itemType == ItemType::EQUIPMENT) gridObject->spatialItemInstance->SetIsOnDamagedCell(false);
    TellOfChange(itemData);
}

void GridManager::OnItemPlaceComplete(Ref<GridObject> gridObject, bool success) {
    const auto itemData = gridObject->ItemData();
    const bool isInstalled =
        success && gridObject->state == GridObjectState::IN_INVENTORY && itemData->itemType == ItemType::EQUIPMENT;
    if (isInstalled && CheckForDamage(*gridObject->spatialItemInstance)) {
        Events().TriggerEquipmentDamageChanged(itemData);
    }
    TellOfChange(itemData);
}

void GridManager::OnItemRemovedFromCursor(Ref<GridObject> gridObject) { TellOfChange(gridObject->ItemData()); }

void GridManager::OnItemAdded(Shared<SpatialItemInstance> instance, bool /*belongsToPlayer*/) {
    TellOfChange(instance->GetItemData<SpatialItemData>());
}

void GridManager::OnItemDestroyed(Asset<SpatialItemData> itemData, bool /*playerDestroyed*/) { TellOfChange(itemData); }

void GridManager::OnEquipmentDamageChanged(Asset<SpatialItemData> itemData) { TellOfChange(itemData); }

} // namespace murkwell
