#include "docks/market_destination.h"

#include "core/enum_helper.h"
#include "core/game_config_data.h"
#include "core/game_manager.h"
#include "engine/reflection/type_builder.h"
#include "state/grid_configuration.h"
#include "state/item_data.h"

namespace murkwell {

GridKey MarketDestination::GetGridKeyForItemType(ItemType itemType, ItemSubtype itemSubtype) const {
    for (const auto& tab : marketTabs) {
        const auto layout = GameManager::Instance->GameConfigData->GetGridConfigForKey(tab.gridKey);
        if (!layout || !EnumHelper::Contains(layout->mainItemType, itemType)) continue;
        if (EnumHelper::Contains(layout->mainItemSubtype, itemSubtype)) return tab.gridKey;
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
                &MarketDestination::bulkSellPromptString, &MarketDestination::bulkSellNotificationString,
                &MarketDestination::marketTabs>();
}

} // namespace murkwell
