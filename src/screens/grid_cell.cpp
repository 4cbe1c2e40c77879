/*
 * Ties the cell to the pointer and selection events of the canvas, and describes to the reflection
 * what its look is made of.
 */
#include "screens/grid_cell.h"

#include "engine/reflection/type_builder.h"
#include "screens/grid_object.h"
#include "screens/grid_ui.h"

namespace murkwell {

murkwell::GridCellData* GridCell::GridCellData() const { return {}; }
void GridCell::OnSelected() {}
void GridCell::OnPointerEnter(const PointerEvent& /*event*/) {}
void GridCell::OnPointerExit(const PointerEvent& /*event*/) {}
void GridCell::OnSelect(const CanvasEvent& /*event*/) {}

// Lists just the fields that the template sets. The grid, the occupying objects, the states and
// the coordinates belong to the single cell in a running game and are left out.
void GridCell::Describe(TypeBuilder<GridCell>& type) {
    type.Base<Component>();
    type.Fields<&GridCell::hitImage, &GridCell::backgroundImage, &GridCell::trophyBackgroundMultiplier,
                &GridCell::acceptedTypeImageIdleTint, &GridCell::acceptedTypeImageHighlightTint,
                &GridCell::regularSprite, &GridCell::regularSpriteFilled, &GridCell::occupiedSprite,
                &GridCell::trawlSprite, &GridCell::tackleSprite, &GridCell::engineSprite, &GridCell::lightSprite>();
}

} // namespace murkwell
