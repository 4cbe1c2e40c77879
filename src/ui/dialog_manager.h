#pragma once

#include "core/prelude.h"
#include "engine/assets/object_template.h"
#include "engine/async/task.h"
#include "engine/objects/component.h"
#include "ui/dialog_options.h"

namespace murkwell {

struct ControllerDropoutParams;

// Asks the player:
//     DialogOptions options{.text = "popup.confirm-delete-save", .buttonOptions = CancelOrConfirm()};
//     Game().DialogManager->ShowDialog(options, {this, &SaveSlotWindow::OnAnswered});
// Whoever asks sets the action layer again when the answer comes.
class DialogManager final : public Component {
public:
    static constexpr int order = -900;

    Asset<ObjectTemplate> popupDialogTemplate;
    Asset<ObjectTemplate> deathPopupDialogTemplate;
    Ref<SceneObject> popupDialogContainer;
    Asset<ObjectTemplate> popupControllerDropoutTemplate;
    Ref<SceneObject> popupControllerDropoutContainer;

    void ShowDialog(const DialogOptions& dialogOptions, DialogAnswer callback);
    // Questions, and the word that a controller is gone, end from the top down: each gives back what it found.
    static bool IsOnTop(const SceneObject& dialog);
    // A question doesn't outlive the scene that asked it.
    void DismissDialogs();
    // Done when the player has a device again.
    Task<void> ShowPopupControllerDropoutDialog(ControllerDropoutParams dropoutParms);

    static void Describe(TypeBuilder<DialogManager>& type);

private:
    void OnCreated() override;
};

} // namespace murkwell
