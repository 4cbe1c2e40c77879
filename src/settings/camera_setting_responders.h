#pragma once

#include "engine/cameras/free_look_camera.h"
#include "settings/setting_responder.h"

namespace engine {
class ImpulseListener;
}

namespace murkwell {

class FreeLookInputProvider;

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

class SpyglassCameraSensitivitySettingResponder final : public SettingResponder {
public:
    Ref<VirtualCamera> virtualCamera;
    float baseSensitivityX = 0;
    float baseSensitivityY = 0;

    void OnSettingChanged(SettingType settingType) override;
    void Refresh() override;

    static void Describe(TypeBuilder<SpyglassCameraSensitivitySettingResponder>& type);
};

// The camera turns with the boat or keeps its heading.
class CameraFollowSettingResponder final : public SettingResponder {
public:
    Ref<FreeLookCamera> playerCamera;

    void OnSettingChanged(SettingType settingType) override;
    void Refresh() override;

    static void Describe(TypeBuilder<CameraFollowSettingResponder>& type);
};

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
