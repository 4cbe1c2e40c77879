/*
 * Drives a large hunter that patrols a path and chases the boat while smaller monsters are
 * attached to it. OnFrame waits for the player, then makes the calls, tries an attack, changes the
 * mode and adjusts the speed, in that order. ReturnToPath and BeginChasing switch between two
 * followers, of which one at most is enabled. An attack starts in DoAttack and goes on through
 * events: the animation reports the lunge and the end, and playerDetector reports a hit.
 */
#include "monsters/ds_big_monster.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "abilities/ability_data.h"
#include "abilities/player_ability_manager.h"
#include "boat/boat_place.h"
#include "boat/player.h"
#include "boat/player_stats.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "dangers/hunting.h"
#include "engine/animation/animator.h"
#include "engine/audio/audio_source.h"
#include "engine/math/approach.h"
#include "engine/math/random.h"
#include "engine/navigation/navigation_agent.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "hold/grid_manager.h"
#include "places/monitors.h"
#include "settings/settings_save_data.h"
#include "sound/vibration_manager.h"

namespace murkwell {
namespace {

constexpr float responseDelay = 1.5f; // seconds from a latch to the roar
// Taking frame times from infinity leaves infinity, so the countdown in Call can't run out until a
// latch sets a real time.
constexpr float noCallDue = std::numeric_limits<float>::infinity();

} // namespace

void DSBigMonster::OnCreated() {
    // Both start switched off; the first ChangeMode finds the mode NONE and enables the path.
    targetFollow->SetEnabled(false);
    simplePathFollow->SetEnabled(false);
}

void DSBigMonster::OnEnabled() {
    Listen(targetFollow->OnPathError, &DSBigMonster::ReturnToPath);
    Listen(animationEvents->OnLungeStart, &DSBigMonster::OnLungeStart);
    Listen(animationEvents->OnAttackComplete, &DSBigMonster::OnAttackComplete);
    Listen(Events().OnMonsterAttachedToPlayer, &DSBigMonster::OnMonsterAttachedToPlayer);
    Listen(Abilities().OnToggled(banishAbility), &DSBigMonster::OnBanishToggled);
    nextIdleCall.Draw(timeBetweenIdleCallsMin, timeBetweenIdleCallsMax);
}

void DSBigMonster::OnFrame() {
    // The player may not be there yet. The frame that finds it only hands it to targetFollow,
    // which BeginChasing relies on.
    if (!player) {
        player = Game().Player;
        if (player) targetFollow->Init(player->object);
        return;
    }
    Call();
    // The mode stays CHASING during an attack. It is HasRested that keeps a second one from
    // starting, as DoAttack has just set the time.
    if (currentMode == DSBigMonsterMode::CHASING && HasRested() && !IsBanished() &&
        DistanceToBoat(*this) < attackDistanceThreshold &&
        HasClearLineToBoat(*this, attackDistanceThreshold, viewLayerMask))
        DoAttack();
    ChangeMode();
    navMeshAgent->speed = Approach(navMeshAgent->speed, currentSpeedTarget, Time::delta);
}

// Idle calls wait while a roar was recent.
void DSBigMonster::Call() {
    timeUntilResponseCall -= Time::delta;
    // A latch sets 1.5 seconds; with frames of half a second the roar comes on the third.
    if (timeUntilResponseCall <= 0) {
        timeUntilResponseCall = noCallDue;
        timeOfLastResponseCall = Time::now;
        PlayCall(responseCallAudioClip);
    }
    if (currentMode == DSBigMonsterMode::NONE) return;
    if (!nextIdleCall.Pass() || Time::now <= timeOfLastResponseCall + timeBetweenResponseCalls) return;
    nextIdleCall.Draw(timeBetweenIdleCallsMin, timeBetweenIdleCallsMax);
    PlayCall(idleCallAudioClip);
}

void DSBigMonster::PlayCall(const Asset<AudioClip>& clip) {
    // The pitch stays on the source until the next call, and the attack sound, which sets none,
    // shares that source.
    audioSource->pitch = Random::Range(audioClipPitchMin, audioClipPitchMax);
    audioSource->PlayOnce(clip);
}

bool DSBigMonster::IsBanished() const { return Abilities().GetIsAbilityActive(banishAbility); }
// With an attackDelay of 10 and a last strike at 100, this turns true just after 110.
bool DSBigMonster::HasRested() const { return Time::now > timeOfLastAttack + attackDelay; }

void DSBigMonster::ChangeMode() {
    const bool isHeld = Game().PlayerStats->AttachedMonsterCount > 0;
    // A chase ends here once nothing is attached to the boat any more. The boat's distance is not
    // asked about, as it matters only for starting one.
    if (currentMode == DSBigMonsterMode::NONE || (currentMode == DSBigMonsterMode::CHASING && !isHeld)) {
        ReturnToPath();
    } else if (currentMode == DSBigMonsterMode::PATROLLING && !IsBanished() && isHeld && HasRested() &&
               proximityMonitor->CurrentProximity < playerDetectionThreshold) {
        BeginChasing();
    }
}

// The common way back to patrol: after a path error, a finished attack, a banishment or a lost
// hold.
void DSBigMonster::ReturnToPath() {
    targetFollow->SetEnabled(false);
    simplePathFollow->SetEnabled(true);
    simplePathFollow->MoveToClosestPathPoint();
    currentMode = DSBigMonsterMode::PATROLLING;
    currentSpeedTarget = patrolSpeed;
}

void DSBigMonster::BeginChasing() {
    // Measured from the lair to the boat, not from the hunter, and only at the start of a chase.
    // On refusal the mode stays PATROLLING, so the next frame can try again.
    if (glm::distance(targetFollow->Target->transform->Position(), AnchorTransform->Position()) >= DeaggroRange) return;
    simplePathFollow->SetEnabled(false);
    targetFollow->SetEnabled(true);
    currentMode = DSBigMonsterMode::CHASING;
    currentSpeedTarget = chaseSpeed;
}

void DSBigMonster::OnMonsterAttachedToPlayer() {
    if (Time::now > timeOfLastResponseCall + timeBetweenResponseCalls)
        timeUntilResponseCall = std::min(timeUntilResponseCall, responseDelay);
}

void DSBigMonster::DoAttack() {
    boatHitEffects->SetActive(false);
    timeOfLastAttack = Time::now;
    // Listens for the length of one attack only. The first hit removes the listener, so a strike
    // does its damage once.
    playerDetector->OnPlayerDetected.Add(this, &DSBigMonster::OnPlayerHit);
    animator->SetTrigger("attack");
}

void DSBigMonster::OnLungeStart() {
    Events().TriggerDismissAndSuppressDSLittleMonsters(littleMonsterSuppressionDuration);
}

void DSBigMonster::OnPlayerHit() {
    boatHitEffects->SetActive(true);
    playerDetector->OnPlayerDetected.Remove(this, &DSBigMonster::OnPlayerHit);
    audioSource->PlayOnce(attackAudioClip);
    Shake(hitVibration);
    // Holds the agent still after a hit until OnAttackComplete enables it again.
    navMeshAgent->SetEnabled(false);
    if (instaKill) return player->Die();
    const bool isNightmare = Settings().CurrentGameMode() == GameMode::NIGHTMARE;
    // Nightmare adds one point, so 2 become 3. With instaKill the inventory takes no damage, as
    // the method has already returned.
    Grids().AddDamageToInventory(damagePoints + (isNightmare ? 1 : 0), -1, -1);
}

void DSBigMonster::OnAttackComplete() {
    // Set a second time, so that the rest counts from the end of the strike and not from its
    // start.
    timeOfLastAttack = Time::now;
    navMeshAgent->SetEnabled(true);
    ReturnToPath();
    // After a miss the listener is still there and would let a later touch count as a hit.
    playerDetector->OnPlayerDetected.Remove(this, &DSBigMonster::OnPlayerHit);
}

// Matters only when the ability comes on during a chase. While it stays active, IsBanished keeps
// ChangeMode from starting another.
void DSBigMonster::OnBanishToggled(bool isActive) {
    if (!isActive || currentMode != DSBigMonsterMode::CHASING) return;
    Events().TriggerThreatBanished(true);
    ReturnToPath();
}

void DSBigMonsterAnimationEvents::Describe(TypeBuilder<DSBigMonsterAnimationEvents>& type) {
    type.Base<Component>();
    // Registered by name for the attack animation. Without AttackComplete, an agent stopped by a
    // hit would stay off.
    type.Method<&DSBigMonsterAnimationEvents::AttackComplete>("AttackComplete");
    type.Method<&DSBigMonsterAnimationEvents::LungeStart>("LungeStart");
}

void DSBigMonster::Describe(TypeBuilder<DSBigMonster>& type) {
    type.Base<Component>();
    type.Fields<&DSBigMonster::navMeshAgent, &DSBigMonster::simplePathFollow, &DSBigMonster::targetFollow,
                &DSBigMonster::playerDetector, &DSBigMonster::patrolSpeed, &DSBigMonster::chaseSpeed,
                &DSBigMonster::playerDetectionThreshold, &DSBigMonster::proximityMonitor, &DSBigMonster::audioSource,
                &DSBigMonster::idleCallAudioClip, &DSBigMonster::responseCallAudioClip, &DSBigMonster::attackAudioClip,
                &DSBigMonster::boatHitEffects, &DSBigMonster::audioClipPitchMin, &DSBigMonster::audioClipPitchMax,
                &DSBigMonster::timeBetweenResponseCalls, &DSBigMonster::timeBetweenIdleCallsMin,
                &DSBigMonster::timeBetweenIdleCallsMax, &DSBigMonster::littleMonsterSuppressionDuration,
                &DSBigMonster::attackDelay, &DSBigMonster::attackDistanceThreshold, &DSBigMonster::hitVibration,
                &DSBigMonster::instaKill, &DSBigMonster::viewLayerMask, &DSBigMonster::damagePoints,
                &DSBigMonster::animationEvents, &DSBigMonster::animator, &DSBigMonster::banishAbility>();
    type.Property<&DSBigMonster::currentMode>("currentMode");
}

} // namespace murkwell
