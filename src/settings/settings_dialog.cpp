/*
 * Fades the settings dialog and its scrim in and out as OnToggleSettings asks, and keeps the
 * PauseListener informed. While the dialog is shown, each changed setting marks the record as
 * unsaved, and hiding or disabling the component saves it once. When a slider takes the focus, the
 * back actions leave the slider, and unpausing is withheld until it lets go.
 */
#include "settings/settings_dialog.h"

#include "core/application_events.h"
#include "core/game_manager.h"
#include "engine/canvas/canvas_tweens.h"
#include "engine/objects/scene.h"
#include "engine/reflection/type_builder.h"
#include "input/murkwell_input_manager.h"
#include "input/on_screen_control_manager.h"
#include "settings/slider_setting_input.h"
#include "start/pause_listener.h"
#include "ui/back_action.h"
#include "ui/basic_button_wrapper.h"
#include "ui/tabbed_panel_container.h"

namespace murkwell {
namespace {

// Does nothing when there is no manager of on-screen controls.
void MarkTitleSettings(bool open) {
    const auto controls = Game().OnScreenControlManager;
    if (controls) controls->titleSettingsOpen = open;
}

} // namespace

void SettingsDialog::OnCreated() {
    closeButton->OnClick.Add(this, &SettingsDialog::OnCloseButtonPressed);
    // Both parts start invisible and inactive, until Show switches them on.
    for (const auto& part : {scrim, dialogCanvasGroup}) {
        part->SetAlpha(0);
        part->object->SetActive(false);
    }
    ApplicationEvents::Instance->OnToggleSettings.Add(this, &SettingsDialog::OnToggleSettings);
    const auto& controls = *Input().Controls;
    forceExitSliderFocusAction = MakeBackAction(controls.Back);
    // Only the first of the two actions asks to be shown; the secondary one works alike.
    forceExitSliderFocusAction->showInControlArea = true;
    forceExitSliderFocusAction->OnPressComplete.Add(this, &SettingsDialog::ForceSliderFocusExit);
    forceExitSliderFocusActionSecondary = MakeBackAction(controls.BackSecondary);
    forceExitSliderFocusActionSecondary->OnPressComplete.Add(this, &SettingsDialog::ForceSliderFocusExit);
}

void SettingsDialog::OnEnabled() {
    for (const auto& slider : sliders) Listen(slider->SliderFocusChanged, &SettingsDialog::OnSliderFocusChanged);
}

void SettingsDialog::OnDisabled() {
    // The program ends while the settings are open.
    if (std::exchange(hasSettingChangedSinceLastSave, false)) Game().SaveSettings();
}

void SettingsDialog::OnSliderFocusChanged(Ref<SliderSettingInput> input, bool hasFocus) {
    // A late loss of focus is ignored: if slider B has taken over from A, A's report must not
    // clear B or remove its way out.
    if (!hasFocus && activeSlider != input) return;
    activeSlider = hasFocus ? input : nullptr;
    // Unpausing is withdrawn before the slider's exit is offered, and comes back only after that
    // is removed, so the two don't overlap.
    if (hasFocus) Game().PauseListener->CanShowUnpauseAction(false);
    OfferSliderExit(hasFocus);
    if (!hasFocus) Game().PauseListener->CanShowUnpauseAction(true);
}

void SettingsDialog::OfferSliderExit(bool offered) {
    const MurkwellInputManager::Actions ways{forceExitSliderFocusAction, forceExitSliderFocusActionSecondary};
    auto& input = Input();
    offered ? input.AddActionListener(ways, ActionLayer::SYSTEM)
            : input.RemoveActionListener(ways, ActionLayer::SYSTEM);
}

void SettingsDialog::ForceSliderFocusExit() {
    if (activeSlider) activeSlider->ForceSliderDeselect();
    // Called directly too, so that the actions go even when no slider is active.
    OfferSliderExit(false);
}

// Takes the same path as a completed unpause press; Hide runs when OnToggleSettings brings false.
void SettingsDialog::OnCloseButtonPressed() { Game().PauseListener->OnUnpausePressComplete(); }

void SettingsDialog::Show() {
    // A fade left from Hide would otherwise end in HideScrim and switch off the scrim of the
    // reopened dialog.
    scrimTween.Kill();
    dialogTween.Kill();
    OnSettingsDialogShown.Raise();
    // Only the dialog restarts from 0; the scrim goes on from the alpha that a broken-off fade
    // left.
    dialogCanvasGroup->SetAlpha(0);
    scrim->object->SetActive(true);
    dialogCanvasGroup->object->SetActive(true);
    dialog->ShowStart();
    dialog->ShowFinish();
    // Unscaled, so that the fade doesn't depend on the game's time scale. The PauseListener hears
    // of the opening only when it ends.
    scrimTween =
        TweenAlpha(*scrim, 1, transitionDurationSec).Unscaled().OnCompleted(this, &SettingsDialog::TellOfOpening);
    dialogTween = TweenAlpha(*dialogCanvasGroup, 1, transitionDurationSec).Unscaled();
    if (Scenes::Find("title")) MarkTitleSettings(true);
    // Listens only while shown, so changes made at other times don't mark the record.
    ApplicationEvents::Instance->OnSettingChanged.Add(this, &SettingsDialog::OnSettingChanged);
}

void SettingsDialog::TellOfOpening() { Game().PauseListener->OnSettingsToggled(true); }

void SettingsDialog::Hide() {
    scrimTween.Kill();
    dialog->HideStart();
    dialog->HideFinish();
    // The dialog vanishes at once; only the scrim fades, and HideScrim switches it off at the end.
    dialogCanvasGroup->object->SetActive(false);
    scrimTween = TweenAlpha(*scrim, 0, transitionDurationSec).Unscaled().OnCompleted(this, &SettingsDialog::HideScrim);
    ApplicationEvents::Instance->OnSettingChanged.Remove(this, &SettingsDialog::OnSettingChanged);
    if (std::exchange(hasSettingChangedSinceLastSave, false)) Game().SaveSettings();
    MarkTitleSettings(false);
    OnSettingsDialogHidden.Raise();
    Game().PauseListener->OnSettingsToggled(false);
}

void SettingsDialog::HideScrim() { scrim->object->SetActive(false); }

void SettingsDialog::Describe(TypeBuilder<SettingsDialog>& type) {
    type.Base<Component>();
    type.Fields<&SettingsDialog::dialog, &SettingsDialog::scrim, &SettingsDialog::dialogCanvasGroup,
                &SettingsDialog::transitionDurationSec, &SettingsDialog::OnSettingsDialogShown,
                &SettingsDialog::OnSettingsDialogHidden, &SettingsDialog::closeButton, &SettingsDialog::sliders>();
}

} // namespace murkwell
