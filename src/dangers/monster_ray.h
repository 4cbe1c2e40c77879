#pragma once

#include <vector>

#include "dangers/world_event.h"
#include "engine/audio/audio_clip.h"
#include "engine/reflection/enum_table.h"
#include "engine/tweens/tween.h"
#include "sound/vibration_data.h"

namespace engine {
class Animator;
class AudioSource;
class NavigationAgent;
class Renderer;
} // namespace engine

namespace murkwell {

class AnimationEvents;
class VariablePlayerDamager;
class VFXVolumeFader;

enum class MonsterRayType { SHADOW, BITE_ATTACK, TAIL_ATTACK };
inline EnumTable Describe(MonsterRayType) {
    using enum MonsterRayType;
    return EnumTable::Of<SHADOW, BITE_ATTACK, TAIL_ATTACK>();
}

enum class MonsterRayState { NONE, SPAWNING, FOLLOWING, ATTACKING, DESPAWNING };
inline EnumTable Describe(MonsterRayState) {
    using enum MonsterRayState;
    return EnumTable::Of<NONE, SPAWNING, FOLLOWING, ATTACKING, DESPAWNING>();
}

// A huge ray that takes shape near the boat and follows it. A shadow leaves after a while; others strike first, with
// their teeth or the harder tail, as soon as the boat has let them stay close for long enough.
class MonsterRayWorldEvent final : public WorldEvent {
public:
    Ref<AudioSource> swimAudio, panicAudio, dissolveAudio, attackAudio;
    std::vector<Asset<AudioClip>> attackClips;
    AssetReference<AudioClip> attackSFX; // of a hit
    Ref<NavigationAgent> navMeshAgent;
    Ref<AnimationEvents> animationEvents;
    Ref<Transform> model;
    Ref<murkwell::VariablePlayerDamager> variablePlayerDamager;
    Ref<Animator> animator;
    Asset<VibrationData> hitVibration;
    murkwell::MonsterRayType monsterRayType = murkwell::MonsterRayType::SHADOW;
    Ref<SceneObject> hitVFX;
    Ref<Renderer> meshRenderer;
    Ref<SceneObject> sanityModifier;
    Ref<VFXVolumeFader> vFXVolumeFader;

    float attackRange = 0;     // metres
    float timeUntilAttack = 0; // seconds within the range; after them a shadow leaves
    float spawnDurationSec = 0;
    float despawnDurationSec = 0;
    float despawnDelay = 0; // seconds after a hit
    float maxFollowDurationSec = 0;
    float attackCooldownSec = 0;
    // Its speed is that of the boat's engine, within the limits.
    float moveSpeed = 0;
    float moveSpeedScalar = 1;
    float boatSpeedMin = 0;
    float boatSpeedMax = 0;
    float rotationSpeed = 0; // share of a turn a second

    void Activate() override;

    static void Describe(TypeBuilder<MonsterRayWorldEvent>& type);

private:
    static constexpr float timeBetweenDestinationSetsSec = 0.35f;

    void OnCreated() override;
    void OnFrame() override;
    void Leave() override;

    void Spawn();
    void Despawn();
    void Follow(float distance);
    void KeepPace() const;
    void Chase();
    void DoAttack();
    void OnAttackAnimationComplete();
    void OnPlayerHit();
    void SwitchDetectors(bool areOn) const;
    Tween& LerpDissolveAmount(float target, float seconds);

    MonsterRayState currentState = MonsterRayState::NONE;
    Vector3 prevPos{0, 0, 0};
    bool hasHitPlayer = false;
    double timeOfPlayerHit = 0;
    double timeOfLastAttack = 0; // its end
    double timeOfLastDestinationSet = 0;
    float timeWithinAttackRange = 0;
    float timeSpentFollowing = 0;
    float currentDissolveVal = 1; // 1 is invisible
    Tween dissolveTween;
};

} // namespace murkwell
