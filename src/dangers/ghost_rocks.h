#pragma once

#include <limits>
#include <vector>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/objects/component.h"

namespace engine {
class Renderer;
}

namespace murkwell {

// A rock that only a troubled mind sees. It stays where it is; what can be seen of it comes and goes.
class GhostRock final : public Component {
public:
    Ref<SceneObject> rockMeshObject;
    Ref<Renderer> rockRenderer;
    bool IsShowing = false;
    float DistanceFromPlayer = 0;
    float SanityThreshold = 0; // up to which it may show

    static void Describe(TypeBuilder<GhostRock>& type);
};

class GhostRockConfig final : public DataAsset {
public:
    float sanityThresholdMax = 0;
    float sanityThresholdMin = 0;
    float spawnStartTime = 0; // they may show from then on until spawnEndTime, over midnight
    float spawnEndTime = 0;
    float minDistanceThreshold = 0; // nearer, none appears
    float maxDistanceThreshold = 0;

    static void Describe(TypeBuilder<GhostRockConfig>& type);
};

// Shows and hides all of them, a few in each frame.
class GhostRockManager final : public Component {
public:
    void UpdateRock(GhostRock& ghostRock, float currentSanity) const;
    void FindRocks();

    static void Describe(TypeBuilder<GhostRockManager>& type);

private:
    void OnFirstFrame() override { FindRocks(); }
    void OnFrame() override;
    void AssignThresholds();
    bool CanBeSeen(const GhostRock& rock, float currentSanity) const;

    std::vector<Ref<GhostRock>> allGhostRocks;
    Asset<GhostRockConfig> ghostRockConfig;
    float timeBetweenSanityAssignments = 0;
    int rocksToCheckPerFrame = 1;
    std::size_t rockCheckIndex = 0;
    double timeOfLastSanityAssignment = -std::numeric_limits<double>::infinity();
};

} // namespace murkwell
