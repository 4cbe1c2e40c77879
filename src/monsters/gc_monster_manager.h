#pragma once

#include <limits>
#include <vector>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/objects/component.h"
#include "monsters/gale_cliffs_enums.h"
#include "places/path_followers.h"

namespace murkwell {

class AbilityData;
class EntityPath;
class FallingRocks;
class GCMonsterRouteReference;
class MonsterData;

// Lets the hunter of the cliffs out when the boat comes near, one at a time, and rocks down where it swims into a hole.
class GCMonsterManager final : public Component {
public:
    Asset<murkwell::MonsterData> monsterData;
    std::vector<Ref<FallingRocks>> allFallingRocks; // found when the game begins
    Ref<GCMonsterRouteReference> RouteReferences;
    float minTimeBetweenRockFallsSec = 0;
    Asset<AbilityData> banishAbilityData;
    bool SuppressSpawns = false; // for good, once the last voyage has begun

    void TrySpawnFromTrigger(const Ref<EntityPath>& spawnRoute, RouteDirection direction);
    void SpawnMonster(const Ref<EntityPath>& spawnRoute, RouteDirection direction);
    void OnMonsterDespawned() { isMonsterSpawned = false; }
    void OnMonsterReachedHole(GaleCliffsMonsterHole linkedHole, GaleCliffsIsland linkedIsland);

    static void Describe(TypeBuilder<GCMonsterManager>& type);

private:
    void OnCreated() override;
    void OnFirstFrame() override;
    void OnFinaleVoyageStarted() { SuppressSpawns = true; }

    double timeOfLastRockFall = -std::numeric_limits<double>::infinity();
    bool isMonsterSpawned = false;
};

} // namespace murkwell
