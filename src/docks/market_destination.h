#pragma once

#include <string>
#include <vector>

#include "docks/base_destination.h"
#include "engine/assets/asset.h"
#include "engine/localisation/localised_string.h"
#include "engine/render/texture.h"
#include "state/grid_key.h"
#include "state/item_enums.h"

namespace murkwell {

class SpatialItemData;

// One shelf of a market.
struct MarketTabConfig {
    GridKey gridKey = GridKey::NONE;
    Asset<Sprite> tabSprite;
    LocalisedString titleKey;
    bool isUnlockedBasedOnDialogue = false;
    std::vector<std::string> unlockDialogueNodes; // all of them

    static void Describe(TypeBuilder<MarketTabConfig>& type);
};

class MarketDestination : public BaseDestination {
public:
    ItemType itemTypesBought = ItemType::NONE;
    ItemSubtype itemSubtypesBought = ItemSubtype::NONE;
    ItemType bulkItemTypesBought = ItemType::NONE;
    ItemSubtype bulkItemSubtypesBought = ItemSubtype::NONE;
    std::vector<Asset<SpatialItemData>> specificItemsBought; // nothing else, when there are any
    float sellValueModifier = 0;
    bool allowSellIfGridFull = false;
    bool allowStorageAccess = false;
    bool allowRepairs = false;
    bool allowBulkSell = false;
    std::string bulkSellPromptString;
    std::string bulkSellNotificationString;
    std::vector<MarketTabConfig> marketTabs;

    GridKey GetGridKeyForItemType(ItemType itemType, ItemSubtype itemSubtype) const; // NONE when no tab takes it

    static void Describe(TypeBuilder<MarketDestination>& type);
};

} // namespace murkwell
