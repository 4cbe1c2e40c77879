#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/audio/audio_clip.h"
#include "engine/events/event.h"
#include "engine/math/vectors.h"
#include "engine/objects/component.h"
#include "engine/reflection/enum_table.h"

namespace engine {
class Animator;
class AudioSource;
class NavigationAgent;
} // namespace engine

namespace murkwell {

class AbilityData;
class FieldOfView;
class TSMonster;
class VibrationData;
class WorldEventData;

// Stands beside the creature's animator, whose clips call it.
class TSMonsterAnimationEvents final : public Component {
public:
    Ref<TSMonster> tsMonster;
    Event<> EmergeCompleteAction;
    Event<> PeekCompleteAction;

    void OnEmergeComplete() { EmergeCompleteAction.Raise(); }
    void OnPeekComplete() { PeekCompleteAction.Raise(); }
    void PlayEmergeSFX();
    void PlaySubmergeSFX();

    static void Describe(TypeBuilder<TSMonsterAnimationEvents>& type);
};

enum class TSMonsterState { SPAWNING, PEEKING, EMERGING, SEARCHING, DRAINING, DESPAWNING };
inline EnumTable Describe(TSMonsterState) {
    using enum TSMonsterState;
    return EnumTable::Of<SPAWNING, PEEKING, EMERGING, SEARCHING, DRAINING, DESPAWNING>();
}

// The creature of the mangroves. It rises and looks for what moves; whom it has noticed, it follows and drives mad.
class TSMonster final : public Component {
public:
    Event<> OnDespawned; // it has sunk

    void Despawn();
    void PlayEmergeSFX();
    void PlaySubmergeSFX();

    static void Describe(TypeBuilder<TSMonster>& type);

private:
    using enum TSMonsterState;

    void OnEnabled() override;
    void OnFrame() override;
    void OnPeekComplete();
    void OnEmergeComplete();
    void OnDespawnComplete() { OnDespawned.Raise(); }
    void OnBanishToggled(bool isActive);
    void OnGameModeChanged();

    void Live();
    void Peek();
    void Search();
    void Drain();
    bool DoesPathReachPlayer(); // a new one, to be followed
    void CountLoss();
    bool IsPlayerNoticed() const;
    void TurnTowardsPlayer(Transform& turned) const;
    void PlayLoops();

    Ref<AudioSource> scanAudio, drainAudio, audioSource;
    std::vector<Asset<AudioClip>> emergeClips, splashClips, submergeClips;
    Ref<Animator> animator;
    Ref<TSMonsterAnimationEvents> animationEvents;
    Ref<FieldOfView> eye;
    Asset<AbilityData> banishAbility;
    Ref<NavigationAgent> navMeshAgent;
    float peekTimeUntilEmergeSec = 0;
    float detectTimeUntilDrainSec = 0;
    float searchTimeUntilGiveUpSec = 0;
    float lossTimeUntilLoseDetectionSec = 0;
    float velocityMagnitudeThreshold = 0;        // of the boat, from which on it is noticed
    float angularVelocityMagnitudeThreshold = 0; // or from this one on, in radians a second
    float rotationSpeedRadPerSec = 0;
    float timeBetweenRepaths = 0;
    float spawnDistanceThreshold = 0;  // metres from where it rose
    float arriveDistanceThreshold = 0; // metres from the boat at which a path may end
    Asset<VibrationData> spawnVibration, sanityDrainVibration;
    float minTimeSpentDraining = 0;
    Asset<WorldEventData> vineAttackData;

    TSMonsterState currentState = SPAWNING;
    Vector3 spawnPos{0, 0, 0};
    float timeSpentDraining = 0;
    float timeSpentPeeking = 0;
    float timeSpentDetectingPlayer = 0;
    float timeSpentLostPlayer = 0;
    float timeUntilSearchExpires = 0;
    float timeUntilRepath = 0;
    float currentDrainVolume = 0;
    float currentScanVolume = 0;
};

} // namespace murkwell
