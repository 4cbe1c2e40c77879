#include "state/grid_manager.h"

#include "core/enum_helper.h"
#include "core/game_manager.h"
#include "engine/reflection/type_builder.h"
#include "screens/grid_cell.h"
#include "state/save_data.h"

namespace murkwell {

void GridManager::OnCreated() { GameManager::Instance->GridManager = this; }

Shared<SpatialItemInstance> GridManager::GetDamageToRepairWithEquipmentPriority(
    const std::vector<ItemSubtype>& targetSubtypes, bool& didFindEquipmentToRepair) const {
    SerializableGrid& inventory = GameManager::Instance->SaveData()->Inventory();
    didFindEquipmentToRepair = true;
    for (const ItemSubtype subtype : targetSubtypes) {
        for (const auto& damage : inventory.spatialUnderlayItems) {
            const auto item = inventory.GetItemAtPosition(damage->GetPosition());
            const auto data = item ? item->GetItemData<SpatialItemData>() : nullptr;
            if (data && EnumHelper::Contains(data->itemSubtype, subtype)) return damage;
        }
    }
    didFindEquipmentToRepair = false;
    return inventory.spatialUnderlayItems.empty() ? nullptr : inventory.spatialUnderlayItems.front();
}

void GridManager::Describe(TypeBuilder<GridManager>& type) {
    type.Base<Component>();
    type.Fields<&GridManager::shipwrightDestinationKey>();
}

} // namespace murkwell
