/*
 * Declares a room check that other code can call as well, and a handler whose overrides list or
 * unlist a single action as items are picked up, placed, hovered or focused.
 */
#pragma once

#include "hold/base_grid_mode_action_handler.h"
#include "items/grid_key.h"

namespace murkwell {

bool HasRoomFor(const GridObject& gridObject, GridKey destination);

// Moves an item between the cargo and the dock's storage with one press.
class StorageModeActionHandler final : public BaseGridModeActionHandler {
public:
    StorageModeActionHandler();

    void OnItemPickedUp(Ref<GridObject> gridObject) override;
    void OnItemPlaceComplete(Ref<GridObject> gridObject, bool result) override;
    void OnItemRemovedFromCursor(Ref<GridObject> gridObject) override;
    // The hovered object is ignored in favour of what the grids report as focused, so hovering and
    // changing cells lead to the same offer.
    void OnItemHoveredChanged(Ref<GridObject>) override { OfferForFocusedObject(); }
    void OnFocusedGridCellChanged(Ref<GridCell>) override { OfferForFocusedObject(); }

private:
    void OnItemsRepaired() { quickTransferAction->Reset(); }
    void OfferForFocusedObject();
    void Offer(const Ref<GridObject>& gridObject);
    void OnQuickTransferPressed();
    void MoveToStorage(const Ref<GridObject>& gridObject);
    void MoveToCargo(const Ref<GridObject>& gridObject);
    void PutOnCursor(const Ref<GridObject>& gridObject, GridObjectState state);

    const Shared<MurkwellPlayerActionPress> quickTransferAction;
};

} // namespace murkwell
