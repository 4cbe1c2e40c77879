/*
 * Sets up the actions for installing and uninstalling equipment in the grid's EQUIPMENT mode.
 * Uninstalling exists as a hold and as a press, and both end in the same handler; installing is
 * always a hold. All of them use the same control.
 */
#include "screens/equipment_mode_action_handler.h"

#include "core/game_events.h"
#include "input/murkwell_control_bindings.h"
#include "screens/grid_cell.h"
#include "screens/grid_object.h"

namespace murkwell {
namespace {

// Shared by both holds, so installing takes as long as uninstalling by hold.
constexpr float holdTimeSec = 0.6f;

} // namespace

EquipmentModeActionHandler::EquipmentModeActionHandler()
    : MovingActionHandler(GridMode::EQUIPMENT),
      pickUpActionHold(MakeAction<MurkwellPlayerActionHold>(
          {.showInTooltip = true, .requireAccurateTouchInput = true, .priority = 1}, "prompt.uninstall",
          Controls().PickUpPlace, holdTimeSec)),
      pickUpActionPress(MakeAction<MurkwellPlayerActionPress>(
          {.showInTooltip = true, .requireAccurateTouchInput = true, .priority = 1}, "prompt.uninstall",
          Controls().PickUpPlace)),
      placeAction(MakeAction<MurkwellPlayerActionHold>(
          {.showInTooltip = true, .requireAccurateTouchInput = true, .priority = 1}, "prompt.install",
          Controls().PickUpPlace, holdTimeSec)) {
    pickUpActionHold->OnPressComplete.Add(this, &EquipmentModeActionHandler::OnPickUpPressed);
    pickUpActionPress->OnPressComplete.Add(this, &EquipmentModeActionHandler::OnPickUpPressed);
    placeAction->OnPressComplete.Add(this, &EquipmentModeActionHandler::OnPlacePressed);
    // Takes back a subscription made under the base class. The base is named as the type because
    // the listener has to match the one that was added, and a pointer to this class's own method
    // wouldn't. It can be done here since the base constructors have already run.
    GameEvents::Instance->OnFocusedGridCellChanged.Remove<BaseGridModeActionHandler>(
        this, &BaseGridModeActionHandler::OnFocusedGridCellChanged);
}

void EquipmentModeActionHandler::OnItemPickedUp(Ref<GridObject>) {}
void EquipmentModeActionHandler::OnItemPlaceComplete(Ref<GridObject>, bool) {}
void EquipmentModeActionHandler::OnItemRemovedFromCursor(Ref<GridObject>) {}
void EquipmentModeActionHandler::OnItemHoveredChanged(Ref<GridObject>) {}
void EquipmentModeActionHandler::OnFocusedGridCellChanged(Ref<GridCell>) {}

void EquipmentModeActionHandler::Shutdown() {
    // Both ways of uninstalling are retired, whichever was in use.
    Retire({pickUpActionHold, pickUpActionPress, placeAction});
    MovingActionHandler::Shutdown();
}

} // namespace murkwell
