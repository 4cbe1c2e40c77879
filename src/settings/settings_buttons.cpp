/*
 * Opens the settings from one button and resets them from another. The reset runs in two steps:
 * the press shows a question and blocks unpausing, and the dialog's answer comes back to a second
 * method, which lifts the block and resets only if the player confirmed. Both steps raise paired
 * events, so that others can follow the question from start to end.
 */
#include "settings/settings_buttons.h"

#include "core/application_events.h"
#include "core/custom_debug.h"
#include "core/game_manager.h"
#include "engine/canvas/event_system.h"
#include "engine/objects/scene.h"
#include "engine/reflection/type_builder.h"
#include "input/murkwell_input_manager.h"
#include "saves/save_manager.h"
#include "settings/settings_refreshable.h"
#include "ui/basic_button_wrapper.h"
#include "ui/dialog_manager.h"

namespace murkwell {
namespace {

// The order matters: the stored data is made anew first, since the controls refresh themselves
// from it. The key bindings are reset last, by the input manager.
void ResetAll() {
    Game().SaveManager->CreateMetaData();
    for (const auto& control : Scenes::FindAll<ISettingsRefreshable>(true)) {
        if (control) control->ForceRefresh();
    }
    Input().ResetAllBindings(true);
}

} // namespace

void SettingsButton::OnCreated() { button->OnClick.Add(this, &SettingsButton::OnClick); }
void SettingsButton::OnClick() { ApplicationEvents::Instance->TriggerToggleSettings(true); }

void SettingsButton::Describe(TypeBuilder<SettingsButton>& type) {
    type.Base<Component>();
    type.Fields<&SettingsButton::button>();
}

void ResetAllSettingsButton::OnEnabled() {
    Listen(basicButtonWrapper->OnClick, &ResetAllSettingsButton::OnResetAllButtonPressed);
}

void ResetAllSettingsButton::OnResetAllButtonPressed() {
    CustomDebug::EditorLog("[ResetAllSettingsButton] OnResetAllButtonPressed()");
    OnPopupShown.Raise();
    ApplicationEvents::Instance->TriggerSettingsConfirmationToggled(true);
    // Holds until the answer arrives; the result handler is what sets it back.
    Game().CanUnpause = false;
    const DialogOptions question{.text = "popup.confirm-restore-default-settings-console",
                                 .buttonOptions = CancelOrConfirm()};
    Game().DialogManager->ShowDialog(question, {this, &ResetAllSettingsButton::OnResetAllSettingsConfirmationResult});
}

void ResetAllSettingsButton::OnResetAllSettingsConfirmationResult(const DialogButtonOptions& options) {
    CustomDebug::EditorLog("[ResetAllSettingsButton] OnResetAllSettingsConfirmationResult(" +
                           std::to_string(options.id) + ")");
    // Done for either answer, or the player couldn't unpause after cancelling.
    Game().CanUnpause = true;
    // Any other button leaves the settings untouched, but the steps around this line still run.
    if (options.id == confirmButton) ResetAll();
    OnPopupDismissed.Raise();
    ApplicationEvents::Instance->TriggerSettingsConfirmationToggled(false);
    // A controller needs a selected object to move from, so the selection returns to this button.
    if (Input().IsUsingController()) EventSystem::Select(object);
}

void ResetAllSettingsButton::Describe(TypeBuilder<ResetAllSettingsButton>& type) {
    type.Base<Component>();
    type.Fields<&ResetAllSettingsButton::basicButtonWrapper, &ResetAllSettingsButton::OnPopupShown,
                &ResetAllSettingsButton::OnPopupDismissed>();
}

} // namespace murkwell
