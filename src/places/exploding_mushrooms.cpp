/*
 * Sets off a burst when the player enters the trigger with sanity below a threshold. Entering
 * starts the growing sound and the "Explode" trigger of the animator; OnExplode and OnReset are
 * registered by name for the animation to call later. Both sounds share one pitch, drawn at
 * creation.
 */
#include "places/exploding_mushrooms.h"

#include "boat/player.h"
#include "core/game_manager.h"
#include "dangers/player_sanity.h"
#include "engine/animation/animator.h"
#include "engine/audio/audio_source.h"
#include "engine/math/random.h"
#include "engine/physics/collider.h"
#include "engine/reflection/type_builder.h"
#include "sound/vibration_manager.h"

namespace murkwell {

void ExplodingMushrooms::OnCreated() { growAudioSource->pitch = Random::Range(pitchMin, pitchMax); }

void ExplodingMushrooms::OnTriggerEntered(Collider& other) {
    if (!other.HasTag("Player")) return;
    // Tested on entry only, so sanity that falls while the player stands inside sets nothing off.
    // With a threshold of 0.5, a sanity of 0.5 does nothing and 0.49 does.
    if (Game().Player->Sanity->CurrentSanity() >= sanityThreshold) return;
    growAudioSource->Play();
    mushroomAnimator->SetTrigger("Explode");
}

void ExplodingMushrooms::OnExplode() {
    const auto burst = Instantiate(explodeVFX, Position(), transform->Rotation());
    // An effect without a sound of its own still appears.
    if (const auto sound = burst->Get<AudioSource>()) sound->pitch = growAudioSource->pitch;
    Shake(explodeVibration);
}

void ExplodingMushrooms::OnReset() { growAudioSource->Stop(); }

void ExplodingMushrooms::Describe(TypeBuilder<ExplodingMushrooms>& type) {
    using Mushrooms = ExplodingMushrooms;
    type.Base<Component>();
    type.Fields<&Mushrooms::mushroomAnimator, &Mushrooms::sanityThreshold, &Mushrooms::growAudioSource,
                &Mushrooms::explodeVFX, &Mushrooms::pitchMin, &Mushrooms::pitchMax, &Mushrooms::explodeVibration>();
    type.Method<&Mushrooms::OnExplode>("OnExplode");
    type.Method<&Mushrooms::OnReset>("OnReset");
}

} // namespace murkwell
