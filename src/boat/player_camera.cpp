/*
 * Controls how the free-look camera behaves around the boat: when it swings back, what it follows
 * while docking, how wide it sees during haste and how much it is damped. Recenter starts a swing,
 * OnFrame notices its end, and MarkRecenterAsComplete restores the passive settings. Input from
 * the player arrives through OnCameraMovePressUpdate, which breaks off a swing and restarts the
 * idle time. IsRecentering and the camera's own recentering switch have to change together.
 */
#include "boat/player_camera.h"

#include <algorithm>
#include <cmath>

#include "abilities/ability_data.h"
#include "boat/player.h"
#include "core/application_events.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "docks/dock.h"
#include "docks/dock_data.h"
#include "engine/cameras/free_look_camera.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "input/murkwell_input_manager.h"
#include "settings/settings_save_data.h"

namespace murkwell {

void PlayerCamera::OnEnabled() {
    GameEvents& events = Events();
    Listen(events.OnPlayerDockedToggled, &PlayerCamera::OnPlayerDockedToggled);
    Listen(events.OnPlayerAbilityToggled, &PlayerCamera::OnPlayerAbilityToggled);
    Listen(events.OnPlayerIsDockingToggled, &PlayerCamera::ToggleDockingCameraMode);
    Listen(ApplicationEvents::Instance->OnSettingChanged, &PlayerCamera::OnSettingChanged);
    Game().PlayerCamera = this;
    // The event reports only later changes, so the current setting is applied once here.
    ApplyMotionSicknessDamping();
}

void PlayerCamera::OnFirstFrame() {
    MurkwellInputManager& input = Input();
    recenterCameraAction =
        MakeShared<MurkwellPlayerActionPress>("settings.binding.camera-recenter", input.Controls->CameraRecenter);
    recenterCameraAction->OnPressComplete.Add(this, &PlayerCamera::RecenterCamera);
    input.AddActionListener({recenterCameraAction}, ActionLayer::BASE);
    FreeLookCamera->recentering.waitSeconds = passiveRecenteringWaitTime;
    FreeLookCamera->recentering.seconds = passiveRecenteringDuration;
    // The height the camera starts with is the one that RecenterCamera goes back to.
    usualHeight = FreeLookCamera->vertical.value;
}

void PlayerCamera::OnDisabled() {
    if (GameManager::Instance) Game().PlayerCamera = nullptr;
}

void PlayerCamera::OnFrame() {
    // The end of a swing is handled first, since the next line returns as long as recentering is
    // switched on.
    if (IsRecentering && HasRecentered()) MarkRecenterAsComplete();
    // The setting governs only the swing after idle time. The button works regardless.
    if (FreeLookCamera->recentering.isEnabled || Settings().cameraRecenter != 1) return;
    if (Time::now > timeOfLastCameraAxisInput + passiveRecenteringWaitTime) RecenterCameraPassive();
}

bool PlayerCamera::HasRecentered() const {
    // If recentering was switched off in the meantime, the swing counts as over, so IsRecentering
    // can't stay set.
    if (!FreeLookCamera->recentering.isEnabled) return true;
    // In world binding the time since the start decides, and in upright binding how close the
    // horizontal angle is to 0, on either side.
    if (FreeLookCamera->binding == CameraBinding::WORLD) {
        return Time::now > timeOfRecenterPress + worldSpaceRecenteringDuration;
    }
    return FreeLookCamera->binding == CameraBinding::TARGET_UPRIGHT &&
           std::abs(FreeLookCamera->horizontal.value) < forceRecenteringCompleteThreshold;
}

void PlayerCamera::RecenterCamera() {
    // Recenter makes the same test, but here it also keeps a repeated press from restarting the
    // height's tween.
    if (IsRecentering) return;
    Recenter(forceRecenteringDuration);
    // Two tweens at once would both write the height.
    heightTween.Kill();
    heightTween = TweenValue(
        *this, [this] { return FreeLookCamera->vertical.value; },
        [this](float height) { FreeLookCamera->vertical.value = height; }, usualHeight, forceRecenteringDuration);
}

// Unlike the button, this leaves the height where the player put it.
void PlayerCamera::RecenterCameraPassive() { Recenter(passiveRecenteringDuration); }

void PlayerCamera::Recenter(float seconds) {
    if (IsRecentering) return;
    IsRecentering = true;
    // The idle time has already passed or the player has asked, so the camera shouldn't wait
    // again. MarkRecenterAsComplete puts the usual wait back.
    FreeLookCamera->recentering.waitSeconds = 0;
    FreeLookCamera->recentering.seconds = seconds;
    FreeLookCamera->recentering.isEnabled = true;
    timeOfRecenterPress = Time::now;
}

void PlayerCamera::MarkRecenterAsComplete() {
    // The end of a swing counts as input. Otherwise the idle time would still be exceeded, and
    // OnFrame would start the next swing at once.
    timeOfLastCameraAxisInput = Time::now;
    IsRecentering = false;
    FreeLookCamera->recentering.isEnabled = false;
    FreeLookCamera->recentering.waitSeconds = passiveRecenteringWaitTime;
    FreeLookCamera->recentering.seconds = passiveRecenteringDuration;
}

void PlayerCamera::OnCameraMovePressUpdate() {
    timeOfLastCameraAxisInput = Time::now;
    // The height's tween may outlast the horizontal swing, so it is stopped even when
    // IsRecentering is already false.
    heightTween.Kill();
    FreeLookCamera->recentering.isEnabled = false;
    if (IsRecentering) MarkRecenterAsComplete();
}

void PlayerCamera::ToggleDockingCameraMode(bool isActivelyDocking) {
    // While the boat is docking the camera has nothing to follow, and afterwards it gets the
    // player's transform back.
    FreeLookCamera->follow = isActivelyDocking ? nullptr : Game().Player->transform;
}

void PlayerCamera::OnPlayerDockedToggled(Ref<Dock> dock) {
    if (dock) {
        // Docking only notes the dock. The view is set on casting off, when the event brings null
        // and no longer says which dock it was.
        previousDock = dock;
        return;
    }
    ToggleDockingCameraMode(false);
    if (!previousDock) {
        // With no dock noted, only the horizontal angle gets a fixed start, and the height stays.
        FreeLookCamera->horizontal.value = 0.5f;
        return;
    }
    const DockData& data = *previousDock->dockData;
    // A dock without an override leaves both axes as they are.
    if (data.hasCameraOverride) {
        FreeLookCamera->horizontal.value = data.cameraOverrideX;
        FreeLookCamera->vertical.value = data.cameraOverrideY;
    }
    previousDock = nullptr;
}

void PlayerCamera::OnPlayerAbilityToggled(Asset<AbilityData> ability, bool active) {
    // Switching off passes even without useHasteVFX, so a view that has already changed still
    // finds its way back.
    if (ability != hasteAbility || (active && !useHasteVFX)) return;
    hasteTween.Kill();
    // The tween starts from the current share, so haste that ends halfway turns back from there
    // without a jump.
    hasteTween = TweenValue(
        *this, [this] { return tweenProp; }, [this](float share) { SetHasteShare(share); }, active ? 1.0f : 0.0f,
        hasteCamLerpDuration);
}

void PlayerCamera::SetHasteShare(float share) {
    tweenProp = share;
    // With 40 as the default and 50 for haste, a share of 0.5 gives 45. The clamp keeps a share
    // outside 0 to 1 from passing either end.
    FreeLookCamera->lens.fieldOfView = defaultFOV + (hasteFOV - defaultFOV) * std::clamp(share, 0.0f, 1.0f);
}

void PlayerCamera::OnSettingChanged(SettingType settingType) {
    if (settingType == SettingType::MOTION_SICKNESS_AMOUNT) ApplyMotionSicknessDamping();
}

void PlayerCamera::ApplyMotionSicknessDamping() {
    const float amount = Settings().motionSicknessAmount;
    for (CameraRig& rig : FreeLookCamera->rigs) {
        // An amount of 0.5 with a factor of 2 gives a damping of 1, and amounts above 1 count as
        // 1.
        rig.aim.verticalDamping = motionSmoothingScaleFactor * std::clamp(amount, 0.0f, 1.0f);
    }
}

void PlayerCamera::Describe(TypeBuilder<PlayerCamera>& type) {
    type.Base<Component>();
    type.Fields<&PlayerCamera::FreeLookCamera, &PlayerCamera::hasteAbility, &PlayerCamera::passiveRecenteringDuration,
                &PlayerCamera::passiveRecenteringWaitTime, &PlayerCamera::forceRecenteringDuration,
                &PlayerCamera::worldSpaceRecenteringDuration, &PlayerCamera::forceRecenteringCompleteThreshold,
                &PlayerCamera::motionSmoothingScaleFactor, &PlayerCamera::defaultFOV, &PlayerCamera::hasteFOV,
                &PlayerCamera::hasteCamLerpDuration>();
    type.Property<&PlayerCamera::IsRecentering>("IsRecentering");
}

} // namespace murkwell
