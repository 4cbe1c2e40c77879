/*
 * Lets out one cliff hunter at a time and answers its swim into a hole with falling rocks.
 * TrySpawnFromTrigger checks that no monster is out, that spawns are allowed and that no banish is
 * active, then hands over to SpawnMonster. The slot stays taken until the monster raises
 * OnMonsterDespawned. OnMonsterReachedHole picks its rocks from allFallingRocks and keeps one
 * cooldown for all holes together.
 */
#include "monsters/gc_monster_manager.h"

#include "abilities/ability_data.h"
#include "abilities/player_ability_manager.h"
#include "core/custom_debug.h"
#include "core/game_events.h"
#include "core/managers.h"
#include "engine/assets/object_template.h"
#include "engine/math/random.h"
#include "engine/objects/scene.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "monsters/gc_monster.h"
#include "monsters/gc_monster_places.h"
#include "monsters/monster_data.h"
#include "places/falling_rocks.h"
#include "saves/save_data.h"

namespace murkwell {
namespace {

constexpr float longestRockDelay = 2; // seconds

} // namespace

void GCMonsterManager::OnCreated() {
    Events().OnFinaleVoyageStarted.Add(this, &GCMonsterManager::OnFinaleVoyageStarted);
}

void GCMonsterManager::OnFirstFrame() {
    // A list that is already filled is kept; the scene is searched only for an empty one.
    if (allFallingRocks.empty()) allFallingRocks = Scenes::FindAll<FallingRocks>(true);
}

void GCMonsterManager::TrySpawnFromTrigger(const Ref<EntityPath>& spawnRoute, RouteDirection direction) {
    const std::string line = "[GaleCliffsMonsterManager] TrySpawnFromTrigger(" + spawnRoute->Name() + ")";
    CustomDebug::EditorLog(line);
    if (isMonsterSpawned) return CustomDebug::EditorLog(line + " a monster is already spawned. Ignoring.");
    if (SuppressSpawns) return CustomDebug::EditorLog(line + " spawning is forbidden. Ignoring.");
    if (Abilities().GetIsAbilityActive(banishAbilityData))
        return CustomDebug::EditorLog(line + " banish is active. Ignoring.");
    SpawnMonster(spawnRoute, direction);
}

// Makes no checks of its own: called directly, it spawns even beside a living monster or during a
// banish. The route needs at least one waypoint, because front() gives the start.
void GCMonsterManager::SpawnMonster(const Ref<EntityPath>& spawnRoute, RouteDirection direction) {
    CustomDebug::EditorLog("[GaleCliffsMonsterManager] SpawnMonster(" + spawnRoute->Name() + ", " + NameOf(direction) +
                           ")");
    const Transform& start = *spawnRoute->route.front();
    const auto monster = Instantiate(monsterData->prefab, start.Position(), start.Rotation())->Get<GCMonster>();
    if (!monster) return;
    isMonsterSpawned = true;
    // GCMonster raises this from OnDestroyed, so whatever destroys it frees the slot.
    monster->OnMonsterDespawned.Add(this, &GCMonsterManager::OnMonsterDespawned);
    monster->Init(monsterData, spawnRoute->route, direction);
    Record().SetBoolVariable("spawned-gc-monster", true);
}

void GCMonsterManager::OnMonsterReachedHole(GaleCliffsMonsterHole linkedHole, GaleCliffsIsland linkedIsland) {
    CustomDebug::EditorLog("[GaleCliffsMonsterManager] OnMonsterReachedHole(" + NameOf(linkedHole) + ", " +
                           NameOf(linkedIsland) + ")");
    // The last fall starts at minus infinity, so the first entry passes. After a fall at 100 s
    // with a gap of 30, an entry at 129 is dropped without restarting the wait, and one at 130
    // goes through.
    if (Time::now < timeOfLastRockFall + minTimeBetweenRockFallsSec) return;
    timeOfLastRockFall = Time::now;
    for (const auto& rocks : allFallingRocks) {
        if (!rocks || !rocks->IsActiveAndEnabled() || rocks->island != linkedIsland) continue;
        const float delay = Random::Range(0.0f, longestRockDelay);
        // Rocks of the entered hole fall, those of other holes on the same island only warn. Each
        // draws its own delay, so they need not start together.
        rocks->associatedHole == linkedHole ? rocks->TriggerRockfallDelayed(delay)
                                            : rocks->TriggerWarningDelayed(delay);
    }
}

void GCMonsterManager::Describe(TypeBuilder<GCMonsterManager>& type) {
    type.Base<Component>();
    type.Fields<&GCMonsterManager::monsterData, &GCMonsterManager::allFallingRocks,
                &GCMonsterManager::minTimeBetweenRockFallsSec, &GCMonsterManager::banishAbilityData>();
    type.Field<&GCMonsterManager::RouteReferences>("routeReference");
    type.Property<&GCMonsterManager::isMonsterSpawned>("isMonsterSpawned");
}

} // namespace murkwell
