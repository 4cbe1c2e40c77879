// Which cell and which item the player points at, and what the cells below a held item say.
#include <algorithm>
#include <glm/geometric.hpp>
#include <utility>

#include "core/game_events.h"
#include "core/managers.h"
#include "engine/objects/time.h"
#include "hold/cursor_proxy.h"
#include "hold/grid_cell.h"
#include "hold/grid_manager.h"
#include "hold/grid_object.h"
#include "hold/grid_ui.h"
#include "input/murkwell_input_manager.h"
#include "input/on_screen_control_manager.h"

namespace murkwell {

// Hovering goes by object and focus by cell. Moving between two cells of the same item raises no
// hover event, yet still sets a new focus. A null cell is valid and means that nothing is pointed
// at.
void GridManager::OnSelectUpdate(Ref<GridCell> newSelectedCell) {
    MurkwellInputManager& input = Input();
    // A new touch may be seen here before its event arrives, so the block is lifted by whichever
    // comes first.
    if (input.IsUsingTouchInput() && isWaitingForNextTouch && input.HasNewTouch()) UnblockTouchInput();
    if (input.IsUsingTouchInput() && isWaitingForNextTouch) return;
    if (suppressNextSelectUpdate || newSelectedCell == lastSelectedCell) return;

    const auto previousObject = ObjectIn(lastSelectedCell);
    const auto newObject = ObjectIn(newSelectedCell);
    if (newSelectedCell) SetLastActiveGrid(newSelectedCell->parentGrid);
    newCellFocus = newSelectedCell;
    // The focus event waits for OnLateFrame, so several changes within a frame give one event, for
    // the last cell.
    shouldTriggerNewCellFocus = true;
    if (newObject != previousObject) {
        currentlyHoveredObject = newObject;
        Events().TriggerItemHoveredChanged(newObject);
        if (newObject) newObject->OnHoverChanged(true);
    }
    lastSelectedCell = newSelectedCell;
    MarkDirty();
}

// The press that works a button would work the last cell as well.
void GridManager::LeaveCellsFor(Ref<SceneObject> selected) {
    if (!selected->Get<GridCell>()) ClearLastSelectedCell();
}

// What lies on a cell, or should. Repairs are about what lies below.
Ref<GridObject> GridManager::ObjectIn(const Ref<GridCell>& cell) const {
    if (!cell) return {};
    const auto object = cell->occupyingObject ? cell->occupyingObject : cell->occupyingHintObject;
    // In repair mode the damage wins over the item above it, but a cell without damage still gives
    // its item.
    if (object && !(IsInRepairMode && cell->occupyingUnderlayObject)) return object;
    return cell->occupyingUnderlayObject;
}

// Emptying lastSelectedCell first gets the same cell past the equality test in OnSelectUpdate. The
// previous object then counts as none, so an item there is announced as hovered again.
void GridManager::RefreshCurrentlySelectedCell() { OnSelectUpdate(std::exchange(lastSelectedCell, {})); }

void GridManager::TrySelectPreviousCell() {
    if (lastSelectedCell) lastSelectedCell->OnSelected();
}

// With a mouse the cursor may point at nothing, so a null cell is passed on. Other input needs a
// cell to stand on: the one under the cursor, else one in the last active grid, else one in a grid
// on the same side of the screen, else one in the first grid showing.
void GridManager::TrySelectCellUnderCursor() {
    if (!IsShowingGrid() || Input().IsUsingTouchInput()) return;
    const auto cell = DoHitTestFromPos(Vector2(cursorProxy->cursorPos));
    if (Input().IsUsingKeyboardMouse()) return OnSelectUpdate(cell);
    if (cell) return cell->Select();
    if (GetIsGridShowing(lastActiveGrid)) return lastActiveGrid->SelectFirstPlaceableCell();
    // Another tab may have taken its place.
    const auto successor = std::ranges::find_if(gridsShowing, [this](const auto& grid) {
        return lastActiveGrid && grid->screenSide == lastActiveGrid->screenSide;
    });
    (successor == gridsShowing.end() ? gridsShowing.front() : *successor)->SelectFirstPlaceableCell();
}

void GridManager::OnInputChanged() {
    if (!Input().IsUsingTouchInput()) return TrySelectCellUnderCursor();
    // The root cell is read before the hovered object is let go of below, and is then selected
    // afresh.
    const auto rootCell = currentlyHoveredObject ? currentlyHoveredObject->GetCurrentRootCell() : Ref<GridCell>();
    if (!rootCell) return;
    ClearLastSelectedCell();
    currentlyHoveredObject = {};
    rootCell->Select();
}

void GridManager::BlockTouchInputUntilNextTouch() {
    // A second call while the block is on returns here, so the handler is added just once.
    if (std::exchange(isWaitingForNextTouch, true)) return;
    Input().OnNewTouchStarted.Add(this, &GridManager::UnblockTouchInput);
}

void GridManager::UnblockTouchInput() {
    isWaitingForNextTouch = false;
    Input().OnNewTouchStarted.Remove(this, &GridManager::UnblockTouchInput);
}

Ref<GridCell> GridManager::CellOf(const RaycastHit& hit) const {
    return gridCellLayer.Contains(hit.object->layer) ? hit.object->GetInParents<GridCell>() : Ref<GridCell>();
}

Ref<GridCell> GridManager::DoHitTestFromPos(const Vector2& screenPosition) {
    graphicRaycaster->Raycast(screenPosition, hits);
    for (const RaycastHit& hit : hits) {
        if (const auto cell = CellOf(hit)) return cell;
    }
    return {};
}

// Looks on through the hits until a cell with an object turns up. If an empty cell is hit first
// and an occupied one behind it, the occupied one is returned. If all are empty, the last one hit
// is returned and objectHit stays empty.
Ref<GridCell> GridManager::DoHitTestFromCursorProxy(Ref<GridObject>& objectHit) {
    graphicRaycaster->Raycast(Vector2(cursorProxy->cursorPos), hits);
    objectHit = {};
    Ref<GridCell> cellHit;
    for (const RaycastHit& hit : hits) {
        const auto cell = CellOf(hit);
        if (!cell) continue;
        cellHit = cell;
        objectHit = cell->occupyingObject;
        if (objectHit) break;
    }
    return cellHit;
}

void GridManager::OnFrame() {
    constexpr float forceRefreshCellRepaintInterval = 0.2f; // grids may slide below what is held
    timeUntilForceGridCellRepaint -= Time::delta;
    if (timeUntilForceGridCellRepaint <= 0) {
        timeUntilForceGridCellRepaint = forceRefreshCellRepaintInterval;
        MarkDirty();
    }
    if (!isDirty) return;
    for (const auto& grid : gridsShowing) grid->ClearAllCellEffects();
    if (currentlyHeldObject) ColourCellsBelowHeldObject();
    isDirty = false;
}

void GridManager::ColourCellsBelowHeldObject() {
    const auto below = currentlyHeldObject->GetPlacementResult();
    const auto itemData = currentlyHeldObject->ItemData();
    CellState state = currentlyHeldObject->GetPlacementState(below);
    if (below.placementCellsAreInStorageTray && itemData->forbidStorageTray) state = CellState::INVALID;
    // An item in INSTALL mode keeps its focus cell even where it can't be placed; others lose
    // theirs.
    const bool canFocus = state != CellState::INVALID || itemData->moveMode == MoveMode::INSTALL;
    currentlyHeldObject->SetStatusImageStates(state, below.cells);

    const auto firstCell = canFocus && !below.cells.empty() ? below.cells.front() : Ref<GridCell>();
    // This runs at each repaint, but the event goes out only when the first cell changes.
    if (firstCell == lastTestedCell) return;
    lastTestedCell = firstCell;
    Events().TriggerFocusedGridCellChanged(firstCell);
    if (!firstCell && !Input().IsUsingController()) ClearLastSelectedCell(); // a controller still stands on it
}

void GridManager::MoveHeldObject(const Vector3& position) {
    constexpr float least = 0.01f; // pixels
    if (glm::distance(currentlyHeldObject->Position(), position) < least) return;
    currentlyHeldObject->transform->SetPosition(position);
    MarkDirty();
}

// The held item follows the cursor one frame behind.
void GridManager::OnLateFrame() {
    // Taken out even when nothing is held, so an item picked up later can't jump to an old
    // position.
    const auto nextPosition = std::exchange(nextCursorPosition, {});
    if (currentlyHeldObject) {
        if (nextPosition) MoveHeldObject(*nextPosition);
        const Vector3 cursor = cursorProxy->cursorPos;
        // Over an on-screen control no position is stored, and the held item stays where it is.
        if (!OnScreenControlManager::HasControlAt(Vector2(cursor))) nextCursorPosition = cursor;
    }
    // A separate flag is needed because newCellFocus may be null on purpose, to say that the focus
    // is gone.
    if (std::exchange(shouldTriggerNewCellFocus, false)) {
        Events().TriggerFocusedGridCellChanged(std::exchange(newCellFocus, {}));
    }
    suppressNextSelectUpdate = false;
}

} // namespace murkwell
