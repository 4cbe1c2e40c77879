/*
 * Declares the handler that is at work on the player's own grids. Its public methods receive the
 * grid events, the private tests judge an item without changing anything, and the remaining
 * methods bring the prompts in line with those answers.
 */
#pragma once

#include "hold/moving_action_handler.h"

namespace murkwell {

// Cargo, catches and quest grids: what is not bolted down can be moved, and some of it discarded.
class DefaultActionHandler final : public MovingActionHandler {
public:
    DefaultActionHandler();

    void OnItemPickedUp(Ref<GridObject> gridObject) override;
    void OnItemPlaceComplete(Ref<GridObject> gridObject, bool result) override;
    void OnItemRemovedFromCursor(Ref<GridObject> gridObject) override;
    void OnItemHoveredChanged(Ref<GridObject> gridObject) override;
    void OnFocusedGridCellChanged(Ref<GridCell> gridCell) override;

private:
    void OnDiscardPressed();
    void OnTakeOnBoardPressed();
    void OnHarvestMinigameToggled(bool enabled);
    bool CanPickUp(const Ref<GridObject>& gridObject) const;
    bool CanPlace(const Ref<GridObject>& gridObject, const Ref<GridCell>& destinationCell) const;
    // Stricter than CanPickUp in some ways and looser in others: it accepts a held item and one
    // that isn't freely movable, but also heeds the item's discard rules.
    bool CanDiscard(const Ref<GridObject>& gridObject) const;
    // Takes the prompt away when the item can't be discarded, so callers needn't check first and
    // may pass none.
    void TryAddDiscardAction(const Ref<GridObject>& gridObject);
    void OfferToTakeOnBoard(const Ref<GridObject>& gridObject);

    // The actions live as long as the handler; events only list and unlist them.
    const Shared<MurkwellPlayerActionPress> pickUpAction;
    const Shared<MurkwellPlayerActionPress> placeAction;
    const Shared<MurkwellPlayerActionHold> discardAction;
    const Shared<MurkwellPlayerActionPress> takeOnBoardAction; // out of the net
    bool isInHarvestMinigame = false;
};

} // namespace murkwell
