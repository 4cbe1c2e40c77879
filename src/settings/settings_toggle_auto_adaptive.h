/*
 * A button that holds references to the inputs it overrules and drives them through their
 * SetReadonly. As with SettingsToggle, the state has to be changed through the methods, because
 * writing IsEnabled alone locks and stores nothing.
 */
#pragma once

#include "engine/render/texture.h"
#include "settings/settings_enums.h"
#include "settings/settings_refreshable.h"
#include "ui/basic_button_wrapper.h"

namespace engine {
class Image;
}

namespace murkwell {

class DropdownSettingInput;
class SettingsToggle;

// Lets the game adapt its graphics to the device. While it does, the player can't set them.
class SettingsToggleAutoAdaptive final : public BasicButtonWrapper, public ISettingsRefreshable {
public:
    bool IsEnabled = false; // on

    void Toggle() { SetToggleState(!IsEnabled); }
    void SetToggleState(bool value);
    void ForceRefresh() override;

    static void Describe(TypeBuilder<SettingsToggleAutoAdaptive>& type);

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void RefreshToggle();
    void OnValueChanged();
    void SetOthersReadonly(bool isReadonly);

    // The member has the same name as its type and hides it inside the class, hence the murkwell::
    // in front. In the methods a bare SettingType means this value.
    murkwell::SettingType SettingType = murkwell::SettingType::ADAPTIVE_PERFORMANCE;
    Ref<Image> image;
    Asset<Sprite> enabledSprite, disabledSprite;
    // When false, opening the page leaves the other inputs as they are until the player toggles.
    bool retrieveStoredValue = true;
    Ref<SettingsToggle> reflectionsToggle, antiAliasingToggle;
    Ref<DropdownSettingInput> resolutionDropdown, framerateDropdown;
};

} // namespace murkwell
