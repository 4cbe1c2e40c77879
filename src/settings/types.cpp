#include "settings/types.h"

#include "engine/reflection/type_builder.h"
#include "settings/audio_player.h"
#include "settings/boat_audio.h"
#include "settings/camera_setting_responders.h"
#include "settings/color_dropdown.h"
#include "settings/color_setting_responder.h"
#include "settings/dock_audio.h"
#include "settings/docking_audio.h"
#include "settings/dropdown_setting_input.h"
#include "settings/game_mode_responder.h"
#include "settings/language_selector_dropdown.h"
#include "settings/pause_on_focus_loss_setting_responder.h"
#include "settings/settings_buttons.h"
#include "settings/settings_dialog.h"
#include "settings/settings_divider_visibility.h"
#include "settings/settings_row.h"
#include "settings/settings_save_data.h"
#include "settings/settings_save_data_template.h"
#include "settings/settings_scrollview.h"
#include "settings/settings_toggle.h"
#include "settings/settings_toggle_auto_adaptive.h"
#include "settings/slider_setting_input.h"
#include "settings/stinger_audio.h"
#include "settings/time_of_day_audio.h"
#include "settings/vibration_data.h"
#include "settings/vibration_manager.h"
#include "settings/volume_2d.h"
#include "settings/volume_setting_input.h"

namespace murkwell {

void AddSettingsTypes() {
    Types::Add<AudioPauseConfig>();
    Types::Add<AudioPlayer>();
    Types::Add<CameraFollowSettingResponder>();
    Types::Add<CameraFreelookSettingResponder>();
    Types::Add<CameraInvertSettingResponder>();
    Types::Add<CameraRecenterSettingResponder>();
    Types::Add<CameraSensitivitySettingResponder>();
    Types::Add<CameraShakeSettingResponder>();
    Types::Add<ColorDropdown>();
    Types::Add<ColorSettingResponder>();
    Types::Add<DockAudio>();
    Types::Add<PlayerEngineAudio>();
    Types::Add<BoatWakeAudio>();
    Types::Add<HeavyWavesAudio>();
    Types::Add<DockingAudio>();
    Types::Add<DropdownItem>();
    Types::Add<DropdownSettingInput>();
    Types::Add<GameModeResponder>();
    Types::Add<LanguageSelectorDropdown>();
    Types::Add<PauseOnFocusLossSettingResponder>();
    Types::Add<ResetAllSettingsButton>();
    Types::Add<SettingsButton>();
    Types::Add<SettingsDialog>();
    Types::Add<SettingsDividerVisibility>();
    Types::Add<SettingsSaveData>();
    Types::Add<SettingsSaveDataTemplate>();
    Types::Add<SettingsScrollview>();
    Types::Add<SettingsToggle>();
    Types::Add<SettingsToggleAutoAdaptive>();
    Types::Add<SettingsUIComponentEventNotifier>();
    Types::Add<SliderDisabler>();
    Types::Add<SliderSettingInput>();
    Types::Add<SpyglassCameraSensitivitySettingResponder>();
    Types::Add<StingerAudio>();
    Types::Add<TimeOfDayAudioBlender>();
    Types::Add<TimeOfDayAudioSourceFader>();
    Types::Add<VibrationData>();
    Types::Add<VibrationManager>();
    Types::Add<VibrationParams>();
    Types::Add<Volume2D>();
    Types::Add<VolumeSettingInput>();
    Types::Add<VolumeSettingResponder>();
}

} // namespace murkwell
