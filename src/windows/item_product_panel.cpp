/*
 * Keeps finished products in a saved grid until they are picked up, and passes on what doesn't
 * fit. SetQuestGridConfig chooses the grid that the other methods use.
 */
#include "windows/item_product_panel.h"

#include "core/custom_debug.h"
#include "core/managers.h"
#include "engine/reflection/type_builder.h"
#include "saves/save_data.h"
#include "story/quest_grid_config.h"
#include "story/quest_grid_panel.h"
#include "ui/ui_controller.h"

namespace murkwell {

void ItemProductPanel::SetQuestGridConfig(Asset<QuestGridConfig> config) {
    questGridConfig = std::move(config);
    // The parameter has been moved from, so only the member is read. Without a config there is no
    // grid; a grid not yet in the save is created.
    currentGrid = questGridConfig ? Record().GetGridByKey(questGridConfig->gridKey) : nullptr;
    if (questGridConfig && !currentGrid) currentGrid = QuestGridPanel::CreateGridWithConfig(*questGridConfig, true);
}

void ItemProductPanel::AddItemToGrid(const SpatialItemData& item) {
    if (currentGrid && currentGrid->FindSpaceAndAddObjectToGridData(&item, false)) return;
    CustomDebug::EditorLog("[ItemProductPanel] AddItemToGrid(" + item.id + ") found no room.");
    // Storage is tried before the overflow, and the notification follows in either case.
    if (!Record().Storage().FindSpaceAndAddObjectToGridData(&item, false)) {
        Record().OverflowStorage().FindSpaceAndAddObjectToGridData(&item, false);
    }
    Screens().ShowNotification(NotificationType::ERROR, "notification.upgrade.items-sent-to-overflow");
}

void ItemProductPanel::OnStateChanged() {
    // Raised at every change that finds the grid complete, so possibly more than once.
    if (IsComplete()) OnGridComplete.Raise();
}

void ItemProductPanel::Describe(TypeBuilder<ItemProductPanel>& type) { type.Base<ConstructionGridPanel>(); }

} // namespace murkwell
