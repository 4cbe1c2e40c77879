/*
 * Fills a nest's swarm while the boat is near and sends it off when the boat is far or the
 * banishing ability comes on. OnFrame works on a slow beat: a check either adds a single monster
 * or asks the swarm to leave. Every monster made here goes into the monsters list and reports its
 * end through OnDespawn, which takes it out again. The length of that list therefore decides both
 * whether there is room and which config the next monster gets.
 */
#include "monsters/ds_little_monster_spawner.h"

#include "abilities/ability_data.h"
#include "abilities/player_ability_manager.h"
#include "boat/boat_place.h"
#include "boat/player.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

void DSLittleMonsterSpawner::OnEnabled() {
    Listen(Abilities().OnToggled(banishAbilityData), &DSLittleMonsterSpawner::OnBanishToggled);
    Listen(Events().OnDismissAndSuppressDSLittleMonsters, &DSLittleMonsterSpawner::DismissAndSuppressAllMonsters);
}

void DSLittleMonsterSpawner::OnFrame() {
    // timeOfLastSpawnCheck paces the checks, while timeOfLastSpawn below paces the births. With a
    // check each second and 5 seconds between spawns, four checks out of five add nothing.
    if (!Game().Player || Time::now <= timeOfLastSpawnCheck + timeBetweenSpawnChecksSec) return;
    timeOfLastSpawnCheck = Time::now;
    const float distance = DistanceToBoat(*this);
    // While the boat is between spawnDistance and a larger despawnDistance nothing happens, so a
    // boat on the edge does not make the swarm come and go.
    if (!Abilities().GetIsAbilityActive(banishAbilityData) && distance < spawnDistance &&
        monsters.size() < spawnConfigs.size() && Time::now > timeOfLastSpawn + timeBetweenSpawnsSec) {
        SpawnMonster();
    } else if (distance > despawnDistance) {
        DespawnAllMonsters(true, false);
    }
}

void DSLittleMonsterSpawner::SpawnMonster() {
    timeOfLastSpawn = Time::now;
    const auto monster = Instantiate(littleMonsterPrefab, Position(), {1, 0, 0, 0})->Get<DSLittleMonster>();
    // The count of living monsters is the index of the config: with two alive, the third gets
    // config 2. OnFrame has made sure that there is room; with a full list at() would throw. The
    // monster joins the list only afterwards, or the index would be one too high.
    monster->Init(spawnConfigs.at(monsters.size()), nest);
    monster->OnDespawn.Add(this, &DSLittleMonsterSpawner::OnMonsterDespawned);
    monsters.push_back(monster);
}

void DSLittleMonsterSpawner::DespawnAllMonsters(bool ignoreIfChasing, bool isBanish) {
    for (const auto& monster : monsters) {
        // One that is leaving stays in the list until its OnDespawn, so it still takes up a place
        // and must not be told to leave twice.
        if (!monster->IsDespawning()) monster->Despawn(ignoreIfChasing, isBanish);
    }
}

void DSLittleMonsterSpawner::DismissAndSuppressAllMonsters(float duration) {
    for (const auto& monster : monsters) {
        if (!monster->IsDespawning()) monster->DismissAndSuppress(duration);
    }
}

void DSLittleMonsterSpawner::OnBanishToggled(bool isActive) {
    // Switching the ability off needs no step here, since OnFrame fills the nest again once the
    // ability is inactive.
    if (isActive) DespawnAllMonsters(false, true);
}

void DSLittleMonsterSpawner::Describe(TypeBuilder<DSLittleMonsterSpawner>& type) {
    using Spawner = DSLittleMonsterSpawner;
    type.Base<Component>();
    type.Fields<&Spawner::banishAbilityData, &Spawner::littleMonsterPrefab, &Spawner::nest, &Spawner::spawnConfigs,
                &Spawner::timeBetweenSpawnsSec, &Spawner::timeBetweenSpawnChecksSec, &Spawner::spawnDistance,
                &Spawner::despawnDistance>();
    type.Property<&Spawner::monsters>("monsters");
}

} // namespace murkwell
