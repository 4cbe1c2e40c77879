/*
 * Ties a grid mode to the game's events and to the player's actions. The constructor subscribes to
 * what happens to items and cells, List and Unlist put actions before the player or take them
 * away, and Shutdown undoes both.
 */
#include "hold/base_grid_mode_action_handler.h"

#include "core/game_events.h"
#include "core/managers.h"
#include "input/murkwell_input_manager.h"

namespace murkwell {

BaseGridModeActionHandler::BaseGridModeActionHandler(GridMode mode) : mode(mode) {
    GameEvents& events = Events();
    Listen(events.OnItemPickedUp, &BaseGridModeActionHandler::OnItemPickedUp);
    Listen(events.OnItemPlaceComplete, &BaseGridModeActionHandler::OnItemPlaceComplete);
    Listen(events.OnItemHoveredChanged, &BaseGridModeActionHandler::OnItemHoveredChanged);
    Listen(events.OnItemRemovedFromCursor, &BaseGridModeActionHandler::OnItemRemovedFromCursor);
    Listen(events.OnFocusedGridCellChanged, &BaseGridModeActionHandler::OnFocusedGridCellChanged);
    Listen(events.OnItemInventoryChanged, &BaseGridModeActionHandler::OnItemInventoryChanged);
}

// Takes off the actions in ownActions only; one that was listed without being kept there stays
// listed.
void BaseGridModeActionHandler::Shutdown() {
    Unlist(ownActions);
    for (const auto& action : ownActions) action->ClearListeners();
    subscriptions.End();
}

MurkwellControlBindings& BaseGridModeActionHandler::Controls() { return *Input().Controls; }

void BaseGridModeActionHandler::List(const Actions& actions) {
    Input().AddActionListener(actions, ActionLayer::UI_WINDOW);
}

// Has to name the same layer as List, where the actions were added.
void BaseGridModeActionHandler::Unlist(const Actions& actions) {
    Input().RemoveActionListener(actions, ActionLayer::UI_WINDOW);
}

// For a single action that comes and goes with the situation.
void BaseGridModeActionHandler::SetListed(const Shared<MurkwellPlayerActionBase>& action, bool listed) {
    listed ? List({action}) : Unlist({action});
}

// Replaces all earlier arguments by this one. The trigger comes last, so that whoever listens
// reads the new text.
void BaseGridModeActionHandler::SetPromptArgument(MurkwellPlayerActionBase& action, TextArgument argument) {
    action.LocalizationArguments = {std::move(argument)};
    action.TriggerPromptArgumentsChanged();
}

} // namespace murkwell
