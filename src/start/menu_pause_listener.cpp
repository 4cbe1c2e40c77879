/*
 * Handles the pause and return controls in the title. A pause press outside the settings brings up
 * the confirmation popup, and a return press closes both popup and settings. As one action is
 * offered the other is withdrawn, so that the two take turns. Both handlers first ask IsDeaf
 * whether something else has the player's attention.
 */
#include "core/application_events.h"
#include "core/managers.h"
#include "engine/canvas/event_system.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "input/murkwell_input_manager.h"
#include "input/murkwell_player_action.h"
#include "input/popup_controller_dropout.h"
#include "start/pause_listener.h"

namespace murkwell {

void MenuPauseListener::OnCreated() {
    // The base has to run first, because it makes the actions that ObeyPresses attaches handlers
    // to.
    PauseListener::OnCreated();
    ObeyPresses();
}

void MenuPauseListener::OnEnabled() {
    Offer(pauseAction);
    Listen(ApplicationEvents::Instance->OnDialogToggled, &MenuPauseListener::OnDialogToggled);
}

void MenuPauseListener::OnDisabled() { Withdraw(pauseAction); }

bool MenuPauseListener::IsDeaf() const {
    const bool isBehindWindow = Input().GetActiveActionLayer() == ActionLayer::POPUP_WINDOW;
    return isLocked || isAsking || isBehindWindow || PopupControllerDropout::Open;
}

void MenuPauseListener::OnSettingsToggled(bool open) {
    showingSettings = open;
    // Closing needs no swap here, as OnUnpausePressComplete exchanges the two actions itself.
    if (!open) return;
    Withdraw(pauseAction);
    Offer(unpauseAction);
}

void MenuPauseListener::OnPausePressComplete() {
    if (IsDeaf()) return;
    if (showingSettings) {
        ApplicationEvents::Instance->TriggerToggleSettings(true);
    } else {
        // Remembered before the popup comes up, as the popup may move the selection.
        selectedBefore = EventSystem::Selected();
        confirmationPopup->SetActive(true);
        Offer(unpauseAction);
    }
    Withdraw(pauseAction);
}

void MenuPauseListener::OnUnpausePressComplete() {
    if (IsDeaf()) return;
    Offer(pauseAction);
    // Has to be asked before the popup is switched off, or the old selection wouldn't be restored.
    // With only the settings open the selection is left alone.
    if (confirmationPopup->IsActive()) EventSystem::Select(selectedBefore);
    confirmationPopup->SetActive(false);
    ApplicationEvents::Instance->TriggerToggleSettings(false);
    Withdraw(unpauseAction);
}

void MenuPauseListener::Describe(TypeBuilder<MenuPauseListener>& type) {
    type.Base<PauseListener>();
    type.Fields<&MenuPauseListener::confirmationPopup>();
    type.Method<&MenuPauseListener::OnUnpausePressComplete>("OnUnpausePressComplete");
}

} // namespace murkwell
