/*
 * Gives roaming events their common life: find open water, begin, travel, and fade out. Activation
 * notes the time and either hands over to the subclass through Begin or aborts. From then on the
 * subclass decides when to call PickDestination and when to act on IsTimeOver. Leaving calls its
 * FadeAway first and removes the event after finishDelaySec, so a fade has to fit into that time.
 */
#include "dangers/roaming_event.h"

#include "dangers/world_event_data.h"
#include "engine/async/timed_calls.h"
#include "engine/math/random.h"
#include "engine/navigation/navigation_agent.h"
#include "engine/objects/time.h"
#include "engine/physics/physics.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

void RoamingWorldEvent::Activate() {
    Log("Activate()");
    WorldEvent::Activate();
    spawnTime = Time::now;
    PlaceOnOpenWater() ? Begin() : Abort();
}

bool RoamingWorldEvent::PlaceOnOpenWater() {
    constexpr float reach = 5, sky = 999;
    const auto place = Navigation::Sample(Position(), reach, 1);
    // The ray starts at a height of 999 and is 999 long, so it looks straight down to height 0.
    // Anything solid on the forbidden layers in between rejects the place; triggers do not.
    if (!place || Physics::Cast({.origin = {place->x, sky, place->z},
                                 .direction = {0, -1, 0},
                                 .length = sky,
                                 .layers = forbiddenSpawnLayers,
                                 .hitsTriggers = false}))
        return false;
    // The agent is off during the jump, so that it is not running while its transform is moved,
    // and starts again from the new place.
    navMeshAgent->SetEnabled(false);
    transform->SetPosition(*place);
    navMeshAgent->SetEnabled(true);
    return true;
}

Vector3 RoamingWorldEvent::RandomNavMeshLocation() const {
    // The direction is drawn in three dimensions and the point is then pulled onto the mesh, so
    // the result can lie much nearer than maxTravelDistance.
    const Vector3 place = Position() + Random::OnSphere() * maxTravelDistance;
    return Navigation::Sample(place, maxTravelDistance, 1).value_or(Vector3(0));
}

void RoamingWorldEvent::PickDestination() {
    constexpr int mostDraws = 20; // in narrow waters nothing may be that far away
    // Starting below zero makes the first draw count even at distance 0. With a maximum of 200,
    // draws of 60, 40 and 130 keep 60, skip 40 and stop at 130. If no draw reaches 100, the
    // farthest of the 20 serves.
    float farthest = -1;
    for (int draw = 0; draw < mostDraws && farthest < maxTravelDistance * 0.5f; ++draw) {
        const Vector3 place = RandomNavMeshLocation();
        const float distance = glm::distance(place, Position());
        if (distance <= farthest) continue;
        farthest = distance;
        destination = place;
    }
    if (navMeshAgent->IsOnMesh()) navMeshAgent->SetDestination(destination);
}

bool RoamingWorldEvent::IsTimeOver() const { return Time::now > spawnTime + worldEventData->durationSec; }

void RoamingWorldEvent::Leave() {
    FadeAway();
    TimedCalls::Once({this, &RoamingWorldEvent::Vanish}, finishDelaySec);
}

void RoamingWorldEvent::Describe(TypeBuilder<RoamingWorldEvent>& type) {
    type.Base<WorldEvent>();
    type.Fields<&RoamingWorldEvent::navMeshAgent, &RoamingWorldEvent::maxTravelDistance,
                &RoamingWorldEvent::finishDelaySec, &RoamingWorldEvent::forbiddenSpawnLayers>();
}

} // namespace murkwell
