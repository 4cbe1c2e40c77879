#pragma once

#include <string>

#include "core/prelude.h"
#include "engine/async/task.h"
#include "engine/events/callback.h"
#include "engine/objects/component.h"
#include "engine/objects/shared.h"

namespace engine {
class Canvas;
class CanvasGroup;
class Selectable;
class Text;
} // namespace engine

namespace murkwell {

class CanvasGroupDisabler;
class ContinueOrNewButton;
class ControlPromptEntryUI;
class ControllerFocusGrabber;
class PopupWindow;
class SaveData;
struct DialogButtonOptions;

// Runs the title's menu: gives way to windows, settings and credits, and tells of saves that can't be played.
class TitleController final : public Component {
public:
    // Says no, with a word to the player, when there is no record. The last callback comes once he has read it.
    void CheckIsSaveAllowedToBeLoaded(const Shared<SaveData>& save, Ref<Selectable> selectable,
                                      const Callback<bool>& callback, Callback<> failedPopupDismissedCallback = {});
    void ShowLoadFailedWithIssueDialog(Ref<Selectable> selectable, const std::string& key, Callback<> dismissed = {});
    // Why the player is back here, when he wanted to play.
    void TellOfFailure(const std::string& key) { ShowLoadFailedWithIssueDialog(startButton, key); }

    // The users of a game console, for controls that content wires to them.
    void SwitchUserGameCore();
    void SetupUserSwitch();

    static void Describe(TypeBuilder<TitleController>& type);

private:
    void OnCreated() override;
    void FollowWindow(const Ref<PopupWindow>& window, const Ref<Selectable>& opener);

    void CheckDidDeleteCorruptData();
    void SyncCloudSaves();
    void OnCloudSavesSynced();
    void ShowNote(const std::string& key, void (TitleController::*answered)(const DialogButtonOptions&));
    void OnCorruptDataDialogConfirmationResult(const DialogButtonOptions& answer);
    void OnLoadFailedDialogClosed(const DialogButtonOptions& answer);

    void DisableMenuCanvas();
    void EnableMenuCanvas();
    void FocusOn(const Ref<Selectable>& selectable);
    void OnToggleSettings(bool show);
    void OnCreditsToggled(bool enabled);
    void OnTitleClosed();
    void OnWindowShowComplete();
    void OnWindowHideComplete(const Ref<Selectable>& opener);
    Task<void> SwitchUser();
    Routine ShowUser();

    Ref<Canvas> menuCanvas;
    Ref<CanvasGroup> menuCanvasGroup;
    Ref<ContinueOrNewButton> continueOrNewButton;
    Ref<Selectable> startButton;
    Ref<Selectable> loadButton;
    Ref<Selectable> settingsButton;
    Ref<Selectable> achievementsButton;
    Ref<Selectable> creditsButton;
    Ref<SceneObject> buttonGroup;
    Ref<PopupWindow> saveSlotWindow;
    Ref<PopupWindow> resolveSaveConflictsWindow;
    Ref<PopupWindow> achievementsWindow;
    Ref<CanvasGroupDisabler> buttonGroupCanvas;
    Ref<ControllerFocusGrabber> controllerFocusGrabber;
    Ref<ControlPromptEntryUI> SwitchUserGameCorePrompt;
    Ref<Text> GameCoreName;

    std::string failureKey;
    Ref<Selectable> failedButton; // gets the focus back
    Callback<> failureDismissed;
};

} // namespace murkwell
