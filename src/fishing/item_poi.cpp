/*
 * Registers a floating item with the POI manager on its first frame and works on its stock through
 * Harvestable().
 */
#include "fishing/item_poi.h"

#include "core/game_manager.h"
#include "engine/reflection/type_builder.h"
#include "fishing/poi_manager.h"

namespace murkwell {

void ItemPOI::OnFirstFrame() { GameManager::Instance->POIManager->AddPOI(POIType::Item, this); }

void ItemPOI::OnHarvested(bool deductFromStock) {
    if (deductFromStock) Harvestable()->AddStock(-1, false);
}

// An item without harvestable data or with a stock of 0 is no target, whatever the flag says.
bool ItemPOI::CanBeGhostWindTarget() const {
    return canBeGhostWindTarget && Harvestable() && Harvestable()->GetStockCount(false) >= 1;
}

void ItemPOI::Describe(TypeBuilder<ItemPOI>& type) {
    type.Base<POI>();
    type.Fields<&ItemPOI::itemPOIData>();
}

} // namespace murkwell
