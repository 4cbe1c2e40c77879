#pragma once

#include <string>
#include <vector>

#include "docks/destination.h"
#include "items/grid_key.h"
#include "items/item_enums.h"

namespace murkwell {

class SpatialItemData;

// A shelf of a shop, with a grid of its own.
struct MarketTabConfig {
    GridKey gridKey = GridKey::NONE;
    Asset<Sprite> tabSprite;
    LocalisedString titleKey;
    bool isUnlockedBasedOnDialogue = false;
    std::vector<std::string> unlockDialogueNodes; // all of them

    bool IsUnlocked() const; // its nodes were visited

    static void Describe(TypeBuilder<MarketTabConfig>& type);
};

// A shop that buys and sells.
class MarketDestination : public BaseDestination {
public:
    ItemType itemTypesBought = ItemType::NONE;
    ItemSubtype itemSubtypesBought = ItemSubtype::NONE;
    ItemType bulkItemTypesBought = ItemType::NONE;
    ItemSubtype bulkItemSubtypesBought = ItemSubtype::NONE;
    std::vector<Asset<SpatialItemData>> specificItemsBought; // only these, if there are any
    float sellValueModifier = 0;
    bool allowSellIfGridFull = false;
    bool allowStorageAccess = false;
    bool allowRepairs = false;
    bool allowBulkSell = false;
    bool keepsShareForDebt = false;
    std::string bulkSellPromptString;
    std::string bulkSellNotificationString;
    std::vector<MarketTabConfig> marketTabs;

    bool Buys(const SpatialItemData& item) const;
    // The shelf that such items go to, or none.
    GridKey GetGridKeyForItemType(ItemType itemType, ItemSubtype itemSubtype) const;

    static void Describe(TypeBuilder<MarketDestination>& type);
};

class ShipyardDestination final : public MarketDestination {
public:
    static void Describe(TypeBuilder<ShipyardDestination>& type);
};

} // namespace murkwell
