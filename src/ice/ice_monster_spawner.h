#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/assets/object_template.h"
#include "engine/objects/component.h"
#include "items/grid_key.h"
#include "items/serializable_grid.h"

namespace engine {
class Collider;
}

namespace murkwell {

class AbilityData;
class IceMonster;

// The ice monster's lair. It lets the monster out when the boat has sailed long enough nearby, or when somebody has
// laid out fish, and knows how long it stays away afterwards.
class IceMonsterSpawner final : public Component {
public:
    static void SetDelayForIceMonsterSpawn(float days);
    static void AddPostHuntMonsterDelay(int numCellsOfFishEaten, bool didStartHunting);

    void Spawn(bool isSpawningForFood);
    void Spawn() { Spawn(false); }

    static void Describe(TypeBuilder<IceMonsterSpawner>& type);

private:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnFrame() override;
    void OnGridUpdated();
    void OnDialogueCompleted();
    void AwaitEndOfTalk(bool doesAwait);
    void CountDown();
    void CheckForSpawn(bool isForFood);
    void OnMonsterDespawned(Ref<IceMonster> monster, bool didActuallyHunt);

    Asset<ObjectTemplate> iceMonsterPrefab;
    std::vector<Ref<Transform>> spawnPoints;
    Ref<Transform> foodSpawnPoint;
    Ref<Transform> feedingPosition;
    Ref<Collider> feedingStationCollider;
    float maxRangeFromSpawnAnchor = 0;
    Asset<AbilityData> banishAbilityData;
    GridKey linkedGridKey = GridKey::NONE;

    Shared<SerializableGrid> grid;
    bool isMonsterSpawned = false;
    bool isPendingSpawnAfterClosingGrid = false;
    bool isReady = false;
};

} // namespace murkwell
