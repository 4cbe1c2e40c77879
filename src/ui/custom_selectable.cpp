/*
 * Switches a selectable off when an item is picked up, and on again when the item leaves the
 * cursor or is placed. When the control is selected, it clears the selection in the grids and
 * hides their cursor.
 */
#include "ui/custom_selectable.h"

#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/reflection/type_builder.h"
#include "hold/cursor_proxy.h"
#include "hold/grid_manager.h"
#include "hold/grid_object.h"

namespace murkwell {

void CustomSelectable::OnEnabled() {
    // Without the item events the selectable is left as it is, but OnSelect still does its work.
    if (!subscribeToItemEvents || !GameEvents::Instance) return;
    Listen(Events().OnItemPickedUp, &CustomSelectable::OnItemPickedUp);
    Listen(Events().OnItemRemovedFromCursor, &CustomSelectable::OnItemRemovedFromCursor);
    Listen(Events().OnItemPlaceComplete, &CustomSelectable::OnItemPlaceComplete);
    const auto grids = Game().GridManager;
    // The item may have been put down before this was enabled, and no event will tell of that now.
    // So with nothing held, or no grids, the selectable is switched on here.
    if (!grids || !grids->IsCurrentlyHoldingObject()) selectable->SetInteractable(true);
}

void CustomSelectable::OnItemPickedUp(Ref<GridObject>) { selectable->SetInteractable(false); }
void CustomSelectable::OnItemRemovedFromCursor(Ref<GridObject>) { selectable->SetInteractable(true); }

void CustomSelectable::OnItemPlaceComplete(Ref<GridObject>, bool result) {
    // A placement that failed changes nothing: the selectable waits for one that succeeds or for
    // the item to leave the cursor.
    if (result) selectable->SetInteractable(true);
}

void CustomSelectable::OnSelect(const CanvasEvent&) {
    const auto grids = Game().GridManager;
    if (!grids) return;
    grids->OnSelectUpdate(nullptr);
    if (grids->cursorProxy) grids->cursorProxy->Hide();
}

void CustomSelectable::Describe(TypeBuilder<CustomSelectable>& type) {
    type.Base<Component>();
    type.Fields<&CustomSelectable::selectable, &CustomSelectable::subscribeToItemEvents>();
}

} // namespace murkwell
