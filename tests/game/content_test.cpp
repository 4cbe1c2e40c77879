#include "core/game_events.h"
#include "core/game_manager.h"
#include "dangers/world_event_data.h"
#include "engine/assets/asset.h"
#include "engine/localisation/tables.h"
#include "engine/objects/scene.h"
#include "engine/render/texture.h"
#include "items/grid_configuration.h"
#include "items/serializable_grid.h"
#include "items/shop_restocker.h"
#include "saves/save_data.h"
#include "story/quest_grid_config.h"
#include "support/drive.h"

using namespace murkwell;

// Whatever is wrong in /content is logged as an error when the game starts, or a picture is unpacked, and fails this.
TEST(Content, HasNoFaults) {
    Drive game;
    for (const auto& picture : engine::Assets::GetAll<engine::Sprite>()) picture->Pixels();
}

TEST(Content, LooksForOozeOnlyWhereItLooksForDepth) {
    Drive game;
    for (const auto& event : engine::Assets::GetAll<WorldEventData>())
        EXPECT_TRUE(event->hasMinDepth || !event->forbidOoze) << event->name;
}

TEST(Content, LetsNothingIrreplaceableLieInGridsThatAreEmptiedForGood) {
    Drive game;
    for (const auto& grid : engine::Assets::GetAll<QuestGridConfig>()) {
        const GridConfiguration& layout = *grid->gridConfiguration;
        if (!layout.canAddItemsInQuestMode) continue;
        GridCellData cell;
        cell.acceptedItemType = layout.mainItemType;
        cell.acceptedItemSubtype = layout.mainItemSubtype;
        cell.acceptedItemData = layout.mainItemData;
        for (const auto& item : engine::Assets::GetAll<SpatialItemData>()) {
            if (item->canBeSoldByPlayer || item->canBeDiscardedByPlayer || layout.mainItemData == item) continue;
            EXPECT_FALSE(cell.DoesCellAcceptItem(*item)) << grid->name << " " << item->id;
        }
    }
}

TEST(Content, NamesEveryItemInEachLanguage) {
    Drive game;
    for (const auto& texts : engine::Assets::GetAll<engine::StringTable>()) {
        if (texts->table != "Items") continue;
        for (const auto& item : engine::Assets::GetAll<ItemData>()) {
            EXPECT_TRUE(texts->entries.Contains(item->itemNameKey.key)) << texts->name << " " << item->id;
            EXPECT_TRUE(texts->entries.Contains(item->itemDescriptionKey.key)) << texts->name << " " << item->id;
        }
    }
}

// Even when it has everything that it may ever have.
TEST(Shops, HaveRoomForAllTheirGoodsDayAfterDay) {
    Drive game;
    game.BeginGame();
    SaveData& save = *GameManager::Instance->SaveData();
    save.SetWorldPhase(5);
    for (const auto& item : engine::Assets::GetAll<SpatialItemData>()) {
        if (item->researchPointsRequired > 0) save.AdjustResearchProgress(*item, item->researchPointsRequired);
    }
    for (const auto& shop : engine::Assets::GetAll<ShopData>()) {
        for (auto& offer : shop->alwaysInStock) offer.chance = 2;
    }
    for (int day = 0; day < 2; ++day) {
        GameEvents::Instance->TriggerShopRestockRequested();
        game("frames 2");
        for (const auto& shop : engine::Scenes::FindFirst<ShopRestocker>()->shopDataGridConfigs) {
            std::vector<std::string> goods, onShelf;
            for (const auto& good : shop.shopData->GetNewStock()) goods.push_back(good->id);
            for (const auto& item : save.GetGridByKey(shop.gridKey)->spatialItems) onShelf.push_back(item->id);
            EXPECT_THAT(onShelf, testing::UnorderedElementsAreArray(goods)) << shop.shopData->name;
        }
    }
}
