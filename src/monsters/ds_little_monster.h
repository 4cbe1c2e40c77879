#pragma once

#include <vector>

#include "core/countdown.h"
#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/audio/audio_clip.h"
#include "engine/events/event.h"
#include "engine/objects/component.h"
#include "engine/objects/layers.h"

namespace engine {
class Animator;
class AudioSource;
class ParticleSystem;
class RigidBody;
} // namespace engine

namespace murkwell {

class VibrationData;

// What differs within a swarm.
struct DSMonsterSpawnConfig {
    float speed = 0;            // its push
    float turnSpeed = 0;        // the share of a turn towards the boat in a second
    float wiggleAmount = 0;     // degrees
    float wiggleSpeed = 0;      // radians a second
    float viewDistance = 0;     // metres
    float circleSpeed = 0;      // around its home, in radians a second
    float circleDistance = 0;   // metres
    float lookFrequencySec = 0; // from one look for the boat to the next

    static void Describe(TypeBuilder<DSMonsterSpawnConfig>& type);
};

// What a swarm has in common. Lengths are metres.
struct DSMonsterNest {
    Ref<Transform> homeAnchor;
    bool canLosePlayerBySight = false;
    float attachDistanceThreshold = 0;  // from the boat, within which it holds it
    float maxRange = 0;                 // from home to the boat, beyond which it does not care
    float displacedDespawnDistance = 0; // from home, beyond which an idle one vanishes

    static void Describe(TypeBuilder<DSMonsterNest>& type);
};

enum class DSMonsterState { IDLE, CHASING, DESPAWNING, RETURNING_HOME };
inline EnumTable Describe(DSMonsterState) {
    using enum DSMonsterState;
    return EnumTable::Of<IDLE, CHASING, DESPAWNING, RETURNING_HOME>();
}

// One of a swarm: it circles its nest, swims at the boat that it sees, and holds it back.
class DSLittleMonster final : public Component {
public:
    Event<Ref<DSLittleMonster>> OnDespawn;

    void Init(const DSMonsterSpawnConfig& newConfig, const DSMonsterNest& newNest);
    void Despawn(bool ignoreIfChasing, bool isBanish);
    void DismissAndSuppress(float duration); // home, and blind for so many seconds
    bool IsDespawning() const { return currentState == DSMonsterState::DESPAWNING; }

    // For its clips.
    void OnDespawnComplete();
    void EnableParticleEmission();

    static void Describe(TypeBuilder<DSLittleMonster>& type);

private:
    using enum DSMonsterState;

    void OnEnabled() override;
    void OnFrame() override;
    void OnFixedStep() override;
    void OnDestroyed() override { Detach(); }
    void OnCollisionEntered(const Contact& contact) override;
    void OnTriggerEntered(Collider& other) override;
    void OnGameModeChanged();

    void Swim();
    Vector3 Aim() const;
    void LookForPlayer();
    bool SeesPlayer() const;
    void CheckHomeDistance();
    void WiggleTurn();
    void UpdateAttachment();
    void Attach();
    void Detach();
    void TryDoLatchedCall();
    void SendHome() { currentState = DSMonsterState::RETURNING_HOME; }

    Ref<Animator> piranhaAnimator;
    LayerMask layerMask;
    Ref<RigidBody> rb;
    Ref<ParticleSystem> foamParticles;
    Ref<AudioSource> audioSource;
    std::vector<Asset<AudioClip>> latchedCallAudioClips;
    Asset<AudioClip> detectAudioClip, screamAudioClip;
    float latchedCallDelayMin = 0;
    float latchedCallDelayMax = 0;
    Asset<VibrationData> latchVibration;

    DSMonsterSpawnConfig config;
    DSMonsterNest nest;
    DSMonsterState currentState = DSMonsterState::IDLE;
    bool isCountedAsAttached = false;
    double timeOfLastLook = 0;
    float suppressionTimer = 0;
    Countdown nextLatchedCall;
};

} // namespace murkwell
