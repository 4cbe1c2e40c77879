/*
 * Declares the handler that reacts to items and cells under the cursor in storage mode and keeps
 * one transfer action up to date with them. A finished repair resets that action.
 */
#pragma once

#include "screens/base_grid_mode_action_handler.h"
#include "state/grid_key.h"

namespace murkwell {

// Moves an item between the cargo and the dock's storage with one press.
class StorageModeActionHandler final : public BaseGridModeActionHandler {
public:
    StorageModeActionHandler();

    void OnItemPickedUp(Ref<GridObject> gridObject) override;
    void OnItemPlaceComplete(Ref<GridObject> gridObject, bool result) override;
    void OnItemRemovedFromCursor(Ref<GridObject> gridObject) override;
    void OnItemHoveredChanged(Ref<GridObject> gridObject) override;
    void OnFocusedGridCellChanged(Ref<GridCell> gridCell) override;
    void Shutdown() override;

private:
    void OnItemsRepaired() { quickTransferAction->Reset(); }
    void OnQuickTransferPressed();
    bool CanUseQuickMoveAction(const Ref<GridObject>& gridObject);
    void RefreshCanUseQuickMoveAction(const Ref<GridObject>& gridObject);

    // The pointer is const but the action is not: it stays the same object for the handler's life,
    // and Reset can still change its state.
    const Shared<MurkwellPlayerActionPress> quickTransferAction;
};

} // namespace murkwell
