#pragma once

#include "settings/setting_responder.h"

namespace murkwell {

class FrameRateSettingResponder final : public SettingResponder {
public:
    void OnSettingChanged(SettingType settingType) override;
    void Refresh() override;

    static void Describe(TypeBuilder<FrameRateSettingResponder>& type);
};

// Whether each picture waits for the display.
class VsyncSettingResponder final : public SettingResponder {
public:
    void OnSettingChanged(SettingType settingType) override;
    void Refresh() override;

    static void Describe(TypeBuilder<VsyncSettingResponder>& type);
};

// Starts and stops the service that adapts the picture to what the device can do.
class AdaptivePerformanceSettingResponder final : public SettingResponder {
public:
    // Where the service begins; its scalers set them.
    static inline float DefaultRenderScale = 1;
    static inline int DefaultFrameRate = 60;

    void OnSettingChanged(SettingType settingType) override;
    void Refresh() override;

    static void Describe(TypeBuilder<AdaptivePerformanceSettingResponder>& type);

private:
    void OnFirstFrame() override;
    void EnableADPF();
    void DisableADPF();
};

} // namespace murkwell
