#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/prelude.h"
#include "engine/assets/object_template.h"
#include "engine/canvas/rect_transform.h"
#include "engine/input/input_device.h"
#include "engine/localisation/localised_string.h"
#include "settings/control_entry_ui.h"
#include "settings/settings_enums.h"

namespace murkwell {

class BasicButtonWrapper;
class ControllerFocusGrabber;
class MurkwellPlayerActionPress;
class SettingsScrollview;
struct DialogButtonOptions;

// Actions that players use in the same situation, below a heading of their own.
struct ControlGroup {
    LocalisedString title;
    std::vector<std::string> actions; // without "settings.binding."; none takes all that are left
    std::vector<std::string> guests;  // of other groups, which work here too

    bool Has(const InputAction& action) const;
    bool HasGuest(const InputAction& action) const;

    static void Describe(TypeBuilder<ControlGroup>& type);
};

// The page of the settings that lists all actions with what works them, and lets the player change it.
class ControlMappingContainer final : public Component {
public:
    // A question about an input that several actions would share.
    Event<> OnPopupShown;
    Event<> OnPopupDismissed;

    static void Describe(TypeBuilder<ControlMappingContainer>& type);

private:
    void OnEnabled() override;
    void OnFirstFrame() override;
    void OnDisabled() override;

    void PopulateGrid();
    void AddGroup(const ControlGroup& group);
    void AddRow(const Shared<InputAction>& action, bool rebindable, bool unbindable);
    void Clear();
    Routine OnLoaded();
    void SelectFirstGridEntry();

    void LinkControlEntries(bool withRebinding);
    std::vector<Ref<BasicButtonWrapper>> ButtonsOf(std::size_t row, bool withReset) const;
    void LinkFooter();
    void UpdateFooter();
    void UpdateMouseAndKeyboardHeaders();
    void RefreshEntries();

    void OnEntrySelected(Ref<ControlBindingEntryUI> entry);
    void OnResetEntrySelected(Ref<ResetControlEntryUI> entry);
    void OnSomethingSelected(const BasicButtonWrapper& wrapper);
    void UpdateLastHoveredBindingEntry(Ref<ControlBindingEntryUI> entry);

    void OnEntrySubmitted(Ref<ControlBindingEntryUI> entry);
    void OnResetEntrySubmitted(Ref<ResetControlEntryUI> entry);
    void OnResetAllClicked();
    void OnUnbindPressComplete();
    Routine DelayedRefreshBinding(Shared<InputAction> action);
    void TellOfChange(const std::vector<Shared<InputAction>>& actions);
    void StopListening();
    void OnDialogToggled(bool isShowing);
    void OnInputChanged();
    void OnPlayerActionBindingChanged(Ref<InputAction> action);
    void OnPlayerActionBindingEnded(Ref<InputAction> action);
    void OnSettingChanged(SettingType setting);

    void AskAboutSharedInput(const Shared<InputAction>& action);
    const ControlGroup& GroupOf(const InputAction& action) const;
    bool AreUsedTogether(const InputAction& one, const InputAction& other) const;
    std::vector<Shared<InputAction>> FindSharers(const Binding& binding, const InputAction& action) const;
    void OnSharedInputAnswered(const DialogButtonOptions& answer);

    Ref<ControllerFocusGrabber> controllerFocusGrabber;
    Asset<ObjectTemplate> controlEntryPrefab;
    Asset<ObjectTemplate> headingPrefab; // with a localised text
    std::vector<ControlGroup> groups;
    Ref<RectTransform> itemEntryContainer;
    Ref<SettingsScrollview> scrollview; // glides to what a controller selects
    Ref<SceneObject> idleFooter, listeningFooter;
    Ref<BasicButtonWrapper> resetAllSettingsButton, resetAllButton, resumeButton, saveAndQuitButton;
    std::vector<Ref<SceneObject>> mouseAndKeyboardHeaders;

    std::vector<Ref<ControlEntryUI>> controlEntries; // in the order shown
    std::vector<Ref<ResetControlEntryUI>> resetEntries;
    bool allowRebinding = false;
    Shared<MurkwellPlayerActionPress> unbindAction;
    Ref<ControlBindingEntryUI> lastHoveredBindingEntry;

    // From the wait for an input to the answer.
    Shared<InputAction> changedAction;
    std::string bindingsBefore; // of all actions
    std::vector<Binding> ownBindingsBefore;
    std::optional<Binding> sharedBinding;
    std::vector<Shared<InputAction>> sharers;
};

} // namespace murkwell
