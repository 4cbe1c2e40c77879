// Which cell of a grid the player finds himself at.
#include "core/custom_debug.h"
#include "core/game_manager.h"
#include "hold/cursor_proxy.h"
#include "hold/grid_cell.h"
#include "hold/grid_manager.h"
#include "hold/grid_object.h"
#include "hold/grid_ui.h"
#include "input/murkwell_input_manager.h"
#include "ui/screen_side_switcher.h"

namespace murkwell {
namespace {

bool IsUsingController() { return Input().IsUsingController(); }

bool HoldsItemOfType(const Ref<GridObject>& view, ItemType itemType) {
    return view && view->ItemData()->itemType == itemType;
}

} // namespace

// Walks column by column, so with two rows the order is (0,0), (0,1), (1,0), and "first" in the
// methods below means first in that order. Hidden cells and ones without data don't reach the
// test, so it needn't look for them.
template <class Test>
Ref<GridCell> GridUI::FindCell(Test test) const {
    if (!gridConfiguration) return {};
    for (int x = 0; x < gridConfiguration->columns; ++x) {
        for (int y = 0; y < gridConfiguration->rows; ++y) {
            const auto cell = GetCellAtPos(x, y);
            const auto* cellData = cell ? cell->GridCellData() : nullptr;
            if (cellData && !cellData->IsHidden && test(*cell, *cellData)) return cell;
        }
    }
    return {};
}

void GridUI::SelectCellAt(const IntVector2& coord) const {
    const IntVector2 last{gridConfiguration->columns - 1, gridConfiguration->rows - 1};
    // Coordinates off the grid land on the nearest edge: with 4 columns and 3 rows, (5,-1) becomes
    // (3,0). The grid needs at least one column and one row, as the bounds would otherwise cross.
    const IntVector2 inside = glm::clamp(coord, IntVector2(0), last);
    GetCellAtPos(inside.x, inside.y)->Select();
}

void GridUI::ActivateScreenSide() const {
    const auto switcher = Game().ScreenSideSwitcher;
    if (switcher) switcher->OnSideBecomeActive(screenSide);
}

void GridUI::SelectFirstPlaceableCell() {
    if (!IsUsingController()) {
        Grids().SetLastActiveGrid(this);
    } else if (Grids().GetIsGridShowing(this)) {
        const auto held = Grids().currentlyHeldObject;
        // MoveOver selects a cell itself when it succeeds. If it finds no place for the held item,
        // or the hand is empty, the first cell that takes some type of item is selected, even if
        // something lies on it.
        if (held && Grids().MoveOver(*this, *held)) return;
        const auto placeable = FindCell(
            [](const GridCell&, const GridCellData& cellData) { return cellData.acceptedItemType != ItemType::NONE; });
        if (placeable) placeable->Select();
    }
}

Ref<GridCell> GridUI::GetFirstCellForItemType(const SpatialItemData& itemData, bool preferEmpty) const {
    const auto find = [&](bool onlyEmpty) {
        return FindCell([&](const GridCell& cell, const GridCellData& cellData) {
            return cellData.DoesCellAcceptItem(itemData) && !(onlyEmpty && cell.occupyingObject);
        });
    };
    // An empty cell wins when it is preferred; failing that, an occupied one that accepts the item
    // will do. The cell is returned without being selected, unlike in GetFirstEmptyCell.
    const auto empty = preferEmpty ? find(true) : Ref<GridCell>();
    return empty ? empty : find(false);
}

Ref<GridCell> GridUI::GetFirstEmptyCell(const SpatialItemData* itemData) {
    const auto found = FindCell([&](const GridCell& cell, const GridCellData& cellData) {
        // Null itemData makes no demand on the type, so an empty visible cell is enough.
        return !cell.occupyingObject && (!itemData || cellData.DoesCellAcceptItem(*itemData));
    });
    if (found) found->Select();
    return found;
}

void GridUI::SelectFirstCellContainingItemType(ItemType itemType) {
    if (!IsUsingController()) {
        ActivateScreenSide();
        return;
    }
    const auto found = FindCell([&](const GridCell& cell, const GridCellData&) {
        return HoldsItemOfType(cell.occupyingObject, itemType) ||
               HoldsItemOfType(cell.occupyingUnderlayObject, itemType);
    });
    if (found) found->Select();
}

void GridUI::SelectMostSuitableCellForObjectPlacement() {
    if (!IsActiveAndEnabled()) {
        CustomDebug::LogWarning(
            "[GridUI] SelectMostSuitableCellForObjectPlacement() handling case where grid is inactive.");
        return;
    }
    if (!IsUsingController() && !Input().IsUsingTouchInput()) {
        ActivateScreenSide();
        return;
    }
    GridManager& grids = Grids();
    if (grids.currentlyHeldObject) grids.MoveOver(*this, *grids.currentlyHeldObject);
    // The held item has just been moved by code, so the finger's present place must not move it
    // back before the next touch.
    if (Input().IsUsingTouchInput()) grids.cursorProxy->BlockUpdateInputLocationUntilNextTouch();
}

} // namespace murkwell
