#pragma once

#include "dangers/world_event.h"
#include "engine/audio/audio_clip.h"

namespace engine {
class AudioGroup;
class ParticleSystem;
} // namespace engine

// Events that mark the boat for a moment.
namespace murkwell {

class VibrationData;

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

} // namespace murkwell
