#pragma once

#include "core/prelude.h"
#include "engine/assets/object_template.h"
#include "engine/objects/component.h"

namespace murkwell {

class DSBigMonster;
class EntityPath;

// Lies at the lair of the smithies: its hunter is there while the boat is near.
class DSMonsterManager final : public Component {
public:
    Ref<EntityPath> path; // the hunter's round
    Asset<ObjectTemplate> bigMonsterPrefab;
    float spawnRange = 0;   // metres from the lair to the boat
    float despawnRange = 0; // from the hunter to the boat
    float deaggroRange = 0; // from the anchor to the boat, within which a hunt can begin
    float timeBetweenSpawnChecks = 0;
    Ref<Transform> anchorTransform;
    bool SuppressSpawns = false; // for good, once the last voyage has begun

    void SpawnBigMonster();
    void DespawnBigMonster();

    static void Describe(TypeBuilder<DSMonsterManager>& type);

private:
    void OnCreated() override;
    void OnFrame() override;
    void OnFinaleVoyageStarted() { SuppressSpawns = true; }

    double timeOfLastSpawnCheck = 0;
    Ref<DSBigMonster> dsBigMonster;
};

} // namespace murkwell
