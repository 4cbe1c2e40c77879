// How a whole cargo finds its places in another grid.
#include "core/custom_debug.h"
#include "core/game_manager.h"
#include "engine/math/random.h"
#include "hold/grid_manager.h"
#include "items/item_manager.h"
#include "saves/save_data.h"
#include "ui/ui_controller.h"

namespace murkwell {
namespace {

void Trace(const std::string& what) { CustomDebug::EditorLog("[GridManager] AddBulkItemInstancesToGrid()" + what); }

std::string PlaceOf(const SpatialItemInstance& item, const IntVector3& place) {
    return item.id + " @ [" + std::to_string(place.x) + ", " + std::to_string(place.y) + ", " +
           std::to_string(place.z) + "]";
}

// Callers read place after a true result and otherwise move on to the next choice.
bool FindPlace(const SpatialItemInstance& item, SerializableGrid& grid, int startZ, bool prioritizeRotation,
               IntVector3& place) {
    return grid.FindPositionForObject(item.GetItemData<SpatialItemData>().Get(), place, startZ, prioritizeRotation);
}

} // namespace

// Tries destinationGrid first, then calls itself with backupGrid as the destination and no backup,
// so the search ends after two grids at most. A missing item or grid gives false. With
// prioritizeRotation the search starts from the rotation the item already has, otherwise from 0.
bool GridManager::AddItemInstanceToGrid(Shared<SpatialItemInstance> instance, bool prioritizeRotation,
                                        SerializableGrid* destinationGrid, SerializableGrid* backupGrid) {
    if (!instance || !destinationGrid) return false;
    IntVector3 place;
    if (FindPlace(*instance, *destinationGrid, prioritizeRotation ? instance->z : 0, prioritizeRotation, place)) {
        destinationGrid->AddObjectToGridData(instance, place, true);
        TrySelectPreviousCell();
        return true;
    }
    return AddItemInstanceToGrid(instance, prioritizeRotation, backupGrid, nullptr);
}

// Makes up to maxMigrateAttempts tries at placing the whole set, and falls back to placing items
// one by one when they all fail. False therefore means that the set didn't fit as a whole, not
// that nothing was placed. The list is taken by value, so shuffling it leaves the caller's order
// alone.
bool GridManager::AddBulkItemInstancesToGrid(std::vector<Shared<SpatialItemInstance>> items, bool prioritizeRotation,
                                             SerializableGrid& destinationGrid, SerializableGrid* backupGrid) {
    Trace("");
    for (int attempt = 0; attempt < maxMigrateAttempts; ++attempt) {
        if (PlaceAll(items, prioritizeRotation, destinationGrid)) {
            // The add events wait until every item has its place, so an attempt that is taken back
            // announces nothing.
            for (const auto& item : items) destinationGrid.ForceTriggerItemAddEvent(item);
            return true;
        }
        // The first attempt keeps the given order and, if asked, the rotations. Later ones use a
        // new order and random starting rotations, since repeating the same search would fail the
        // same way.
        Random::Shuffle(items);
        prioritizeRotation = false;
    }
    PlaceWhereverThereIsRoom(items, prioritizeRotation, destinationGrid, backupGrid);
    return false;
}

// All or nothing: either every item is placed, or the ones this call added are removed again and
// the grid is ready for the next attempt.
bool GridManager::PlaceAll(const std::vector<Shared<SpatialItemInstance>>& items, bool prioritizeRotation,
                           SerializableGrid& grid) const {
    Trace(" ==========");
    Trace(" attempting to place all items.");
    for (std::size_t index = 0; index < items.size(); ++index) {
        const auto& item = items[index];
        // Rotations are in degrees, in quarter turns: a draw of 3 starts the search at 270.
        const int startZ = prioritizeRotation ? item->z : 90 * Random::Range(0, 4);
        IntVector3 place;
        if (!FindPlace(*item, grid, startZ, prioritizeRotation, place)) {
            Trace(" failed to find space for " + item->id);
            // Items before index are the ones already in the grid. A failure at index 3 takes out
            // 0, 1 and 2.
            for (std::size_t placed = 0; placed < index; ++placed) grid.RemoveObjectFromGridData(items[placed], false);
            return false;
        }
        Trace(" found space for " + PlaceOf(*item, place));
        grid.AddObjectToGridData(item, place, false);
    }
    return true;
}

// Here each item stands alone, and one that doesn't fit no longer holds back the others. The order
// of choice is the destination, the backup, the overflow storage and at last money.
void GridManager::PlaceWhereverThereIsRoom(const std::vector<Shared<SpatialItemInstance>>& items,
                                           bool prioritizeRotation, SerializableGrid& destinationGrid,
                                           SerializableGrid* backupGrid) {
    bool didOverflow = false;
    for (const auto& item : items) {
        IntVector3 place;
        if (FindPlace(*item, destinationGrid, item->z, false, place)) {
            Trace(" LAST CHANCE: found space for " + PlaceOf(*item, place));
            destinationGrid.AddObjectToGridData(item, place, true);
            continue;
        }
        const bool isInBackup = AddItemInstanceToGrid(item, prioritizeRotation, backupGrid, nullptr);
        Trace(" LAST CHANCE: tried to add " + item->id + " to backup grid, succeeded: " + Written(isInBackup));
        if (isInBackup) continue;
        if (AddItemInstanceToGrid(item, prioritizeRotation, &Record().OverflowStorage(), nullptr)) {
            Trace(" LAST CHANCE: added " + item->id + " to overflow storage grid, succeeded: True");
            didOverflow = true;
            continue;
        }
        // An item that none of the three grids could take is turned into funds at its selling
        // price, so the player still gets something for it.
        const Decimal value = Items().GetItemValue(*item, BuySellMode::SELL);
        Trace(" failed to add " + item->id + " to grid, so adding " + value.ToText());
        Game().AddFunds(value);
    }
    // One notification covers the whole transfer, however many items went to overflow.
    if (didOverflow) {
        Screens().ShowNotification(NotificationType::ERROR, "notification.upgrade.items-sent-to-overflow");
    }
}

} // namespace murkwell
