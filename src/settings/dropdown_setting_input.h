#pragma once

#include <vector>

#include "engine/canvas/dropdown.h"
#include "engine/localisation/locale.h"
#include "settings/settings_enums.h"
#include "settings/settings_refreshable.h"
#include "settings/settings_row.h"

namespace engine {
class Image;
class Toggle;
} // namespace engine

namespace murkwell {

class UISelectable;

// Chooses one of several values of a setting.
class DropdownSettingInput final : public SettingsRow, public ISettingsRefreshable {
public:
    SettingType settingType = SettingType::NONE;
    int CurrentIndex = 0; // the option shown

    void SetReadonly(bool isReadonly);
    void ForceRefresh() override;
    void RefreshDropdownStrings();

    static void Describe(TypeBuilder<DropdownSettingInput>& type);

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnFrame() override;
    void OnDisabled() override;

    void KeepBackKey(bool isListOpen);
    void RefreshDropdown();
    void OnLocaleChanged(Asset<Locale>) { RefreshDropdownStrings(); }
    void OnValueChanged(int value);
    void OnComponentSelected(Ref<SettingsUIComponentEventNotifier> notifier);
    void OnComponentSubmitted();
    void OnPointerEntered(); // for rows that open under a finger

    Ref<Text> selectedValueTextField;
    Ref<Dropdown> dropdown;
    Ref<SettingsUIComponentEventNotifier> dropdownEventNotifier;
    std::vector<LocalisedString> optionStrings;
    bool populateOptions = true; // else somebody else fills the list
    bool retrieveSelectedIndex = true;
    bool scrollToSelectedItem = true;
    Ref<UISelectable> uiSelectable;
    Ref<Text> textLabel;
    Ref<Image> dropdownArrow;
    Ref<Text> dropdownOptionText;
    Colour readonlyColor{0.5f, 0.5f, 0.5f, 1};
    std::vector<Colour> usualColours; // of its parts, while it is read-only
    bool keepsBackKey = false;
};

// A row of an opened list, whose look others may change.
class DropdownItem final : public Component {
public:
    Ref<Image> background;
    Ref<Image> image;
    Ref<Toggle> toggle;
    Ref<Text> textField;

    static void Describe(TypeBuilder<DropdownItem>& type);
};

} // namespace murkwell
