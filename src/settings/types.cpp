#include "settings/types.h"

#include "engine/reflection/type_builder.h"
#include "settings/audio_player.h"
#include "settings/docking_audio.h"
#include "settings/settings_save_data.h"
#include "settings/settings_save_data_template.h"
#include "settings/vibration_data.h"
#include "settings/vibration_manager.h"
#include "settings/volume_2d.h"

namespace murkwell {

void AddSettingsTypes() {
    Types::Add<AudioPlayer>();
    Types::Add<Volume2D>();
    Types::Add<AudioPauseConfig>();
    Types::Add<SettingsSaveData>();
    Types::Add<SettingsSaveDataTemplate>();
    Types::Add<VibrationParams>();
    Types::Add<VibrationData>();
    Types::Add<VibrationManager>();
    Types::Add<DockingAudio>();
}

} // namespace murkwell
