#pragma once

#include "core/prelude.h"
#include "engine/canvas/event_handlers.h"
#include "engine/canvas/image.h"
#include "engine/objects/component.h"
#include "screens/grid_enums.h"
#include "state/item_enums.h"

namespace murkwell {

struct GridCellData;
class GridObject;
class GridUI;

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
    Asset<Sprite> trawlSprite;
    Asset<Sprite> tackleSprite;
    Asset<Sprite> engineSprite;
    Asset<Sprite> lightSprite;

    Ref<GridUI> parentGrid;
    Ref<GridObject> occupyingObject; // SetOccupyingObject changes it
    Ref<GridObject> occupyingUnderlayObject;
    Ref<GridObject> occupyingHintObject;
    GridObjectState gridCellState = GridObjectState::NONE; // of the objects of its grid
    CellType cellType = CellType::REGULAR;
    CellState cellState = CellState::REGULAR; // what it shows below a held item
    ItemType acceptedItemType = ItemType::GENERAL;
    ItemSubtype acceptedItemSubtype = ItemSubtype::NONE;

    IntVector2 Coord{0, 0};

    murkwell::GridCellData* GridCellData() const; // of the grid that is shown; nullptr when it has become smaller
    RectTransform& Rectangle() const { return static_cast<RectTransform&>(*transform); }

    void OnSelected(); // how screens select a cell

    static void Describe(TypeBuilder<GridCell>& type);

private:
    void OnPointerEnter(const PointerEvent& event) override;
    void OnPointerExit(const PointerEvent& event) override;
    void OnSelect(const CanvasEvent& event) override;
};

} // namespace murkwell
