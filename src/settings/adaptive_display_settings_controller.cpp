/*
 * Keeps a group of setting inputs readonly while adaptive performance is on. The state is worked
 * out afresh on enabling and whenever that one setting changes, so both paths end in the same
 * refresh.
 */
#include "settings/adaptive_display_settings_controller.h"

#include "core/application_events.h"
#include "core/managers.h"
#include "engine/reflection/type_builder.h"
#include "engine/services/adaptive_performance.h"
#include "settings/dropdown_setting_input.h"
#include "settings/settings_save_data.h"

namespace murkwell {

void AdaptiveDisplaySettingsController::OnEnabled() {
    Listen(ApplicationEvents::Instance->OnSettingChanged, &AdaptiveDisplaySettingsController::OnSettingsChanged);
    RefreshAdaptiveControlSettings();
}

void AdaptiveDisplaySettingsController::OnSettingsChanged(SettingType type) {
    if (type == SettingType::ADAPTIVE_PERFORMANCE) RefreshAdaptiveControlSettings();
}

void AdaptiveDisplaySettingsController::RefreshAdaptiveControlSettings() {
    const bool hasService = AdaptivePerformance::Instance();
    if (!hasService) object->Get<DropdownSettingInput>()->SetReadonly(true);
    // The setting counts only with the service present: a saved 1 on a device without it leaves
    // the group open.
    const bool isOn = hasService && Settings().adaptivePerformance == 1;
    for (const auto& input : adaptiveControlSettings) {
        // Passing false opens the inputs again once the setting is off. Empty entries are skipped.
        if (input) input->SetReadonly(isOn);
    }
}

void AdaptiveDisplaySettingsController::Describe(TypeBuilder<AdaptiveDisplaySettingsController>& type) {
    type.Base<Component>();
    type.Fields<&AdaptiveDisplaySettingsController::adaptiveControlSettings>();
}

} // namespace murkwell
