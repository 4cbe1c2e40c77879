/*
 * Runs a monster that stays in place: it turns an arm after the boat, strikes, cries and hides
 * while it is banished. The detector's events set hasDetectedPlayer, and each frame that flag
 * chooses between watching the boat and idling. Watching fills a timer while the boat lies in
 * front of the arm, and a full timer triggers the attack animation, whose clips call back for
 * sounds and for the damager. Banishment has two sources, an ability and a machine, and is worked
 * out from both whenever either changes. The animators hold copies of these two states, which are
 * written again when the component is enabled.
 */
#include "monsters/sb_monster.h"

#include <cmath>

#include "abilities/ability_data.h"
#include "abilities/player_ability_manager.h"
#include "boat/boat_place.h"
#include "boat/player.h"
#include "boat/player_detector.h"
#include "core/application_events.h"
#include "core/custom_debug.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "dangers/peaceful_game.h"
#include "dangers/variable_player_damager.h"
#include "engine/animation/animator.h"
#include "engine/audio/audio_source.h"
#include "engine/math/approach.h"
#include "engine/math/random.h"
#include "engine/math/rotations.h"
#include "engine/objects/time.h"
#include "engine/objects/transform.h"
#include "engine/reflection/type_builder.h"
#include "places/followers.h"
#include "saves/save_data.h"
#include "sea/time_controller.h"
#include "sound/audio_player.h"
#include "sound/vibration_manager.h"

namespace murkwell {

void SBMonsterAnimationHelper::OnFirstFrame() {
    // The event tells only of later changes, so a machine that is already running has to be read
    // from the save, and before the refresh below uses the flag.
    isBanishMachineActive = Clock().TimeAndDay() < Record().BanishMachineExpiry();
    RefreshBanishState();
    playerDetector->OnPlayerDetected.Add(this, &SBMonsterAnimationHelper::OnPlayerDetected);
    playerDetector->OnPlayerExitDetected.Add(this, &SBMonsterAnimationHelper::OnPlayerExitDetected);
    lookAtTarget->degreesPerSecond = attackTentacleIdleSpeed;
    // Target and current scale start equal, so the arm does not grow or shrink before the boat is
    // seen.
    attackTentacleCurrentScaleTarget = attackTentacleCurrentScale = attackTentacleMinScale;
    Abilities().OnToggled(banishAbility).Add(this, &SBMonsterAnimationHelper::OnBanishAbilityToggled);
    ApplicationEvents::Instance->OnSettingChanged.Add(this, &SBMonsterAnimationHelper::OnSettingChanged);
    Events().OnBanishMachineToggled.Add(this, &SBMonsterAnimationHelper::OnBanishMachineToggled);
    Events().OnTeleportBegin.Add(this, &SBMonsterAnimationHelper::OnTeleportBegin);
}

// Animators forget everything while what is far away is switched off.
void SBMonsterAnimationHelper::OnEnabled() {
    const auto count = static_cast<float>(smallTentacleAnimators.size());
    for (std::size_t index = 0; index < smallTentacleAnimators.size(); ++index) {
        // Spreads the small arms evenly over one cycle so that they don't move in step: four of
        // them get 0, 0.25, 0.5 and 0.75. With none, the loop does not run and nothing is divided
        // by zero.
        smallTentacleAnimators[index]->SetFloat("offset", static_cast<float>(index) / count);
    }
    SetOnAll("banished", IsBanished());
    SetOnAll("detectsPlayer", hasDetectedPlayer);
}

void SBMonsterAnimationHelper::OnFrame() {
    // While it is banished the timer and the scale stand still, and no attack, call or cry starts
    // from here.
    if (IsBanished()) return;
    (hasDetectedPlayer && Game().Player->IsAlive) ? WatchPlayer() : Idle();
    // The scale follows its target over several frames, since the target can jump when the boat is
    // found or lost.
    attackTentacleCurrentScale = Approach(attackTentacleCurrentScale, attackTentacleCurrentScaleTarget, Time::delta);
    attackTentacleTransform->SetLocalScale(Vector3(attackTentacleCurrentScale));
}

// Does the work of a frame in which the boat is known and its player alive. Time in front of the
// arm must be unbroken, as one frame outside the angle sets it back to zero. With a threshold of 2
// seconds, 1.5 seconds in front, a moment aside and 1 second more bring no strike. A player who is
// fishing fills the timer at once and is struck at in the same frame.
void SBMonsterAnimationHelper::WatchPlayer() {
    const Player& player = *Game().Player;
    attackTentacleCurrentScaleTarget = ScaleFor(player.Position());
    if (!IsInFront(player.Position())) {
        timePlayerHasBeenInRange = 0;
    } else if (player.IsFishing) {
        timePlayerHasBeenInRange = attackTentacleInRangeDurationThreshold;
    } else {
        timePlayerHasBeenInRange += Time::delta;
    }
    if (timePlayerHasBeenInRange >= attackTentacleInRangeDurationThreshold) {
        TriggerAttack();
        // Without this the full timer would trigger again on the next frame.
        timePlayerHasBeenInRange = 0;
    }
    if (Time::now > timeOfLastAggroSFX + aggroDelaySec) Cry();
}

void SBMonsterAnimationHelper::Idle() {
    // Time gathered before the boat was lost must not count towards the next strike.
    timePlayerHasBeenInRange = 0;
    attackTentacleCurrentScaleTarget = attackTentacleMinScale;
    if (Time::now <= timeOfLastCallSFX + callDelaySec) return;
    timeOfLastCallSFX = Time::now;
    audioSource->PlayOnce(Random::Pick(callClips));
}

void SBMonsterAnimationHelper::Cry() {
    timeOfLastAggroSFX = Time::now;
    audioSource->PlayOnce(Random::Pick(aggroClips));
}

// Turns the distance on the water's plane into a scale for the arm. With proximities 10 and 30 and
// scales 1 and 2, a boat 20 metres away is halfway, which gives 1.5.
float SBMonsterAnimationHelper::ScaleFor(const Vector3& boat) const {
    const Vector3 way = boat - Position();
    const float share = FractionOf(std::hypot(way.x, way.z), attackTentacleMinProximity, attackTentacleMaxProximity);
    return std::lerp(attackTentacleMinScale, attackTentacleMaxScale, share);
}

// Measures from the part that turns, not from the monster's own place, since that part's forward
// direction is where the arm will strike. Distance plays no role here; the detector has already
// settled that the boat is near.
bool SBMonsterAnimationHelper::IsInFront(const Vector3& boat) const {
    const Vector3 way = boat - lookAtTarget->Position();
    return AngleBetween(way, lookAtTarget->transform->Forward()) < attackTentacleAngleThreshold;
}

void SBMonsterAnimationHelper::TriggerAttack() {
    mouthAnimator->SetTrigger("attack");
    attackTentacleAnimator->SetTrigger("attack");
}

void SBMonsterAnimationHelper::OnPlayerDetected() {
    CustomDebug::EditorLog("[SBMonsterAnimationHelper] OnPlayerDetected()");
    // Leaves hasDetectedPlayer false in a peaceful game, so that OnSettingChanged can begin the
    // hunt later if the mode changes while the boat is here.
    if (IsGamePeaceful()) return;
    lookAtTarget->target = Game().Player->transform;
    SetDetectsPlayer(true);
    Shake(aggroVibration);
    // A boat that slips out and back within the delay brings no second cry. Cry also stamps the
    // time, which keeps WatchPlayer from crying right after.
    if (Time::now > timeOfLastAggroSFX + aggroDelaySec) Cry();
    // An older tween has to end first, or two would write the same turning speed.
    attackTentacleSpeedTween.Kill();
    attackTentacleSpeedTween = TweenValue(*lookAtTarget, &LookAtTarget::degreesPerSecond, attackTentacleDetectedSpeed,
                                          attackTentacleSpeedTweenDuration);
}

void SBMonsterAnimationHelper::OnPlayerExitDetected() {
    CustomDebug::EditorLog("[SBMonsterAnimationHelper] OnPlayerExitDetected()");
    lookAtTarget->target = {};
    SetDetectsPlayer(false);
    // The tween must stop before the idle speed is set, or it would go on and overwrite it.
    attackTentacleSpeedTween.Kill();
    lookAtTarget->degreesPerSecond = attackTentacleIdleSpeed;
}

void SBMonsterAnimationHelper::SetDetectsPlayer(bool detectsPlayer) {
    hasDetectedPlayer = detectsPlayer;
    SetOnAll("detectsPlayer", detectsPlayer);
}

// Plays the clip and tells the animators, but stores nothing; OnFrame asks IsBanished itself. Each
// call plays a clip, even when the state is the same as before.
void SBMonsterAnimationHelper::SetBanished(bool banished) {
    audioSource->PlayOnce(banished ? submergeClip : emergeClip);
    SetOnAll("banished", banished);
}

bool SBMonsterAnimationHelper::IsBanished() const {
    return isBanishMachineActive || Abilities().GetIsAbilityActive(banishAbility);
}

void SBMonsterAnimationHelper::RefreshBanishState() {
    CustomDebug::EditorLog("[SBMonsterAnimationHelper] RefreshBanishState()");
    // Works the state out anew instead of taking an event's flag: when the ability ends while the
    // machine still runs, the monster stays down.
    SetBanished(IsBanished());
}

std::vector<Ref<Animator>> SBMonsterAnimationHelper::Parts() const {
    std::vector<Ref<Animator>> parts{mouthAnimator, largeTentacleAnimator, attackTentacleAnimator};
    parts.insert(parts.end(), smallTentacleAnimators.begin(), smallTentacleAnimators.end());
    return parts;
}

void SBMonsterAnimationHelper::SetOnAll(const std::string& parameter, bool isOn) {
    for (const auto& part : Parts()) part->SetBool(parameter, isOn);
}

void SBMonsterAnimationHelper::OnBanishAbilityToggled(bool enabled) {
    RefreshBanishState();
    // With the machine running the monster was already gone, so the ability has banished nothing.
    // Otherwise the event is told whether the boat was nearer than the threshold.
    if (!enabled || isBanishMachineActive) return;
    Events().TriggerThreatBanished(DistanceToBoat(*this) < banishAchievementDistanceThreshold);
}

void SBMonsterAnimationHelper::OnBanishMachineToggled(bool enabled) {
    CustomDebug::EditorLog(std::string("[SBMonsterAnimationHelper] OnBanishMachineToggled(") +
                           (enabled ? "True)" : "False)"));
    // Must come before the refresh, because IsBanished reads this field.
    isBanishMachineActive = enabled;
    RefreshBanishState();
}

void SBMonsterAnimationHelper::OnTeleportBegin() { playerDetector->Reset(); }

void SBMonsterAnimationHelper::OnSettingChanged(SettingType setting) {
    if (setting != SettingType::GAME_MODE) return;
    // A boat that is already here brings no new event when the mode changes, so the detector is
    // asked directly. Going through the usual handlers keeps target, speed and animators in step,
    // and the comparison below avoids repeating them when nothing changes.
    const bool shouldDetectPlayer = !IsGamePeaceful() && playerDetector->IsPlayerHere();
    if (shouldDetectPlayer == hasDetectedPlayer) return;
    shouldDetectPlayer ? OnPlayerDetected() : OnPlayerExitDetected();
}

void SBMonsterAnimationHelper::PlayPreAttackSFX() { audioSource->PlayOnce(Random::Pick(preAttackClips)); }

void SBMonsterAnimationHelper::PlayAttackSFX() {
    Game().AudioPlayer->PlaySFX(Random::Pick(attackClips), AudioLayer::SFX_PLAYER);
}

void SBMonsterAnimationHelper::OnAttackComplete() { playerDamager->AddListeners(); }

void SBMonsterAnimationHelper::Describe(TypeBuilder<SBMonsterAnimationHelper>& type) {
    using Me = SBMonsterAnimationHelper;
    type.Base<Component>();
    type.Fields<&Me::audioSource, &Me::preAttackClips, &Me::attackClips, &Me::callClips, &Me::aggroClips,
                &Me::emergeClip, &Me::submergeClip, &Me::callDelaySec, &Me::aggroDelaySec, &Me::mouthAnimator,
                &Me::largeTentacleAnimator, &Me::attackTentacleAnimator, &Me::smallTentacleAnimators,
                &Me::playerDetector, &Me::playerDamager, &Me::aggroVibration, &Me::lookAtTarget, &Me::banishAbility,
                &Me::attackTentacleTransform, &Me::attackTentacleIdleSpeed, &Me::attackTentacleDetectedSpeed,
                &Me::attackTentacleSpeedTweenDuration, &Me::attackTentacleMinScale, &Me::attackTentacleMaxScale,
                &Me::attackTentacleMinProximity, &Me::attackTentacleMaxProximity, &Me::attackTentacleAngleThreshold,
                &Me::attackTentacleInRangeDurationThreshold, &Me::banishAchievementDistanceThreshold>();
    // The clips reach these methods by name, so a name changed here must also be changed in the
    // clips.
    type.Method<&Me::PlayPreAttackSFX>("PlayPreAttackSFX");
    type.Method<&Me::PlayAttackSFX>("PlayAttackSFX");
    type.Method<&Me::OnAttackComplete>("OnAttackComplete");
    type.Property<&Me::hasDetectedPlayer>("hasDetectedPlayer");
}

void SBMonsterAttackAnimationHelper::Describe(TypeBuilder<SBMonsterAttackAnimationHelper>& type) {
    using Me = SBMonsterAttackAnimationHelper;
    type.Base<Component>();
    type.Fields<&Me::sbMonsterMain>();
    // The names match those of the main helper, so clips on either object can use the same ones.
    // Each call goes through sbMonsterMain, which must therefore be set.
    type.Method<&Me::PlayPreAttackSFX>("PlayPreAttackSFX");
    type.Method<&Me::PlayAttackSFX>("PlayAttackSFX");
    type.Method<&Me::OnAttackComplete>("OnAttackComplete");
}

} // namespace murkwell
