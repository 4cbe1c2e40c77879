/*
 * Makes dialogs from templates inside their containers and hands them what the caller asked for. A
 * question is shown at once, and its answer goes to the caller's callback. The word that a
 * controller is gone first waits for its delay, its template and the end of a scene change, and is
 * dropped if it is no longer needed. Callers reach all this through Game(), where OnCreated enters
 * the manager.
 */
#include "ui/dialog_manager.h"

#include "core/custom_debug.h"
#include "core/game_manager.h"
#include "engine/reflection/type_builder.h"
#include "input/popup_controller_dropout.h"
#include "start/scene_loader.h"
#include "ui/popup_dialog.h"
#include "ui/ui_controller.h"

namespace murkwell {
namespace {

bool IsBetweenScenes() {
    const auto& loader = Game().Loader;
    // Without a loader, no scene change is under way.
    return loader && loader->BetweenScenes;
}

} // namespace

void DialogManager::OnCreated() { Game().DialogManager = this; }

void DialogManager::ShowDialog(const DialogOptions& dialogOptions, DialogAnswer callback) {
    const auto& source = dialogOptions.useDeathScreenPopup ? deathPopupDialogTemplate : popupDialogTemplate;
    const auto dialog = Instantiate(source, popupDialogContainer)->Get<PopupDialog>();
    if (!dialog) return;
    const auto& screens = Game().UI;
    // Only once the dialog is known to exist. Otherwise a template without a PopupDialog would
    // leave the canvas disabled and no dialog to answer.
    if (dialogOptions.disableGameCanvas && screens) screens->DisableGameCanvas();
    dialog->Show(dialogOptions, callback);
}

bool DialogManager::IsOnTop(const SceneObject& dialog) {
    // The last child is the top one: of three children it has index 2, and 2 + 1 == 3. The dialog
    // must have a parent.
    return dialog.SiblingIndex() + 1 == dialog.Parent()->ChildCount();
}

void DialogManager::DismissDialogs() {
    for (const auto& dialog : popupDialogContainer->GetAllInChildren<PopupDialog>(true)) dialog->Dismiss();
}

Task<void> DialogManager::ShowPopupControllerDropoutDialog(ControllerDropoutParams dropoutParms) {
    CustomDebug::EditorLog("ShowPopupControllerDropoutDialog()");
    if (dropoutParms.delayBeforeTrigger > 0) co_await RealSeconds(dropoutParms.delayBeforeTrigger);
    while (!popupControllerDropoutTemplate) {
        CustomDebug::EditorLog("ShowPopupControllerDropoutDialog() - The popup's template is missing");
        co_await NextFrame();
    }
    // Read before the loop, since afterwards the answer is no in any case, and the popup is told
    // whether a scene change was under way.
    const bool wasBetweenScenes = IsBetweenScenes();
    // The condition is tested again after the extra second, so a scene change that begins in that
    // time is waited for as well.
    while (IsBetweenScenes()) {
        CustomDebug::EditorLog("ShowPopupControllerDropoutDialog() - Waiting for load to complete");
        co_await NextFrame();
        if (!IsBetweenScenes()) co_await RealSeconds(1); // the player may go on to the next scene at once
    }
    // Asked only after all the waiting, in which the player may have connected the device again.
    if (PopupControllerDropout::HasDevice(dropoutParms.forceGamepad)) {
        CustomDebug::EditorLog("ShowPopupControllerDropoutDialog() - User reconnected device before popup.");
        co_return;
    }
    // Several calls may have waited side by side. The first to arrive finds false and sets true,
    // and the others find true and leave, so they don't stack up popups.
    if (std::exchange(PopupControllerDropout::Open, true)) co_return;
    const auto made = Instantiate(popupControllerDropoutTemplate, popupControllerDropoutContainer);
    const auto popup = made->Get<PopupControllerDropout>();
    if (popup) co_await popup->DisplayAsync(dropoutParms, wasBetweenScenes);
}

void DialogManager::Describe(TypeBuilder<DialogManager>& type) {
    type.Base<Component>();
    type.Fields<&DialogManager::popupDialogTemplate, &DialogManager::deathPopupDialogTemplate,
                &DialogManager::popupDialogContainer, &DialogManager::popupControllerDropoutTemplate,
                &DialogManager::popupControllerDropoutContainer>();
}

} // namespace murkwell
