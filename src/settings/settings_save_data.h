#pragma once

#include <optional>
#include <string>

#include "core/prelude.h"
#include "settings/settings_enums.h"

namespace engine {
template <class T>
class TypeBuilder;
}

namespace murkwell {

// What the player has set up, for all games. The members and their names are the settings file's format. Resetting
// replaces the record: ask GameManager for it at each use.
class SettingsSaveData final {
public:
    int lastSaveSlot = 0; // chosen last on the title screen
    float cameraSensitivityX = 0;
    float cameraSensitivityY = 0;
    float cameraShakeAmount = 0; // a gain
    int cameraInvertX = 0;       // 1: inverted
    int cameraInvertY = 0;       // 1: inverted
    int cameraFreelook = 0;      // 1: on
    int cameraRecenter = 0;      // 1: the camera goes back to the boat's heading
    int cameraFollow = 0;        // 1: turns in the world's space; else with the boat
    float spyglassCameraSensitivityX = 0;
    float spyglassCameraSensitivityY = 0;
    float cameraViewDistance = 0; // 0: the scene's own
    int colorNeutral = 0;         // the colours are places in the palette
    int colorEmphasis = 0;
    int colorPositive = 0;
    int colorNegative = 0;
    int colorCritical = 0;
    int colorWarning = 0;
    int colorValuable = 0;
    int colorDisabled = 0;
    int radialTriggerMode = 0; // 0: shown while held; else each press toggles it
    int noFailBehaviour = 0;   // 1: no progress is lost while harvesting
    float turningDeadzoneX = 0;
    float motionSicknessAmount = 0; // smooths the camera
    int constrainCursor = 0;        // 1: stays in the window
    int panicVisuals = 0;           // 1: shown
    int notificationDuration = 0;   // a place in the list of durations
    int textSpeed = 0;              // a place in the list of speeds
    int gameMode = 0;               // written by SetGameMode only
    int hasteVFX = 0;               // 1: off
    int heartbeatSFX = 0;           // 1: off
    std::string localeId;           // empty: the device's language
    int tutorials = 0;              // 1: shown
    int antiAliasing = 0;           // 1: on
    int units = 0;                  // 0: metric; else imperial
    int clockStyle = 0;             // 0: 12 hours; 1: 24 hours
    int shadowQuality = 0;          // 0 to 2
    int reflections = 0;            // 1: on
    int vsync = 0;
    int frameRate = 0;        // a place in the list of the display's rates; beyond it, the highest
    int renderResolution = 0; // a place in the list of scales
    int bloom = 0;            // 0: off
    int pauseOnFocusLoss = 0;
    int controlIconStyle = 0;    // 0: of the device in use
    int adaptivePerformance = 0; // 1: on
    float masterVolume = 0;      // the volumes go from 0.001 to 1
    float musicVolume = 0;
    float sfxVolume = 0;
    float uiVolume = 0;
    float voiceVolume = 0;
    std::optional<std::string> controlBindings; // none: the default ones
    int titleTheme = 0;
    bool hasEverTouchedTitleTheme = false; // until then the title chooses its theme

    // Tells of the mode also when it stays the same.
    void SetGameMode(int value);
    GameMode CurrentGameMode() const;

    static void Describe(TypeBuilder<SettingsSaveData>& type);
};

} // namespace murkwell
