#include "settings/settings_save_data.h"

#include "engine/reflection/type_builder.h"

namespace murkwell {

void SettingsSaveData::Describe(TypeBuilder<SettingsSaveData>& type) {
    type.Saveable();
    type.Fields<&SettingsSaveData::units>();
}

void SettingsSaveDataTemplate::Describe(TypeBuilder<SettingsSaveDataTemplate>& type) {
    type.Base<DataAsset>();
    type.Fields<&SettingsSaveDataTemplate::units>();
}

} // namespace murkwell
