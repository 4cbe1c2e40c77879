/*
 * Sets up the input actions of maintenance mode and ties them to the handler's methods. The
 * constructor makes a press to toggle the mode, a hold to repair everything and a press to repair
 * the focused item, then subscribes to their completion. Shutdown gives the same three actions
 * back before the base class shuts down.
 */
#include "screens/repair_action_handler.h"

#include "core/game_events.h"
#include "input/murkwell_control_bindings.h"
#include "screens/grid_object.h"

namespace murkwell {
namespace {

constexpr float repairAllHoldTimeSec = 1;

} // namespace

// Members are initialised in the order of their declaration in the class, whatever the order here.
// The designated options must keep the order of the struct's fields, or the build fails.
RepairActionHandler::RepairActionHandler()
    : BaseGridModeActionHandler(GridMode::MAINTENANCE),
      toggleRepairModeAction(MakeAction<MurkwellPlayerActionPress>({.showInControlArea = true, .priority = 1},
                                                                   "prompt.enter-repair-mode", Controls().RepairMode)),
      repairAllAction(MakeAction<MurkwellPlayerActionHold>(
          {.showInControlArea = true, .requireAccurateTouchInput = true, .priority = 2}, "button.repair-all",
          Controls().RepairAll, repairAllHoldTimeSec)),
      repairAction(MakeAction<MurkwellPlayerActionPress>({.showInTooltip = true, .priority = 3}, "prompt.repair",
                                                         Controls().RepairItem)) {
    // The callbacks hold this handler's address, so it has to stay alive for as long as the
    // actions can fire.
    toggleRepairModeAction->OnPressComplete.Add(this, &RepairActionHandler::ToggleRepairMode);
    repairAllAction->OnPressComplete.Add(this, &RepairActionHandler::RepairAll);
    repairAction->OnPressComplete.Add(this, &RepairActionHandler::RepairFocusedItem);
}

std::string RepairActionHandler::GetFormattedCostString(const Decimal&) { return ""; }
void RepairActionHandler::RepairAll() {}
void RepairActionHandler::SetIsOnCargoTab(bool onCargoTab) { isOnCargoTab = onCargoTab; }
void RepairActionHandler::OnItemPickedUp(Ref<GridObject>) {}
void RepairActionHandler::OnItemPlaceComplete(Ref<GridObject>, bool) {}
void RepairActionHandler::OnItemRemovedFromCursor(Ref<GridObject>) {}
void RepairActionHandler::OnItemHoveredChanged(Ref<GridObject>) {}
void RepairActionHandler::ToggleRepairMode() {}
void RepairActionHandler::RepairFocusedItem() {}

void RepairActionHandler::Shutdown() {
    // Any action added to the constructor belongs in this list too. The base shutdown comes last,
    // while the handler's own actions are already retired.
    Retire({toggleRepairModeAction, repairAction, repairAllAction});
    BaseGridModeActionHandler::Shutdown();
}

} // namespace murkwell
