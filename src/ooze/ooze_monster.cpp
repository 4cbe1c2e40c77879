/*
 * Runs the hunter from its coming up to its going. It steers for the boat at a fixed interval, and
 * the check that finds the boat in lunge range turns the chase into a last leap. Old age and a
 * request to finish take the same way out without the leap, while a banishment has its own. What
 * happened on the way is kept in flags, which Finish reads to decide on the achievement.
 */
#include "ooze/ooze_monster.h"

#include "boat/boat_place.h"
#include "boat/player.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "dangers/variable_player_damager.h"
#include "engine/audio/audio_source.h"
#include "engine/cameras/impulse.h"
#include "engine/math/random.h"
#include "engine/math/rotations.h"
#include "engine/navigation/navigation_agent.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "engine/tweens/tween.h"
#include "platform/achievement_manager.h"
#include "sound/fade_audio.h"
#include "sound/vibration_manager.h"

namespace murkwell {
void OozeMonster::OnCreated() {
    AnimatedOozeEvent::OnCreated();
    const Vector3 way = Game().Player->Position() - Position();
    // The height is left out so that the monster stays level when the boat lies higher or lower
    // than it does.
    transform->SetRotation(LookRotation({way.x, 0, way.z})); // it comes up maw first
    variablePlayerDamager->PlayerHit.Add(this, &OozeMonster::OnPlayerHit);
    vocalAudioSource->PlayOnce(Random::Pick(spawnSFX));
    Shake(spawnVibrationData);
}

void OozeMonster::OnSpawnComplete() {
    Log("OnSpawnComplete()");
    spawnTime = Time::now;
    isSpawnComplete = true;
    // Set before the first check, because a boat already in range starts the leap there, and the
    // speed is then raised from this value.
    navMeshAgent->speed = baseSpeed;
    TrySeekPlayer();
}

void OozeMonster::OnFrame() {
    // Asked to go while it comes up, it goes right after.
    if (isSpawnComplete && (finishRequested || HasOutlived())) QueueDespawn(false);
    // Checks run while it is still coming up as well, so it already has a destination and
    // closeness already counts, but it can't leap yet.
    if (!isLeaving && Time::now > timeOfLastRepath + repathIntervalSec) TrySeekPlayer();
}

void OozeMonster::TrySeekPlayer() {
    // Noted before the test for a player, so without one the next try still waits for the whole
    // interval.
    timeOfLastRepath = Time::now;
    if (!Game().Player) return;
    const float distance = DistanceToBoat(*this);
    // Stays set once reached. Closeness is looked at only in these checks, so a short pass between
    // two of them doesn't count.
    if (distance < proximityForAchievement) hasBeenCloseEnoughToPlayerForAchievement = true;
    if (isSpawnComplete && distance <= lungeRange) QueueDespawn(true);
    // Also runs on the check that starts the leap, so the leap aims at where the boat is now.
    // OnFrame stops steering once the monster is leaving, which gives the boat a chance to dodge.
    navMeshAgent->SetDestination(BoatTransform().Position());
}

void OozeMonster::QueueDespawn(bool withLunge) {
    // OnFrame may ask again on later frames, and the leap must not be started or sounded twice.
    if (isLeaving) return;
    Log("QueueDespawn()");
    if (withLunge) {
        const float seconds = lungeAccelerationTimeSec;
        TweenValue(*navMeshAgent, &NavigationAgent::speed, lungeSpeed, seconds);
        FadeOut(*vocalAudioSource, seconds);
        FadeOut(*swimAudioSource, seconds);
    }
    Leave("despawn");
    attackAudioSource->PlayOnce(attackSFX);
}

void OozeMonster::OnPlayerHit() {
    // Only the first hit has effects, however often the damager reports one.
    if (hasHitPlayer) return;
    Log("OnPlayerHit()");
    hasHitPlayer = true;
    Instantiate(playerHitVFX, Game().Player->Position(), {1, 0, 0, 0});
    impulseSource->Fire();
    hitVFX->SetActive(true);
}

void OozeMonster::OnBanish() {
    // Too late to banish a monster that is already leaving, for instance in mid-leap; no
    // banishment is reported then.
    if (isLeaving) return;
    Log("OnBanishCast()");
    // Set before leaving, so that OnSignal knows to skip the usual parting effect.
    isBanished = true;
    Leave("banish");
    Events().TriggerThreatBanished(true);
}

void OozeMonster::OnSignal() {
    if (!isBanished) Instantiate(despawnVFX, vfxSpawnLocation->Position(), {1, 0, 0, 0});
}

void OozeMonster::Finish() {
    Log("OnDespawnComplete()");
    // Judged at the very end because the leap can still hit. A monster that came close and was
    // then banished counts too.
    if (hasBeenCloseEnoughToPlayerForAchievement && !hasHitPlayer) {
        Game().AchievementManager->SetAchievementState(MurkwellAchievementId::DLC_4_12, true);
    }
    OozeEvent::Finish();
}

void OozeMonster::Describe(TypeBuilder<OozeMonster>& type) {
    type.Base<AnimatedOozeEvent>();
    type.Fields<&OozeMonster::navMeshAgent, &OozeMonster::repathIntervalSec, &OozeMonster::lungeRange,
                &OozeMonster::baseSpeed, &OozeMonster::lungeSpeed, &OozeMonster::lungeAccelerationTimeSec,
                &OozeMonster::despawnVFX, &OozeMonster::vfxSpawnLocation, &OozeMonster::playerHitVFX,
                &OozeMonster::variablePlayerDamager, &OozeMonster::impulseSource, &OozeMonster::hitVFX,
                &OozeMonster::proximityForAchievement, &OozeMonster::swimAudioSource, &OozeMonster::vocalAudioSource,
                &OozeMonster::attackAudioSource, &OozeMonster::spawnSFX, &OozeMonster::attackSFX,
                &OozeMonster::spawnVibrationData>();
}

} // namespace murkwell
