/*
 * Keeps at most one big hunter at the lair by way of OnFrame. At intervals it makes one if the
 * boat is near the lair, or removes the present one if the boat has got far from it. The reference
 * dsBigMonster is the whole state: empty means that there is room for a hunter.
 */
#include "monsters/ds_monster_manager.h"

#include "boat/boat_place.h"
#include "boat/player.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "monsters/ds_big_monster.h"
#include "monsters/gc_monster_places.h"

namespace murkwell {

void DSMonsterManager::OnCreated() {
    Events().OnFinaleVoyageStarted.Add(this, &DSMonsterManager::OnFinaleVoyageStarted);
}

void DSMonsterManager::OnFrame() {
    if (!Game().Player || Time::now <= timeOfLastSpawnCheck + timeBetweenSpawnChecks) return;
    timeOfLastSpawnCheck = Time::now;
    // The way in is measured from the lair, the way out from the hunter, which may have swum off.
    // SuppressSpawns bars new hunters only; one already out stays until the boat leaves it behind.
    if (!SuppressSpawns && !dsBigMonster && DistanceToBoat(*this) < spawnRange) return SpawnBigMonster();
    if (dsBigMonster && DistanceToBoat(*dsBigMonster) > despawnRange) DespawnBigMonster();
}

void DSMonsterManager::SpawnBigMonster() {
    dsBigMonster = Instantiate(bigMonsterPrefab, Position(), {1, 0, 0, 0})->Get<DSBigMonster>();
    dsBigMonster->AnchorTransform = anchorTransform;
    dsBigMonster->DeaggroRange = deaggroRange;
    dsBigMonster->Init({path->route});
}

void DSMonsterManager::DespawnBigMonster() {
    // Needs a living hunter, as OnFrame has checked. The reference is cleared afterwards so that a
    // later check can make another.
    Destroy(dsBigMonster->object);
    dsBigMonster = nullptr;
}

void DSMonsterManager::Describe(TypeBuilder<DSMonsterManager>& type) {
    type.Base<Component>();
    type.Fields<&DSMonsterManager::path, &DSMonsterManager::bigMonsterPrefab, &DSMonsterManager::spawnRange,
                &DSMonsterManager::despawnRange, &DSMonsterManager::deaggroRange,
                &DSMonsterManager::timeBetweenSpawnChecks, &DSMonsterManager::anchorTransform>();
}

} // namespace murkwell
