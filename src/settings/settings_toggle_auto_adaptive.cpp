/*
 * Switches adaptive performance and locks the graphics inputs that it takes over. Toggling and
 * refreshing meet in OnValueChanged, which sets the sprite, locks or unlocks the other inputs,
 * then stores and announces the setting. Leaving the page lifts the locks but not the setting, and
 * the next OnEnabled puts them back from the stored value.
 */
#include "settings/settings_toggle_auto_adaptive.h"

#include "core/application_events.h"
#include "core/custom_debug.h"
#include "core/managers.h"
#include "engine/canvas/image.h"
#include "engine/reflection/type_builder.h"
#include "settings/dropdown_setting_input.h"
#include "settings/setting_fields.h"
#include "settings/settings_save_data.h"
#include "settings/settings_toggle.h"

namespace murkwell {

void SettingsToggleAutoAdaptive::OnCreated() {
    BasicButtonWrapper::OnCreated();
    // Reacts to the press itself, whereas SettingsToggle hooks its Toggle to the submit action.
    OnPointerDownAction.Add(this, &SettingsToggleAutoAdaptive::Toggle);
}

void SettingsToggleAutoAdaptive::OnEnabled() {
    BasicButtonWrapper::OnEnabled();
    RefreshToggle();
}

// The setting stays when its page is left.
void SettingsToggleAutoAdaptive::OnDisabled() {
    BasicButtonWrapper::OnDisabled();
    // Calls SetOthersReadonly directly because going through SetToggleState(false) would also
    // store adaptive performance as off.
    SetOthersReadonly(false);
}

void SettingsToggleAutoAdaptive::RefreshToggle() {
    if (!retrieveStoredValue) return;
    // A stored 1 gives on, so the other inputs are locked again as soon as the page opens. With
    // retrieveStoredValue false this step is left out.
    IsEnabled = Settings().adaptivePerformance > 0;
    OnValueChanged();
}

void SettingsToggleAutoAdaptive::SetToggleState(bool value) {
    IsEnabled = value;
    OnValueChanged();
}

void SettingsToggleAutoAdaptive::OnValueChanged() {
    image->SetSprite(IsEnabled ? enabledSprite : disabledSprite);
    // The other inputs change before this setting is announced. Locking a SettingsToggle turns it
    // on, and it stores and announces its own setting on the way.
    SetOthersReadonly(IsEnabled);
    CustomDebug::EditorLog("[SettingsToggleAutoAdaptive:" + object->name + "] OnValueChanged(" +
                           (IsEnabled ? "1" : "0") + ") [" + NameOf(SettingType) + "]");
    StoreChoice(SettingType, IsEnabled);
    ApplicationEvents::Instance->TriggerSettingChanged(SettingType);
}

void SettingsToggleAutoAdaptive::SetOthersReadonly(bool isReadonly) {
    // Two loops, because a braced list needs elements of one type. Inputs that aren't assigned are
    // skipped, so a page may lack some of them.
    for (const auto& toggle : {reflectionsToggle, antiAliasingToggle}) {
        if (toggle) toggle->SetReadonly(isReadonly);
    }
    for (const auto& dropdown : {framerateDropdown, resolutionDropdown}) {
        if (dropdown) dropdown->SetReadonly(isReadonly);
    }
}

void SettingsToggleAutoAdaptive::ForceRefresh() {
    // Announces the setting even when retrieveStoredValue is false and RefreshToggle returns at
    // once.
    ApplicationEvents::Instance->TriggerSettingChanged(SettingType);
    RefreshToggle();
}

void SettingsToggleAutoAdaptive::Describe(TypeBuilder<SettingsToggleAutoAdaptive>& type) {
    type.Base<BasicButtonWrapper>();
    type.Field<&SettingsToggleAutoAdaptive::SettingType>("settingType");
    type.Fields<&SettingsToggleAutoAdaptive::image, &SettingsToggleAutoAdaptive::enabledSprite,
                &SettingsToggleAutoAdaptive::disabledSprite, &SettingsToggleAutoAdaptive::retrieveStoredValue,
                &SettingsToggleAutoAdaptive::reflectionsToggle, &SettingsToggleAutoAdaptive::antiAliasingToggle,
                &SettingsToggleAutoAdaptive::resolutionDropdown, &SettingsToggleAutoAdaptive::framerateDropdown>();
}

} // namespace murkwell
