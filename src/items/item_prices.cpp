// What items are worth, and how they are sold.
#include <algorithm>

#include "boat/player_stats.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "items/item_manager.h"
#include "items/sale.h"
#include "saves/save_data.h"
#include "texts/number_text.h"
#include "ui/ui_controller.h"

namespace murkwell {
namespace {

void RemoveFromBoat(const Shared<SpatialItemInstance>& item) {
    const SaveData& save = Record();
    for (const GridKey key : {GridKey::INVENTORY, save.GetCurrentTrawlNetGridKey()}) {
        const auto grid = save.GetGridByKey(key);
        if (grid && std::ranges::count(grid->spatialItems, item) > 0) return grid->RemoveObjectFromGridData(item, true);
    }
}

void TellOfSale(const std::vector<Shared<SpatialItemInstance>>& items, const Decimal& total) {
    const GameManager& game = Game();
    if (items.size() == 1) {
        const auto data = items.front()->GetItemData();
        return game.UI->PrepareItemNameForSellNotification(NotificationType::MONEY_GAINED, data->itemNameKey, total, 0,
                                                           false);
    }
    game.UI->ShowNotification(NotificationType::MONEY_GAINED, "notification.sell-fish-bulk",
                              {static_cast<int>(items.size()), MoneyText(total, MurkwellColorTypeEnum::POSITIVE, "+")});
}

} // namespace

Decimal ItemManager::GetItemValue(const SpatialItemInstance& item, BuySellMode mode, float sellValueModifier) const {
    const auto data = item.GetItemData<SpatialItemData>();
    if (!data) return 0;
    const bool isSale = mode == BuySellMode::SELL;
    const float bartering = Game().PlayerStats->ResearchedBarteringModifier;
    const Decimal haggling(isSale ? bartering : 2 - bartering);
    const auto* fish = dynamic_cast<const FishItemInstance*>(&item);
    if (fish && data->itemSubtype == ItemSubtype::FISH) {
        return (data->value * Decimal(std::max(sellValueModifier, 1.0f)) * fish->GetSaleModifierForSize() *
                fish->GetSaleModifierForFreshness() * haggling)
            .Rounded(2);
    }
    Decimal value = (isSale && data->hasSellOverride ? data->sellOverrideValue : data->value) * haggling;
    if (isSale) value *= Decimal(sellValueModifier);
    if (const float most = item.GetMaxDurability(); most > 0) {
        value *= Decimal(std::clamp(item.durability / most, 0.1f, 1.0f));
    }
    // Prices have as many digits as a float.
    return Decimal(std::max(value.ToFloat(), 0.0f)).Rounded(2);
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
