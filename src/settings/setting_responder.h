#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"
#include "engine/objects/shared.h"
#include "settings/settings_enums.h"

namespace murkwell {

class SettingsSaveData;

// Applies settings to the game: when it is created, when the settings have been read, and when one of them changes.
class SettingResponder : public Component {
public:
    virtual void OnSettingChanged(SettingType settingType) = 0; // refreshes when the setting is one of its own
    virtual void Refresh() = 0;

    // None before they have been read.
    static Shared<SettingsSaveData> SettingsIfRead();

    static void Describe(TypeBuilder<SettingResponder>& type);

protected:
    void OnCreated() override;
};

} // namespace murkwell
