/*
 * Lets the player fly a second camera near the boat while time stands still, and take pictures
 * with it. Activate() switches camera, canvases and input layer over and stops time; Deactivate()
 * undoes this. In between, OnFrame() moves the camera by the input axes, turns its lens and then
 * keeps it within bounds. A picture runs in a routine of its own, DoTakePhoto(), and while
 * isTakingPhoto is set, ShowCanvases() holds back. Init() has to come first, since it finds the
 * main camera and makes the actions.
 */
#include "abilities/camera_ability.h"

#include <algorithm>
#include <exception>

#include "core/application_events.h"
#include "core/custom_debug.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/async/waits.h"
#include "engine/audio/audio_source.h"
#include "engine/cameras/camera.h"
#include "engine/cameras/camera_brain.h"
#include "engine/cameras/virtual_camera.h"
#include "engine/math/approach.h"
#include "engine/math/random.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "input/murkwell_input_manager.h"
#include "input/on_screen_control_manager.h"
#include "sea/wave_controller.h"
#include "ui/ui_controller.h"

namespace murkwell {
namespace {

constexpr float floorHeight = 2; // metres above the sea's mean level
constexpr float overWaves = 1;   // metres at least
constexpr float confinementRadius = 10;
constexpr double secondsToHideScreens = 0.25;

template <class Action, class Control>
Shared<Action> Make(const char* prompt, const Shared<Control>& control, int priority, bool isInControlArea = true) {
    const auto action = MakeShared<Action>(prompt, control);
    action->showInControlArea = isInControlArea;
    action->priority = priority;
    return action;
}

} // namespace

void CameraAbility::Init() {
    Ability::Init();
    mainCamera = Camera::Main();
    brain = mainCamera->object->Get<CameraBrain>();
    screenshotStrategy = MakeShared<MobileScreenshotStrategy>();
    screenshotStrategy->Init();
    // ResetCamera() goes back to these values, so they are read before the player can turn the
    // lens.
    defaultDutch = abilityCamera->lens.roll;
    defaultFOV = abilityCamera->lens.fieldOfView;
    abilityCamera->SetEnabled(false);
    MakeActions();
}

void CameraAbility::MakeActions() {
    using Axis = MurkwellPlayerActionAxis;
    using Press = MurkwellPlayerActionPress;
    const MurkwellControlBindings& controls = *Input().Controls;
    cameraRelativeXAction = Make<Axis>("prompt.photo-camera.x", controls.PhotoCameraRelativeX, 4, false);
    cameraRelativeZAction = Make<Axis>("prompt.photo-camera.z", controls.PhotoCameraRelativeZ, 5, false);
    cameraAbsoluteYAction = Make<Axis>("prompt.photo-camera.y", controls.PhotoCameraAbsoluteY, 6);
    cameraRollAction = Make<Axis>("prompt.photo-camera.roll", controls.PhotoCameraRoll, 7);
    cameraZoomAction = Make<Axis>("prompt.photo-camera.zoom", controls.PhotoCameraZoom, 8);
    toggleOverlayAction = Make<Press>("settings.binding.toggle-photo-overlay", controls.TogglePhotoOverlay, 2);
    takePhotoAction = Make<Press>("settings.binding.take-photo", controls.Interact, 3);
    altBackAction = MakeShared<Press>("settings.binding.back", controls.DoAbility);
    toggleOverlayAction->OnPressComplete.Add(this, &CameraAbility::OnToggleOverlayPressComplete);
    takePhotoAction->OnPressComplete.Add(this, &CameraAbility::OnTakePhotoPressComplete);
    // This press ends the mode directly, without the detour through the toggle in Activate().
    altBackAction->OnPressComplete.Add(this, &CameraAbility::Deactivate);
}

// Activate() and Deactivate() both take their list from here, so that whatever is added is also
// removed. An action missing from it would not be listened to.
std::vector<Shared<MurkwellPlayerActionBase>> CameraAbility::Actions() const {
    return {cameraRelativeXAction, cameraAbsoluteYAction, cameraRelativeZAction, cameraRollAction,
            cameraZoomAction,      toggleOverlayAction,   takePhotoAction,       altBackAction};
}

void CameraAbility::OnEnabled() {
    Listen(Events().OnPauseChange, &CameraAbility::PutAway);
    Listen(Events().OnPlayerDeath, &CameraAbility::PutAway);
}

void CameraAbility::PutAway() {
    // Pause and death can also come while the camera is away, and then there is nothing to undo.
    if (isActive) Deactivate();
}

// Whoever leaves the game from here finds time and screens as he knows them.
void CameraAbility::OnDestroyed() {
    CustomDebug::EditorLog("[CameraAbility] UnInit()");
    if (screenshotStrategy) screenshotStrategy->UnInit();
    if (isActive) GameManager::StopTimeAndSound(false);
    // DoTakePhoto() hides the screens and shows them again only near its end. If the object goes
    // in between, that has to happen here.
    if (isTakingPhoto && ApplicationEvents::Instance) ApplicationEvents::Instance->TriggerUIDebugToggled(true);
    Ability::OnDestroyed();
}

bool CameraAbility::Activate() {
    CustomDebug::EditorLog("[CameraAbility] Activate()");
    if (isActive) {
        Deactivate();
        return false;
    }
    // Time stops a few lines further on, and a brain that followed it would no longer carry the
    // view along.
    brain->ignoresTimeScale = true;
    DrawInteractionMarkers(false);
    ResetCamera();
    abilityCamera->SetEnabled(true);
    ShowCanvases(true);
    Input().SetActiveActionLayer(ActionLayer::PHOTO_MODE);
    Input().AddActionListener(Actions(), ActionLayer::PHOTO_MODE);
    Screens().CheckInventoryPanelTabShouldShow();
    audioSource->PlayOnce(activateClip);
    GameManager::StopTimeAndSound(true);
    isActive = true;
    return Ability::Activate();
}

void CameraAbility::Deactivate() {
    // Without this check a call in the idle state would play the closing sound and switch the
    // input layer for nothing.
    if (isActive) {
        isActive = false;
        abilityCamera->SetEnabled(false);
        brain->ignoresTimeScale = false;
        DrawInteractionMarkers(true);
        // When a pause has put the camera away, time must stay stopped for the pause.
        if (!Game().IsPaused) GameManager::StopTimeAndSound(false);
        Input().SetActiveActionLayer(ActionLayer::BASE);
        audioSource->PlayOnce(deactivateClip);
        ShowCanvases(false);
        Input().RemoveActionListener(Actions(), ActionLayer::PHOTO_MODE);
        Screens().CheckInventoryPanelTabShouldShow();
    }
    Ability::Deactivate();
}

void CameraAbility::DrawInteractionMarkers(bool draw) {
    const int layer = Layers::Named("InteractPointUI");
    // Taken out of the culling mask, the layer is no longer drawn by the main camera, so the
    // markers don't get into the view or the picture.
    draw ? mainCamera->cullingMask.Add(layer) : mainCamera->cullingMask.Remove(layer);
}

// A picture has none of them; they come when it is taken.
void CameraAbility::ShowCanvases(bool inPhotoMode) {
    if (isTakingPhoto) return;
    Screens().ToggleGameCanvasShow(!inPhotoMode);
    Screens().TogglePhotoModeCanvasShow(inPhotoMode && shouldShowOverlay);
    if (const auto& controls = Game().OnScreenControlManager) controls->PhotoModeToggleGrid(shouldShowOverlay);
}

void CameraAbility::ResetCamera() {
    abilityCamera->lens.roll = defaultDutch;
    abilityCamera->lens.fieldOfView = defaultFOV;
}

void CameraAbility::OnFrame() {
    // Comes before the check of isActive: the mode can be closed while a picture is still under
    // way, and the strategy then still gets its frames.
    if (screenshotStrategy) screenshotStrategy->Update();
    if (!isActive) return;
    // Game time is stopped in this mode, so only the unscaled delta moves anything.
    // RestrictMovement() comes last to correct the move of this same frame.
    MoveCamera(Time::unscaledDelta);
    TurnLens(Time::unscaledDelta);
    RestrictMovement();
}

void CameraAbility::MoveCamera(float seconds) {
    const MurkwellInputManager& input = Input();
    const Transform& view = *mainCamera->transform;
    // Sideways and forward follow the view, but height follows the world, so climbing stays
    // vertical when the camera is tilted. The parts are simply added: both view axes at full give
    // about 1.4 times the speed of one.
    const Vector3 way = view.Right() * input.GetValue(*cameraRelativeXAction) -
                        up * input.GetValue(*cameraAbsoluteYAction) +
                        view.Forward() * input.GetValue(*cameraRelativeZAction);
    abilityCamera->transform->SetPosition(abilityCamera->Position() + way * panSensitivity * seconds);
}

void CameraAbility::TurnLens(float seconds) {
    const MurkwellInputManager& input = Input();
    CameraLens& lens = abilityCamera->lens;
    const float roll = lens.roll - input.GetValue(*cameraRollAction) * rollSensitivity * seconds;
    // Positive input narrows the field of view, which brings things nearer: 60 degrees with an
    // input of 1, a sensitivity of 20 and half a second becomes 50.
    const float zoom = lens.fieldOfView - input.GetValue(*cameraZoomAction) * zoomSensitivity * seconds;
    // std::clamp requires that each minimum is not above its maximum.
    lens.roll = std::clamp(roll, minRoll, maxRoll);
    lens.fieldOfView = std::clamp(zoom, minZoom, maxZoom);
    if (const auto& controls = Game().OnScreenControlManager) {
        // The sliders run against the angles: between 20 and 60 degrees, a field of view of 30
        // lies at 0.25 and is shown as 0.75.
        controls->SetPhotoModeSliders(1 - FractionOf(lens.roll, minRoll, maxRoll),
                                      1 - FractionOf(lens.fieldOfView, minZoom, maxZoom));
    }
}

void CameraAbility::RestrictMovement() {
    Transform& place = *abilityCamera->transform;
    // Caps the distance from the parent: (0, 0, 12) becomes (0, 0, 10), while (3, 0, 4) is only 5
    // away and stays.
    place.SetLocalPosition(MoveTowards(Vector3(0), place.LocalPosition(), confinementRadius));
    const Vector3 position = place.Position();
    // The waves count once they rise above 1: at 0.5 the fixed floor of 2 holds, at 1.8 the limit
    // is 2.8. This step follows the radius and wins over it, so the camera may end up slightly
    // outside the sphere.
    const float lowest = std::max(floorHeight, Game().WaveController->HeightAt(position) + overWaves);
    if (position.y < lowest) place.SetPosition({position.x, lowest, position.z});
}

void CameraAbility::OnToggleOverlayPressComplete() {
    CustomDebug::EditorLog("[CameraAbility] OnToggleOverlayPressComplete()");
    shouldShowOverlay = !shouldShowOverlay;
    ShowCanvases(isActive);
}

void CameraAbility::OnTakePhotoPressComplete() {
    CustomDebug::EditorLog("[CameraAbility] OnTakePhotoPressComplete()");
    StartRoutine(DoTakePhoto());
}

Routine CameraAbility::DoTakePhoto() {
    CustomDebug::EditorLog("[CameraAbility] DoTakePhoto()");
    // A press during a picture is dropped; a second routine could otherwise have its screens shown
    // again by the first.
    if (isTakingPhoto) co_return;
    isTakingPhoto = true;
    ApplicationEvents::Instance->TriggerUIDebugToggled(false);
    Input().HidePointerFor(this);
    // Gives the screens time to go. It has to be real time, as game time stands still here.
    co_await RealSeconds(secondsToHideScreens);
    try {
        co_await screenshotStrategy->DoTakePhoto();
        if (!takePhotoClips.empty()) audioSource->PlayOnce(Random::Pick(takePhotoClips));
    } catch (const std::exception& error) {
        // A failed picture is only logged, so that the steps below still bring back pointer and
        // screens.
        CustomDebug::LogError(std::string("[CameraAbility] DoTakePhoto() ") + error.what());
    }
    co_await EndOfFrame();
    Input().ShowPointerAfter(this);
    ApplicationEvents::Instance->TriggerUIDebugToggled(true);
    isTakingPhoto = false;
    // ShowCanvases() did nothing while the flag was set, so it is cleared first. Closing the mode
    // or toggling the overlay in the meantime takes effect now.
    ShowCanvases(isActive);
    // Comes after the picture, so the flash can't be in it.
    if (const auto& controls = Game().OnScreenControlManager) controls->PlayCameraFlash();
}

void CameraAbility::Describe(TypeBuilder<CameraAbility>& type) {
    using Me = CameraAbility;
    type.Base<Ability>();
    type.Fields<&Me::abilityCamera, &Me::panSensitivity, &Me::rollSensitivity, &Me::minRoll, &Me::maxRoll,
                &Me::zoomSensitivity, &Me::minZoom, &Me::maxZoom, &Me::audioSource, &Me::activateClip,
                &Me::deactivateClip, &Me::takePhotoClips>();
    type.Method<&Me::ResetCamera>("ResetCamera");
    type.Property<&Me::isTakingPhoto>("isTakingPhoto");
}

} // namespace murkwell
