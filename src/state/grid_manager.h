#pragma once

#include <string>
#include <vector>

#include "core/prelude.h"
#include "engine/objects/component.h"
#include "engine/objects/shared.h"
#include "state/item_enums.h"

namespace murkwell {

class GridCell;
class GridObject;
class SerializableGrid;
class SpatialItemInstance;

// Moves items between the grids of a running game.
class GridManager final : public Component {
public:
    static constexpr int order = -900;

    std::string shipwrightDestinationKey; // equipment takes damage once this destination is there to repair it
    Ref<GridCell> lastSelectedCell;
    Ref<GridObject> currentlyHeldObject; // on the cursor
    int maxMigrateAttempts = 100;        // to lay out a whole cargo, before parts of it go elsewhere

    // False when neither the grid nor the backup has room.
    bool AddItemInstanceToGrid(Shared<SpatialItemInstance> instance, bool prioritizeRotation,
                               SerializableGrid* destinationGrid, SerializableGrid* backupGrid);
    // Lays out all of them, in another order each time they don't fit. What finds no place in the end goes to the
    // backup grid or the overflow storage, or is sold; then this is false.
    bool AddBulkItemInstancesToGrid(std::vector<Shared<SpatialItemInstance>> items, bool prioritizeRotation,
                                    SerializableGrid& destinationGrid, SerializableGrid* backupGrid);

    // The damage that a repair takes away first: that below equipment of the first kind, then of the next, or else the
    // oldest. None without damage.
    Shared<SpatialItemInstance> GetDamageToRepairWithEquipmentPriority(const std::vector<ItemSubtype>& targetSubtypes,
                                                                       bool& didFindEquipmentToRepair) const;

    static void Describe(TypeBuilder<GridManager>& type);

private:
    void OnCreated() override;
    bool PlaceAll(const std::vector<Shared<SpatialItemInstance>>& items, bool prioritizeRotation,
                  SerializableGrid& grid) const;
    void PlaceWhereverThereIsRoom(const std::vector<Shared<SpatialItemInstance>>& items, bool prioritizeRotation,
                                  SerializableGrid& destinationGrid, SerializableGrid* backupGrid);
};

} // namespace murkwell
