#include "settings/settings_save_data_template.h"

#include "core/custom_debug.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/window.h"
#include "settings/settings_save_data.h"

namespace murkwell {

Shared<SettingsSaveData> SettingsSaveDataTemplate::GetData() const {
    const auto settings = MakeShared<SettingsSaveData>();
    for (const FieldInfo& field : TypeInfoOf<SettingsSaveDataTemplate>().fields) {
        void* record = settings.Get();
        const FieldInfo* filled = TypeInfoOf<SettingsSaveData>().FindField(field.name, record);
        if (filled) field.type().copy(filled->In(record), field.In(this));
    }
    settings->radialTriggerMode = radialBehaviour;
    if (!Window::HasGraphicsCard()) settings->adaptivePerformance = 1;
    settings->localeId = GetDefaultLanguage();
    CustomDebug::Log("Got default defaultLocale: " + settings->localeId);
    return settings;
}

std::string SettingsSaveDataTemplate::GetDefaultLanguage() const {
    CustomDebug::Log("Getting default language");
    return "";
}

void SettingsSaveDataTemplate::Describe(TypeBuilder<SettingsSaveDataTemplate>& type) {
    type.Base<DataAsset>();
    type.Fields<&SettingsSaveDataTemplate::cameraSensitivityX, &SettingsSaveDataTemplate::cameraSensitivityY,
                &SettingsSaveDataTemplate::cameraShakeAmount, &SettingsSaveDataTemplate::cameraInvertX,
                &SettingsSaveDataTemplate::cameraInvertY, &SettingsSaveDataTemplate::cameraFreelook,
                &SettingsSaveDataTemplate::cameraRecenter, &SettingsSaveDataTemplate::spyglassCameraSensitivityX,
                &SettingsSaveDataTemplate::spyglassCameraSensitivityY, &SettingsSaveDataTemplate::colorNeutral,
                &SettingsSaveDataTemplate::colorEmphasis, &SettingsSaveDataTemplate::colorPositive,
                &SettingsSaveDataTemplate::colorNegative, &SettingsSaveDataTemplate::colorCritical,
                &SettingsSaveDataTemplate::colorWarning, &SettingsSaveDataTemplate::colorValuable,
                &SettingsSaveDataTemplate::colorDisabled, &SettingsSaveDataTemplate::radialBehaviour,
                &SettingsSaveDataTemplate::noFailBehaviour, &SettingsSaveDataTemplate::turningDeadzoneX,
                &SettingsSaveDataTemplate::motionSicknessAmount, &SettingsSaveDataTemplate::constrainCursor,
                &SettingsSaveDataTemplate::panicVisuals, &SettingsSaveDataTemplate::notificationDuration,
                &SettingsSaveDataTemplate::textSpeed, &SettingsSaveDataTemplate::tutorials,
                &SettingsSaveDataTemplate::antiAliasing, &SettingsSaveDataTemplate::units,
                &SettingsSaveDataTemplate::clockStyle, &SettingsSaveDataTemplate::shadowQuality,
                &SettingsSaveDataTemplate::reflections, &SettingsSaveDataTemplate::vsync,
                &SettingsSaveDataTemplate::frameRate, &SettingsSaveDataTemplate::bloom,
                &SettingsSaveDataTemplate::renderResolution, &SettingsSaveDataTemplate::controlIconStyle,
                &SettingsSaveDataTemplate::adaptivePerformance, &SettingsSaveDataTemplate::pauseOnFocusLoss,
                &SettingsSaveDataTemplate::masterVolume, &SettingsSaveDataTemplate::musicVolume,
                &SettingsSaveDataTemplate::sfxVolume, &SettingsSaveDataTemplate::uiVolume,
                &SettingsSaveDataTemplate::voiceVolume>();
}

} // namespace murkwell
