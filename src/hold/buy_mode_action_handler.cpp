/*
 * Offers the shop item under the cursor for its price and, on a press, puts it in the player's
 * hand and takes the money. Hovering and changes of funds both lead to OnItemHoveredChanged, which
 * decides whether the prompt is listed and enabled. The press checks everything again, picks the
 * item up, and only then charges, records the purchase and moves the cursor to the cargo. The
 * destination has to be set before the first purchase, since its id goes into the record.
 */
#include "hold/buy_mode_action_handler.h"

#include "core/game_events.h"
#include "core/game_manager.h"
#include "docks/destination.h"
#include "hold/cursor_proxy.h"
#include "hold/grid_manager.h"
#include "hold/grid_object.h"
#include "hold/grid_ui.h"
#include "input/murkwell_control_bindings.h"
#include "input/murkwell_input_manager.h"
#include "items/item_manager.h"
#include "saves/save_data.h"
#include "sea/time_controller.h"
#include "texts/number_text.h"
#include "ui/player_tabs.h"
#include "ui/tabbed_panel_container.h"
#include "ui/ui_controller.h"

namespace murkwell {
namespace {

// Both the prompt and the purchase take the price from here, so the player is charged by the same
// rule as the one shown.
Decimal PriceOf(const GridObject& gridObject) {
    return Items().GetItemValue(*gridObject.spatialItemInstance, BuySellMode::BUY);
}

// The cursor goes where the new item fits.
void MoveToCargo() {
    const GameManager& game = Game();
    // WaitForTooltip has to come before the cell is chosen below, so that a touch cursor doesn't
    // jump back to the finger meanwhile.
    if (game.GridManager->IsShowingGrid()) {
        game.GridManager->cursorProxy->WaitForTooltip();
        game.GridManager->ClearLastSelectedCell();
    }
    // The net takes no purchase, and a controller can't leave its tab with one.
    const auto& tabs = game.UI->playerTabbedPanel;
    if (game.Input->IsUsingController() && tabs->currentIndex == PlayerTab::NET)
        tabs->ShowNewPanel(PlayerTab::CARGO, true);
    game.UI->inventoryGrid->SelectMostSuitableCellForObjectPlacement();
}

} // namespace

BuyModeActionHandler::BuyModeActionHandler()
    : BaseGridModeActionHandler(GridMode::BUY),
      buyAction(MakeAction<MurkwellPlayerActionPress>(
          {.showInTooltip = true, .requireAccurateTouchInput = true, .priority = 3}, "prompt.buy",
          Controls().BuyItem)) {
    buyAction->OnPressComplete.Add(this, &BuyModeActionHandler::BuyFocusedItem);
    Listen(Events().OnPlayerFundsChanged, &BuyModeActionHandler::OnFundsChanged);
}

// Accepts none, which takes the prompt away. So does a full hand, because the purchase has to go
// onto the cursor.
void BuyModeActionHandler::OnItemHoveredChanged(Ref<GridObject> gridObject) {
    const bool isOnSale = gridObject && gridObject->state == GridObjectState::IN_SHOP;
    if (!isOnSale || Grids().currentlyHeldObject) return Unlist({buyAction});
    const Decimal price = PriceOf(*gridObject);
    // Exact funds are enough: 50 buys an item for 50, 49 doesn't.
    const bool canAfford = Record().Funds() >= price;
    const auto colour = canAfford ? MurkwellColorTypeEnum::NEUTRAL : MurkwellColorTypeEnum::NEGATIVE;
    List({buyAction});
    SetPromptArgument(*buyAction, MoneyText(price, colour));
    // An item that costs too much keeps its prompt, disabled and with the price in the negative
    // colour, so the player still sees what it costs.
    canAfford ? buyAction->Enable() : buyAction->Disable(false);
}

// A sale or a payment can change what is affordable while the cursor stays still, so the hovered
// item is judged again.
void BuyModeActionHandler::OnFundsChanged() { OnItemHoveredChanged(Grids().currentlyHoveredObject); }

// Nobody pays for what doesn't come onto the cursor.
void BuyModeActionHandler::BuyFocusedItem() {
    const auto gridObject = Grids().GetCurrentlyFocusedObject();
    // The press acts on the focused object, which is checked afresh instead of relying on what the
    // last hover found.
    if (!gridObject || gridObject->state != GridObjectState::IN_SHOP || !gridObject->parentGrid) return;
    const Decimal price = PriceOf(*gridObject);
    if (Record().Funds() < price || !gridObject->ItemData()->GetCanBeMoved()) return;
    gridObject->parentGrid->PickUpObject(gridObject);
    // The held object is the proof that the pick-up worked. If it is anything else, the method
    // ends before any money moves.
    if (Grids().currentlyHeldObject != gridObject) return;
    Game().AddFunds(-price);
    Unlist({buyAction});
    RecordPurchase(gridObject->spatialItemInstance, price);
    MoveToCargo();
}

// Runs after the payment. The shop's transaction is filed under the destination and the current
// day, the item's under its own id.
void BuyModeActionHandler::RecordPurchase(const Shared<SpatialItemInstance>& item, const Decimal& price) {
    Events().TriggerItemPurchased(item->GetItemData<SpatialItemData>());
    Items().SetItemSeen(item);
    Record().RecordShopTransaction(destination->id, Clock().Day, price);
    Record().RecordItemTransaction(item->id, false);
}

} // namespace murkwell
