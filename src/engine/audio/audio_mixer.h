#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/assets/asset.h"
#include "engine/math/dictionary.h"

namespace engine {

// Sounds that get louder and quieter together. Its loudness is the product of three: what the game sets by the name of
// its parameter, what the current snapshot says, and that of the group it belongs to.
class AudioGroup final : public DataAsset {
public:
    Asset<AudioGroup> parent;
    std::string volumeParameter; // none when empty

    float Gain() const;

    static void Describe(TypeBuilder<AudioGroup>& type);

private:
    friend class AudioMixer;
    friend class AudioSnapshot;

    float parameter = 0; // in decibels
    float snapshotGain = 1;
};

class AudioMixer final : public DataAsset {
public:
    std::vector<Asset<AudioGroup>> groups;

    // Volumes are decibels: 0 leaves a sound as it is, -80 and less is silence. False when no group has the parameter.
    bool SetParameter(const std::string& name, float decibels);
    std::optional<float> GetParameter(const std::string& name) const;

    static void Describe(TypeBuilder<AudioMixer>& type);
};

// How loud the groups of a mixer are in one situation.
class AudioSnapshot final : public DataAsset {
public:
    Asset<AudioMixer> mixer;
    Dictionary<std::string, float> volumes; // in decibels, by the groups' names; 0 for the others

    // From how the mixer stands now, in real time.
    void TransitionTo(float seconds) const;

    static void Describe(TypeBuilder<AudioSnapshot>& type);
};

} // namespace engine
