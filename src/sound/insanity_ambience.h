#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/audio/audio_source.h"
#include "engine/objects/component.h"

namespace murkwell {

class PlayerSanity;

// What is only heard by those who lose their mind. One layer after the other joins in, all of them louder the faster
// it goes.
class InsanityAmbience final : public Component {
public:
    std::vector<Ref<AudioSource>> audioSource; // four
    float insanityMixerCoefficient = 0;        // decibels for each tenth of the whole
    float maxInsanityDrainVal = 0;             // the rate, below 0, at which all of it is heard
    float volumeChangeSpeed = 0;               // the share of the way in a second

    static void Describe(TypeBuilder<InsanityAmbience>& type);

private:
    void OnEnabled() override;
    void OnGameStartable();
    void OnFrame() override;
    void UpdateWhole();
    void UpdateLayers() const;

    Ref<PlayerSanity> playerSanityRef;
    float thisMasterVolumeProp = 0;
};

} // namespace murkwell
