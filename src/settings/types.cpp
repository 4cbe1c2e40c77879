#include "settings/types.h"

#include "engine/reflection/type_builder.h"
#include "settings/camera_setting_responders.h"
#include "settings/color_dropdown.h"
#include "settings/color_setting_responder.h"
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
#include "settings/title_theme_selector_dropdown.h"
#include "settings/volume_setting_input.h"

namespace murkwell {

void AddSettingsTypes() {
    Types::Add<CameraFollowSettingResponder>();
    Types::Add<CameraFreelookSettingResponder>();
    Types::Add<CameraInvertSettingResponder>();
    Types::Add<CameraRecenterSettingResponder>();
    Types::Add<CameraSensitivitySettingResponder>();
    Types::Add<CameraShakeSettingResponder>();
    Types::Add<ColorDropdown>();
    Types::Add<ColorSettingResponder>();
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
    Types::Add<TitleThemeSelectorDropdown>();
    Types::Add<VolumeSettingInput>();
    Types::Add<VolumeSettingResponder>();
}

} // namespace murkwell
