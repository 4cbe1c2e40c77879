/*
 * Lists the fields of a grid's layout and of its cell groups for the engine's reflection, which
 * reaches them through these tables.
 */
#include "items/grid_configuration.h"

#include "engine/reflection/type_builder.h"
#include "items/item_data.h"

namespace murkwell {

void CellGroupConfiguration::Describe(TypeBuilder<CellGroupConfiguration>& type) {
    type.Fields<&CellGroupConfiguration::cells, &CellGroupConfiguration::itemType, &CellGroupConfiguration::itemSubtype,
                &CellGroupConfiguration::isHidden, &CellGroupConfiguration::damageImmune>();
}

void GridConfiguration::Describe(TypeBuilder<GridConfiguration>& type) {
    type.Base<DataAsset>();
    // The number of cells is left out because GetSize derives it: 4 columns and 3 rows give 12.
    type.Fields<&GridConfiguration::cellGroupConfigs, &GridConfiguration::mainItemType,
                &GridConfiguration::mainItemSubtype, &GridConfiguration::mainItemData,
                &GridConfiguration::itemsInThisBelongToPlayer, &GridConfiguration::canAddItemsInQuestMode,
                &GridConfiguration::hasUnderlay, &GridConfiguration::columns, &GridConfiguration::rows>();
}

} // namespace murkwell
