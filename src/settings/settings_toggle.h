/*
 * A button whose state stands for a setting, with a lock that other components can put on it.
 * Callers change the state through Toggle, SetToggleState or SetReadonly, since writing IsEnabled
 * directly neither changes the sprite nor stores anything.
 */
#pragma once

#include <vector>

#include "engine/render/texture.h"
#include "settings/setting_fields.h"
#include "settings/settings_refreshable.h"
#include "ui/basic_button_wrapper.h"

namespace engine {
class Image;
class Text;
} // namespace engine

namespace murkwell {

// Switches a setting on and off.
class SettingsToggle final : public BasicButtonWrapper, public ISettingsRefreshable {
public:
    SettingType settingType = SettingType::NONE;
    // What the player sees, not the stored number: for settings of kind OFF the two are opposites.
    bool IsEnabled = false; // on

    void Toggle() { SetToggleState(!IsEnabled); }
    void SetToggleState(bool value);
    void SetReadonly(bool enabled); // on, whatever the player says
    void OnSubmit(const CanvasEvent& event) override;
    void ForceRefresh() override;
    bool ValidateSettingType(SettingType settingType) const;

    static void Describe(TypeBuilder<SettingsToggle>& type);

private:
    void OnCreated() override;
    void OnEnabled() override;
    void RefreshToggle();
    void OnValueChanged();

    Ref<Image> image;
    Asset<Sprite> enabledSprite, disabledSprite, readonlySprite;
    Ref<Text> titleText;
    // When false, enabling the toggle neither reads nor stores the setting.
    bool retrieveStoredValue = true;
    // Title colour while locked. Unlocking sets plain white, not the colour the title had before.
    Colour readonlyColor{0.5f, 0.5f, 0.5f, 1};
    bool isReadonly = false;
    std::vector<SettingType> validSettings = SettingsWithToggle();
};

} // namespace murkwell
