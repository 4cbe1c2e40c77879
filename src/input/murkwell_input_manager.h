#pragma once

#include <array>
#include <string>
#include <vector>

#include "core/prelude.h"
#include "engine/events/event.h"
#include "engine/input/input_device.h"
#include "engine/math/dictionary.h"
#include "engine/objects/component.h"
#include "input/control_icon_data.h"
#include "input/interaction_type_enum.h"
#include "input/murkwell_control_bindings.h"
#include "input/murkwell_player_action_set.h"
#include "sea/time_passage_mode.h"
#include "settings/settings_enums.h"

namespace murkwell {

// Knows what the player can do now and with which device he does it. Whoever offers something to do makes a player
// action, adds it to a layer and hears from it while that layer is live. The layers PERSISTENT and SYSTEM are live
// beside all later ones.
class MurkwellInputManager final : public Component {
public:
    static constexpr int order = -950;
    using Actions = std::vector<Shared<MurkwellPlayerActionBase>>;

    void AddActionListener(const Actions& actions, ActionLayer actionLayer, bool forceDirty = false);
    // Adds only those that are not there yet: a press on the others goes on.
    void KeepActionListener(const Actions& actions, ActionLayer actionLayer);
    void RemoveActionListener(const Actions& actions, ActionLayer actionLayer);
    void SetActiveActionLayer(ActionLayer actionLayer, bool forceUpdate = false);
    ActionLayer GetActiveActionLayer() const { return activeActionLayer; }
    Shared<MurkwellPlayerActionSet> GetActiveActionSet() const { return SetOf(activeActionLayer); }
    Shared<MurkwellPlayerActionSet> GetPersistentActionSet() const { return SetOf(ActionLayer::PERSISTENT); }
    void DisableGameInput(); // only SYSTEM is live until it is resumed
    void ResumeGameInput();

    // They answer for actions of the active layer only.
    bool GetIsActionHeld(const MurkwellPlayerActionBase& action) const;
    float GetValue(const MurkwellPlayerActionAxis& action) const;
    Vector2 GetValue(const MurkwellPlayerActionTwoAxis& action) const;

    InputSourceKind CurrentBindingSource() const { return prevInputControlType; }
    DeviceStyle CurrentDeviceStyle() const { return prevInputDeviceStyle; }
    bool IsUsingController() const;
    bool IsUsingKeyboardMouse() const { return IsKeyboardOrMouse(prevInputControlType); }
    bool IsUsingTouchInput() const;
    static bool IsKeyboardOrMouse(InputSourceKind kind) {
        return kind == InputSourceKind::KEY || kind == InputSourceKind::MOUSE;
    }
    bool HasNewTouch() const;
    bool HasKeyboardBeenDetected() const { return hasKeyboardBeenDetected; }
    bool HasDeviceOfClassAttached(DeviceClass deviceClass) const;
    bool HasControllerAttached() const { return HasDeviceOfClassAttached(DeviceClass::CONTROLLER); }

    Event<> OnInputChanged; // a change between keyboard and mouse is none, but other pictures of buttons are one
    Event<Shared<MurkwellPlayerActionSet>> OnPlayerActionSetChanged; // prompts have to be shown anew
    Event<> OnNewTouchStarted;
    InteractionTypeEnum CurrentTutorialAbility = InteractionTypeEnum::NONE; // taught by the step on screen
    DeviceStyle deviceStyleOverride = DeviceStyle::GENERIC; // from the settings; GENERIC follows the device

    void RefreshCursorLockState();
    void OnFocus() { RefreshCursorLockState(); }
    // Whoever wants to be seen without the mouse's arrow has it hidden until he gives it back, or is gone.
    void HidePointerFor(const Ref<Component>& viewer);
    void ShowPointerAfter(const Ref<Component>& viewer) { std::erase(pointerHiders, viewer); }

    Shared<MurkwellControlBindings> Controls; // from the first frame on
    void ResetBinding(const Shared<InputAction>& control);
    void ResetAllBindings(bool saveUpdate);
    void LoadAllBindings() { Controls->LoadCustomBindings(); }
    void SetCancelBindingReload(bool cancel) { cancelReloadBindings = cancel; } // while the player rebinds controls
    // nullptr when there is none. NONE asks for a key.
    const Binding* GetBindingForAction(const InputAction& control, InputSourceKind requested,
                                       bool combineMouseKeyboard) const;
    bool GetHasBindingForAction(const InputAction& control, InputSourceKind requested, bool combineMouseKeyboard) const;
    std::string GetControlStringForAction(const InputAction& control, InputSourceKind requested) const;

    // The pictures of controls; nullptr when there is none.
    const ControlIconData* GetControlIconForAction(const InputAction& control, InputSourceKind requested,
                                                   bool combineMouseKeyboard, bool forceControllerIcon) const;
    const ControlIconData& GetControlIconForActionWithDefault(const InputAction& control) const; // for the used device
    const ControlIconData* GetControlIconForKeyboardBinding(const Binding& binding) const;
    const ControlIconData* GetControlIconForMouseBinding(const Binding& binding) const;
    const std::string* GetTouchIconNameForAction(MurkwellControlEnum control) const;
    DeviceStyle GetConnectedControllerStyle() const; // GENERIC without one

    static void Describe(TypeBuilder<MurkwellInputManager>& type);

private:
    void OnCreated() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnLateFrame() override;

    const Shared<MurkwellPlayerActionSet>& SetOf(ActionLayer layer) const;
    void BuildActionSets();
    void DetectTouchAndMouse();
    bool NeedsPointer() const;
    void TakeInputSource();
    void UpdateActionSets();
    void TellNewTouches();
    void Park(bool park);

    void HandleOnInputChanged();
    void HandleLayoutChanged();
    void HandleSettingChanged(SettingType setting);
    void HandleFeedbackFormToggled(bool isShowing) { isShowingFeedbackForm = isShowing; }
    void HandleSaveManagerInitialized();
    void HandleTimeForcefullyPassing(bool isPassing, std::string reasonKey, TimePassageMode mode);
    void HandleDeviceDetached(Shared<InputDevice> device);
    void HandleGameStarted();
    void HandleGameEnded();
    void RefreshDeviceStyleOverride();

    const ControlIconTable* ControllerIcons(bool forceControllerIcon) const;

    std::array<Shared<MurkwellPlayerActionSet>, static_cast<std::size_t>(ActionLayer::COUNT)> playerActionSets;
    ActionLayer activeActionLayer = ActionLayer::SYSTEM;
    ActionLayer cachedActionLayer = ActionLayer::NONE; // to come back to
    Dictionary<ActionLayer, bool> cursorVisibilityStates;
    Asset<KeyboardControlIconData> keyboardControlIconData;
    Asset<MouseControlIconData> mouseControlIconData;
    Dictionary<DeviceStyle, Asset<DeviceControlIconData>> deviceControlIcons;
    Asset<TouchSpecialIconData> touchSpecialIconData;
    ControlIconData defaultControlIconData; // of controls without a picture
    std::size_t lastTouchCount = 0;
    Vector2 lastMousePos{0, 0};
    float secondsSinceMouseMoved = 0;
    std::vector<Ref<Component>> pointerHiders;
    InputSourceKind prevInputControlType = InputSourceKind::NONE;
    DeviceStyle prevInputDeviceStyle = DeviceStyle::GENERIC;
    bool isShowingFeedbackForm = false;
    bool cancelReloadBindings = false;
    bool hasKeyboardBeenDetected = false;
    bool isDirty = false;
};

} // namespace murkwell
