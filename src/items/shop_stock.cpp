// What lies in a shop on a day.
#include <algorithm>

#include "core/custom_debug.h"
#include "core/managers.h"
#include "engine/math/random.h"
#include "items/item_manager.h"
#include "items/shop_data.h"
#include "items/shop_restocker.h"
#include "saves/save_data.h"
#include "story/murkwell_dialogue_runner.h"

namespace murkwell {
namespace {

using Stock = std::vector<Asset<SpatialItemData>>;

void AddAll(Stock& stock, const std::vector<ShopItemData>& offer) {
    // A negative count is raised to 0, since insert would take it as a huge unsigned number. The
    // chance of an item is ignored here.
    for (const auto& item : offer) stock.insert(stock.end(), std::max(item.count, 0), item.itemData);
}

void AddByChance(Stock& stock, const std::vector<ShopItemData>& offer) {
    for (const auto& item : offer) {
        for (int unit = 0; unit < item.count; ++unit) {
            // Every unit is drawn by itself: a count of 3 with a chance of 0.5 can give anything
            // from none to 3.
            if (Random::Value() < item.chance) stock.push_back(item.itemData);
        }
    }
}

// The bulky things are placed first.
int PlaceInQueue(const Asset<SpatialItemData>& item) {
    // Lower numbers are placed earlier, so rods get their pick of the space before engines and
    // nets, and the rest share what is left.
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

bool DialogueLinkedShopData::IsUnlocked() const {
    const MurkwellDialogueRunner& dialogue = Runner();
    return requireMode == RequireMode::ANY ? dialogue.GetHasVisitedAnyNodes(dialogueNodes)
                                           : dialogue.GetHasVisitedAllNodes(dialogueNodes);
}

Stock ShopData::GetNewStock() const {
    const SaveData& save = Record();
    Stock stock;
    AddByChance(stock, alwaysInStock);
    for (const auto& item : save.GetResearchedItemData()) {
        // Researched items whose subtype this shop does not list are passed over, as are empty
        // entries.
        if (!item || std::ranges::count(itemSubtypesFromResearchPool, item->itemSubtype) == 0) continue;
        stock.insert(stock.end(), std::max(countOfEachItemFromResearchPool, 0), item);
    }
    for (const auto& offer : phaseLinkedShopData) {
        // Offers stay once their phase is reached: in phase 3 those for phases 1, 2 and 3 are all
        // in stock.
        if (offer.phase <= save.WorldPhase()) AddAll(stock, offer.itemData);
    }
    for (const auto& offer : dialogueLinkedShopData) {
        if (offer.IsUnlocked()) AddAll(stock, offer.itemData);
    }
    // This must come before the stock is sorted and placed, as both read the item without a test.
    std::erase(stock, nullptr); // content that could not be read
    return stock;
}

// What finds no room is left out.
void ShopRestocker::TryRefreshShop(const ShopDataGridConfig& shop) const {
    CustomDebug::EditorLog("[ShopRestocker] TryRefreshShop(" + NameOf(shop.gridKey) + ")");
    const auto grid = Record().GetGridByKey(shop.gridKey);
    // Without a grid in the save there is nothing to fill, and no stock is drawn.
    if (!grid) return;
    auto stock = shop.shopData->GetNewStock();
    // A copy, because each removal shortens the grid's own list and would upset a loop over it.
    const auto oldStock = grid->spatialItems;
    for (const auto& item : oldStock) {
        // No removal is announced for single items, but the grid still raises OnContentsUpdated.
        if (!IsKept(item->id)) grid->RemoveObjectFromGridData(item, false);
    }
    // Items with the same place in the queue keep the order in which GetNewStock listed them.
    std::ranges::stable_sort(stock, {}, PlaceInQueue);
    for (const auto& item : stock) {
        IntVector3 position{0, 0, 0};
        // One item without room does not end the loop, as a smaller one further on may still fit.
        if (!grid->FindPositionForObject(item.Get(), position, 0, true)) continue;
        const auto instance = Items().CreateItem<SpatialItemInstance>(item.Get());
        grid->AddObjectToGridData(instance, position, false);
    }
}

// Goes by the id, so every piece with a listed id stays, and new stock is laid around it.
bool ShopRestocker::IsKept(const std::string& itemId) const {
    return std::ranges::any_of(itemsToKeepInStock, [&](const auto& item) { return item->id == itemId; });
}

} // namespace murkwell
