// What lies below an item on the cursor, and whether it can be put there.
#include "core/managers.h"
#include "hold/grid_cell.h"
#include "hold/grid_manager.h"
#include "hold/grid_object.h"
#include "items/serializable_grid.h"

namespace murkwell {
namespace {

// A way across the grid, as it is in the shape of an item that was turned.
IntVector2 Unturned(const IntVector2& way, int rotation) {
    // Each case undoes a rotation by a quarter, half or three-quarter turn: at 90, (0, -1) becomes
    // (1, 0). Other angles leave the way as it is.
    switch (rotation) {
        case 90:
            return {-way.y, way.x};
        case 180:
            return -way;
        case 270:
            return {way.y, -way.x};
        default:
            return way;
    }
}
// Turns by undoing the rest of the full circle: 90 uses the case for 270, so (1, 0) becomes (0,
// -1).
IntVector2 Turned(const IntVector2& way, int rotation) { return Unturned(way, (360 - rotation) % 360); }

template <class T>
void AddOnce(std::vector<Ref<T>>& list, const Ref<T>& entry) {
    // Empty references are left out, and entries stay in the order in which they were first found.
    if (entry && std::find(list.begin(), list.end(), entry) == list.end()) list.push_back(entry);
}

} // namespace

Ref<GridCell> GridObjectCell::DoHitTest() const {
    if (!ParentObject) return {};
    const Vector3 point = ParentObject->transform->ToWorld({position, 0});
    return Grids().DoHitTestFromPos(Vector2(point));
}

// The shape must have at least one cell, since front() of an empty vector is undefined.
Ref<GridCell> GridObject::GetCurrentRootCell() const { return gridObjectCells.front().DoHitTest(); }

bool GridObject::GetCurrentRootPositionWithRotation(IntVector3& position) const {
    const auto rootCell = GetCurrentRootCell();
    if (!rootCell) return false;
    // The first cell need not lie at (0, 0) of the shape, so its turned place is taken off. With
    // Coords (1, 0), a rotation of 90 and a grid cell at (4, 3) below, the position is (4, 4, 90).
    position = {rootCell->Coord - Turned(gridObjectCells.front().Coords, currentRotation), currentRotation};
    return true;
}

IntVector2 GridObject::GetOffsetFromRootPosition(const GridCell& cell) const {
    const auto rootCell = GetCurrentRootCell();
    // Zero is also the answer when no cell lies below the root, so a caller can't tell that from
    // the root cell itself.
    return rootCell ? Unturned(cell.Coord - rootCell->Coord, currentRotation) : IntVector2(0);
}

const GridObjectCell* GridObject::GetObjectCellByCoord(const IntVector2& coords) const {
    const IntVector2 wanted = gridObjectCells.front().Coords + coords;
    for (const GridObjectCell& cell : gridObjectCells) {
        if (cell.Coords == wanted) return &cell;
    }
    return nullptr;
}

GridObjectPlacementResult GridObject::GetPlacementResult() {
    cellsHit.clear();
    objectsHit.clear();
    for (const GridObjectCell& shapeCell : gridObjectCells) {
        const auto cell = shapeCell.DoHitTest();
        if (!cell) continue;
        AddOnce(cellsHit, cell);
        AddOnce(objectsHit, cell->occupyingObject);
    }
    const auto itemData = ItemData();
    GridObjectPlacementResult result{objectsHit, cellsHit};
    result.placementUnobstructed = objectsHit.empty();
    // Falls short when a shape cell misses the grids, or when two hit the same grid cell, which is
    // listed once.
    result.placementCellsValid = cellsHit.size() == gridObjectCells.size();
    for (const auto& cell : cellsHit) {
        const auto underlay = cell->occupyingUnderlayObject;
        const auto* cellData = cell->GridCellData();
        // An item can't lie across two grids, so one cell of another grid spoils the whole
        // placement.
        if (cell->parentGrid != cellsHit.front()->parentGrid) result.placementCellsValid = false;
        if (!cellData || !cellData->DoesCellAcceptItem(*itemData)) result.placementCellsAcceptObject = false;
        if (underlay && underlay->ItemData()->itemType == ItemType::DAMAGE) result.placementCellsAreUndamaged = false;
        if (cell->gridCellState == GridObjectState::IN_TRAY) result.placementCellsAreInStorageTray = true;
    }
    return result;
}

CellState GridObject::GetPlacementState(const GridObjectPlacementResult& result) const {
    if (!result.placementCellsValid || !result.placementCellsAcceptObject) return CellState::INVALID;
    // Tested before the swap below, so damage rules out changing places too, unless the item
    // ignores it.
    if (!result.placementCellsAreUndamaged && !ItemData()->ignoreDamageWhenPlacing) return CellState::INVALID;
    if (result.placementUnobstructed) return CellState::VALID;
    const bool canSwap = result.objects.size() == 1 && result.objects.front()->ItemData()->GetCanBeMoved();
    return canSwap ? CellState::SEMI_VALID : CellState::INVALID;
}

Vector2 GridObject::PlaceAboveCells() {
    const auto below = GetPlacementResult();
    if (GetPlacementState(below) == CellState::INVALID) return Vector2(Position());
    Vector2 first = below.cells.front()->Centre();
    Vector2 last = first;
    for (const auto& cell : below.cells) {
        first = glm::min(first, cell->Centre());
        last = glm::max(last, cell->Centre());
    }
    // The middle of the outer bounds, not the average of the centres: an L with centres (0, 0),
    // (0, 40) and (40, 40) gives (20, 20).
    return (first + last) / 2.0f;
}

} // namespace murkwell
