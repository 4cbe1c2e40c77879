/*
 * Opens and closes the screens that show the cargo next to a second grid. ConfigureActionHandlers
 * sets up what may be done with the grids, ShowMainUI slides both panels in after the base screen,
 * and leaving slides them out before the base finishes. The storage screen adds one more grid mode
 * to this, while the overflow screen uses the cargo behaviour as it is.
 */
#include "docks/destination_screens.h"

#include "boat/player.h"
#include "core/game_manager.h"
#include "docks/destination.h"
#include "engine/reflection/type_builder.h"
#include "hold/base_grid_mode_action_handler.h"
#include "hold/grid_manager.h"
#include "ui/slide_panel.h"
#include "ui/tabbed_panel_container.h"
#include "ui/ui_controller.h"

namespace murkwell {

void CargoDestinationUI::ShowMainUI() {
    BaseDestinationUI::ShowMainUI();
    Screens().playerTabbedPanel->RequestShowablePanels(destination->playerInventoryTabIndexesToShow);
    inventorySlidePanel->Toggle(true, false, false);
    otherSlidePanel->Toggle(true, false, false);
}

void CargoDestinationUI::ConfigureActionHandlers() {
    const auto& grids = Game().GridManager;
    // In repair mode no handler is added here and the permission to move installed items is not
    // granted.
    if (grids->IsInRepairMode) return;
    grids->AddGridActionHandler(GridMode::DEFAULT);
    grids->AddGridActionHandler(GridMode::EQUIPMENT);
    Game().Player->CanMoveInstalledItems = true;
}

void CargoDestinationUI::OnLeavePressComplete() {
    inventorySlidePanel->Toggle(false, false, false);
    otherSlidePanel->Toggle(false, false, false);
    BaseDestinationUI::OnLeavePressComplete();
}

void StorageDestinationUI::ConfigureActionHandlers() {
    CargoDestinationUI::ConfigureActionHandlers();
    const auto& grids = Game().GridManager;
    // Repair mode is tested again because the early return in the cargo version ends only that
    // call, not this one.
    if (!grids->IsInRepairMode) grids->AddGridActionHandler(GridMode::STORAGE);
}

void CharacterDestinationUI::Describe(TypeBuilder<CharacterDestinationUI>& type) { type.Base<BaseDestinationUI>(); }

void CargoDestinationUI::Describe(TypeBuilder<CargoDestinationUI>& type) {
    type.Base<BaseDestinationUI>();
    type.Fields<&CargoDestinationUI::inventorySlidePanel>();
}

void StorageDestinationUI::Describe(TypeBuilder<StorageDestinationUI>& type) {
    type.Base<CargoDestinationUI>();
    // The panel is a member of the cargo class, but each derived screen registers it under its own
    // name, so the cargo class leaves it out of its own fields.
    type.Field<&StorageDestinationUI::otherSlidePanel>("storageSlidePanel");
}

void OverflowStorageDestinationUI::Describe(TypeBuilder<OverflowStorageDestinationUI>& type) {
    type.Base<CargoDestinationUI>();
    type.Field<&OverflowStorageDestinationUI::otherSlidePanel>("overflowStorageSlidePanel");
}

} // namespace murkwell
