#pragma once

#include <string>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/objects/shared.h"

namespace murkwell {

class SettingsSaveData;

// How the settings begin. The fields fill those of the same name in the record.
class SettingsSaveDataTemplate final : public DataAsset {
public:
    float cameraSensitivityX = 0;
    float cameraSensitivityY = 0;
    float cameraShakeAmount = 0;
    int cameraInvertX = 0;
    int cameraInvertY = 0;
    int cameraFreelook = 0;
    int cameraRecenter = 0;
    float spyglassCameraSensitivityX = 0;
    float spyglassCameraSensitivityY = 0;
    int colorNeutral = 0;
    int colorEmphasis = 0;
    int colorPositive = 0;
    int colorNegative = 0;
    int colorCritical = 0;
    int colorWarning = 0;
    int colorValuable = 0;
    int colorDisabled = 0;
    int radialBehaviour = 0; // fills radialTriggerMode
    int noFailBehaviour = 0;
    float turningDeadzoneX = 0;
    float motionSicknessAmount = 0;
    int constrainCursor = 0;
    int panicVisuals = 0;
    int notificationDuration = 0;
    int textSpeed = 0;
    int tutorials = 0;
    int antiAliasing = 0;
    int units = 0;
    int clockStyle = 0;
    int shadowQuality = 0;
    int reflections = 0;
    int vsync = 0;
    int frameRate = 0;
    int bloom = 0;
    int renderResolution = 0;
    int controlIconStyle = 0;
    int adaptivePerformance = 0;
    int pauseOnFocusLoss = 0;
    float masterVolume = 0;
    float musicVolume = 0;
    float sfxVolume = 0;
    float uiVolume = 0;
    float voiceVolume = 0;

    Shared<SettingsSaveData> GetData() const;
    std::string GetDefaultLanguage() const; // empty: the device's

    static void Describe(TypeBuilder<SettingsSaveDataTemplate>& type);
};

} // namespace murkwell
