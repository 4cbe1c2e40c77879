#pragma once

#include <vector>

#include "dangers/world_event.h"
#include "engine/audio/audio_clip.h"
#include "engine/math/curve.h"
#include "engine/reflection/enum_table.h"
#include "engine/tweens/tween.h"
#include "sound/vibration_data.h"

namespace engine {
class Animator;
class AudioSource;
class NavigationAgent;
class Renderer;
class RigidBody;
} // namespace engine

namespace murkwell {

class VFXVolumeFader;

enum class PhantomSharkState { Appear, Chase, Disappear, Exiting };
inline EnumTable Describe(PhantomSharkState) {
    using enum PhantomSharkState;
    return EnumTable::Of<Appear, Chase, Disappear, Exiting>();
}

// An apparition beside the boat that turns and charges at it. It vanishes as soon as the boat is out of its line.
class PhantomSharkWorldEvent final : public WorldEvent {
public:
    Ref<Animator> anim;
    Ref<Renderer> meshToFade;
    Ref<RigidBody> rb;
    Ref<SceneObject> playerCollider; // what the boat runs into
    Ref<SceneObject> disappearParticles;
    Ref<VFXVolumeFader> vFXVolumeFader;
    Asset<AudioClip> appearSFXClip, impactSFXClip;
    Ref<AudioSource> movementAudioSource;
    Asset<VibrationData> spawnVibration;
    float maxSpeed = 5;
    float acceleration = 1;
    float initialSpeed = 10;
    float turnSpeed = 1;             // how fast it turns ever faster
    float dodgeSensitivity = 0.7f;   // cosine of the angle from which on the boat has dodged
    float delayBeforeDestroying = 0; // seconds

    void Activate() override;

    static void Describe(TypeBuilder<PhantomSharkWorldEvent>& type);

private:
    void OnCreated() override;
    void OnFixedStep() override;
    void OnTriggerEntered(Collider& other) override;
    void Steer();
    void Swim();
    void Leave() override;
    Tween& LerpOpacityTo(float target, float seconds);

    PhantomSharkState currentState = PhantomSharkState::Appear;
    float currentTurnSpeed = 0;
    float currentVelocity = 0;
    float currentOpacityVal = 0;
    Tween opacityTween;
};

enum class GreatWhiteState { SWIMMING, SEEKING_PLAYER, DESPAWNING };
inline EnumTable Describe(GreatWhiteState) {
    using enum GreatWhiteState;
    return EnumTable::Of<SWIMMING, SEEKING_PLAYER, DESPAWNING>();
}

// Swims around the boat, along the points of its event, and then comes for it; the closer, the deeper and more quietly.
class GreatWhiteWorldEvent final : public WorldEvent {
public:
    float waypointDistanceThreshold = 0; // metres
    float playerDistanceThreshold = 0;   // from which on it sinks
    float despawnDistanceThreshold = 0;
    float downY = 0;
    float idleSpeed = 0;
    float pursueSpeed = 0;
    Ref<NavigationAgent> navMeshAgent;
    Ref<Transform> model;
    float maxSeekTimeSec = 0;
    Curve playerProximityDepth; // share of downY by its closeness from 0 to 1
    float rotationSpeed = 0;
    Ref<AudioSource> audioSource;

    void Activate() override;
    void ForceDespawn();

    static void Describe(TypeBuilder<GreatWhiteWorldEvent>& type);

private:
    static constexpr float timeBetweenPathUpdates = 0.5f;

    void OnCreated() override;
    void OnFrame() override;
    void FollowPath();
    void SeekPlayer();
    void Hide(float distance);

    GreatWhiteState currentState = GreatWhiteState::SWIMMING;
    std::vector<Vector3> path;
    std::size_t pathIndex = 0;
    double timeOfLastPathUpdate = 0;
    float timeSpentSeeking = 0;
    Vector3 prevPos{0, 0, 0};
};

} // namespace murkwell
