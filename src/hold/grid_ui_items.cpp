// How a grid's view shows what lies in the grid.
#include "core/custom_debug.h"
#include "core/managers.h"
#include "engine/assets/object_pool.h"
#include "hold/grid_cell.h"
#include "hold/grid_manager.h"
#include "hold/grid_object.h"
#include "hold/grid_ui.h"
#include "items/item_manager.h"

namespace murkwell {

void GridUI::CreateObjects() {
    for (const auto& item : linkedGrid->spatialItems) OnItemAdded(item, {});
    if (!gridConfiguration->hasUnderlay) return;
    for (const auto& item : linkedGrid->spatialUnderlayItems) OnItemAdded(item, {});
}

// What lies on a hidden cell is not shown.
void GridUI::OnItemAdded(Shared<SpatialItemInstance> item, PostCreateAction postCreateAction) {
    const auto itemData = item->GetItemData<SpatialItemData>();
    const auto* rootCell = linkedGrid->GetCell(item->x, item->y);
    if (!itemData || !rootCell) return;
    const auto& shape = itemData->dimensions;
    // Offsets in the shape count from the root cell, so an item is left out when that hidden cell
    // is one that it covers. A shape of (1,0) and (1,1) leaves its root cell free and is still
    // shown.
    if (rootCell->IsHidden && std::find(shape.begin(), shape.end(), IntVector2(0)) != shape.end()) return;
    const auto view = TakeObject(item, defaultGridObjectState);
    PlaceObjectOnGrid(view, item->GetPosition(), false, true);
    postCreateAction(view);
}

Ref<GridObject> GridUI::TakeObject(const Shared<SpatialItemInstance>& item, GridObjectState state) {
    const auto view = ObjectPool::Take<GridObject>(gridObjectTemplate, object);
    view->Init(item, this, state);
    view->object->name = view->ItemData()->name;
    return view;
}

void GridUI::PlaceObjectOnGrid(Ref<GridObject> view, const IntVector3& position, bool needsSaving, bool instant) {
    // Position holds the root cell in x and y and the rotation in z. The data is written first,
    // since CheckHintImages at the end asks the cells' data, not the views, whether something lies
    // there.
    if (needsSaving) linkedGrid->AddObjectToGridData(view->spatialItemInstance, position, false);
    if (gridConfiguration->itemsInThisBelongToPlayer) {
        Items().SetItemSeen(view->spatialItemInstance);
    }
    // LayOut and SetObjectInCells find their cells by the view's root coordinate, so it has to be
    // set before them.
    view->SetRootCoord(position);
    view->parentGrid = this;
    view->state = defaultGridObjectState;
    LayOut(*view, view->ItemData()->isUnderlayItem ? underlayContainer : objectContainer);
    view->SetRotation(position.z, instant);
    SetObjectInCells(*view, view);
    allGridObjects.push_back(view);
    CheckHintImages();
}

// In the middle of the cells that it covers.
void GridUI::LayOut(GridObject& view, Ref<SceneObject> container) {
    // The bounds start inverted, so that the first cell sets both; this needs coordinates from 0
    // to 999. Cells (2,1) and (3,1) give first (2,1) and last (3,1); adding 1 for the far edge and
    // halving gives (3,1.5), the middle in cell units.
    Vector2 first{999}, last{0};
    for (const auto& cell : CellsBelow(view)) {
        first = glm::min(first, Vector2(cell->Coord));
        last = glm::max(last, Vector2(cell->Coord));
    }
    view.object->SetParent(container, false);
    view.SetSize(Grids().CellSize());
    view.Rectangle().SetAnchors({0, 1}, {0, 1});
    view.Rectangle().SetAnchoredPosition(PlaceOf((first + last + Vector2(1)) / 2.0f));
}

std::vector<Ref<GridCell>> GridUI::CellsBelow(const GridObject& view) const {
    std::vector<Ref<GridCell>> cells;
    const auto& shape = view.ItemData()->dimensions;
    for (const auto* cell : linkedGrid->GetCellsAffectedByObjectAtPosition(shape, view.RootCoord())) {
        cells.push_back(GetCellAtPos(cell->x, cell->y));
    }
    return cells;
}

void GridUI::SetObjectInCells(const GridObject& view, Ref<GridObject> object) {
    for (const auto& cell : CellsBelow(view)) {
        if (view.ItemData()->isUnderlayItem) {
            cell->occupyingUnderlayObject = object;
        } else {
            cell->SetOccupyingObject(object);
        }
    }
}

// Takes the view out of the list and the cells but leaves it alive, so the caller decides whether
// to destroy it or to put it in the player's hand. Its cells are cleared whoever occupies them, so
// in a swap this has to run before the new item is entered.
void GridUI::RemoveObjectFromListAtCoord(Ref<GridObject> view, bool deleteFromData) {
    if (deleteFromData) linkedGrid->RemoveObjectFromGridData(view->spatialItemInstance, false);
    std::erase(allGridObjects, view);
    SetObjectInCells(*view, {});
    CheckHintImages();
}

void GridUI::OnItemRemovedFromData(Shared<SpatialItemInstance> item) {
    for (const auto& view : allGridObjects) {
        if (view->spatialItemInstance != item) continue;
        // The copy is needed because view refers into allGridObjects, from which the next call
        // erases it. The loop can't go on after that either, hence the return.
        const Ref<GridObject> removed = view;
        RemoveObjectFromListAtCoord(removed, false);
        // Lets go of the view as held or hovered object before it is destroyed. As parentGrid is
        // still set, the destroying is left to the next line.
        Grids().OnItemRemoved(removed);
        Destroy(removed->object);
        return;
    }
    CustomDebug::LogWarning("[GridUI: " + Name() + "] OnItemRemovedFromData(" + item->id +
                            ") couldn't find gridObject with matching entry");
}

void GridUI::ShowGridHints(std::vector<Shared<SpatialItemInstance>> newHintItems, PresetGridMode newPresetGridMode) {
    ReturnToPool(allHintObjects);
    hintItems = std::move(newHintItems);
    presetGridMode = newPresetGridMode;
    const bool isMystery = presetGridMode == PresetGridMode::MYSTERY;
    for (const auto& item : hintItems) {
        const auto view = TakeObject(item, isMystery ? GridObjectState::MYSTERY : GridObjectState::IS_HINT);
        view->SetHintMode(presetGridMode);
        LayOut(*view, hintObjectContainer);
        view->SetRotation(item->z, true);
        for (const auto& cell : CellsBelow(*view)) cell->occupyingHintObject = view;
        allHintObjects.push_back(view);
    }
    CheckHintImages();
}

void GridUI::ClearGridHints() {
    hintItems.clear();
    presetGridMode = PresetGridMode::NONE;
}

void GridUI::CheckHintImages() {
    for (const auto& hint : allHintObjects) {
        const auto cells = CellsBelow(*hint);
        // One taken cell is enough to hide a hint: if it covers two cells and an item lies on one
        // of them, none_of is false and the whole hint goes.
        hint->object->SetActive(std::none_of(cells.begin(), cells.end(),
                                             [](const auto& cell) { return cell->GridCellData()->ContainsObject(); }));
    }
}

} // namespace murkwell
