#pragma once

#include "core/prelude.h"
#include "engine/audio/audio_mixer.h"
#include "engine/audio/audio_source.h"
#include "engine/math/curve.h"
#include "engine/objects/component.h"

namespace murkwell {

// Blends what is heard around the boat by day into what is heard by night.
class TimeOfDayAudioBlender final : public Component {
public:
    Asset<AudioMixer> masterAudioMixer;
    Curve dayVolumeModifier; // both over the time of day
    Curve nightVolumeModifier;
    float dayVolumeBase = 0;
    float nightVolumeBase = 0;

    static void Describe(TypeBuilder<TimeOfDayAudioBlender>& type);

private:
    void OnFrame() override;
};

// Makes one sound as loud as the time of day says.
class TimeOfDayAudioSourceFader final : public Component {
public:
    Curve volumeModifier;
    Ref<AudioSource> audioSource;
    float maxVolume = 0;

    static void Describe(TypeBuilder<TimeOfDayAudioSourceFader>& type);

private:
    void OnFrame() override;
};

} // namespace murkwell
