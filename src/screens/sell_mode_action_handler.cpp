/*
 * Sets up the ways to sell, one item or all of them, and ties each to a primary and a secondary
 * control. A press and a longer hold both lead to SellFocusedItem, while the two sell-all holds
 * lead to OnSellAllPressed. The destination is kept as a market, and the two derived handlers pass
 * theirs on to the same setter. Shutdown retires all six actions before the base class shuts down.
 */
#include "screens/sell_mode_action_handler.h"

#include "docks/market_destination.h"
#include "docks/market_destination_ui.h"
#include "input/murkwell_control_bindings.h"
#include "screens/grid_cell.h"
#include "screens/grid_object.h"

namespace murkwell {
namespace {

// Both times can apply to one control, SellItem: a hold of 0.6 seconds is past the 0.5 for selling
// everything but short of the 0.75 for a single item.
constexpr float equipmentHoldTimeSec = 0.75f;
constexpr float sellAllHoldTimeSec = 0.5f;

} // namespace

// The primary actions carry display options and a priority; the secondary ones are made with
// default options, so they ask for no prompt of their own. SellItem serves three actions here, a
// press and two holds, so take care over which of them are active together.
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
    // A plain sale listens to the end of the press, the held one below to the completion of the
    // hold. Both call the same method, so it can't tell from its arguments which of them fired.
    sellAction->OnPressEnd.Add(this, &SellModeActionHandler::SellFocusedItem);
    sellActionSecondary->OnPressEnd.Add(this, &SellModeActionHandler::SellFocusedItem);
    sellHoldAction->OnPressComplete.Add(this, &SellModeActionHandler::SellFocusedItem);
    sellHoldActionSecondary->OnPressComplete.Add(this, &SellModeActionHandler::SellFocusedItem);
    for (const auto& action : {sellAllAction, sellAllActionSecondary}) {
        // The argument fills the prompt's text and starts at zero money, so that the prompt has a
        // value before any total is known.
        action->LocalizationArguments = {"$0.00"};
        action->OnPressComplete.Add(this, &SellModeActionHandler::OnSellAllPressed);
    }
}

void SellModeActionHandler::SetDestination(Ref<BaseDestination> newDestination) {
    // The base type is narrowed to MarketDestination here, so the rest of the class can use the
    // market's own members without casting again.
    destination = newDestination.As<MarketDestination>();
}

void SellModeActionHandler::OnItemPickedUp(Ref<GridObject>) {}
void SellModeActionHandler::OnItemRemovedFromCursor(Ref<GridObject>) {}
void SellModeActionHandler::OnItemHoveredChanged(Ref<GridObject>) {}
void SellModeActionHandler::OnFocusedGridCellChanged(Ref<GridCell>) {}
void SellModeActionHandler::SellFocusedItem() {}
void SellModeActionHandler::OnSellAllPressed() {}
void SellModeActionHandler::CheckSellAllValidity() {}

void SellModeActionHandler::Shutdown() {
    // This list has to match the actions made in the constructor; one left out would not be
    // retired here.
    Retire({sellAction, sellActionSecondary, sellHoldAction, sellHoldActionSecondary, sellAllAction,
            sellAllActionSecondary});
    BaseGridModeActionHandler::Shutdown();
}

// Forwards to the base setter, which does the narrowing. Anything that depends on the kind of
// market belongs after that call, when destination is already set.
void TypeSellModeActionHandler::SetDestination(Ref<BaseDestination> newDestination) {
    SellModeActionHandler::SetDestination(newDestination);
}
bool TypeSellModeActionHandler::DoesStoreAcceptThisItem(const SpatialItemData&, bool) const { return false; }
void SpecificSellModeActionHandler::SetDestination(Ref<BaseDestination> newDestination) {
    SellModeActionHandler::SetDestination(newDestination);
}
bool SpecificSellModeActionHandler::DoesStoreAcceptThisItem(const SpatialItemData&, bool) const { return false; }

} // namespace murkwell
