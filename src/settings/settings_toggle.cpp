/*
 * Shows an on/off setting as a sprite and keeps the stored value in step with it. Toggling,
 * refreshing and locking all end in OnValueChanged, which picks the sprite, stores the choice and
 * announces the setting. Some settings count as on when zero is stored, so the reading in
 * RefreshToggle and the writing in OnValueChanged have to mirror each other.
 */
#include "settings/settings_toggle.h"

#include <algorithm>

#include "core/application_events.h"
#include "core/custom_debug.h"
#include "core/managers.h"
#include "engine/canvas/image.h"
#include "engine/reflection/type_builder.h"
#include "engine/text/text.h"
#include "settings/settings_save_data.h"
#include "ui/ui_selectable.h"

namespace murkwell {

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
    // With kind OFF a stored 0 shows as on and a stored 1 as off; with kind ON it is the other way
    // round. With NONE there is nothing to read, and IsEnabled stays as it was.
    if (const ToggleKind kind = ToggleKindOf(settingType); kind != ToggleKind::NONE) {
        const int stored = Settings().*ChoiceFieldOf(settingType);
        IsEnabled = kind == ToggleKind::OFF ? stored == 0 : stored > 0;
    }
    // A refresh therefore also stores the value and raises the setting event. A handler of that
    // event must not refresh this toggle in turn, or the two would call each other without end.
    OnValueChanged();
}

void SettingsToggle::SetToggleState(bool value) {
    IsEnabled = value;
    OnValueChanged();
}

void SettingsToggle::OnValueChanged() {
    // The readonly sprite wins over the on and off sprites.
    image->SetSprite(isReadonly ? readonlySprite : IsEnabled ? enabledSprite : disabledSprite);
    CustomDebug::EditorLog("[SettingsToggle:" + object->name + "] OnValueChanged(" + (IsEnabled ? "1" : "0") + ") [" +
                           NameOf(settingType) + "]");
    const ToggleKind kind = ToggleKindOf(settingType);
    // Turns the shown state into the stored one. With kind OFF, on gives true == false, so false
    // is stored, and off gives true. With kind ON the state passes unchanged.
    if (kind != ToggleKind::NONE) StoreChoice(settingType, IsEnabled == (kind == ToggleKind::ON));
    ApplicationEvents::Instance->TriggerSettingChanged(settingType);
}

void SettingsToggle::SetReadonly(bool enabled) {
    // The adaptive toggle calls this whenever its own value is set or refreshed. Without the early
    // return a repeated call would store and announce the setting again.
    if (isReadonly == enabled) return;
    isReadonly = enabled;
    SetCanBeClicked(!enabled);
    uiSelectable->SetEnabled(!enabled);
    titleText->SetColour(enabled ? readonlyColor : Colour{1, 1, 1, 1});
    // Locking forces the toggle on, while unlocking leaves the value alone. isReadonly has to be
    // set before OnValueChanged, which chooses the sprite by it.
    IsEnabled |= enabled;
    OnValueChanged();
}

void SettingsToggle::ForceRefresh() {
    // Raised here as well because RefreshToggle does nothing when retrieveStoredValue is false.
    ApplicationEvents::Instance->TriggerSettingChanged(settingType);
    RefreshToggle();
}

// Judges the argument, not the toggle's own settingType. An entry listed twice still counts as
// valid.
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
