/*
 * Fits the saved net grids to the nets now on board. SettleCatches goes through the known kinds of
 * net, asks RoomFor for the largest room among the nets on board that share the kind's grid key,
 * and then either empties the grid or has MoveInto lay the catch out again. TryToPut does the
 * placing, one item at a time.
 */
#include "items/trawl_nets.h"

#include "core/managers.h"
#include "items/item_manager.h"
#include "saves/save_data.h"

namespace murkwell {
namespace {

// None without a net on board that has this grid.
Asset<GridConfiguration> RoomFor(GridKey catches) {
    Asset<GridConfiguration> largest;
    for (const auto& net : Hold().GetAllItemsOfType(ItemType::EQUIPMENT, ItemSubtype::NET)) {
        const auto data = net->GetItemData<DeployableItemData>();
        if (!data || data->gridKey != catches) continue;
        // On a tie the net found first keeps its place, as only a larger size replaces it.
        if (!largest || data->gridConfig->GetSize() > largest->GetSize()) largest = data->gridConfig;
    }
    return largest;
}

bool TryToPut(const Shared<SpatialItemInstance>& item, SerializableGrid& grid, bool whereItLies) {
    const auto data = item->GetItemData<SpatialItemData>();
    IntVector3 place;
    // An item without spatial data counts as one that doesn't fit.
    const bool fits = data && (whereItLies ? grid.TestPos(*data, item->x, item->y, item->z, place)
                                           : grid.FindPositionForObject(data.Get(), place));
    if (fits) grid.AddObjectToGridData(item, place, false);
    return fits;
}

void MoveInto(const Asset<GridConfiguration>& room, SerializableGrid& grid) {
    // Taken before Clear, as the grid is refilled from this list.
    auto catches = grid.spatialItems;
    grid.Clear(false);
    grid.Init(room, false);
    // Two passes, so that an item that has to move can't take the place of one that could have
    // stayed.
    std::erase_if(catches, [&grid](const auto& item) { return TryToPut(item, grid, true); });
    for (const auto& item : catches) TryToPut(item, grid, false);
    grid.TriggerRefreshEvent();
}

} // namespace

void TrawlNets::SettleCatches() {
    for (const auto& kind : Items().GetSpatialItemDataBySubtype(ItemSubtype::NET)) {
        const auto net = kind.As<DeployableItemData>();
        const auto grid = net ? Record().GetGridByKey(net->gridKey) : nullptr;
        if (!grid) continue;
        const auto room = RoomFor(net->gridKey);
        if (!room) {
            grid->Clear(true);
        } else if (room != grid->GridConfiguration()) {
            MoveInto(room, *grid);
        }
    }
}

} // namespace murkwell
