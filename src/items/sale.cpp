/*
 * Turns items that the player parts with into money and into entries in the save. SellItems values
 * each item, takes it off the boat if asked, and hands it to BookSoldItem; the message and the
 * payment follow once for the whole batch. BookPayment stands apart from that path: it records
 * what a shop paid and splits the sum between the player and a debt, but adds no funds itself.
 */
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

// Looks through the hold first and then the current trawl net, and stops at the first grid that
// lists the item. An item in neither is left as it is.
void RemoveFromBoat(const Shared<SpatialItemInstance>& item) {
    const SaveData& save = Record();
    for (const GridKey key : {GridKey::INVENTORY, save.GetCurrentTrawlNetGridKey()}) {
        const auto grid = save.GetGridByKey(key);
        if (grid && std::ranges::count(grid->spatialItems, item) > 0) return grid->RemoveObjectFromGridData(item, true);
    }
}

void TellOfSale(const std::vector<Shared<SpatialItemInstance>>& items, const Decimal& total) {
    // A single item is named in the message; several are told by their number and the sum.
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

Proceeds BookPayment(const MarketDestination& shop, const Decimal& value, bool isRefund) {
    // A refund is written with its sign turned, so 30 given back stands in the record as -30.
    Record().RecordShopTransaction(shop.id, Clock().Day, isRefund ? -value : value);
    const Decimal repaid = RepayFromSale(shop, value);
    // The two parts add up to the value: of 100 with 30 repaid, 70 are gained.
    return {value - repaid, repaid};
}

void BookSoldItem(const Shared<SpatialItemInstance>& item, const Decimal& paidByShop) {
    const auto itemData = item->GetItemData<SpatialItemData>();
    AddToSaleTotals(*itemData, paidByShop);
    Items().SetItemSeen(item);
    // The mark tells of hull damage below the item, which no longer holds once it has left its
    // grid.
    item->SetIsOnDamagedCell(false);
    Record().RecordItemTransaction(item->id, true);
    Events().TriggerItemSold(itemData);
}

void ItemManager::SellItems(std::vector<Shared<SpatialItemInstance>> items, float valueMultiplier,
                            bool tryRemoveFromGrids) {
    // Without this an empty batch would still announce a sale of nothing.
    if (items.empty()) return;
    Decimal total;
    for (const auto& item : items) {
        // The value is taken while the item is unchanged, before removal and booking.
        total += GetItemValue(*item, BuySellMode::SELL, valueMultiplier);
        if (tryRemoveFromGrids) RemoveFromBoat(item);
        // No price is passed on, so the totals for fish and trinkets grow by 0 here.
        BookSoldItem(item);
    }
    TellOfSale(items, total);
    Events().TriggerItemInventoryChanged(nullptr);
    Game().AddFunds(total);
}

} // namespace murkwell
