// What damage and wear cost, and how they are mended.
#include "core/custom_debug.h"
#include "core/game_config_data.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "hold/grid_manager.h"
#include "items/item_manager.h"
#include "saves/save_data.h"
#include "ui/ui_controller.h"

namespace murkwell {
namespace {

// The result is a list of its own, so a caller can take the damage out of the hold while walking
// through it. Walking the hold's own list would break on the first removal.
std::vector<Shared<SpatialItemInstance>> HullDamage() {
    std::vector<Shared<SpatialItemInstance>> damage;
    for (const auto& item : Hold().spatialUnderlayItems) {
        const auto data = item->GetItemData();
        if (data && data->itemType == ItemType::DAMAGE) damage.push_back(item);
    }
    return damage;
}

void TellOfHullRepair() {
    GameEvents& events = Events();
    // The selected cell is announced again because what lies in it may have changed without the
    // selection moving.
    events.TriggerFocusedGridCellChanged(Grids().lastSelectedCell);
    events.TriggerOnPlayerDamageChanged();
    events.TriggerItemInventoryChanged(nullptr);
}

// Wear has a price for pots and nets alone; other equipment is mended for nothing.
Decimal RepairCostPerDay(const ItemData& data) {
    const GameConfigData& config = Config();
    if (data.itemSubtype == ItemSubtype::POT) return config.potRepairCostPerDay;
    return data.itemSubtype == ItemSubtype::NET ? config.netRepairCostPerDay : Decimal();
}

} // namespace

std::vector<Shared<SpatialItemInstance>> ItemManager::GetDamagedDeployables() const {
    auto items = Hold().GetAllItemsOfType(ItemType::EQUIPMENT);
    // Equipment of whatever subtype stays in the list as long as some durability is missing.
    std::erase_if(items, [](const auto& item) { return item->GetMissingDurabilityAmount() <= 0; });
    return items;
}

// A piece of damage costs one flat price. Wear costs its daily price times the missing durability,
// so 3 missing at 20 a day come to 60. The item's data is read without a test and must be there.
Decimal ItemManager::GetRepairCost(const SpatialItemInstance& item) const {
    const auto data = item.GetItemData();
    if (data->itemType == ItemType::DAMAGE) return Config().hullRepairCostPerSquare;
    return RepairCostPerDay(*data) * Decimal(item.GetMissingDurabilityAmount());
}

Decimal ItemManager::GetRepairAllCost() const {
    Decimal cost;
    for (const auto& damage : HullDamage()) cost += GetRepairCost(*damage);
    for (const auto& item : GetDamagedDeployables()) cost += GetRepairCost(*item);
    return cost;
}

void ItemManager::RepairHullDamage(bool free) {
    CustomDebug::EditorLog("[ItemManager] RepairHullDamage(" + Written(free) + ")");
    if (!free) {
        const Decimal cost = GetRepairAllCost();
        // Too little money ends the call before anything is charged or mended; funds equal to the
        // cost are enough.
        if (Record().Funds() < cost) return;
        Game().AddFunds(-cost);
    }
    for (const auto& damage : HullDamage()) Hold().RemoveObjectFromGridData(damage, true);
    // Told once after the last removal, and also when there was no damage to remove.
    TellOfHullRepair();
}

// Takes no money, so a caller that wants payment has to charge for it. The event follows once,
// after the last item, even when nothing was worn.
void ItemManager::RepairAllItemDurability() {
    CustomDebug::EditorLog("[ItemManager] RepairAllItemDurability()");
    for (const auto& item : GetDamagedDeployables()) item->RepairToFullDurability();
    Events().TriggerItemsRepaired();
}

// A kit mends two cells, those below equipment first.
void ItemManager::UseRepairKit() {
    const GameManager& game = Game();
    bool didRepairEquipment = false;
    for (int pass = 0; pass < 2; ++pass) {
        bool isBelowEquipment = false;
        // The grid is asked anew in each pass, so the second answer already leaves out what the
        // first pass removed.
        const auto damage = game.GridManager->GetDamageToRepairWithEquipmentPriority(
            {ItemSubtype::ENGINE, ItemSubtype::ROD, ItemSubtype::LIGHT}, isBelowEquipment);
        if (!damage) continue;
        // One mended cell below equipment, in either pass, is enough to hold back the general
        // notice after the loop.
        didRepairEquipment |= isBelowEquipment;
        Hold().RemoveObjectFromGridData(damage, true);
        TellOfHullRepair();
    }
    if (!didRepairEquipment) {
        game.UI->ShowNotification(NotificationType::ANY_REPAIR_KIT_USED, "notification.hull-repaired");
    }
}

} // namespace murkwell
