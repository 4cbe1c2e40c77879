/*
 * Builds the view of a linked grid from pooled cells and item views, and rebuilds it when the grid
 * is refreshed. Switching the view on runs Init, which finds the grid, subscribes to its events
 * and generates the cells and then the items. Clear undoes the subscriptions and gives back the
 * item and hint views, but keeps the cells for the next use. The list of cells, indexed by column
 * and row, is shared by the drawing, the lookup by coordinates and the upgrade preview, and its
 * valid part is set by the current configuration.
 */
#include "hold/grid_ui.h"

#include "boat/player.h"
#include "core/custom_debug.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/assets/object_pool.h"
#include "engine/canvas/event_system.h"
#include "engine/reflection/type_builder.h"
#include "hold/cursor_proxy.h"
#include "hold/grid_cell.h"
#include "hold/grid_manager.h"
#include "hold/grid_object.h"
#include "hold/inventory_panel_tab.h"
#include "saves/save_data.h"
#include "story/quest_grid_config.h"
#include "texts/language_manager.h"
#include "ui/canvas_group_disabler.h"
#include "ui/tooltips/tooltip_ui.h"
#include "ui/ui_controller.h"
#include "upgrades/upgrade_data.h"

namespace murkwell {
namespace {

constexpr float halfPadding = 2; // around each cell

bool Contains(const std::vector<Ref<GridObject>>& list, const Ref<GridObject>& view) {
    // An empty reference never counts as contained, even if the list holds empty entries.
    return view && std::find(list.begin(), list.end(), view) != list.end();
}

void ForgetHoveredObject() {
    GridManager& grids = Grids();
    // Emptied before the event goes out, so listeners that ask the manager find no hovered item.
    grids.currentlyHoveredObject = {};
    Events().TriggerItemHoveredChanged({});
    if (grids.cursorProxy) grids.cursorProxy->UpdateShouldShowCursor();
}

} // namespace

void GridUI::OnEnabled() {
    Init();
    Grids().AddActiveGrid(this);
    // Clear gives back the hint views but leaves the hint items and their mode, so the hints can
    // be made again here.
    if (presetGridMode != PresetGridMode::NONE) ShowGridHints(hintItems, presetGridMode);
    PlaceTooltip();
}

void GridUI::OnDisabled() {
    GridManager& grids = Grids();
    grids.RemoveActiveGrid(this);
    // Must come before Clear, which empties the list that is searched.
    if (Contains(allGridObjects, grids.GetCurrentlyFocusedObject())) ForgetHoveredObject();
    grids.ReportGridShowing(this, false);
    Clear();
}

void GridUI::PlaceTooltip() const {
    GameManager& game = Game();
    if (!game.Tooltip) return;
    if (screenSide == ScreenSide::LEFT) {
        float top = leftAnchorYOffset;
        // Half the height is added to reach the upper edge from the middle: at y 100 with a height
        // of 300, the tooltip goes to 250. Without such a rectangle the fixed offset holds.
        if (const auto beside = alignTooltipWithRect) top = beside->AnchoredPosition().y + beside->Height() / 2;
        game.Tooltip->UpdateLeftMobineAnchorY(top);
    } else {
        const auto cargoTab = game.UI->inventoryPanelTab;
        const bool isCargoOpen = cargoTab && cargoTab->IsActiveAndEnabled();
        game.Tooltip->UpdateRightMobineAnchorY(isCargoOpen ? rightAdjustedAnchorYOffset : rightAnchorYOffset);
    }
}

void GridUI::DisableInput() { canvasGroupDisabler->Disable(); }
void GridUI::EnableInput() { canvasGroupDisabler->Enable(); }

void GridUI::SetLinkedGrid(Shared<SerializableGrid> grid) {
    // Ends the subscriptions to the old grid and gives back its views before the link changes. The
    // new grid is drawn when Init next runs.
    if (IsActiveAndEnabled()) Clear();
    linkedGrid = std::move(grid);
    gridConfiguration = linkedGrid->GridConfiguration();
    // Keeps Init from replacing this grid with the saved one of the key.
    retrieveLinkedGridOnInit = false;
}

void GridUI::Show(const QuestGridConfig& config, Shared<SerializableGrid> grid, SceneObject& container) {
    Game().Player->CanMoveInstalledItems = config.allowEquipmentInstallation;
    // The colours must be set before the container is switched on, since they are read while the
    // cells are generated.
    overrideGridCellColor = config.overrideGridCellColor;
    gridCellColorType = config.gridCellColor;
    SetLinkedGrid(std::move(grid));
    // Off and on again, so that a view inside a container that was already active still goes
    // through OnDisabled and OnEnabled and draws the new grid.
    container.SetActive(false);
    container.SetActive(true);
    const bool hasHints =
        config.presetGridMode == PresetGridMode::SILHOUETTE || config.presetGridMode == PresetGridMode::MYSTERY;
    // Comes after the switching, because OnDisabled clears the hint views.
    if (hasHints && config.presetGrid) ShowGridHints(config.presetGrid->spatialItems, config.presetGridMode);
}

void GridUI::Init() {
    CustomDebug::EditorLog("[GridUI: " + Name() + "] Init()");
    if (retrieveLinkedGridOnInit) {
        if (gridKey == GridKey::NONE) {
            CustomDebug::LogWarning("[GridUI: " + Name() +
                                    "] Init() cannot initialize a grid with no gridKey or linkedGrid");
            return;
        }
        linkedGrid = Record().GetGridByKey(gridKey);
    }
    gridConfiguration = linkedGrid ? linkedGrid->GridConfiguration() : nullptr;
    // With no grid or no configuration nothing is reported, subscribed or drawn.
    if (!gridConfiguration) return;
    Grids().ReportGridShowing(this, true);
    // Clear ends these together. Running Init a second time without it would leave two sets of
    // subscriptions.
    ofGrid.Add(linkedGrid->OnItemAdded, this, &GridUI::OnItemAdded);
    ofGrid.Add(linkedGrid->OnItemRemoved, this, &GridUI::OnItemRemovedFromData);
    ofGrid.Add(linkedGrid->OnGridRefreshed, this, &GridUI::OnGridRefreshed);
    GenerateGrid();
    if (gridKey != GridKey::INVENTORY) return;
    ofGrid.Add(Events().OnUpgradePreviewed, this, &GridUI::OnUpgradePreviewed);
    // A preview may have begun before this view was switched on, and its event won't come again.
    OnUpgradePreviewed(Grids().CurrentUpgradePreviewData);
}

void GridUI::Clear() {
    ofGrid.End();
    ReturnToPool(allGridObjects);
    ReturnToPool(allHintObjects);
}

void GridUI::ReturnToPool(std::vector<Ref<GridObject>>& views) {
    // The list is emptied before the first view goes back, so code that runs meanwhile doesn't
    // find views that are already returned.
    for (const auto& view : std::exchange(views, {})) {
        if (view) ObjectPool::Return(view->object);
    }
}

void GridUI::OnGridRefreshed() {
    CustomDebug::EditorLog("[GridUI: " + Name() + "] OnGridRefreshed()");
    // Noted before Clear, which empties the list and would make the answer false.
    const bool wasHovered = Contains(allGridObjects, Grids().currentlyHoveredObject);
    Clear();
    Init();
    if (presetGridMode != PresetGridMode::NONE) ShowGridHints(hintItems, presetGridMode);
    const auto selected = Grids().lastSelectedCell;
    if (selected && selected->parentGrid.Get() == this) Grids().RefreshCurrentlySelectedCell();
    // The rebuilding may have set a new hovered item. Only one that is not among the new views is
    // forgotten.
    if (wasHovered && !Contains(allGridObjects, Grids().currentlyHoveredObject)) ForgetHoveredObject();
}

void GridUI::GenerateGrid() {
    CustomDebug::EditorLog("[GridUI: " + Name() + "] GenerateGrid()");
    underlayContainer->SetActive(gridConfiguration->hasUnderlay);
    const auto size = static_cast<std::size_t>(gridConfiguration->GetSize());
    // The list grows but never shrinks. Going from 12 cells to 9 leaves entries 9 to 11 in place,
    // switched off below and ready for a larger grid.
    if (allCells.size() < size) allCells.resize(size);
    for (std::size_t index = size; index < allCells.size(); ++index) {
        if (allCells[index]) allCells[index]->object->SetActive(false);
    }
    for (int x = 0; x < gridConfiguration->columns; ++x) {
        for (int y = 0; y < gridConfiguration->rows; ++y) GenerateCell(*linkedGrid->GetCell(x, y));
    }
    CreateObjects();
    const auto selected = EventSystem::Selected();
    // Takes the selection only if nothing is selected, the selected object has no parent, or it is
    // one of this view's own cells. A selection elsewhere in the interface is left alone.
    if (!selected || !selected->Parent() || selected->Parent() == cellContainer) SelectFirstPlaceableCell();
}

void GridUI::GenerateCell(const GridCellData& cellData) {
    // A reference into the list, so that a cell taken from the pool below is stored there. With 5
    // columns, the cell at (2, 1) has index 7.
    auto& cell = allCells[static_cast<std::size_t>(cellData.x + cellData.y * gridConfiguration->columns)];
    if (!cell) cell = ObjectPool::Take<GridCell>(gridCellTemplate, cellContainer);
    if (overrideGridCellColor) {
        const Colour colour = ColourOf(gridCellColorType);
        cell->SetOverrideColor(&colour, gridCellColorType == MurkwellColorTypeEnum::CRITICAL);
    } else {
        // A reused cell may still have the colour of the grid shown before.
        cell->SetOverrideColor(nullptr, false);
    }
    cell->object->SetActive(true);
    RectTransform& rectangle = cell->Rectangle();
    rectangle.SetAnchors({0, 1}, {0, 1});
    rectangle.SetPivot({0, 1});
    rectangle.SetSizeDelta(Vector2(Grids().CellSize() - 2 * halfPadding));
    // The padding moves the cell in from its upper left corner, and the size above is smaller by
    // twice as much. A cell size of 50 gives cells 46 wide with gaps of 4.
    rectangle.SetAnchoredPosition(PlaceOf({cellData.x, cellData.y}) + Vector2(halfPadding, -halfPadding));
    cell->Init(*this, cellData);
}

// The cells stand in the middle of the view; those of the cargo half a cell lower.
Vector2 GridUI::PlaceOf(const Vector2& coord) const {
    const float cellSize = Grids().CellSize();
    const Vector2 cells{gridConfiguration->columns, gridConfiguration->rows};
    // What is left over is split evenly: a width of 500 with 6 columns of 50 leaves a margin of
    // 100, so column 2 starts at 200. Rows count downwards, hence the negative y.
    const Vector2 margin = (Rectangle().Rect().Size() - cells * cellSize) / 2.0f;
    const float lowered = gridKey == GridKey::INVENTORY ? cellSize / 2 : 0;
    return {margin.x + coord.x * cellSize, -margin.y - lowered - coord.y * cellSize};
}

Ref<GridCell> GridUI::GetCellAtPos(int x, int y) const {
    // Tested against the configuration, not the list, which may be longer. With 5 columns, (5, 0)
    // would otherwise yield index 5, the cell at (0, 1).
    if (!gridConfiguration || x < 0 || y < 0 || x >= gridConfiguration->columns || y >= gridConfiguration->rows) {
        return {};
    }
    return allCells[static_cast<std::size_t>(x + y * gridConfiguration->columns)];
}

void GridUI::ClearAllCellEffects() {
    for (const auto& cell : allCells) {
        if (cell) cell->cellState = CellState::REGULAR;
    }
}

// Shows what the next room for equipment would add to this hull.
void GridUI::OnUpgradePreviewed(Asset<UpgradeData> upgradeData) {
    // The old preview goes first, so a call with no slot upgrade, or with one for another hull
    // tier, just clears it.
    for (const auto& cell : allCells) {
        if (cell) cell->ToggleUpgradePreviewImage(false, ItemSubtype::NONE);
    }
    const auto slotUpgrade = upgradeData.As<SlotUpgradeData>();
    if (!slotUpgrade || slotUpgrade->tier != Record().HullTier()) return;
    for (const auto& group : slotUpgrade->cellGroupConfigs) {
        for (const IntVector2& coord : group.cells) {
            // Coordinates outside the current grid yield no cell and are passed over.
            if (const auto cell = GetCellAtPos(coord.x, coord.y)) {
                cell->ToggleUpgradePreviewImage(true, group.itemSubtype);
            }
        }
    }
}

void GridUI::Describe(TypeBuilder<GridUI>& type) {
    type.Base<Component>();
    type.Fields<&GridUI::gridObjectTemplate, &GridUI::gridCellTemplate, &GridUI::defaultGridObjectState,
                &GridUI::gridKey, &GridUI::underlayContainer, &GridUI::cellContainer, &GridUI::hintObjectContainer,
                &GridUI::objectContainer, &GridUI::canvasGroupDisabler, &GridUI::screenSide, &GridUI::leftAnchorYOffset,
                &GridUI::rightAnchorYOffset, &GridUI::rightAdjustedAnchorYOffset, &GridUI::alignTooltipWithRect,
                &GridUI::overrideGridCellColor, &GridUI::gridCellColorType, &GridUI::allGridObjects>();
}

} // namespace murkwell
