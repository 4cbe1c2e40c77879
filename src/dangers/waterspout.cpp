/*
 * Drives a waterspout that stands still, travels to a destination or chases the boat. Begin sets
 * the pace, picks the movement and subscribes to the detector; OnFrame then watches for the end of
 * its time or its way and renews the chase. A hit unsubscribes, strikes the boat, may put an item
 * in the hold and requests the finish. FadeAway then lets spray and sound run out over
 * finishDelaySec, which Begin has prepared.
 */
#include "dangers/waterspout.h"

#include <algorithm>

#include "boat/boat_place.h"
#include "boat/player.h"
#include "boat/player_collider.h"
#include "boat/player_detector.h"
#include "boat/player_stats.h"
#include "core/game_config_data.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "dangers/world_event_data.h"
#include "engine/audio/audio_source.h"
#include "engine/math/approach.h"
#include "engine/math/random.h"
#include "engine/navigation/navigation_agent.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/time.h"
#include "engine/physics/physics.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/particle_system.h"
#include "items/item_manager.h"
#include "items/serializable_grid.h"
#include "sound/audio_player.h"
#include "sound/fade_audio.h"
#include "sound/vibration_data.h"
#include "sound/vibration_manager.h"
#include "texts/language_manager.h"
#include "ui/ui_controller.h"

namespace murkwell {

void WaterspoutWorldEvent::Begin() {
    FadeIn(*audioSource, 1, 1);
    // Only ever lengthens the delay: a delay of 2 with particles living up to 3 and 5 seconds
    // becomes 5, so the last spray has time to die.
    for (const auto& system : particleSystems) finishDelaySec = std::max(finishDelaySec, system->MaxStartLifetime());
    // Must come before the switch, so that the agent has its speed when it gets a destination.
    SetPace();
    switch (waterspoutMode) {
        case murkwell::WaterspoutMode::STATIC:
            navMeshAgent->SetEnabled(false);
            break;
        case murkwell::WaterspoutMode::MOVING:
            PickDestination();
            break;
        case murkwell::WaterspoutMode::CHASING:
            SeekPlayer();
            break;
    }
    playerDetector->OnPlayerDetected.Add(this, &WaterspoutWorldEvent::OnPlayerHit);
}

// Reads the boat's speed once, at the start, so later changes to it do not alter the pace. A boat
// speed of 4 with factors 1 and 1.25 gives 5, which a maxSpeed of 4.5 cuts to 4.5. A maxSpeed of 0
// leaves it standing.
void WaterspoutWorldEvent::SetPace() {
    const float boatSpeed = Config().baseMovementSpeedModifier * Game().PlayerStats->MovementSpeedModifier();
    freeSpeed = std::min(maxSpeed, moveSpeedScalar * moveSpeedProportionalToPlayer * boatSpeed);
    navMeshAgent->speed = freeSpeed;
    navMeshAgent->acceleration = accelerationFactor * freeSpeed;
}

void WaterspoutWorldEvent::SeekPlayer() {
    // Noted even when the agent is off the mesh, so the next attempt waits a whole interval as
    // well.
    timeOfLastRepathToPlayer = Time::now;
    if (navMeshAgent->IsOnMesh()) navMeshAgent->SetDestination(BoatTransform().Position());
}

void WaterspoutWorldEvent::OnFrame() {
    if (capSpeedWhenHarvesting) {
        // A freeSpeed of 4 drops towards 0.4 while the player harvests and climbs back afterwards.
        // freeSpeed itself stays unchanged, as it is the value to return to.
        const float speed = Screens().IsHarvesting ? freeSpeed * 0.1f : freeSpeed;
        navMeshAgent->speed = Approach(navMeshAgent->speed, speed, Time::delta);
    }
    if (finishRequested) return;
    // Only MOVING has a destination to arrive at; the other modes end by time or by a hit.
    const bool isThere =
        waterspoutMode == murkwell::WaterspoutMode::MOVING && glm::distance(Position(), destination) < 1;
    if (IsTimeOver() || isThere) return RequestEventFinish();
    if (waterspoutMode == murkwell::WaterspoutMode::CHASING &&
        Time::now > timeOfLastRepathToPlayer + repathToPlayerInterval)
        SeekPlayer();
}

void WaterspoutWorldEvent::OnPlayerHit() {
    Log("OnPlayerHit()");
    // Comes first so that the spout strikes only once, even if the boat stays in contact.
    playerDetector->OnPlayerDetected.Remove(this, &WaterspoutWorldEvent::OnPlayerHit);
    StrikeBoat();
    // Asked after the strike, since that may have sunk the boat. The test for an empty pool keeps
    // GiveItem from picking out of nothing.
    if (!Game().Player->IsAlive) {
        Log("OnPlayerHit() player is dead.");
    } else if (!itemPool.empty() && Random::Value() < itemAddChance) {
        GiveItem();
    }
    RequestEventFinish();
}

void WaterspoutWorldEvent::StrikeBoat() const {
    Game().AudioPlayer->PlaySFX(collisionSFXAsset, Position(), 1, audioSource->group,
                                {.rolloff = AudioRolloff::LINEAR, .min = 50, .max = 100}, false);
    Instantiate(impactPrefab, BoatTransform().Position(), {1, 0, 0, 0});
    PlayerCollider& hull = *Game().Player->Collider;
    hull.ProcessHit(false, false, object->tag == hull.uniqueVibrationTag);
    Shake(hitVibration);
}

void WaterspoutWorldEvent::GiveItem() const {
    const Asset<SpatialItemData> kind = Random::Pick(itemPool);
    const auto item = Hold().FindSpaceAndAddObjectToGridData(kind.Get(), true);
    // Without room in the hold nothing was added, so there is nothing to announce or count.
    if (!item) return;
    Screens().ShowNotificationWithItemName(NotificationType::ITEM_ADDED, "notification.waterspout-item-added",
                                           kind->itemNameKey, ColourOf(MurkwellColorTypeEnum::POSITIVE));
    Items().SetItemSeen(item);
    Events().TriggerFishCaught();
    Events().TriggerWaterspoutCatch(item);
}

// With the collider off, the collapsing column cannot touch the boat any more. The sound fades
// over the delay that Begin fitted to the longest-lived particles.
void WaterspoutWorldEvent::FadeAway() {
    playerCollider->SetEnabled(false);
    for (const auto& system : particleSystems) system->Stop();
    FadeOut(*audioSource, finishDelaySec);
}

void WaterspoutWorldEvent::Describe(TypeBuilder<WaterspoutWorldEvent>& type) {
    using Spout = WaterspoutWorldEvent;
    type.Base<RoamingWorldEvent>();
    type.Fields<&Spout::particleSystems, &Spout::collisionSFXAsset, &Spout::hitVibration, &Spout::audioSource,
                &Spout::itemAddChance, &Spout::itemPool, &Spout::playerCollider, &Spout::playerDetector,
                &Spout::impactPrefab, &Spout::waterspoutMode, &Spout::moveSpeedScalar,
                &Spout::moveSpeedProportionalToPlayer, &Spout::accelerationFactor, &Spout::maxSpeed,
                &Spout::repathToPlayerInterval, &Spout::capSpeedWhenHarvesting>();
}

} // namespace murkwell
