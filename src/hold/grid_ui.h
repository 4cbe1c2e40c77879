#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/assets/object_template.h"
#include "engine/canvas/rect_transform.h"
#include "engine/events/callback.h"
#include "engine/objects/component.h"
#include "hold/grid_enums.h"
#include "items/grid_key.h"
#include "items/serializable_grid.h"
#include "ui/ui_enums.h"

namespace murkwell {

class CanvasGroupDisabler;
class GridCell;
class GridObject;
class QuestGridConfig;
class UpgradeData;

// The view of one grid: a field of cells with the items on them, which follows all changes of the grid. It shows the
// saved grid of its key, or the one that a screen has linked before switching it on.
class GridUI final : public Component {
public:
    // Set by the scene.
    Asset<ObjectTemplate> gridObjectTemplate;
    Asset<ObjectTemplate> gridCellTemplate;
    GridObjectState defaultGridObjectState = GridObjectState::NONE; // of all that lies here
    GridKey gridKey = GridKey::NONE;
    Ref<SceneObject> underlayContainer;
    Ref<SceneObject> cellContainer;
    Ref<SceneObject> hintObjectContainer;
    Ref<SceneObject> objectContainer;
    Ref<murkwell::CanvasGroupDisabler> canvasGroupDisabler;
    murkwell::ScreenSide screenSide = ScreenSide::NONE;
    float leftAnchorYOffset = 360; // of the tooltip beside it
    float rightAnchorYOffset = 467;
    float rightAdjustedAnchorYOffset = 250; // beside the cargo
    Ref<RectTransform> alignTooltipWithRect;
    bool overrideGridCellColor = false;
    MurkwellColorTypeEnum gridCellColorType = MurkwellColorTypeEnum::NEUTRAL;

    Shared<SerializableGrid> linkedGrid;
    Asset<murkwell::GridConfiguration> gridConfiguration; // of the linked grid
    bool retrieveLinkedGridOnInit = true;                 // by its key

    void SetLinkedGrid(Shared<SerializableGrid> grid); // shown the next time that the view is switched on
    void Show(const QuestGridConfig& config, Shared<SerializableGrid> grid, SceneObject& container); // as it says
    void DisableInput();
    void EnableInput();
    RectTransform& Rectangle() const { return static_cast<RectTransform&>(*transform); }

    // Cells. Selecting one makes it the interface's selected object and moves the cursor there.
    Ref<GridCell> GetCellAtPos(int x, int y) const;
    void ClearAllCellEffects();
    void SelectFirstPlaceableCell();
    void SelectMostSuitableCellForObjectPlacement(); // of what is held
    Ref<GridCell> GetFirstCellForItemType(const SpatialItemData& itemData, bool preferEmpty) const;
    void SelectFirstCellContainingItemType(ItemType itemType);
    Ref<GridCell> GetFirstEmptyCell(const SpatialItemData* itemData); // selects it too

    // Items. Only the grid manager moves them.
    void PickUpObject(Ref<GridObject> objectPickedUp);
    void TryPlaceObject(Ref<GridObject> objectToPlace); // places it, swaps it for the one that lies there, or fails
    void OnObjectPlaced(Ref<GridObject> objectPlaced, bool result);

    // Items that belong here, shown where they belong until something lies there.
    void ShowGridHints(std::vector<Shared<SpatialItemInstance>> newHintItems, PresetGridMode newPresetGridMode);
    void ClearGridHints();

    static void Describe(TypeBuilder<GridUI>& type);

private:
    void OnEnabled() override;
    void OnDisabled() override;
    void PlaceTooltip() const;

    void Init();
    void Clear();
    void ReturnToPool(std::vector<Ref<GridObject>>& views);
    void OnGridRefreshed();
    void OnItemAdded(Shared<SpatialItemInstance> item, PostCreateAction postCreateAction);
    void OnItemRemovedFromData(Shared<SpatialItemInstance> item);
    void OnUpgradePreviewed(Asset<UpgradeData> upgradeData);

    void GenerateGrid();
    void GenerateCell(const GridCellData& cellData);
    Vector2 PlaceOf(const Vector2& coord) const; // the upper left corner of a cell, from that of the view
    void CreateObjects();
    Ref<GridObject> TakeObject(const Shared<SpatialItemInstance>& item, GridObjectState state);
    void LayOut(GridObject& view, Ref<SceneObject> container);
    void PlaceObjectOnGrid(Ref<GridObject> view, const IntVector3& position, bool needsSaving, bool instant);
    void RemoveObjectFromListAtCoord(Ref<GridObject> view, bool deleteFromData);
    void SetObjectInCells(const GridObject& view, Ref<GridObject> object);
    std::vector<Ref<GridCell>> CellsBelow(const GridObject& view) const;
    void CheckHintImages();

    template <class Test>
    Ref<GridCell> FindCell(Test test) const; // the first visible one, column by column
    void ActivateScreenSide() const;

    std::vector<Ref<GridCell>> allCells; // column + row × columns; more than that when the grid was larger before
    std::vector<Ref<GridObject>> allGridObjects;
    std::vector<Ref<GridObject>> allHintObjects;
    std::vector<Shared<SpatialItemInstance>> hintItems;
    PresetGridMode presetGridMode = PresetGridMode::NONE;
    Subscriptions ofGrid;
};

} // namespace murkwell
