/*
 * Declares the monster, an animated ooze event that chases the boat and leaps at it. The first
 * group of fields is set from outside through Describe; the flags after it record how the chase
 * went. They start false and are not reset, so they describe one life of one monster.
 */
#pragma once

#include <vector>

#include "engine/audio/audio_clip.h"
#include "ooze/ooze_event.h"

namespace engine {
class AudioSource;
class ImpulseSource;
class NavigationAgent;
} // namespace engine

namespace murkwell {

class VariablePlayerDamager;
class VibrationData;

// Chases the boat through the ooze, and ends with a leap at it.
class OozeMonster final : public AnimatedOozeEvent {
public:
    static void Describe(TypeBuilder<OozeMonster>& type);

private:
    void OnCreated() override;
    void OnFrame() override;
    void OnSpawnComplete() override;
    void OnBanish() override;
    void OnSignal() override;
    void Finish() override;
    void OnPlayerHit();

    void TrySeekPlayer();
    // Without a lunge the speed and the two fading sounds are left alone, but the animation and
    // the attack sound are the same.
    void QueueDespawn(bool withLunge);

    Ref<NavigationAgent> navMeshAgent;
    float repathIntervalSec = 0;
    // A distance equal to this is close enough.
    float lungeRange = 0;
    float baseSpeed = 0;
    // Reached gradually over lungeAccelerationTimeSec, from the speed it has when the leap starts.
    float lungeSpeed = 0;
    float lungeAccelerationTimeSec = 0;
    Asset<ObjectTemplate> despawnVFX;
    Ref<Transform> vfxSpawnLocation;
    Asset<ObjectTemplate> playerHitVFX;
    Ref<VariablePlayerDamager> variablePlayerDamager;
    Ref<ImpulseSource> impulseSource;
    Ref<SceneObject> hitVFX;
    // Must be above 0 for the achievement to be within reach, since the distance has to be less
    // than this.
    float proximityForAchievement = 0;
    Ref<AudioSource> swimAudioSource, vocalAudioSource, attackAudioSource;
    std::vector<Asset<AudioClip>> spawnSFX;
    Asset<AudioClip> attackSFX;
    Asset<VibrationData> spawnVibrationData;

    // Holds back the leap and the ordinary ways of leaving until the monster is up.
    bool isSpawnComplete = false;
    bool isBanished = false;
    // Limits the hit effects to one time and rules out the achievement.
    bool hasHitPlayer = false;
    bool hasBeenCloseEnoughToPlayerForAchievement = false;
    double timeOfLastRepath = 0;
};

} // namespace murkwell
