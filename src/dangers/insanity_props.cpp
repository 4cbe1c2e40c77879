/*
 * Drives props that react to the boat, the camera or the player's sanity. The statue and the eyes
 * count down to their next evaluation and then set what is shown; the siren runs a routine that
 * looks at distance and view every few seconds; the glow of the stones is worked out in each
 * frame. They share no state with one another and only read from the player and the camera.
 */
#include "dangers/insanity_props.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>

#include "boat/boat_place.h"
#include "boat/player.h"
#include "core/game_manager.h"
#include "dangers/player_sanity.h"
#include "engine/async/timed_calls.h"
#include "engine/async/waits.h"
#include "engine/audio/audio_source.h"
#include "engine/cameras/camera.h"
#include "engine/math/approach.h"
#include "engine/math/random.h"
#include "engine/math/rotations.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/time.h"
#include "engine/physics/physics.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/material.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/particle_system.h"

namespace murkwell {
namespace {

constexpr float soundSpeed = 500; // metres a second
constexpr float secondsBetweenWatches = 3;

} // namespace

void InsanityStatue::OnFrame() {
    // The countdown starts at 0, so the first frame already evaluates.
    timeUntilNextEvaluate -= Time::delta;
    if (timeUntilNextEvaluate <= 0) Evaluate();
}

void InsanityStatue::Evaluate() {
    // Restarted before the player is looked up, so a missing player costs one try per interval and
    // not one per frame.
    timeUntilNextEvaluate = evaluationIntervalSec;
    const auto player = Game().Player;
    if (!player) return;
    const float share = FractionOf(DistanceToBoat(*this), 0, maxDistance);
    toggleObject->SetActive(player->Sanity->CurrentSanity() < panicToDistanceThreshold.Evaluate(share));
}

void InsanityStatueEyes::OnFrame() {
    timeUntilNextEvaluate -= Time::delta;
    if (timeUntilNextEvaluate <= 0) Evaluate();
}

void InsanityStatueEyes::Evaluate() {
    timeUntilNextEvaluate = Random::Range(evaluationIntervalMinSec, evaluationIntervalMaxSec);
    if (!Game().Player) return;
    const float angle = SignedAngle(Game().Player->Position() - Position(), transform->Forward(), up);
    for (const auto& eyes : meshRenderers) {
        // At most one of the two weights is above 0. An angle of -45 gives 50 and 0, straight
        // ahead gives 0 and 0, and 45 gives 0 and 50; beyond 90 either way the weight stays at
        // 100.
        eyes->SetBlendShapeWeight(0, 100 * (1 - std::clamp((angle + 90) / 90, 0.0f, 1.0f)));
        eyes->SetBlendShapeWeight(1, 100 * std::clamp(angle / 90, 0.0f, 1.0f));
    }
}

void InsanitySiren::OnEnabled() { StartRoutine(Watch()); }

Routine InsanitySiren::Watch() {
    // A continue still passes through the wait, so a missing camera doesn't make this spin.
    // Nothing here sets canPlay back, so enabling the siren again after somebody came near ends
    // the routine at once.
    for (; canPlay; co_await Seconds(secondsBetweenWatches)) {
        const auto camera = Camera::Main();
        if (!camera) continue;
        // The listener is put at height 0, so a camera high above the water doesn't count as
        // farther away.
        const Vector3 place = camera->Position(), listener(place.x, 0, place.z);
        const float distance = glm::distance(Position(), listener);
        // This round still goes on to TryPlay, so coming near can set it off one last time.
        if (distance < minDistance) canPlay = false;
        TryPlay(distance, listener);
    }
}

void InsanitySiren::TryPlay(float distance, const Vector3& listener) {
    if (!sight->IsVisible() || Time::now <= timeOfLastPlay + delayBetweenOccurances || distance >= maxDistance) return;
    const Vector3 way = listener - Position();
    // At distance 0 there is no way to cast along, so the view counts as free. Otherwise anything
    // hit in these layers keeps the siren silent.
    if (distance > 0 &&
        Physics::Cast(
            {.origin = Position(), .direction = way, .length = distance, .layers = visibilityRaycastLayerMask}))
        return;
    timeOfLastPlay = Time::now;
    audioSource->pitch = Random::Range(0.75f, 1.0f);
    if (audioOnly) return PlayAudioDelayed();
    particlesToPlay->Play();
    // The sound follows the lights as it would over real water: from 150 metres it comes 150 / 500
    // = 0.3 seconds later.
    TimedCalls::Once({this, &InsanitySiren::PlayAudioDelayed}, distance / soundSpeed);
}

void InsanitySiren::PlayAudioDelayed() { audioSource->Play(); }

void LoreRockManager::OnFrame() {
    if (!Game().Player) return;
    // The strength moves towards its target over time, so the glow doesn't jump when sanity
    // crosses the threshold.
    const float target = Game().Player->Sanity->CurrentSanity() < sanityThreshold ? 1 : 0;
    currentStrength = Approach(currentStrength, target, Time::delta);
    material->SetFloat("_GlowStrength", pulseCurve.Evaluate(PulsePhase()) * currentStrength * maxStrength);
}

float LoreRockManager::PulsePhase() const {
    // A period of 0 would divide by zero below.
    if (pulsePeriod == 0) return 0;
    // A triangle wave over two periods. With a period of 2, moments 0, 1, 2 and 3 give 0, 0.5, 1
    // and 0.5. The remainder is taken before narrowing to float, so the pulse stays smooth after a
    // long time.
    const auto moment = static_cast<float>(std::fmod(Time::now, 2.0 * pulsePeriod));
    return std::clamp((pulsePeriod - std::abs(moment - pulsePeriod)) / pulsePeriod, 0.0f, 1.0f);
}

void InsanityStatue::Describe(TypeBuilder<InsanityStatue>& type) {
    type.Base<Component>();
    type.Fields<&InsanityStatue::panicToDistanceThreshold, &InsanityStatue::maxDistance,
                &InsanityStatue::evaluationIntervalSec, &InsanityStatue::toggleObject>();
}
void InsanityStatueEyes::Describe(TypeBuilder<InsanityStatueEyes>& type) {
    type.Base<Component>();
    type.Fields<&InsanityStatueEyes::meshRenderers, &InsanityStatueEyes::evaluationIntervalMinSec,
                &InsanityStatueEyes::evaluationIntervalMaxSec>();
}
void InsanitySiren::Describe(TypeBuilder<InsanitySiren>& type) {
    type.Base<Component>();
    type.Fields<&InsanitySiren::audioOnly, &InsanitySiren::maxDistance, &InsanitySiren::minDistance,
                &InsanitySiren::visibilityRaycastLayerMask, &InsanitySiren::delayBetweenOccurances,
                &InsanitySiren::particlesToPlay, &InsanitySiren::audioSource, &InsanitySiren::sight>();
}
void LoreRockManager::Describe(TypeBuilder<LoreRockManager>& type) {
    type.Base<Component>();
    type.Fields<&LoreRockManager::material, &LoreRockManager::sanityThreshold, &LoreRockManager::pulseCurve,
                &LoreRockManager::maxStrength, &LoreRockManager::pulsePeriod>();
}

} // namespace murkwell
