#pragma once

#include <limits>

#include "core/countdown.h"
#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/audio/audio_clip.h"
#include "engine/events/event.h"
#include "engine/objects/component.h"
#include "engine/objects/layers.h"
#include "places/path_followers.h"

namespace engine {
class Animator;
class AudioSource;
} // namespace engine

namespace murkwell {

class AbilityData;
class Player;
class PlayerProximityMonitor;
class VibrationData;

// Stands beside the hunter's animator, whose attack calls it.
class DSBigMonsterAnimationEvents final : public Component {
public:
    Event<> OnAttackComplete;
    Event<> OnLungeStart;

    void AttackComplete() { OnAttackComplete.Raise(); }
    void LungeStart() { OnLungeStart.Raise(); }

    static void Describe(TypeBuilder<DSBigMonsterAnimationEvents>& type);
};

enum class DSBigMonsterMode { NONE, PATROLLING, CHASING };
inline EnumTable Describe(DSBigMonsterMode) {
    using enum DSBigMonsterMode;
    return EnumTable::Of<NONE, PATROLLING, CHASING>();
}

// The hunter of the smithies swims around its lair, and comes for boats that its small ones hold.
class DSBigMonster final : public Component {
public:
    Ref<Transform> AnchorTransform; // the lair
    float DeaggroRange = 0;         // metres from there to the boat, within which a hunt can begin

    void Init(const RouteConfig& route) { simplePathFollow->Init(route); }

    static void Describe(TypeBuilder<DSBigMonster>& type);

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnFrame() override;

    bool IsBanished() const;
    void Call();
    void PlayCall(const Asset<AudioClip>& clip);
    void ChangeMode();
    void ReturnToPath();
    void BeginChasing();
    bool HasRested() const; // since its last strike

    void DoAttack();
    void OnLungeStart();
    void OnPlayerHit();
    void OnAttackComplete();
    void OnMonsterAttachedToPlayer();
    void OnBanishToggled(bool isActive);

    Ref<NavigationAgent> navMeshAgent;
    Ref<SimplePathFollow> simplePathFollow;
    Ref<TargetFollow> targetFollow;
    Ref<PlayerDetector> playerDetector; // on what strikes
    float patrolSpeed = 0;
    float chaseSpeed = 0;
    float playerDetectionThreshold = 0; // metres
    Ref<PlayerProximityMonitor> proximityMonitor;
    Ref<AudioSource> audioSource;
    Asset<AudioClip> idleCallAudioClip, responseCallAudioClip, attackAudioClip;
    Ref<SceneObject> boatHitEffects;
    float audioClipPitchMin = 1;
    float audioClipPitchMax = 1;
    float timeBetweenResponseCalls = 0;
    float timeBetweenIdleCallsMin = 0;
    float timeBetweenIdleCallsMax = 0;
    float littleMonsterSuppressionDuration = 0;
    float attackDelay = 0;             // seconds from one strike to the next, and to the next hunt
    float attackDistanceThreshold = 0; // metres
    Asset<VibrationData> hitVibration;
    bool instaKill = false;
    LayerMask viewLayerMask;
    int damagePoints = 0;
    Ref<DSBigMonsterAnimationEvents> animationEvents;
    Ref<Animator> animator;
    Asset<AbilityData> banishAbility;

    Ref<Player> player;
    DSBigMonsterMode currentMode = DSBigMonsterMode::NONE;
    float currentSpeedTarget = 0;
    double timeOfLastAttack = 0;
    double timeOfLastResponseCall = 0;
    Countdown nextIdleCall;
    float timeUntilResponseCall = std::numeric_limits<float>::infinity(); // none is due
};

} // namespace murkwell
