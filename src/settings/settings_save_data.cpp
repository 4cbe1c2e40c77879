/*
 * Describes the settings record for saving and guards its game mode. StoreChoice writes a new mode
 * through SetGameMode, which also announces it, while CurrentGameMode turns the stored number into
 * a mode that the game can rely on. The other members are plain data without such steps.
 */
#include "settings/settings_save_data.h"

#include "core/application_events.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

void SettingsSaveData::SetGameMode(int value) {
    // Stored before the event is raised, so that a listener that reads the record finds the new
    // mode.
    gameMode = value;
    ApplicationEvents::Instance->TriggerGameModeChanged(value);
}

GameMode SettingsSaveData::CurrentGameMode() const {
    const auto mode = static_cast<GameMode>(gameMode);
    // The number comes from a file and may match no mode. Whatever is neither PASSIVE nor
    // NIGHTMARE reads as NORMAL, but the stored number stays as it is.
    return mode == GameMode::PASSIVE || mode == GameMode::NIGHTMARE ? mode : GameMode::NORMAL;
}

// Each data member of the record is listed here. A new one must be added too, as the type builder
// is told of members only through this list; renaming one changes the file's format.
void SettingsSaveData::Describe(TypeBuilder<SettingsSaveData>& type) {
    type.Saveable();
    type.Fields<
        &SettingsSaveData::lastSaveSlot, &SettingsSaveData::cameraSensitivityX, &SettingsSaveData::cameraSensitivityY,
        &SettingsSaveData::cameraShakeAmount, &SettingsSaveData::cameraInvertX, &SettingsSaveData::cameraInvertY,
        &SettingsSaveData::cameraFreelook, &SettingsSaveData::cameraRecenter, &SettingsSaveData::cameraFollow,
        &SettingsSaveData::spyglassCameraSensitivityX, &SettingsSaveData::spyglassCameraSensitivityY,
        &SettingsSaveData::cameraViewDistance, &SettingsSaveData::colorNeutral, &SettingsSaveData::colorEmphasis,
        &SettingsSaveData::colorPositive, &SettingsSaveData::colorNegative, &SettingsSaveData::colorCritical,
        &SettingsSaveData::colorWarning, &SettingsSaveData::colorValuable, &SettingsSaveData::colorDisabled,
        &SettingsSaveData::radialTriggerMode, &SettingsSaveData::noFailBehaviour, &SettingsSaveData::turningDeadzoneX,
        &SettingsSaveData::motionSicknessAmount, &SettingsSaveData::constrainCursor, &SettingsSaveData::panicVisuals,
        &SettingsSaveData::notificationDuration, &SettingsSaveData::textSpeed, &SettingsSaveData::gameMode,
        &SettingsSaveData::hasteVFX, &SettingsSaveData::heartbeatSFX, &SettingsSaveData::localeId,
        &SettingsSaveData::tutorials, &SettingsSaveData::antiAliasing, &SettingsSaveData::units,
        &SettingsSaveData::clockStyle, &SettingsSaveData::shadowQuality, &SettingsSaveData::reflections,
        &SettingsSaveData::vsync, &SettingsSaveData::frameRate, &SettingsSaveData::renderResolution,
        &SettingsSaveData::bloom, &SettingsSaveData::pauseOnFocusLoss, &SettingsSaveData::controlIconStyle,
        &SettingsSaveData::adaptivePerformance, &SettingsSaveData::masterVolume, &SettingsSaveData::musicVolume,
        &SettingsSaveData::sfxVolume, &SettingsSaveData::uiVolume, &SettingsSaveData::voiceVolume,
        &SettingsSaveData::controlBindings, &SettingsSaveData::titleTheme,
        &SettingsSaveData::hasEverTouchedTitleTheme>();
}

} // namespace murkwell
