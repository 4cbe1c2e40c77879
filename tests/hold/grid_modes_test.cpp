/*
 * Works the hold in each of its modes with a simulated pointer and keys, and checks the prompts on
 * offer, where items end up and what is paid. Market provides the cargo, shelf and storage grids
 * along with a destination whose trade the tests configure. A test usually fills the hold, enters
 * a mode, points at a cell and presses a key; the order matters, because the cell below the
 * pointer and the item on the cursor decide what a key does. Several modes can be active at once.
 */
#include "boat/player.h"
#include "core/game_config_data.h"
#include "engine/canvas/event_system.h"
#include "hold/repair_action_handler.h"
#include "hold/repair_buttons.h"
#include "sea/time_controller.h"
#include "support/market.h"

using namespace murkwell;
using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Not;

TEST(DefaultMode, LooseItemsAreMovedAndThrownOverboard) {
    Market market;
    const auto cod = market.Put("cod", 2, 0);
    market.Enter(GridMode::DEFAULT);
    // The mode is active already, so a second handler for it is refused.
    EXPECT_FALSE(Grids().AddGridActionHandler(GridMode::DEFAULT));
    market.Point(market.cargo, 0, 0);
    EXPECT_THAT(market.Offers(), Not(Contains("prompt.pickup"))) << "the engine is bolted down";

    market.Point(market.cargo, 2, 0);
    market.Press("Mouse.Left");
    ASSERT_TRUE(market.Held());
    market.Point(market.cargo, 1, 2);
    EXPECT_THAT(market.Offers(), Contains("prompt.place"));
    market.Press("Mouse.Left");
    EXPECT_FALSE(market.Held());
    EXPECT_EQ(cod->y, 2);

    // The pointer still rests on the cod at 1, 2. Throwing it overboard needs a hold of the key:
    // 0.6 is too short and keeps the fish, 0.8 is enough.
    market.Press("Z", 0.6);
    EXPECT_THAT(market.IdsInHold(), ElementsAre("engine", "cod"));
    market.Press("Z", 0.8);
    EXPECT_THAT(market.IdsInHold(), ElementsAre("engine"));
}

TEST(DefaultMode, OffersFollowTheFishingGame) {
    Market market;
    market.Put("cod", 2, 0);
    market.Enter(GridMode::DEFAULT);
    market.Point(market.cargo, 2, 0);
    EXPECT_THAT(market.Offers(), ElementsAre("prompt.pickup", "prompt.discard"));
    // The pointer doesn't move here, so the offers have to follow the event itself, both when they
    // go and when they return.
    Events().ToggleActivelyHarvesting(true);
    EXPECT_THAT(market.Offers(), IsEmpty());
    Events().ToggleActivelyHarvesting(false);
    EXPECT_THAT(market.Offers(), ElementsAre("prompt.pickup", "prompt.discard"));
}

TEST(BuyMode, ItemsArePaidForAndCanBeGivenBack) {
    struct Case {
        int funds;
        bool canBuy;
    };
    // The shell costs 4, so 3 is just too little and 4 leaves nothing.
    for (const auto& [funds, canBuy] : {Case{3, false}, Case{4, true}}) {
        Market market;
        market.destination->keepsShareForDebt = true;
        Config().rezazurAzerirDebtRepaymentProportion = *Decimal::Parse("0.25");
        Record().SetFunds(funds);
        market.Enter(GridMode::BUY);
        // Buying and selling are active together, so the item on the cursor can be given back with
        // F right after it was bought.
        market.Enter(GridMode::SELL_TYPE);
        market.Point(market.shelf, 0, 0);
        EXPECT_EQ(market.Offers(), canBuy ? std::vector<std::string>{"prompt.buy"} : std::vector<std::string>());
        market.Press("Mouse.Left");
        EXPECT_EQ(bool(market.Held()), canBuy);
        EXPECT_EQ(Record().Funds(), canBuy ? 0 : funds);
        // What follows gives back the item on the cursor, and without enough money there is none.
        if (!canBuy) continue;
        EXPECT_EQ(Record().GetItemTransactionById("shell")->bought, 1);
        EXPECT_THAT(market.Offers(), Contains("prompt.refund"));
        market.Press("F");
        EXPECT_FALSE(market.Held());
        // The refund is 4; a quarter of it, 1, goes towards the debt and 3 reach the purse.
        EXPECT_EQ(Record().Funds(), 3);
        EXPECT_EQ(Record().RezazurAzerirRepayments(), 1) << "of what is given back, too";
        EXPECT_EQ(Record().GetShopTransactionTotalById(market.destination->id), 0);
        EXPECT_EQ(market.Shelf().spatialItems.size(), 1u);
        // Makes 4 out of the 3 that came back, the price of the shell. The frame after it lets the
        // offers catch up with the new funds before the press.
        Game().AddFunds(1);
        market.engine.RunFrames(1);
        market.Press("Mouse.Left");
        EXPECT_TRUE(market.Held()) << "it lies below the pointer again";
    }
}

TEST(SellMode, OneItemIsSoldByAPressAndEquipmentByAHold) {
    Market market;
    market.Put("shell", 2, 0);
    market.Enter(GridMode::SELL_TYPE);
    market.Point(market.cargo, 2, 0);
    market.Press("F");
    // The shell brings 6 on top of the 100 the market starts with, and as a trinket it also counts
    // in the trinket total.
    EXPECT_EQ(Record().Funds(), 106);
    EXPECT_EQ(Record().TrinketSaleTotal(), 6);
    // What is sold goes onto the shelf, beside the shell that lay there.
    EXPECT_EQ(market.Shelf().spatialItems.size(), 2u);
    market.Point(market.cargo, 0, 0);
    // Equipment needs a hold: 0.5 leaves the engine in place, 0.8 sells it for 200.
    market.Press("F", 0.5);
    EXPECT_THAT(market.IdsInHold(), ElementsAre("engine"));
    market.Press("F", 0.8);
    EXPECT_EQ(Record().Funds(), 306);
}

TEST(SellMode, MarketsTakeWhatTheyDealIn) {
    struct Case {
        std::string item;
        ItemSubtype subtypes;
        bool isBulk, isAccepted;
    };
    // Both the type and the subtype have to fit: an engine is refused even where all subtypes are
    // bought, because the market takes only the general type. In bulk, a shell goes to a market
    // that buys all subtypes but not to one that buys just trinkets.
    const Case cases[] = {{"cod", ItemSubtype::FISH, false, true},      {"shell", ItemSubtype::FISH, false, false},
                          {"shell", ItemSubtype::ALL, true, true},      {"engine", ItemSubtype::ALL, false, false},
                          {"shell", ItemSubtype::TRINKET, true, false}, {"cod", ItemSubtype::FISH, true, true}};
    Market market;
    for (const auto& [item, subtypes, isBulk, isAccepted] : cases) {
        market.destination->itemTypesBought = ItemType::GENERAL;
        market.destination->itemSubtypesBought = subtypes;
        TypeSellModeActionHandler handler;
        handler.SetDestination(market.destination);
        EXPECT_EQ(handler.DoesStoreAcceptThisItem(*market.Kind<SpatialItemData>(item), isBulk), isAccepted) << item;
        handler.Shutdown();
    }
    // An item that is listed by name is taken even though its kind can't be sold otherwise, and
    // one that is not listed is refused.
    market.Kind<SpatialItemData>("shell")->canBeSoldByPlayer = false;
    market.destination->specificItemsBought = {market.Kind<SpatialItemData>("shell")};
    SpecificSellModeActionHandler handler;
    handler.SetDestination(market.destination);
    EXPECT_TRUE(handler.DoesStoreAcceptThisItem(*market.Kind<SpatialItemData>("shell"), false));
    EXPECT_FALSE(handler.DoesStoreAcceptThisItem(*market.Kind<SpatialItemData>("cod"), false));
}

TEST(SellMode, AllFishGoAtOnceAndTheFishmongerKeepsAShare) {
    Market market;
    market.destination->keepsShareForDebt = true;
    Config().rezazurAzerirDebtRepaymentProportion = *Decimal::Parse("0.25");
    // Only 3 are still owed. A quarter of the sale would be 5, so the share has to stop at what
    // completes the debt.
    Record().SetRezazurAzerirRepayments(97); // of 100
    market.Put<FishItemInstance>("cod", 2, 0)->freshness = 3;
    const auto netted = Items().CreateItem<FishItemInstance>("cod");
    // Both fish get the same freshness and size, so that each brings the same price of 10.
    netted->freshness = 3;
    netted->size = 0;
    Hold().spatialItems.back().As<FishItemInstance>()->size = 0;
    // The second cod lies in the trawl net rather than the hold; selling all fish has to reach it
    // there too.
    Record().TrawlNet().AddObjectToGridData(netted, {0, 0, 0}, false);
    market.Enter(GridMode::SELL_TYPE);
    int sold = 0;
    Events().OnItemSold.Add(&market, [&](Asset<SpatialItemData>) { ++sold; });
    EXPECT_THAT(market.Offers(), Contains("prompt.sell-all-fish"));
    market.Press("F", 0.6);
    EXPECT_EQ(sold, 2);
    EXPECT_EQ(Record().Funds(), 100 + 20 - 3);
    EXPECT_EQ(Record().RezazurAzerirRepayments(), 100);
    // The shop's total counts the full 20, including the 3 that went to the debt.
    EXPECT_EQ(Record().GetShopTransactionTotalById(market.destination->id), 20);
    EXPECT_THAT(market.Offers(), Not(Contains("prompt.sell-all-fish"))) << "nothing is left";
}

TEST(EquipmentMode, InstallingTakesTime) {
    Market market;
    Config().equipmentInstallTimePerSquare = 0.25f;
    market.Enter(GridMode::EQUIPMENT);
    market.Point(market.cargo, 0, 0);
    EXPECT_THAT(market.Offers(), IsEmpty()) << "not here";
    Game().Player->CanMoveInstalledItems = true;
    // The pointer leaves the engine and comes back, so that the cell is hovered anew under the
    // changed permission.
    market.Point(market.cargo, 1, 2);
    market.Point(market.cargo, 0, 0);
    EXPECT_THAT(market.Offers(), ElementsAre("prompt.uninstall"));
    // The engine covers two squares, which at 0.25 each take 0.5: a hold of 0.4 leaves it in place
    // and one of 0.7 lifts it.
    market.Press("Mouse.Left", 0.4);
    EXPECT_FALSE(market.Held());
    market.Press("Mouse.Left", 0.7);
    ASSERT_TRUE(market.Held());
    market.Point(market.storage, 0, 0);
    // Storage is no place to install anything; the offer appears only over the cargo grid.
    EXPECT_THAT(market.Offers(), Not(Contains("prompt.install")));
    market.Point(market.cargo, 1, 1);
    EXPECT_THAT(market.Offers(), Contains("prompt.install"));
    market.Press("Mouse.Left", 0.7);
    EXPECT_FALSE(market.Held());
    // Installing also moves the clock on by force, which is still going on right after the press.
    EXPECT_TRUE(Clock().IsTimePassingForcefully());
}

TEST(EquipmentMode, NothingIsInstalledOnDamage) {
    Market market;
    market.Put("dmg", 1, 1);
    market.Enter(GridMode::EQUIPMENT);
    Game().Player->CanMoveInstalledItems = true;
    // Collects each report of the hover event; the last one belongs to the damaged cell.
    std::vector<std::pair<bool, bool>> told;
    Events().OnCanInstallHoveredItemChanged.Add(
        &market, [&](bool isValid, bool isUndamaged) { told.emplace_back(isValid, isUndamaged); });
    // The engine has to be on the cursor first, as the event tells whether the held item fits the
    // hovered cell.
    market.Point(market.cargo, 0, 0);
    market.Press("Mouse.Left", 0.7);
    market.Point(market.cargo, 1, 1);
    // Both flags are down: the place is not valid, and it is not undamaged either.
    EXPECT_EQ(told.back(), std::pair(false, false));
    EXPECT_THAT(market.Offers(), Not(Contains("prompt.install")));
}

TEST(StorageMode, OnePressMovesAnItemOrPutsItOnTheCursor) {
    Market market;
    // Gives the UI a tabbed panel to refer to, on an object that stays inactive.
    const auto panel = SceneObject::Make("Panel");
    panel->SetActive(false);
    Game().UI->playerTabbedPanel = panel->Add<TabbedPanelContainer>();
    market.Put("shell", 2, 0);
    market.Put("cod", 2, 1);
    market.Enter(GridMode::STORAGE);
    market.Point(market.cargo, 2, 0);
    EXPECT_THAT(market.Offers(), ElementsAre("prompt.to-storage"));
    market.Press("Mouse.Middle");
    EXPECT_THAT(market.IdsInHold(), ElementsAre("engine", "cod"));
    // The shell moved from the hold to storage in one press, without stopping on the cursor.
    EXPECT_EQ(Record().Storage().spatialItems.front()->id, "shell");

    market.Point(market.cargo, 2, 1);
    market.Press("Mouse.Middle");
    ASSERT_TRUE(market.Held()) << "there is room for one more cell only";
    EXPECT_EQ(market.Held()->ItemData()->id, "cod");
    EXPECT_THAT(market.TakeNotifications(), ElementsAre("notification.quick-move-failed"));
    // A second press with the cod on the cursor puts it back into the hold, so a failed move loses
    // nothing.
    market.Press("Mouse.Middle");
    EXPECT_THAT(market.IdsInHold(), ElementsAre("engine", "cod"));
}

TEST(RepairMode, ACellOrEverythingIsRepairedForMoney) {
    Market market;
    market.Put("dmg", 2, 1);
    market.Put("dmg", 3, 1);
    // The worn pot makes the full repair cost more than the broken cells alone.
    market.Put("pot", 2, 2)->durability = 5;
    market.Enter(GridMode::MAINTENANCE);
    EXPECT_THAT(market.Offers(), ElementsAre("prompt.enter-repair-mode", "button.repair-all"));
    market.Press("T");
    EXPECT_TRUE(Grids().IsInRepairMode);
    market.Point(market.cargo, 2, 1);
    market.Press("Mouse.Left");
    EXPECT_EQ(Record().GetNumberOfDamagedSlots(), 1);
    // One broken cell costs 10 of the 100, and the other stays broken.
    EXPECT_EQ(Record().Funds(), 90);
    market.Point(market.cargo, 2, 2);
    EXPECT_THAT(market.Offers(), Contains("prompt.repair"));

    Game().AddFunds(-66); // 24 are left for 10 + 3 × 5
    EXPECT_THAT(market.Offers(), Not(Contains("button.repair-all")));
    // Called directly, past the prompt that is no longer offered, to show that the repair itself
    // refuses when the money falls short and doesn't mend a part.
    RepairActionHandler::RepairAll();
    EXPECT_EQ(Items().GetRepairAllCost(), 25) << "all or nothing";
    // The 25 are now complete, and the frame lets the offer come back before the key is held.
    Game().AddFunds(1);
    market.engine.RunFrames(1);
    market.Press("R", 1.1);
    EXPECT_EQ(Items().GetRepairAllCost(), 0);
    // The repair takes exactly the 25 that were there.
    EXPECT_EQ(Record().Funds(), 0);
}

TEST(RepairMode, ItsButtonsRestWhileAnItemIsHeld) {
    Market market;
    market.Put("dmg", 2, 1);
    market.Put("cod", 2, 0);
    // The default mode is needed to pick up the cod, the maintenance mode to repair; both stay
    // active.
    market.Enter(GridMode::DEFAULT);
    market.Enter(GridMode::MAINTENANCE);
    const auto make = [&](const char* name) {
        const auto made = SceneObject::Make(name, market.destination->object);
        // Created inactive, so that the button doesn't start before its fields are set.
        made->SetActive(false);
        made->Add<BasicButton>();
        made->Add<Text>();
        made->Add<LocalisedText>();
        return made;
    };
    const auto start = [](const Ref<RepairButton>& button) {
        // The fields refer to components that were added on the same object above, and only then
        // is the object switched on.
        button->selectable = button->basicButton = button->object->Get<BasicButton>();
        button->localizedButtonText = button->object->Get<LocalisedText>();
        button->object->SetActive(true);
        return button->object;
    };
    const auto toggle = start(make("Toggle")->Add<EnterRepairModeButton>());
    const auto repairAll = start(make("Repair all")->Add<RepairAllButton>());
    const auto submit = [&](const Ref<SceneObject>& button) {
        // Sends the event straight to the button, without pointer or key, and gives it two frames
        // to take effect.
        EventSystem::Tell(button, &SubmitHandler::OnSubmit, CanvasEvent());
        market.engine.RunFrames(2);
    };

    submit(toggle);
    EXPECT_TRUE(Grids().IsInRepairMode);
    submit(toggle);
    EXPECT_FALSE(Grids().IsInRepairMode);
    market.Point(market.cargo, 2, 0);
    market.Press("Mouse.Left");
    ASSERT_TRUE(market.Held());
    // With the cod on the cursor neither button may do anything: repair mode stays off and the
    // damaged slot remains.
    submit(toggle);
    submit(repairAll);
    EXPECT_FALSE(Grids().IsInRepairMode);
    EXPECT_EQ(Record().GetNumberOfDamagedSlots(), 1);
    market.Point(market.cargo, 1, 2);
    market.Press("Mouse.Left");
    ASSERT_FALSE(market.Held());
    // The button wakes up again as soon as the cod is put down, since the damage is still there.
    EXPECT_TRUE(repairAll->Get<BasicButton>()->IsUsable());
    submit(repairAll);
    EXPECT_EQ(Record().GetNumberOfDamagedSlots(), 0);
    EXPECT_FALSE(repairAll->Get<BasicButton>()->IsUsable()) << "nothing is broken";
}
