/*
 * Turns device input into live player actions each frame and announces when the device, the layer
 * or the prompts change. OnFrame finds the device used last, raises OnInputChanged where needed,
 * updates the action sets of the live layers and then reports changed prompts through isDirty.
 * OnLateFrame finishes the sets and decides on the pointer. Callers fill the sets through
 * AddActionListener and switch between them with SetActiveActionLayer; pausing parks input on
 * SYSTEM and remembers the layer to come back to. Controls exists from OnFirstFrame on, so
 * handlers that can run earlier check it.
 */
#include "input/murkwell_input_manager.h"

#include <algorithm>

#include "core/application_events.h"
#include "core/custom_debug.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/canvas/event_system.h"
#include "engine/canvas/text_input.h"
#include "engine/input/cursor.h"
#include "engine/input/devices.h"
#include "engine/input/keyboard.h"
#include "engine/objects/scene.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "input/on_screen_control_manager.h"
#include "input/popup_controller_dropout.h"
#include "settings/settings_save_data.h"
#include "sound/audio_player.h"
#include "ui/dialog_manager.h"

namespace murkwell {
namespace {

constexpr float secondsOfPointer = 2; // that it stays after it was moved

bool HasPrompt(const MurkwellInputManager::Actions& actions) {
    return std::ranges::any_of(
        actions, [](const auto& action) { return action && (action->showInControlArea || action->showInTooltip); });
}

// The letters of a text are no commands to the boat.
bool IsWriting() {
    const auto& selected = EventSystem::Selected();
    return selected && selected->IsActive() && selected->Get<TextInput>();
}

} // namespace

void MurkwellInputManager::OnCreated() {
    // The sets have to exist before an action is added, since SetOf hands out what the array
    // holds, which is null until here.
    BuildActionSets();
    OnInputChanged.Add(this, &MurkwellInputManager::HandleOnInputChanged);
    Keyboard::layoutChanged.Add(this, &MurkwellInputManager::HandleLayoutChanged);
    AttachedDevices::detached.Add(this, &MurkwellInputManager::HandleDeviceDetached);
    auto& events = *ApplicationEvents::Instance;
    events.OnSettingChanged.Add(this, &MurkwellInputManager::HandleSettingChanged);
    events.OnFeedbackFormToggled.Add(this, &MurkwellInputManager::HandleFeedbackFormToggled);
    events.OnSaveManagerInitialized.Add(this, &MurkwellInputManager::HandleSaveManagerInitialized);
}

void MurkwellInputManager::OnFirstFrame() {
    CustomDebug::EditorLog("[MurkwellInputManager] Start()");
    // Play begins as if by touch. The bindings get the same values, so TakeInputSource sees no
    // change until some other device is really used.
    prevInputControlType = InputSourceKind::DEVICE;
    prevInputDeviceStyle = DeviceStyle::TOUCH;
    Controls = MakeShared<MurkwellControlBindings>();
    Controls->SetLastSource(prevInputControlType, prevInputDeviceStyle);
    Game().OnGameStarted.Add(this, &MurkwellInputManager::HandleGameStarted);
    Game().OnGameEnded.Add(this, &MurkwellInputManager::HandleGameEnded);
    Scenes::unloaded.Add(this, &MurkwellInputManager::BuildActionSets);
}

void MurkwellInputManager::OnFrame() {
    // isDirty and lastTouchCount keep their values meanwhile, so a change of prompts made while
    // the player writes is told on the first frame after.
    if (isShowingFeedbackForm || IsWriting()) return;
    DetectTouchAndMouse();
    TakeInputSource();
    UpdateActionSets();
    // Asked after the sets have run, so that what their actions changed is told in the same frame,
    // and once however many changes there were.
    if (isDirty) {
        OnPlayerActionSetChanged.Raise(GetActiveActionSet());
        isDirty = false;
    }
    TellNewTouches();
}

void MurkwellInputManager::OnLateFrame() {
    // The layer is read anew here, since it may have changed during OnFrame. The conditions keep a
    // set from running twice: with PERSISTENT active, the second line is skipped.
    SetOf(activeActionLayer)->LateUpdate();
    if (activeActionLayer > ActionLayer::PERSISTENT) SetOf(ActionLayer::PERSISTENT)->LateUpdate();
    if (activeActionLayer != ActionLayer::SYSTEM) SetOf(ActionLayer::SYSTEM)->LateUpdate();
    Cursor::isVisible = NeedsPointer();
}

// Keys, mouse buttons and controllers are noticed by the bindings, but for the player's own: fingers switch these off.
void MurkwellInputManager::DetectTouchAndMouse() {
    const Vector2 pointer = Devices::PointerPosition();
    // TellNewTouches renews lastTouchCount at the end of OnFrame, so here it is still the last
    // frame's. A pointer that jumps as a finger leaves the screen is thus not taken for a mouse.
    const bool hasMouseMoved = pointer != lastMousePos && lastTouchCount == 0;
    if (!Devices::Touches().empty()) {
        Controls->SetLastSource(InputSourceKind::DEVICE, DeviceStyle::TOUCH);
    } else if (hasMouseMoved && !IsKeyboardOrMouse(Controls->LastSource())) {
        Controls->SetLastSource(InputSourceKind::MOUSE, DeviceStyle::GENERIC);
    } else if (IsUsingTouchInput()) {
        const Control pressed = InputActionSet::FirstPressed();
        if (pressed) Controls->SetLastSource(pressed.Kind(), Devices::DeviceOf(pressed)->style);
    }
    lastMousePos = pointer;
    // At half a second a frame, the arrow at the helm stays while this counts from 0 to 2.0 and
    // goes at 2.5, as NeedsPointer asks for more than secondsOfPointer.
    secondsSinceMouseMoved = hasMouseMoved ? 0 : secondsSinceMouseMoved + Time::unscaledDelta;
}

void MurkwellInputManager::HidePointerFor(const Ref<Component>& viewer) {
    ShowPointerAfter(viewer);
    pointerHiders.push_back(viewer);
}

// Whoever steers by the keys has no use for the arrow. It comes back with the mouse, and where it has to choose.
bool MurkwellInputManager::NeedsPointer() const {
    if (Cursor::lock == CursorLock::LOCKED) return false;
    // A viewer that no longer exists turns false and stops hiding the pointer, even if it never
    // gave it back.
    if (std::ranges::any_of(pointerHiders, [](const auto& viewer) { return bool(viewer); })) return false;
    const bool isAtHelm = activeActionLayer == ActionLayer::BASE && Cursor::turnsView;
    if (isAtHelm && secondsSinceMouseMoved > secondsOfPointer) return false;
    const bool* isVisible = cursorVisibilityStates.Find(activeActionLayer);
    return !isVisible || *isVisible;
}

void MurkwellInputManager::TakeInputSource() {
    const auto kind = Controls->LastSource();
    const auto style = Controls->LastStyle();
    if (kind == prevInputControlType && style == prevInputDeviceStyle) return;
    hasKeyboardBeenDetected |= kind == InputSourceKind::KEY;
    // From KEY to MOUSE the new source is stored but no event is raised; from MOUSE to a
    // controller it is.
    const bool isSilent = IsKeyboardOrMouse(kind) && IsKeyboardOrMouse(prevInputControlType);
    prevInputControlType = kind;
    prevInputDeviceStyle = style;
    if (!isSilent) OnInputChanged.Raise();
}

// An action may change the layer, and one that leaves only SYSTEM live ends the frame's updates. No set hears the same
// press twice.
void MurkwellInputManager::UpdateActionSets() {
    // Kept because an action may change the layer. If one in this first set does, the new layer's
    // own set waits for the next frame, unless it is live anyway.
    const ActionLayer first = activeActionLayer;
    SetOf(first)->Update();
    if (first == ActionLayer::SYSTEM || activeActionLayer == ActionLayer::SYSTEM) return;
    if (first != ActionLayer::PERSISTENT && activeActionLayer > ActionLayer::PERSISTENT) {
        SetOf(ActionLayer::PERSISTENT)->Update();
    }
    if (activeActionLayer != ActionLayer::SYSTEM) SetOf(ActionLayer::SYSTEM)->Update();
}

void MurkwellInputManager::TellNewTouches() {
    // Raised before the count is renewed, so HasNewTouch still holds for the listeners. Going from
    // one finger to two is new, from two to one is not.
    if (HasNewTouch()) OnNewTouchStarted.Raise();
    lastTouchCount = Devices::Touches().size();
}

const Shared<MurkwellPlayerActionSet>& MurkwellInputManager::SetOf(ActionLayer layer) const {
    return playerActionSets.at(static_cast<std::size_t>(layer));
}

void MurkwellInputManager::BuildActionSets() {
    for (auto& set : playerActionSets) set = MakeShared<MurkwellPlayerActionSet>();
}

// Resets each action and gives it the layer, which GetIsActionHeld and GetValue later compare with
// the active one. Prompts are marked for renewal if the active layer's set changed and one of the
// given actions has a prompt; forceDirty marks them in any case.
void MurkwellInputManager::AddActionListener(const Actions& actions, ActionLayer actionLayer, bool forceDirty) {
    bool hasChanged = false;
    for (const auto& action : actions) {
        if (!action) continue;
        action->Reset();
        action->actionLayer = actionLayer;
        hasChanged |= SetOf(actionLayer)->AddAction(action);
    }
    isDirty |= forceDirty || (hasChanged && actionLayer == activeActionLayer && HasPrompt(actions));
}

void MurkwellInputManager::KeepActionListener(const Actions& actions, ActionLayer actionLayer) {
    Actions missing = actions;
    // AddActionListener resets what it is given, so those already in the set are left out of the
    // copy.
    std::erase_if(missing, [&](const auto& action) { return SetOf(actionLayer)->HasAction(action); });
    AddActionListener(missing, actionLayer);
}

void MurkwellInputManager::RemoveActionListener(const Actions& actions, ActionLayer actionLayer) {
    bool hasChanged = false;
    for (const auto& action : actions) {
        if (!action) continue;
        action->Reset();
        hasChanged |= SetOf(actionLayer)->RemoveAction(action);
    }
    isDirty |= hasChanged && actionLayer == activeActionLayer && HasPrompt(actions);
}

void MurkwellInputManager::SetActiveActionLayer(ActionLayer actionLayer, bool forceUpdate) {
    CustomDebug::EditorLog("[MurkwellInputManager] SetActiveActionLayer(" + NameOf(actionLayer) + ")");
    // Stored before the event and the cursor's refresh, which reads the new layer. An unchanged
    // layer goes no further unless forceUpdate asks for the whole round again.
    const auto previous = std::exchange(activeActionLayer, actionLayer);
    if (previous == actionLayer && !forceUpdate) return;
    // Nobody notices when a button goes up that is held in the other layer.
    if (GameManager::Instance && Game().AudioPlayer) Game().AudioPlayer->SetIsButtonHeld(false);
    ApplicationEvents::Instance->TriggerInputActionLayerChanged(actionLayer);
    RefreshCursorLockState();
    isDirty = true;
}

void MurkwellInputManager::DisableGameInput() {
    // A second call while parked keeps the remembered layer: the first stores BASE, the second
    // finds SYSTEM active and stores nothing, so resuming still goes back to BASE.
    if (activeActionLayer != ActionLayer::SYSTEM) cachedActionLayer = activeActionLayer;
    SetActiveActionLayer(ActionLayer::SYSTEM);
}

void MurkwellInputManager::ResumeGameInput() {
    SetOf(cachedActionLayer)->ResetAllActions(); // what is still held from before is no press
    SetActiveActionLayer(cachedActionLayer);
}

void MurkwellInputManager::Park(bool park) { park ? DisableGameInput() : ResumeGameInput(); }

void MurkwellInputManager::HandleTimeForcefullyPassing(bool isPassing, std::string, TimePassageMode) {
    Park(isPassing);
}

// These are taken up for each game, and HandleGameEnded gives them back, so that a second game
// does not make Park run twice.
void MurkwellInputManager::HandleGameStarted() {
    Events().OnPauseChange.Add(this, &MurkwellInputManager::Park);
    Events().OnTimeForcefullyPassingChanged.Add(this, &MurkwellInputManager::HandleTimeForcefullyPassing);
}

void MurkwellInputManager::HandleGameEnded() {
    if (!GameEvents::Instance) return;
    Events().OnPauseChange.Remove(this, &MurkwellInputManager::Park);
    Events().OnTimeForcefullyPassingChanged.Remove(this, &MurkwellInputManager::HandleTimeForcefullyPassing);
}

// An action on PERSISTENT reads as not held while BASE is active. The same goes for both GetValue
// methods, which then give zero.
bool MurkwellInputManager::GetIsActionHeld(const MurkwellPlayerActionBase& action) const {
    return action.IsHeld() && action.actionLayer == activeActionLayer;
}

float MurkwellInputManager::GetValue(const MurkwellPlayerActionAxis& action) const {
    return action.actionLayer == activeActionLayer ? action.Value() : 0;
}

Vector2 MurkwellInputManager::GetValue(const MurkwellPlayerActionTwoAxis& action) const {
    return action.actionLayer == activeActionLayer ? action.Value() : Vector2(0, 0);
}

// A device counts as a controller only when it has a style of its own; GENERIC and TOUCH are left
// out.
bool MurkwellInputManager::IsUsingController() const {
    return prevInputControlType == InputSourceKind::DEVICE && prevInputDeviceStyle != DeviceStyle::GENERIC &&
           prevInputDeviceStyle != DeviceStyle::TOUCH;
}

bool MurkwellInputManager::IsUsingTouchInput() const {
    return prevInputDeviceStyle == DeviceStyle::TOUCH || !Devices::Touches().empty();
}

bool MurkwellInputManager::HasNewTouch() const { return Devices::Touches().size() > lastTouchCount; }

bool MurkwellInputManager::HasDeviceOfClassAttached(DeviceClass deviceClass) const {
    return AttachedDevices::First(deviceClass) || (deviceClass == DeviceClass::KEYBOARD && hasKeyboardBeenDetected);
}

void MurkwellInputManager::HandleOnInputChanged() {
    CustomDebug::EditorLog("[MurkwellInputManager] HandleOnInputChanged(" + NameOf(prevInputControlType) + ", " +
                           NameOf(prevInputDeviceStyle) + ")");
    const bool isTouch = prevInputDeviceStyle == DeviceStyle::TOUCH;
    // Fingers bring the defaults back without reporting a changed setting, and any other device
    // loads the player's bindings again. While the player rebinds, neither may happen, or a
    // binding he has just chosen could be overwritten.
    if (Controls && !cancelReloadBindings) isTouch ? ResetAllBindings(false) : LoadAllBindings();
    if (!IsUsingKeyboardMouse()) Devices::ResetMouse();
    RefreshCursorLockState();
}

// Other letters stand on the keys.
void MurkwellInputManager::HandleLayoutChanged() { OnInputChanged.Raise(); }

void MurkwellInputManager::HandleDeviceDetached(Shared<InputDevice> device) {
    if (device->deviceClass != DeviceClass::CONTROLLER || !IsUsingController()) return;
    Game().DialogManager->ShowPopupControllerDropoutDialog({.forceGamepad = true});
}

void MurkwellInputManager::HandleSettingChanged(SettingType setting) {
    if (setting == SettingType::CONTROL_ICON_STYLE) RefreshDeviceStyleOverride();
    if (setting == SettingType::CONSTRAIN_CURSOR) RefreshCursorLockState();
}

void MurkwellInputManager::HandleSaveManagerInitialized() {
    ApplicationEvents::Instance->OnSaveManagerInitialized.Remove(this,
                                                                 &MurkwellInputManager::HandleSaveManagerInitialized);
    // The player may have moved the mouse before there were settings to load his bindings from.
    if (Controls && prevInputDeviceStyle != DeviceStyle::TOUCH) LoadAllBindings();
    RefreshDeviceStyleOverride();
}

void MurkwellInputManager::RefreshDeviceStyleOverride() {
    const auto settings = Game().SettingsSaveData();
    if (!settings) return;
    // The order is that of the setting's values: 0 gives GENERIC and 3 gives NINTENDO_SWITCH,
    // while 4 or more leaves the override as it was.
    static constexpr DeviceStyle styles[] = {DeviceStyle::GENERIC, DeviceStyle::XBOX_ONE, DeviceStyle::PLAYSTATION_5,
                                             DeviceStyle::NINTENDO_SWITCH};
    const auto choice = static_cast<std::size_t>(settings->controlIconStyle);
    if (choice >= std::size(styles)) return;
    if (std::exchange(deviceStyleOverride, styles[choice]) != styles[choice]) OnInputChanged.Raise();
}

// The result depends on device, layer and settings, so this has to run again when one of them
// changes. A controller locks the pointer even when the settings confine it, unless the on-screen
// controls are in use; then the setting alone decides between CONFINED and FREE.
void MurkwellInputManager::RefreshCursorLockState() {
    const bool isLocked = IsUsingController() && !OnScreenControlManager::IsInUse();
    CustomDebug::EditorLog(std::string("RefreshCursorLockState - Using IsUsingController = ") +
                           (isLocked ? "true" : "false"));
    const bool isAtCamera = activeActionLayer == ActionLayer::BASE || activeActionLayer == ActionLayer::PHOTO_MODE;
    Cursor::turnsView = IsUsingKeyboardMouse() && isAtCamera;
    const auto settings = Game().SettingsSaveData();
    const bool isConfined = settings && settings->constrainCursor == 1;
    Cursor::lock = isLocked ? CursorLock::LOCKED : isConfined ? CursorLock::CONFINED : CursorLock::FREE;
}

void MurkwellInputManager::ResetBinding(const Shared<InputAction>& control) {
    control->RestoreDefaults();
    ApplicationEvents::Instance->TriggerPlayerActionBindingChanged(control.Get());
}

void MurkwellInputManager::ResetAllBindings(bool saveUpdate) {
    for (const auto& control : Controls->Actions()) ResetBinding(control);
    if (saveUpdate) ApplicationEvents::Instance->TriggerSettingChanged(SettingType::CONTROL_BINDINGS);
}

// Without a key binding, a request for KEY or NONE falls back to the mouse if combineMouseKeyboard
// is set, and one for MOUSE falls back to a key. DEVICE has no such second try.
const Binding* MurkwellInputManager::GetBindingForAction(const InputAction& control, InputSourceKind requested,
                                                         bool combineMouseKeyboard) const {
    if (requested == InputSourceKind::NONE) requested = InputSourceKind::KEY;
    const Binding* binding = control.FirstBinding(requested);
    if (binding || !combineMouseKeyboard || !IsKeyboardOrMouse(requested)) return binding;
    return control.FirstBinding(requested == InputSourceKind::KEY ? InputSourceKind::MOUSE : InputSourceKind::KEY);
}

bool MurkwellInputManager::GetHasBindingForAction(const InputAction& control, InputSourceKind requested,
                                                  bool combineMouseKeyboard) const {
    return GetBindingForAction(control, requested, combineMouseKeyboard) != nullptr;
}

// Takes the kind literally: unlike in GetBindingForAction, NONE does not become KEY and the mouse
// does not stand in for the keyboard. A missing binding gives a dash.
std::string MurkwellInputManager::GetControlStringForAction(const InputAction& control,
                                                            InputSourceKind requested) const {
    const Binding* binding = control.FirstBinding(requested);
    return binding ? binding->control.Label() : "-";
}

void MurkwellInputManager::Describe(TypeBuilder<MurkwellInputManager>& type) {
    type.Base<Component>();
    type.Fields<&MurkwellInputManager::cursorVisibilityStates, &MurkwellInputManager::keyboardControlIconData,
                &MurkwellInputManager::mouseControlIconData, &MurkwellInputManager::deviceControlIcons,
                &MurkwellInputManager::touchSpecialIconData, &MurkwellInputManager::defaultControlIconData>();
    type.Property<&MurkwellInputManager::GetActiveActionLayer>("activeActionLayer");
    type.Property<&MurkwellInputManager::CurrentBindingSource>("CurrentBindingSource");
    type.Property<&MurkwellInputManager::CurrentDeviceStyle>("CurrentDeviceStyle");
}

} // namespace murkwell
