#pragma once

#include <vector>

#include "settings/settings_enums.h"

namespace murkwell {

class SettingsSaveData;

// The members of the settings record that controls edit; nullptr for other settings.
using ChoiceField = int SettingsSaveData::*;
using AmountField = float SettingsSaveData::*;
ChoiceField ChoiceFieldOf(SettingType setting);
AmountField AmountFieldOf(SettingType setting);

// What 1 in the record says about a setting that a toggle can edit.
enum class ToggleKind {
    NONE, // it is chosen from a list only
    ON,
    OFF,
};
ToggleKind ToggleKindOf(SettingType setting);
std::vector<SettingType> SettingsWithToggle();

bool IsColour(SettingType setting); // a place in the palette, for a role

// Also does what comes with the choice of a game mode or a title theme.
void StoreChoice(SettingType setting, int choice);

} // namespace murkwell
