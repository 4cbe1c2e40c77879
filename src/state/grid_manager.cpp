/*
 * Makes the grid manager reachable through the running game and picks the damage that a repair
 * takes away first. The choice works on the inventory of the current save data, where damage has a
 * list of its own, spatialUnderlayItems, and is matched by grid position to the item that covers
 * it. The search itself removes nothing; it hands the damage back to its caller. Describe tells
 * reflection the component's base and fields.
 */
#include "state/grid_manager.h"

#include "core/enum_helper.h"
#include "core/game_manager.h"
#include "docks/upgrade_data.h"
#include "engine/reflection/type_builder.h"
#include "screens/cursor_proxy.h"
#include "screens/grid_cell.h"
#include "screens/grid_object.h"
#include "screens/grid_ui.h"
#include "settings/vibration_data.h"
#include "state/save_data.h"

namespace murkwell {

// GameManager::Instance has to exist by now, as it is used without a check. Should a second
// GridManager be created, its pointer replaces the first.
void GridManager::OnCreated() { GameManager::Instance->GridManager = this; }

// The kinds are the outer loop and the damage the inner one, so the order of targetSubtypes
// outranks the order of the damage. With the kinds {A, B}, and damage d1 under a B item listed
// before d2 under an A item, the first round passes d1 over and returns d2.
Shared<SpatialItemInstance> GridManager::GetDamageToRepairWithEquipmentPriority(
    const std::vector<ItemSubtype>& targetSubtypes, bool& didFindEquipmentToRepair) const {
    SerializableGrid& inventory = GameManager::Instance->SaveData()->Inventory();
    // Set before the search, so that the return from inside the loops already leaves the right
    // answer. It is taken back only once each kind has been tried in vain.
    didFindEquipmentToRepair = true;
    for (const ItemSubtype subtype : targetSubtypes) {
        for (const auto& damage : inventory.spatialUnderlayItems) {
            // Damage does not know what covers it, so the item is looked up at the damage's own
            // position. There may be none, and then the damage can still be chosen by the fallback
            // below.
            const auto item = inventory.GetItemAtPosition(damage->GetPosition());
            const auto data = item ? item->GetItemData<SpatialItemData>() : nullptr;
            if (data && EnumHelper::Contains(data->itemSubtype, subtype)) return damage;
        }
    }
    didFindEquipmentToRepair = false;
    // Also reached at once when targetSubtypes is empty. The list must be tested before front(),
    // which needs at least one element; the caller gets null when there is no damage, with the
    // flag false as for any fallback.
    return inventory.spatialUnderlayItems.empty() ? nullptr : inventory.spatialUnderlayItems.front();
}

bool GridManager::IsCurrentlyHoldingObject() const { return {}; }
Ref<GridObject> GridManager::GetCurrentlyFocusedObject() const { return {}; }
Vector2 GridManager::GridScaleFactor() const { return {}; }
void GridManager::AddActiveGrid(Ref<GridUI> /*grid*/) {}
void GridManager::RemoveActiveGrid(Ref<GridUI> /*grid*/) {}
bool GridManager::HasAnyActiveGridsOnLeftSideOfScreen() const { return {}; }
void GridManager::ReportGridShowing(Ref<GridUI> /*grid*/, bool /*showing*/) {}
bool GridManager::GetIsGridShowing(const Ref<GridUI>& /*grid*/) const { return {}; }
bool GridManager::IsShowingGrid() const { return {}; }
void GridManager::SetLastActiveGrid(Ref<GridUI> /*grid*/) {}
void GridManager::OnSelectUpdate(Ref<GridCell> /*newSelectedCell*/) {}
void GridManager::RefreshCurrentlySelectedCell() {}
void GridManager::TrySelectPreviousCell() {}
void GridManager::TrySelectCellUnderCursor() {}
void GridManager::BlockTouchInputUntilNextTouch() {}
void GridManager::UnblockTouchInput() {}
Ref<GridCell> GridManager::DoHitTestFromPos(const Vector2& /*screenPosition*/) { return {}; }
Ref<GridCell> GridManager::DoHitTestFromCursorProxy(Ref<GridObject>& /*objectHit*/) { return {}; }
void GridManager::PrepareObjectForPickUp(Ref<GridObject> /*gridObject*/) {}
void GridManager::ObjectPickedUp(Ref<GridObject> /*gridObject*/) {}
void GridManager::NotifyOfPlacementAttempt(Ref<GridObject> /*gridObject*/, bool /*placementSuccess*/) {}
void GridManager::DiscardCurrentObject() {}
void GridManager::RemoveItem(Ref<GridObject> /*gridObject*/) {}
void GridManager::OnItemRemoved(Ref<GridObject> /*gridObject*/) {}
Ref<GridObject> GridManager::AddItemOfTypeToCursor(Shared<SpatialItemInstance> /*instance*/,
                                                   GridObjectState /*state*/) {
    return {};
}
bool GridManager::QuickTransferItemToGrid(Ref<GridObject> /*gridObject*/, GridKey /*destination*/,
                                          bool /*disregardSpace*/) {
    return {};
}
Shared<BaseGridModeActionHandler> GridManager::AddGridActionHandler(GridMode /*mode*/) { return {}; }
void GridManager::RemoveGridActionHander(GridMode /*mode*/) {}
void GridManager::ClearActionHandlers() {}
void GridManager::SetRepairMode(bool /*isActive*/, bool /*selectPreviousCell*/) {}
bool GridManager::CheckForDamage(SpatialItemInstance& /*instance*/) { return {}; }
void GridManager::AddDamageToInventory(ItemType /*targetType*/, ItemSubtype /*targetSubtype*/) {}
bool GridManager::AddDamageToInventory(int /*numDamage*/, int /*xParam*/, int /*yParam*/) { return {}; }
bool GridManager::GetGridCoordWithDamageAndType(ItemType /*targetType*/, ItemSubtype /*targetSubtype*/,
                                                IntVector3& /*position*/) const {
    return {};
}
void GridManager::PrepareItemNameForNotification(NotificationType /*notificationType*/, const std::string& /*key*/,
                                                 const LocalisedString& /*itemNameKey*/,
                                                 MurkwellColorTypeEnum /*colour*/) {}
bool GridManager::InfectItem(Shared<FishItemInstance> /*fish*/, SerializableGrid& /*grid*/,
                             bool /*canBecomeAberrations*/) {
    return {};
}
void GridManager::InfectItemAtInventoryPosition(int /*x*/, int /*y*/) {}
void GridManager::InfectRandomItemInInventory() {}
void GridManager::TryAddDarkSplashToInventory() {}
void GridManager::PostCreateDarkSplash(Ref<GridObject> /*gridObject*/) {}

void GridManager::Describe(TypeBuilder<GridManager>& type) {
    type.Base<Component>();
    // These are pointers to members, so a renamed field has to be renamed here too or the build
    // stops. State of the moment, such as lastSelectedCell and currentlyHeldObject, is not in the
    // list, and neither is maxMigrateAttempts.
    type.Fields<&GridManager::gridObjectPrefab, &GridManager::heldItemContainer, &GridManager::graphicRaycaster,
                &GridManager::canvasScaler, &GridManager::cursorProxy, &GridManager::cellSize,
                &GridManager::gridCellLayer, &GridManager::shipwrightDestinationKey, &GridManager::darkSplashItemData,
                &GridManager::darkSplashVibrationData, &GridManager::darkSplashSpawnVFX,
                &GridManager::darkSplashSpawnVFXContainer>();
}

} // namespace murkwell
