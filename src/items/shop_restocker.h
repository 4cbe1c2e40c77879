#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/objects/component.h"
#include "items/grid_key.h"
#include "items/shop_data.h"

namespace murkwell {

struct ShopDataGridConfig {
    Asset<murkwell::ShopData> shopData;
    GridKey gridKey = GridKey::NONE;

    static void Describe(TypeBuilder<ShopDataGridConfig>& type);
};

// Gives all shops new stock: every day, after research, and when dialogue asks for it; but never while the player
// stands at the counter.
class ShopRestocker final : public Component {
public:
    std::vector<ShopDataGridConfig> shopDataGridConfigs;
    std::vector<Asset<SpatialItemData>> itemsToKeepInStock; // they stay where they are

    static void Describe(TypeBuilder<ShopRestocker>& type);

private:
    void OnEnabled() override;
    void OnFrame() override;

    void OnDayChanged(int day);
    void OnResearchCompleted();
    void OnShopRestockRequested();
    void RequestRefresh();
    void TryRefreshShops();
    void TryRefreshShop(const ShopDataGridConfig& shop) const;
    bool IsKept(const std::string& itemId) const;

    bool dueForRefresh = false;
    float timeUntilTryRestock = 0; // seconds
};

} // namespace murkwell
