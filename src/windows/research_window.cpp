/*
 * Runs the window where research parts are spent and keeps the single hold action that the entries
 * share. An entry hands ShowResearchPrompt a callback and a layer; when the hold completes,
 * HandleResearchActionComplete runs the callback that was stored last. The number on display is
 * read from the ResearchHelper, which is told to recount when the window opens. Show attaches the
 * handlers for inventory and research events and Hide takes them off again, so the two belong
 * together as a pair.
 */
#include "windows/research_window.h"

#include "core/application_events.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/reflection/type_builder.h"
#include "input/murkwell_input_manager.h"
#include "texts/language_manager.h"
#include "ui/basic_button_wrapper.h"
#include "ui/tabbed_panel_container.h"
#include "upgrades/research_helper.h"

namespace murkwell {
namespace {

constexpr float learnSeconds = 0.5f;

}

void ResearchWindow::OnCreated() {
    const auto& controls = *Input().Controls;
    researchAction = MakeShared<MurkwellPlayerActionHold>("prompt.research", controls.Confirm, learnSeconds);
    researchAction->requireAccurateTouchInput = true;
    researchAction->showInTooltip = true;
    researchAction->LocalizationArguments = {R"(<sprite name="cog-icon"/>)"};
    researchAction->OnPressComplete.Add(this, &ResearchWindow::HandleResearchActionComplete);
    // Has to follow the assignment of the arguments, since it announces that they have changed.
    researchAction->TriggerPromptArgumentsChanged();
    PopupWindow::OnCreated();
    tabbedPanel->RequestShowablePanels({0, 1, 2, 3});
}

void ResearchWindow::OnEnabled() {
    Listen(closeButton->OnSelectAction, &ResearchWindow::OnClosePointerEntered);
    Listen(closeButton->OnClick, &ResearchWindow::HideProxy);
}

void ResearchWindow::Show() {
    PopupWindow::Show();
    tabbedPanel->ShowStart();
    tabbedPanel->ShowFinish();
    animatedResearchItemCountImage->SetColour(ColourOf(MurkwellColorTypeEnum::NEGATIVE));
    // The recount comes first, because UpdateResearchItemCount only prints TotalPartCount and does
    // not count for itself.
    Game().ResearchHelper->UpdatePartCount();
    UpdateResearchItemCount();
    Events().TriggerTopUIToggleRequest(false);
    Events().OnItemInventoryChanged.Add(this, &ResearchWindow::OnInventoryItemChanged);
    Events().OnResearchCompleted.Add(this, &ResearchWindow::OnResearchCompleted);
}

void ResearchWindow::Hide(WindowHideMode windowHideMode) {
    PopupWindow::Hide(windowHideMode);
    Events().TriggerTopUIToggleRequest(true);
    Events().OnItemInventoryChanged.Remove(this, &ResearchWindow::OnInventoryItemChanged);
    Events().OnResearchCompleted.Remove(this, &ResearchWindow::OnResearchCompleted);
    tabbedPanel->HideStart();
    tabbedPanel->HideFinish();
}

// A finger comes onto an entry and begins to hold it at once: what is offered already stays as it is.
void ResearchWindow::ShowResearchPrompt(Callback<> promptCompleteAction, ActionLayer actionLayer) {
    if (promptLayer == actionLayer && researchCompleteCallback == promptCompleteAction) return;
    promptLayer = actionLayer;
    researchCompleteCallback = std::move(promptCompleteAction);
    Input().AddActionListener({researchAction}, actionLayer);
}

void ResearchWindow::HideResearchPrompt(ActionLayer actionLayer) {
    // The layer is forgotten only if it is the one that has the prompt. While that is
    // POPUP_WINDOW, a call for another layer leaves promptLayer alone. Once it is NONE, the same
    // callback can be offered again, as the early return of ShowResearchPrompt no longer matches.
    if (promptLayer == actionLayer) promptLayer = ActionLayer::NONE;
    Input().RemoveActionListener({researchAction}, actionLayer);
}

void ResearchWindow::HandleResearchActionComplete() {
    researchCompleteCallback();
    // Readies the action for another hold, since an entry may take several parts and each
    // completed hold spends one.
    researchAction->Reset();
}

void ResearchWindow::UpdateResearchItemCount() {
    researchItemCount->SetText("x" + std::to_string(Game().ResearchHelper->TotalPartCount));
    researchItemCountCopy->SetText(researchItemCount->GetText());
}

void ResearchWindow::OnInventoryItemChanged(Asset<SpatialItemData> spatialItemData) {
    // Changes to other items do not touch the text; it follows researchItemData alone.
    if (spatialItemData == researchItemData) UpdateResearchItemCount();
}

void ResearchWindow::OnClosePointerEntered() { ApplicationEvents::Instance->TriggerUITooltipClearRequested({}, true); }

void ResearchWindow::Describe(TypeBuilder<ResearchWindow>& type) {
    using Me = ResearchWindow;
    type.Base<PopupWindow>();
    type.Fields<&Me::tabbedPanel, &Me::closeButton, &Me::researchItemCount, &Me::researchItemCountCopy,
                &Me::animatedResearchItemCountImage, &Me::researchItemData, &Me::researchCountAnimator>();
}

} // namespace murkwell
