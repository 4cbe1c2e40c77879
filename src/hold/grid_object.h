#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/assets/object_template.h"
#include "engine/canvas/graphic_effect.h"
#include "engine/canvas/image.h"
#include "engine/objects/component.h"
#include "engine/objects/layers.h"
#include "hold/grid_enums.h"
#include "hold/grid_object_cell.h"
#include "items/item_instance.h"

namespace murkwell {

class GridCell;
class GridUI;

// What lies below an item on its way, and whether it can be put there. The lists hold until the item's next test.
struct GridObjectPlacementResult {
    const std::vector<Ref<GridObject>>& objects;
    const std::vector<Ref<GridCell>>& cells;
    bool placementUnobstructed = true; // no other item is in the way
    bool placementCellsValid = false;  // all of it lies over cells
    bool placementCellsAcceptObject = true;
    bool placementCellsAreUndamaged = true;
    bool placementCellsAreInStorageTray = false; // at least one of them
};

// The view of an item in a grid or on the cursor. It shows the item's picture and its state, and tests by its own cells
// what lies below it.
class GridObject final : public Component {
public:
    // Set by the template.
    Ref<Image> image;
    Ref<RectTransform> gridObjectImage; // holds the picture, which turns after the item
    Asset<ObjectTemplate> infectedObjectCellTemplate;
    Asset<ObjectTemplate> statusImageTemplate;
    Asset<Material> squishyMaterial;
    Asset<Material> greyscaleMaterial;
    Asset<Material> silhouetteMaterial;
    Ref<ShineEffect> shine; // may be absent
    Colour maintenanceModeFadedColor{1, 1, 1, 0.35f};
    float rotationSpeed = 25;
    float squishForce = 25;
    float squishDamping = 15;

    GridObjectState state = GridObjectState::NONE; // where it lives
    Shared<SpatialItemInstance> spatialItemInstance;
    Ref<GridUI> parentGrid;  // none while it is held
    int currentRotation = 0; // from 0 to 359 degrees
    PresetGridMode hintMode = PresetGridMode::NONE;
    bool wasJustPickedUp = false; // in this frame

    void Init(Shared<SpatialItemInstance> instance, Ref<GridUI> newParentGrid, GridObjectState newState);
    Asset<SpatialItemData> ItemData() const;
    IntVector3 RootCoord() const { return spatialItemInstance->GetPosition(); }
    void SetRootCoord(const IntVector3& position);
    RectTransform& Rectangle() const { return static_cast<RectTransform&>(*transform); }

    // Above so many cells, turned about its middle.
    void SetSize(float cellSize);
    void SetIsPickedUp(bool pickedUp);
    void SetRotation(int degrees, bool instant);
    void SetHintMode(PresetGridMode mode);
    void OnHoverChanged(bool hover); // the player has seen it now
    void SetStatusImageStates(CellState cellState, const std::vector<Ref<GridCell>>& cells);

    // The grid cells below it. Its root is the first cell of its shape.
    Ref<GridCell> GetCurrentRootCell() const;
    bool GetCurrentRootPositionWithRotation(IntVector3& position) const;
    IntVector2 GetOffsetFromRootPosition(const GridCell& cell) const;           // as the item lies unturned
    const GridObjectCell* GetObjectCellByCoord(const IntVector2& coords) const; // from the root; may be nullptr
    GridObjectPlacementResult GetPlacementResult();
    // VALID when it can be placed so, SEMI_VALID when it would change places with another item.
    CellState GetPlacementState(const GridObjectPlacementResult& result) const;
    Vector2 PlaceAboveCells(); // right above those that it would take, or where it is when it can't

    static void Describe(TypeBuilder<GridObject>& type);

private:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnFrame() override;

    void FollowItem();
    void LeaveItem();
    void MakeCells(const SpatialItemData& itemData);
    void ShowUnseenResearch();
    void ShowRepairVFX();
    void AddInfectionVFX();
    void OnDamagedStatusChanged() { RefreshMaterial(); }
    void OnMaintenanceModeToggled() { RefreshImageColours(); }
    void RefreshImageColours();
    void RefreshMaterial();
    bool IsSquishy() const;
    void Squish();
    void TurnPicture();
    Image& StatusImage(std::size_t index);

    bool isPickedUp = false;
    float interpolatedImageRotation = 0;
    Vector3 velocity{0, 0, 0}; // of the spring that squishes the picture
    Vector3 virtualPosition{0, 0, 0};
    Asset<Material> ownSquishyMaterial;
    std::vector<Ref<SceneObject>> infectionMarks;
    std::vector<Ref<Image>> statusImages;
    std::vector<GridObjectCell> gridObjectCells; // in the order of the shape
    std::vector<Ref<GridCell>> cellsHit;
    std::vector<Ref<GridObject>> objectsHit;
};

} // namespace murkwell
