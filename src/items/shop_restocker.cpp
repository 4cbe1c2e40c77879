#include "items/shop_restocker.h"

#include <algorithm>

#include "core/custom_debug.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "items/item_logic_handler.h"
#include "items/item_manager.h"
#include "saves/save_data.h"
#include "ui/ui_controller.h"

namespace murkwell {
namespace {

constexpr float secondsBetweenAttempts = 5;

// The bulky things are placed first.
int PlaceInQueue(const Asset<SpatialItemData>& item) {
    switch (item->itemSubtype) {
        case ItemSubtype::ROD:
            return 1;
        case ItemSubtype::ENGINE:
            return 2;
        case ItemSubtype::NET:
            return 3;
        default:
            return 4;
    }
}

} // namespace

void ShopRestocker::OnEnabled() {
    GameEvents& events = Events();
    Listen(events.OnDayChanged, &ShopRestocker::OnDayChanged);
    Listen(events.OnResearchCompleted, &ShopRestocker::OnResearchCompleted);
    Listen(events.OnShopRestockRequested, &ShopRestocker::OnShopRestockRequested);
    dueForRefresh |= std::ranges::any_of(shopDataGridConfigs, [](const ShopDataGridConfig& shop) {
        const auto grid = Record().GetGridByKey(shop.gridKey);
        return grid && grid->spatialItems.empty();
    });
}

void ShopRestocker::OnFrame() {
    if (!dueForRefresh) return;
    timeUntilTryRestock -= Time::delta;
    if (timeUntilTryRestock < 0) TryRefreshShops();
}

void ShopRestocker::OnDayChanged(int day) {
    CustomDebug::EditorLog("[ShopRestocker] OnDayChanged(" + std::to_string(day) + ")");
    RequestRefresh();
}

void ShopRestocker::OnResearchCompleted() {
    CustomDebug::EditorLog("[ShopRestocker] OnResearchCompleted()");
    RequestRefresh();
}

void ShopRestocker::OnShopRestockRequested() {
    CustomDebug::EditorLog("[ShopRestocker] OnShopRestockRequested()");
    RequestRefresh();
}

void ShopRestocker::RequestRefresh() {
    dueForRefresh = true;
    timeUntilTryRestock = 0;
}

void ShopRestocker::TryRefreshShops() {
    CustomDebug::EditorLog("[ShopRestocker] TryRefreshShops()");
    const UIController& screens = *Game().UI;
    if (screens.IsShowing(UIWindowType::MARKET) || screens.IsShowing(UIWindowType::SHIPYARD)) {
        timeUntilTryRestock = secondsBetweenAttempts;
        return;
    }
    for (const auto& shop : shopDataGridConfigs) TryRefreshShop(shop);
    dueForRefresh = false;
}

// What finds no room is left out.
void ShopRestocker::TryRefreshShop(const ShopDataGridConfig& shop) const {
    CustomDebug::EditorLog("[ShopRestocker] TryRefreshShop(" + NameOf(shop.gridKey) + ")");
    const auto grid = Record().GetGridByKey(shop.gridKey);
    if (!grid) return;
    auto stock = shop.shopData->GetNewStock();
    if (const auto& rules = Game().ItemLogicHandler) {
        std::erase_if(stock, [&rules](const auto& item) { return !rules->CanBeOnSale(*item); });
    }
    const auto oldStock = grid->spatialItems;
    for (const auto& item : oldStock) {
        if (!IsKept(item->id)) grid->RemoveObjectFromGridData(item, false);
    }
    std::ranges::stable_sort(stock, {}, PlaceInQueue);
    for (const auto& item : stock) {
        IntVector3 position{0, 0, 0};
        if (!grid->FindPositionForObject(item.Get(), position, 0, true)) continue;
        const auto instance = Items().CreateItem<SpatialItemInstance>(item.Get());
        grid->AddObjectToGridData(instance, position, false);
    }
}

bool ShopRestocker::IsKept(const std::string& itemId) const {
    return std::ranges::any_of(itemsToKeepInStock, [&](const auto& item) { return item->id == itemId; });
}

void ShopDataGridConfig::Describe(TypeBuilder<ShopDataGridConfig>& type) {
    type.Fields<&ShopDataGridConfig::shopData, &ShopDataGridConfig::gridKey>();
}

void ShopRestocker::Describe(TypeBuilder<ShopRestocker>& type) {
    type.Base<Component>();
    type.Fields<&ShopRestocker::shopDataGridConfigs, &ShopRestocker::itemsToKeepInStock>();
}

} // namespace murkwell
