/*
 * Sets up the buy action for the grid's BUY mode and binds its completed press to this handler,
 * until Shutdown takes it back.
 */
#include "screens/buy_mode_action_handler.h"

#include "docks/destination.h"
#include "input/murkwell_control_bindings.h"
#include "screens/grid_object.h"

namespace murkwell {

BuyModeActionHandler::BuyModeActionHandler()
    : BaseGridModeActionHandler(GridMode::BUY),
      buyAction(MakeAction<MurkwellPlayerActionPress>(
          {.showInTooltip = true, .requireAccurateTouchInput = true, .priority = 3}, "prompt.buy",
          Controls().BuyItem)) {
    buyAction->OnPressComplete.Add(this, &BuyModeActionHandler::BuyFocusedItem);
}

void BuyModeActionHandler::OnItemHoveredChanged(Ref<GridObject>) {}
void BuyModeActionHandler::BuyFocusedItem() {}

void BuyModeActionHandler::Shutdown() {
    // The handler's own action goes first, while the base is still working.
    Retire({buyAction});
    BaseGridModeActionHandler::Shutdown();
}

} // namespace murkwell
