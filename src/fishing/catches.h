#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "items/item_data.h"

namespace murkwell {

class SerializableGrid;

// What can be caught at one place.
using Catches = std::vector<Asset<HarvestableItemData>>;

std::vector<float> WeightsOf(const Catches& catches);
Asset<HarvestableItemData> DrawOneOf(const Catches& catches); // by weight. There may be none.

// The caught item, or by chance the one that research takes.
const SpatialItemData& OrResearchItem(const HarvestableItemData& caught, float chance);

// Everything from the grid that the boat's hold has room for.
void MoveToHold(SerializableGrid& grid);

} // namespace murkwell
