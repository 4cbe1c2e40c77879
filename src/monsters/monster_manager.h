#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/objects/component.h"

namespace murkwell {

class AbilityData;
class GCMonsterManager;
class MarrowMonster;
class MonsterData;

struct MonsterConfig {
    Asset<murkwell::MonsterData> monsterData;
    std::vector<Ref<Transform>> path; // its round; it comes first to the fifth of these places
    int maxSpawned = 0;

    static void Describe(TypeBuilder<MonsterConfig>& type);
};

// Sends the wanderers of the night out, and knows the manager of those who keep to the cliffs.
class MonsterManager final : public Component {
public:
    Ref<GCMonsterManager> galeCliffsMonsterManager;
    float secondsBetweenChecks = 0;
    std::vector<MonsterConfig> monsterConfigs;
    Asset<AbilityData> banishAbilityData;
    bool SuppressSpawns = false; // for good, once the last voyage has begun

    Ref<GCMonsterManager> GaleCliffsMonsterManager() const { return galeCliffsMonsterManager; }
    void TrySpawnMonsters();
    void TrySpawnMonster(int configIndex);
    void OnMonsterDespawned(int configIndex, const Ref<MarrowMonster>& monster);

    static void Describe(TypeBuilder<MonsterManager>& type);

private:
    void OnEnabled() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnDisabled() override { canSpawn = false; }

    void OnGameEnded() { canSpawn = false; }
    void OnPlayerHitByMonster() { canSpawn = false; } // until the next dusk
    void OnFinaleVoyageStarted();
    Vector3 FindSpawnPoint(const MonsterConfig& config) const;

    std::vector<int> monsterCounts; // of each configuration
    std::vector<Ref<MarrowMonster>> marrowMonsters;
    bool canSpawn = false;
    float timeUntilNextCheck = 0;
    float prevGameTime = 0;
};

} // namespace murkwell
