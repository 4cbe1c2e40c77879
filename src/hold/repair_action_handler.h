#pragma once

#include <string>

#include "engine/math/decimal.h"
#include "hold/base_grid_mode_action_handler.h"

namespace murkwell {

// Repairs the hull and worn equipment for money, cell by cell in repair mode or all at once.
class RepairActionHandler final : public BaseGridModeActionHandler {
public:
    RepairActionHandler();

    static std::string GetFormattedCostString(const Decimal& cost); // in the colour of what can't be paid
    static bool CanRepairAll();
    static void RepairAll();               // or nothing, when the funds are too small
    void SetIsOnCargoTab(bool onCargoTab); // of the player's panel

    void OnItemPickedUp(Ref<GridObject> gridObject) override;
    void OnItemPlaceComplete(Ref<GridObject> gridObject, bool result) override;
    void OnItemRemovedFromCursor(Ref<GridObject> gridObject) override;
    void OnItemHoveredChanged(Ref<GridObject> gridObject) override;

private:
    void ToggleRepairMode();
    void OnMaintenanceModeToggled(bool isActive);
    void RefreshRepairAllPrompt();
    void UpdateShowRepairMode();
    void RepairFocusedItem();
    void RepairCell(const GridCell& cell);
    void RepairItem(Ref<GridObject> gridObject);

    const Shared<MurkwellPlayerActionPress> toggleRepairModeAction;
    const Shared<MurkwellPlayerActionHold> repairAllAction;
    const Shared<MurkwellPlayerActionPress> repairAction;
    Decimal repairCost; // of what was hovered last
    bool isOnCargoTab = true;
};

} // namespace murkwell
