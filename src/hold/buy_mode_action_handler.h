/*
 * Declares the handler for buying, which keeps one prompt up to date as the hovered item and the
 * player's funds change.
 */
#pragma once

#include "engine/math/decimal.h"
#include "hold/base_grid_mode_action_handler.h"

namespace murkwell {

class BaseDestination;
class SpatialItemInstance;

// Buys the items of a shop's grids.
class BuyModeActionHandler final : public BaseGridModeActionHandler {
public:
    BuyModeActionHandler();
    void SetDestination(Ref<BaseDestination> market) { destination = market; }

    void OnItemHoveredChanged(Ref<GridObject> gridObject) override;

private:
    void OnFundsChanged();
    void BuyFocusedItem();
    void RecordPurchase(const Shared<SpatialItemInstance>& item, const Decimal& price);

    // Made once and reused for every item; its price argument and enabled state are set anew on
    // each hover.
    const Shared<MurkwellPlayerActionPress> buyAction;
    Ref<BaseDestination> destination;
};

} // namespace murkwell
