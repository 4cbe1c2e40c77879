#include "hold/base_grid_mode_action_handler.h"

#include "core/game_events.h"
#include "core/game_manager.h"
#include "input/murkwell_input_manager.h"

namespace murkwell {

BaseGridModeActionHandler::BaseGridModeActionHandler(GridMode mode) : mode(mode) {
    GameEvents& events = *GameEvents::Instance;
    events.OnItemPickedUp.Add(this, &BaseGridModeActionHandler::OnItemPickedUp);
    events.OnItemPlaceComplete.Add(this, &BaseGridModeActionHandler::OnItemPlaceComplete);
    events.OnItemHoveredChanged.Add(this, &BaseGridModeActionHandler::OnItemHoveredChanged);
    events.OnItemRemovedFromCursor.Add(this, &BaseGridModeActionHandler::OnItemRemovedFromCursor);
    events.OnFocusedGridCellChanged.Add(this, &BaseGridModeActionHandler::OnFocusedGridCellChanged);
    events.OnItemInventoryChanged.Add(this, &BaseGridModeActionHandler::OnItemInventoryChanged);
}

void BaseGridModeActionHandler::Shutdown() {
    GameEvents& events = *GameEvents::Instance;
    events.OnItemPickedUp.Remove(this, &BaseGridModeActionHandler::OnItemPickedUp);
    events.OnItemPlaceComplete.Remove(this, &BaseGridModeActionHandler::OnItemPlaceComplete);
    events.OnItemHoveredChanged.Remove(this, &BaseGridModeActionHandler::OnItemHoveredChanged);
    events.OnItemRemovedFromCursor.Remove(this, &BaseGridModeActionHandler::OnItemRemovedFromCursor);
    events.OnFocusedGridCellChanged.Remove(this, &BaseGridModeActionHandler::OnFocusedGridCellChanged);
    events.OnItemInventoryChanged.Remove(this, &BaseGridModeActionHandler::OnItemInventoryChanged);
}

GridManager& BaseGridModeActionHandler::Grids() { return *GameManager::Instance->GridManager; }

MurkwellControlBindings& BaseGridModeActionHandler::Controls() { return *GameManager::Instance->Input->Controls; }

void BaseGridModeActionHandler::List(const Actions& actions) {
    GameManager::Instance->Input->AddActionListener(actions, ActionLayer::UI_WINDOW);
}

void BaseGridModeActionHandler::Unlist(const Actions& actions) {
    GameManager::Instance->Input->RemoveActionListener(actions, ActionLayer::UI_WINDOW);
}

void BaseGridModeActionHandler::SetListed(const Shared<MurkwellPlayerActionBase>& action, bool listed) {
    listed ? List({action}) : Unlist({action});
}

void BaseGridModeActionHandler::Retire(const Actions& actions) {
    Unlist(actions);
    for (const auto& action : actions) action->ClearListeners();
}

void BaseGridModeActionHandler::SetPromptArgument(MurkwellPlayerActionBase& action, TextArgument argument) {
    action.LocalizationArguments = {std::move(argument)};
    action.TriggerPromptArgumentsChanged();
}

} // namespace murkwell
