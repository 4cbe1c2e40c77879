#pragma once

#include "core/prelude.h"
#include "engine/canvas/event_handlers.h"
#include "engine/canvas/image.h"
#include "engine/objects/component.h"
#include "hold/grid_enums.h"
#include "items/item_enums.h"

namespace murkwell {

struct GridCellData;
class GridObject;
class GridUI;
class SpatialItemData;

// The view of one cell of a grid. When the player selects it, it tells the grid manager and takes the cursor along.
class GridCell final : public Component, public PointerEnterHandler, public PointerExitHandler, public SelectHandler {
public:
    // Set by the template.
    Ref<Image> hitImage; // shows the look and takes the pointer
    Ref<Image> backgroundImage;
    float trophyBackgroundMultiplier = 1;
    Colour acceptedTypeImageIdleTint;
    Colour acceptedTypeImageHighlightTint;
    Asset<Sprite> regularSprite;
    Asset<Sprite> regularSpriteFilled;
    Asset<Sprite> occupiedSprite;
    Asset<Sprite> trawlSprite; // places for equipment
    Asset<Sprite> tackleSprite;
    Asset<Sprite> engineSprite;
    Asset<Sprite> lightSprite;

    Ref<GridUI> parentGrid;
    IntVector2 Coord{0, 0};
    Ref<GridObject> occupyingObject; // SetOccupyingObject changes it
    Ref<GridObject> occupyingUnderlayObject;
    Ref<GridObject> occupyingHintObject;
    GridObjectState gridCellState = GridObjectState::NONE; // of the objects of its grid
    CellType cellType = CellType::REGULAR;
    CellState cellState = CellState::REGULAR; // below a held item

    void Init(GridUI& grid, const murkwell::GridCellData& cellData);
    murkwell::GridCellData* GridCellData() const; // of the grid that is shown; nullptr when it has become smaller
    RectTransform& Rectangle() const { return static_cast<RectTransform&>(*transform); }
    Vector2 Centre() const; // in screen pixels

    void SetOverrideColor(const Colour* colour, bool usesFilledSprite); // none: its own colours
    void SetOccupyingObject(Ref<GridObject> gridObject);
    void ToggleUpgradePreviewImage(bool show, ItemSubtype itemSubtype); // what an upgrade would make of it

    void Select();     // as if the player had moved there
    void OnSelected(); // the interface's selection is here now

    static void Describe(TypeBuilder<GridCell>& type);

private:
    void OnPointerEnter(const PointerEvent& event) override;
    void OnPointerExit(const PointerEvent& event) override;
    void OnSelect(const CanvasEvent& event) override;
    void MoveHeldItemToCell();
    Vector2 PlaceForHeldItem(const GridObject& held) const;

    void FollowItems();
    void OnItemPickedUp(Ref<GridObject> gridObject);
    void OnItemHoveredChanged(Ref<GridObject> gridObject);
    void OnItemPlaceComplete(Ref<GridObject> gridObject, bool success);
    void OnItemRemovedFromCursor() { RefreshEquipmentSlot(); }
    void RefreshEquipmentSlot();
    bool IsEquipmentSlot() const;
    bool IsSlotFor(const SpatialItemData& itemData) const;
    void Highlight() { SetCellType(CellType::HAS_TYPE, acceptedTypeImageHighlightTint); }

    void RefreshLook();
    void SetCellType(CellType newCellType, const Colour& colour);
    Asset<Sprite> SpriteFor(CellType look) const;
    Asset<Sprite> GetSpriteForItemType(ItemSubtype itemSubtype) const;
    Colour ColourOf(const GridObject& gridObject) const;

    ItemType acceptedItemType = ItemType::GENERAL;
    ItemSubtype acceptedItemSubtype = ItemSubtype::NONE;
    ItemSubtype previewSubType = ItemSubtype::NONE;
    Colour heldObjectColor{0, 0, 0, 0};
    Colour regularColour;
    bool useFilledRegularSprite = false;
    bool isShowingPreviewImage = false;
    bool didAddHighlightListeners = false;
};

} // namespace murkwell
