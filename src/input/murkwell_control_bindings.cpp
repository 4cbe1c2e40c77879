/*
 * Sets up the lists of which controls may be rebound, left empty or shown, and judges which
 * pressed control may become a binding. The constructor makes the actions, then the lists that
 * hold them, then subscribes to events. While the player rebinds, Accepts filters what is pressed
 * and the Tell methods pass the outcome on to ApplicationEvents. The Check methods keep the hidden
 * list in step with what the build offers.
 */
#include "input/murkwell_control_bindings.h"

#include <algorithm>

#include "core/application_events.h"
#include "core/build_info.h"
#include "core/custom_debug.h"
#include "core/game_manager.h"
#include "engine/input/control_table.h"
#include "engine/input/devices.h"
#include "settings/settings_save_data.h"

namespace murkwell {
namespace {

template <class Range, class Value>
bool Contains(const Range& range, const Value& value) {
    return std::ranges::find(range, value) != range.end();
}

} // namespace

MurkwellControlBindings::MurkwellControlBindings() {
    listenOptions = CreateListenOptions(true);
    CreateSailingBindings();
    CreateCargoBindings();
    CreateScreenBindings();
    CreateMapBindings();
    CreatePhotoModeBindings();
    // The lists copy the action handles as they are now, so the calls that create the actions have
    // to come first.
    FillLists();
    bindingAdded.Add(this, &MurkwellControlBindings::TellBindingAdded);
    listeningEnded.Add(this, &MurkwellControlBindings::TellListeningEnded);
    ApplicationEvents::Instance->OnBuildInfoChanged.Add(this, &MurkwellControlBindings::OnBuildInfoChanged);
}

// An action may stand in several lists. Pause is in the first two: it keeps its binding and cannot
// lose it. Confirm and Interact are in the second but not the first, so they can get another
// binding but not be left without one.
void MurkwellControlBindings::FillLists() {
    unRebindable = {Deploy,
                    CancelBinding,
                    Pause,
                    Unpause,
                    UnbindControl,
                    RadialSelectDown,
                    RadialSelectUp,
                    RadialSelectLeft,
                    RadialSelectRight,
                    Skip,
                    BackSecondary,
                    RetrieveItemSecondary,
                    Back,
                    TabLeft,
                    TabRight,
                    CameraMoveButton,
                    RemoveMarkerSecondary,
                    RemoveAllMarkersSecondary,
                    CameraRecenterSecondary,
                    SellItemSecondary,
                    SellAllSecondary};
    unUnbindable = {Confirm, Pause,   Interact, BackSecondary,   RetrieveItemSecondary,
                    Back,    TabLeft, TabRight, CameraMoveButton};
    // All of these are unrebindable too. Pause, Back, TabLeft and TabRight are the unrebindable
    // ones left out here, so the screen still lists them.
    ToggleActions({Deploy, CancelBinding, Unpause, UnbindControl, RadialSelectDown, RadialSelectUp, RadialSelectLeft,
                   RadialSelectRight, Skip, RemoveMarkerSecondary, RemoveAllMarkersSecondary, CameraRecenterSecondary,
                   SellItemSecondary, SellAllSecondary, BackSecondary, RetrieveItemSecondary, CameraMoveButton},
                  false);
    cancelBindingKeys = {ControlNamed("Escape"), ControlNamed("LeftCommand"), ControlNamed("RightCommand")};
    cancelBindingInputs = {
        GetDefaultBackButton(),          ControlNamed("Pad.RightCommand"), ControlNamed("Pad.Options"),
        ControlNamed("Pad.Start"),       ControlNamed("Pad.Menu"),         ControlNamed("Pad.Plus"),
        ControlNamed("Pad.LeftCommand"), ControlNamed("Pad.Share"),        ControlNamed("Pad.Select"),
        ControlNamed("Pad.Minus"),       ControlNamed("Pad.Create"),       ControlNamed("Pad.Capture"),
        ControlNamed("Pad.Back"),        ControlNamed("Pad.System"),       ControlNamed("Pad.Pause"),
        ControlNamed("Pad.Home"),        ControlNamed("Pad.View"),         ControlNamed("Pad.Assistant"),
        ControlNamed("Pad.Mute")};
}

Control MurkwellControlBindings::GetDefaultBackButton() { return ControlNamed("Pad.East"); }
Control MurkwellControlBindings::GetDefaultConfirmButton() { return ControlNamed("Pad.South"); }

// The control's number is the place in a table of member pointers, so the table must keep the
// order of MurkwellControlEnum: INTERACT is 10 and finds Interact, the eleventh entry. The names
// do not always match, as with CAMERA_UP, which gives CameraForward.
Shared<InputAction> MurkwellControlBindings::GetPlayerAction(MurkwellControlEnum control) const {
    static constexpr Action MurkwellControlBindings::*controls[] = {
        &MurkwellControlBindings::MoveForward,       &MurkwellControlBindings::MoveBack,
        &MurkwellControlBindings::MoveLeft,          &MurkwellControlBindings::MoveRight,
        &MurkwellControlBindings::CameraForward,     &MurkwellControlBindings::CameraBack,
        &MurkwellControlBindings::CameraLeft,        &MurkwellControlBindings::CameraRight,
        &MurkwellControlBindings::DoAbility,         &MurkwellControlBindings::RadialSelectShow,
        &MurkwellControlBindings::Interact,          &MurkwellControlBindings::OpenMap,
        &MurkwellControlBindings::OpenEncyclopedia,  &MurkwellControlBindings::OpenJournal,
        &MurkwellControlBindings::OpenMessages,      &MurkwellControlBindings::Back,
        &MurkwellControlBindings::CancelBinding,     &MurkwellControlBindings::SelectLeft,
        &MurkwellControlBindings::SelectRight,       &MurkwellControlBindings::Reel,
        &MurkwellControlBindings::CycleAbilityPrev,  &MurkwellControlBindings::CycleAbilityNext,
        &MurkwellControlBindings::TagSpyglassMarker, &MurkwellControlBindings::ToggleCargo,
        &MurkwellControlBindings::RotateClockwise,   &MurkwellControlBindings::Pause,
        &MurkwellControlBindings::RepairMode};
    // This catches a missing or surplus entry, 27 being needed for REPAIR_MODE at 26, but not two
    // entries that are swapped.
    static_assert(std::size(controls) == static_cast<std::size_t>(MurkwellControlEnum::REPAIR_MODE) + 1);
    const auto place = static_cast<std::size_t>(control);
    // A number outside the enum gives an empty handle.
    return place < std::size(controls) ? this->*controls[place] : Action();
}

// MurkwellInputManager calls this again when the input changes, so it must bear repeating. Without
// settings the present bindings stay.
void MurkwellControlBindings::LoadCustomBindings() {
    CustomDebug::EditorLog("[MurkwellControlBindings] LoadCustomBindings()");
    if (const auto settings = Game().SettingsSaveData()) {
        LoadBindings(settings->controlBindings.value_or(""));
    }
    CreateMapBindings();
    CreatePhotoModeBindings();
}

void MurkwellControlBindings::CheckMapBindingVisibility() {
    const auto build = Game().BuildInfo;
    // Until the build is known, the hidden list stays as it is.
    if (!build) return;
    ToggleActions({MoveMapUp, MoveMapDown, MoveMapLeft, MoveMapRight, ZoomMapIn, ZoomMapOut, RemoveMarker},
                  build->advancedMap);
}

void MurkwellControlBindings::CheckCameraBindingVisibility() {
    const auto build = Game().BuildInfo;
    if (!build) return;
    ToggleActions({PhotoCameraAbsoluteDown, PhotoCameraAbsoluteUp, PhotoCameraRelativeLeft, PhotoCameraRelativeRight,
                   PhotoCameraRelativeForward, PhotoCameraRelativeBack, PhotoCameraRollLeft, PhotoCameraRollRight,
                   PhotoCameraZoomIn, PhotoCameraZoomOut, TogglePhotoOverlay},
                  build->photoMode);
}

// An action enters the hidden list at most once here: hiding one twice leaves one entry, and a
// single show takes it out. Showing one that is not hidden changes nothing.
void MurkwellControlBindings::ToggleActions(std::initializer_list<Action> actions, bool show) {
    for (const Action& action : actions) {
        if (show) {
            std::erase(hidden, action);
        } else if (!Contains(hidden, action)) {
            hidden.push_back(action);
        }
    }
}

void MurkwellControlBindings::OnBuildInfoChanged() {
    CheckMapBindingVisibility();
    CheckCameraBindingVisibility();
}

// True lets the pressed control become the binding. Escape is refused as a cancelling key and
// Pad.East as a cancelling button, while Pad.South on a controller passes. Sources that are
// neither key nor device, such as the mouse, pass at once.
bool MurkwellControlBindings::Accepts(const InputAction& /*action*/, const Binding& found) {
    if (found.Kind() == InputSourceKind::KEY) return !Contains(cancelBindingKeys, found.control);
    if (found.Kind() != InputSourceKind::DEVICE) return true;
    const auto device = Devices::DeviceOf(found.control);
    const bool isTouch = device->deviceClass == DeviceClass::TOUCH_SCREEN || device->style == DeviceStyle::TOUCH;
    return !isTouch && !Contains(cancelBindingInputs, found.control);
}

// ResetBinding raises the first of these events as well but not the second, so the second stands
// for a new binding and not for a restored default. The last one reports the bindings as a changed
// setting.
void MurkwellControlBindings::TellBindingAdded(Action action) {
    auto& events = *ApplicationEvents::Instance;
    events.TriggerPlayerActionBindingChanged(action.Get());
    events.TriggerControlRebound(action.Get());
    events.TriggerSettingChanged(SettingType::CONTROL_BINDINGS);
}

void MurkwellControlBindings::TellListeningEnded(Action action) {
    ApplicationEvents::Instance->TriggerPlayerActionBindingEnded(action.Get());
}

} // namespace murkwell
