#include "settings/setting_fields.h"

#include <algorithm>
#include <iterator>

#include "core/game_manager.h"
#include "settings/settings_save_data.h"

namespace murkwell {
namespace {

using enum SettingType;
using Record = SettingsSaveData;

// A setting that is one of several options, which stand in the record by their places.
struct Choice {
    SettingType setting;
    ChoiceField field;
    ToggleKind toggle = ToggleKind::NONE;
};

constexpr Choice choices[] = {
    {CAMERA_FREELOOK, &Record::cameraFreelook},
    {CAMERA_RECENTER, &Record::cameraRecenter},
    {CAMERA_INVERT_X, &Record::cameraInvertX},
    {CAMERA_INVERT_Y, &Record::cameraInvertY},
    {CAMERA_FOLLOW_MODE, &Record::cameraFollow},
    {COLOR_NEUTRAL, &Record::colorNeutral},
    {COLOR_EMPHASIS, &Record::colorEmphasis},
    {COLOR_POSITIVE, &Record::colorPositive},
    {COLOR_NEGATIVE, &Record::colorNegative},
    {COLOR_CRITICAL, &Record::colorCritical},
    {COLOR_WARNING, &Record::colorWarning},
    {COLOR_VALUABLE, &Record::colorValuable},
    {COLOR_DISABLED, &Record::colorDisabled},
    {RADIAL_TRIGGER_MODE, &Record::radialTriggerMode},
    {NO_FAIL_BEHAVIOUR, &Record::noFailBehaviour, ToggleKind::ON},
    {CONSTRAIN_CURSOR, &Record::constrainCursor},
    {PANIC_VISUALS, &Record::panicVisuals, ToggleKind::ON},
    {NOTIFICATION_DURATION, &Record::notificationDuration},
    {TEXT_SPEED, &Record::textSpeed},
    {HASTE_VFX, &Record::hasteVFX, ToggleKind::OFF},
    {GAME_MODE, &Record::gameMode},
    {TUTORIALS, &Record::tutorials, ToggleKind::ON},
    {UNITS, &Record::units},
    {CLOCK_STYLE, &Record::clockStyle},
    {ANTI_ALIASING, &Record::antiAliasing, ToggleKind::ON},
    {SHADOW_QUALITY, &Record::shadowQuality},
    {REFLECTIONS, &Record::reflections, ToggleKind::ON},
    {PAUSE_ON_FOCUS_LOSS, &Record::pauseOnFocusLoss, ToggleKind::ON},
    {VSYNC, &Record::vsync},
    {CONTROL_ICON_STYLE, &Record::controlIconStyle},
    {TITLE_THEME, &Record::titleTheme},
    {HEARTBEAT_SFX, &Record::heartbeatSFX, ToggleKind::OFF},
    {FRAME_RATE, &Record::frameRate},
    {RENDER_RESOLUTION, &Record::renderResolution},
    {BLOOM, &Record::bloom},
    {ADAPTIVE_PERFORMANCE, &Record::adaptivePerformance, ToggleKind::ON},
};

struct Amount {
    SettingType setting;
    AmountField field;
};

constexpr Amount amounts[] = {
    {CAMERA_SENSITIVITY_X, &Record::cameraSensitivityX},
    {CAMERA_SENSITIVITY_Y, &Record::cameraSensitivityY},
    {CAMERA_SHAKE_AMOUNT, &Record::cameraShakeAmount},
    {SPYGLASS_CAMERA_SENSITIVITY_X, &Record::spyglassCameraSensitivityX},
    {SPYGLASS_CAMERA_SENSITIVITY_Y, &Record::spyglassCameraSensitivityY},
    {TURNING_DEADZONE_X, &Record::turningDeadzoneX},
    {MOTION_SICKNESS_AMOUNT, &Record::motionSicknessAmount},
};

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

AmountField AmountFieldOf(SettingType setting) {
    const Amount* amount = RowOf(amounts, setting);
    return amount ? amount->field : nullptr;
}

ToggleKind ToggleKindOf(SettingType setting) {
    const Choice* choice = RowOf(choices, setting);
    return choice ? choice->toggle : ToggleKind::NONE;
}

std::vector<SettingType> SettingsWithToggle() {
    std::vector<SettingType> settings;
    for (const Choice& choice : choices) {
        if (choice.toggle != ToggleKind::NONE) settings.push_back(choice.setting);
    }
    return settings;
}

bool IsColour(SettingType setting) { return setting >= COLOR_NEUTRAL && setting <= COLOR_DISABLED; }

void StoreChoice(SettingType setting, int choice) {
    const auto settings = Game().SettingsSaveData();
    if (setting == GAME_MODE) return settings->SetGameMode(choice);
    if (setting == TITLE_THEME) settings->hasEverTouchedTitleTheme = true;
    if (const ChoiceField field = ChoiceFieldOf(setting)) (*settings).*field = choice;
}

} // namespace murkwell
