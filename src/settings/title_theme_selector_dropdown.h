#pragma once

#include "core/prelude.h"
#include "engine/canvas/dropdown.h"
#include "settings/settings_refreshable.h"

namespace murkwell {

class DropdownSettingInput;
class SettingsUIComponentEventNotifier;

// What the title shows behind its menu: the player's choice, or all there is until there was one.
int ShownTitleTheme();

// Lets the player choose what the title shows. The dropdown input beside it stores the choice.
class TitleThemeSelectorDropdown final : public Component, public ISettingsRefreshable {
public:
    Ref<DropdownSettingInput> dropdownSettingInput;
    Ref<Dropdown> dropdown;
    Ref<SettingsUIComponentEventNotifier> dropdownEventNotifier;

    void ForceRefresh() override { Refresh(); }

    static void Describe(TypeBuilder<TitleThemeSelectorDropdown>& type);

private:
    void OnCreated() override;
    void OnEnabled() override;

    void Refresh();
    Routine RefreshAtEndOfFrame(); // when the input beside it has shown what is stored
    void OnOptionSelected(int index);
    void OnComponentSubmitted();
};

} // namespace murkwell
