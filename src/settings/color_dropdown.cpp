/*
 * Offers the configured palette as a dropdown in which the rows differ by colour and not by text.
 * Enabling fills the options and shows the saved choice; when the notifier reports a submit, the
 * rows are coloured and linked into a grid for navigation. The closed label takes its colour from
 * the colour type, and is coloured again when the setting changes.
 */
#include "settings/color_dropdown.h"

#include "core/application_events.h"
#include "core/game_config_data.h"
#include "core/managers.h"
#include "engine/canvas/image.h"
#include "engine/canvas/toggle.h"
#include "engine/localisation/localisation.h"
#include "engine/reflection/type_builder.h"
#include "engine/text/text.h"
#include "settings/dropdown_setting_input.h"
#include "settings/setting_fields.h"
#include "settings/settings_save_data.h"
#include "texts/language_manager.h"

namespace murkwell {

void ColorDropdown::OnEnabled() {
    Listen(ApplicationEvents::Instance->OnLocaleChanged, &ColorDropdown::OnLocaleChanged);
    Listen(ApplicationEvents::Instance->OnSettingChanged, &ColorDropdown::OnSettingChanged);
    Listen(dropdownEventNotifier->OnComponentSubmitted, &ColorDropdown::OnComponentSubmitted);
    RefreshDropdown();
}

void ColorDropdown::RefreshDropdown() {
    const std::size_t colours = Config().colors.size();
    // One option for each palette entry, all with the same text, so that an option's index is also
    // its index in the palette.
    dropdown->SetOptions(std::vector(colours, Localisation::GetText(labelLocalizedString)));
    const SettingType setting = dropdownSettingInput->settingType;
    int index = 0;
    // For a setting that is not a colour the index stays 0 and the colour type keeps its value.
    if (IsColour(setting)) {
        colorType = LanguageManager::GetColorTypeEnumFromSettingType(setting);
        index = Settings().*ChoiceFieldOf(setting);
    }
    dropdownSettingInput->CurrentIndex = index;
    // Set without notice, so that showing the saved choice is not taken for a new one.
    dropdown->SetValueWithoutNotice(index);
    RefreshLabelsColor();
}

void ColorDropdown::RefreshLabelsColor() { textField->SetColour(ColourOf(colorType)); }

void ColorDropdown::OnSettingChanged(SettingType settingType) {
    if (settingType == dropdownSettingInput->settingType) RefreshLabelsColor();
}

void ColorDropdown::OnComponentSubmitted() {
    const auto& palette = Config().colors;
    auto rows = object->GetAllInChildren<DropdownItem>();
    // A list that was closed in this frame is still there, before the new one.
    if (rows.size() > palette.size())
        rows.erase(rows.begin(), rows.end() - static_cast<std::ptrdiff_t>(palette.size()));
    // The rows are matched to the palette by position. With 8 colours and 16 rows found, the last
    // 8 are left, and row 0 is again colour 0.
    const int count = static_cast<int>(rows.size());
    for (int index = 0; index < count; ++index) {
        rows[index]->background->SetColour(palette.at(index));
        SelectionLinks& way = rows[index]->toggle->navigation;
        // The next row of the grid is one column count further on. With 4 columns and 10 rows, row
        // 5 leads down to 9 and up to 1, while row 7 keeps its old link downwards, as there is no
        // row 11.
        if (index + columns < count) way.down = rows[index + columns]->toggle;
        if (index >= columns) way.up = rows[index - columns]->toggle;
    }
}

void ColorDropdown::Describe(TypeBuilder<ColorDropdown>& type) {
    type.Base<Component>();
    type.Fields<&ColorDropdown::dropdownSettingInput, &ColorDropdown::textField, &ColorDropdown::dropdown,
                &ColorDropdown::dropdownEventNotifier, &ColorDropdown::labelLocalizedString, &ColorDropdown::columns,
                &ColorDropdown::colorType>();
}

} // namespace murkwell
