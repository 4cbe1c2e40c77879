#include "settings/settings_save_data_template.h"

#include "engine/reflection/type_builder.h"

namespace murkwell {

void SettingsSaveDataTemplate::Describe(TypeBuilder<SettingsSaveDataTemplate>& type) {
    type.Base<DataAsset>();
    type.Field<&SettingsSaveDataTemplate::settings>("settings");
}

} // namespace murkwell
