/*
 * Splits selling into a shared base and two final handlers, each of which brings its own GridMode
 * and its own answer to what its market accepts. The base keeps the destination, the bulk filters
 * and the button actions. Cursor, hover and focus events arrive through the overridden hooks, and
 * a change in the inventory leads straight to CheckSellAllValidity.
 */
#pragma once

#include <string>

#include "engine/math/decimal.h"
#include "hold/base_grid_mode_action_handler.h"
#include "items/item_enums.h"

namespace murkwell {

class BaseDestination;
class MarketDestination;
class MarketDestinationUI;
class SpatialItemInstance;

// Sells the player's items to a market, one by one or all that it buys in bulk, and takes back what was just bought.
class SellModeActionHandler : public BaseGridModeActionHandler {
public:
    virtual void SetDestination(Ref<BaseDestination> newDestination); // a market
    void SetDestinationUI(Ref<MarketDestinationUI> newDestinationUI) { destinationUI = newDestinationUI; }
    // Pure, so the base can't be used by itself. bulkMode lets the answer for a bulk sale differ
    // from the one for a single item.
    virtual bool DoesStoreAcceptThisItem(const SpatialItemData& itemData, bool bulkMode) const = 0;

    void OnItemPickedUp(Ref<GridObject> gridObject) override;
    void OnItemRemovedFromCursor(Ref<GridObject> gridObject) override;
    void OnItemHoveredChanged(Ref<GridObject> gridObject) override;
    void OnFocusedGridCellChanged(Ref<GridCell> gridCell) override;
    void OnItemInventoryChanged(Asset<SpatialItemData>) override { CheckSellAllValidity(); }

protected:
    // Protected, as only the derived handlers know which mode to pass.
    explicit SellModeActionHandler(GridMode mode);

    Ref<MarketDestination> destination;
    // Both filters start at NONE and are open to the derived classes, so that a handler can fit
    // them to its market.
    ItemType bulkItemTypesBought = ItemType::NONE;
    ItemSubtype bulkItemSubtypesBought = ItemSubtype::NONE;

private:
    using Goods = std::vector<Shared<SpatialItemInstance>>;

    Actions SingleActions() const;
    void ResetSingleActions();
    void OfferToSell(Ref<GridObject> gridObject); // without one, what is focused
    bool IsForSale(const GridObject& gridObject) const;
    Decimal ValueOf(const SpatialItemInstance& item) const;
    Decimal ValueOf(const GridObject& gridObject) const;
    void SellFocusedItem();

    // The list holds shared handles, so the items stay alive while a sale works through them, even
    // after a grid has let go of its own.
    Goods GetBulkSellableItemInstances() const;
    void CheckSellAllValidity();
    void OnSellAllPressed();
    void Sell(const Goods& items);
    void TakeOutOfGrids(const Shared<SpatialItemInstance>& item);

    // const fixes the pointers and not the actions: the set is made with the handler, while the
    // state of each action can still change.
    const Shared<MurkwellPlayerActionPress> sellAction;
    const Shared<MurkwellPlayerActionPress> sellActionSecondary;
    const Shared<MurkwellPlayerActionHold> sellHoldAction; // for equipment
    const Shared<MurkwellPlayerActionHold> sellHoldActionSecondary;
    const Shared<MurkwellPlayerActionHold> sellAllAction;
    const Shared<MurkwellPlayerActionHold> sellAllActionSecondary;
    Ref<MarketDestinationUI> destinationUI;
};

// For markets that buy whole kinds of items.
class TypeSellModeActionHandler final : public SellModeActionHandler {
public:
    TypeSellModeActionHandler() : SellModeActionHandler(GridMode::SELL_TYPE) {}
    void SetDestination(Ref<BaseDestination> newDestination) override;
    bool DoesStoreAcceptThisItem(const SpatialItemData& itemData, bool bulkMode) const override;
};

// For markets that buy only what is on their list.
class SpecificSellModeActionHandler final : public SellModeActionHandler {
public:
    SpecificSellModeActionHandler() : SellModeActionHandler(GridMode::SELL_SPECIFIC) {}
    void SetDestination(Ref<BaseDestination> newDestination) override;
    bool DoesStoreAcceptThisItem(const SpatialItemData& itemData, bool bulkMode) const override;
};

} // namespace murkwell
