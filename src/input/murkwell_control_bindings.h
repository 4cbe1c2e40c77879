#pragma once

#include <initializer_list>
#include <vector>

#include "core/prelude.h"
#include "engine/input/input_action_set.h"
#include "input/murkwell_control_enum.h"

namespace murkwell {

// Every control that the player can use, in the order in which the controls screen lists them, with its usual keys and
// buttons. Its actions are named by the key under which that screen shows them.
class MurkwellControlBindings final : public InputActionSet {
public:
    using Action = Shared<InputAction>;

    Action MoveLeft, MoveRight, MoveForward, MoveBack;
    Action RadialSelectLeft, RadialSelectRight, RadialSelectUp, RadialSelectDown, RadialSelectShow;
    Action CameraLeft, CameraRight, CameraForward, CameraBack;
    Action PhotoCameraAbsoluteDown, PhotoCameraAbsoluteUp, PhotoCameraRelativeLeft, PhotoCameraRelativeRight;
    Action PhotoCameraRelativeForward, PhotoCameraRelativeBack, PhotoCameraRollLeft, PhotoCameraRollRight;
    Action PhotoCameraZoomIn, PhotoCameraZoomOut;
    Action CameraMoveButton, CameraRecenter, CameraRecenterSecondary, RotateClockwise, RotateCounterClockwise;
    Action CancelBinding, Pause, Unpause, Interact, InteractSecondary, RetrieveItemSecondary, Back, BackSecondary;
    Action Undock, PickUpPlace, QuickMove, Deploy, SellItem, SellItemSecondary, SellAllSecondary, BuyItem;
    Action RepairItem, RepairAll, RepairMode, DiscardItem, ToggleCargo, Reel, TabLeft, TabRight;
    Action SelectLeft, SelectRight, DoAbility, Confirm, OpenJournal, OpenMap, OpenMessages, OpenEncyclopedia;
    Action UnbindControl, Skip, MoveMapLeft, MoveMapRight, MoveMapUp, MoveMapDown, ZoomMapIn, ZoomMapOut;
    Action RemoveMarker, RemoveMarkerSecondary, RemoveAllMarkersSecondary, TogglePhotoOverlay;
    Action CycleAbilityPrev, CycleAbilityNext, TagSpyglassMarker;

    Shared<TwoAxisInput> Move, RadialSelect, CameraMove, MoveMap;
    Shared<OneAxisInput> RotateItem, ZoomMap;
    Shared<OneAxisInput> PhotoCameraAbsoluteY, PhotoCameraRelativeX, PhotoCameraRelativeZ; // y: up is negative
    Shared<OneAxisInput> PhotoCameraRoll, PhotoCameraZoom;

    // For the controls screen: those that must keep a binding, those that keep theirs, and those that it leaves out.
    std::vector<Action> unUnbindable, unRebindable, hidden;
    // They end the wait for a new binding.
    std::vector<Control> cancelBindingInputs, cancelBindingKeys;

    MurkwellControlBindings();

    Action GetPlayerAction(MurkwellControlEnum control) const;
    void LoadCustomBindings(); // the player's, from the settings
    static ListenOptions CreateListenOptions(bool includeMouseButtons) { return {includeMouseButtons}; }
    static Control GetDefaultBackButton();
    static Control GetDefaultConfirmButton();

    // Each makes its controls if they are missing.
    void CreateSecondaryInteractionBinding();
    void CreateMapBindings();
    void CreatePhotoModeBindings();

    // Features that the build lacks have no controls to show.
    void CheckMapBindingVisibility();
    void CheckCameraBindingVisibility();
    void ToggleActions(std::initializer_list<Action> actions, bool show);
    void OnBuildInfoChanged();

private:
    void CreateSailingBindings();
    void CreateCargoBindings();
    void CreateScreenBindings();
    void FillLists();
    bool Accepts(const InputAction& action, const Binding& found) override;
    void TellBindingAdded(Action action);
    void TellListeningEnded(Action action);
};

} // namespace murkwell
