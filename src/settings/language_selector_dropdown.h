/*
 * Gives the settings a control for the language that is both a component and a refreshable. The
 * reset of all settings finds it by the second role and calls ForceRefresh, while enabling and the
 * player's choice come in through its private handlers.
 */
#pragma once

#include <string>

#include "core/prelude.h"
#include "engine/canvas/dropdown.h"
#include "engine/localisation/locale.h"
#include "engine/text/font.h"
#include "settings/settings_refreshable.h"

namespace murkwell {

class DropdownSettingInput;
class SettingsUIComponentEventNotifier;
class SupportedLocaleData;

// Fills a dropdown with the languages, each by its own name, and changes all texts to the one chosen.
class LanguageSelectorDropdown final : public Component, public ISettingsRefreshable {
public:
    // Called after a reset has made the settings anew; it adds nothing to the control's own
    // Refresh.
    void ForceRefresh() override { Refresh(); }

    static void Describe(TypeBuilder<LanguageSelectorDropdown>& type);

private:
    void OnCreated() override;
    void OnEnabled() override;

    void Refresh();
    std::string GetTitleCaseNativeLanguage(const Locale& locale) const;
    // The index is a place in the list of options.
    Asset<Locale> GetLocaleSelectedByIndex(int index) const;
    void RefreshSelectedValueTextField(int index);
    void OnLanguageOptionSelected(int index);
    void OnComponentSubmitted();

    Ref<DropdownSettingInput> dropdownSettingInput;
    Ref<Dropdown> dropdown;
    Asset<Font> defaultFont;
    Ref<SettingsUIComponentEventNotifier> dropdownEventNotifier;
    Ref<Text> selectedValueTextField;
    Asset<SupportedLocaleData> supportedLocaleData;
};

} // namespace murkwell
