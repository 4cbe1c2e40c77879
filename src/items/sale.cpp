#include "items/sale.h"

#include <algorithm>

#include "core/game_events.h"
#include "core/game_manager.h"
#include "docks/market_destination.h"
#include "items/debt.h"
#include "items/item_manager.h"
#include "saves/save_data.h"
#include "sea/time_controller.h"
#include "texts/number_text.h"
#include "ui/ui_controller.h"

namespace murkwell {
namespace {

void AddToSaleTotals(const SpatialItemData& itemData, const Decimal& value) {
    if (itemData.itemSubtype == ItemSubtype::FISH) Record().SetFishSaleTotal(Record().FishSaleTotal() + value);
    if (itemData.itemSubtype == ItemSubtype::TRINKET) Record().SetTrinketSaleTotal(Record().TrinketSaleTotal() + value);
}

void RemoveFromBoat(const Shared<SpatialItemInstance>& item) {
    const SaveData& save = Record();
    for (const GridKey key : {GridKey::INVENTORY, save.GetCurrentTrawlNetGridKey()}) {
        const auto grid = save.GetGridByKey(key);
        if (grid && std::ranges::count(grid->spatialItems, item) > 0) return grid->RemoveObjectFromGridData(item, true);
    }
}

void TellOfSale(const std::vector<Shared<SpatialItemInstance>>& items, const Decimal& total) {
    if (items.size() == 1) {
        const auto data = items.front()->GetItemData();
        return Screens().PrepareItemNameForSellNotification(NotificationType::MONEY_GAINED, data->itemNameKey, total, 0,
                                                            false);
    }
    Screens().ShowNotification(
        NotificationType::MONEY_GAINED, "notification.sell-fish-bulk",
        {static_cast<int>(items.size()), MoneyText(total, MurkwellColorTypeEnum::POSITIVE, "+")});
}

} // namespace

Proceeds BookSale(const std::vector<SoldItem>& sold, const Ref<MarketDestination>& shop, bool isRefund) {
    Proceeds proceeds;
    for (const auto& [item, value] : sold) {
        proceeds.total += value;
        Items().SetItemSeen(item);
        item->SetIsOnDamagedCell(false);
        Record().RecordItemTransaction(item->id, true);
        if (!isRefund) AddToSaleTotals(*item->GetItemData<SpatialItemData>(), value);
    }
    if (shop) Record().RecordShopTransaction(shop->id, Clock().Day, isRefund ? -proceeds.total : proceeds.total);
    if (shop && !isRefund) proceeds.repaid = RepayFromSale(*shop, proceeds.total);
    Game().AddFunds(proceeds.Gained());
    for (const auto& one : sold) Events().TriggerItemSold(one.item->GetItemData<SpatialItemData>());
    return proceeds;
}

void ItemManager::SellItems(std::vector<Shared<SpatialItemInstance>> items, float valueMultiplier,
                            bool tryRemoveFromGrids) {
    if (items.empty()) return;
    std::vector<SoldItem> sold;
    for (const auto& item : items) {
        sold.push_back({item, GetItemValue(*item, BuySellMode::SELL, valueMultiplier)});
        if (tryRemoveFromGrids) RemoveFromBoat(item);
    }
    TellOfSale(items, BookSale(sold).total);
    Events().TriggerItemInventoryChanged(nullptr);
}

} // namespace murkwell
