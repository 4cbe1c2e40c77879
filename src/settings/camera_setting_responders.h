/*
 * Declares the components that bring the player's camera and haste settings to the objects they
 * concern. Each holds references to its targets, filters the setting types in OnSettingChanged and
 * writes the values in a refresh. All but the camera shake one override these two methods of
 * SettingResponder; that one is a plain component which subscribes to the event itself.
 */
#pragma once

#include "engine/cameras/free_look_camera.h"
#include "settings/setting_responder.h"

namespace engine {
// These types are only named as targets of references here. The source file includes their full
// headers, as it uses their members.
class ImpulseListener;
}

namespace murkwell {

class BoostAbility;
class FreeLookInputProvider;
class HasteVolume;
class PlayerCamera;

// Passes the free look choice on to the input provider's flag, and does nothing while there is no
// provider.
class CameraFreelookSettingResponder final : public SettingResponder {
public:
    Ref<FreeLookInputProvider> inputProvider;

    void OnSettingChanged(SettingType settingType) override;
    void Refresh() override;

    static void Describe(TypeBuilder<CameraFreelookSettingResponder>& type);
};

// Either of the cameras may be absent.
class CameraInvertSettingResponder final : public SettingResponder {
public:
    Ref<FreeLookCamera> freelookCamera;
    Ref<VirtualCamera> virtualCamera;

    void OnSettingChanged(SettingType settingType) override;
    void Refresh() override;

    static void Describe(TypeBuilder<CameraInvertSettingResponder>& type);
};

// Switches the free look camera's recentering on or off. Without a camera or settings nothing is
// changed.
class CameraRecenterSettingResponder final : public SettingResponder {
public:
    Ref<FreeLookCamera> freelookCamera;

    void OnSettingChanged(SettingType settingType) override;
    void Refresh() override;

    static void Describe(TypeBuilder<CameraRecenterSettingResponder>& type);
};

// Either of the cameras may be absent.
class CameraSensitivitySettingResponder final : public SettingResponder {
public:
    Ref<FreeLookCamera> freelookCamera;
    Ref<VirtualCamera> virtualCamera;
    float baseSensitivityX = 0; // the speeds at a sensitivity of 1
    float baseSensitivityY = 0;

    void OnSettingChanged(SettingType settingType) override;
    void Refresh() override;

    static void Describe(TypeBuilder<CameraSensitivitySettingResponder>& type);
};

// Works like the ordinary sensitivity, but from settings of its own and for a single camera, which
// may be absent.
class SpyglassCameraSensitivitySettingResponder final : public SettingResponder {
public:
    Ref<VirtualCamera> virtualCamera;
    // The speeds at a sensitivity of 1. Left at 0, they make the camera's speed 0 whatever the
    // player chooses.
    float baseSensitivityX = 0;
    float baseSensitivityY = 0;

    void OnSettingChanged(SettingType settingType) override;
    void Refresh() override;

    static void Describe(TypeBuilder<SpyglassCameraSensitivitySettingResponder>& type);
};

// The camera turns with the boat or keeps its heading.
class CameraFollowSettingResponder final : public SettingResponder {
public:
    // May be absent; the refresh then returns before it reads the settings.
    Ref<FreeLookCamera> playerCamera;

    void OnSettingChanged(SettingType settingType) override;
    void Refresh() override;

    static void Describe(TypeBuilder<CameraFollowSettingResponder>& type);
};

// How far one can see.
class CameraFarClipPlaneSettingResponder final : public SettingResponder {
public:
    // Has to be set before a refresh, which writes to it directly.
    Ref<FreeLookCamera> playerCam;
    float mobileViewDistance = 5000; // metres, unless the player has a wish

    void OnSettingChanged(SettingType settingType) override;
    void Refresh() override;

    static void Describe(TypeBuilder<CameraFarClipPlaneSettingResponder>& type);
};

// What the boost does to the picture. Any of them may be absent.
class HasteVFXSettingResponder final : public SettingResponder {
public:
    Ref<PlayerCamera> playerCamera;
    Ref<BoostAbility> boostAbility;
    Ref<HasteVolume> hasteVolume;

    void OnSettingChanged(SettingType settingType) override;
    void Refresh() override;

    static void Describe(TypeBuilder<HasteVFXSettingResponder>& type);
};

// Scales the shake by setting the gain of the impulse listener, once on enabling and again
// whenever the amount changes.
class CameraShakeSettingResponder final : public Component {
public:
    Ref<ImpulseListener> impulseListener;

    static void Describe(TypeBuilder<CameraShakeSettingResponder>& type);

private:
    void OnEnabled() override;
    void OnSettingChanged(SettingType settingType);
    void UpdateCameraShake();
};

} // namespace murkwell
