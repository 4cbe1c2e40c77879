/*
 * Hands out starting settings as a fresh copy of the asset's values, with the locale filled in
 * from GetDefaultLanguage.
 */
#include "settings/settings_save_data_template.h"

#include "core/custom_debug.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

// The copy lets a caller change the result without touching the asset. Whatever localeId the asset
// holds is overwritten in it.
Shared<SettingsSaveData> SettingsSaveDataTemplate::GetData() const {
    const auto data = MakeShared<SettingsSaveData>(settings);
    data->localeId = GetDefaultLanguage();
    CustomDebug::Log("Got default defaultLocale: " + data->localeId);
    return data;
}

std::string SettingsSaveDataTemplate::GetDefaultLanguage() {
    CustomDebug::Log("Getting default language");
    return "";
}

void SettingsSaveDataTemplate::Describe(TypeBuilder<SettingsSaveDataTemplate>& type) {
    type.Base<DataAsset>();
    type.Field<&SettingsSaveDataTemplate::settings>("settings");
}

} // namespace murkwell
