#include "settings/setting_responder.h"

#include "core/application_events.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

void SettingResponder::OnCreated() {
    Refresh();
    ApplicationEvents::Instance->OnSaveManagerInitialized.Add(this, &SettingResponder::Refresh);
    ApplicationEvents::Instance->OnSettingChanged.Add(this, &SettingResponder::OnSettingChanged);
}

void SettingResponder::Describe(TypeBuilder<SettingResponder>& type) { type.Base<Component>(); }

} // namespace murkwell
