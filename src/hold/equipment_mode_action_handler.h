#pragma once

#include "engine/async/routine.h"
#include "hold/moving_action_handler.h"

namespace murkwell {

// Equipment that is installed in the cargo grid: engines, rods, lights and nets. Installing takes game time.
class EquipmentModeActionHandler final : public MovingActionHandler {
public:
    EquipmentModeActionHandler();

    void OnItemPickedUp(Ref<GridObject> gridObject) override;
    void OnItemPlaceComplete(Ref<GridObject> gridObject, bool result) override;
    void OnItemRemovedFromCursor(Ref<GridObject> gridObject) override;
    void OnItemHoveredChanged(Ref<GridObject> gridObject) override;
    void OnFocusedGridCellChanged(Ref<GridCell> gridCell) override; // only while equipment is held
    void Shutdown() override;

private:
    void FollowHeldEquipment(bool follow);
    void OnCellsUnderItemChanged();
    Routine DoHitTest();
    void ShowInstallTime(const SpatialItemData& itemData);
    void LetGo();

    const Shared<MurkwellPlayerActionHold> pickUpActionHold;
    const Shared<MurkwellPlayerActionPress> pickUpActionPress;
    const Shared<MurkwellPlayerActionHold> placeAction;
    RoutineHandle hitTest;
    GridObjectState currentlySelectedCellState = GridObjectState::NONE;
};

} // namespace murkwell
