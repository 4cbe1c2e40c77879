/*
 * Carries saved settings over to the cameras and to the boost's effects. In each responder
 * OnSettingChanged lets through only its own setting types, and a refresh then reads the current
 * settings and writes the result to the objects it refers to. The event brings only the type, not
 * the value, so the settings have to hold the new value by then. Where the settings are not there
 * yet, some responders leave their targets as they are, while follow mode, view distance and haste
 * effects fall back to a default.
 */
#include "settings/camera_setting_responders.h"

#include "abilities/boost_ability.h"
#include "abilities/haste_volume.h"
#include "boat/free_look_input_provider.h"
#include "boat/player_camera.h"
#include "core/application_events.h"
#include "core/custom_debug.h"
#include "core/game_config_data.h"
#include "core/game_manager.h"
#include "engine/cameras/impulse.h"
#include "engine/reflection/type_builder.h"
#include "settings/settings_save_data.h"

namespace murkwell {
namespace {

// Sets both axes in one go. An empty camera is passed over here, so the callers may hand in one
// that is absent.
void SetSpeeds(const Ref<VirtualCamera>& camera, float horizontal, float vertical) {
    if (!camera) return;
    camera->horizontal.speed = horizontal;
    camera->vertical.speed = vertical;
}

} // namespace

void CameraFreelookSettingResponder::OnSettingChanged(SettingType settingType) {
    if (settingType == SettingType::CAMERA_FREELOOK) Refresh();
}

void CameraFreelookSettingResponder::Refresh() {
    const auto settings = SettingsIfRead();
    // Only 1 switches it on; any other number switches it off. Without settings the provider keeps
    // the flag it has.
    if (settings && inputProvider) inputProvider->Freelook = settings->cameraFreelook == 1;
}

void CameraInvertSettingResponder::OnSettingChanged(SettingType settingType) {
    // Either axis leads to the same refresh, which writes both, so it does not matter which of
    // them changed.
    if (settingType == SettingType::CAMERA_INVERT_X || settingType == SettingType::CAMERA_INVERT_Y) Refresh();
}

void CameraInvertSettingResponder::Refresh() {
    const auto settings = SettingsIfRead();
    if (!settings) return;
    // The free look camera is converted to the common camera type, so that one loop serves both.
    // Either may be empty and is then skipped without keeping the other from its turn.
    for (const Ref<VirtualCamera>& camera : {Ref<VirtualCamera>(freelookCamera), virtualCamera}) {
        if (!camera) continue;
        // The flag is set from the setting and not flipped, so that a repeated refresh changes
        // nothing.
        camera->horizontal.isInverted = settings->cameraInvertX == 1;
        camera->vertical.isInverted = settings->cameraInvertY == 1;
    }
}

void CameraRecenterSettingResponder::OnSettingChanged(SettingType settingType) {
    if (settingType == SettingType::CAMERA_RECENTER) Refresh();
}

void CameraRecenterSettingResponder::Refresh() {
    const auto settings = SettingsIfRead();
    // Touches only the switch; the other values of the recentering stay as they were set up.
    if (settings && freelookCamera) freelookCamera->recentering.isEnabled = settings->cameraRecenter == 1;
}

void CameraSensitivitySettingResponder::OnSettingChanged(SettingType settingType) {
    if (settingType == SettingType::CAMERA_SENSITIVITY_X || settingType == SettingType::CAMERA_SENSITIVITY_Y) Refresh();
}

void CameraSensitivitySettingResponder::Refresh() {
    const auto settings = SettingsIfRead();
    if (!settings) return;
    for (const Ref<VirtualCamera>& camera : {Ref<VirtualCamera>(freelookCamera), virtualCamera}) {
        // Worked out from the base speed and not from the camera's present one, so that repeated
        // refreshes do not pile up. A base of 300 with a sensitivity of 0.5 gives 150 each time.
        SetSpeeds(camera, baseSensitivityX * settings->cameraSensitivityX,
                  baseSensitivityY * settings->cameraSensitivityY);
    }
}

void SpyglassCameraSensitivitySettingResponder::OnSettingChanged(SettingType settingType) {
    // The spyglass has its own pair of settings, so a change to the ordinary sensitivity does not
    // come through here, nor the other way round.
    const bool isMine = settingType == SettingType::SPYGLASS_CAMERA_SENSITIVITY_X ||
                        settingType == SettingType::SPYGLASS_CAMERA_SENSITIVITY_Y;
    if (isMine) Refresh();
}

void SpyglassCameraSensitivitySettingResponder::Refresh() {
    const auto settings = SettingsIfRead();
    if (!settings) return;
    // The camera needs no check before this call, as SetSpeeds makes it.
    SetSpeeds(virtualCamera, baseSensitivityX * settings->spyglassCameraSensitivityX,
              baseSensitivityY * settings->spyglassCameraSensitivityY);
}

void CameraFollowSettingResponder::OnSettingChanged(SettingType settingType) {
    if (settingType == SettingType::CAMERA_FOLLOW_MODE) Refresh();
}

void CameraFollowSettingResponder::Refresh() {
    if (!playerCamera) return;
    const auto settings = SettingsIfRead();
    // Missing settings count as not keeping the heading, so the camera then follows the target.
    // Here the binding is written even without settings, unlike in the responders above.
    const bool keepsHeading = settings && settings->cameraFollow == 1;
    playerCamera->binding = keepsHeading ? CameraBinding::WORLD : CameraBinding::TARGET_UPRIGHT;
}

void CameraFarClipPlaneSettingResponder::OnSettingChanged(SettingType settingType) {
    if (settingType != SettingType::CAMERA_VIEW_DISTANCE) return;
    CustomDebug::Log("View Distance CHANGED");
    Refresh();
}

void CameraFarClipPlaneSettingResponder::Refresh() {
    const auto settings = SettingsIfRead();
    // Zero or less stands for no choice. With the default of 5000, a saved 0 gives a far clip of
    // 5000, and a saved 3000 gives 3000.
    const bool isChosen = settings && settings->cameraViewDistance > 0;
    playerCam->lens.farClip = isChosen ? settings->cameraViewDistance : mobileViewDistance;
}

void HasteVFXSettingResponder::OnSettingChanged(SettingType settingType) {
    if (settingType == SettingType::HASTE_VFX) Refresh();
}

void HasteVFXSettingResponder::Refresh() {
    const auto settings = SettingsIfRead();
    // The sense is turned round: 1 switches the effects off, and any other number, or no settings
    // at all, leaves them on.
    const bool use = !settings || settings->hasteVFX != 1;
    // Each target is checked by itself, so that a missing one does not keep the others from
    // getting the flag.
    if (playerCamera) playerCamera->useHasteVFX = use;
    if (boostAbility) boostAbility->useHasteVFX = use;
    if (hasteVolume) hasteVolume->useHasteVFX = use;
}

void CameraShakeSettingResponder::OnEnabled() {
    Listen(ApplicationEvents::Instance->OnSettingChanged, &CameraShakeSettingResponder::OnSettingChanged);
    // The subscription brings only later changes, so the amount that is already saved is applied
    // here once.
    UpdateCameraShake();
}

void CameraShakeSettingResponder::OnSettingChanged(SettingType settingType) {
    if (settingType == SettingType::CAMERA_SHAKE_AMOUNT) UpdateCameraShake();
}

void CameraShakeSettingResponder::UpdateCameraShake() {
    // The configured factor sets the scale and the player's amount works within it: a factor of 2
    // and an amount of 0.5 give a gain of 1, and an amount of 0 gives 0.
    impulseListener->gain = Config().cameraShakeScaleFactor * Game().SettingsSaveData()->cameraShakeAmount;
}

void CameraFreelookSettingResponder::Describe(TypeBuilder<CameraFreelookSettingResponder>& type) {
    type.Base<SettingResponder>();
    // A new field of a responder must be added to its list as well, or it is not registered with
    // the builder.
    type.Fields<&CameraFreelookSettingResponder::inputProvider>();
}

void CameraInvertSettingResponder::Describe(TypeBuilder<CameraInvertSettingResponder>& type) {
    type.Base<SettingResponder>();
    type.Fields<&CameraInvertSettingResponder::freelookCamera, &CameraInvertSettingResponder::virtualCamera>();
}

void CameraRecenterSettingResponder::Describe(TypeBuilder<CameraRecenterSettingResponder>& type) {
    type.Base<SettingResponder>();
    type.Fields<&CameraRecenterSettingResponder::freelookCamera>();
}

void CameraSensitivitySettingResponder::Describe(TypeBuilder<CameraSensitivitySettingResponder>& type) {
    type.Base<SettingResponder>();
    type.Fields<&CameraSensitivitySettingResponder::freelookCamera, &CameraSensitivitySettingResponder::virtualCamera,
                &CameraSensitivitySettingResponder::baseSensitivityX,
                &CameraSensitivitySettingResponder::baseSensitivityY>();
}

void SpyglassCameraSensitivitySettingResponder::Describe(TypeBuilder<SpyglassCameraSensitivitySettingResponder>& type) {
    type.Base<SettingResponder>();
    type.Fields<&SpyglassCameraSensitivitySettingResponder::virtualCamera,
                &SpyglassCameraSensitivitySettingResponder::baseSensitivityX,
                &SpyglassCameraSensitivitySettingResponder::baseSensitivityY>();
}

void CameraFollowSettingResponder::Describe(TypeBuilder<CameraFollowSettingResponder>& type) {
    type.Base<SettingResponder>();
    type.Fields<&CameraFollowSettingResponder::playerCamera>();
}

void CameraFarClipPlaneSettingResponder::Describe(TypeBuilder<CameraFarClipPlaneSettingResponder>& type) {
    type.Base<SettingResponder>();
    type.Fields<&CameraFarClipPlaneSettingResponder::playerCam,
                &CameraFarClipPlaneSettingResponder::mobileViewDistance>();
}

void HasteVFXSettingResponder::Describe(TypeBuilder<HasteVFXSettingResponder>& type) {
    type.Base<SettingResponder>();
    type.Fields<&HasteVFXSettingResponder::playerCamera, &HasteVFXSettingResponder::boostAbility,
                &HasteVFXSettingResponder::hasteVolume>();
}

void CameraShakeSettingResponder::Describe(TypeBuilder<CameraShakeSettingResponder>& type) {
    // The base differs from the other responders' and has to match the class declaration.
    type.Base<Component>();
    type.Fields<&CameraShakeSettingResponder::impulseListener>();
}

} // namespace murkwell
