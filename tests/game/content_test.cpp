/*
 * Holds the game's assets and the objects in its scenes to rules that span several of them, such
 * as prices against the markets that pay them. Each test starts the game with a Drive and then
 * goes through what it finds; those that need a record or the placed objects call BeginGame first.
 * The tests of shops share helpers that change the running game: StockUp opens up all goods,
 * ReadAllBooksAboutBargaining raises the bargaining modifier, and EverythingOnSale then gathers
 * ids from shops and markets. Goods and prices have to be read after these changes.
 */
#include <set>

#include "boat/player_stats.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "dangers/world_event_data.h"
#include "docks/market_destination.h"
#include "engine/assets/asset.h"
#include "engine/localisation/tables.h"
#include "engine/objects/scene.h"
#include "engine/render/texture.h"
#include "fishing/harvest_poi.h"
#include "fishing/harvest_zone.h"
#include "items/grid_configuration.h"
#include "items/item_manager.h"
#include "items/serializable_grid.h"
#include "items/shop_restocker.h"
#include "saves/save_data.h"
#include "story/quest_grid_config.h"
#include "support/drive.h"
#include "ui/player_tabs.h"

using namespace murkwell;

// Whatever is wrong in /content is logged as an error when the game starts, or a picture is unpacked, and fails this.
TEST(Content, HasNoFaults) {
    Drive game;
    // The result is dropped, as the call is there to have each picture unpacked.
    for (const auto& picture : engine::Assets::GetAll<engine::Sprite>()) picture->Pixels();
}

TEST(Content, LooksForOozeOnlyWhereItLooksForDepth) {
    Drive game;
    // An event that forbids ooze must have a least depth too; one that doesn't forbid it may do as
    // it likes.
    for (const auto& event : engine::Assets::GetAll<WorldEventData>())
        EXPECT_TRUE(event->hasMinDepth || !event->forbidOoze) << event->name;
}

TEST(Content, LetsNothingIrreplaceableLieInGridsThatAreEmptiedForGood) {
    Drive game;
    for (const auto& grid : engine::Assets::GetAll<QuestGridConfig>()) {
        const GridConfiguration& layout = *grid->gridConfiguration;
        if (!layout.canAddItemsInQuestMode) continue;
        // A cell made by hand from the grid's main type, subtype and item, so that the game's own
        // rule for cells decides what would fit, without a grid being opened.
        GridCellData cell;
        cell.acceptedItemType = layout.mainItemType;
        cell.acceptedItemSubtype = layout.mainItemSubtype;
        cell.acceptedItemData = layout.mainItemData;
        for (const auto& item : engine::Assets::GetAll<SpatialItemData>()) {
            // Whatever can be sold or thrown away may be lost here, and the very item that the
            // grid asks for is meant to stay in it. The others must be refused by the cell.
            if (item->canBeSoldByPlayer || item->canBeDiscardedByPlayer || layout.mainItemData == item) continue;
            EXPECT_FALSE(cell.DoesCellAcceptItem(*item)) << grid->name << " " << item->id;
        }
    }
}

// Or who lays in what he sees gets nothing for it.
TEST(Content, OutlinesInAGridAreAllThatItAsksFor) {
    Drive game;
    game.BeginGame();
    for (const auto& grid : engine::Assets::GetAll<QuestGridConfig>()) {
        if (grid->presetGridMode != PresetGridMode::SILHOUETTE) continue;
        // The outlines are given to the conditions as if the player had laid in exactly these
        // items. All conditions have to hold, not just one.
        for (const auto& condition : grid->completeConditions)
            EXPECT_TRUE(condition->Evaluate(*grid->presetGrid)) << grid->name;
    }
}

TEST(Content, NamesEveryItemInEachLanguage) {
    Drive game;
    for (const auto& texts : engine::Assets::GetAll<engine::StringTable>()) {
        // A table belongs to one language, so this leaves the item tables of the languages, and
        // each of them has to know all items.
        if (texts->table != "Items") continue;
        for (const auto& item : engine::Assets::GetAll<ItemData>()) {
            EXPECT_TRUE(texts->entries.Contains(item->itemNameKey.key)) << texts->name << " " << item->id;
            EXPECT_TRUE(texts->entries.Contains(item->itemDescriptionKey.key)) << texts->name << " " << item->id;
        }
    }
}

namespace {

// With everything that shops may ever have.
void StockUp() {
    SaveData& save = Record();
    save.SetWorldPhase(5);
    for (const auto& item : engine::Assets::GetAll<SpatialItemData>()) {
        // Gives the whole number of points at once. Items that need none are passed over, as there
        // is nothing to research.
        if (item->researchPointsRequired > 0) save.AdjustResearchProgress(*item, item->researchPointsRequired);
    }
    for (const auto& shop : engine::Assets::GetAll<ShopData>()) {
        // More than certain, which would be 1, so that no offer is left to luck and two calls for
        // new stock can be compared. This changes the shop's data itself, not the record.
        for (auto& offer : shop->alwaysInStock) offer.chance = 2;
    }
}

void ReadAllBooksAboutBargaining() {
    // A reference, so the sums below go straight into the player's stats. A second call in the
    // same game would add all benefits again.
    float& modifier = Game().PlayerStats->ResearchedBarteringModifier;
    for (const auto& book : engine::Assets::GetAll<ResearchableItemData>()) {
        if (book->researchBenefitType == ResearchBenefitType::BARTER) modifier += book->researchBenefitValue;
    }
}

// What players have sold counts as well, where it goes on sale again.
std::set<std::string> EverythingOnSale(const std::vector<Ref<MarketDestination>>& markets) {
    std::set<std::string> goods;
    for (const auto& shop : engine::Scenes::FindFirst<ShopRestocker>()->shopDataGridConfigs) {
        for (const auto& good : shop.shopData->GetNewStock()) goods.insert(good->id);
    }
    for (const auto& item : engine::Assets::GetAll<SpatialItemData>()) {
        for (const auto& market : markets) {
            // A market can buy a thing and yet have no grid to show it in. Such a thing doesn't
            // come back on sale there, so both are asked.
            const bool isShown = market->GetGridKeyForItemType(item->itemType, item->itemSubtype) != GridKey::NONE;
            if (isShown && market->Buys(*item)) goods.insert(item->id);
        }
    }
    return goods;
}

} // namespace

TEST(Shops, HaveRoomForAllTheirGoodsDayAfterDay) {
    Drive game;
    game.BeginGame();
    StockUp();
    const SaveData& save = Record();
    // The second round restocks shelves that are already full, which shows whether the old goods
    // make way for the new.
    for (int day = 0; day < 2; ++day) {
        Events().TriggerShopRestockRequested();
        game("frames 2");
        for (const auto& shop : engine::Scenes::FindFirst<ShopRestocker>()->shopDataGridConfigs) {
            std::vector<std::string> goods, onShelf;
            for (const auto& good : shop.shopData->GetNewStock()) goods.push_back(good->id);
            for (const auto& item : save.GetGridByKey(shop.gridKey)->spatialItems) onShelf.push_back(item->id);
            // Numbers count, places don't: if the new stock has an item twice, it must lie on the
            // shelf twice. One for which there was no room is missing here.
            EXPECT_THAT(onShelf, testing::UnorderedElementsAreArray(goods)) << shop.shopData->name;
        }
    }
}

// Else there is money without end.
TEST(Shops, SellNothingThatAnybodyBuysForMore) {
    Drive game;
    game.BeginGame();
    StockUp();
    ReadAllBooksAboutBargaining();
    const auto markets = engine::Scenes::FindAll<MarketDestination>(true);
    const ItemManager& items = Items();
    for (const auto& id : EverythingOnSale(markets)) {
        const auto item = Items().CreateItem<SpatialItemInstance>(id);
        // The price to buy is asked without a market's modifier, while each market's own goes into
        // what it pays. For a thing that costs 40, a market may pay 40 but not 41.
        const Decimal price = items.GetItemValue(*item, BuySellMode::BUY);
        for (const auto& market : markets) {
            if (!market->Buys(*item->GetItemData<SpatialItemData>())) continue;
            EXPECT_LE(items.GetItemValue(*item, BuySellMode::SELL, market->sellValueModifier), price)
                << market->id << " " << id;
        }
    }
}

TEST(Shops, HaveATabForTheStorageWhereOneCanStowThings) {
    Drive game;
    game.BeginGame();
    for (const auto& market : engine::Scenes::FindAll<MarketDestination>(true)) {
        const bool hasTab = std::ranges::count(market->playerInventoryTabIndexesToShow, PlayerTab::STORAGE) > 0;
        // Both ways: a tab without access fails just as access without a tab does.
        EXPECT_EQ(hasTab, market->allowStorageAccess) << market->object->Path();
    }
}

// Or a rod that starts there by night could miss what bites.
TEST(FishingSpots, NeedOneKindOfRodByDayAndByNight) {
    Drive game;
    game.BeginGame();
    for (const auto& spot : engine::Scenes::FindAll<HarvestPOI>(true)) {
        const auto stock = spot->harvestPOIData;
        if (!stock) continue;
        // Both lists are held against the one type that the spot reports, so fish of the day and
        // of the night can't differ from each other either.
        for (const auto& fish : {stock->items, stock->nightItems}) {
            for (const auto& one : fish) EXPECT_EQ(one->harvestableType, stock->GetHarvestType()) << stock->id;
        }
    }
}

// As the tips on nets promise.
TEST(Nets, CatchSomethingInAllWatersByDayAndByNight) {
    Drive game;
    game.BeginGame();
    const auto zones = engine::Scenes::FindAll<HarvestZone>(true);
    for (const auto& water : zones) {
        for (const auto& net : engine::Assets::GetAll<DeployableItemData>()) {
            if (net->itemSubtype != ItemSubtype::NET || net->harvestableTypes.empty()) continue;
            // Zones may overlap, so the catch can come from another one that covers this water's
            // position. It has to be for the same time of day: a zone by night doesn't help a
            // water by day.
            const bool hasCatch = std::ranges::any_of(zones, [&](const auto& zone) {
                return zone->IsIntersecting(water->Position(), 0) && zone->day == water->day &&
                       std::ranges::any_of(zone->harvestableItems, [&](const auto& item) {
                           return item->canBeCaughtByNet &&
                                  std::ranges::count(net->harvestableTypes, item->harvestableType) > 0;
                       });
            });
            EXPECT_TRUE(hasCatch) << net->id << " in " << water->Name();
        }
    }
}
