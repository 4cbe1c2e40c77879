#pragma once

#include "engine/events/event.h"
#include "windows/construction_panel.h"

namespace murkwell {

class SpatialItemData;

// What was made waits here until the player takes it aboard.
class ItemProductPanel final : public ConstructionGridPanel {
public:
    Event<> OnGridComplete; // he has taken everything

    void SetQuestGridConfig(Asset<QuestGridConfig> config); // none where nothing is made
    bool HasItemsToPickUp() const { return currentGrid && !currentGrid->spatialItems.empty(); }
    void Show() { ShowGrid(); }
    void AddItemToGrid(const SpatialItemData& item); // or to storage, when there is no room

    static void Describe(TypeBuilder<ItemProductPanel>& type);

private:
    void OnStateChanged() override;
};

} // namespace murkwell
