/*
 * Stores the volumes the player sets and applies them to the audio mixer. VolumeSettingInput
 * writes the slider's value into the settings and raises a VOLUME event, to which
 * VolumeSettingResponder answers by reading the settings and setting the mixer's parameters in
 * decibels. The event doesn't say which volume changed, so all five are set each time. The
 * responder starts listening once the mixer has loaded.
 */
#include "settings/volume_setting_input.h"

#include <cmath>

#include "core/application_events.h"
#include "core/custom_debug.h"
#include "core/game_manager.h"
#include "engine/reflection/type_builder.h"
#include "settings/settings_save_data.h"
#include "sound/audio_player.h"

namespace murkwell {
namespace {

// Stored in place of 0, whose logarithm would be minus infinity: 20 * log10(0.001) = -60.
constexpr float quietest = 0.001f; // -60 decibels

// nullptr for the layers that have no volume of their own.
float SettingsSaveData::*VolumeOf(AudioLayer layer) {
    switch (layer) {
        case AudioLayer::MASTER:
            return &SettingsSaveData::masterVolume;
        case AudioLayer::MUSIC:
            return &SettingsSaveData::musicVolume;
        // These three layers share one stored volume, so sliders for any of them change the same
        // number.
        case AudioLayer::SFX:
        case AudioLayer::SFX_PLAYER:
        case AudioLayer::SFX_WORLD:
            return &SettingsSaveData::sfxVolume;
        case AudioLayer::SFX_UI:
            return &SettingsSaveData::uiVolume;
        case AudioLayer::SFX_VOCALS:
            return &SettingsSaveData::voiceVolume;
        default:
            return nullptr;
    }
}

Ref<AudioPlayer> Sounds() { return Game().AudioPlayer; }

} // namespace

void VolumeSettingInput::OnCreated() {
    Refresh();
    slider->onValueChanged.Add(this, &VolumeSettingInput::OnValueChanged);
}

void VolumeSettingInput::Refresh() {
    const auto volume = VolumeOf(audioLayer);
    // Layers without a stored volume show 0.5.
    slider->SetValueWithoutNotice(volume ? Settings().*volume : 0.5f);
}

void VolumeSettingInput::OnValueChanged(float value) {
    CustomDebug::EditorLog("[VolumeSettingInput] OnValueChanged(" + std::to_string(value) + ")");
    if (const auto volume = VolumeOf(audioLayer)) {
        // Only the stored number is raised to the minimum. The slider itself stays at 0 until the
        // next Refresh.
        Settings().*volume = value > 0 ? value : quietest;
    }
    ApplicationEvents::Instance->TriggerSettingChanged(SettingType::VOLUME);
}

void VolumeSettingInput::ForceRefresh() {
    Refresh();
    // Needed because Refresh sets the slider without notice, so OnValueChanged doesn't run and the
    // mixer wouldn't hear of the new value.
    ApplicationEvents::Instance->TriggerSettingChanged(SettingType::VOLUME);
}

void VolumeSettingInput::Describe(TypeBuilder<VolumeSettingInput>& type) {
    type.Base<Component>();
    type.Fields<&VolumeSettingInput::audioLayer, &VolumeSettingInput::slider>();
}

void VolumeSettingResponder::OnCreated() {
    // The mixer may have loaded before this component was created. Waiting for the event alone
    // would then miss it.
    if (Sounds()->IsMixerLoaded) return OnMixerLoaded();
    Sounds()->OnMixerLoaded.Add(this, &VolumeSettingResponder::OnMixerLoaded);
}

void VolumeSettingResponder::OnMixerLoaded() {
    ApplicationEvents::Instance->OnSettingChanged.Add(this, &VolumeSettingResponder::OnSettingChanged);
    // Applies the volumes again once the save manager is ready, as the settings read before that
    // may not be the player's own.
    ApplicationEvents::Instance->OnSaveManagerInitialized.Add(this, &VolumeSettingResponder::Refresh);
    Refresh();
}

void VolumeSettingResponder::OnSettingChanged(SettingType settingType) {
    if (settingType == SettingType::VOLUME) Refresh();
}

void VolumeSettingResponder::Refresh() {
    // Setting parameters needs a loaded mixer, so an early call ends here with a warning.
    if (!Sounds()->IsMixerLoaded) {
        return CustomDebug::LogWarning("[VolumeSettingResponder] Refresh() AudioMixer has not loaded yet.");
    }
    const auto settings = Game().SettingsSaveData();
    const auto set = [&](const char* parameter, float SettingsSaveData::*volume) {
        // Turns a linear volume into decibels: 1 gives 0, 0.5 gives about -6 and 0.1 gives -20.
        Sounds()->AudioMixer->SetParameter(parameter, 20 * std::log10(settings ? (*settings).*volume : 0));
    };
    set("masterVolume", &SettingsSaveData::masterVolume);
    set("musicVolume", &SettingsSaveData::musicVolume);
    set("sfxVolume", &SettingsSaveData::sfxVolume);
    set("uiVolume", &SettingsSaveData::uiVolume);
    set("voiceVolume", &SettingsSaveData::voiceVolume);
}

void VolumeSettingResponder::Describe(TypeBuilder<VolumeSettingResponder>& type) { type.Base<Component>(); }

} // namespace murkwell
