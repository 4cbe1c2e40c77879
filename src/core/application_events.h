#pragma once

#include <string>
#include <vector>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/events/event.h"
#include "engine/localisation/locale.h"
#include "engine/objects/component.h"
#include "input/action_layer.h"
#include "settings/settings_enums.h"
#include "ui/ui_enums.h"

namespace engine {
class InputAction;
}

namespace murkwell {

class TooltipRequester;

// The news of the application: settings, windows, bindings, and the coming and going of games. The hub lives for the
// whole run and is created before all other components.
class ApplicationEvents final : public Component {
public:
    static constexpr int order = -2000;
    static inline Ref<ApplicationEvents> Instance;

    // The build-information asset finished loading, or a debug command changed one of its feature flags.
    Event<> OnBuildInfoChanged;
    void TriggerBuildInfoChanged() { OnBuildInfoChanged.Raise(); }

    // The save manager has loaded or created the settings record (once per run).
    Event<> OnSaveManagerInitialized;
    void TriggerSaveManagerInitialized() { OnSaveManagerInitialized.Raise(); }

    // A setting changed. Whoever changes one writes the settings record first.
    Event<SettingType> OnSettingChanged;
    void TriggerSettingChanged(SettingType settingType) { OnSettingChanged.Raise(settingType); }

    // A dropdown setting changed: the name of its `SettingType` member and the new index.
    Event<std::string, int> OnDropdownSettingChanged;
    void TriggerDropdownSettingChanged(std::string settingName, int value) {
        OnDropdownSettingChanged.Raise(settingName, value);
    }

    // The player picked a language (raised right after the language's setting change).
    Event<Asset<Locale>> OnLocaleChanged;
    void TriggerLocaleChange(Asset<Locale> locale) { OnLocaleChanged.Raise(locale); }

    // The settings menu is to open (true) or close (false).
    Event<bool> OnToggleSettings;
    void TriggerToggleSettings(bool show) { OnToggleSettings.Raise(show); }

    // A modal popup dialog was shown (true) or hidden (false).
    Event<bool> OnDialogToggled;
    void TriggerDialogToggled(bool visible) { OnDialogToggled.Raise(visible); }

    // The active input action layer was set.
    Event<ActionLayer> OnInputActionLayerChanged;
    void TriggerInputActionLayerChanged(ActionLayer newActionLayer) { OnInputActionLayerChanged.Raise(newActionLayer); }

    // The whole game UI is to be shown (true) or hidden (false): UI toggle command, photo taking, free camera.
    Event<bool> OnUIDebugToggled;
    void TriggerUIDebugToggled(bool visible) { OnUIDebugToggled.Raise(visible); }

    // The title screen is being left or reloaded.
    Event<> OnTitleClosed;
    void TriggerTitleClose() { OnTitleClosed.Raise(); }

    // The game scene is loaded and the boat, harvest spots and teleport anchor are in place (before play may start).
    Event<> OnGameLoaded;
    void TriggerGameLoaded() { OnGameLoaded.Raise(); }

    // The game scene was unloaded (return to the title, or a reload of the game).
    Event<> OnGameUnloaded;
    void TriggerGameUnloaded() { OnGameUnloaded.Raise(); }

    // The last step of loading a game: play may begin.
    Event<> OnGameStartable;
    void TriggerGameStartable() { OnGameStartable.Raise(); }

    // A confirmation popup of the settings (reset all settings, quit to menu) was opened (true) or closed (false).
    Event<bool> OnSettingsConfirmationWindowToggled;
    void TriggerSettingsConfirmationToggled(bool open) { OnSettingsConfirmationWindowToggled.Raise(open); }

    // A window of this type was shown (true) or hidden (false).
    Event<UIWindowType, bool> OnUIWindowToggled;
    void TriggerUIWindowToggled(UIWindowType windowType, bool show) { OnUIWindowToggled.Raise(windowType, show); }

    // A tooltip requester was pointed at or selected and wants its tooltip shown.
    Event<Ref<TooltipRequester>> OnUITooltipRequested;
    void TriggerUITooltipRequested(Ref<TooltipRequester> tooltipRequester) {
        OnUITooltipRequested.Raise(tooltipRequester);
    }

    // A tooltip is to be cleared: this requester's, or any (null).
    Event<Ref<TooltipRequester>, bool> OnUITooltipClearRequested;
    void TriggerUITooltipClearRequested(Ref<TooltipRequester> tooltipRequester, bool force) {
        OnUITooltipClearRequested.Raise(tooltipRequester, force);
    }

    // The control-mapping screen starts listening for a new binding of this action.
    Event<Ref<InputAction>> OnPlayerActionBindingRequested;
    void TriggerPlayerActionBindingRequested(Ref<InputAction> playerAction) {
        OnPlayerActionBindingRequested.Raise(playerAction);
    }

    // A binding of this action changed (rebound by the player, or reset to its default).
    Event<Ref<InputAction>> OnPlayerActionBindingChanged;
    void TriggerPlayerActionBindingChanged(Ref<InputAction> playerAction) {
        OnPlayerActionBindingChanged.Raise(playerAction);
    }

    // The player rebound this action.
    Event<Ref<InputAction>> OnControlRebound;
    void TriggerControlRebound(Ref<InputAction> playerAction) { OnControlRebound.Raise(playerAction); }

    // Listening for a binding of this action ended.
    Event<Ref<InputAction>> OnPlayerActionBindingEnded;
    void TriggerPlayerActionBindingEnded(Ref<InputAction> playerAction) {
        OnPlayerActionBindingEnded.Raise(playerAction);
    }

    // The game window finished moving to another display.
    Event<> OnMonitorChanged;
    void TriggerMonitorChanged() { OnMonitorChanged.Raise(); }

    // The credits were shown (true) or left (false).
    Event<bool> OnCreditsToggled;
    void TriggerCreditsToggled(bool showing) { OnCreditsToggled.Raise(showing); }

    // The feedback form was opened (true) or closed (false).
    Event<bool> OnFeedbackFormToggled;
    void TriggerFeedbackFormToggled(bool showing) { OnFeedbackFormToggled.Raise(showing); }

    // A settings slider gained (true) or lost (false) the input focus.
    Event<bool> OnSliderFocusToggled;
    void TriggerSliderFocusToggled(bool hasFocus) { OnSliderFocusToggled.Raise(hasFocus); }

    // The window that resolves a conflict between cloud and local saves was shown (true) or hidden (false).
    Event<bool> OnResolveSaveConflictToggled;
    void TriggerResolveSaveConflictToggled(bool showing) { OnResolveSaveConflictToggled.Raise(showing); }

    // A new save was created in this slot and saved for the first time.
    Event<int> OnSaveFileCreated;
    void TriggerSaveFileCreated(int slot) { OnSaveFileCreated.Raise(slot); }

    // The game-mode setting was set.
    Event<int> OnGameModeChanged;
    void TriggerGameModeChanged(int gameMode) { OnGameModeChanged.Raise(gameMode); }

    static void Describe(TypeBuilder<ApplicationEvents>& type);

private:
    void OnCreated() override;
};

} // namespace murkwell
