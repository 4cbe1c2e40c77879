#pragma once

#include "core/prelude.h"
#include "engine/canvas/dropdown.h"
#include "engine/localisation/locale.h"
#include "engine/localisation/localised_string.h"
#include "settings/settings_enums.h"
#include "settings/settings_refreshable.h"
#include "ui/ui_enums.h"

namespace murkwell {

class DropdownSettingInput;
class SettingsUIComponentEventNotifier;

// Fills a dropdown with the colours of the palette, to choose one for a role. The dropdown input beside it stores the
// choice.
class ColorDropdown final : public Component, public ISettingsRefreshable {
public:
    void ForceRefresh() override { RefreshDropdown(); }

    static void Describe(TypeBuilder<ColorDropdown>& type);

private:
    void OnEnabled() override;

    void OnLocaleChanged(Asset<Locale>) { RefreshDropdown(); }
    void OnSettingChanged(SettingType settingType);
    void OnComponentSubmitted();
    void RefreshDropdown();
    void RefreshLabelsColor();

    Ref<DropdownSettingInput> dropdownSettingInput;
    Ref<Text> textField;
    Ref<Dropdown> dropdown;
    Ref<SettingsUIComponentEventNotifier> dropdownEventNotifier;
    LocalisedString labelLocalizedString; // of every option
    int columns = 1;                      // of the opened list
    MurkwellColorTypeEnum colorType = MurkwellColorTypeEnum::NEUTRAL;
};

} // namespace murkwell
