/*
 * Describes the grid view to the reflection system, with its templates, containers, anchors and
 * colours, and holds the entry points by which others link a grid, select cells, move objects and
 * show hints. Cell lookups answer with a reference that can be empty, so whoever selects or places
 * by them has to deal with finding no cell.
 */
#include "screens/grid_ui.h"

#include "engine/reflection/type_builder.h"
#include "screens/grid_cell.h"
#include "screens/grid_object.h"

namespace murkwell {

void GridUI::SetLinkedGrid(Shared<SerializableGrid> /*grid*/) {}
void GridUI::DisableInput() {}
void GridUI::EnableInput() {}
// An empty reference stands for no cell, and the caller has to test for it before using the cell.
Ref<GridCell> GridUI::GetCellAtPos(int /*x*/, int /*y*/) const { return {}; }
void GridUI::ClearAllCellEffects() {}
void GridUI::SelectFirstPlaceableCell() {}
void GridUI::SelectMostSuitableCellForObjectPlacement(Shared<SpatialItemInstance> /*item*/) {}
void GridUI::SelectFirstCellForItemType(const SpatialItemData& /*itemData*/, bool /*preferEmpty*/,
                                        const IntVector2& /*offset*/) {}
Ref<GridCell> GridUI::GetFirstCellForItemType(const SpatialItemData& /*itemData*/, bool /*preferEmpty*/) const {
    return {};
}
void GridUI::SelectFirstCellContainingItemType(ItemType /*itemType*/) {}
// The item data comes by pointer, unlike in the lookups by item type, so null can be passed here.
Ref<GridCell> GridUI::GetFirstEmptyCell(const SpatialItemData* /*itemData*/) { return {}; }
void GridUI::PickUpObject(Ref<GridObject> /*objectPickedUp*/) {}
void GridUI::TryPlaceObject(Ref<GridObject> /*objectToPlace*/) {}
void GridUI::OnObjectPlaced(Ref<GridObject> /*objectPlaced*/, bool /*result*/) {}
void GridUI::ShowGridHints(std::vector<Shared<SpatialItemInstance>> /*newHintItems*/,
                           PresetGridMode /*newPresetGridMode*/) {}
void GridUI::ClearGridHints() {}

void GridUI::Describe(TypeBuilder<GridUI>& type) {
    type.Base<Component>();
    // Member pointers tie this list to the class: a field added there is not described until it is
    // named here too, and one that is removed breaks the build.
    type.Fields<&GridUI::gridObjectTemplate, &GridUI::gridCellTemplate, &GridUI::defaultGridObjectState,
                &GridUI::gridKey, &GridUI::underlayContainer, &GridUI::cellContainer, &GridUI::hintObjectContainer,
                &GridUI::objectContainer, &GridUI::screenSide, &GridUI::leftAnchorYOffset, &GridUI::rightAnchorYOffset,
                &GridUI::rightAdjustedAnchorYOffset, &GridUI::alignTooltipWithRect, &GridUI::overrideGridCellColor,
                &GridUI::gridCellColorType>();
}

} // namespace murkwell
