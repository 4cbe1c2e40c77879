/*
 * Shop stock is checked here with scripted random rolls, first as the bare list a shop's data
 * offers and then as goods that a restocker lays out on a counter grid. The fixture fills the
 * counter, names the goods to keep and ties the shop to its grid. The tests then send events, run
 * the engine and read the ids back in the grid's order. Rolls have to be scripted after the set-up
 * and before the stock is drawn.
 */
#include "items/shop_restocker.h"
#include "support/harbour.h"
#include "ui/ui_controller.h"

using namespace murkwell;
using testing::ElementsAre;
using testing::ElementsAreArray;

namespace {

// Keeps the order and the duplicates of the offer, so a case can tell one shell from three.
std::vector<std::string> StockOf(const char* shop) {
    std::vector<std::string> ids;
    for (const auto& item : Assets::Get<ShopData>(shop)->GetNewStock()) ids.push_back(item->id);
    return ids;
}

// A shop with a counter of 4 × 2 cells, and a pot on it that is never cleared away.
class Chandlery : public Harbour {
public:
    Ref<ShopRestocker> restocker;

    Chandlery() {
        // The pot takes the far corner, and being added first it stays first in IdsOnCounter().
        // The crown is not on the list of goods to keep, so its disappearance shows that a restock
        // took place.
        Counter().AddObjectToGridData(Items().CreateItem<SpatialItemInstance>("pot"), {3, 1, 0}, false);
        Counter().AddObjectToGridData(Items().CreateItem<SpatialItemInstance>("crown"), {0, 0, 0}, false);
        restocker = SceneObject::Make("Services")->Add<ShopRestocker>();
        restocker->shopDataGridConfigs = {{Assets::Get<ShopData>("shops/chandler"), GridKey::FISHMONGER}};
        restocker->itemsToKeepInStock = {Kind<SpatialItemData>("pot")};
    }

    SerializableGrid& Counter() { return *Record().GetGridByKey(GridKey::FISHMONGER); }
    std::vector<std::string> IdsOnCounter() {
        std::vector<std::string> ids;
        for (const auto& item : Counter().spatialItems) ids.push_back(item->id);
        return ids;
    }
};

} // namespace

TEST(Shop, OffersFollowChanceResearchPhaseAndTalks) {
    struct Case {
        std::vector<float> rolls;
        bool hasResearch;
        int phase;
        std::vector<std::string> nodes, stock;
    };
    // The first three rolls decide on the shells: 0.4 brings one, while 0.5 and 0.6 do not, so the
    // first row has one and the second three. Ice comes in phase 2, the pots with research, the
    // drill with "Greet" and the crown with "Leave".
    const Case cases[] = {
        {{0.4f, 0.5f, 0.6f, 0, 0, 0}, false, 1, {}, {"shell", "net", "engine", "rod"}},
        {{0.4f, 0.4f, 0.4f, 0, 0, 0}, true, 0, {}, {"shell", "shell", "shell", "net", "engine", "rod", "pot", "pot"}},
        {{1, 1, 1, 0, 0, 0}, false, 2, {"Greet"}, {"net", "engine", "rod", "ice", "drill"}},
        {{1, 1, 1, 1, 1, 1}, false, 0, {"Leave", "Greet"}, {"drill", "crown"}}};
    for (const auto& [rolls, hasResearch, phase, nodes, stock] : cases) {
        Harbour harbour;
        if (hasResearch) Record().AdjustResearchProgress(*harbour.Kind<SpatialItemData>("pot"), 1);
        Record().SetWorldPhase(phase);
        for (const auto& node : nodes) Record().visitedNodes.Add(node);
        Random::Script(rolls);
        EXPECT_THAT(StockOf("shops/chandler"), ElementsAreArray(stock));
    }
}

TEST(Shop, ANewDayBringsNewStockAndLargeThingsFirst) {
    Chandlery shop;
    shop.engine.RunFrames(2);
    EXPECT_THAT(shop.IdsOnCounter(), ElementsAre("pot", "crown")) << "there is no need yet";
    // Rolls of 0 let every chance succeed, so there is more on offer than the counter holds.
    Random::Script({0, 0, 0, 0, 0, 0});
    Events().TriggerDayChanged(2);
    shop.engine.RunFrames(2);
    // The offer runs shell, net, engine, rod, but the goods are laid out the other way round. The
    // crown has gone, the pot has kept its cell, and just one shell still fits.
    EXPECT_THAT(shop.IdsOnCounter(), ElementsAre("pot", "rod", "engine", "net", "shell")) << "no room for more";
}

TEST(Shop, NobodyRestocksWhileThePlayerStandsAtTheCounter) {
    Chandlery shop;
    // A reference to the controller's own collection, so the changes below open and close the
    // window for the restocker too.
    auto& windows = Game().UI->showingWindowTypes;
    windows = {UIWindowType::MARKET};
    Events().TriggerShopRestockRequested();
    shop.engine.RunSeconds(6);
    windows.clear();
    // Six seconds at the open market bring nothing, and three seconds after it closes the old
    // goods still lie there. Two seconds later the new ones have come, so leaving the counter does
    // not restock it at once.
    shop.engine.RunSeconds(3);
    EXPECT_THAT(shop.IdsOnCounter(), ElementsAre("pot", "crown"));
    shop.engine.RunSeconds(2);
    EXPECT_EQ(shop.IdsOnCounter().at(1), "rod");
}
