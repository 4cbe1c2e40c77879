#pragma once

#include <vector>

#include "dangers/world_event.h"
#include "engine/animation/animator.h"
#include "engine/audio/audio_clip.h"
#include "engine/audio/audio_mixer.h"
#include "engine/audio/audio_source.h"
#include "engine/render/particle_system.h"
#include "sound/vibration_data.h"

// Events that mark the boat for a moment.
namespace murkwell {

// A sound from far away, in any direction.
class DistantSoundWorldEvent final : public WorldEvent {
public:
    AssetReference<AudioClip> assetReference;
    float distance = 0; // metres
    Asset<AudioGroup> audioMixerGroup;
    Asset<VibrationData> vibrationData;

    void Activate() override;

    static void Describe(TypeBuilder<DistantSoundWorldEvent>& type);
};

// Comes down on the boat, and lasts one round of its particles.
class FallingOmen : public WorldEvent {
public:
    Ref<ParticleSystem> particles;
    float spawnRadius = 0;

    void Activate() override;

    static void Describe(TypeBuilder<FallingOmen>& type);

protected:
    void OnFrame() override;

    double spawnTime = 0;
};

// Something falls into the water beside the boat.
class SplashWorldEvent final : public FallingOmen {
public:
    Asset<VibrationData> splashStartVibration;

    void Activate() override;

    static void Describe(TypeBuilder<SplashWorldEvent>& type);
};

// A parasite lands on the boat and infects a fish.
class ParasiteWorldEvent final : public FallingOmen {
public:
    float delayBeforeAddingParasite = 0; // seconds
    Asset<VibrationData> InfectVibration;

    void Activate() override;

    static void Describe(TypeBuilder<ParasiteWorldEvent>& type);

private:
    void OnFrame() override;

    bool hasParasiteLanded = false;
};

// A whale comes up and goes down again. Nothing drives it away.
class WhaleSightingWorldEvent final : public WorldEvent {
public:
    float finishDelaySec = 0; // how long it is there

    void Activate() override;

    static void Describe(TypeBuilder<WhaleSightingWorldEvent>& type);

private:
    void OnCreated() override;
    void Leave() override { EventFinished(); }
    void Dive();
};

// Ravens circle above the boat and steal small fish. Their animation tells when they swoop.
class RavenWorldEvent final : public WorldEvent {
public:
    Ref<ParticleSystem> swirlingRavenParticleSystem;
    float finishDelaySec = 0;
    Ref<Animator> ravenAnimator;
    Ref<AudioSource> audioSource;
    float ravenAttackDelay = 0; // seconds from one swoop to the next
    int numAttacksToMake = 0;
    std::vector<AssetReference<AudioClip>> attackSFX;
    int stealableFishSizeThreshold = 0; // cells of the largest that they can carry
    Asset<VibrationData> stealFishVibration;

    void Activate() override;
    void OnRavenAttackBegin();
    void OnRavenAttackComplete();

    static void Describe(TypeBuilder<RavenWorldEvent>& type);

private:
    void OnFrame() override;
    void Leave() override;

    double timeOfLastRavenAttack = 0;
    int numAttacksMade = 0;
};

} // namespace murkwell
