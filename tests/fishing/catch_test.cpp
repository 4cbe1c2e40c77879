/*
 * Plays whole catches through key presses, from the prompt to the fish on the cursor. The fixture
 * builds the parts of the interface that harvesting uses, gives the player a rod that matches the
 * fish, and opens the harvester on the spot. The tests then press keys, let time pass and look at
 * the cursor, the stock and the save record.
 */
#include "boat/player.h"
#include "fishing/harvest_minigame_view.h"
#include "fishing/harvest_poi.h"
#include "fishing/harvester.h"
#include "fishing/minigames/harvest_minigame.h"
#include "fishing/poi_manager.h"
#include "support/market.h"
#include "ui/screen_side_switcher.h"
#include "ui/slide_panel.h"

using namespace murkwell;
using testing::Contains;
using testing::Not;

namespace {

// A boat over a shoal of cod, with a rod that reaches them.
class Shoal : public testing::Test {
protected:
    Shoal() {
        Game().POIManager = MakeShared<POIManager>();
        const auto screen = Scenes::FindObject("Screen");
        UIController& interface = *Game().UI;
        const auto panel = RectTransform::Make("Panel", screen)->object;
        interface.inventorySlidePanel = panel->Add<SlidePanel>();
        interface.playerTabbedPanel = panel->Add<TabbedPanelContainer>();
        Game().ScreenSideSwitcher = panel->Add<ScreenSideSwitcher>();
        view = interface.harvestMinigameView =
            Instantiate<HarvestMinigameView>(Assets::Get<ObjectTemplate>("screens/harvest"), screen);
        harvester = Game().Player->object->Add<Harvester>();

        const auto cod = market.Kind<FishItemData>("cod");
        cod->harvestableType = HarvestableType::COASTAL;
        // Rod and fish share a type, so that this rod can catch the cod.
        market.Kind<RodItemData>("rod")->harvestableTypes = {HarvestableType::COASTAL};
        rod = market.Put("rod", 3, 0);
        // Comes after the rod is put in, so that the stats are worked out with it aboard.
        Game().PlayerStats->CalculateAllStats();
        Assets::Add("easy", std::make_unique<HarvestDifficultyConfigData>());
        const auto easy = Assets::Get<HarvestDifficultyConfigData>("easy");
        // The catch comes by itself after one second, so the tests needn't hit any targets.
        easy->secondsToPassivelyCatch = 1;
        Config().FishingDifficultyConfigs[HarvestDifficulty::VERY_EASY] = easy;

        spot->harvestPOIData = MakeShared<HarvestPOIDataModel>();
        spot->harvestPOIData->id = "shoal";
        spot->harvestPOIData->items = {cod};
        // The harvester gets its spot before it is enabled.
        harvester->CurrentHarvestPOI = spot;
        harvester->SetEnabled(true);
        market.engine.RunSeconds(1);
        Input().SetActiveActionLayer(ActionLayer::UI_WINDOW);
        market.engine.RunFrames(2);
    }
    void Catch() {
        market.Press("F");
        EXPECT_TRUE(Game().Player->IsFishing);
        // A little more than the one second that a passive catch takes.
        market.engine.RunSeconds(1.2);
    }

    Market market;
    Ref<HarvestMinigameView> view;
    Ref<Harvester> harvester;
    Shared<SpatialItemInstance> rod;
    // This initialiser runs before the constructor's body but after the market is made, because
    // members are initialised in the order they are declared.
    Ref<HarvestPOI> spot = SceneObject::Make("Shoal")->Add<HarvestPOI>();
};

} // namespace

TEST_F(Shoal, GivesACatchToTheCursor) {
    Catch();
    ASSERT_TRUE(market.Held());
    EXPECT_EQ(market.Held()->spatialItemInstance->id, "cod");
    EXPECT_EQ(spot->Stock(), 2);
    EXPECT_EQ(Record().RodFishCaught(), 1);
    EXPECT_EQ(Record().GetCaughtCountById("cod"), 1);

    EXPECT_THAT(market.Offers(), Not(Contains("prompt.leave"))) << "with a fish in hand";
    EXPECT_THAT(market.Offers(), Not(Contains("prompt.harvest")));
    // With a fish in hand the request is refused and the harvester stays on.
    harvester->RequestExit();
    EXPECT_TRUE(harvester->IsEnabled());

    // Putting the fish into the hold frees the cursor, and with it harvesting and leaving are
    // possible again.
    market.Point(market.cargo, 1, 1);
    market.Press("Mouse.Left");
    ASSERT_FALSE(market.Held());
    EXPECT_THAT(market.Offers(), Contains("prompt.harvest")) << "the next one bites";
    market.Press("X");
    EXPECT_FALSE(harvester->IsEnabled());
}

TEST_F(Shoal, GivesNothingWhenThePlayerLeavesEarly) {
    market.Press("F");
    // Half of the second that the catch needs, so leaving now costs no stock. The second that
    // follows shows that the catch doesn't arrive late.
    market.engine.RunSeconds(0.5);
    market.Press("X");
    market.engine.RunSeconds(1);
    EXPECT_FALSE(market.Held());
    EXPECT_EQ(spot->Stock(), 3);
    EXPECT_FALSE(Game().Player->IsFishing);
}

TEST_F(Shoal, GrantsATrophyWhenOneIsDue) {
    Config().trophyNotchSpawnChance = 0.5f;
    Config().fishToCatchBetweenTrophyNotches = 4;
    // In the first row no fish has been caught yet; in the second, one more fish is still to come
    // before a trophy. In the third the draw of 0.9 misses the chance of 0.5. Only the last row
    // meets every condition, with 0.1 below 0.5.
    for (const auto& [caught, wait, drawn, granted] :
         {std::tuple{0, 0, 0.0f, false}, {1, 1, 0.0f, false}, {1, 0, 0.9f, false}, {1, 0, 0.1f, true}}) {
        Record().SetRodFishCaught(caught);
        Record().SetFishUntilNextTrophyNotch(wait);
        engine::Random::Script({drawn});
        view->minigames[0]->ResetGame();
        market.Press("F");
        // Granting a trophy sets the wait to the configured 4 as soon as the game starts. No row
        // begins with 4, so that value tells the cases apart.
        EXPECT_EQ(Record().FishUntilNextTrophyNotch() == 4, granted) << caught << wait << drawn;
        // Closing and reopening the view ends this round before the next row starts.
        view->Hide();
        view->Show(spot);
        market.engine.RunFrames(3);
    }
}
