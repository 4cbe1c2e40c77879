/*
 * Runs a responder's Refresh once at creation, then subscribes it to the events that call for
 * another.
 */
#include "settings/setting_responder.h"

#include "core/application_events.h"
#include "core/game_manager.h"
#include "engine/reflection/type_builder.h"
#include "settings/settings_save_data.h"

namespace murkwell {

void SettingResponder::OnCreated() {
    // The settings may not be read yet, so an override must cope with SettingsIfRead giving null.
    Refresh();
    ApplicationEvents::Instance->OnSaveManagerInitialized.Add(this, &SettingResponder::Refresh);
    ApplicationEvents::Instance->OnSettingChanged.Add(this, &SettingResponder::OnSettingChanged);
}

Shared<SettingsSaveData> SettingResponder::SettingsIfRead() {
    return GameManager::Instance ? Game().SettingsSaveData() : nullptr;
}

void SettingResponder::Describe(TypeBuilder<SettingResponder>& type) { type.Base<Component>(); }

} // namespace murkwell
