#pragma once

#include "core/prelude.h"
#include "engine/canvas/slider.h"
#include "settings/settings_enums.h"
#include "settings/settings_refreshable.h"
#include "sound/audio_enums.h"

namespace murkwell {

// Sets how loud the sounds of a layer are.
class VolumeSettingInput final : public Component, public ISettingsRefreshable {
public:
    void ForceRefresh() override;

    static void Describe(TypeBuilder<VolumeSettingInput>& type);

private:
    void OnCreated() override;
    void Refresh();
    void OnValueChanged(float value);

    AudioLayer audioLayer = AudioLayer::MASTER;
    Ref<Slider> slider;
};

// Makes the audio player's mixer as loud as the settings say.
class VolumeSettingResponder final : public Component {
public:
    static void Describe(TypeBuilder<VolumeSettingResponder>& type);

private:
    void OnCreated() override;
    void OnMixerLoaded();
    void OnSettingChanged(SettingType settingType);
    void Refresh();
};

} // namespace murkwell
