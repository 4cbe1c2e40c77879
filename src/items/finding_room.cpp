// Where an item fits into a grid, and how it is turned there.
#include <algorithm>
#include <span>

#include "core/enum_helper.h"
#include "engine/math/random.h"
#include "items/item_data.h"
#include "items/serializable_grid.h"

namespace murkwell {
namespace {

constexpr int quarterTurns[] = {0, 90, 180, 270};
constexpr int mostRandomTries = 100;

// Turns an offset within the item about its position, z being the angle. At (2, 3) the offset (1,
// 0) lands on (3, 3) unturned, on (2, 2) at 90, on (1, 3) at 180 and on (2, 4) at 270. Another
// angle counts as unturned.
IntVector2 CoveredCell(const IntVector3& position, const IntVector2& offset) {
    switch (position.z) {
        case 90:
            return {position.x + offset.y, position.y - offset.x};
        case 180:
            return {position.x - offset.x, position.y - offset.y};
        case 270:
            return {position.x - offset.y, position.y + offset.x};
        default:
            return {position.x + offset.x, position.y + offset.y};
    }
}

} // namespace

bool GridCellData::DoesCellAcceptItem(const SpatialItemData& itemData) const {
    // A cell meant for one item takes that alone, whatever its accepted types say.
    if (acceptedItemData) return itemData.id == acceptedItemData->id;
    if (acceptedItemType == ItemType::NONE) return false;
    // An item with a subtype is judged by that alone; its type matters only when it has none.
    if (itemData.itemSubtype != ItemSubtype::NONE) {
        return EnumHelper::Overlaps(itemData.itemSubtype, acceptedItemSubtype);
    }
    return EnumHelper::Overlaps(itemData.itemType, acceptedItemType);
}

// The result is a buffer that the next call on this grid clears, so use it before asking again.
// Places where GetCell finds no cell are left out.
const std::vector<GridCellData*>& SerializableGrid::GetCellsAffectedByObjectAtPosition(
    const std::vector<IntVector2>& dimensions, const IntVector3& position) {
    cellsAffectedByQuery.clear();
    for (const IntVector2& offset : dimensions) {
        const IntVector2 place = CoveredCell(position, offset);
        if (GridCellData* cell = GetCell(place.x, place.y)) cellsAffectedByQuery.push_back(cell);
    }
    return cellsAffectedByQuery;
}

bool SerializableGrid::TestPos(const SpatialItemData& itemData, int x, int y, int z, IntVector3& position) {
    position = {0, 0, 0};
    const auto& covered = GetCellsAffectedByObjectAtPosition(itemData.dimensions, {x, y, z});
    const bool isFree = std::all_of(covered.begin(), covered.end(), [&](const GridCellData* cell) {
        return !cell->ContainsObject() && !cell->IsDamaged() && cell->DoesCellAcceptItem(itemData);
    });
    // Fewer cells than the shape has means that part of it lies off the grid: a shape of 3 with 2
    // cells found is turned down though both are free.
    if (!isFree || covered.size() != itemData.dimensions.size()) return false;
    position = {x, y, z};
    return true;
}

bool SerializableGrid::FindPositionForObject(const SpatialItemData* itemData, IntVector3& position, int startZ,
                                             bool prioritizeRotation) {
    position = {0, 0, 0};
    if (!itemData || !gridConfiguration) return false;
    const auto fitsSomewhere = [&](std::span<const int> turns) {
        for (int y = 0; y < gridConfiguration->rows; ++y) {
            for (int x = 0; x < gridConfiguration->columns; ++x) {
                for (const int turn : turns) {
                    // The turns start at startZ and wrap: from 270 they are 270, 0, 90 and 180.
                    if (TestPos(*itemData, x, y, (startZ + turn) % 360, position)) return true;
                }
            }
        }
        return false;
    };
    // Without priority, each cell is tried at all turns before the next cell. With it, the whole
    // grid is tried at one turn before the next, so a place at startZ wins wherever it lies.
    if (!prioritizeRotation) return fitsSomewhere(quarterTurns);
    return std::any_of(std::begin(quarterTurns), std::end(quarterTurns), [&](const int& turn) {
        return fitsSomewhere({&turn, 1});
    });
}

bool SerializableGrid::FindRandomPositionForObject(const SpatialItemData* itemData, IntVector3& position) {
    position = {0, 0, 0};
    if (!itemData || cells.empty()) return false;
    // Declared outside the loop because the sweep below goes on with the last turn drawn.
    int turn = 0;
    for (int tries = 0; tries < mostRandomTries; ++tries) {
        const int x = Random::Range(0, gridConfiguration->columns);
        const int y = Random::Range(0, gridConfiguration->rows);
        turn = 90 * Random::Range(0, 4);
        if (TestPos(*itemData, x, y, turn, position)) return true;
    }
    // Random tries can miss the few free cells of a crowded grid, so the cells are then tested in
    // order.
    for (int x = 0; x < gridConfiguration->columns; ++x) {
        for (int y = 0; y < gridConfiguration->rows; ++y) {
            if (TestPos(*itemData, x, y, turn, position)) return true;
        }
    }
    return false;
}

} // namespace murkwell
