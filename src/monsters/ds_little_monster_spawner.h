#pragma once

#include <vector>

#include "engine/assets/object_template.h"
#include "monsters/ds_little_monster.h"

namespace murkwell {

class AbilityData;

// A nest in the smithies, with a swarm around it while the boat is near.
class DSLittleMonsterSpawner final : public Component {
public:
    Asset<AbilityData> banishAbilityData;
    Asset<ObjectTemplate> littleMonsterPrefab;
    DSMonsterNest nest;
    std::vector<DSMonsterSpawnConfig> spawnConfigs; // one for each place in the swarm
    float timeBetweenSpawnsSec = 0;
    float timeBetweenSpawnChecksSec = 0;
    float spawnDistance = 0;   // metres from the nest to the boat
    float despawnDistance = 0; // beyond which those that don't hunt leave

    void SpawnMonster();
    void DespawnAllMonsters(bool ignoreIfChasing, bool isBanish);
    void DismissAndSuppressAllMonsters(float duration);

    static void Describe(TypeBuilder<DSLittleMonsterSpawner>& type);

private:
    void OnEnabled() override;
    void OnFrame() override;
    void OnMonsterDespawned(Ref<DSLittleMonster> monster) { std::erase(monsters, monster); }
    void OnBanishToggled(bool isActive);

    std::vector<Ref<DSLittleMonster>> monsters;
    double timeOfLastSpawn = 0;
    double timeOfLastSpawnCheck = 0;
};

} // namespace murkwell
