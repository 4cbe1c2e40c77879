#pragma once

#include <vector>

#include "core/prelude.h"
#include "places/scatter/object_scatter.h"

namespace murkwell {

// Plants trees on the island at its object, where the ground is high and flat: woods with clearings. tools/author asks
// it to, and writes down where they stand; the game doesn't.
class PlaceTrees final : public Component {
public:
    std::vector<Asset<ObjectTemplate>> trees;
    int NumberOfTries = 0;
    float noiseScale = 0.08f; // woods are about as wide as 1 / noiseScale metres
    Vector2 noiseOffset{0, 0};
    float treeSize = 1;
    float treeSizeVariation = 0.5f;
    int seed = 1;

    std::vector<PlacedPrefab> DoPlace() const;

    static void Describe(TypeBuilder<PlaceTrees>& type);
};

} // namespace murkwell
