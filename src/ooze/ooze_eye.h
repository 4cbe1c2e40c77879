/*
 * Declares the eye, an animated ooze event that wanders, follows the boat and goes soon after
 * reaching it. The first group of fields is set from outside through Describe, and the second is
 * the state that the checks in OnFrame pass from one to the next. Points in time are doubles and
 * lengths of time are floats, so their sums are worked out in double.
 */
#pragma once

#include <vector>

#include "engine/audio/audio_clip.h"
#include "ooze/ooze_event.h"

namespace engine {
class AudioSource;
class NavigationAgent;
} // namespace engine

namespace murkwell {

class VFXVolumeFader;

// Drifts about in the ooze and follows a boat that comes near. Who is looked at by it loses his calm.
class OozeEye final : public AnimatedOozeEvent {
public:
    // Being asked to finish and being banished take the same way out, so the eye leaves with the
    // same sound and animation in both cases.
    void RequestEventFinish() override { QueueDespawn(); }

    static void Describe(TypeBuilder<OozeEye>& type);

private:
    void OnCreated() override;
    void OnFrame() override;
    void OnSpawnComplete() override;
    void OnBanish() override { QueueDespawn(); }
    void OnSignal() override;
    void Finish() override;

    void TrySeekPlayer();
    bool CanSeePlayer() const;
    void Follow();
    void OnReachedPlayer();
    void Wander();
    void RestAtDestination();
    void QueueDespawn();
    void PlayOneOf(const std::vector<Asset<AudioClip>>& clips);
    void PlayIdleClip();

    Asset<ObjectTemplate> despawnVFX;
    Ref<Transform> vfxSpawnLocation;
    Ref<NavigationAgent> navMeshAgent;
    float maxDistanceAwayFromSpawnPosition = 0; // of a boat that it follows
    float wanderDistanceAwayFromSpawnPosition = 0;
    // Must be above 0: the test is strictly less than, so at 0 the eye would not count as arrived
    // and would not pick a new place.
    float wanderArriveThreshold = 0;
    float wanderHoldDurationSecMin = 0;
    float wanderHoldDurationSecMax = 0;
    // Reaching the boat is judged at one metre more than this.
    float seekStoppingDistance = 0;
    float seekRange = 0;
    float seekCheckIntervalSec = 0;
    float despawnDurationSec = 0;
    Ref<SceneObject> sanityModifier;
    Ref<VFXVolumeFader> vFXVolumeFader;
    float quickDespawnTimeSecMin = 0; // once it has reached the boat
    float quickDespawnTimeSecMax = 0;
    float timeBetweenIdleClips = 0;
    Ref<AudioSource> audioSource;
    std::vector<Asset<AudioClip>> attackAudioClips, ambientCallAudioClips, idleAudioClips;

    // Fixed at creation. Both the wandering and the limit on following are measured from here, not
    // from where the eye is now.
    Vector3 spawnPosition{0, 0, 0};
    Vector3 idleDestination{0, 0, 0};
    bool isSpawnComplete = false;
    // Turned on when the eye is up, and off once it has reached the boat or is leaving.
    bool canSeekPlayer = false;
    bool isSeekingPlayer = false;
    bool hasReachedPlayer = false;
    bool isHoldingAtWanderDestination = false;
    // This and timeUntilDespawn mean something only once hasReachedPlayer is set.
    double timeOfReachedPlayer = 0;
    float timeUntilDespawn = 0;
    double timeOfLastSeekCheck = 0;
    double timeArrivedAtWanderDestination = 0;
    float wanderHoldDurationSec = 0;
    double timeOfLastIdleClip = 0;
};

} // namespace murkwell
