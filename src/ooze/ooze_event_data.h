#pragma once

#include "core/prelude.h"
#include "engine/assets/object_template.h"

namespace murkwell {

// When one kind of creature comes out of the ooze, and how many of it.
class OozeEventData final : public DataAsset {
public:
    Asset<ObjectTemplate> prefab;
    int minPhase = 0; // of the work at the rig
    int baseCountAtMinPhase = 0;
    int extraCountPerPhaseBeyondMin = 0;
    float maxSanityToSpawn = 1;
    float spawnIntervalSec = 0;
    float spawnThisCloseToPlayer = 0; // metres, for what comes up beside the boat

    int GetMaxNumForPhase(int phase) const {
        return phase < minPhase ? 0 : baseCountAtMinPhase + (phase - minPhase) * extraCountPerPhaseBeyondMin;
    }
    bool GetCanSpawnBySanity(float sanity) const { return sanity <= maxSanityToSpawn; }

    static void Describe(TypeBuilder<OozeEventData>& type);
};

} // namespace murkwell
