/*
 * Keeps the title's menu and whatever opens over it from taking input at the same time. Events
 * from the application and from three windows, and the notes shown here, each take the menu out of
 * use when something opens and give it back when that closes, with the focus target set to a
 * fitting button. Three things are switched for this: the menu's canvas group, the group of
 * buttons and the controller focus grabber. What one handler turns off, its counterpart must turn
 * on again, or the menu stays dead. On creation it also reports deleted or restored saves and
 * starts the cloud sync.
 */
#include "start/title_controller.h"

#include "core/application_events.h"
#include "core/custom_debug.h"
#include "core/game_manager.h"
#include "engine/canvas/canvas.h"
#include "engine/canvas/canvas_group.h"
#include "engine/canvas/event_system.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "engine/text/text.h"
#include "input/control_prompt_entry_ui.h"
#include "input/murkwell_input_manager.h"
#include "platform/console_manager.h"
#include "platform/sign_in_manager.h"
#include "saves/save_data.h"
#include "saves/save_manager.h"
#include "start/continue_or_new_button.h"
#include "ui/canvas_group_disabler.h"
#include "ui/controller_focus_grabber.h"
#include "ui/dialog_manager.h"
#include "ui/popup_window.h"

namespace murkwell {

void TitleController::OnCreated() {
    Input().SetActiveActionLayer(ActionLayer::SYSTEM, true);
    ApplicationEvents::Instance->OnToggleSettings.Add(this, &TitleController::OnToggleSettings);
    ApplicationEvents::Instance->OnCreditsToggled.Add(this, &TitleController::OnCreditsToggled);
    ApplicationEvents::Instance->OnTitleClosed.Add(this, &TitleController::OnTitleClosed);
    // Both save windows give the focus back to the load button.
    FollowWindow(saveSlotWindow, loadButton);
    FollowWindow(resolveSaveConflictsWindow, loadButton);
    FollowWindow(achievementsWindow, achievementsButton);
    CheckDidDeleteCorruptData();
    SyncCloudSaves();
    continueOrNewButton->object->SetActive(true);
    startButton->object->SetActive(true);
    controllerFocusGrabber->SetSelectable(startButton);
}

void TitleController::FollowWindow(const Ref<PopupWindow>& window, const Ref<Selectable>& opener) {
    // A window that content leaves out is passed over.
    if (!window) return;
    window->OnShowComplete.Add(this, &TitleController::OnWindowShowComplete);
    // The opener is copied into the handler, which runs when the window has closed, long after
    // this call has returned.
    window->OnHideComplete.Add(this, [this, opener] { OnWindowHideComplete(opener); });
}

void TitleController::CheckDidDeleteCorruptData() {
    CustomDebug::EditorLog("[TitleController] CheckDidDeleteCorruptData()");
    SaveManager& saves = *Game().SaveManager;
    // Both flags are read and cleared together, so the same event isn't told again when the title
    // is next created. When both were set, the note about deleted saves wins and the restored one
    // goes unmentioned.
    const bool didDelete = std::exchange(saves.DidDeleteCorruptData, false);
    const bool didRestore = std::exchange(saves.didRestoreSave, false);
    if (!didDelete && !didRestore) return;
    CustomDebug::EditorLog("[TitleController] ShowCorruptDataDialog()");
    continueOrNewButton->SuppressFocusGain = true;
    ShowNote(didDelete ? "popup.corrupt-saves-deleted" : "popup.corrupt-saves-restored",
             &TitleController::OnCorruptDataDialogConfirmationResult);
}

// The menu waits: what it offers depends on the saves.
void TitleController::SyncCloudSaves() {
    CustomDebug::EditorLog("[TitleController] SyncCloudSaves Start");
    // Without a signed-in user there is nothing to wait for, and the buttons are left as they are.
    if (!SignInManager::IsSignedIn()) return;
    // Hidden before the call, so that even an answer that came at once would leave the buttons
    // shown at the end.
    buttonGroup->SetActive(false);
    Game().SaveManager->ResolveSaveConflicts({this, &TitleController::OnCloudSavesSynced});
}

void TitleController::OnCloudSavesSynced() {
    CustomDebug::EditorLog("[TitleController] SyncCloudSaves Complete");
    buttonGroup->SetActive(true);
}

// Takes the menu out of use and shows a note with a single confirm button. The method given as
// answered has to undo this with EnableMenuCanvas and FocusOn, as both present ones do.
void TitleController::ShowNote(const std::string& key, void (TitleController::*answered)(const DialogButtonOptions&)) {
    DisableMenuCanvas();
    controllerFocusGrabber->SetEnabled(false);
    const DialogOptions note{.text = key, .textArguments = {}, .buttonOptions = {{"prompt.confirm", 1, true}}};
    Game().DialogManager->ShowDialog(note, {this, answered});
}

void TitleController::OnCorruptDataDialogConfirmationResult(const DialogButtonOptions& answer) {
    CustomDebug::EditorLog("[TitleController] OnCorruptDataDialogConfirmationResult(" + std::to_string(answer.id) +
                           ")");
    startButton->object->SetActive(true);
    EnableMenuCanvas();
    FocusOn(startButton);
}

// Checks only that there is a record, not what it holds. Without one the note is opened first and
// the callback then gets false at once, while the player is still reading; the second callback
// follows from OnLoadFailedDialogClosed. With a record the callback gets true and the second one
// isn't used.
void TitleController::CheckIsSaveAllowedToBeLoaded(const Shared<SaveData>& save, Ref<Selectable> selectable,
                                                   const Callback<bool>& callback,
                                                   Callback<> failedPopupDismissedCallback) {
    CustomDebug::EditorLog("[TitleController] CheckIsSaveAllowedToBeLoaded()");
    if (!save) {
        ShowLoadFailedWithIssueDialog(selectable, "popup.corrupt-save-identified", failedPopupDismissedCallback);
    }
    callback(bool(save));
}

void TitleController::ShowLoadFailedWithIssueDialog(Ref<Selectable> selectable, const std::string& key,
                                                    Callback<> dismissed) {
    CustomDebug::EditorLog("[TitleController] ShowLoadFailedWithIssueDialog(" + key + ")");
    // ShowNote takes a plain method that receives nothing but the answer, so what the closing
    // needs is kept in members until then.
    failureKey = key;
    failedButton = selectable;
    failureDismissed = dismissed;
    ShowNote(key, &TitleController::OnLoadFailedDialogClosed);
}

void TitleController::OnLoadFailedDialogClosed(const DialogButtonOptions& answer) {
    CustomDebug::EditorLog("[TitleController] ShowLoadFailedWithIssueDialog(" + failureKey +
                           ") closed: " + std::to_string(answer.id));
    // The menu is usable and focused again before the caller hears of it, so whatever the caller
    // does with the focus comes last and stays.
    EnableMenuCanvas();
    FocusOn(failedButton);
    failureDismissed();
}

// Stops clicks and controller input alike: the controls no longer react, raycasts pass through,
// and no selected button is left to receive a press. EnableMenuCanvas doesn't bring the selection
// back; FocusOn does that.
void TitleController::DisableMenuCanvas() {
    menuCanvasGroup->SetInteractable(false);
    menuCanvasGroup->SetBlocksRaycasts(false);
    EventSystem::Select({});
}

void TitleController::EnableMenuCanvas() {
    menuCanvasGroup->SetInteractable(true);
    menuCanvasGroup->SetBlocksRaycasts(true);
}

// The target is set before the grabber is enabled, so it never starts up with the button of an
// earlier call.
void TitleController::FocusOn(const Ref<Selectable>& selectable) {
    controllerFocusGrabber->SetSelectable(selectable);
    controllerFocusGrabber->SetEnabled(true);
    controllerFocusGrabber->SelectSelectable();
}

void TitleController::OnToggleSettings(bool show) {
    if (show) {
        DisableMenuCanvas();
    } else {
        // Set while the grabber is still off; it is enabled last, once the menu can be used again.
        controllerFocusGrabber->SetSelectable(settingsButton);
        EnableMenuCanvas();
    }
    controllerFocusGrabber->SetEnabled(!show);
}

// Unlike the settings, the credits take the whole menu canvas and the buttons out of view, so
// there is no need to change the canvas group.
void TitleController::OnCreditsToggled(bool enabled) {
    if (enabled) {
        EventSystem::Select({});
    } else {
        controllerFocusGrabber->SetSelectable(creditsButton);
    }
    menuCanvas->SetEnabled(!enabled);
    buttonGroup->SetActive(!enabled);
    controllerFocusGrabber->SetEnabled(!enabled);
}

// What opened now would go with the title before it could put its things back.
void TitleController::OnTitleClosed() {
    // There is no counterpart that enables these again, since the title is on its way out.
    DisableMenuCanvas();
    controllerFocusGrabber->SetEnabled(false);
}

// Comes once the window is fully open. Only the buttons are disabled here; the menu's canvas group
// isn't touched, and OnWindowHideComplete reverses just this.
void TitleController::OnWindowShowComplete() {
    EventSystem::Select({});
    controllerFocusGrabber->SetEnabled(false);
    buttonGroupCanvas->Disable();
}

void TitleController::OnWindowHideComplete(const Ref<Selectable>& opener) {
    // The buttons come back first, so that the opener is usable by the time it is selected.
    buttonGroupCanvas->Enable();
    FocusOn(opener ? opener : startButton); // without saves there is none to load them
}

void TitleController::SwitchUserGameCore() { SwitchUser(); }

Task<void> TitleController::SwitchUser() {
    CustomDebug::Log("Started Switching User");
    const Task<bool> switching = Game().ConsoleManager->CurrentConsole->SwitchUser();
    const bool isAnother = co_await switching;
    // The result only picks the words for the log; the name on screen is set separately, in
    // ShowUser.
    CustomDebug::Log(isAnother ? "Different user selected." : "Same user selected. Continueing");
}

void TitleController::SetupUserSwitch() { StartRoutine(ShowUser()); }

Routine TitleController::ShowUser() {
    co_await NextFrame();
    co_await NextFrame();
    // Read after two frames have passed, and written before the text is shown, so that an old name
    // doesn't flash up. The prompt to switch gives way to it.
    GameCoreName->SetText(Game().ConsoleManager->CurrentConsole->GetUserName());
    GameCoreName->object->SetActive(true);
    SwitchUserGameCorePrompt->object->SetActive(false);
}

void TitleController::Describe(TypeBuilder<TitleController>& type) {
    type.Base<Component>();
    type.Fields<&TitleController::menuCanvas, &TitleController::menuCanvasGroup, &TitleController::continueOrNewButton,
                &TitleController::startButton, &TitleController::loadButton, &TitleController::settingsButton,
                &TitleController::achievementsButton, &TitleController::creditsButton, &TitleController::buttonGroup,
                &TitleController::saveSlotWindow, &TitleController::resolveSaveConflictsWindow,
                &TitleController::achievementsWindow, &TitleController::buttonGroupCanvas,
                &TitleController::controllerFocusGrabber, &TitleController::SwitchUserGameCorePrompt,
                &TitleController::GameCoreName>();
    // Registered by name so that content can wire controls to them; a changed name here has to be
    // changed there too.
    type.Method<&TitleController::SwitchUserGameCore>("SwitchUserGameCore");
    type.Method<&TitleController::SetupUserSwitch>("SetupUserSwitch");
}

} // namespace murkwell
