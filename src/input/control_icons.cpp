/*
 * Finds the picture for an input action. A keyboard or mouse request takes the first fitting
 * binding; one for a controller or touch first picks a table by device style in ControllerIcons
 * and then searches the device bindings. Keys are pictured by what they print on the player's
 * keyboard. The searches return nullptr when they find nothing, and
 * GetControlIconForActionWithDefault puts the default icon in its place.
 */
#include "engine/input/devices.h"
#include "engine/input/keyboard.h"
#include "input/murkwell_input_manager.h"

namespace murkwell {
namespace {

// The first, even when there is no picture of it.
const Binding* FindKeyOrMouseBinding(const InputAction& control, InputSourceKind requested, bool combine) {
    for (const Binding& binding : control.Bindings()) {
        // When combined, the order of the bindings decides and not the kind requested: a mouse
        // button listed before a key wins even if a key was asked for.
        if (combine ? MurkwellInputManager::IsKeyboardOrMouse(binding.Kind()) : binding.Kind() == requested)
            return &binding;
    }
    return nullptr;
}

} // namespace

const ControlIconData* MurkwellInputManager::GetControlIconForAction(const InputAction& control,
                                                                     InputSourceKind requested,
                                                                     bool combineMouseKeyboard,
                                                                     bool forceControllerIcon) const {
    if (requested == InputSourceKind::OTHER_DEVICE) return nullptr;
    if (IsKeyboardOrMouse(requested)) {
        const Binding* binding = FindKeyOrMouseBinding(control, requested, combineMouseKeyboard);
        if (!binding) return nullptr;
        return binding->Kind() == InputSourceKind::KEY ? GetControlIconForKeyboardBinding(*binding)
                                                       : GetControlIconForMouseBinding(*binding);
    }
    const ControlIconTable* icons = ControllerIcons(forceControllerIcon);
    if (!icons) return nullptr;
    for (const Binding& binding : control.Bindings()) {
        if (binding.Kind() != InputSourceKind::DEVICE) continue;
        // Unlike with keys and mouse, a binding without a picture is passed over and the next one
        // tried.
        if (const auto* icon = icons->Find(binding.control)) return icon;
    }
    return nullptr;
}

const ControlIconData& MurkwellInputManager::GetControlIconForActionWithDefault(const InputAction& control) const {
    // Follows the source used last, with keyboard and mouse taken together, so an action bound
    // only to the mouse still gets its picture while the player types.
    const auto* icon = GetControlIconForAction(control, Controls->LastSource(), true, false);
    return icon ? *icon : defaultControlIconData;
}

const ControlIconData* MurkwellInputManager::GetControlIconForKeyboardBinding(const Binding& binding) const {
    if (!keyboardControlIconData) return nullptr;
    // A binding with modifiers is shown by the first of them: Shift and F would give the picture
    // of Shift.
    return keyboardControlIconData->FindPrinted(binding.modifiers.empty() ? binding.control
                                                                          : binding.modifiers.front());
}

const ControlIconData* MurkwellInputManager::GetControlIconForMouseBinding(const Binding& binding) const {
    return mouseControlIconData ? mouseControlIconData->Find(binding.control) : nullptr;
}

const ControlIconData* KeyboardControlIconData::FindPrinted(const Control& key) const {
    const std::string& print = Keyboard::PrintOn(key);
    // With no print known, the key's own picture serves.
    if (print.empty()) return Find(key);
    const Control letter = Devices::FindControl(print);
    // A print that is itself the name of a control takes that control's picture: on a French
    // keyboard the key in the place of Q prints A and shows as A. Other prints are looked up in
    // their own table.
    return letter ? Find(letter) : prints.Find(print);
}

const ControlIconTable* MurkwellInputManager::ControllerIcons(bool forceControllerIcon) const {
    DeviceStyle style = IsUsingTouchInput() ? DeviceStyle::TOUCH : Controls->LastStyle();
    if (forceControllerIcon || IsUsingController()) {
        // For controllers the style found above is dropped. The override comes first, then the
        // style of the attached controller, then XBOX_ONE, each tried only while the style is
        // still GENERIC.
        style = deviceStyleOverride;
        if (style == DeviceStyle::GENERIC) style = GetConnectedControllerStyle();
        if (style == DeviceStyle::GENERIC) style = DeviceStyle::XBOX_ONE;
    }
    const auto* icons = deviceControlIcons.Find(style);
    // A style without a table borrows that of XBOX_360. Callers must still expect nullptr, as that
    // table may be missing too.
    if (!icons) icons = deviceControlIcons.Find(DeviceStyle::XBOX_360);
    return icons ? icons->Get() : nullptr;
}

DeviceStyle MurkwellInputManager::GetConnectedControllerStyle() const {
    const auto controller = AttachedDevices::First(DeviceClass::CONTROLLER);
    return controller ? controller->style : DeviceStyle::GENERIC;
}

const std::string* MurkwellInputManager::GetTouchIconNameForAction(MurkwellControlEnum control) const {
    using enum MurkwellControlEnum;
    auto interaction = InteractionTypeEnum::NONE;
    // The picture for using an ability changes with the current tutorial ability, so the name
    // should not be kept across a change of it.
    if (control == ABILITY_USE) interaction = CurrentTutorialAbility;
    if (control == INTERACT || control == REEL) interaction = InteractionTypeEnum::FISHING;
    if (control == ABILITY_CHANGE) interaction = InteractionTypeEnum::CHANGE_ABILITY;
    if (control == CANCEL_BINDING) interaction = InteractionTypeEnum::TOUCH;
    // An action not named above is looked up as NONE and gives nullptr unless the table has an
    // entry for that.
    return touchSpecialIconData ? touchSpecialIconData->controlIcons.Find(interaction) : nullptr;
}

} // namespace murkwell
