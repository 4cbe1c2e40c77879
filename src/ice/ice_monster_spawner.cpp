/*
 * Decides when the ice monster comes out and how long it stays away afterwards. Two paths lead to
 * Spawn: a counter in the save record, which OnFrame lowers while the boat sails in one zone, and
 * fish in the linked grid, which queue a spawn for the end of the dialogue. Both pass through
 * CheckForSpawn. While a monster is out, isMonsterSpawned halts the counter, until
 * OnMonsterDespawned clears the flag and writes a new delay.
 */
#include "ice/ice_monster_spawner.h"

#include "abilities/ability_data.h"
#include "abilities/player_ability_manager.h"
#include "boat/boat_place.h"
#include "boat/player.h"
#include "boat/player_controller.h"
#include "boat/player_zone_detector.h"
#include "core/custom_debug.h"
#include "core/game_config_data.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/math/random.h"
#include "engine/objects/scene_object.h"
#include "engine/physics/collider.h"
#include "engine/reflection/type_builder.h"
#include "ice/ice_monster.h"
#include "saves/save_data.h"
#include "sea/time_controller.h"

namespace murkwell {

// Overwrites the counter, so whatever was left of it is lost. It lives in the save record and not
// in the component, which lets the narwhal's ice wall set it without knowing a lair.
void IceMonsterSpawner::SetDelayForIceMonsterSpawn(float days) {
    CustomDebug::EditorLog("[IceMonsterSpawner] SetDelayForIceMonsterSpawn(" + std::to_string(days) + ")");
    Record().SetIceMonsterTimeUntilSpawn(days);
}

void IceMonsterSpawner::AddPostHuntMonsterDelay(int numCellsOfFishEaten, bool didStartHunting) {
    CustomDebug::EditorLog("[IceMonsterSpawner] AddPostHuntMonsterDelay(" + std::to_string(numCellsOfFishEaten) + ", " +
                           Written(didStartHunting) + ")");
    // The fish count whether or not it hunted. If the settings were 0.5 days per cell and a base
    // of 2, a hunt with 3 cells eaten would give 0.5 * 3 + 2 = 3.5 days.
    const float bonusDelayFromFish = Config().iceMonsterSpawnDelayPerCellOfFish * numCellsOfFishEaten;
    const float baseDelay =
        didStartHunting ? Config().iceMonsterSpawnDelayBase : Config().iceMonsterSpawnDelayOnFailedHunt;
    const float spawnDelay = bonusDelayFromFish + baseDelay;
    Record().SetIceMonsterTimeUntilSpawn(spawnDelay);
    CustomDebug::EditorLog(
        "[IceMonsterSpawner] AddPostHuntMonsterDelay() bonusDelayFromFish: " + std::to_string(bonusDelayFromFish) +
        " + baseDelay: " + std::to_string(baseDelay) + " = spawnDelay: " + std::to_string(spawnDelay));
}

void IceMonsterSpawner::OnEnabled() {
    if (!GameManager::Instance || !Game().SaveData()) return;
    grid = Record().GetGridByKey(linkedGridKey);
    // Fish already lying in the grid queue nothing here; it takes a later update of the contents.
    if (grid) Listen(grid->OnContentsUpdated, &IceMonsterSpawner::OnGridUpdated);
}

// AwaitEndOfTalk adds its handler by hand, so it is removed by hand, and a queued spawn goes with
// it.
void IceMonsterSpawner::OnDisabled() { AwaitEndOfTalk(false); }

// Fish are laid out in a talk. The monster has the manners to wait for its end.
void IceMonsterSpawner::OnGridUpdated() {
    CustomDebug::EditorLog("[IceMonsterSpawner] OnGridUpdated()");
    // Taking all the fish out again before the talk ends cancels the queued spawn.
    AwaitEndOfTalk(grid->GetFilledCells(ItemSubtype::FISH) > 0);
}

void IceMonsterSpawner::AwaitEndOfTalk(bool doesAwait) {
    // The grid may change many times in one talk. Acting only on a change of the flag keeps it to
    // one subscription, so the monster is not called several times over.
    if (doesAwait == isPendingSpawnAfterClosingGrid) return;
    isPendingSpawnAfterClosingGrid = doesAwait;
    if (doesAwait) {
        CustomDebug::EditorLog("[IceMonsterSpawner] OnGridUpdated() queueing spawn pending dialogue complete.");
        Events().OnDialogueCompleted.Add(this, &IceMonsterSpawner::OnDialogueCompleted);
    } else {
        Events().OnDialogueCompleted.Remove(this, &IceMonsterSpawner::OnDialogueCompleted);
    }
}

void IceMonsterSpawner::OnDialogueCompleted() {
    CustomDebug::EditorLog("[IceMonsterSpawner] OnDialogueCompleted()");
    // Cleared first, so one laying-out gets one try. If CheckForSpawn refuses, the fish call
    // nothing more until the grid is updated again.
    AwaitEndOfTalk(false);
    CheckForSpawn(true);
}

void IceMonsterSpawner::OnFrame() {
    // CountDown dereferences the player without a check, so nothing is counted until there is one.
    // The frame that finds the player only sets the flag; counting starts with the next.
    if (!isReady) {
        isReady = GameManager::Instance && Game().Player;
        return;
    }
    if (isMonsterSpawned) return;
    CountDown();
    if (Record().IceMonsterTimeUntilSpawn() <= 0) CheckForSpawn(false);
}

void IceMonsterSpawner::CountDown() {
    const Player& boat = *Game().Player;
    // Standing still, or being in another zone, leaves the counter as it is.
    if (boat.PlayerZoneDetector->GetCurrentZone() != ZoneEnum::LORNMERE || !boat.Controller->IsMoving()) return;
    const float passed = Clock().GetTimeChangeThisFrame().ToFloat();
    // The counter is not held at 0. While CheckForSpawn refuses, it sinks further whenever the
    // boat sails, and OnFrame asks again each frame.
    Record().SetIceMonsterTimeUntilSpawn(Record().IceMonsterTimeUntilSpawn() - passed);
}

void IceMonsterSpawner::CheckForSpawn(bool isForFood) {
    if (!GameManager::Instance || !Game().Player) return;
    // Measured from the lair itself. The monster is later given the same range and this transform
    // as its anchor.
    if (DistanceToBoat(*this) >= maxRangeFromSpawnAnchor) return;
    // Only the timed path looks at the counter; fish bring the monster however long is left on it.
    if (!isForFood && Record().IceMonsterTimeUntilSpawn() >= 0) return;
    if (Abilities().GetIsAbilityActive(banishAbilityData) || Game().Player->IsDocked) return;
    Spawn(isForFood);
}

void IceMonsterSpawner::Spawn(bool isSpawningForFood) {
    CustomDebug::EditorLog("[IceMonsterSpawner] Spawn(" + Written(isSpawningForFood) + ")");
    // The end of a talk and the reflected Spawn() both get here without looking at the flag, so
    // the guard against a second monster has to be in this method.
    if (isMonsterSpawned) return CustomDebug::EditorLog("[IceMonsterSpawner] Spawn() monster is already spawned.");
    const Transform& point = isSpawningForFood ? *foodSpawnPoint : *Random::Pick(spawnPoints);
    const auto monster = Instantiate(iceMonsterPrefab, point.Position(), point.Rotation())->Get<IceMonster>();
    monster->Init(transform, maxRangeFromSpawnAnchor, feedingPosition, feedingStationCollider);
    monster->OnDespawnedAction.Add(this, &IceMonsterSpawner::OnMonsterDespawned);
    isMonsterSpawned = true;
}

void IceMonsterSpawner::OnMonsterDespawned(Ref<IceMonster> monster, bool didActuallyHunt) {
    CustomDebug::EditorLog("[IceMonsterSpawner] OnMonsterDespawned()");
    monster->OnDespawnedAction.Remove(this, &IceMonsterSpawner::OnMonsterDespawned);
    isMonsterSpawned = false;
    // Without a new delay the counter would still be where it was when the monster came, possibly
    // below 0, and OnFrame could send out another at once.
    AddPostHuntMonsterDelay(monster->cellsOfFishEaten, didActuallyHunt);
}

void IceMonsterSpawner::Describe(TypeBuilder<IceMonsterSpawner>& type) {
    using Lair = IceMonsterSpawner;
    type.Base<Component>();
    type.Fields<&Lair::iceMonsterPrefab, &Lair::spawnPoints, &Lair::foodSpawnPoint, &Lair::feedingPosition,
                &Lair::feedingStationCollider, &Lair::maxRangeFromSpawnAnchor, &Lair::banishAbilityData,
                &Lair::linkedGridKey>();
    // Spawn is overloaded, so the cast picks the form without arguments. It goes round the
    // conditions of CheckForSpawn.
    type.Method<static_cast<void (Lair::*)()>(&Lair::Spawn)>("Spawn");
    type.Property<&Lair::isMonsterSpawned>("isMonsterSpawned");
}

} // namespace murkwell
