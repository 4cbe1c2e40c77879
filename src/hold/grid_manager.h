#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/prelude.h"
#include "engine/assets/object_template.h"
#include "engine/canvas/canvas.h"
#include "engine/console/console.h"
#include "engine/objects/component.h"
#include "engine/objects/layers.h"
#include "engine/objects/shared.h"
#include "hold/grid_enums.h"
#include "hold/grid_object_cell.h"
#include "items/grid_key.h"
#include "items/item_enums.h"
#include "sea/time_passage_mode.h"

namespace murkwell {

class BaseGridModeActionHandler;
class CursorProxy;
class FishItemInstance;
class GridCell;
class GridObject;
class GridUI;
class SerializableGrid;
class SpatialItemData;
class SpatialItemInstance;
class UpgradeData;
class VibrationData;

// Where all grids on the screen meet: it knows the item on the cursor, the one that the player points at and the cell
// that he has selected, and moves items between grids. It also deals out what happens to the hold: damage, infection,
// and the move into another hull.
class GridManager final : public Component {
public:
    static constexpr int order = -900;

    // Set by the scene.
    Asset<ObjectTemplate> gridObjectPrefab;
    Ref<SceneObject> heldItemContainer;
    Ref<Canvas> graphicRaycaster; // the canvas of the grids
    Ref<Canvas> canvasScaler;
    Ref<murkwell::CursorProxy> cursorProxy;
    float cellSize = 0;      // canvas units
    Vector2 cargoRoom{0, 0}; // cells are smaller when the cargo's would not fit in here; 0 has room for all
    LayerMask gridCellLayer;
    std::string shipwrightDestinationKey; // equipment takes damage once this destination is there to repair it
    Asset<SpatialItemData> darkSplashItemData;
    Asset<VibrationData> darkSplashVibrationData;
    Asset<ObjectTemplate> darkSplashSpawnVFX;
    Ref<SceneObject> darkSplashSpawnVFXContainer;

    // What the player does. The screens set the offsets and the pending object when they lift something.
    Ref<GridObject> currentlyHeldObject; // on the cursor
    Ref<GridObject> pendingHeldObject;   // comes onto the cursor at the end of a swap
    Ref<GridObject> currentlyHoveredObject;
    Ref<GridCell> lastSelectedCell;
    Vector2 currentHeldObjectSelectionOffset{0, 0}; // from the cursor to the held item, in screen pixels
    bool suppressNextSelectUpdate = false;          // no cell can be selected in this frame
    bool IsInRepairMode = false;                    // SetRepairMode changes it
    Asset<UpgradeData> CurrentUpgradePreviewData;

    bool IsCurrentlyHoldingObject() const;             // or about to
    bool IsAtWork() const;                             // or waits until an item is installed
    Ref<GridObject> GetCurrentlyFocusedObject() const; // the held one, else the hovered one
    Vector2 GridScaleFactor() const;
    float CellSize() const;
    float ScaledCellSize() const { return CellSize() * GridScaleFactor().x; }

    // Grids. Active ones are switched on, showing ones have something to show.
    void AddActiveGrid(Ref<GridUI> grid);
    void RemoveActiveGrid(Ref<GridUI> grid);
    int GetNumActiveGrids() const { return static_cast<int>(activeGrids.size()); }
    bool HasAnyActiveGridsOnLeftSideOfScreen() const;
    void ReportGridShowing(Ref<GridUI> grid, bool showing);
    bool GetIsGridShowing(const Ref<GridUI>& grid) const;
    Ref<GridUI> FindShowingGrid(GridKey key) const;
    bool IsShowingGrid() const { return !gridsShowing.empty(); }
    void SetLastActiveGrid(Ref<GridUI> grid); // and makes its half of the screen the active one

    // Selection.
    void OnSelectUpdate(Ref<GridCell> newSelectedCell); // none when the pointer has left
    void RefreshCurrentlySelectedCell();
    void ClearLastSelectedCell() { OnSelectUpdate({}); }
    void TrySelectPreviousCell();
    void TrySelectCellUnderCursor();
    void MarkDirty() { isDirty = true; } // the cells below the held item are to be coloured anew
    void BlockTouchInputUntilNextTouch();
    void UnblockTouchInput();
    Ref<GridCell> DoHitTestFromPos(const Vector2& screenPosition);
    Ref<GridCell> DoHitTestFromCursorProxy(Ref<GridObject>& objectHit);

    // Items on the cursor and between grids.
    void PrepareObjectForPickUp(Ref<GridObject> gridObject);
    void ObjectPickedUp(Ref<GridObject> gridObject);
    void NotifyOfPlacementAttempt(Ref<GridObject> gridObject, bool placementSuccess);
    void DiscardCurrentObject();
    void TakeBackHeldObject(); // on board, or into the storage
    void RemoveItem(Ref<GridObject> gridObject);
    void OnItemRemoved(Ref<GridObject> gridObject);
    Ref<GridObject> AddItemOfTypeToCursor(Shared<SpatialItemInstance> instance, GridObjectState state);
    // To where it fits, turned if need be, or at least to where it would be welcome. False when it is nowhere.
    bool MoveOver(GridUI& grid, GridObject& gridObject);
    // False when there is no room, unless that doesn't matter. To NONE it just goes.
    bool QuickTransferItemToGrid(Ref<GridObject> gridObject, GridKey destination, bool disregardSpace);

    // Modes: what the open screens let the player do with items.
    Shared<BaseGridModeActionHandler> AddGridActionHandler(GridMode mode); // none when the mode is on already
    void RemoveGridActionHander(GridMode mode);
    void ClearActionHandlers();
    template <class T>
    Shared<T> GetActionHandlerOfType() const {
        for (const auto& handler : activeActionHandlers) {
            if (auto match = handler.template As<T>()) return match;
        }
        return {};
    }
    void SetRepairMode(bool isActive, bool selectPreviousCell);
    void ToggleRepairMode() { SetRepairMode(!IsInRepairMode, true); }

    // Another hold.
    int maxMigrateAttempts = 100; // to lay out a whole cargo, before parts of it go elsewhere
    // False when neither the grid nor the backup has room.
    bool AddItemInstanceToGrid(Shared<SpatialItemInstance> instance, bool prioritizeRotation,
                               SerializableGrid* destinationGrid, SerializableGrid* backupGrid);
    // Lays out all of them, in another order each time they don't fit. What finds no place in the end goes to the
    // backup grid or the overflow storage, or is sold; then this is false.
    bool AddBulkItemInstancesToGrid(std::vector<Shared<SpatialItemInstance>> items, bool prioritizeRotation,
                                    SerializableGrid& destinationGrid, SerializableGrid* backupGrid);

    // Damage to the hold and to what lies there.
    bool CheckForDamage(SpatialItemInstance& instance); // whether it has come to lie on damage, or lies free again
    void AddDamageToInventory(ItemType targetType, ItemSubtype targetSubtype); // one hit, at such an item if possible
    bool AddDamageToInventory(int numDamage, int xParam, int yParam);          // -1: anywhere
    // The damage that a repair takes away first: that below equipment of the first kind, then of the next, or else the
    // oldest. None without damage.
    Shared<SpatialItemInstance> GetDamageToRepairWithEquipmentPriority(const std::vector<ItemSubtype>& targetSubtypes,
                                                                       bool& didFindEquipmentToRepair) const;
    bool GetGridCoordWithDamageAndType(ItemType targetType, ItemSubtype targetSubtype, IntVector3& position) const;
    void InfectItem(Shared<FishItemInstance> fish, SerializableGrid& grid, bool canBecomeAberrations);
    void InfectItemAtInventoryPosition(int x, int y);
    void InfectRandomItemInInventory();
    void TryAddDarkSplashToInventory();

    static void Describe(TypeBuilder<GridManager>& type);

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnFrame() override;
    void OnLateFrame() override;

    void AddTerminalCommands();
    void DebugDamage(const ConsoleArguments& arguments);
    void DebugInfect(const ConsoleArguments& arguments);
    void DebugMigrateAttempts(const ConsoleArguments& arguments) { maxMigrateAttempts = arguments[0].Int(); }

    void OnInputChanged();
    void LeaveCellsFor(Ref<SceneObject> selected);
    void OnUpgradePreviewed(Asset<UpgradeData> upgradeData);
    void OnTimeForcefullyPassingChanged(bool isPassing, std::string reasonKey, TimePassageMode mode);
    void OnPlayerDamageChanged();
    void OnItemPickedUp(Ref<GridObject> gridObject);
    void OnItemPlaceComplete(Ref<GridObject> gridObject, bool success);
    void OnItemRemovedFromCursor(Ref<GridObject> gridObject);
    void OnItemAdded(Shared<SpatialItemInstance> instance, bool belongsToPlayer);
    void OnItemDestroyed(Asset<SpatialItemData> itemData, bool playerDestroyed);
    void OnEquipmentDamageChanged(Asset<SpatialItemData> itemData);

    void OnPickUpPressed();
    void OnPlacePressed();
    void OnRotatePressed(float value);
    void MoveTurnedObjectOverCells();
    void TryPlaceObject();
    static void ShutDown(BaseGridModeActionHandler& handler);

    Ref<GridObject> ObjectIn(const Ref<GridCell>& cell) const;
    Ref<GridCell> CellOf(const RaycastHit& hit) const;
    void ColourCellsBelowHeldObject();
    void MoveHeldObject(const Vector3& position);

    bool PlaceAll(const std::vector<Shared<SpatialItemInstance>>& items, bool prioritizeRotation,
                  SerializableGrid& grid) const;
    void PlaceWhereverThereIsRoom(const std::vector<Shared<SpatialItemInstance>>& items, bool prioritizeRotation,
                                  SerializableGrid& destinationGrid, SerializableGrid* backupGrid);
    void PostCreateDarkSplash(Ref<GridObject> gridObject);
    void InfectFishAround(const IntVector2& place);

    std::vector<Ref<GridUI>> activeGrids;
    std::vector<Ref<GridUI>> gridsShowing;
    Ref<GridUI> lastActiveGrid;
    std::vector<Shared<BaseGridModeActionHandler>> activeActionHandlers;

    bool isDirty = true;
    float timeUntilForceGridCellRepaint = 0;
    Ref<GridCell> lastTestedCell; // below the first cell of the held item
    Ref<GridCell> newCellFocus;
    bool shouldTriggerNewCellFocus = false;
    bool isWaitingForNextTouch = false;
    std::optional<GridObjectCell> heldObjectCachedPickupCell; // the cell of its shape at which it was taken
    std::optional<Vector3> nextCursorPosition;
    Vector2 wayOfLastTurn{-1, -1}; // by a finger, in half cells
    std::vector<RaycastHit> hits;
};

} // namespace murkwell
