/*
 * Answers what a shop buys, which shelf suits an item and whether a shelf's talks were had. The
 * answers come from the fields described to the type builder, together with the dialogue runner
 * and the grid configurations.
 */
#include "docks/market_destination.h"

#include <algorithm>

#include "core/enum_helper.h"
#include "core/game_config_data.h"
#include "core/managers.h"
#include "engine/reflection/type_builder.h"
#include "items/grid_configuration.h"
#include "items/item_data.h"
#include "story/murkwell_dialogue_runner.h"

namespace murkwell {

// Does not look at isUnlockedBasedOnDialogue; the caller checks that flag first, as
// MarketDestinationUI::OfferShelves does.
bool MarketTabConfig::IsUnlocked() const { return Runner().GetHasVisitedAllNodes(unlockDialogueNodes); }

bool MarketDestination::Buys(const SpatialItemData& item) const {
    const auto& only = specificItemsBought;
    // A list of specific items replaces the tests below, canBeSoldByPlayer included. Items are
    // matched by address, so it must be the same data object and not one with equal values.
    if (!only.empty()) return std::ranges::any_of(only, [&](const auto& one) { return one.Get() == &item; });
    return item.canBeSoldByPlayer && EnumHelper::Contains(itemTypesBought, item.itemType) &&
           EnumHelper::Contains(itemSubtypesBought, item.itemSubtype);
}

// The first matching shelf wins, so the order of marketTabs matters when two grids take the same
// type. Whether the shelf is unlocked plays no part.
GridKey MarketDestination::GetGridKeyForItemType(ItemType itemType, ItemSubtype itemSubtype) const {
    for (const auto& tab : marketTabs) {
        const auto grid = Config().GetGridConfigForKey(tab.gridKey);
        // A key without a configuration is passed over. Type and subtype must both match.
        if (grid && EnumHelper::Contains(grid->mainItemType, itemType) &&
            EnumHelper::Contains(grid->mainItemSubtype, itemSubtype)) {
            return tab.gridKey;
        }
    }
    return GridKey::NONE;
}

void MarketTabConfig::Describe(TypeBuilder<MarketTabConfig>& type) {
    type.Fields<&MarketTabConfig::gridKey, &MarketTabConfig::tabSprite, &MarketTabConfig::titleKey,
                &MarketTabConfig::isUnlockedBasedOnDialogue, &MarketTabConfig::unlockDialogueNodes>();
}

void MarketDestination::Describe(TypeBuilder<MarketDestination>& type) {
    type.Base<BaseDestination>();
    type.Fields<&MarketDestination::itemTypesBought, &MarketDestination::itemSubtypesBought,
                &MarketDestination::bulkItemTypesBought, &MarketDestination::bulkItemSubtypesBought,
                &MarketDestination::specificItemsBought, &MarketDestination::sellValueModifier,
                &MarketDestination::allowSellIfGridFull, &MarketDestination::allowStorageAccess,
                &MarketDestination::allowRepairs, &MarketDestination::allowBulkSell,
                &MarketDestination::keepsShareForDebt, &MarketDestination::bulkSellPromptString,
                &MarketDestination::bulkSellNotificationString, &MarketDestination::marketTabs>();
}

// Adds no fields of its own; it exists as a separate type with the data of a market.
void ShipyardDestination::Describe(TypeBuilder<ShipyardDestination>& type) { type.Base<MarketDestination>(); }

} // namespace murkwell
