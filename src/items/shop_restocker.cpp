/*
 * Decides when shops get new stock, while the filling of a single shop is left to TryRefreshShop.
 * A new day, finished research and a direct request merely set a flag and clear a timer, and
 * OnFrame does the work later. An open market or shipyard window puts the attempt off with the
 * flag still set, so it is repeated until the window is closed.
 */
#include "items/shop_restocker.h"

#include <algorithm>

#include "core/custom_debug.h"
#include "core/game_events.h"
#include "core/managers.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "saves/save_data.h"
#include "ui/ui_controller.h"

namespace murkwell {
namespace {

constexpr float secondsBetweenAttempts = 5;

} // namespace

void ShopRestocker::OnEnabled() {
    GameEvents& events = Events();
    Listen(events.OnDayChanged, &ShopRestocker::OnDayChanged);
    Listen(events.OnResearchCompleted, &ShopRestocker::OnResearchCompleted);
    Listen(events.OnShopRestockRequested, &ShopRestocker::OnShopRestockRequested);
    // A shop whose grid exists but lies empty is filled without waiting for an event. The |= keeps
    // a request that was already pending.
    dueForRefresh |= std::ranges::any_of(shopDataGridConfigs, [](const ShopDataGridConfig& shop) {
        const auto grid = Record().GetGridByKey(shop.gridKey);
        return grid && grid->spatialItems.empty();
    });
}

void ShopRestocker::OnFrame() {
    if (!dueForRefresh) return;
    timeUntilTryRestock -= Time::delta;
    // The timer must fall below zero, so after a request the first frame in which time passes does
    // the refresh.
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

// Clearing the timer also cuts short a wait that is already running. Several requests before the
// next frame end in a single refresh.
void ShopRestocker::RequestRefresh() {
    dueForRefresh = true;
    timeUntilTryRestock = 0;
}

void ShopRestocker::TryRefreshShops() {
    CustomDebug::EditorLog("[ShopRestocker] TryRefreshShops()");
    const UIController& screens = Screens();
    if (screens.IsShowing(UIWindowType::MARKET) || screens.IsShowing(UIWindowType::SHIPYARD)) {
        // Returning with dueForRefresh still set is what lets OnFrame try again, here after 5
        // seconds.
        timeUntilTryRestock = secondsBetweenAttempts;
        return;
    }
    for (const auto& shop : shopDataGridConfigs) TryRefreshShop(shop);
    dueForRefresh = false;
}

void ShopDataGridConfig::Describe(TypeBuilder<ShopDataGridConfig>& type) {
    type.Fields<&ShopDataGridConfig::shopData, &ShopDataGridConfig::gridKey>();
}

void ShopRestocker::Describe(TypeBuilder<ShopRestocker>& type) {
    type.Base<Component>();
    type.Fields<&ShopRestocker::shopDataGridConfigs, &ShopRestocker::itemsToKeepInStock>();
}

} // namespace murkwell
