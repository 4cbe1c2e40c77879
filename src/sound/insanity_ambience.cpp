/*
 * Makes the ambience follow the player's sanity in two ways. The rate at which sanity falls sets
 * the volume of the whole through a mixer parameter, smoothed over time. The sanity that is left
 * sets the volume of each layer directly. Both wait until the game is startable, when the player's
 * sanity becomes known.
 */
#include "sound/insanity_ambience.h"

#include <algorithm>
#include <cmath>

#include "boat/player.h"
#include "core/application_events.h"
#include "core/game_manager.h"
#include "dangers/player_sanity.h"
#include "engine/math/approach.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "sound/audio_player.h"

namespace murkwell {

void InsanityAmbience::OnEnabled() {
    Listen(ApplicationEvents::Instance->OnGameStartable, &InsanityAmbience::OnGameStartable);
}

void InsanityAmbience::OnGameStartable() { playerSanityRef = Game().Player->Sanity; }

void InsanityAmbience::OnFrame() {
    if (!playerSanityRef) return;
    UpdateWhole();
    UpdateLayers();
}

void InsanityAmbience::UpdateWhole() {
    constexpr float slowest = -0.0001f; // so that a little is always left
    // A steady or rising sanity also counts as this slight loss, so that the logarithm below gets
    // a target above 0.
    const float rate = std::min(playerSanityRef->RateOfChange, slowest);
    // With a maxInsanityDrainVal of -0.01, a rate of -0.005 gives 0.5 and the slowest rate gives
    // 0.01.
    const float target = 1 - FractionOf(rate, maxInsanityDrainVal, 0);
    thisMasterVolumeProp = Approach(thisMasterVolumeProp, target, Time::delta * volumeChangeSpeed);
    const auto& mixer = Game().AudioPlayer->AudioMixer;
    if (mixer) mixer->SetParameter("insanitySfxVolume", std::log10(thisMasterVolumeProp) * insanityMixerCoefficient);
}

void InsanityAmbience::UpdateLayers() const {
    const float insanity = 1 - playerSanityRef->CurrentSanity();
    // The layers reach full volume one by one, at insanity 0.25, 0.5, 0.75 and 1. At 0.5 the
    // volumes are 1, 1, 0.5 and 0 once clamped.
    const float volumes[] = {4 * insanity, 2 * insanity, 2 * (insanity - 0.25f), 2 * (insanity - 0.5f)};
    // The smaller size wins, so a shorter list is not read past its end and surplus sources keep
    // their volume.
    for (std::size_t layer = 0; layer < std::min(audioSource.size(), std::size(volumes)); ++layer) {
        audioSource[layer]->volume = std::clamp(volumes[layer], 0.0f, 1.0f);
    }
}

void InsanityAmbience::Describe(TypeBuilder<InsanityAmbience>& type) {
    type.Base<Component>();
    type.Fields<&InsanityAmbience::audioSource, &InsanityAmbience::insanityMixerCoefficient,
                &InsanityAmbience::maxInsanityDrainVal, &InsanityAmbience::volumeChangeSpeed>();
}

} // namespace murkwell
