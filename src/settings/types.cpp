/*
 * Registers the settings types with the engine's type registry through a single function. The
 * types shown here each bring a static Describe that names a base class and the fields or
 * properties to expose.
 */
#include "settings/types.h"

#include "engine/reflection/type_builder.h"
#include "settings/adaptive_display_settings_controller.h"
#include "settings/camera_setting_responders.h"
#include "settings/color_dropdown.h"
#include "settings/color_setting_responder.h"
#include "settings/control_entry_ui.h"
#include "settings/control_mapping_container.h"
#include "settings/display_dropdowns.h"
#include "settings/dropdown_setting_input.h"
#include "settings/frame_setting_responders.h"
#include "settings/graphics_setting_responders.h"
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

// The list is in alphabetical order, which makes a missing or doubled type easy to spot. A new
// type needs a line here and its header among the includes, since the template call has to see the
// class.
void AddSettingsTypes() {
    Types::Add<AdaptiveDisplaySettingsController>();
    Types::Add<AdaptivePerformanceSettingResponder>();
    Types::Add<AntiAliasingSettingResponder>();
    Types::Add<BloomSettingResponder>();
    Types::Add<CameraFarClipPlaneSettingResponder>();
    Types::Add<CameraFollowSettingResponder>();
    Types::Add<CameraFreelookSettingResponder>();
    Types::Add<CameraInvertSettingResponder>();
    Types::Add<CameraRecenterSettingResponder>();
    Types::Add<CameraSensitivitySettingResponder>();
    Types::Add<CameraShakeSettingResponder>();
    Types::Add<ColorDropdown>();
    Types::Add<ColorSettingResponder>();
    Types::Add<ControlBindingEntryUI>();
    Types::Add<ControlEntryUI>();
    Types::Add<ControlMappingContainer>();
    Types::Add<DropdownItem>();
    Types::Add<DropdownSettingInput>();
    Types::Add<FrameRateDropdown>();
    Types::Add<FrameRateSettingResponder>();
    Types::Add<HasteVFXSettingResponder>();
    Types::Add<LanguageSelectorDropdown>();
    Types::Add<MonitorDropdown>();
    Types::Add<PauseOnFocusLossSettingResponder>();
    Types::Add<ReflectionSettingResponder>();
    Types::Add<RenderResolutionSettingResponder>();
    Types::Add<ResetAllSettingsButton>();
    Types::Add<ResetControlEntryUI>();
    Types::Add<ResolutionDropdown>();
    Types::Add<ScreenModeDropdown>();
    Types::Add<SettingsButton>();
    Types::Add<SettingsDialog>();
    Types::Add<SettingsDividerVisibility>();
    // Plain data, not a component. SettingsSaveDataTemplate exposes a field of this type, so both
    // are in the list.
    Types::Add<SettingsSaveData>();
    // Derives from DataAsset, whereas the inputs on the settings page derive from Component,
    // SettingsRow or BasicButtonWrapper.
    Types::Add<SettingsSaveDataTemplate>();
    Types::Add<SettingsScrollview>();
    // Separate from SettingsToggleAutoAdaptive below: neither derives from the other, though the
    // adaptive one holds references to two of these.
    Types::Add<SettingsToggle>();
    Types::Add<SettingsToggleAutoAdaptive>();
    Types::Add<SettingsUIComponentEventNotifier>();
    Types::Add<ShadowQualitySettingResponder>();
    // Belongs with SliderSettingInput, which listens to its events and can't tell without it when
    // the player leaves the slider.
    Types::Add<SliderDisabler>();
    Types::Add<SliderSettingInput>();
    Types::Add<SpyglassCameraSensitivitySettingResponder>();
    Types::Add<TitleThemeSelectorDropdown>();
    // Stores the volume, while VolumeSettingResponder passes it to the mixer. The two meet only
    // through the saved settings and the setting event, so neither holds a reference to the other.
    Types::Add<VolumeSettingInput>();
    Types::Add<VolumeSettingResponder>();
    Types::Add<VsyncSettingResponder>();
}

} // namespace murkwell
