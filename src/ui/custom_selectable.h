#pragma once

#include "core/prelude.h"
#include "engine/canvas/selectable.h"
#include "engine/objects/component.h"

namespace murkwell {

class GridObject;

// Keeps a selectable dead while the player holds an item, and takes the cursor out of the grids when it is selected.
class CustomSelectable final : public Component, public SelectHandler {
public:
    Ref<Selectable> selectable;
    bool subscribeToItemEvents = true;

    void OnSelect(const CanvasEvent& event) override;

    static void Describe(TypeBuilder<CustomSelectable>& type);

private:
    void OnEnabled() override;
    void OnItemPickedUp(Ref<GridObject> gridObject);
    void OnItemRemovedFromCursor(Ref<GridObject> gridObject);
    void OnItemPlaceComplete(Ref<GridObject> gridObject, bool result);
};

} // namespace murkwell
