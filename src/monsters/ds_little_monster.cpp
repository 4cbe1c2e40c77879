/*
 * Moves a small monster that circles its home, chases the boat and latches on to it. The physics
 * step steers and pushes the body, while OnFrame decides: it looks for the player, checks the
 * distance from home, adds a wiggle and updates the attachment. Both share currentState, which
 * picks the point that Aim returns. Being attached is kept apart from the state, in
 * isCountedAsAttached, and is passed on to the player's stats as a count.
 */
#include "monsters/ds_little_monster.h"

#include <cmath>
#include <glm/geometric.hpp>

#include "boat/player.h"
#include "boat/player_stats.h"
#include "core/application_events.h"
#include "core/game_manager.h"
#include "dangers/hunting.h"
#include "dangers/peaceful_game.h"
#include "engine/animation/animator.h"
#include "engine/audio/audio_source.h"
#include "engine/math/approach.h"
#include "engine/math/random.h"
#include "engine/math/rotations.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/time.h"
#include "engine/physics/contact.h"
#include "engine/physics/rigid_body.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/particle_system.h"
#include "sound/vibration_manager.h"

namespace murkwell {

// Has to come before the first physics step, which destroys a monster without a home anchor.
void DSLittleMonster::Init(const DSMonsterSpawnConfig& newConfig, const DSMonsterNest& newNest) {
    config = newConfig;
    nest = newNest;
}

void DSLittleMonster::OnEnabled() {
    Listen(ApplicationEvents::Instance->OnGameModeChanged, &DSLittleMonster::OnGameModeChanged);
}

void DSLittleMonster::OnFixedStep() { nest.homeAnchor ? Swim() : OnDespawnComplete(); }

void DSLittleMonster::Swim() {
    // Off the chase, circleSpeed serves twice: as the turning rate here and as the pace of the
    // circling point in Aim.
    const float turn = currentState == CHASING ? config.turnSpeed : config.circleSpeed;
    const Quaternion heading = LookRotation(Normalized(Aim() - rb->Position()));
    // Covers part of the remaining turn: with a Time::delta of 0.02 and a turn of 5, a tenth of
    // it.
    rb->SetRotation(Slerp(rb->Rotation(), heading, Time::delta * turn));
    // Pushes where the nose points, not straight at the target, so a change of direction becomes a
    // curve.
    rb->AddForce(rb->Rotation() * Vector3(0, 0, config.speed));
}

// At its own depth.
Vector3 DSLittleMonster::Aim() const {
    const float height = rb->Position().y;
    if (currentState == CHASING && Game().Player) {
        const Vector3 hull = Game().Player->DevilsSpineMonsterAttachPoint->Position();
        return {hull.x, height, hull.z};
    }
    const Vector3 home = nest.homeAnchor->Position();
    // The point runs around home with the game's clock. With a circleDistance of 10 it lies 10
    // along z at angle 0, and 10 along x at angle 1.57.
    const auto angle = static_cast<float>(Time::now * config.circleSpeed);
    return {home.x + config.circleDistance * std::sin(angle), height, home.z + config.circleDistance * std::cos(angle)};
}

void DSLittleMonster::OnFrame() {
    // Without a player all of this rests, the suppression timer included.
    if (!Game().Player) return;
    if (suppressionTimer > 0) suppressionTimer -= Time::delta;
    if (isCountedAsAttached) TryDoLatchedCall();
    // Stands ahead of the calls below, as they read the home anchor's position.
    if (!nest.homeAnchor) return OnDespawnComplete();
    LookForPlayer();
    CheckHomeDistance();
    WiggleTurn();
    UpdateAttachment();
}

void DSLittleMonster::LookForPlayer() {
    if (IsGamePeaceful() || suppressionTimer > 0 || Time::now < timeOfLastLook + config.lookFrequencySec) return;
    // An idle monster looks; a chasing one does so only if its nest lets it lose the player by
    // sight. In the other states looking would break off the way home or the despawn.
    if (currentState != IDLE && (currentState != CHASING || !nest.canLosePlayerBySight)) return;
    timeOfLastLook = Time::now;
    // A look that fails also ends a chase, and the monster goes back to circling.
    currentState = SeesPlayer() ? CHASING : IDLE;
}

// Below the hull there is nothing to see; it feels it then.
bool DSLittleMonster::SeesPlayer() const {
    const Vector3 boat = Game().Player->ColliderCenter->Position();
    // The range is counted from home to the boat, wherever the monster is.
    if (glm::distance(boat, nest.homeAnchor->Position()) >= nest.maxRange) return false;
    return isCountedAsAttached || HasClearLineToBoat(*this, config.viewDistance, layerMask);
}

void DSLittleMonster::CheckHomeDistance() {
    const float distance = glm::distance(Position(), nest.homeAnchor->Position());
    if (currentState == IDLE && distance > nest.displacedDespawnDistance) {
        Despawn(false, false);
    } else if (currentState == RETURNING_HOME && distance < 2 * config.circleDistance) {
        currentState = IDLE;
    } else if (currentState == CHASING && distance > nest.maxRange) {
        SendHome();
    }
}

void DSLittleMonster::WiggleTurn() {
    const auto swing = static_cast<float>(std::sin(Time::now * config.wiggleSpeed));
    // Adds a swing between minus and plus wiggleAmount to the present rotation. Swim keeps turning
    // the body back towards its aim.
    rb->SetRotation(FromEuler({0, config.wiggleAmount * swing, 0}) * rb->Rotation());
}

void DSLittleMonster::UpdateAttachment() {
    const Vector3 hull = Game().Player->DevilsSpineMonsterAttachPoint->Position();
    // Distance alone decides, not the state. With a threshold of 3 the monster holds on at 2.9 and
    // lets go at 3.
    const bool isThere = !IsGamePeaceful() && glm::distance(Position(), hull) < nest.attachDistanceThreshold;
    isThere ? Attach() : Detach();
}

void DSLittleMonster::Attach() {
    // UpdateAttachment calls this on every frame in reach, so the flag makes sure that the monster
    // is counted once per hold, with one sound and one shake.
    if (isCountedAsAttached) return;
    Game().PlayerStats->AttachMonsterToPlayer();
    audioSource->PlayOnce(detectAudioClip);
    isCountedAsAttached = true;
    nextLatchedCall.Draw(latchedCallDelayMin, latchedCallDelayMax);
    Shake(latchVibration);
}

void DSLittleMonster::Detach() {
    if (!isCountedAsAttached) return;
    isCountedAsAttached = false;
    const auto& stats = Game().PlayerStats;
    // The count is left alone at zero, so letting go can't make it negative.
    if (stats && stats->AttachedMonsterCount > 0) stats->RemoveMonsterFromPlayer();
}

void DSLittleMonster::TryDoLatchedCall() {
    if (!nextLatchedCall.Pass()) return;
    audioSource->PlayOnce(Random::Pick(latchedCallAudioClips));
    nextLatchedCall.Draw(latchedCallDelayMin, latchedCallDelayMax);
}

void DSLittleMonster::OnCollisionEntered(const Contact& contact) {
    if (contact.other.HasTag("SafeCollider")) return;
    // A bump on the way home ends the monster, while a chasing one is only sent home. An idle one
    // takes no notice.
    if (currentState == RETURNING_HOME) {
        Despawn(false, false);
    } else if (currentState == CHASING) {
        SendHome();
    }
}

void DSLittleMonster::OnTriggerEntered(Collider& other) {
    if (!other.HasTag("Vent") || IsDespawning()) return;
    // Comes before SendHome, while the state still tells whether there was a chase.
    if (currentState == CHASING) audioSource->PlayOnce(screamAudioClip);
    SendHome();
}

void DSLittleMonster::Despawn(bool ignoreIfChasing, bool isBanish) {
    // Kept because the state is overwritten before the scream is decided.
    const bool wasChasing = currentState == CHASING;
    if (ignoreIfChasing && wasChasing) return;
    // The object lives on until OnDespawnComplete runs, which leaves time for the animation.
    currentState = DESPAWNING;
    foamParticles->Stop();
    piranhaAnimator->SetTrigger("despawn");
    if (isBanish && wasChasing) audioSource->PlayOnce(screamAudioClip);
}

void DSLittleMonster::DismissAndSuppress(float duration) {
    SendHome();
    // Replaces whatever time was left. Until it has run down, LookForPlayer returns early and no
    // new chase begins.
    suppressionTimer = duration;
}

void DSLittleMonster::OnDespawnComplete() {
    // Raised before Destroy, so that listeners are handed the monster while it still exists.
    OnDespawn.Raise(this);
    Destroy(object);
}

void DSLittleMonster::EnableParticleEmission() { foamParticles->object->SetActive(true); }

void DSLittleMonster::OnGameModeChanged() {
    // Needed because LookForPlayer does nothing in a peaceful game and so wouldn't end a running
    // chase.
    if (IsGamePeaceful() && currentState == CHASING) SendHome();
}

void DSMonsterSpawnConfig::Describe(TypeBuilder<DSMonsterSpawnConfig>& type) {
    type.Fields<&DSMonsterSpawnConfig::speed, &DSMonsterSpawnConfig::turnSpeed, &DSMonsterSpawnConfig::wiggleAmount,
                &DSMonsterSpawnConfig::wiggleSpeed, &DSMonsterSpawnConfig::viewDistance,
                &DSMonsterSpawnConfig::circleSpeed, &DSMonsterSpawnConfig::circleDistance,
                &DSMonsterSpawnConfig::lookFrequencySec>();
}
void DSMonsterNest::Describe(TypeBuilder<DSMonsterNest>& type) {
    type.Fields<&DSMonsterNest::homeAnchor, &DSMonsterNest::canLosePlayerBySight,
                &DSMonsterNest::attachDistanceThreshold, &DSMonsterNest::maxRange,
                &DSMonsterNest::displacedDespawnDistance>();
}
void DSLittleMonster::Describe(TypeBuilder<DSLittleMonster>& type) {
    type.Base<Component>();
    type.Fields<&DSLittleMonster::piranhaAnimator, &DSLittleMonster::layerMask, &DSLittleMonster::rb,
                &DSLittleMonster::foamParticles, &DSLittleMonster::audioSource, &DSLittleMonster::latchedCallAudioClips,
                &DSLittleMonster::detectAudioClip, &DSLittleMonster::screamAudioClip,
                &DSLittleMonster::latchedCallDelayMin, &DSLittleMonster::latchedCallDelayMax,
                &DSLittleMonster::latchVibration>();
    type.Property<&DSLittleMonster::currentState>("currentState");
    // Despawn itself doesn't destroy the object, so this method has to stay callable by its name.
    type.Method<&DSLittleMonster::OnDespawnComplete>("OnDespawnComplete");
    type.Method<&DSLittleMonster::EnableParticleEmission>("EnableParticleEmission");
}

} // namespace murkwell
