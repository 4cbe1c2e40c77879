/*
 * Lists the item view's serialised fields for the reflection system and answers the queries that
 * grids and input handlers put to it. Queries without a result hand back a value-initialised one:
 * an empty reference, a null pointer or false. The placement query is the one that reads the
 * object's state, and its result is the input from which a placement state is judged.
 */
#include "screens/grid_object.h"

#include "engine/reflection/type_builder.h"
#include "engine/render/material.h"
#include "screens/grid_cell.h"
#include "screens/grid_ui.h"

namespace murkwell {

void GridObject::Init(Shared<SpatialItemInstance> /*instance*/, Ref<GridUI> /*newParentGrid*/,
                      GridObjectState /*newState*/) {}
Asset<SpatialItemData> GridObject::ItemData() const { return {}; }
void GridObject::SetRootCoord(const IntVector3& /*position*/) {}
void GridObject::SetIsPickedUp(bool /*pickedUp*/) {}
void GridObject::SetRotation(float /*degrees*/, bool /*instant*/) {}
void GridObject::SetPosition(const Vector3& /*anchoredPosition*/, bool /*overrideImagePosition*/) {}
void GridObject::SetHintMode(PresetGridMode /*mode*/) {}
void GridObject::OnHoverChanged(bool /*hover*/) {}
void GridObject::SetStatusImageStates(CellState /*cellState*/, const std::vector<Ref<GridCell>>& /*cells*/) {}
Ref<GridCell> GridObject::GetCurrentRootCell() const { return {}; }
// False comes with position left as the caller passed it, so look at the result before reading
// position.
bool GridObject::GetCurrentRootPositionWithRotation(IntVector3& /*position*/) const { return {}; }
IntVector2 GridObject::GetOffsetFromRootPosition(const GridCell& /*cell*/) const { return {}; }
IntVector2 GridObject::UnrotateCoords(const IntVector2& /*coords*/) const { return {}; }
// The empty braces make a null pointer here, so check it before use.
GridObjectCell* GridObject::GetObjectCellByCoord(const IntVector2& /*coords*/) { return {}; }
// The braces fill the result by position, objectsHit first and cellsHit second, so this order is
// tied to that of GridObjectPlacementResult.
GridObjectPlacementResult GridObject::GetPlacementResult() { return {objectsHit, cellsHit}; }
CellState GridObject::GetPlacementState(const GridObjectPlacementResult& /*result*/) const { return {}; }

void GridObject::Describe(TypeBuilder<GridObject>& type) {
    type.Base<Component>();
    // The fields are named by member pointers, so one that is renamed or removed in the class
    // stops the build here.
    type.Fields<&GridObject::slotLayer, &GridObject::image, &GridObject::gridObjectImage,
                &GridObject::infectedObjectCellTemplate, &GridObject::statusImageTemplate, &GridObject::squishyMaterial,
                &GridObject::greyscaleMaterial, &GridObject::silhouetteMaterial, &GridObject::shine,
                &GridObject::maintenanceModeFadedColor, &GridObject::rotationSpeed, &GridObject::squishForce,
                &GridObject::squishDamping>();
}

} // namespace murkwell
