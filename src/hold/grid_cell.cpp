/*
 * Draws one cell of a grid and reports to the grid manager when the player moves onto it. Init
 * binds the cell to its grid and data, after which its look follows from whether it is hidden,
 * what occupies it and whether an upgrade is being previewed; changes of look go through
 * SetCellType. The mouse reports a cell on entering it, while a controller or finger does so
 * through the interface's selection, which also takes the cursor along. Certain equipment cells in
 * the cargo listen to item events as well, and light up for an item that belongs there.
 */
#include "hold/grid_cell.h"

#include "core/enum_helper.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/canvas/event_system.h"
#include "engine/canvas/selectable.h"
#include "engine/reflection/type_builder.h"
#include "hold/cursor_proxy.h"
#include "hold/grid_manager.h"
#include "hold/grid_object.h"
#include "hold/grid_ui.h"
#include "input/murkwell_input_manager.h"
#include "texts/language_manager.h"

namespace murkwell {
namespace {

constexpr Colour clear{0, 0, 0, 0};

} // namespace

// The state and the accepted types have to be set before SetOccupyingObject and FollowItems, which
// choose the sprite and the subscriptions by them.
void GridCell::Init(GridUI& grid, const murkwell::GridCellData& cellData) {
    parentGrid = grid;
    Coord = {cellData.x, cellData.y};
    gridCellState = grid.defaultGridObjectState;
    acceptedItemType = cellData.acceptedItemType;
    acceptedItemSubtype = cellData.acceptedItemSubtype;
    object->name = "[" + std::to_string(Coord.x) + ", " + std::to_string(Coord.y) + "]";
    if (cellData.IsHidden) object->name += " [HIDDEN]";
    hitImage->isRaycastTarget = !cellData.IsHidden;
    object->Get<Selectable>()->SetInteractable(!cellData.IsHidden);
    hitImage->SetRaycastPadding(Vector4(-2)); // no gaps between the cells
    occupyingUnderlayObject = {};
    occupyingHintObject = {};
    SetOccupyingObject({});
    FollowItems();
    // A cell that is set up while an item is on the cursor has missed the pick-up event, so it is
    // replayed here.
    if (Grids().currentlyHeldObject) OnItemPickedUp(Grids().currentlyHeldObject);
}

// Looked up anew on each call and not kept, so callers have to expect nullptr: without a parent
// grid or a linked grid there is no data.
murkwell::GridCellData* GridCell::GridCellData() const {
    return parentGrid && parentGrid->linkedGrid ? parentGrid->linkedGrid->GetCell(Coord.x, Coord.y) : nullptr;
}

Vector2 GridCell::Centre() const { return Vector2(transform->ToWorld({Rectangle().Rect().Centre(), 0})); }

void GridCell::OnPointerEnter(const PointerEvent& /*event*/) {
    EventSystem::Select(object);
    // OnSelect ignores the mouse, so the manager hears of the cell here. With a finger this is
    // left to OnSelect, which would otherwise report the cell a second time.
    if (!Input().IsUsingTouchInput()) Grids().OnSelectUpdate(this);
}

// The mouse also leaves when the player takes up a controller, which then holds the selection.
void GridCell::OnPointerExit(const PointerEvent& event) {
    if (event.hasFullyLeft && Input().IsUsingKeyboardMouse()) Grids().OnSelectUpdate({});
}

// By a controller or a finger; the mouse has its own way.
void GridCell::OnSelect(const CanvasEvent& /*event*/) {
    if (!Input().IsUsingKeyboardMouse()) OnSelected();
}

void GridCell::Select() {
    EventSystem::Select(object);
    // Called outright because OnSelect passes nothing on while the mouse is in use.
    OnSelected();
}

void GridCell::OnSelected() {
    Grids().OnSelectUpdate(this);
    MoveHeldItemToCell();
}

// A held item decides the target by its shape. By touch, with nothing held or pending, the cursor
// goes to the hovered item itself, which may span several cells. Otherwise it goes to the middle
// of this cell.
void GridCell::MoveHeldItemToCell() {
    const GridManager& grids = Grids();
    Vector2 target = Centre();
    if (grids.currentlyHeldObject) {
        target = PlaceForHeldItem(*grids.currentlyHeldObject);
    } else if (Input().IsUsingTouchInput() && grids.currentlyHoveredObject && !grids.pendingHeldObject) {
        target = Vector2(grids.currentlyHoveredObject->Position());
    }
    grids.cursorProxy->MoveTo({target, 0});
}

// So that the item is still held by the cell of its shape by which it was picked up.
Vector2 GridCell::PlaceForHeldItem(const GridObject& held) const {
    const Vector2 offset = Grids().currentHeldObjectSelectionOffset;
    const auto itemData = held.ItemData();
    if (itemData->GetWidth() % 2 == 0 && itemData->GetHeight() % 2 == 0) {
        // An item that is even both ways has its middle on a corner between cells, so only the
        // direction of the offset counts. With cells of 40 pixels, a centre of (100, 100) and an
        // offset of (13, -27), the result is (120, 80).
        return Centre() + glm::sign(offset) * (Grids().ScaledCellSize() / 2);
    }
    // A half turn leaves the offset as it is; a quarter turn swaps its axes and signs. For angles
    // 90 and 0 the remainder is 90, so an offset of (40, 0) becomes (0, -40).
    const int turned = std::abs(held.spatialItemInstance->z - held.currentRotation) % 180;
    return Centre() + (turned == 0 ? offset : -Vector2(offset.y, offset.x));
}

// Only stores the values, so the cell keeps its look until it is next drawn. The colour is copied,
// and the pointer need not outlive the call. The choice of sprite applies even when no colour is
// given.
void GridCell::SetOverrideColor(const Colour* colour, bool usesFilledSprite) {
    regularColour = colour ? *colour : acceptedTypeImageIdleTint;
    useFilledRegularSprite = usesFilledSprite;
}

void GridCell::SetOccupyingObject(Ref<GridObject> gridObject) {
    occupyingObject = std::move(gridObject);
    // Kept because two looks use it: the tint of an occupied cell, and the background behind a
    // preview.
    heldObjectColor = occupyingObject ? ColourOf(*occupyingObject) : clear;
    if (isShowingPreviewImage) {
        // RefreshLook does nothing during a preview, so the new background colour has to be drawn
        // directly.
        SetCellType(CellType::HAS_TYPE, regularColour);
    } else {
        RefreshLook();
    }
}

Colour GridCell::ColourOf(const GridObject& gridObject) const {
    if (const auto fish = gridObject.spatialItemInstance.As<FishItemInstance>()) {
        // Tested before the size, so an aberrant fish of trophy size gets the critical colour.
        if (fish->IsAberrant()) return murkwell::ColourOf(MurkwellColorTypeEnum::CRITICAL);
        if (fish->IsTrophySize()) {
            const Colour valuable = murkwell::ColourOf(MurkwellColorTypeEnum::VALUABLE);
            // Darkens the colour but not its alpha: with a factor of 0.5, (0.8, 0.6, 0.2) becomes
            // (0.4, 0.3, 0.1) and stays opaque.
            const float factor = trophyBackgroundMultiplier;
            return {valuable.r * factor, valuable.g * factor, valuable.b * factor, 1};
        }
    }
    // Item colours count from 0 to 255 and the images take 0 to 1, so 51 becomes 0.2.
    const Colour bytes = gridObject.ItemData()->itemColor;
    return {bytes.r / 255, bytes.g / 255, bytes.b / 255, bytes.a / 255};
}

// Hidden wins over occupied, and occupied over regular. A cell whose data is gone counts as not
// hidden.
void GridCell::RefreshLook() {
    if (isShowingPreviewImage) return;
    const auto* cellData = GridCellData();
    if (cellData && cellData->IsHidden) {
        SetCellType(CellType::HIDDEN, clear);
    } else if (occupyingObject) {
        SetCellType(CellType::OCCUPIED, heldObjectColor);
    } else {
        SetCellType(CellType::REGULAR, regularColour);
    }
}

// During a preview the given colour is ignored: the cell turns positive and its occupant shows
// only as background. A highlight that comes in meanwhile therefore doesn't spoil the preview.
void GridCell::SetCellType(CellType newCellType, const Colour& colour) {
    cellType = newCellType;
    hitImage->SetSprite(SpriteFor(cellType));
    hitImage->SetColour(isShowingPreviewImage ? murkwell::ColourOf(MurkwellColorTypeEnum::POSITIVE) : colour);
    backgroundImage->SetColour(isShowingPreviewImage ? heldObjectColor : clear);
}

Asset<Sprite> GridCell::SpriteFor(CellType look) const {
    if (look == CellType::HIDDEN) return {};
    if (isShowingPreviewImage) return GetSpriteForItemType(previewSubType);
    // HAS_TYPE takes the same sprite as REGULAR, so a highlighted cell differs from an idle one by
    // its colour alone.
    return look == CellType::OCCUPIED ? occupiedSprite : GetSpriteForItemType(acceptedItemSubtype);
}

// The order of the tests matters for cells that accept several kinds: one for rods and lights
// shows tackleSprite. Outside the cargo these symbols appear only in a preview.
Asset<Sprite> GridCell::GetSpriteForItemType(ItemSubtype itemSubtype) const {
    const auto has = [&](ItemSubtype equipment) { return EnumHelper::Overlaps(itemSubtype, equipment); };
    const bool isCargo = gridCellState == GridObjectState::IN_INVENTORY;
    if (isShowingPreviewImage || isCargo) {
        if (has(ItemSubtype::ENGINE)) return engineSprite;
        if (has(ItemSubtype::NET)) return trawlSprite;
        if (has(ItemSubtype::ROD)) return tackleSprite;
        if (has(ItemSubtype::LIGHT)) return lightSprite;
    }
    return useFilledRegularSprite ? regularSpriteFilled : regularSprite;
}

void GridCell::ToggleUpgradePreviewImage(bool show, ItemSubtype itemSubtype) {
    // Has to change before anything is drawn: RefreshLook returns at once while it is true, and
    // the preview would stay on screen.
    isShowingPreviewImage = show;
    previewSubType = itemSubtype;
    if (show) {
        SetCellType(CellType::HAS_TYPE, regularColour);
    } else {
        RefreshLook();
    }
}

// Places for equipment light up for an item that fits there.
void GridCell::FollowItems() {
    constexpr auto followed = ItemSubtype(int(ItemSubtype::ENGINE) | int(ItemSubtype::ROD) | int(ItemSubtype::LIGHT));
    // Init may run again on the same cell, and the flag keeps it from subscribing twice. It is set
    // only after both tests, so a cell that was turned down can still subscribe after a later
    // Init.
    if (didAddHighlightListeners || gridCellState != GridObjectState::IN_INVENTORY) return;
    if (!EnumHelper::Overlaps(acceptedItemSubtype, followed)) return;
    didAddHighlightListeners = true;
    GameEvents& events = Events();
    events.OnItemPickedUp.Add(this, &GridCell::OnItemPickedUp);
    events.OnItemPlaceComplete.Add(this, &GridCell::OnItemPlaceComplete);
    events.OnItemRemovedFromCursor.Add(this, &GridCell::OnItemRemovedFromCursor);
    events.OnItemHoveredChanged.Add(this, &GridCell::OnItemHoveredChanged);
}

// A cargo cell that accepts every type is ordinary space and is never lit up.
bool GridCell::IsEquipmentSlot() const {
    return gridCellState == GridObjectState::IN_INVENTORY && acceptedItemType != ItemType::ALL;
}

bool GridCell::IsSlotFor(const SpatialItemData& itemData) const {
    switch (itemData.itemSubtype) {
        case ItemSubtype::ENGINE:
        case ItemSubtype::ROD:
        case ItemSubtype::LIGHT:
        case ItemSubtype::NET:
            return IsEquipmentSlot() && EnumHelper::Contains(acceptedItemSubtype, itemData.itemSubtype);
        default:
            return false;
    }
}

void GridCell::RefreshEquipmentSlot() {
    // Highlight is called only where IsSlotFor holds, which requires an equipment slot, so other
    // cells have nothing to undo.
    if (IsEquipmentSlot()) RefreshLook();
}

void GridCell::OnItemPickedUp(Ref<GridObject> gridObject) {
    if (IsSlotFor(*gridObject->ItemData())) Highlight();
}

void GridCell::OnItemHoveredChanged(Ref<GridObject> gridObject) {
    // While an item is held the highlight belongs to it, and hovering over others must not change
    // that.
    if (Grids().IsCurrentlyHoldingObject()) return;
    // Items already in the cargo and preset hints light nothing up. Hovering over nothing also
    // ends here as false, which takes the highlight away.
    const bool comesFromElsewhere = gridObject && gridObject->hintMode == PresetGridMode::NONE &&
                                    gridObject->state != GridObjectState::IN_INVENTORY;
    if (comesFromElsewhere && IsSlotFor(*gridObject->ItemData())) {
        Highlight();
    } else {
        RefreshEquipmentSlot();
    }
}

void GridCell::OnItemPlaceComplete(Ref<GridObject> /*gridObject*/, bool success) {
    // After a refused placement the highlight stays, as the player still needs to see where the
    // item belongs.
    if (success) RefreshEquipmentSlot();
}

void GridCell::Describe(TypeBuilder<GridCell>& type) {
    type.Base<Component>();
    type.Fields<&GridCell::hitImage, &GridCell::backgroundImage, &GridCell::trophyBackgroundMultiplier,
                &GridCell::acceptedTypeImageIdleTint, &GridCell::acceptedTypeImageHighlightTint,
                &GridCell::regularSprite, &GridCell::regularSpriteFilled, &GridCell::occupiedSprite,
                &GridCell::trawlSprite, &GridCell::tackleSprite, &GridCell::engineSprite, &GridCell::lightSprite,
                &GridCell::occupyingObject, &GridCell::occupyingUnderlayObject, &GridCell::cellType,
                &GridCell::cellState>();
}

} // namespace murkwell
