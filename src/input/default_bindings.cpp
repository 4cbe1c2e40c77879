/*
 * Creates the game's input actions with their default keys and pad controls, group by group, and
 * stores them in the members of MurkwellControlBindings. Each action goes through Make, which
 * hands back the one already registered under the same key, so a group can be created again on a
 * filled set without duplicates. Opposite directions are then joined into one-axis and two-axis
 * inputs, which is why those lines follow the actions they join.
 */
#include "core/custom_debug.h"
#include "engine/input/control_table.h"
#include "input/murkwell_control_bindings.h"

namespace murkwell {
namespace {

// A control whose name is checked when the game is built.
struct Named {
    Control control;
    // Not explicit, so that a plain list such as {"W", "Pad.LeftStick.Up"} turns into Named
    // values. The names must be known at compile time, so a string built while the game runs won't
    // do.
    consteval Named(const char* name) : control(ControlNamed(name)) {}
};

// The one that is there, or a new one.
Shared<InputAction> Make(InputActionSet& set, const std::string& name, std::initializer_list<Named> defaults) {
    // The name "move-left" becomes "settings.binding.move-left". This key identifies the action in
    // the set, so renaming one makes Make add a new action instead of finding the old.
    const std::string key = "settings.binding." + name;
    // The defaults are ignored for an action that is found, so bindings it already has are kept. A
    // default changed below therefore has no effect on such an action.
    if (auto found = set.Find(key)) return found;
    std::vector<Binding> bindings;
    for (const Named& one : defaults) bindings.emplace_back(one.control);
    return set.Add(key, std::move(bindings));
}

} // namespace

void MurkwellControlBindings::CreateSailingBindings() {
    MoveForward = Make(*this, "move-forwards", {"W", "Pad.LeftStick.Up"});
    MoveBack = Make(*this, "move-backwards", {"S", "Pad.LeftStick.Down"});
    MoveLeft = Make(*this, "move-left", {"A", "Pad.LeftStick.Left"});
    MoveRight = Make(*this, "move-right", {"D", "Pad.LeftStick.Right"});
    // The parts go in as left, right, back, forward, and the camera, radial and map inputs keep
    // the same order. On a new set the four members are filled by the lines above, so this can't
    // move up.
    Move = MakeShared<TwoAxisInput>(MoveLeft, MoveRight, MoveBack, MoveForward);

    CameraMoveButton = Make(*this, "move-camera", {"Mouse.Left"});
    CameraRecenter = Make(*this, "camera-recenter", {"Mouse.Middle", "Pad.RightStick.Click"});
    // An action under its own key rather than a third control of camera-recenter, so the two are
    // bound separately.
    CameraRecenterSecondary = Make(*this, "camera-recenter-secondary", {"Pad.Action11"});
    CameraLeft = Make(*this, "camera-left", {"Mouse.MoveLeft", "Pad.RightStick.Left"});
    CameraRight = Make(*this, "camera-right", {"Mouse.MoveRight", "Pad.RightStick.Right"});
    CameraBack = Make(*this, "camera-down", {"Mouse.MoveDown", "Pad.RightStick.Down"});
    CameraForward = Make(*this, "camera-up", {"Mouse.MoveUp", "Pad.RightStick.Up"});
    CameraMove = MakeShared<TwoAxisInput>(CameraLeft, CameraRight, CameraBack, CameraForward);

    // These share the right stick with the camera actions above. Make doesn't look for clashes, so
    // one movement of the stick can reach both groups if they are live together. There is no
    // keyboard or mouse default.
    RadialSelectLeft = Make(*this, "radial-select-left", {"Pad.RightStick.Left"});
    RadialSelectRight = Make(*this, "radial-select-right", {"Pad.RightStick.Right"});
    RadialSelectDown = Make(*this, "radial-select-down", {"Pad.RightStick.Down"});
    RadialSelectUp = Make(*this, "radial-select-up", {"Pad.RightStick.Up"});
    RadialSelect = MakeShared<TwoAxisInput>(RadialSelectLeft, RadialSelectRight, RadialSelectDown, RadialSelectUp);
    RadialSelectShow = Make(*this, "radial-select-show", {"E", "Pad.LeftBumper"});
}

// Defaults overlap within this group: F is interact, reel and sell, and Pad.South is interact,
// pick-up and buy. Nothing here keeps them apart, so take care which of them are live at the same
// time.
void MurkwellControlBindings::CreateCargoBindings() {
    ToggleCargo = Make(*this, "cargo", {"Tab", "Pad.North"});
    Undock = Make(*this, "undock", {"X", "Pad.East"});
    Interact = Make(*this, "interact", {"F", "Pad.South"});
    // Done by its own method, which can also run alone on a set that has the other cargo actions
    // already.
    CreateSecondaryInteractionBinding();
    RetrieveItemSecondary = Make(*this, "retrieveItemSecondary", {"Pad.Extra10"});
    Reel = Make(*this, "reel", {"F", "Pad.West"});
    PickUpPlace = Make(*this, "pick-up", {"Mouse.Left", "Pad.South"});
    // Has a default for the pad only; with a mouse just the clockwise turn is bound at first.
    RotateCounterClockwise = Make(*this, "rotate-counter-clockwise", {"Pad.LeftBumper"});
    RotateClockwise = Make(*this, "rotate-clockwise", {"Mouse.Right", "Pad.RightBumper"});
    RotateItem = MakeShared<OneAxisInput>(RotateCounterClockwise, RotateClockwise);
    SellItem = Make(*this, "sell", {"F", "Pad.West"});
    SellItemSecondary = Make(*this, "sell-secondary", {"Pad.Action11"});
    SellAllSecondary = Make(*this, "sell-all-secondary", {"Pad.Action12"});
    BuyItem = Make(*this, "buy", {"Mouse.Left", "Pad.South"});
}

void MurkwellControlBindings::CreateScreenBindings() {
    TabLeft = Make(*this, "prev-page", {"Q", "Pad.LeftBumper"});
    TabRight = Make(*this, "next-page", {"E", "Pad.RightBumper"});
    SelectLeft = Make(*this, "select-left-side", {"Pad.LeftStick.Click"});
    SelectRight = Make(*this, "select-right-side", {"Pad.RightStick.Click"});
    // The options are created once and given to both stick clicks. Unlike the default controls,
    // they are assigned again on each call, even when Make found the actions already there.
    SelectLeft->listenOptions = SelectRight->listenOptions = CreateListenOptions(false);
    DoAbility = Make(*this, "ability", {"Mouse.Right", "Pad.West"});
    QuickMove = Make(*this, "quick-move", {"Mouse.Middle", "Pad.North"});
    Deploy = Make(*this, "deploy", {"D", "Pad.RightTrigger"});
    DiscardItem = Make(*this, "discard", {"Z", "Pad.LeftTrigger"});
    RepairItem = Make(*this, "repair", {"Mouse.Left", "Pad.South"});
    RepairAll = Make(*this, "repair-all", {"R", "Pad.North"});
    RepairMode = Make(*this, "repair-mode", {"T", "Pad.RightTrigger"});
    Back = Make(*this, "back", {"X", "Escape", "Pad.East"});
    // Pad.Extra15 is also the last control of Skip. Here it gets an action of its own instead of
    // joining the list of Back.
    BackSecondary = Make(*this, "back-secondary", {"Pad.Extra15"});
    Confirm = Make(*this, "confirm", {"Mouse.Left", "Return", "Pad.South"});
    OpenJournal = Make(*this, "journal", {"J", "Pad.Left"});
    OpenMap = Make(*this, "map", {"M", "Pad.Up"});
    OpenEncyclopedia = Make(*this, "encyclopedia", {"L", "Pad.Down"});
    OpenMessages = Make(*this, "messages", {"I", "Pad.Right"});
    CycleAbilityPrev = Make(*this, "cycle-ability-prev", {"Z", "Pad.LeftTrigger"});
    CycleAbilityNext = Make(*this, "cycle-ability-next", {"X", "Pad.RightTrigger"});
    TagSpyglassMarker = Make(*this, "tag-spyglass-marker", {"Mouse.Left", "Pad.RightStick.Click"});
    // Pads name their menu button differently, so the names are listed side by side and a pad
    // answers to those it has.
    Pause = Make(*this, "pause", {"Escape", "Pad.RightCommand", "Pad.Options", "Pad.Start", "Pad.Menu", "Pad.Plus"});
    // Repeats the controls of Pause, so that the button that pauses also resumes, and adds
    // Pad.East. A control added to Pause belongs here too if it is to work both ways.
    Unpause = Make(*this, "unpause",
                   {"Escape", "Pad.East", "Pad.RightCommand", "Pad.Options", "Pad.Start", "Pad.Menu", "Pad.Plus"});
    // The same controls as Pause, without the Pad.East of Unpause, so that button doesn't cancel
    // by default.
    CancelBinding = Make(*this, "cancel-binding",
                         {"Escape", "Pad.RightCommand", "Pad.Options", "Pad.Start", "Pad.Menu", "Pad.Plus"});
    UnbindControl = Make(*this, "unbind", {"Mouse.Right", "Pad.North"});
    Skip = Make(*this, "skip", {"Escape", "Pad.East", "Pad.Extra15"}); // the last one is on the screen
}

// The search serves the log alone: Make looks for the action again and adds it when it is missing,
// so the result is the same without the check.
void MurkwellControlBindings::CreateSecondaryInteractionBinding() {
    CustomDebug::EditorLog("[MurkwellControlBindings] CreateSecondaryInteractionBinding()");
    // Has to be spelt as Make builds it, prefix included, or the log would report a missing action
    // that is there.
    if (!Find("settings.binding.interact-secondary")) {
        CustomDebug::EditorLog(
            "[MurkwellControlBindings] CreateSecondaryInteractionBinding() adding missing bindings.");
    }
    // Shares both defaults with undock.
    InteractSecondary = Make(*this, "interact-secondary", {"X", "Pad.East"});
}

void MurkwellControlBindings::CreateMapBindings() {
    CustomDebug::EditorLog("[MurkwellControlBindings] CreateMapBindings()");
    // The same keys as for sailing, but under separate names, so the map can be rebound without
    // changing how the boat moves.
    MoveMapUp = Make(*this, "move-map-forwards", {"W", "Pad.LeftStick.Up"});
    MoveMapDown = Make(*this, "move-map-backwards", {"S", "Pad.LeftStick.Down"});
    MoveMapLeft = Make(*this, "move-map-left", {"A", "Pad.LeftStick.Left"});
    MoveMapRight = Make(*this, "move-map-right", {"D", "Pad.LeftStick.Right"});
    MoveMap = MakeShared<TwoAxisInput>(MoveMapLeft, MoveMapRight, MoveMapDown, MoveMapUp);
    // Takes the trigger and the stick side by side, and either one zooms. ZoomMapOut mirrors it
    // with the opposite controls.
    ZoomMapIn = Make(*this, "zoom-map-in", {"Mouse.WheelUp", "Pad.RightTrigger", "Pad.RightStick.Up"});
    ZoomMapOut = Make(*this, "zoom-map-out", {"Mouse.WheelDown", "Pad.LeftTrigger", "Pad.RightStick.Down"});
    ZoomMap = MakeShared<OneAxisInput>(ZoomMapOut, ZoomMapIn);
    RemoveMarker = Make(*this, "remove-map-marker", {"R", "Pad.West"});
    RemoveMarkerSecondary = Make(*this, "remove-map-marker-secondary", {"Pad.Action10"});
    RemoveAllMarkersSecondary = Make(*this, "remove-all-markers-secondary", {"Pad.Action12"});
    // Comes last, when all the map actions exist.
    CheckMapBindingVisibility();
}

void MurkwellControlBindings::CreatePhotoModeBindings() {
    CustomDebug::EditorLog("[MurkwellControlBindings] CreatePhotoModeBindings()");
    // One action stands for the whole group in this check. If it is there but another is missing,
    // Make still adds the other, only without this line in the log.
    if (!Find("settings.binding.toggle-photo-overlay")) {
        CustomDebug::EditorLog("[MurkwellControlBindings] CreatePhotoModeBindings() adding missing bindings.");
    }
    TogglePhotoOverlay = Make(*this, "toggle-photo-overlay", {"T", "Pad.North"});
    PhotoCameraRelativeLeft = Make(*this, "photo-camera-move-left", {"A", "Pad.LeftStick.Left"});
    PhotoCameraRelativeRight = Make(*this, "photo-camera-move-right", {"D", "Pad.LeftStick.Right"});
    // Left and right make one axis, and back and forward make another below, where sailing joins
    // all four into a single two-axis input.
    PhotoCameraRelativeX = MakeShared<OneAxisInput>(PhotoCameraRelativeLeft, PhotoCameraRelativeRight);
    PhotoCameraRelativeForward = Make(*this, "photo-camera-move-forward", {"W", "Pad.LeftStick.Up"});
    PhotoCameraRelativeBack = Make(*this, "photo-camera-move-back", {"S", "Pad.LeftStick.Down"});
    PhotoCameraRelativeZ = MakeShared<OneAxisInput>(PhotoCameraRelativeBack, PhotoCameraRelativeForward);
    PhotoCameraRollLeft = Make(*this, "photo-camera-roll-left", {"LeftArrow", "Pad.LeftBumper"});
    PhotoCameraRollRight = Make(*this, "photo-camera-roll-right", {"RightArrow", "Pad.RightBumper"});
    PhotoCameraRoll = MakeShared<OneAxisInput>(PhotoCameraRollLeft, PhotoCameraRollRight);
    PhotoCameraAbsoluteDown = Make(*this, "photo-camera-down", {"E", "Pad.Down"});
    PhotoCameraAbsoluteUp = Make(*this, "photo-camera-up", {"Q", "Pad.Up"});
    PhotoCameraAbsoluteY = MakeShared<OneAxisInput>(PhotoCameraAbsoluteUp, PhotoCameraAbsoluteDown);
    PhotoCameraZoomIn = Make(*this, "photo-camera-zoom-in", {"UpArrow", "Pad.RightTrigger"});
    PhotoCameraZoomOut = Make(*this, "photo-camera-zoom-out", {"DownArrow", "Pad.LeftTrigger"});
    // Out comes before in, the same order as in ZoomMap.
    PhotoCameraZoom = MakeShared<OneAxisInput>(PhotoCameraZoomOut, PhotoCameraZoomIn);
    CheckCameraBindingVisibility();
}

} // namespace murkwell
