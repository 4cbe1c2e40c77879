#pragma once

#include "dangers/world_event.h"
#include "engine/assets/object_template.h"
#include "engine/tweens/tween.h"

namespace engine {
class Animator;
class AudioSource;
class ParticleSystem;
class Renderer;
} // namespace engine

// Things that are not quite there.
namespace murkwell {

class AnimationEvents;

// Eyes in the dark around the boat: the less of a mind is left, the more they are and the longer they stay. They live
// in the scene and come again.
class EyeParticlesWorldEvent final : public WorldEvent {
public:
    // At the lowest and the highest sanity at which they come.
    float particleCountMax = 0;
    float particleCountMin = 0;
    float durationMax = 0; // seconds
    float durationMin = 0;
    Ref<ParticleSystem> eyeParticles;
    Ref<AudioSource> audioSource;
    float volumeMax = 1;
    float volumeFadeInDuration = 0;
    float eventFadeInDuration = 0;
    float eventFadeOutDuration = 0;

    void Activate() override;

    static void Describe(TypeBuilder<EyeParticlesWorldEvent>& type);

private:
    void OnCreated() override;
    void OnFrame() override;
    void Leave() override;
    float Madness() const; // 0 at the highest of those sanities, 1 at the lowest
    Tween& RampTo(float count, float seconds);
    void DelayedEventFinish();

    float currentMaxParticleCount = 0;
    Tween particleTween;
    float duration = 0;
};

// A figure that stands somewhere in the fog. Once seen from nearby it is gone when one looks again.
class FogGhost final : public WorldEvent {
public:
    Ref<Renderer> ghostRenderer;
    Ref<Animator> animator;
    Ref<AnimationEvents> animationEvents;
    bool manuallyFadeOutIfCloserThanSeenDistance = false; // as soon as it is seen
    float seenMaxDistanceThreshold = 0;                   // metres

    void Activate() override;
    void ManuallyFadeOut();

    static void Describe(TypeBuilder<FogGhost>& type);

private:
    void OnFirstFrame() override;
    void OnFrame() override;
    void Leave() override { EventFinished(); }
    void OnFadedOut();

    bool hasBeenSeen = false;
    bool fadingOut = false;
};

// Blows from the boat to something worth a visit.
class GhostWindWorldEvent final : public WorldEvent {
public:
    float maxRange = 0; // metres
    float minRange = 0;
    Asset<ObjectTemplate> destinationPrefab;
    Ref<ParticleSystem> directionalParticles;
    Ref<AudioSource> audioSource;
    float volumeMax = 1;
    float volumeFadeInDuration = 0;
    float volumeFadeOutDuration = 0;

    void Activate() override;

    static void Describe(TypeBuilder<GhostWindWorldEvent>& type);

private:
    void OnFrame() override;
    Ref<Transform> FindTarget() const;
    void ShowTarget();
    void Leave() override;
    void DelayedEventFinish();

    Ref<ParticleSystem> destinationParticles;
    float finishDelaySec = 5;
    Ref<Transform> target;
    double spawnTime = 0;
};

} // namespace murkwell
