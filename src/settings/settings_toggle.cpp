#include "settings/settings_toggle.h"

#include <algorithm>
#include <array>

#include "core/application_events.h"
#include "core/custom_debug.h"
#include "core/game_manager.h"
#include "engine/canvas/image.h"
#include "engine/reflection/type_builder.h"
#include "engine/text/text.h"
#include "settings/setting_fields.h"
#include "settings/settings_save_data.h"
#include "ui/ui_selectable.h"

namespace murkwell {
namespace {

// Their records say what is switched off.
bool IsInverted(SettingType setting) {
    return setting == SettingType::HASTE_VFX || setting == SettingType::HEARTBEAT_SFX;
}

// Other settings are chosen from lists.
bool IsSwitch(SettingType setting) {
    using enum SettingType;
    static constexpr std::array switches{NO_FAIL_BEHAVIOUR,   PANIC_VISUALS, HASTE_VFX,
                                         TUTORIALS,           ANTI_ALIASING, REFLECTIONS,
                                         PAUSE_ON_FOCUS_LOSS, HEARTBEAT_SFX, ADAPTIVE_PERFORMANCE};
    return std::ranges::count(switches, setting) > 0;
}

} // namespace

void SettingsToggle::OnCreated() {
    BasicButtonWrapper::OnCreated();
    OnSubmitAction.Add(this, &SettingsToggle::Toggle);
}

void SettingsToggle::OnEnabled() {
    BasicButtonWrapper::OnEnabled();
    RefreshToggle();
}

void SettingsToggle::OnSubmit(const CanvasEvent& event) {
    if (canBeClicked) BasicButtonWrapper::OnSubmit(event);
}

void SettingsToggle::RefreshToggle() {
    if (!retrieveStoredValue) return;
    if (IsSwitch(settingType)) {
        const int stored = (*GameManager::Instance->SettingsSaveData()).*ChoiceFieldOf(settingType);
        IsEnabled = IsInverted(settingType) ? stored == 0 : stored > 0;
    }
    OnValueChanged();
}

void SettingsToggle::SetToggleState(bool value) {
    IsEnabled = value;
    OnValueChanged();
}

void SettingsToggle::OnValueChanged() {
    image->SetSprite(isReadonly ? readonlySprite : IsEnabled ? enabledSprite : disabledSprite);
    CustomDebug::EditorLog("[SettingsToggle:" + object->name + "] OnValueChanged(" + (IsEnabled ? "1" : "0") + ") [" +
                           NameOf(settingType) + "]");
    if (IsSwitch(settingType)) StoreChoice(settingType, IsEnabled != IsInverted(settingType));
    ApplicationEvents::Instance->TriggerSettingChanged(settingType);
}

void SettingsToggle::SetReadonly(bool enabled) {
    if (isReadonly == enabled) return;
    isReadonly = enabled;
    SetCanBeClicked(!enabled);
    uiSelectable->SetEnabled(!enabled);
    titleText->SetColour(enabled ? readonlyColor : Colour{1, 1, 1, 1});
    IsEnabled |= enabled;
    OnValueChanged();
}

void SettingsToggle::ForceRefresh() {
    ApplicationEvents::Instance->TriggerSettingChanged(settingType);
    RefreshToggle();
}

bool SettingsToggle::ValidateSettingType(SettingType type) const {
    if (std::ranges::count(validSettings, type) > 0) return true;
    CustomDebug::EditorLog("[SettingsToggle:" + object->name + "] Invalid Setting Type Found for Toggle [" +
                           NameOf(type) + "]");
    return false;
}

void SettingsToggle::Describe(TypeBuilder<SettingsToggle>& type) {
    type.Base<BasicButtonWrapper>();
    type.Fields<&SettingsToggle::settingType, &SettingsToggle::image, &SettingsToggle::enabledSprite,
                &SettingsToggle::disabledSprite, &SettingsToggle::readonlySprite, &SettingsToggle::titleText,
                &SettingsToggle::retrieveStoredValue, &SettingsToggle::readonlyColor, &SettingsToggle::validSettings>();
    type.Property<&SettingsToggle::IsEnabled>("IsEnabled");
}

} // namespace murkwell
