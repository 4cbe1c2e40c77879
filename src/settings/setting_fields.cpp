#include "settings/setting_fields.h"

#include <algorithm>
#include <array>
#include <utility>

#include "core/game_manager.h"
#include "settings/settings_save_data.h"

namespace murkwell {
namespace {

using enum SettingType;
using Record = SettingsSaveData;

constexpr std::array choices = std::to_array<std::pair<SettingType, ChoiceField>>({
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
    {NO_FAIL_BEHAVIOUR, &Record::noFailBehaviour},
    {CONSTRAIN_CURSOR, &Record::constrainCursor},
    {PANIC_VISUALS, &Record::panicVisuals},
    {NOTIFICATION_DURATION, &Record::notificationDuration},
    {TEXT_SPEED, &Record::textSpeed},
    {HASTE_VFX, &Record::hasteVFX},
    {GAME_MODE, &Record::gameMode},
    {TUTORIALS, &Record::tutorials},
    {UNITS, &Record::units},
    {CLOCK_STYLE, &Record::clockStyle},
    {ANTI_ALIASING, &Record::antiAliasing},
    {SHADOW_QUALITY, &Record::shadowQuality},
    {REFLECTIONS, &Record::reflections},
    {PAUSE_ON_FOCUS_LOSS, &Record::pauseOnFocusLoss},
    {VSYNC, &Record::vsync},
    {CONTROL_ICON_STYLE, &Record::controlIconStyle},
    {TITLE_THEME, &Record::titleTheme},
    {HEARTBEAT_SFX, &Record::heartbeatSFX},
    {FRAME_RATE, &Record::frameRate},
    {RENDER_RESOLUTION, &Record::renderResolution},
    {ADAPTIVE_PERFORMANCE, &Record::adaptivePerformance},
});

constexpr std::array amounts = std::to_array<std::pair<SettingType, AmountField>>({
    {CAMERA_SENSITIVITY_X, &Record::cameraSensitivityX},
    {CAMERA_SENSITIVITY_Y, &Record::cameraSensitivityY},
    {CAMERA_SHAKE_AMOUNT, &Record::cameraShakeAmount},
    {SPYGLASS_CAMERA_SENSITIVITY_X, &Record::spyglassCameraSensitivityX},
    {SPYGLASS_CAMERA_SENSITIVITY_Y, &Record::spyglassCameraSensitivityY},
    {TURNING_DEADZONE_X, &Record::turningDeadzoneX},
    {MOTION_SICKNESS_AMOUNT, &Record::motionSicknessAmount},
});

template <class Table>
auto FieldIn(const Table& table, SettingType setting) {
    const auto found = std::ranges::find(table, setting, &Table::value_type::first);
    return found == table.end() ? nullptr : found->second;
}

} // namespace

ChoiceField ChoiceFieldOf(SettingType setting) { return FieldIn(choices, setting); }
AmountField AmountFieldOf(SettingType setting) { return FieldIn(amounts, setting); }

bool IsColour(SettingType setting) { return setting >= COLOR_NEUTRAL && setting <= COLOR_DISABLED; }

void StoreChoice(SettingType setting, int choice) {
    const auto settings = GameManager::Instance->SettingsSaveData();
    if (setting == GAME_MODE) return settings->SetGameMode(choice);
    if (setting == TITLE_THEME) settings->hasEverTouchedTitleTheme = true;
    if (const ChoiceField field = ChoiceFieldOf(setting)) (*settings).*field = choice;
}

} // namespace murkwell
