/*
 * Sets up what the player can do with items in the grid's DEFAULT mode: pick up, place and
 * discard. The constructor makes the three actions and binds them to their handlers, and also
 * listens for the harvest minigame to start or end. Shutdown undoes this, so it has to run before
 * the handler goes away.
 */
#include "screens/default_action_handler.h"

#include "core/game_events.h"
#include "input/murkwell_control_bindings.h"
#include "screens/grid_cell.h"
#include "screens/grid_object.h"

namespace murkwell {
namespace {

// A shorter touch of the control doesn't complete the discard.
constexpr float discardHoldTimeSec = 0.75f;

} // namespace

// Picking up and placing share one control and one priority, so what a press means depends on
// which of them is on offer. Discarding has a control of its own.
DefaultActionHandler::DefaultActionHandler()
    : MovingActionHandler(GridMode::DEFAULT),
      pickUpAction(MakeAction<MurkwellPlayerActionPress>(
          {.showInTooltip = true, .requireAccurateTouchInput = true, .priority = 1}, "prompt.pickup",
          Controls().PickUpPlace)),
      placeAction(MakeAction<MurkwellPlayerActionPress>(
          {.showInTooltip = true, .requireAccurateTouchInput = true, .priority = 1}, "prompt.place",
          Controls().PickUpPlace)),
      discardAction(MakeAction<MurkwellPlayerActionHold>({.showInTooltip = true, .priority = 3}, "prompt.discard",
                                                         Controls().DiscardItem, discardHoldTimeSec)) {
    pickUpAction->OnPressComplete.Add(this, &DefaultActionHandler::OnPickUpPressed);
    placeAction->OnPressComplete.Add(this, &DefaultActionHandler::OnPlacePressed);
    discardAction->OnPressComplete.Add(this, &DefaultActionHandler::OnDiscardPressed);
    GameEvents::Instance->OnActivelyHarvestingChanged.Add(this, &DefaultActionHandler::OnHarvestMinigameToggled);
}

void DefaultActionHandler::OnItemPickedUp(Ref<GridObject>) {}
void DefaultActionHandler::OnItemPlaceComplete(Ref<GridObject>, bool) {}
void DefaultActionHandler::OnItemRemovedFromCursor(Ref<GridObject>) {}
void DefaultActionHandler::OnItemHoveredChanged(Ref<GridObject>) {}
void DefaultActionHandler::OnFocusedGridCellChanged(Ref<GridCell>) {}
void DefaultActionHandler::OnDiscardPressed() {}
// Keeps the last value the event gave.
void DefaultActionHandler::OnHarvestMinigameToggled(bool enabled) { isInHarvestMinigame = enabled; }

void DefaultActionHandler::Shutdown() {
    Retire({discardAction, pickUpAction, placeAction});
    // The events object isn't owned by this handler and would otherwise go on calling it.
    GameEvents::Instance->OnActivelyHarvestingChanged.Remove(this, &DefaultActionHandler::OnHarvestMinigameToggled);
    MovingActionHandler::Shutdown();
}

} // namespace murkwell
