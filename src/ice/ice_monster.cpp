/*
 * Drives the monster through its states, from SPAWNING to the destruction of its object. When the
 * hunt animation ends, OnHuntComplete chooses between fish that are laid out, a chase after the
 * boat and leaving. OnFrame carries the travelling and turning states on, while a hit, a dialogue,
 * a banishment or a change of game mode can cut them short through Despawn. Triggers start the
 * animations, and the helper's actions report back when a step is done, so the last steps depend
 * on those reports.
 */
#include "ice/ice_monster.h"

#include <glm/geometric.hpp>

#include "abilities/ability_data.h"
#include "abilities/player_ability_manager.h"
#include "boat/boat_place.h"
#include "boat/player.h"
#include "core/application_events.h"
#include "core/custom_debug.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "dangers/hunting.h"
#include "dangers/peaceful_game.h"
#include "dangers/variable_player_damager.h"
#include "engine/animation/animator.h"
#include "engine/async/waits.h"
#include "engine/audio/audio_source.h"
#include "engine/math/approach.h"
#include "engine/math/random.h"
#include "engine/math/rotations.h"
#include "engine/navigation/navigation_agent.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/time.h"
#include "engine/physics/physics.h"
#include "engine/reflection/type_builder.h"
#include "ice/ice_monster_animation_helper.h"
#include "places/path_followers.h"
#include "saves/save_data.h"
#include "settings/settings_save_data.h"
#include "sound/hit_audio.h"
#include "story/murkwell_dialogue_runner.h"

namespace murkwell {
namespace {

constexpr float nearFood = 0.5f; // metres

} // namespace

// The anchor and the feeding position are read as soon as the monster chases or heads for food, so
// this has to run before the hunt animation ends.
void IceMonster::Init(Ref<Transform> newSpawnAnchor, float newMaxRangeFromSpawnAnchor,
                      Ref<Transform> newFeedingPosition, Ref<Collider> newFeedingStationCollider) {
    CustomDebug::EditorLog("[IceMonster] Init()");
    spawnAnchor = newSpawnAnchor;
    maxRangeFromSpawnAnchor = newMaxRangeFromSpawnAnchor;
    feedingPosition = newFeedingPosition;
    feedingStationCollider = newFeedingStationCollider;
}

void IceMonster::OnEnabled() {
    // OnHuntComplete acts only in this state, so each enabling has to begin with it.
    currentState = IceMonsterState::SPAWNING;
    IceMonsterAnimationHelper& clips = *iceMonsterAnimationHelper;
    Listen(clips.OnHuntCompleteAction, &IceMonster::OnHuntComplete);
    Listen(clips.OnJumpCompleteAction, &IceMonster::OnJumpComplete);
    Listen(clips.OnFeedShouldRemoveFishAction, &IceMonster::OnFeedShouldRemoveFish);
    Listen(clips.OnFeedingCompleteAction, &IceMonster::OnFeedingComplete);
    Listen(clips.OnDespawnCompleteAction, &IceMonster::OnDespawnComplete);
    Listen(clips.OnSpawnCallAction, &IceMonster::OnSpawnCall);
    Listen(clips.OnSniffAction, &IceMonster::OnSniff);
    Listen(Events().OnDialogueStarted, &IceMonster::OnDialogueStarted);
    Listen(ApplicationEvents::Instance->OnGameModeChanged, &IceMonster::OnGameModeChanged);
    Listen(Abilities().OnToggled(banishAbilityData), &IceMonster::OnBanishToggled);
    Listen(variablePlayerDamager->PlayerHit, &IceMonster::OnPlayerHit);
    Listen(targetFollow->OnPathError, &IceMonster::Despawn);
    grid = Record().GetGridByKey(linkedGridKey);
    // Starts silent. OnFrame moves the volume towards idleAudioTargetVolume, which GoAfter sets to
    // 1.
    idleAudioSource->volume = 0;
    spawnAudioSource->Play();
    // Worked out once per enabling. Within this class only Despawn changes it again, to 0.
    navMeshAgent->speed = moveSpeedScalar * SpeedWithBoat(speedProportionOfPlayer, boatSpeedMin, boatSpeedMax);
}

// However it ends, fish can be laid out again.
void IceMonster::OnDisabled() {
    // A monster that is disabled before Init has no station to open.
    if (feedingStationCollider) feedingStationCollider->SetEnabled(true);
}

void IceMonster::OnSpawnCall() {
    callAudioSource->clip = spawnCallAudioClip;
    callAudioSource->Play();
}

void IceMonster::OnSniff() { sniffAudioSource->Play(); }

// Without a grid the count is 0, so the monster acts as if no fish were laid out.
int IceMonster::CellsOfFishLaidOut() const { return grid ? grid->GetFilledCells(ItemSubtype::FISH) : 0; }

void IceMonster::OnHuntComplete() {
    // The report can arrive after a banishment has already begun the despawn, and must not start a
    // pursuit then.
    if (currentState != IceMonsterState::SPAWNING) return;
    CustomDebug::EditorLog("[IceMonster] OnHuntComplete()");
    DrawNextCall();
    // The order is the priority. A dialogue rules out both pursuits, fish come before the boat,
    // and a peaceful game rules out only the chase, so the monster still comes to eat in one.
    if (Runner().IsDialogueRunning()) return Despawn();
    if (CellsOfFishLaidOut() > 0) {
        GoAfter(IceMonsterState::MOVING_TO_FOOD);
        navMeshAgent->SetDestination(feedingPosition->Position());
    } else if (!IsGamePeaceful()) {
        GoAfter(IceMonsterState::CHASING);
        // The follower is for the chase alone. On the way to food the agent is given its
        // destination directly.
        targetFollow->SetEnabled(true);
        targetFollow->Init(Game().Player->object);
    } else {
        Despawn();
    }
}

// The part that both pursuits share. The caller still has to set the target.
void IceMonster::GoAfter(IceMonsterState newState) {
    currentState = newState;
    animator->SetTrigger("pursue");
    idleAudioSource->Play();
    idleAudioTargetVolume = 1;
}

void IceMonster::DrawNextCall() { nextCall.Draw(timeBetweenCallsMin, timeBetweenCallsMax); }

void IceMonster::OnFrame() {
    // The step grows with the frame time, so that the fade doesn't hang on the frame rate.
    idleAudioSource->volume =
        Approach(idleAudioSource->volume, idleAudioTargetVolume, Time::delta * idleAudioVolumeChangeSpeed);
    if (currentState == IceMonsterState::MOVING_TO_FOOD || currentState == IceMonsterState::CHASING) Travel();
    // The state is read again after Travel, so a monster that has just arrived begins to turn in
    // the same frame.
    if (currentState == IceMonsterState::TURNING_TO_FOOD) TurnToFood();
    if (currentState != IceMonsterState::CHASING) return;
    // Only time in CHASING is counted, as OnDespawnComplete judges the chase by it.
    timeSpentChasing += Time::delta;
    // With an interval of 1 second, a check at 10.0 is followed by one in the first frame after
    // 11.0.
    if (Time::now > timeOfLastRangeCheck + timeBetweenRangeChecks) CheckRange();
}

void IceMonster::Travel() {
    // isJumping holds until the animation reports the end of the jump. Without it the same
    // obstacle would set off a jump in every frame.
    if (!isJumping && SeesObstacle()) Jump();
    if (nextCall.Pass()) {
        callAudioSource->clip = Random::Pick(callAudioClips);
        callAudioSource->Play();
        DrawNextCall();
    }
    if (currentState != IceMonsterState::MOVING_TO_FOOD) return;
    // At 0.4 metres the turn begins, at exactly 0.5 not yet.
    if (glm::distance(Position(), feedingPosition->Position()) < nearFood) BeginTurningToFood();
}

// A chase uses the mask that includes the player, so the boat sets off a jump as well. On the way
// to food the mask for ice applies.
bool IceMonster::SeesObstacle() const {
    return Physics::Cast({.origin = Position(),
                          .direction = transform->Forward(),
                          .length = iceDetectionRange,
                          .layers = currentState == IceMonsterState::CHASING ? iceAndPlayerLayerMask : iceLayerMask})
        .has_value();
}

void IceMonster::Jump() {
    CustomDebug::EditorLog("[IceMonster] Jump()");
    jumpAudioSource->PlayOnce(jumpAudioSource->clip);
    animator->SetTrigger("jump");
    isJumping = true;
}

void IceMonster::OnJumpComplete() {
    CustomDebug::EditorLog("[IceMonster] OnJumpComplete()");
    isJumping = false;
}

void IceMonster::CheckRange() {
    timeOfLastRangeCheck = Time::now;
    if (glm::distance(Position(), spawnAnchor->Position()) > maxRangeFromSpawnAnchor) {
        CustomDebug::EditorLog("[IceMonster] despawns: it has strayed too far from where it came out");
        Despawn();
    } else if (DistanceToBoat(*this) > maxRangeFromPlayer) {
        CustomDebug::EditorLog("[IceMonster] despawns: it has lost the boat");
        Despawn();
    }
}

void IceMonster::BeginTurningToFood() {
    currentState = IceMonsterState::TURNING_TO_FOOD;
    feedingRotation = LookRotation(feedingPosition->Forward());
    // The agent has to leave the rotation alone now, or it would work against TurnToFood.
    navMeshAgent->turns = false;
}

void IceMonster::TurnToFood() {
    // Starts from the current rotation each time and so covers a share of what is left. With a
    // share of 0.1, 90 degrees become 81 and then 72.9. The turn slows down as it closes in, which
    // is why an angle below the threshold is enough to begin feeding.
    transform->SetRotation(Slerp(transform->Rotation(), feedingRotation, turnToFoodSpeed * Time::fixedDelta));
    if (AngleBetween(transform->Forward(), feedingPosition->Forward()) < foodFacingAngleThreshold) StartFeeding();
}

void IceMonster::StartFeeding() {
    CustomDebug::EditorLog("[IceMonster] StartFeeding()");
    currentState = IceMonsterState::FEEDING;
    animator->SetTrigger("feed");
    // Closed for the length of the meal, until OnDisabled opens it again.
    feedingStationCollider->SetEnabled(false);
    feedAudioSource->Play();
    idleAudioTargetVolume = 0;
}

void IceMonster::OnFeedShouldRemoveFish() {
    CustomDebug::EditorLog("[IceMonster] OnFeedShouldRemoveFish()");
    // Counted before Clear, since afterwards there would be no fish left to count.
    cellsOfFishEaten = CellsOfFishLaidOut();
    if (!grid) return;
    grid->Clear(true);
    grid->OnContentsUpdated.Raise();
}

// Goes straight to the end, because Despawn refuses a monster that is FEEDING. A fed monster
// therefore leaves without the banish trigger and the despawn sound.
void IceMonster::OnFeedingComplete() {
    CustomDebug::EditorLog("[IceMonster] OnFeedingComplete()");
    OnDespawnComplete();
}

void IceMonster::OnPlayerHit() {
    CustomDebug::EditorLog("[IceMonster] OnPlayerHit()");
    // Only the first hit counts, so the routine below isn't started again by another one.
    variablePlayerDamager->PlayerHit.Remove(this, &IceMonster::OnPlayerHit);
    Game().Player->PlayerCollisionAudio->PlayRandom();
    hitVFX->SetActive(true);
    StartRoutine(DelayedDespawn());
}

// The collider stays on for a quarter of a second after the hit, and the despawn follows at half a
// second. If something else has begun it by then, the call to Despawn does nothing.
Routine IceMonster::DelayedDespawn() {
    CustomDebug::EditorLog("[IceMonster] DelayedDespawn()");
    co_await Seconds(0.25f);
    monsterCollider->SetEnabled(false);
    co_await Seconds(0.25f);
    Despawn();
}

void IceMonster::OnGameModeChanged() {
    CustomDebug::EditorLog("[IceMonster] OnGameModeChanged(" + NameOf(Settings().CurrentGameMode()) + ")");
    // A monster on its way to food may go on, just as OnHuntComplete lets it set out in a peaceful
    // game.
    if (IsGamePeaceful() && currentState == IceMonsterState::CHASING) Despawn();
}

void IceMonster::OnDialogueStarted() {
    // A dialogue that starts later ends only a chase, whereas one already running when the hunt
    // completes also prevents the trip to food.
    if (currentState == IceMonsterState::CHASING) Despawn();
}

void IceMonster::OnBanishToggled(bool isBanished) {
    if (!isBanished) return;
    // A meal or a departure that has begun is left to finish, and no banishment is reported for
    // it.
    if (currentState == IceMonsterState::FEEDING || currentState == IceMonsterState::DESPAWNING) return;
    // Has to come before Despawn, which overwrites the state that the argument is taken from.
    Events().TriggerThreatBanished(currentState == IceMonsterState::CHASING);
    monsterCollider->SetEnabled(false);
    Despawn();
}

void IceMonster::Despawn() {
    // Several events can lead here for the same monster, so repeated calls are dropped. One that
    // is feeding leaves through OnFeedingComplete.
    if (currentState == IceMonsterState::DESPAWNING || currentState == IceMonsterState::FEEDING) return;
    CustomDebug::EditorLog("[IceMonster] Despawn()");
    idleAudioTargetVolume = 0;
    despawnAudioSource->Play();
    targetFollow->SetEnabled(false);
    currentState = IceMonsterState::DESPAWNING;
    // The object lives on until the animation reports its end, and OnDespawnComplete destroys it
    // then.
    animator->SetTrigger("banish");
    navMeshAgent->speed = 0;
}

void IceMonster::OnDespawnComplete() {
    CustomDebug::EditorLog("[IceMonster] OnDespawnComplete()");
    // Raised before Destroy, while the monster can still be handed over. The flag needs more than
    // the threshold: with 10 seconds set, a chase of 10.5 counts and one of exactly 10 doesn't.
    OnDespawnedAction.Raise(this, timeSpentChasing > timeSpentChasingToCountAsSuccessful);
    Destroy(object);
}

void IceMonster::Describe(TypeBuilder<IceMonster>& type) {
    type.Base<Component>();
    type.Fields<&IceMonster::targetFollow, &IceMonster::animator, &IceMonster::iceMonsterAnimationHelper,
                &IceMonster::navMeshAgent, &IceMonster::iceLayerMask, &IceMonster::iceAndPlayerLayerMask,
                &IceMonster::monsterCollider, &IceMonster::banishAbilityData, &IceMonster::variablePlayerDamager,
                &IceMonster::hitVFX, &IceMonster::timeBetweenRangeChecks, &IceMonster::maxRangeFromPlayer,
                &IceMonster::moveSpeedScalar, &IceMonster::boatSpeedMin, &IceMonster::boatSpeedMax,
                &IceMonster::speedProportionOfPlayer, &IceMonster::linkedGridKey, &IceMonster::turnToFoodSpeed,
                &IceMonster::foodFacingAngleThreshold, &IceMonster::idleAudioSource, &IceMonster::jumpAudioSource,
                &IceMonster::spawnAudioSource, &IceMonster::despawnAudioSource, &IceMonster::feedAudioSource,
                &IceMonster::callAudioSource, &IceMonster::sniffAudioSource, &IceMonster::spawnCallAudioClip,
                &IceMonster::callAudioClips, &IceMonster::timeBetweenCallsMin, &IceMonster::timeBetweenCallsMax,
                &IceMonster::idleAudioVolumeChangeSpeed, &IceMonster::timeSpentChasingToCountAsSuccessful,
                &IceMonster::iceDetectionRange>();
    // State that changes while the monster lives, registered apart from the fields above.
    type.Property<&IceMonster::currentState>("currentState");
    type.Property<&IceMonster::isJumping>("isJumping");
}
// These methods are published by name for the clips, and IceMonster listens to the matching
// actions from OnEnabled on.
void IceMonsterAnimationHelper::Describe(TypeBuilder<IceMonsterAnimationHelper>& type) {
    using Helper = IceMonsterAnimationHelper;
    type.Base<Component>();
    type.Method<&Helper::OnHuntComplete>("OnHuntComplete");
    type.Method<&Helper::OnJumpComplete>("OnJumpComplete");
    type.Method<&Helper::OnFeedShouldRemoveFish>("OnFeedShouldRemoveFish");
    type.Method<&Helper::OnFeedingComplete>("OnFeedingComplete");
    type.Method<&Helper::OnDespawnComplete>("OnDespawnComplete");
    type.Method<&Helper::OnSpawnCall>("OnSpawnCall");
    type.Method<&Helper::OnSniff>("OnSniff");
}

} // namespace murkwell
