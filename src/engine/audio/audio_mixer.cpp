/*
 * Works out how loud a group is and changes it by parameter or by snapshot. Parameters stay in
 * decibels and are converted whenever Gain is asked, while a snapshot's volume is stored as a
 * plain factor that a tween can move.
 */
#include "engine/audio/audio_mixer.h"

#include <algorithm>
#include <cmath>

#include "engine/reflection/type_builder.h"
#include "engine/tweens/tween.h"

namespace engine {
namespace {

// From here down ToGain returns 0; above it, -20 gives 0.1, 0 gives 1, and 20 or more gives 10.
constexpr float silence = -80;

// Also of what is no number, or beyond all.
float ToGain(float decibels) { return decibels > silence ? std::pow(10.0f, std::min(decibels, 20.0f) / 20) : 0; }

} // namespace

// The recursion ends at a group without a parent, so parents must not form a circle.
float AudioGroup::Gain() const { return ToGain(parameter) * snapshotGain * (parent ? parent->Gain() : 1); }

bool AudioMixer::SetParameter(const std::string& name, float decibels) {
    bool isKnown = false;
    for (const auto& group : groups) {
        if (!group || group->volumeParameter != name) continue;
        // The comparison fails for NaN too, which is thus stored as silence.
        group->parameter = decibels > silence ? decibels : silence;
        // Goes on after a match, as groups may share a parameter.
        isKnown = true;
    }
    return isKnown;
}

std::optional<float> AudioMixer::GetParameter(const std::string& name) const {
    for (const auto& group : groups) {
        if (group && group->volumeParameter == name) return group->parameter;
    }
    return {};
}

void AudioSnapshot::TransitionTo(float seconds) const {
    if (!mixer) return;
    for (const auto& group : mixer->groups) {
        if (!group) continue;
        // An unfinished transition would otherwise keep changing the same gain.
        Tweens::KillAll(*group);
        const float gain = ToGain(volumes.GetOr(group->name, 0));
        if (seconds > 0) {
            TweenValue(*group, &AudioGroup::snapshotGain, gain, seconds).Ease(Easing::LINEAR).Unscaled();
        } else {
            group->snapshotGain = gain;
        }
    }
}

void AudioGroup::Describe(TypeBuilder<AudioGroup>& type) {
    type.Base<DataAsset>();
    type.Fields<&AudioGroup::parent, &AudioGroup::volumeParameter>();
}

void AudioMixer::Describe(TypeBuilder<AudioMixer>& type) {
    type.Base<DataAsset>();
    type.Fields<&AudioMixer::groups>();
}

void AudioSnapshot::Describe(TypeBuilder<AudioSnapshot>& type) {
    type.Base<DataAsset>();
    type.Fields<&AudioSnapshot::mixer, &AudioSnapshot::volumes>();
}

} // namespace engine
