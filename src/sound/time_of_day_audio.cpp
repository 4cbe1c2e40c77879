/*
 * Sets volumes from curves over the time of day, anew each frame and without keeping any state.
 * The blender turns two of them into decibels for mixer parameters, while the fader writes a
 * linear volume to a single source. Both read their curves through the same helper, which sets a
 * lower limit.
 */
#include "sound/time_of_day_audio.h"

#include <algorithm>
#include <cmath>

#include "core/managers.h"
#include "engine/reflection/type_builder.h"
#include "sea/time_controller.h"

namespace murkwell {
namespace {

float VolumeNow(const Curve& overDay) {
    // The logarithm of 0 is minus infinity, so a curve at or below 0 counts as 0.001, which is -60
    // decibels.
    constexpr float quietest = 0.001f;
    return std::max(overDay.Evaluate(Clock().Time()), quietest);
}

// A volume of 1 gives 0 decibels and 0.1 gives -20.
float Decibels(float volume) { return 20 * std::log10(volume); }

} // namespace

void TimeOfDayAudioBlender::OnFrame() {
    // The base is multiplied in after the lower limit, so it must itself be above 0. A curve value
    // of 0.5 and a base of 0.8 give 0.4, about -8 decibels.
    masterAudioMixer->SetParameter("dayAmbienceVolume", Decibels(VolumeNow(dayVolumeModifier) * dayVolumeBase));
    masterAudioMixer->SetParameter("nightAmbienceVolume", Decibels(VolumeNow(nightVolumeModifier) * nightVolumeBase));
}

void TimeOfDayAudioSourceFader::OnFrame() { audioSource->volume = VolumeNow(volumeModifier) * maxVolume; }

void TimeOfDayAudioBlender::Describe(TypeBuilder<TimeOfDayAudioBlender>& type) {
    type.Base<Component>();
    type.Fields<&TimeOfDayAudioBlender::masterAudioMixer, &TimeOfDayAudioBlender::dayVolumeModifier,
                &TimeOfDayAudioBlender::nightVolumeModifier, &TimeOfDayAudioBlender::dayVolumeBase,
                &TimeOfDayAudioBlender::nightVolumeBase>();
}
void TimeOfDayAudioSourceFader::Describe(TypeBuilder<TimeOfDayAudioSourceFader>& type) {
    type.Base<Component>();
    type.Fields<&TimeOfDayAudioSourceFader::volumeModifier, &TimeOfDayAudioSourceFader::audioSource,
                &TimeOfDayAudioSourceFader::maxVolume>();
}

} // namespace murkwell
