/*
 * Lets the player sell or give back a single item, or sell a whole load at once, at the market set
 * by SetDestination, which has to be called before anything is priced. Picking up, hovering or
 * focusing an object leads to OfferToSell, which lists the fitting actions with a price; pressing
 * them leads to SellFocusedItem. Selling in bulk gathers the goods, takes them out of their grids
 * and books one payment for the sum. In both cases BookPayment splits the money, and only the
 * gained part reaches the funds. The two subclasses at the end decide what a market accepts.
 */
#include "hold/sell_mode_action_handler.h"

#include <algorithm>

#include "core/custom_debug.h"
#include "core/enum_helper.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "docks/market_destination.h"
#include "docks/market_destination_ui.h"
#include "hold/grid_manager.h"
#include "hold/grid_object.h"
#include "input/murkwell_input_manager.h"
#include "items/item_manager.h"
#include "items/sale.h"
#include "saves/save_data.h"
#include "texts/number_text.h"
#include "ui/ui_controller.h"

namespace murkwell {
namespace {

// Equipment takes a longer hold than a bulk sale, and other single items need no hold at all.
constexpr float equipmentHoldTimeSec = 0.75f;
constexpr float sellAllHoldTimeSec = 0.5f;

} // namespace

// The single press, the equipment hold and the bulk hold share the SellItem control. OfferToSell
// therefore lists either the press pair or the hold pair, and OnSellAllPressed resets the single
// actions.
SellModeActionHandler::SellModeActionHandler(GridMode mode)
    : BaseGridModeActionHandler(mode),
      sellAction(MakeAction<MurkwellPlayerActionPress>({.showInTooltip = true, .priority = 4}, "prompt.sell",
                                                       Controls().SellItem)),
      sellActionSecondary(
          MakeAction<MurkwellPlayerActionPress>({}, "prompt.sell-secondary", Controls().SellItemSecondary)),
      sellHoldAction(MakeAction<MurkwellPlayerActionHold>({.showInTooltip = true, .priority = 4}, "prompt.sell",
                                                          Controls().SellItem, equipmentHoldTimeSec)),
      sellHoldActionSecondary(MakeAction<MurkwellPlayerActionHold>({}, "prompt.sell-secondary",
                                                                   Controls().SellItemSecondary, equipmentHoldTimeSec)),
      sellAllAction(MakeAction<MurkwellPlayerActionHold>({.showInControlArea = true, .priority = 5}, "prompt.sell-all",
                                                         Controls().SellItem, sellAllHoldTimeSec)),
      sellAllActionSecondary(MakeAction<MurkwellPlayerActionHold>({}, "prompt.sell-all-secondary",
                                                                  Controls().SellAllSecondary, sellAllHoldTimeSec)) {
    // A plain sale waits for the release, because the same control held for half a second sells
    // everything. The equipment holds below sell as soon as their time is up.
    sellAction->OnPressEnd.Add(this, &SellModeActionHandler::SellFocusedItem);
    sellActionSecondary->OnPressEnd.Add(this, &SellModeActionHandler::SellFocusedItem);
    sellHoldAction->OnPressComplete.Add(this, &SellModeActionHandler::SellFocusedItem);
    sellHoldActionSecondary->OnPressComplete.Add(this, &SellModeActionHandler::SellFocusedItem);
    for (const auto& action : {sellAllAction, sellAllActionSecondary}) {
        // Fills the price argument with zero until CheckSellAllValidity has a market to price
        // with.
        action->LocalizationArguments = {MoneyText(0)};
        action->OnPressComplete.Add(this, &SellModeActionHandler::OnSellAllPressed);
    }
}

void SellModeActionHandler::SetDestination(Ref<BaseDestination> newDestination) {
    // The destination has to be a market, as its fields are read straight away.
    destination = newDestination.As<MarketDestination>();
    sellAllAction->SetPromptString(destination->bulkSellPromptString);
    sellAllActionSecondary->SetPromptString(destination->bulkSellPromptString + "-secondary");
    const Actions sellAll{sellAllAction, sellAllActionSecondary};
    destination->allowBulkSell ? List(sellAll) : Unlist(sellAll);
    // Comes last because pricing the goods reads the sellValueModifier of the destination set
    // above.
    CheckSellAllValidity();
}

// What was on sale is the player's now, but can still be given back.
void SellModeActionHandler::OnItemPickedUp(Ref<GridObject> gridObject) {
    // Has to come before both calls below: OfferToSell turns down an object still IN_SHOP but
    // offers a refund for JUST_PURCHASED, and CheckSellAllValidity blocks the bulk sale for the
    // latter.
    if (gridObject->state == GridObjectState::IN_SHOP) gridObject->state = GridObjectState::JUST_PURCHASED;
    OfferToSell(gridObject);
    CheckSellAllValidity();
}

void SellModeActionHandler::OnItemRemovedFromCursor(Ref<GridObject>) {
    Unlist(SingleActions());
    CheckSellAllValidity();
}

void SellModeActionHandler::OnItemHoveredChanged(Ref<GridObject> gridObject) {
    // While something is held the offer stays with it, whatever the pointer passes over.
    if (!Grids().IsCurrentlyHoldingObject()) OfferToSell(gridObject);
}

void SellModeActionHandler::OnFocusedGridCellChanged(Ref<GridCell>) {
    if (!Grids().IsCurrentlyHoldingObject()) OfferToSell(Grids().GetCurrentlyFocusedObject());
}

SellModeActionHandler::Actions SellModeActionHandler::SingleActions() const {
    return {sellAction, sellActionSecondary, sellHoldAction, sellHoldActionSecondary};
}

void SellModeActionHandler::ResetSingleActions() {
    for (const auto& action : SingleActions()) action->Reset();
}

// Clears the old offer first, so that every early return leaves no single sale listed. A null
// object falls back to the focused one, and while an item is held no other object can be offered.
void SellModeActionHandler::OfferToSell(Ref<GridObject> gridObject) {
    Unlist(SingleActions());
    if (!gridObject) gridObject = Grids().GetCurrentlyFocusedObject();
    const auto held = Grids().currentlyHeldObject;
    if (!gridObject || (held && held != gridObject)) return;
    // Acceptance is asked by the rule for single sales here; the bulk rule can be narrower.
    if (!DoesStoreAcceptThisItem(*gridObject->ItemData(), false) || !IsForSale(*gridObject)) return;

    const bool isRefund = gridObject->state == GridObjectState::JUST_PURCHASED;
    const std::string price = MoneyText(ValueOf(*gridObject), MurkwellColorTypeEnum::POSITIVE);
    // All four actions get the text and price although two at most are listed below, so neither
    // pair keeps the wording of an earlier object.
    for (const auto& action : SingleActions()) {
        action->promptString = isRefund ? "prompt.refund" : "prompt.sell";
        SetPromptArgument(*action, price);
    }
    // Equipment has to be held for 0.75 seconds, which guards against selling it with a stray
    // press. Anything else sells on a press.
    const bool isEquipment = gridObject->ItemData()->itemType == ItemType::EQUIPMENT;
    isEquipment ? List({sellHoldAction, sellHoldActionSecondary}) : List({sellAction, sellActionSecondary});
}

// Goods still on the market's shelf do not belong to the player and cannot be sold; they can once
// OnItemPickedUp has changed their state. An unexpected state is logged and refused.
bool SellModeActionHandler::IsForSale(const GridObject& gridObject) const {
    switch (gridObject.state) {
        case GridObjectState::IN_INVENTORY:
        case GridObjectState::IN_STORAGE:
        case GridObjectState::BEING_HARVESTED:
        case GridObjectState::JUST_PURCHASED:
            return true;
        case GridObjectState::IN_SHOP:
            return false;
        default:
            CustomDebug::LogWarning("[SellModeActionHandler] OnFocusedItemChanged(" + gridObject.Name() +
                                    ") has a weird state: " + NameOf(gridObject.state));
            return false;
    }
}

// The plain selling price, scaled by the current market's modifier. Bulk sales use this overload
// for every item.
Decimal SellModeActionHandler::ValueOf(const SpatialItemInstance& item) const {
    return Items().GetItemValue(item, BuySellMode::SELL, destination->sellValueModifier);
}

// A purchase is taken back at its price.
Decimal SellModeActionHandler::ValueOf(const GridObject& gridObject) const {
    // The state decides between the two prices, so this must be asked before a transfer can change
    // it. The market's modifier is not passed on for a refund.
    if (gridObject.state != GridObjectState::JUST_PURCHASED) return ValueOf(*gridObject.spatialItemInstance);
    return Items().GetItemValue(*gridObject.spatialItemInstance, BuySellMode::BUY);
}

void SellModeActionHandler::SellFocusedItem() {
    const auto gridObject = Grids().GetCurrentlyFocusedObject();
    // Asked again at the press, as the focus may have moved since the offer was made.
    if (!gridObject || !DoesStoreAcceptThisItem(*gridObject->ItemData(), false)) return;
    // The transfer takes the view away.
    const auto item = gridObject->spatialItemInstance;
    const auto itemData = gridObject->ItemData();
    // Price and refund flag both rest on the object's state, so they are taken before the
    // transfer.
    const Decimal value = ValueOf(*gridObject);
    const bool isRefund = gridObject->state == GridObjectState::JUST_PURCHASED;
    // Fish goes to no grid, with the same key that TakeOutOfGrids uses for a held item. Other
    // goods go to the market's grid for their type, where a lack of room may matter.
    const GridKey shelf = itemData->itemSubtype == ItemSubtype::FISH
                              ? GridKey::NONE
                              : destination->GetGridKeyForItemType(itemData->itemType, itemData->itemSubtype);
    // Money moves only after the item has. A failed transfer returns here with no payment booked
    // and the funds untouched.
    if (!Grids().QuickTransferItemToGrid(gridObject, shelf, destination->allowSellIfGridFull)) {
        return ResetSingleActions(); // a hold starts again from the beginning
    }
    const Proceeds proceeds = BookPayment(*destination, value, isRefund);
    Screens().PrepareItemNameForSellNotification(NotificationType::MONEY_GAINED, itemData->itemNameKey, proceeds.gained,
                                                 proceeds.repaid, isRefund);
    // The repaid part is shown in the notification but does not reach the player. If a payment
    // splits into 70 gained and 30 repaid, 70 is added.
    Game().AddFunds(proceeds.gained);
    // A refund is booked with a value of zero, so giving back a purchase does not count as income
    // from a sale.
    BookSoldItem(item, isRefund ? Decimal(0) : value);
}

// Looks through the inventory and the current trawl net, and skips a grid that does not exist. An
// item must match the bulk types and subtypes, allow bulk selling and be accepted by the store's
// bulk rule.
SellModeActionHandler::Goods SellModeActionHandler::GetBulkSellableItemInstances() const {
    Goods found;
    for (const GridKey key : {GridKey::INVENTORY, Record().GetCurrentTrawlNetGridKey()}) {
        const auto grid = Record().GetGridByKey(key);
        if (!grid) continue;
        for (const auto& item : grid->GetAllItemsOfType(bulkItemTypesBought, bulkItemSubtypesBought)) {
            const auto itemData = item->GetItemData<SpatialItemData>();
            if (itemData->canBeSoldInBulkAction && DoesStoreAcceptThisItem(*itemData, true)) found.push_back(item);
        }
    }
    return found;
}

void SellModeActionHandler::CheckSellAllValidity() {
    const auto held = Grids().currentlyHeldObject;
    // A fresh purchase in hand blocks the bulk sale, which pays selling prices and knows no
    // refunds. It has to be put down or given back first.
    if (held && held->state == GridObjectState::JUST_PURCHASED) {
        sellAllAction->Disable(true);
        return sellAllActionSecondary->Disable(true);
    }
    const Goods items = GetBulkSellableItemInstances();
    Decimal total;
    // Two items worth 10 and 15 make the prompt show 25. With no goods it shows zero and the
    // actions are disabled.
    for (const auto& item : items) total += ValueOf(*item);
    for (const auto& action : {sellAllAction, sellAllActionSecondary}) {
        SetPromptArgument(*action, MoneyText(total));
        items.empty() ? action->Disable(true) : action->Enable();
    }
}

void SellModeActionHandler::OnSellAllPressed() {
    // Gathered anew at the press, so the sale does not rest on what the last validity check found.
    Goods items = GetBulkSellableItemInstances();
    // The hold that got here uses the same control as the single sale, which would otherwise go on
    // to sell the focused object at the release.
    ResetSingleActions();
    const auto held = Grids().currentlyHeldObject;
    // The item in hand is added separately, by the same bulk rule as the rest. TakeOutOfGrids has
    // a branch of its own for it.
    if (held && DoesStoreAcceptThisItem(*held->ItemData(), true)) items.push_back(held->spatialItemInstance);
    Sell(items);
    destinationUI->UpdateSellAllPrompt(Input().GetActiveActionSet());
}

void SellModeActionHandler::Sell(const Goods& items) {
    Decimal total;
    for (const auto& item : items) {
        // Priced before it is taken out, and booked as sold afterwards at that same value.
        const Decimal value = ValueOf(*item);
        total += value;
        TakeOutOfGrids(item);
        BookSoldItem(item, value);
    }
    // One payment is booked for the whole load, so any repayment is worked out once on the sum.
    // Items of 10, 20 and 30 are booked singly as sold but paid as 60.
    const Proceeds proceeds = BookPayment(*destination, total);
    // The order matters to the text: the number of items, then the money gained, then the repaid
    // amount if there is one.
    std::vector<TextArgument> arguments{static_cast<int>(items.size()),
                                        MoneyText(proceeds.gained, MurkwellColorTypeEnum::POSITIVE, "+")};
    std::string key = destination->bulkSellNotificationString;
    if (proceeds.repaid > 0) {
        // The debt text takes the place of the market's own one, since it has room for the third
        // argument.
        key = "notification.sell-fish-bulk-debt";
        arguments.emplace_back(MoneyText(proceeds.repaid, MurkwellColorTypeEnum::NEGATIVE, "-"));
    }
    Screens().ShowNotification(NotificationType::MONEY_GAINED, key, arguments);
    Game().AddFunds(proceeds.gained);
    // The goods are gone now, so the total and the state of the bulk actions have to be worked out
    // again.
    CheckSellAllValidity();
}

// Finds where the item lies and removes it there: the net first, then the player's hand, and
// otherwise the hold. The net has to be searched because the goods come as one list that does not
// say which grid they came from.
void SellModeActionHandler::TakeOutOfGrids(const Shared<SpatialItemInstance>& item) {
    const auto net = Record().GetGridByKey(Record().GetCurrentTrawlNetGridKey());
    if (net && std::ranges::count(net->spatialItems, item) > 0) return net->RemoveObjectFromGridData(item, true);
    const auto held = Grids().currentlyHeldObject;
    if (held && held->spatialItemInstance == item) {
        // A held item also has a view on the cursor, so it leaves through the grid manager and not
        // by a change to the grid data alone.
        Grids().QuickTransferItemToGrid(held, GridKey::NONE, destination->allowSellIfGridFull);
    } else {
        Hold().RemoveObjectFromGridData(item, true);
    }
}

void TypeSellModeActionHandler::SetDestination(Ref<BaseDestination> newDestination) {
    CustomDebug::EditorLog("[TypeSellModeActionHandler] SetDestination($" + newDestination->Name());
    const auto market = newDestination.As<MarketDestination>();
    // Both lists must be set before the base method runs, because that ends in
    // CheckSellAllValidity, which filters the goods by them. Set later, the first total would
    // follow the previous market's lists.
    bulkItemTypesBought = market->bulkItemTypesBought;
    bulkItemSubtypesBought = market->bulkItemSubtypesBought;
    SellModeActionHandler::SetDestination(newDestination);
}

// Single sales, and bulk sales at a market that buys all subtypes, follow the market's general
// rule. Otherwise a bulk item must be sellable by the player and appear in both lists: a type that
// is listed with a subtype that is not gives false.
bool TypeSellModeActionHandler::DoesStoreAcceptThisItem(const SpatialItemData& itemData, bool bulkMode) const {
    if (!bulkMode || destination->itemSubtypesBought == ItemSubtype::ALL) return destination->Buys(itemData);
    return itemData.canBeSoldByPlayer && EnumHelper::Contains(bulkItemTypesBought, itemData.itemType) &&
           EnumHelper::Contains(bulkItemSubtypesBought, itemData.itemSubtype);
}

void SpecificSellModeActionHandler::SetDestination(Ref<BaseDestination> newDestination) {
    CustomDebug::EditorLog("[SpecificSellModeActionHandler] SetDestination($" + newDestination->Name());
    SellModeActionHandler::SetDestination(newDestination);
}

// Ignores the bulk flag, so an item that is accepted singly is accepted in bulk as well.
bool SpecificSellModeActionHandler::DoesStoreAcceptThisItem(const SpatialItemData& itemData, bool) const {
    return destination->Buys(itemData);
}

} // namespace murkwell
