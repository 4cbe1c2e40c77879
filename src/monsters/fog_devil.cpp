/*
 * Runs a fog figure through a cycle of states: absent, trying to appear, standing, fading out.
 * OnFrame starts the tries at night, places the figure ahead of the boat, and then has it chase or
 * drift back until it is time to leave. If the boat gets too far away, it goes back to trying and
 * is set down anew. The light ability feeds isAggro through RefreshAggroState, which with the
 * boat's distance from spawnPos decides between chase and drift. Leaving is a routine that
 * outlasts the frame, and the DESPAWNING state holds OnFrame off until it is done.
 */
#include "monsters/fog_devil.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "abilities/ability_data.h"
#include "abilities/player_ability_manager.h"
#include "boat/boat_place.h"
#include "boat/player.h"
#include "boat/player_stats.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "dangers/peaceful_game.h"
#include "engine/async/waits.h"
#include "engine/audio/audio_source.h"
#include "engine/math/approach.h"
#include "engine/math/random.h"
#include "engine/math/rotations.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/material.h"
#include "engine/render/particle_system.h"
#include "saves/save_data.h"
#include "sea/time_controller.h"
#include "sea/wave_controller.h"
#include "sound/fade_audio.h"

namespace murkwell {
namespace {

constexpr float driftSpeed = 2;

} // namespace

void FogDevil::OnCreated() {
    // The fade writes _NeutralAmount into the material, so it needs a copy, or whatever else uses
    // the asset would change colour too. Both particle systems share this copy, and one tween
    // colours them together.
    fogDevilMaterial = Assets::CopyOf(fogDevilMaterial);
    for (const auto& particles : {ps, aggroParticles}) particles->materials = {fogDevilMaterial};
}

void FogDevil::OnEnabled() {
    Listen(Abilities().OnToggled(lightAbilityData), &FogDevil::RefreshAggroState);
    Listen(Events().OnWorldPhaseChanged, &FogDevil::OnWorldPhaseChanged);
    Listen(Events().OnFinaleVoyageStarted, &FogDevil::OnFinaleVoyageStarted);
}

void FogDevil::OnFirstFrame() {
    // The event tells of later changes only, so the phase at the start is read from the save.
    worldPhase = Record().WorldPhase();
    spawnPos = Position();
    audioSource->volume = 0;
    ps->isEmitting = false;
    sanityMod->SetActive(false);
}

void FogDevil::OnFrame() {
    if (!Game().Player || SuppressSpawns) return;
    using enum FogDevilState;
    const float time = Clock().Time();
    if (currentState == NOT_SPAWNED) {
        // The night runs over midnight, hence the "or": with disappearTime 5 and appearTime 20,
        // both 22 and 3 are night and 12 is not.
        const bool isNight = time < disappearTime || time > appearTime;
        if (IsGamePeaceful() || worldPhase < worldPhaseForThisToSpawn || !isNight) return;
        currentState = ATTEMPTING_TO_SPAWN;
    }
    // No return after this: a try that works has already changed the state, so the figure takes
    // its first step in the same frame.
    if (currentState == ATTEMPTING_TO_SPAWN) TrySpawnNowAndThen();
    if (currentState == DESPAWNING) return;
    // This covers the trying state as well, so at dawn the tries end by the same road, through
    // Despawn back to NOT_SPAWNED.
    if (IsTimeToLeave()) return Leave();
    if (currentState == SPAWNED) AdjustPosition();
}

bool FogDevil::IsTimeToLeave() const {
    const float time = Clock().Time();
    return IsGamePeaceful() || (disappearTime < time && time < appearTime);
}

void FogDevil::TrySpawnNowAndThen() {
    if (Time::now <= timeOfLastSpawnAttempt + timeBetweenSpawnAttemptsSec) return;
    // Noted before the try, so a failed one also has to wait the full interval.
    timeOfLastSpawnAttempt = Time::now;
    DoTrySpawn();
}

void FogDevil::DoTrySpawn() {
    // Needs a player in the game, which OnFrame has checked before it gets here.
    if (IsGamePeaceful()) return;
    const Transform& boat = *Game().Player->transform;
    // With a spawnDistance of 50 and an offset of 10, the figure lands 40 to 60 from the boat.
    const float distance = spawnDistance + Random::Range(-spawnDistanceRandomOffset, spawnDistanceRandomOffset);
    const Quaternion aside = FromEuler({0, Random::Range(-spawnArcRadius, spawnArcRadius), 0});
    const Vector3 point = boat.Position() + aside * boat.Forward() * distance;
    const Vector3 place(point.x, 0, point.z);
    // Where the waves are too weak nothing changes, and the next try draws another point.
    if (Game().WaveController->SampleWaveSteepnessAtPosition(place) >= minimumDepthSpawn) AppearAt(place);
}

void FogDevil::AppearAt(const Vector3& point) {
    aggroParticles->object->SetActive(false);
    transform->SetPosition(point);
    // The chase is measured from this point and the drift leads back to it, so it moves along with
    // each new appearance.
    spawnPos = point;
    currentState = FogDevilState::SPAWNED;
    audioSource->volume = audioVolume;
    sanityMod->SetActive(true);
    ps->isEmitting = true;
    aggroParticles->object->SetActive(true);
    // The lamps may have been lit long before, and the toggle event would not come again, so the
    // mood is asked for here. It has to follow the change to SPAWNED, since the burst of angry
    // particles is given in that state only.
    RefreshAggroState(Abilities().GetIsAbilityActive(lightAbilityData));
}

void FogDevil::RefreshAggroState(bool active) {
    // The mood and the colour are kept up even while no figure stands, but a peaceful game holds
    // it calm whatever the lamps do.
    isAggro = active && !IsGamePeaceful();
    if (isAggro && currentState == FogDevilState::SPAWNED) {
        ps->Clear(); // else its calm shape stands beside the angry one
        TakeChasingShape();
        ps->Emit(3);
        aggroParticles->Emit(15);
    }
    const auto getNeutral = [this] { return fogDevilMaterial->GetFloat("_NeutralAmount"); };
    const auto setNeutral = [this](float amount) { fogDevilMaterial->SetFloat("_NeutralAmount", amount); };
    // The old fade is stopped first, or two tweens would write the same value when the lamps flick
    // on and off. Anger shows within 0.1 seconds, calm takes a whole one.
    colorFadeTween.Kill();
    colorFadeTween = TweenValue(*this, getNeutral, setNeutral, isAggro ? 0.0f : 1.0f, isAggro ? 0.1f : 1);
}

void FogDevil::AdjustPosition() {
    const Player& player = *Game().Player;
    const float distance = DistanceToBoat(*this);
    // The leash is the boat's distance from where the figure appeared, not from the figure itself,
    // so it cannot be drawn on without end.
    const bool isChasing = !player.IsDocked && isAggro && glm::distance(player.Position(), spawnPos) < chaseDistance;
    sanityMod->SetActive(isChasing);
    isChasing ? Chase(distance) : DriftBack();
    // It stays where it is, without moving, until a try finds it a new place. With 50 and an
    // offset of 10 this begins once the boat is more than 60 away.
    if (distance > spawnDistance + spawnDistanceRandomOffset) currentState = FogDevilState::ATTEMPTING_TO_SPAWN;
}

void FogDevil::Chase(float distance) {
    // 1 at the boat and 0 from chaseDistance on: with 40, a boat 10 away gives 0.75. A
    // chaseDistance of zero would divide by zero, so it counts as not near at all.
    const float nearness = chaseDistance == 0 ? 0 : std::clamp(1 - distance / chaseDistance, 0.0f, 1.0f);
    TakeChasingShape();
    ps->noiseStrength = 3 * nearness;
    const Vector3 way = Game().Player->Position() - Position();
    // Nearness scales the step, so it speeds up as it closes in: at 0.75 it makes three quarters
    // of its speed, times the modifier from the player's stats.
    const float step = nearness * speed * Game().PlayerStats->MovementSpeedModifier() * Time::delta;
    // Height is left out of the way, which keeps it level on the water.
    transform->SetPosition(Position() + Normalized(Vector3(way.x, 0, way.z)) * step);
}

void FogDevil::TakeChasingShape() {
    ps->startColour = chaseColor;
    ps->startLifetimeMultiplier = 0.1f;
    ps->maxParticles = 5;
}

void FogDevil::DriftBack() {
    // Takes back all that TakeChasingShape and Chase have set, since the particle system keeps its
    // values from frame to frame.
    ps->startColour = idleColor;
    ps->startLifetimeMultiplier = 1;
    ps->maxParticles = 2;
    ps->noiseStrength = 0;
    transform->SetPosition(Position() + Normalized(spawnPos - Position()) * (driftSpeed * Time::delta));
}

void FogDevil::Leave() {
    currentState = FogDevilState::DESPAWNING;
    // The last voyage can begin while a fade is under way; stopping that one leaves a single
    // routine to finish.
    despawnCoroutine.Stop();
    despawnCoroutine = StartRoutine(Despawn());
}

Routine FogDevil::Despawn() {
    ps->isEmitting = false;
    // The sound fades over just the time that is waited here, and the sanity object is switched
    // off at the end of it.
    const float seconds = ps->startLifetime.min;
    FadeOut(*audioSource, seconds);
    co_await Seconds(seconds);
    sanityMod->SetActive(false);
    // Only now may OnFrame begin a new cycle. Until here DESPAWNING has kept it from calling Leave
    // each frame and starting the wait over.
    currentState = FogDevilState::NOT_SPAWNED;
}

void FogDevil::OnFinaleVoyageStarted() {
    // From here on OnFrame does nothing, but the routine that Leave starts does not depend on it
    // and still clears the figure away.
    SuppressSpawns = true;
    Leave();
}

void FogDevil::Describe(TypeBuilder<FogDevil>& type) {
    type.Base<Component>();
    type.Fields<&FogDevil::speed, &FogDevil::chaseDistance, &FogDevil::spawnDistance,
                &FogDevil::spawnDistanceRandomOffset, &FogDevil::spawnArcRadius, &FogDevil::sanityMod,
                &FogDevil::idleColor, &FogDevil::chaseColor, &FogDevil::appearTime, &FogDevil::disappearTime,
                &FogDevil::audioSource, &FogDevil::audioVolume, &FogDevil::minimumDepthSpawn,
                &FogDevil::timeBetweenSpawnAttemptsSec, &FogDevil::worldPhaseForThisToSpawn,
                &FogDevil::lightAbilityData, &FogDevil::fogDevilMaterial, &FogDevil::aggroParticles, &FogDevil::ps>();
    type.Property<&FogDevil::currentState>("currentState");
    type.Property<&FogDevil::isAggro>("isAggro");
}

} // namespace murkwell
