// What hits do to the hold and to the items there.
#include "boat/player.h"
#include "core/custom_debug.h"
#include "core/enum_helper.h"
#include "core/game_config_data.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/math/random.h"
#include "hold/grid_manager.h"
#include "items/item_manager.h"
#include "texts/language_manager.h"
#include "ui/ui_controller.h"

namespace murkwell {
namespace {

// Lies outside the grid, whose coordinates start at 0, so it can't be mistaken for a real column
// or row.
constexpr int anywhere = -1;

void TellOfItem(NotificationType type, const std::string& key, const SpatialItemData& itemData,
                MurkwellColorTypeEnum role) {
    Screens().ShowNotificationWithItemName(type, key, itemData.itemNameKey, ColourOf(role));
}

// By chance, or else the first one that can still be damaged.
GridCellData* FindCellToDamage() {
    // Random draws alone could miss the last free cell. With 60 cells, one of them free and even
    // draws, 100 tries fail about 19 times in 100. The scan below then settles it, so null means
    // that no cell can be damaged.
    constexpr int tries = 100;
    const GridConfiguration& layout = *Hold().GridConfiguration();
    for (int attempt = 0; attempt < tries; ++attempt) {
        const int x = Random::Range(0, layout.columns);
        const int y = Random::Range(0, layout.rows);
        GridCellData* cell = Hold().GetCell(x, y);
        if (cell && cell->CanDamageThisCell()) return cell;
    }
    for (int x = 0; x < layout.columns; ++x) {
        for (int y = 0; y < layout.rows; ++y) {
            GridCellData* cell = Hold().GetCell(x, y);
            if (cell->CanDamageThisCell()) return cell;
        }
    }
    return nullptr;
}

// A named place is all or nothing: if that cell is missing or can't be damaged, the result is null
// and no other cell is tried. One coordinate equal to anywhere is enough to make the whole place
// random.
GridCellData* FindCellToDamage(int x, int y) {
    if (x == anywhere || y == anywhere) return FindCellToDamage();
    GridCellData* cell = Hold().GetCell(x, y);
    return cell && cell->CanDamageThisCell() ? cell : nullptr;
}

// The event goes out while the item still lies in the grid, and the removal follows. The item data
// is fetched first because the message needs it after the item has gone.
void DestroyItem(const Shared<SpatialItemInstance>& item) {
    const auto itemData = item->GetItemData<SpatialItemData>();
    Events().TriggerItemDestroyed(itemData, false);
    Hold().RemoveObjectFromGridData(item, true);
    TellOfItem(NotificationType::ITEM_REMOVED, "notification.damage-sustained-item-lost", *itemData,
               MurkwellColorTypeEnum::NEGATIVE);
}

// Each hit takes a fixed share of the maximum, not of what is left. With a maximum of 8 and a
// share of 0.25 a hit costs 2, so an item at 5 goes to 3 and then to 1.
void WearItemDown(SpatialItemInstance& item) {
    const auto itemData = item.GetItemData<SpatialItemData>();
    const float share = Config().deployableDamagePerHitProportional;
    const float before = item.durability;
    item.ChangeDurability(-item.GetMaxDurability() * share);
    // Holds only for the hit that uses the net up. Going from 2 to 0 raises the event; a further
    // hit starts from 0 and doesn't raise it again.
    if (itemData->itemSubtype == ItemSubtype::NET && before > 0 && item.durability <= 0) {
        Events().TriggerItemInventoryChanged(itemData);
    }
    TellOfItem(NotificationType::DURABILITY_LOST, "notification.damage-sustained-durability-lost", *itemData,
               MurkwellColorTypeEnum::NEGATIVE);
}

// False when there is nothing to hit.
bool HitItem(const Shared<SpatialItemInstance>& item) {
    // The data is kept in a handle of its own, so the mode can still be read after DestroyItem has
    // taken the item out of the grid.
    const auto itemData = item ? item->GetItemData<SpatialItemData>() : nullptr;
    if (!itemData) return false;
    if (itemData->damageMode == DamageMode::DESTROY) DestroyItem(item);
    if (itemData->damageMode == DamageMode::DURABILITY) WearItemDown(*item);
    // An OPERATION item counts as hit although nothing is done to it here. That holds back the
    // general damage message in AddDamageToInventory; the message for such items is in
    // OnPlayerDamageChanged.
    return itemData->damageMode != DamageMode::NONE;
}

// Goes by the flag stored on the item, not by a new look at the grid. For OPERATION items
// CheckForDamage brings that flag up to date.
std::vector<Shared<SpatialItemInstance>> ItemsOnBoard(ItemType type, ItemSubtype subtype, bool onDamagedCells) {
    auto items = Hold().GetAllItemsOfType(type, subtype);
    std::erase_if(items, [&](const auto& item) { return item->GetIsOnDamagedCell() != onDamagedCells; });
    return items;
}

} // namespace

// Makes up to numDamage hits, each with its own damage item and its own search for a cell. With 3
// hits of which 2 find a cell, two damages are laid, the events go out once and the result is
// true. If no hit finds a cell, or numDamage is 0, the result is false and no event is raised.
bool GridManager::AddDamageToInventory(int numDamage, int xParam, int yParam) {
    CustomDebug::EditorLog("[GridManager] AddDamageToInventory(" + std::to_string(numDamage) + ", " +
                           std::to_string(xParam) + ", " + std::to_string(yParam) + ")");
    GameManager& game = Game();
    if (game.Player->IsImmuneModeEnabled || !game.Player->IsAlive) return false; // a lost boat has no hold any more
    bool didAddDamage = false;
    bool didHitItem = false;
    for (int hit = 0; hit < numDamage; ++hit) {
        const auto damage = game.ItemManager->CreateItem<SpatialItemInstance>("dmg");
        if (!damage) return false;
        const GridCellData* cell = FindCellToDamage(xParam, yParam);
        if (!cell) continue;
        const IntVector3 position{cell->x, cell->y, 0};
        // The item is hit before the damage is laid on its cell. The |= runs HitItem for each hit,
        // where a short-circuiting || would stop after the first success.
        didHitItem |= HitItem(cell->spatialItemInstance);
        Hold().AddObjectToGridData(damage, position, true);
        didAddDamage = true;
    }
    if (!didAddDamage) return false;
    if (!didHitItem) game.UI->ShowNotification(NotificationType::DAMAGE_TAKEN, "notification.damage-sustained");
    Events().TriggerOnPlayerDamageChanged();
    Events().TriggerPlayerDamaged();
    return true;
}

// Tries one item of the wanted kind that isn't yet on damage, and aims at its root coordinates. If
// there is no such item, or that cell can't take damage, the hit lands at a random place instead.
void GridManager::AddDamageToInventory(ItemType targetType, ItemSubtype targetSubtype) {
    if (Game().Player->IsImmuneModeEnabled) return;
    const auto targets = ItemsOnBoard(targetType, targetSubtype, false);
    if (!targets.empty()) {
        const auto& target = Random::Pick(targets);
        if (AddDamageToInventory(1, target->x, target->y)) return;
    }
    AddDamageToInventory(1, anywhere, anywhere);
}

// Compares with the stored flag before writing it. An OPERATION item with the flag at false that
// now lies on damage gives true, and the next call gives false. For other modes the flag isn't
// written here, so the same difference can be reported again; the caller sorts those out.
bool GridManager::CheckForDamage(SpatialItemInstance& instance) {
    const bool isOnDamage = Hold().IsOnDamage(instance);
    const bool hasChanged = isOnDamage != instance.GetIsOnDamagedCell();
    const auto itemData = instance.GetItemData<SpatialItemData>();
    if (itemData->damageMode == DamageMode::OPERATION) instance.SetIsOnDamagedCell(isOnDamage);
    return hasChanged;
}

// Only the first item that broke down or works again is told of.
void GridManager::OnPlayerDamageChanged() {
    Asset<SpatialItemData> announced;
    // Loops over a copy, so the loop and its item handles stay valid even if something called from
    // here changes the hold's list.
    for (const auto& item : std::vector(Hold().spatialItems)) {
        const auto itemData = item->GetItemData<SpatialItemData>();
        // CheckForDamage has to run before the test of announced. Otherwise the items after the
        // first announced one would keep an old flag.
        if (!itemData || !CheckForDamage(*item)) continue;
        if (announced || itemData->damageMode != DamageMode::OPERATION) continue;
        announced = itemData;
        if (item->GetIsOnDamagedCell()) {
            TellOfItem(NotificationType::EQUIPMENT_DAMAGED, "notification.damage-sustained-eq-damaged", *itemData,
                       MurkwellColorTypeEnum::NEGATIVE);
        } else {
            TellOfItem(NotificationType::EQUIPMENT_REPAIRED, "notification.eq-repaired", *itemData,
                       MurkwellColorTypeEnum::POSITIVE);
        }
    }
    if (announced) Events().TriggerEquipmentDamageChanged(announced);
}

// The order of targetSubtypes is the priority, because it is the outer loop. With NET before FISH,
// damage below a net is chosen even if damage below a fish comes earlier in the underlay list.
Shared<SpatialItemInstance> GridManager::GetDamageToRepairWithEquipmentPriority(
    const std::vector<ItemSubtype>& targetSubtypes, bool& didFindEquipmentToRepair) const {
    SerializableGrid& inventory = Hold();
    didFindEquipmentToRepair = true;
    for (const ItemSubtype subtype : targetSubtypes) {
        for (const auto& damage : inventory.spatialUnderlayItems) {
            const auto item = inventory.GetItemAtPosition(damage->GetPosition());
            const auto data = item ? item->GetItemData<SpatialItemData>() : nullptr;
            if (data && EnumHelper::Contains(data->itemSubtype, subtype)) return damage;
        }
    }
    // No wanted item lies on damage, so the first damage of all is handed out with the flag at
    // false. Null comes back only when there is no damage left.
    didFindEquipmentToRepair = false;
    return inventory.spatialUnderlayItems.empty() ? nullptr : inventory.spatialUnderlayItems.front();
}

// When nothing matches, position is set to zero, which is also a real cell, so callers must go by
// the result and not by position.
bool GridManager::GetGridCoordWithDamageAndType(ItemType targetType, ItemSubtype targetSubtype,
                                                IntVector3& position) const {
    const auto items = ItemsOnBoard(targetType, targetSubtype, true);
    position = items.empty() ? IntVector3(0) : Random::Pick(items)->GetPosition();
    return !items.empty();
}

// Any number of arguments other than two means a random place. Immunity holds here too, as the hit
// takes the usual way.
void GridManager::DebugDamage(const ConsoleArguments& arguments) {
    const bool hasPlace = arguments.size() == 2;
    AddDamageToInventory(1, hasPlace ? arguments[0].Int() : anywhere, hasPlace ? arguments[1].Int() : anywhere);
}

} // namespace murkwell
