#include "hold/sell_mode_action_handler.h"

#include <algorithm>

#include "core/custom_debug.h"
#include "core/enum_helper.h"
#include "core/game_config_data.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "core/managers.h"
#include "docks/market_destination.h"
#include "docks/market_destination_ui.h"
#include "engine/math/number_format.h"
#include "hold/grid_manager.h"
#include "hold/grid_object.h"
#include "input/murkwell_input_manager.h"
#include "items/item_manager.h"
#include "saves/save_data.h"
#include "sea/time_controller.h"
#include "story/quest_manager.h"
#include "texts/number_text.h"
#include "ui/ui_controller.h"

namespace murkwell {
namespace {

constexpr float equipmentHoldTimeSec = 0.75f;
constexpr float sellAllHoldTimeSec = 0.5f;

void AddToSaleTotals(const SpatialItemData& itemData, const Decimal& value) {
    if (itemData.itemSubtype == ItemSubtype::FISH) Save().SetFishSaleTotal(Save().FishSaleTotal() + value);
    if (itemData.itemSubtype == ItemSubtype::TRINKET) Save().SetTrinketSaleTotal(Save().TrinketSaleTotal() + value);
}

void RecordSoldItem(const Shared<SpatialItemInstance>& item) {
    GameManager::Instance->ItemManager->SetItemSeen(item);
    item->SetIsOnDamagedCell(false);
    Save().RecordItemTransaction(item->id, true);
}

} // namespace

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
    sellAction->OnPressEnd.Add(this, &SellModeActionHandler::SellFocusedItem);
    sellActionSecondary->OnPressEnd.Add(this, &SellModeActionHandler::SellFocusedItem);
    sellHoldAction->OnPressComplete.Add(this, &SellModeActionHandler::SellFocusedItem);
    sellHoldActionSecondary->OnPressComplete.Add(this, &SellModeActionHandler::SellFocusedItem);
    for (const auto& action : {sellAllAction, sellAllActionSecondary}) {
        action->LocalizationArguments = {MoneyText(0)};
        action->OnPressComplete.Add(this, &SellModeActionHandler::OnSellAllPressed);
    }
}

void SellModeActionHandler::SetDestination(Ref<BaseDestination> newDestination) {
    destination = newDestination.As<MarketDestination>();
    sellAllAction->SetPromptString(destination->bulkSellPromptString);
    sellAllActionSecondary->SetPromptString(destination->bulkSellPromptString + "-secondary");
    const Actions sellAll{sellAllAction, sellAllActionSecondary};
    destination->allowBulkSell ? List(sellAll) : Unlist(sellAll);
    CheckSellAllValidity();
}

// What was on sale is the player's now, but can still be given back.
void SellModeActionHandler::OnItemPickedUp(Ref<GridObject> gridObject) {
    if (gridObject->state == GridObjectState::IN_SHOP) gridObject->state = GridObjectState::JUST_PURCHASED;
    OfferToSell(gridObject);
    CheckSellAllValidity();
}

void SellModeActionHandler::OnItemRemovedFromCursor(Ref<GridObject>) {
    Unlist(SingleActions());
    CheckSellAllValidity();
}

void SellModeActionHandler::OnItemHoveredChanged(Ref<GridObject> gridObject) {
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

void SellModeActionHandler::OfferToSell(Ref<GridObject> gridObject) {
    Unlist(SingleActions());
    if (!gridObject) gridObject = Grids().GetCurrentlyFocusedObject();
    const auto held = Grids().currentlyHeldObject;
    if (!gridObject || (held && held != gridObject)) return;
    if (!DoesStoreTake(*gridObject) || !IsForSale(*gridObject)) return;

    const bool isRefund = gridObject->state == GridObjectState::JUST_PURCHASED;
    const std::string price = MoneyText(ValueOf(*gridObject), MurkwellColorTypeEnum::POSITIVE);
    for (const auto& action : SingleActions()) {
        action->promptString = isRefund ? "prompt.refund" : "prompt.sell";
        SetPromptArgument(*action, price);
    }
    const bool isEquipment = gridObject->ItemData()->itemType == ItemType::EQUIPMENT;
    isEquipment ? List({sellHoldAction, sellHoldActionSecondary}) : List({sellAction, sellActionSecondary});
}

// Every market takes back what it has just sold.
bool SellModeActionHandler::DoesStoreTake(const GridObject& gridObject) const {
    return gridObject.state == GridObjectState::JUST_PURCHASED ||
           DoesStoreAcceptThisItem(*gridObject.ItemData(), false);
}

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

Decimal SellModeActionHandler::ValueOf(const SpatialItemInstance& item) const {
    return GameManager::Instance->ItemManager->GetItemValue(item, BuySellMode::SELL, destination->sellValueModifier);
}

// A purchase is taken back at its price.
Decimal SellModeActionHandler::ValueOf(const GridObject& gridObject) const {
    if (gridObject.state != GridObjectState::JUST_PURCHASED) return ValueOf(*gridObject.spatialItemInstance);
    return GameManager::Instance->ItemManager->GetItemValue(*gridObject.spatialItemInstance, BuySellMode::BUY);
}

void SellModeActionHandler::SellFocusedItem() {
    const auto gridObject = Grids().GetCurrentlyFocusedObject();
    if (!gridObject || !DoesStoreTake(*gridObject)) return;
    // The transfer takes the view away.
    const auto item = gridObject->spatialItemInstance;
    const auto itemData = gridObject->ItemData();
    const Decimal value = ValueOf(*gridObject);
    const bool isRefund = gridObject->state == GridObjectState::JUST_PURCHASED;
    const GridKey shelf = itemData->itemSubtype == ItemSubtype::FISH
                              ? GridKey::NONE
                              : destination->GetGridKeyForItemType(itemData->itemType, itemData->itemSubtype);
    if (!Grids().QuickTransferItemToGrid(gridObject, shelf, destination->allowSellIfGridFull)) {
        return ResetSingleActions(); // a hold starts again from the beginning
    }
    if (!isRefund) AddToSaleTotals(*itemData, value);
    GameManager& game = *GameManager::Instance;
    const Decimal repayment = isRefund ? Decimal(0) : ProcessDebtRepayment(value);
    game.UI->PrepareItemNameForSellNotification(NotificationType::MONEY_GAINED, itemData->itemNameKey,
                                                value - repayment, repayment, isRefund);
    game.AddFunds(value - repayment);
    RecordSoldItem(item);
    Save().RecordShopTransaction(destination->id, game.Time->Day, isRefund ? -value : value);
    GameEvents::Instance->TriggerItemSold(itemData);
}

// What a quest asks for stays on board, unless one sells it by itself.
SellModeActionHandler::Items SellModeActionHandler::GetBulkSellableItemInstances() const {
    const QuestManager& quests = *GameManager::Instance->QuestManager;
    Dictionary<std::string, int> kept;
    Items found;
    for (const GridKey key : {GridKey::INVENTORY, Save().GetCurrentTrawlNetGridKey()}) {
        const auto grid = Save().GetGridByKey(key);
        if (!grid) continue;
        for (const auto& item : grid->GetAllItemsOfType(bulkItemTypesBought, bulkItemSubtypesBought)) {
            const auto itemData = item->GetItemData<SpatialItemData>();
            if (!itemData->canBeSoldInBulkAction || !DoesStoreAcceptThisItem(*itemData, true)) continue;
            if (kept[item->id] < quests.GetNumItemsStillWanted(item->id)) {
                ++kept[item->id];
                continue;
            }
            found.push_back(item);
        }
    }
    return found;
}

void SellModeActionHandler::CheckSellAllValidity() {
    const auto held = Grids().currentlyHeldObject;
    if (held && held->state == GridObjectState::JUST_PURCHASED) {
        sellAllAction->Disable(true);
        return sellAllActionSecondary->Disable(true);
    }
    const Items items = GetBulkSellableItemInstances();
    Decimal total;
    for (const auto& item : items) total += ValueOf(*item);
    for (const auto& action : {sellAllAction, sellAllActionSecondary}) {
        SetPromptArgument(*action, MoneyText(total));
        items.empty() ? action->Disable(true) : action->Enable();
    }
}

void SellModeActionHandler::OnSellAllPressed() {
    Items items = GetBulkSellableItemInstances();
    ResetSingleActions();
    const auto held = Grids().currentlyHeldObject;
    if (held && DoesStoreAcceptThisItem(*held->ItemData(), true)) items.push_back(held->spatialItemInstance);
    Sell(items);
    destinationUI->UpdateSellAllPrompt(GameManager::Instance->Input->GetActiveActionSet());
}

void SellModeActionHandler::Sell(const Items& items) {
    Decimal total;
    for (const auto& item : items) {
        const auto itemData = item->GetItemData<SpatialItemData>();
        const Decimal value = ValueOf(*item);
        total += value;
        AddToSaleTotals(*itemData, value);
        TakeOutOfGrids(item);
        RecordSoldItem(item);
        GameEvents::Instance->TriggerItemSold(itemData);
    }
    GameManager& game = *GameManager::Instance;
    Save().RecordShopTransaction(destination->id, game.Time->Day, total);
    const Decimal repayment = ProcessDebtRepayment(total);
    std::vector<TextArgument> arguments{static_cast<int>(items.size()),
                                        MoneyText(total - repayment, MurkwellColorTypeEnum::POSITIVE, "+")};
    if (repayment > 0) arguments.emplace_back(MoneyText(repayment, MurkwellColorTypeEnum::NEGATIVE, "-"));
    game.UI->ShowNotification(
        NotificationType::MONEY_GAINED,
        repayment > 0 ? "notification.sell-fish-bulk-debt" : destination->bulkSellNotificationString, arguments);
    game.AddFunds(total - repayment);
    CheckSellAllValidity();
}

void SellModeActionHandler::TakeOutOfGrids(const Shared<SpatialItemInstance>& item) {
    const auto net = Save().GetGridByKey(Save().GetCurrentTrawlNetGridKey());
    if (net && std::ranges::count(net->spatialItems, item) > 0) return net->RemoveObjectFromGridData(item, true);
    const auto held = Grids().currentlyHeldObject;
    if (held && held->spatialItemInstance == item) {
        Grids().QuickTransferItemToGrid(held, GridKey::NONE, destination->allowSellIfGridFull);
    } else {
        Save().Inventory().RemoveObjectFromGridData(item, true);
    }
}

// One market keeps a share of each income until the player's debt is paid.
Decimal SellModeActionHandler::ProcessDebtRepayment(const Decimal& income) const {
    if (destination->id != "destination.gm-fishmonger") return 0;
    CustomDebug::EditorLog("[SellModeActionHandler] ProcessDebtRepayment(" + FormatNumber(income) + ")");
    const GameConfigData& config = *GameManager::Instance->GameConfigData;
    const Decimal debt = config.rezazurAzerirDebt - Save().RezazurAzerirRepayments();
    const Decimal share = income * config.rezazurAzerirDebtRepaymentProportion;
    const Decimal repaid = debt > 0 ? Decimal(std::min(debt.ToFloat(), share.ToFloat())) : 0;
    Save().SetRezazurAzerirRepayments(Save().RezazurAzerirRepayments() + repaid.Rounded(2));
    CustomDebug::EditorLog("[SellModeActionHandler] ProcessDebtRepayment() income: " + FormatNumber(income) +
                           ", residual: " + FormatNumber(income - repaid) + ", repaid: " + FormatNumber(repaid));
    return repaid;
}

void TypeSellModeActionHandler::SetDestination(Ref<BaseDestination> newDestination) {
    CustomDebug::EditorLog("[TypeSellModeActionHandler] SetDestination($" + newDestination->Name());
    const auto market = newDestination.As<MarketDestination>();
    bulkItemTypesBought = market->bulkItemTypesBought;
    bulkItemSubtypesBought = market->bulkItemSubtypesBought;
    SellModeActionHandler::SetDestination(newDestination);
}

bool TypeSellModeActionHandler::DoesStoreAcceptThisItem(const SpatialItemData& itemData, bool bulkMode) const {
    if (!bulkMode || destination->itemSubtypesBought == ItemSubtype::ALL) return destination->Buys(itemData);
    return itemData.canBeSoldByPlayer && EnumHelper::Contains(bulkItemTypesBought, itemData.itemType) &&
           EnumHelper::Contains(bulkItemSubtypesBought, itemData.itemSubtype);
}

void SpecificSellModeActionHandler::SetDestination(Ref<BaseDestination> newDestination) {
    CustomDebug::EditorLog("[SpecificSellModeActionHandler] SetDestination($" + newDestination->Name());
    SellModeActionHandler::SetDestination(newDestination);
}

bool SpecificSellModeActionHandler::DoesStoreAcceptThisItem(const SpatialItemData& itemData, bool) const {
    return destination->Buys(itemData);
}

} // namespace murkwell
