#pragma once

#include <vector>

#include "core/countdown.h"
#include "dangers/bodies.h"
#include "engine/assets/object_template.h"
#include "engine/audio/audio_clip.h"
#include "engine/reflection/enum_table.h"
#include "places/path_followers.h"

namespace engine {
class Animator;
class AudioSource;
} // namespace engine

namespace murkwell {

class AnimationEvents;
class TwistedStrandMonsterManager;
class WorldEventData;

enum class CrocodileState { NONE, SPAWNING, IDLING, SWIMMING, DESPAWNING };
inline EnumTable Describe(CrocodileState) {
    using enum CrocodileState;
    return EnumTable::Of<NONE, SPAWNING, IDLING, SWIMMING, DESPAWNING>();
}

// Comes up, rests, swims its round and goes down again. It is shy, and harmless.
class CrocodileWorldEvent final : public Component {
public:
    Ref<AudioSource> emergeAudio, submergeAudio, swimAudio, callAudio;
    std::vector<Asset<AudioClip>> callClips;
    Ref<SimplePathFollow> simplePathFollow;
    Ref<Animator> animator;
    Ref<Transform> rootObject; // its height is driven
    Ref<AnimationEvents> animationEvents;
    float idleDuration = 2.5f; // seconds
    Ducking ducking;
    float timeBetweenCallsMin = 0;
    float timeBetweenCallsMax = 0;

    void Init(const RouteConfig& newRouteConfig);

    static void Describe(TypeBuilder<CrocodileWorldEvent>& type);

private:
    void OnFrame() override;
    void OnSpawnComplete();
    void BeginIdling();
    void BeginSwimming();
    void PlayCallSFX();
    void OnPathComplete();
    void OnDespawnComplete();

    RouteConfig routeConfig;
    CrocodileState currentState = CrocodileState::NONE;
    float idleTimeUntilSwim = 0;
    Countdown nextCall;
};

// Sends the crocodile when the boat comes by and nothing worse is about.
class CrocodileSpawner final : public Component {
public:
    Ref<murkwell::PlayerDetector> playerDetector;
    Asset<ObjectTemplate> crocodilePrefab;
    RouteConfig routeConfig;
    Asset<WorldEventData> crocodileWorldEventData;

    static void Describe(TypeBuilder<CrocodileSpawner>& type);

private:
    void OnEnabled() override;
    void OnPlayerDetected();
    void SpawnCrocodile();
    bool IsMonsterAway(); // or there is none

    Ref<murkwell::TwistedStrandMonsterManager> twistedStrandMonsterManager;
};

} // namespace murkwell
