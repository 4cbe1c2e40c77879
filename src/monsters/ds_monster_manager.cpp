#include "monsters/ds_monster_manager.h"

#include <glm/geometric.hpp>

#include "boat/player.h"
#include "core/game_manager.h"
#include "core/managers.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "monsters/ds_big_monster.h"
#include "monsters/gc_monster_places.h"

namespace murkwell {

void DSMonsterManager::OnFrame() {
    const auto& player = Game().Player;
    if (!player || Time::now <= timeOfLastSpawnCheck + timeBetweenSpawnChecks) return;
    timeOfLastSpawnCheck = Time::now;
    const Vector3 boat = player->Position();
    if (!SuppressSpawns && !dsBigMonster && glm::distance(Position(), boat) < spawnRange) return SpawnBigMonster();
    if (dsBigMonster && glm::distance(dsBigMonster->Position(), boat) > despawnRange) DespawnBigMonster();
}

void DSMonsterManager::SpawnBigMonster() {
    dsBigMonster = Instantiate(bigMonsterPrefab, Position(), {1, 0, 0, 0})->Get<DSBigMonster>();
    dsBigMonster->AnchorTransform = anchorTransform;
    dsBigMonster->DeaggroRange = deaggroRange;
    dsBigMonster->Init({path->route});
}

void DSMonsterManager::DespawnBigMonster() {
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
