#include "core/application_events.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "screens/grid_ui.h"
#include "ui/slide_panel.h"
#include "ui/ui_controller.h"

namespace murkwell {

void UIController::CheckInventoryPanelTabShouldShow() {}
Ref<RectTransform> UIController::GetTooltipAreaForShowingGrids() const { return tooltipAreaSingleGrid; }
void UIController::OnMaintenanceModeToggled(bool) {}
void UIController::ToggleInventory(bool) {}
void UIController::ToggleInventorySolo(bool) {}
void UIController::ToggleInventoryAndStorage(bool) {}
void UIController::ToggleInventoryAdHoc(bool, const std::vector<int>&) {}
void UIController::ToggleInventoryAll(bool, bool, const std::vector<int>&) {}
void UIController::SetIsShowingQuestGrid(bool val) { IsShowingQuestGrid = val; }
void UIController::ShowDestination(Ref<BaseDestination>) {}
void UIController::HideCurrentDestination(float) {}
Routine UIController::RemoveWindow(UIWindowType windowType) {
    co_await EndOfFrame();
    ApplicationEvents::Instance->TriggerUIWindowToggled(windowType, false);
}
void UIController::HideDialogueView() {}
void UIController::ShowDialoguePortrait(const std::string&) {}
void UIController::HideDialoguePortrait() {}
void UIController::ClearDialogue() {}
void UIController::ClearDialogueViewListener() {}
void UIController::ShowGameOverDialog() {}
void UIController::OnConfirmationResult(const DialogButtonOptions&) {}

void UIController::Describe(TypeBuilder<UIController>& type) {
    type.Base<Component>();
    type.Fields<&UIController::gameCanvasGroup, &UIController::photoModeCanvasGroup, &UIController::topUICanvasGroup,
                &UIController::hudElements, &UIController::HUDCoverScrim, &UIController::tooltipAreaSingleGrid,
                &UIController::tooltipAreaDoubleGrid, &UIController::playerTabUnseenIcon,
                &UIController::cabinPanelUnseenIcon, &UIController::messagesUnseenIcon, &UIController::questsUnseenIcon,
                &UIController::mapUnseenIcon, &UIController::encyclopediaUnseenIcon, &UIController::inventoryGrid,
                &UIController::storageGrid>();
    type.Property<&UIController::showingWindowTypes>("showingWindowTypes");
}

} // namespace murkwell
