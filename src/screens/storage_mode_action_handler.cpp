/*
 * Offers a one-press transfer of an item while the grid is in storage mode. The constructor makes
 * the action and subscribes to its completion and to the game-wide repair event. Shutdown undoes
 * both before the base class shuts down.
 */
#include "screens/storage_mode_action_handler.h"

#include "core/game_events.h"
#include "input/murkwell_control_bindings.h"
#include "screens/grid_cell.h"
#include "screens/grid_object.h"

namespace murkwell {

StorageModeActionHandler::StorageModeActionHandler()
    : BaseGridModeActionHandler(GridMode::STORAGE),
      quickTransferAction(MakeAction<MurkwellPlayerActionPress>(
          {.showInTooltip = true, .requireAccurateTouchInput = true, .priority = 3}, "prompt.to-storage",
          Controls().QuickMove)) {
    quickTransferAction->OnPressComplete.Add(this, &StorageModeActionHandler::OnQuickTransferPressed);
    // The event belongs to a global object, so GameEvents::Instance must exist before this handler
    // is made.
    GameEvents::Instance->OnItemsRepaired.Add(this, &StorageModeActionHandler::OnItemsRepaired);
}

void StorageModeActionHandler::OnItemPickedUp(Ref<GridObject>) {}
void StorageModeActionHandler::OnItemPlaceComplete(Ref<GridObject>, bool) {}
void StorageModeActionHandler::OnItemRemovedFromCursor(Ref<GridObject>) {}
void StorageModeActionHandler::OnItemHoveredChanged(Ref<GridObject>) {}
void StorageModeActionHandler::OnFocusedGridCellChanged(Ref<GridCell>) {}
void StorageModeActionHandler::OnQuickTransferPressed() {}

void StorageModeActionHandler::Shutdown() {
    Retire({quickTransferAction});
    // Takes the same object and method as the Add in the constructor. Without it the event would
    // go on calling a handler that has been shut down.
    GameEvents::Instance->OnItemsRepaired.Remove(this, &StorageModeActionHandler::OnItemsRepaired);
    BaseGridModeActionHandler::Shutdown();
}

} // namespace murkwell
