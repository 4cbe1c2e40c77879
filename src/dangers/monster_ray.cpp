/*
 * Drives a ray that dissolves into view, follows the boat with a navigation agent and, by its
 * type, bites, strikes with its tail or just shadows it. Activate leads to Spawn, whose tween ends
 * in following; from then on the frame update starts attacks or asks for the end, and Leave
 * dissolves the body before it vanishes. These steps share the state, a few timers and a single
 * dissolve tween. Attacks come and go through handlers added at their start and removed when their
 * animation completes.
 */
#include "dangers/monster_ray.h"

#include "boat/boat_place.h"
#include "core/game_manager.h"
#include "dangers/bodies.h"
#include "dangers/hunting.h"
#include "dangers/variable_player_damager.h"
#include "dangers/vfx_volume_fader.h"
#include "dangers/world_event_manager.h"
#include "engine/animation/animator.h"
#include "engine/audio/audio_source.h"
#include "engine/math/approach.h"
#include "engine/math/random.h"
#include "engine/navigation/navigation_agent.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/renderer.h"
#include "places/animation_events.h"
#include "sound/audio_player.h"
#include "sound/fade_audio.h"
#include "sound/vibration_manager.h"

namespace murkwell {

void MonsterRayWorldEvent::OnCreated() {
    // The agent only moves the ray; the model is turned separately in OnFrame, and the two would
    // otherwise compete.
    navMeshAgent->turns = false;
    navMeshAgent->speed = moveSpeed;
    prevPos = model->Position();
    const Vector3 boat = BoatTransform().Position();
    // Looks at the boat at its own height, so it doesn't tilt up towards the surface.
    model->LookAt({boat.x, prevPos.y, boat.z});
    SetOnBody(*meshRenderer, "_DissolveAmount", currentDissolveVal);
    SwitchDetectors(false);
}

void MonsterRayWorldEvent::Activate() {
    Log("Activate()");
    WorldEvent::Activate();
    FadeIn(*swimAudio, 1, 1);
    Spawn();
}

void MonsterRayWorldEvent::Spawn() {
    Log("Spawn()");
    currentState = MonsterRayState::SPAWNING;
    dissolveAudio->Play();
    LerpDissolveAmount(0, spawnDurationSec).OnCompleted(this, [this] { currentState = MonsterRayState::FOLLOWING; });
}

Tween& MonsterRayWorldEvent::LerpDissolveAmount(float target, float seconds) {
    // Only one tween may write the dissolve value. If the ray has to leave while still appearing,
    // the new tween takes over from the amount reached so far.
    dissolveTween.Kill();
    dissolveTween = TweenValue(*this, &MonsterRayWorldEvent::currentDissolveVal, target, seconds);
    return dissolveTween.OnStep(this, [this] { SetOnBody(*meshRenderer, "_DissolveAmount", currentDissolveVal); });
}

void MonsterRayWorldEvent::OnFrame() {
    const float distance = DistanceToBoat(*this);
    if (currentState == MonsterRayState::FOLLOWING) Follow(distance);
    KeepPace();
    // Within the stopping distance it neither picks a new destination nor turns, so it doesn't
    // jitter beside the boat.
    if (currentState != MonsterRayState::DESPAWNING && distance > navMeshAgent->stoppingDistance) {
        Chase();
        TurnAlongWay(*model, prevPos, rotationSpeed * Time::delta);
    }
    // Taken last, so that the next frame can tell from the difference which way the model has
    // moved.
    prevPos = model->Position();
}

void MonsterRayWorldEvent::Follow(float distance) {
    const bool isShadow = monsterRayType == murkwell::MonsterRayType::SHADOW;
    // Counts unbroken time in range: one frame outside sets it back to 0. Both timers stand still
    // during an attack, as this runs only while following.
    timeWithinAttackRange = distance < attackRange ? timeWithinAttackRange + Time::delta : 0;
    timeSpentFollowing += Time::delta;

    if (timeSpentFollowing > maxFollowDurationSec) return Despawn();
    // One hit is enough: after it no further attack starts, and the ray leaves once despawnDelay
    // has passed. After a miss it may try again when the cooldown is over.
    if (!isShadow && !hasHitPlayer && timeWithinAttackRange >= timeUntilAttack &&
        Time::now > timeOfLastAttack + attackCooldownSec)
        return DoAttack();
    if (hasHitPlayer && Time::now > timeOfPlayerHit + despawnDelay) return Despawn();
    // A shadow never attacks; where the others would strike, it goes away.
    if (isShadow && timeWithinAttackRange > timeUntilAttack) Despawn();
}

void MonsterRayWorldEvent::KeepPace() const {
    if (currentState == MonsterRayState::DESPAWNING) {
        navMeshAgent->speed = 0;
        return;
    }
    // The scalar applies after the clamp, so the result may lie outside the limits. With a
    // moveSpeed of 5, a modifier of 2, limits of 4 and 8 and a scalar of 1.5, 10 is cut to 8 and
    // becomes 12.
    const float speed = moveSpeedScalar * SpeedWithBoat(moveSpeed, boatSpeedMin, boatSpeedMax);
    navMeshAgent->speed = Approach(navMeshAgent->speed, speed, Time::delta);
}

void MonsterRayWorldEvent::Chase() {
    // Limits how often a new path is asked for; in between, the agent keeps heading for the boat's
    // earlier position.
    if (Time::now <= timeOfLastDestinationSet + timeBetweenDestinationSetsSec) return;
    timeOfLastDestinationSet = Time::now;
    const Vector3 boat = BoatTransform().Position();
    navMeshAgent->SetDestination(boat);
    // Without a complete path the boat can't be reached, and that ends the chase just as a safe
    // zone does.
    const bool isOutOfReach = navMeshAgent->Status() != PathStatus::COMPLETE;
    if (isOutOfReach || Game().WorldEventManager->DoesHitSafeZone(boat)) Despawn();
}

void MonsterRayWorldEvent::DoAttack() {
    Log("DoAttack()");
    currentState = MonsterRayState::ATTACKING;
    SwitchDetectors(true);
    // Added for each attack and removed when it completes; otherwise a second attack would handle
    // each hit twice.
    variablePlayerDamager->PlayerHit.Add(this, &MonsterRayWorldEvent::OnPlayerHit);
    animationEvents->OnComplete.Add(this, &MonsterRayWorldEvent::OnAttackAnimationComplete);
    const bool isTail = monsterRayType == murkwell::MonsterRayType::TAIL_ATTACK;
    variablePlayerDamager->damagePoints = isTail ? 2 : 1;
    animator->SetTrigger(isTail ? "tail-attack" : "bite-attack");
    attackAudio->clip = Random::Pick(attackClips);
    attackAudio->Play();
}

void MonsterRayWorldEvent::SwitchDetectors(bool areOn) const {
    for (const auto& detector : variablePlayerDamager->playerDetectors) detector->object->SetActive(areOn);
}

void MonsterRayWorldEvent::OnPlayerHit() {
    Log("OnPlayerHit()");
    Game().AudioPlayer->PlaySFX(attackSFX, AudioLayer::SFX_PLAYER);
    // Only noted here. Follow acts on it after the attack animation, so the ray doesn't turn away
    // in mid-bite.
    hasHitPlayer = true;
    timeOfPlayerHit = Time::now;
    hitVFX->SetActive(true);
    Shake(hitVibration);
}

void MonsterRayWorldEvent::OnAttackAnimationComplete() {
    Log("OnAttackAnimationComplete()");
    SwitchDetectors(false);
    variablePlayerDamager->PlayerHit.Remove(this, &MonsterRayWorldEvent::OnPlayerHit);
    animationEvents->OnComplete.Remove(this, &MonsterRayWorldEvent::OnAttackAnimationComplete);
    // The next attack needs a fresh stay in range as well as the cooldown, which counts from the
    // end of this one.
    timeWithinAttackRange = 0;
    timeOfLastAttack = Time::now;
    // The chase goes on during an attack and may have ended it, so a ray that is already leaving
    // must not go back to following.
    if (currentState == MonsterRayState::ATTACKING) currentState = MonsterRayState::FOLLOWING;
}

void MonsterRayWorldEvent::Despawn() {
    Log("Despawn()");
    RequestEventFinish();
}

void MonsterRayWorldEvent::Leave() {
    // Set first, because OnFrame keeps running while the body dissolves: this state stops the
    // agent and ends chasing and turning.
    currentState = MonsterRayState::DESPAWNING;
    sanityModifier->SetActive(false);
    FadeOut(*swimAudio, despawnDurationSec);
    FadeOut(*panicAudio, despawnDurationSec);
    vFXVolumeFader->FadeOut(despawnDurationSec);
    dissolveAudio->Play();
    // Vanish waits for the tween, so the ray is gone only when fully dissolved.
    LerpDissolveAmount(1, despawnDurationSec).OnCompleted(this, &MonsterRayWorldEvent::Vanish);
}

void MonsterRayWorldEvent::Describe(TypeBuilder<MonsterRayWorldEvent>& type) {
    using Ray = MonsterRayWorldEvent;
    type.Base<WorldEvent>();
    type.Fields<&Ray::swimAudio, &Ray::panicAudio, &Ray::dissolveAudio, &Ray::attackAudio, &Ray::attackClips,
                &Ray::attackSFX, &Ray::navMeshAgent, &Ray::animationEvents, &Ray::model, &Ray::variablePlayerDamager,
                &Ray::animator, &Ray::hitVibration, &Ray::monsterRayType, &Ray::hitVFX, &Ray::meshRenderer,
                &Ray::sanityModifier, &Ray::vFXVolumeFader, &Ray::attackRange, &Ray::timeUntilAttack,
                &Ray::spawnDurationSec, &Ray::despawnDurationSec, &Ray::despawnDelay, &Ray::maxFollowDurationSec,
                &Ray::attackCooldownSec, &Ray::moveSpeed, &Ray::moveSpeedScalar, &Ray::boatSpeedMin, &Ray::boatSpeedMax,
                &Ray::rotationSpeed>();
    type.Property<&Ray::currentState>("currentState");
}

} // namespace murkwell
