#pragma once

#include "core/prelude.h"
#include "engine/assets/asset.h"

namespace engine {
class ObjectTemplate;
}

namespace murkwell {

// One kind of monster. Times are shares of a day, lengths metres, speeds shares of the boat's.
class MonsterData final : public DataAsset {
public:
    Asset<ObjectTemplate> prefab;
    float worldPhaseMin = 0;
    float spawnTime = 0; // it is there from this time on until despawnTime, over midnight
    float despawnTime = 0;
    float spawnMinDistance = 0;         // from the boat
    float spawnMaxDistance = 0;         // not used
    float despawnDistanceThreshold = 0; // from the boat, when it is on its way out
    float idleDepth = 0;
    float disappearDepth = 0;
    float seekDelaySec = 0;        // not used
    float playerLostThreshold = 0; // seconds after which it gives up a hunt
    float patrolSpeed = 0;
    float huntSpeed = 0;
    float fleeSpeed = 0;

    bool IsOutAt(float time) const { return time > spawnTime || time < despawnTime; }

    static void Describe(TypeBuilder<MonsterData>& type);
};

} // namespace murkwell
