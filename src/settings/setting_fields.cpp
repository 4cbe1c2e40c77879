/*
 * Links each editable setting to its member of the settings record through two constant tables,
 * one for whole-number options and one for fractional amounts. The lookups search these tables and
 * give a null member or ToggleKind::NONE for a setting without a row. StoreChoice writes through
 * the same table, so a new option needs a row here before a control can store it.
 */
#include "settings/setting_fields.h"

#include <algorithm>
#include <iterator>

#include "core/game_manager.h"
#include "settings/settings_save_data.h"

namespace murkwell {
namespace {

using enum SettingType;
using Saved = SettingsSaveData;

// A setting that is one of several options, which stand in the record by their places.
struct Choice {
    SettingType setting;
    ChoiceField field;
    // Rows that leave this out, such as VSYNC, can't be edited by a toggle.
    ToggleKind toggle = ToggleKind::NONE;
};

// The kind tells how to read a 1: for TUTORIALS (ON) it means shown, for HASTE_VFX (OFF) it means
// that the effect is off.
constexpr Choice choices[] = {
    {CAMERA_FREELOOK, &Saved::cameraFreelook},
    {CAMERA_RECENTER, &Saved::cameraRecenter},
    {CAMERA_INVERT_X, &Saved::cameraInvertX},
    {CAMERA_INVERT_Y, &Saved::cameraInvertY},
    {CAMERA_FOLLOW_MODE, &Saved::cameraFollow},
    {COLOR_NEUTRAL, &Saved::colorNeutral},
    {COLOR_EMPHASIS, &Saved::colorEmphasis},
    {COLOR_POSITIVE, &Saved::colorPositive},
    {COLOR_NEGATIVE, &Saved::colorNegative},
    {COLOR_CRITICAL, &Saved::colorCritical},
    {COLOR_WARNING, &Saved::colorWarning},
    {COLOR_VALUABLE, &Saved::colorValuable},
    {COLOR_DISABLED, &Saved::colorDisabled},
    {RADIAL_TRIGGER_MODE, &Saved::radialTriggerMode},
    {NO_FAIL_BEHAVIOUR, &Saved::noFailBehaviour, ToggleKind::ON},
    {CONSTRAIN_CURSOR, &Saved::constrainCursor},
    {PANIC_VISUALS, &Saved::panicVisuals, ToggleKind::ON},
    {NOTIFICATION_DURATION, &Saved::notificationDuration},
    {TEXT_SPEED, &Saved::textSpeed},
    {HASTE_VFX, &Saved::hasteVFX, ToggleKind::OFF},
    {GAME_MODE, &Saved::gameMode},
    {TUTORIALS, &Saved::tutorials, ToggleKind::ON},
    {UNITS, &Saved::units},
    {CLOCK_STYLE, &Saved::clockStyle},
    {ANTI_ALIASING, &Saved::antiAliasing, ToggleKind::ON},
    {SHADOW_QUALITY, &Saved::shadowQuality},
    {REFLECTIONS, &Saved::reflections, ToggleKind::ON},
    {PAUSE_ON_FOCUS_LOSS, &Saved::pauseOnFocusLoss, ToggleKind::ON},
    {VSYNC, &Saved::vsync},
    {CONTROL_ICON_STYLE, &Saved::controlIconStyle},
    {TITLE_THEME, &Saved::titleTheme},
    {HEARTBEAT_SFX, &Saved::heartbeatSFX, ToggleKind::OFF},
    {FRAME_RATE, &Saved::frameRate},
    {RENDER_RESOLUTION, &Saved::renderResolution},
    {BLOOM, &Saved::bloom},
    {ADAPTIVE_PERFORMANCE, &Saved::adaptivePerformance, ToggleKind::ON},
};

struct Amount {
    SettingType setting;
    AmountField field;
};

constexpr Amount amounts[] = {
    {CAMERA_SENSITIVITY_X, &Saved::cameraSensitivityX},
    {CAMERA_SENSITIVITY_Y, &Saved::cameraSensitivityY},
    {CAMERA_SHAKE_AMOUNT, &Saved::cameraShakeAmount},
    {SPYGLASS_CAMERA_SENSITIVITY_X, &Saved::spyglassCameraSensitivityX},
    {SPYGLASS_CAMERA_SENSITIVITY_Y, &Saved::spyglassCameraSensitivityY},
    {TURNING_DEADZONE_X, &Saved::turningDeadzoneX},
    {MOTION_SICKNESS_AMOUNT, &Saved::motionSicknessAmount},
};

// Serves both tables, as their rows each have a member named setting. The result points into the
// constant table, so it stays valid; it is null when no row matches, and the first row wins if a
// setting is there twice.
template <class Row, std::size_t count>
const Row* RowOf(const Row (&table)[count], SettingType setting) {
    const Row* found = std::ranges::find(table, setting, &Row::setting);
    return found == std::end(table) ? nullptr : found;
}

} // namespace

ChoiceField ChoiceFieldOf(SettingType setting) {
    const Choice* choice = RowOf(choices, setting);
    return choice ? choice->field : nullptr;
}

// A setting from the other table gives null here: TEXT_SPEED has a choice field but no amount
// field.
AmountField AmountFieldOf(SettingType setting) {
    const Amount* amount = RowOf(amounts, setting);
    return amount ? amount->field : nullptr;
}

ToggleKind ToggleKindOf(SettingType setting) {
    const Choice* choice = RowOf(choices, setting);
    return choice ? choice->toggle : ToggleKind::NONE;
}

// The settings come in the order of the table.
std::vector<SettingType> SettingsWithToggle() {
    std::vector<SettingType> settings;
    for (const Choice& choice : choices) {
        if (choice.toggle != ToggleKind::NONE) settings.push_back(choice.setting);
    }
    return settings;
}

// Rests on the order of SettingType: the colours must stand together there, from COLOR_NEUTRAL to
// COLOR_DISABLED. Another setting put between them would count as a colour.
bool IsColour(SettingType setting) { return setting >= COLOR_NEUTRAL && setting <= COLOR_DISABLED; }

void StoreChoice(SettingType setting, int choice) {
    const auto settings = Game().SettingsSaveData();
    // Goes through SetGameMode so that listeners hear of the mode, and returns because that has
    // already written the member.
    if (setting == GAME_MODE) return settings->SetGameMode(choice);
    // No return here: the theme itself is still to be stored by the next line.
    if (setting == TITLE_THEME) settings->hasEverTouchedTitleTheme = true;
    // A setting without a choice field, such as CAMERA_SHAKE_AMOUNT, is left as it is.
    if (const ChoiceField field = ChoiceFieldOf(setting)) (*settings).*field = choice;
}

} // namespace murkwell
