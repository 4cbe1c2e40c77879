/*
 * Brings up a crocodile when the player is detected, and takes it through one visit. The spawner
 * checks that the visit is allowed, notes it in the world event history, places the prefab at the
 * start of the route and calls Init. From there each step sets off the next: the end of the rising
 * animation starts the rest, a timer starts the swim, the end of the path starts the dive, and the
 * end of that animation destroys the object.
 */
#include "monsters/crocodile.h"

#include "boat/boat_place.h"
#include "core/custom_debug.h"
#include "core/game_manager.h"
#include "dangers/world_event_manager.h"
#include "engine/animation/animator.h"
#include "engine/audio/audio_source.h"
#include "engine/math/random.h"
#include "engine/objects/scene.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "monsters/twisted_strand_monster_manager.h"
#include "places/animation_events.h"
#include "sea/time_controller.h"
#include "sound/fade_audio.h"

namespace murkwell {

// Has to be called after the object is made: until then the state is NONE, and OnFrame does
// nothing but the ducking.
void CrocodileWorldEvent::Init(const RouteConfig& newRouteConfig) {
    CustomDebug::EditorLog("[CrocodileWorldEvent] Init()");
    routeConfig = newRouteConfig;
    currentState = CrocodileState::SPAWNING;
    animationEvents->OnComplete.Add(this, &CrocodileWorldEvent::OnSpawnComplete);
    emergeAudio->Play();
    FadeIn(*swimAudio, 1, 1);
}

void CrocodileWorldEvent::OnSpawnComplete() {
    CustomDebug::EditorLog("[CrocodileWorldEvent] OnSpawnComplete()");
    // The same event also marks the end of the dive. If this listener stayed, the crocodile would
    // go back to idling then.
    animationEvents->OnComplete.Remove(this, &CrocodileWorldEvent::OnSpawnComplete);
    BeginIdling();
}

void CrocodileWorldEvent::BeginIdling() {
    CustomDebug::EditorLog("[CrocodileWorldEvent] BeginIdling()");
    currentState = CrocodileState::IDLING;
    animator->SetTrigger("idle");
    idleTimeUntilSwim = idleDuration;
}

void CrocodileWorldEvent::OnFrame() {
    if (currentState == CrocodileState::IDLING) {
        // With an idleDuration of 2.5 and frames of half a second, the fifth frame brings this to
        // 0 and the swim begins.
        idleTimeUntilSwim -= Time::delta;
        if (idleTimeUntilSwim <= 0) BeginSwimming();
    }
    if (currentState == CrocodileState::SWIMMING && nextCall.Pass()) PlayCallSFX();

    // Runs in every state, so the height follows the boat's distance during the rise and the dive
    // too.
    ducking.Move(*rootObject, DistanceToBoat(*this));
}

void CrocodileWorldEvent::PlayCallSFX() {
    callAudio->PlayOnce(Random::Pick(callClips));
    nextCall.Draw(timeBetweenCallsMin, timeBetweenCallsMax);
}

void CrocodileWorldEvent::BeginSwimming() {
    CustomDebug::EditorLog("[CrocodileWorldEvent] BeginSwimming()");
    currentState = CrocodileState::SWIMMING;
    // The first call gets a drawn wait of its own, like the later ones.
    nextCall.Draw(timeBetweenCallsMin, timeBetweenCallsMax);
    animator->SetTrigger("swim");
    // Listens before Init, so that even a path that ended at once would be heard.
    simplePathFollow->OnPathComplete.Add(this, &CrocodileWorldEvent::OnPathComplete);
    simplePathFollow->Init(routeConfig);
}

void CrocodileWorldEvent::OnPathComplete() {
    CustomDebug::EditorLog("[CrocodileWorldEvent] OnPathComplete()");
    // Leaving SWIMMING also ends the calls, as OnFrame makes them in that state only.
    currentState = CrocodileState::DESPAWNING;
    submergeAudio->Play();
    FadeOut(*swimAudio, 1);
    animationEvents->OnComplete.Add(this, &CrocodileWorldEvent::OnDespawnComplete);
    animator->SetTrigger("despawn");
}

void CrocodileWorldEvent::OnDespawnComplete() {
    CustomDebug::EditorLog("[CrocodileWorldEvent] OnDespawnComplete()");
    Destroy(object);
}

void CrocodileSpawner::OnEnabled() { Listen(playerDetector->OnPlayerDetected, &CrocodileSpawner::OnPlayerDetected); }

// The manager is looked up until one is found, and then kept. As long as there is none the answer
// is false, and no crocodile comes.
bool CrocodileSpawner::IsMonsterAway() {
    if (!twistedStrandMonsterManager) {
        const auto managers = Scenes::FindAll<murkwell::TwistedStrandMonsterManager>();
        if (!managers.empty()) twistedStrandMonsterManager = managers.front();
    }
    return twistedStrandMonsterManager && !twistedStrandMonsterManager->IsMonsterSpawned;
}

void CrocodileSpawner::OnPlayerDetected() {
    CustomDebug::EditorLog("[CrocodileSpawner] OnPlayerDetected()");
    // The world event is tested only once the monster is known to be away.
    if (IsMonsterAway() && Game().WorldEventManager->TestWorldEvent(crocodileWorldEventData, true)) SpawnCrocodile();
}

void CrocodileSpawner::SpawnCrocodile() {
    CustomDebug::EditorLog("[CrocodileSpawner] SpawnCrocodile()");
    Game().WorldEventManager->AddWorldEventToHistory(crocodileWorldEventData, Clock().TimeAndDay());
    // The route needs at least one point; the first gives both the place and the direction.
    const Transform& start = *routeConfig.route.front();
    const auto crocodile = Instantiate(crocodilePrefab, start.Position(), start.Rotation());
    crocodile->Get<CrocodileWorldEvent>()->Init(routeConfig);
}

void CrocodileWorldEvent::Describe(TypeBuilder<CrocodileWorldEvent>& type) {
    using Crocodile = CrocodileWorldEvent;
    type.Base<Component>();
    type.Fields<&Crocodile::emergeAudio, &Crocodile::submergeAudio, &Crocodile::swimAudio, &Crocodile::callAudio,
                &Crocodile::callClips, &Crocodile::simplePathFollow, &Crocodile::animator, &Crocodile::rootObject,
                &Crocodile::animationEvents, &Crocodile::idleDuration, &Crocodile::ducking,
                &Crocodile::timeBetweenCallsMin, &Crocodile::timeBetweenCallsMax>();
    type.Property<&Crocodile::currentState>("currentState");
}
void CrocodileSpawner::Describe(TypeBuilder<CrocodileSpawner>& type) {
    type.Base<Component>();
    type.Fields<&CrocodileSpawner::playerDetector, &CrocodileSpawner::crocodilePrefab, &CrocodileSpawner::routeConfig,
                &CrocodileSpawner::crocodileWorldEventData>();
}

} // namespace murkwell
