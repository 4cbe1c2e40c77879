#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/objects/component.h"
#include "settings/settings_enums.h"

namespace murkwell {

class DropdownSettingInput;

// Greys out what adaptive performance decides while it is on; and the choice beside it where the device has no such
// service.
class AdaptiveDisplaySettingsController final : public Component {
public:
    static void Describe(TypeBuilder<AdaptiveDisplaySettingsController>& type);

private:
    void OnEnabled() override;
    void OnSettingsChanged(SettingType type);
    void RefreshAdaptiveControlSettings();

    std::vector<Ref<DropdownSettingInput>> adaptiveControlSettings;
};

} // namespace murkwell
