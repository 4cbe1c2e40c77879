/*
 * Shows one item of a grid and keeps its picture in step with the item instance behind it. Init
 * binds the object to an instance, rebuilds its cells and look, and listens for infection, damage
 * and repair; most other methods need that instance to be set. While the object is picked up,
 * OnFrame lets the picture trail behind in position and angle, and status images mark the cells
 * below it. The real rotation and position change at once, and only the picture lags.
 * RefreshMaterial and RefreshImageColours work out the look from the current state, so they must
 * run again after a change to what they read.
 */
#include "hold/grid_object.h"

#include "core/game_events.h"
#include "core/managers.h"
#include "core/math_util.h"
#include "engine/math/approach.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/material.h"
#include "hold/cell_state_extensions.h"
#include "hold/grid_cell.h"
#include "hold/grid_manager.h"
#include "hold/grid_ui.h"
#include "saves/save_data.h"

namespace murkwell {

void GridObject::OnEnabled() {
    Listen(Events().OnMaintenanceModeToggled, &GridObject::OnMaintenanceModeToggled);
    // An Init on an inactive object can't listen yet, so enabling it makes up for that.
    FollowItem();
}

// Status images may hang below grid cells instead of this object, so they must be destroyed by
// hand. Some may already have gone along with their cell, hence the test.
void GridObject::OnDisabled() {
    for (const auto& status : statusImages) {
        if (status) Destroy(status->object);
    }
    statusImages.clear();
}

void GridObject::Init(Shared<SpatialItemInstance> instance, Ref<GridUI> newParentGrid, GridObjectState newState) {
    // Must come before the instance is replaced, or the old item would go on calling this object.
    LeaveItem();
    spatialItemInstance = std::move(instance);
    parentGrid = std::move(newParentGrid);
    state = newState;
    hintMode = PresetGridMode::NONE;
    isPickedUp = false;
    const SpatialItemData& itemData = *ItemData();
    image->SetSprite(itemData.GetSprite());
    // The cells must exist before AddInfectionVFX, which places one mark per cell. The old marks
    // are cleared in between, because it does nothing while there are marks.
    MakeCells(itemData);
    for (const auto& mark : infectionMarks) Destroy(mark);
    infectionMarks.clear();
    AddInfectionVFX();
    ShowUnseenResearch();
    RefreshMaterial();
    RefreshImageColours();
    FollowItem();
}

void GridObject::FollowItem() {
    if (!spatialItemInstance || !IsActiveAndEnabled()) return;
    Listen(spatialItemInstance->OnInfected, &GridObject::AddInfectionVFX);
    Listen(spatialItemInstance->OnDamagedStatusChanged, &GridObject::OnDamagedStatusChanged);
    Listen(spatialItemInstance->OnDurabilityRepaired, &GridObject::ShowRepairVFX);
}

void GridObject::LeaveItem() {
    if (!spatialItemInstance) return;
    spatialItemInstance->OnInfected.Remove(this, &GridObject::AddInfectionVFX);
    spatialItemInstance->OnDamagedStatusChanged.Remove(this, &GridObject::OnDamagedStatusChanged);
    spatialItemInstance->OnDurabilityRepaired.Remove(this, &GridObject::ShowRepairVFX);
}

// The shape lies around the item's middle, its rows downwards.
void GridObject::MakeCells(const SpatialItemData& itemData) {
    const float size = Grids().CellSize();
    const Vector2 last{itemData.GetWidth() - 1, itemData.GetHeight() - 1};
    gridObjectCells.clear();
    for (const IntVector2& coords : itemData.dimensions) {
        // For a shape 2 wide and 3 high, last / 2 is 0.5, 1. The cell 0, 0 lies at -0.5, -1 from
        // the middle, and with a cell size of 50 and y turned upwards its position is -25, 50.
        const Vector2 fromMiddle = Vector2(coords) - last / 2.0f;
        gridObjectCells.push_back({this, coords, Vector2(fromMiddle.x, -fromMiddle.y) * size});
    }
}

Asset<SpatialItemData> GridObject::ItemData() const {
    return spatialItemInstance ? spatialItemInstance->GetItemData<SpatialItemData>() : Asset<SpatialItemData>();
}

void GridObject::SetRootCoord(const IntVector3& position) {
    spatialItemInstance->x = position.x;
    spatialItemInstance->y = position.y;
    spatialItemInstance->z = position.z;
}

// The pivot is moved to the middle first, so the item grows and turns around its middle. Width and
// height are those of the unturned shape, since the rotation is on the transform.
void GridObject::SetSize(float cellSize) {
    const auto itemData = ItemData();
    Rectangle().SetPivotInPlace({0.5f, 0.5f});
    Rectangle().SetSize(
        {cellSize * static_cast<float>(itemData->GetWidth()), cellSize * static_cast<float>(itemData->GetHeight())});
}

void GridObject::SetIsPickedUp(bool pickedUp) {
    isPickedUp = pickedUp;
    if (pickedUp) {
        wasJustPickedUp = true;
        // The spring starts at rest at the present place, or the picture would swing in from where
        // the item was last put down.
        virtualPosition = Position();
        velocity = Vector3(0);
    } else {
        interpolatedImageRotation = static_cast<float>(currentRotation);
        TurnPicture();
        for (const auto& status : statusImages) {
            status->object->SetActive(false);
            // Brings the images back from the cells they were laid on, hidden and ready for the
            // next time.
            status->object->SetParent(object, false);
        }
    }
    RefreshMaterial();
}

// The transform takes the new angle at once. Unless instant is set, the picture keeps its old
// angle and OnFrame turns it there over the next frames, while the velocity gives the spring a
// sideways push.
void GridObject::SetRotation(int degrees, bool instant) {
    currentRotation = MathUtil::NegativeMod(degrees, 360);
    transform->SetLocalEulerAngles({0, 0, currentRotation});
    if (instant) {
        interpolatedImageRotation = static_cast<float>(currentRotation);
    } else {
        velocity = {60, 0, 0};
    }
    TurnPicture();
}

void GridObject::OnFrame() {
    if (!isPickedUp) return;
    Squish();
    // Finds the shorter way round; the 720 keeps the value positive for fmod. From 270 to 0 it
    // gives 450, then 90, so the picture turns on by 90 and not back by 270. From 0 to 270 it
    // gives 990, then 270, which becomes -90.
    const float left = MathUtil::TransformAngleToNegative180Positive180(
        std::fmod(static_cast<float>(currentRotation) - interpolatedImageRotation + 720, 360.0f));
    // The limit of 1 stops a long frame from overshooting. With a delta of 0.02 and a speed of 10,
    // a fifth of the remaining angle is covered.
    interpolatedImageRotation += left * std::min(Time::delta * rotationSpeed, 1.0f);
    TurnPicture();
    wasJustPickedUp = false;
}

void GridObject::TurnPicture() {
    // The picture is a child of the turned transform, so it is turned back by what it still lacks.
    // With the item at 90 and the picture at 0 this is -90, and the picture still looks unturned.
    const float behind = interpolatedImageRotation - static_cast<float>(currentRotation);
    gridObjectImage->SetLocalEulerAngles({0, 0, behind});
}

bool GridObject::IsSquishy() const { return ItemData()->squishFactor > 0; }

// The picture lags behind the item on a damped spring. Its speed counts per frame: only the look depends on it.
void GridObject::Squish() {
    constexpr float fastest = 20;
    const Vector3 way = Position() - virtualPosition;
    velocity += way * (Time::delta * squishForce);
    velocity = Approach(velocity, Vector3(0), Time::delta * squishDamping);
    virtualPosition += velocity;
    // Past this point ownSquishyMaterial must exist. RefreshMaterial makes it when a squishy item
    // is picked up, and OnFrame comes here only while it is held.
    if (!IsSquishy()) return;
    const float speed = glm::length(velocity);
    // Only the value shown is capped, and its direction stays: a speed of 40 is halved to 20. The
    // spring itself goes on with the full velocity.
    const Vector3 shown = speed > fastest ? velocity * (fastest / speed) : velocity;
    ownSquishyMaterial->SetVector("_SquishVelocity", {shown.x, shown.y, 0, 0});
}

void GridObject::SetHintMode(PresetGridMode mode) {
    hintMode = mode;
    RefreshMaterial();
    RefreshImageColours();
}

// The argument plays no part: any call marks the item as seen for good and ends its shine.
void GridObject::OnHoverChanged(bool /*hover*/) {
    Record().SetHasSeenItem(spatialItemInstance->id, true);
    if (shine) shine->SetEnabled(false);
}

void GridObject::SetStatusImageStates(CellState cellState, const std::vector<Ref<GridCell>>& cells) {
    if (!isPickedUp) return;
    for (std::size_t index = 0; index < cells.size(); ++index) {
        cells[index]->cellState = cellState;
        Image& status = StatusImage(index);
        status.object->SetActive(true);
        status.SetColour(CellStateExtensions::GetColor(cellState));
        // An image already on the right cell only needs its new colour, so the work of moving it
        // is saved.
        if (status.object->Parent() == cells[index]->object) continue;
        status.object->SetParent(cells[index]->object, false);
        status.object->SetSiblingIndex(0); // below the cell's own look
        status.Rectangle().SetSizeDelta({0, 0});
    }
    // Images beyond the number of cells are hidden and kept. With 6 images and 4 cells, the last
    // two are switched off until they are needed again.
    for (std::size_t index = cells.size(); index < statusImages.size(); ++index) {
        statusImages[index]->object->SetActive(false);
    }
}

Image& GridObject::StatusImage(std::size_t index) {
    while (statusImages.size() <= index) statusImages.push_back(Instantiate<Image>(statusImageTemplate, object));
    return *statusImages[index];
}

void GridObject::RefreshImageColours() {
    const auto itemData = ItemData();
    // Damage itself can be repaired anywhere, worn items only in the inventory or in storage. In
    // repair mode the rest fades, except for hints, which keep their full colour.
    const bool canBeRepaired = itemData->itemType == ItemType::DAMAGE ||
                               (itemData->damageMode == DamageMode::DURABILITY &&
                                (state == GridObjectState::IN_INVENTORY || state == GridObjectState::IN_STORAGE));
    const bool isFaded = Grids().IsInRepairMode && !canBeRepaired;
    image->SetColour(isFaded && hintMode == PresetGridMode::NONE ? maintenanceModeFadedColor : Colour{1, 1, 1, 1});
}

void GridObject::RefreshMaterial() {
    const bool isHint = hintMode == PresetGridMode::SILHOUETTE || hintMode == PresetGridMode::MYSTERY;
    const bool isOutOfOrder =
        ItemData()->damageMode == DamageMode::OPERATION && spatialItemInstance->GetIsOnDamagedCell();
    const bool isSquished = isPickedUp && IsSquishy();
    if (isSquished) {
        // Each object works on its own copy, because the factor and the velocity would otherwise
        // show on others that share the material. The copy is made once and then kept.
        if (!ownSquishyMaterial) ownSquishyMaterial = Assets::CopyOf(squishyMaterial);
        ownSquishyMaterial->SetFloat("_SquishFactor", ItemData()->squishFactor);
    }
    image->SetUsesSpriteMesh(isSquished);
    // The order decides when several apply: a hint wins over squishing, and squishing over the
    // grey of broken equipment. So a broken squishy item is grey only while it isn't held.
    image->SetMaterial(isHint         ? silhouetteMaterial
                       : isSquished   ? ownSquishyMaterial
                       : isOutOfOrder ? greyscaleMaterial
                                      : Asset<Material>());
}

void GridObject::ShowUnseenResearch() {
    if (!shine) return;
    const auto itemData = ItemData();
    // Shines only for equipment in a shop that needs research and that the player hasn't seen yet.
    // In all other cases the shine is switched off, which matters when Init reuses the object.
    const bool isNews = state == GridObjectState::IN_SHOP && itemData->itemType == ItemType::EQUIPMENT &&
                        !itemData->buyableWithoutResearch && !Record().GetHasSeenItem(itemData->id);
    shine->SetEnabled(isNews);
    if (!isNews) return;
    shine->isLooping = true;
    shine->Play();
}

// Uses the same shine as unseen research, but without a delay and for a single run.
void GridObject::ShowRepairVFX() {
    if (!shine || ItemData()->damageMode != DamageMode::DURABILITY) return;
    shine->startDelay = 0;
    shine->isLooping = false;
    shine->SetEnabled(true);
    shine->Play();
}

void GridObject::AddInfectionVFX() {
    const auto fish = spatialItemInstance.As<FishItemInstance>();
    // Called both by Init and by the item's event, so marks already there mean that the work is
    // done.
    if (!fish || !fish->isInfected || !infectionMarks.empty()) return;
    const auto& excluded = fish->GetItemData<FishItemData>()->cellsExcludedFromDisplayingInfection;
    for (const GridObjectCell& cell : gridObjectCells) {
        if (std::find(excluded.begin(), excluded.end(), cell.Coords) != excluded.end()) continue;
        // The marks hang below the picture and not below the object, so they turn along with it
        // while it lags.
        const auto mark = Instantiate<RectTransform>(infectedObjectCellTemplate, gridObjectImage->object);
        mark->SetAnchoredPosition(cell.position);
        mark->SetSize(Vector2(Grids().CellSize()));
        infectionMarks.push_back(mark->object);
    }
}

void GridObject::Describe(TypeBuilder<GridObject>& type) {
    type.Base<Component>();
    type.Fields<&GridObject::image, &GridObject::gridObjectImage, &GridObject::infectedObjectCellTemplate,
                &GridObject::statusImageTemplate, &GridObject::squishyMaterial, &GridObject::greyscaleMaterial,
                &GridObject::silhouetteMaterial, &GridObject::shine, &GridObject::maintenanceModeFadedColor,
                &GridObject::rotationSpeed, &GridObject::squishForce, &GridObject::squishDamping, &GridObject::state,
                &GridObject::spatialItemInstance, &GridObject::parentGrid, &GridObject::currentRotation,
                &GridObject::hintMode>();
}

} // namespace murkwell
