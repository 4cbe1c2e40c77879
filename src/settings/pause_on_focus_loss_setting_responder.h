#pragma once

#include "settings/setting_responder.h"

namespace murkwell {

// The game never goes on in the background, whatever the setting says.
class PauseOnFocusLossSettingResponder final : public SettingResponder {
public:
    void OnSettingChanged(SettingType settingType) override;
    void Refresh() override;

    static void Describe(TypeBuilder<PauseOnFocusLossSettingResponder>& type);
};

} // namespace murkwell
