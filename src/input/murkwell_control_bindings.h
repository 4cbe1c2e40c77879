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
    using Control = Shared<InputAction>;

    Control MoveLeft, MoveRight, MoveForward, MoveBack;
    Control RadialSelectLeft, RadialSelectRight, RadialSelectUp, RadialSelectDown, RadialSelectShow;
    Control CameraLeft, CameraRight, CameraForward, CameraBack;
    Control PhotoCameraAbsoluteDown, PhotoCameraAbsoluteUp, PhotoCameraRelativeLeft, PhotoCameraRelativeRight;
    Control PhotoCameraRelativeForward, PhotoCameraRelativeBack, PhotoCameraRollLeft, PhotoCameraRollRight;
    Control PhotoCameraZoomIn, PhotoCameraZoomOut;
    Control CameraMoveButton, CameraRecenter, CameraRecenterSecondary, RotateClockwise, RotateCounterClockwise;
    Control CancelBinding, Pause, Unpause, Interact, InteractSecondary, RetrieveItemSecondary, Back, BackSecondary;
    Control Undock, PickUpPlace, QuickMove, Deploy, SellItem, SellItemSecondary, SellAllSecondary, BuyItem;
    Control RepairItem, RepairAll, RepairMode, DiscardItem, ToggleCargo, Reel, TabLeft, TabRight;
    Control SelectLeft, SelectRight, DoAbility, Confirm, OpenJournal, OpenMap, OpenMessages, OpenEncyclopedia;
    Control UnbindControl, Skip, MoveMapLeft, MoveMapRight, MoveMapUp, MoveMapDown, ZoomMapIn, ZoomMapOut;
    Control RemoveMarker, RemoveMarkerSecondary, RemoveAllMarkersSecondary, TogglePhotoOverlay;
    Control CycleAbilityPrev, CycleAbilityNext, TagSpyglassMarker;

    Shared<TwoAxisInput> Move, RadialSelect, CameraMove, MoveMap;
    Shared<OneAxisInput> RotateItem, ZoomMap;
    Shared<OneAxisInput> PhotoCameraAbsoluteY, PhotoCameraRelativeX, PhotoCameraRelativeZ; // y: up is negative
    Shared<OneAxisInput> PhotoCameraRoll, PhotoCameraZoom;

    // For the controls screen: those that must keep a binding, those that keep theirs, and those that it leaves out.
    std::vector<Control> unUnbindable, unRebindable, hidden;
    // They end the wait for a new binding.
    std::vector<engine::Control> cancelBindingInputs, cancelBindingKeys;

    MurkwellControlBindings();

    Control GetPlayerAction(MurkwellControlEnum control) const;
    void LoadCustomBindings(); // the player's, from the settings
    static ListenOptions CreateListenOptions(bool includeMouseButtons) { return {includeMouseButtons}; }
    static engine::Control GetDefaultBackButton();
    static engine::Control GetDefaultConfirmButton();

    // Each makes its controls if they are missing.
    void CreateSecondaryInteractionBinding();
    void CreateMapBindings();
    void CreatePhotoModeBindings();

    // Features that the build lacks have no controls to show.
    void CheckMapBindingVisibility();
    void CheckCameraBindingVisibility();
    void ToggleActions(std::initializer_list<Control> controls, bool show);
    void OnBuildInfoChanged();

private:
    void CreateSailingBindings();
    void CreateCargoBindings();
    void CreateScreenBindings();
    void FillLists();
    bool Accepts(const InputAction& action, const Binding& found) override;
    void TellBindingAdded(Control control);
    void TellListeningEnded(Control control);
};

} // namespace murkwell
