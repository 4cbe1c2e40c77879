#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/objects/shared.h"
#include "items/item_data.h"

namespace murkwell {

class HarvestPOI;
class SerializableGrid;
class SpatialItemInstance;

// What can be caught at one place.
using Catches = std::vector<Asset<HarvestableItemData>>;

std::vector<float> WeightsOf(const Catches& catches);
Asset<HarvestableItemData> DrawOneOf(const Catches& catches); // by weight. There may be none.

// The caught item, or by chance the one that research takes.
const SpatialItemData& OrResearchItem(const HarvestableItemData& caught, float chance);

// What a won game brings up.
struct Landing {
    Shared<SpatialItemInstance> item;
    bool lowersStock = true; // of its spot
};
Landing Land(const HarvestableItemData& next, HarvestPOI& spot, bool isTrophy);
// Whether a game that begins at the spot offers a trophy. Bait balls do so more often to whoever has a sound rod.
bool GrantTrophyNotch(const HarvestPOI& spot, bool hasRod);

// The spot's whole stock at once, strewn over the grid.
void CatchAllByAtrophy(HarvestPOI& spot, SerializableGrid& grid);
void CatchAllByCrabBait(HarvestPOI& spot, SerializableGrid& grid);

// Everything from the grid that the boat's hold has room for.
void MoveToHold(SerializableGrid& grid);

} // namespace murkwell
