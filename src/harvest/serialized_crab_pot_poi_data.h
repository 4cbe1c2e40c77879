#pragma once

#include <string>
#include <vector>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/objects/shared.h"

namespace murkwell {

class DeployableItemData;
class HarvestableItemData;
class SerializableGrid;

// A crab pot that lies in the sea. Times are in game days.
class SerializedCrabPotPOIData final : public Trackable {
public:
    float x = 0;
    float z = 0;
    std::string deployableItemId;
    float durability = 0;
    float timeUntilNextCatchRoll = 0;
    float lastUpdate = 0;
    Shared<SerializableGrid> grid; // its catch

    // Not saved.
    Asset<DeployableItemData> deployableItemData;
    float yRotation = 0;
    float depth = 0;
    std::vector<Asset<HarvestableItemData>> items; // what it can catch where it lies

    static void Describe(TypeBuilder<SerializedCrabPotPOIData>& type);

private:
    bool hadDurabilityRemaining = false;
};

} // namespace murkwell
