/*
 * Declares a component that holds a list of action rows and the handlers that change bindings from
 * them. PopulateGrid fills the two entry lists, which are then read by row index and so must be
 * cleared and rebuilt together. Whether rebinding is allowed has to be settled before that, since
 * rows, links and listeners depend on it.
 */
#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/assets/object_template.h"
#include "engine/canvas/rect_transform.h"
#include "settings/control_entry_ui.h"
#include "settings/settings_enums.h"

namespace murkwell {

class BasicButtonWrapper;
class ControllerFocusGrabber;
class MurkwellPlayerActionPress;
class SettingsScrollview;

// The page of the settings that lists all actions with what works them, and lets the player change it.
class ControlMappingContainer final : public Component {
public:
    static void Describe(TypeBuilder<ControlMappingContainer>& type);

private:
    void OnEnabled() override;
    void OnFirstFrame() override;
    void OnDisabled() override;

    void PopulateGrid();
    void AddRow(const Shared<InputAction>& action, bool rebindable, bool unbindable);
    void Clear();
    Routine OnLoaded();
    void SelectFirstGridEntry();

    void LinkControlEntries(bool withRebinding);
    // Gives the visible buttons of a row from left to right, with the reset button last.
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
    // Takes the action by value, because the routine goes on after its caller has returned.
    Routine DelayedRefreshBinding(Shared<InputAction> action);
    void StopListening();
    void OnDialogToggled(bool isShowing);
    void OnInputChanged();
    void OnPlayerActionBindingChanged(Ref<InputAction> action);
    void OnPlayerActionBindingEnded();
    Routine LetGo();
    void OnSettingChanged(SettingType setting);

    Ref<ControllerFocusGrabber> controllerFocusGrabber;
    Asset<ObjectTemplate> controlEntryPrefab;
    Ref<RectTransform> itemEntryContainer;
    Ref<SettingsScrollview> scrollview; // glides to what a controller selects
    Ref<SceneObject> idleFooter, listeningFooter;
    Ref<BasicButtonWrapper> resetAllSettingsButton, resetAllButton, resumeButton, saveAndQuitButton;
    std::vector<Ref<SceneObject>> mouseAndKeyboardHeaders;

    std::vector<Ref<ControlEntryUI>> controlEntries; // in the order shown
    // Runs parallel to controlEntries where rebinding is allowed, and is empty otherwise.
    std::vector<Ref<ResetControlEntryUI>> resetEntries;
    bool allowRebinding = false;
    // Null until OnFirstFrame, and for good where rebinding isn't allowed.
    Shared<MurkwellPlayerActionPress> unbindAction;
    // Empty while no binding cell is hovered or selected.
    Ref<ControlBindingEntryUI> lastHoveredBindingEntry;
};

} // namespace murkwell
