#pragma once

#include "abilities/ability.h"

namespace engine {
class AudioSource;
class ParticleSystem;
} // namespace engine

namespace murkwell {

// Drives away what haunts the boat, for a while and at the price of the player's nerves. Creatures hear of it as of any
// ability.
class BanishAbility final : public Ability {
public:
    bool Activate() override; // once more makes it last longer
    void Deactivate() override;

    static void Describe(TypeBuilder<BanishAbility>& type);

private:
    void OnFrame() override;
    Routine DelayedDeactivate();

    Ref<SceneObject> vfx;
    float animationEndDuration = 0; // seconds from the last sound to the end
    Ref<ParticleSystem> vfxParticles;
    float sanityLossOnActivate = 0; // below 0 it costs some
    Ref<AudioSource> mainSFX;
    AssetReference<AudioClip> endSFX;
    float endSFXVolume = 1;

    RoutineHandle deactivation;
};

} // namespace murkwell
