/*
 * Runs the upgrade tree and the trip into an upgrade's material grid and back. Show subscribes to
 * the nodes and opens the tab of the current hull; choosing a node quiets the tree and opens the
 * grid panel with the cargo beside it. When the grid tells of its exit, both panels are sent away,
 * and each clears its own flag once it is gone. Only when both flags are down does the tree get
 * its back actions, input layer and nodes again.
 */
#include "windows/upgrade_window.h"

#include <algorithm>

#include "core/application_events.h"
#include "core/custom_debug.h"
#include "core/game_events.h"
#include "core/managers.h"
#include "engine/canvas/canvas_tweens.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "input/murkwell_input_manager.h"
#include "saves/save_data.h"
#include "ui/basic_button_wrapper.h"
#include "ui/controller_focus_grabber.h"
#include "ui/player_tabs.h"
#include "ui/slide_panel.h"
#include "ui/tabbed_panel_container.h"
#include "ui/ui_controller.h"
#include "windows/upgrade_grid_panel.h"
#include "windows/upgrade_node_ui.h"

namespace murkwell {
namespace {

constexpr float scrimSeconds = 0.35f;
const std::vector<int> tabsWithMaterials{PlayerTab::CABIN, PlayerTab::CARGO, PlayerTab::STORAGE};

void Trace(const std::string& text) { CustomDebug::EditorLog("[UpgradeWindow] " + text); }

} // namespace

void UpgradeWindow::OnCreated() {
    PopupWindow::OnCreated();
    enterAction = MakeShared<MurkwellPlayerActionPress>("prompt.show-details", Input().Controls->Confirm);
    enterAction->showInTooltip = true;
    // Four panels, 0 to 3, the same range that Show clamps the hull's tab to.
    tabbedPanel->RequestShowablePanels({0, 1, 2, 3});
}

// Each hull has a tab of its own, but for the fifth, which is at the end of the last one.
void UpgradeWindow::Show() {
    tabbedPanel->ShowStart();
    tabbedPanel->ShowFinish();
    CustomDebug::Log("[UpgradeWindow] Show()");
    PopupWindow::Show();
    // Gathered in ofNodes so that Hide can end them together; without that, a second Show would
    // have each click handled twice.
    for (const auto& node : allNodes) {
        ofNodes.Add(node->OnEntrySelected, this, &UpgradeWindow::OnEntrySelected);
        ofNodes.Add(node->OnEntryHovered, this, &UpgradeWindow::OnEntryHovered);
        ofNodes.Add(node->OnEntryUnhovered, this, &UpgradeWindow::OnEntryUnhovered);
    }
    Events().TriggerTopUIToggleRequest(false);
    for (const auto& part : hullTier5Content) part->SetActive(allowHullTier5Content);
    // Tiers count from 1 and tabs from 0: tier 1 opens tab 0, tier 4 opens tab 3, and tier 5 gives
    // 4, which is clamped to 3.
    tabbedPanel->ShowNewPanel(std::clamp(Record().HullTier() - 1, 0, 3), true);
}

void UpgradeWindow::Hide(WindowHideMode windowHideMode) {
    Trace("Hide()");
    ofNodes.End();
    // The nodes are no longer listened to, so a prompt left by a hovered one has to be taken off
    // here.
    OnEntryUnhovered({});
    PopupWindow::Hide(windowHideMode);
    Events().TriggerTopUIToggleRequest(true);
    tabbedPanel->HideStart();
    tabbedPanel->HideFinish();
}

void UpgradeWindow::OnEntryHovered(Ref<UpgradeNodeUI>) {
    Input().AddActionListener({enterAction}, ActionLayer::POPUP_WINDOW);
}

void UpgradeWindow::OnEntryUnhovered(Ref<UpgradeNodeUI>) {
    Input().RemoveActionListener({enterAction}, ActionLayer::POPUP_WINDOW);
}

void UpgradeWindow::OnEntrySelected(Ref<UpgradeNodeUI> node) {
    // Ties the chosen button to the grabber before the grabber is switched off, ready for when
    // OnSideGridsClosed enables it again.
    node->BasicButtonWrapper->SetSelectable(controllerFocusGrabber);
    ShowUpgradeGrid(node->UpgradeData);
}

void UpgradeWindow::SetNodesInteractable(bool interactable) const {
    for (const auto& node : allNodes) node->SetInteractable(interactable);
}

void UpgradeWindow::ShowUpgradeGrid(Asset<UpgradeData> upgradeData) {
    // Comes first, so that no second node can be clicked while this grid is open.
    SetNodesInteractable(false);
    ApplicationEvents::Instance->TriggerUITooltipClearRequested({}, true); // a finger leaves it behind
    // Both go up together, whatever the panels do next, so the tree can't come back until each has
    // reported its end.
    questGridShowing = inventoryGridShowing = true;
    controllerFocusGrabber->SetEnabled(false);
    // Back must not close the window under an open grid. OnSideGridsClosed puts these two on
    // again.
    Input().RemoveActionListener({backAction, backActionSecondary}, ActionLayer::POPUP_WINDOW);
    Input().SetActiveActionLayer(ActionLayer::UI_WINDOW);
    Screens().SetIsShowingQuestGrid(true);
    Screens().upgradeGridPanel->Show(upgradeData);
    Screens().ToggleInventoryAdHoc(true, tabsWithMaterials);
    tabbedPanel->DisableTabShortcuts();
    tabbedPanel->SetHasFocus(false);
    FadeScrim(true);
    Screens().upgradeGridPanel->ExitEvent.Add(this, &UpgradeWindow::OnQuestGridExitEvent);
}

// A panel that is away already tells of nothing any more.
void UpgradeWindow::OnQuestGridExitEvent(int response) {
    Trace("OnQuestGridExitEvent(" + std::to_string(response) + ")");
    UpgradeGridPanel& panel = *Screens().upgradeGridPanel;
    // Taken off before the panel is hidden, so each opening answers one exit and nothing raised on
    // the way out leads back in here.
    panel.ExitEvent.Remove(this, &UpgradeWindow::OnQuestGridExitEvent);
    panel.Hide();
    if (Screens().inventorySlidePanel->willShow) Screens().ToggleInventoryAll(false, true, {});
    Screens().inventorySlidePanel->OnHideFinish.Add(this, &UpgradeWindow::OnInventoryGridPanelClosed);
    panel.SlidePanel->OnHideFinish.Add(this, &UpgradeWindow::OnUpgradeGridPanelClosed);
    FadeScrim(false);
    // A panel that is already gone would never raise OnHideFinish, so its handler is called by
    // hand. That handler also removes the subscription just made, and no late call can follow.
    if (!Screens().inventorySlidePanel->isShowing) OnInventoryGridPanelClosed();
    if (!panel.SlidePanel->isShowing) OnUpgradeGridPanelClosed();
}

void UpgradeWindow::OnUpgradeGridPanelClosed() {
    Trace("OnUpgradeGridPanelClosed()");
    Screens().upgradeGridPanel->SlidePanel->OnHideFinish.Remove(this, &UpgradeWindow::OnUpgradeGridPanelClosed);
    questGridShowing = false;
    tabbedPanel->SetHasFocus(true);
    tabbedPanel->EnableTabShortcuts();
    EvaluateSidePanelsClosed();
}

void UpgradeWindow::OnInventoryGridPanelClosed() {
    Trace("OnInventoryGridPanelClosed()");
    Screens().inventorySlidePanel->OnHideFinish.Remove(this, &UpgradeWindow::OnInventoryGridPanelClosed);
    inventoryGridShowing = false;
    EvaluateSidePanelsClosed();
}

void UpgradeWindow::EvaluateSidePanelsClosed() {
    Trace("EvaluateSidePanelsClosed()");
    // Either panel may finish first. If the cargo goes first, its flag drops but questGridShowing
    // is still true and nothing happens; the grid panel's end then finds both down and wakes the
    // tree once.
    if (!questGridShowing && !inventoryGridShowing) OnSideGridsClosed();
}

// Undoes what ShowUpgradeGrid set up, except for the scrim and the tabs, which were given back
// earlier on the way out.
void UpgradeWindow::OnSideGridsClosed() {
    Trace("OnSideGridsClosed()");
    Screens().SetIsShowingQuestGrid(false);
    Input().AddActionListener({backAction, backActionSecondary}, ActionLayer::POPUP_WINDOW);
    Input().SetActiveActionLayer(ActionLayer::POPUP_WINDOW);
    SetNodesInteractable(true);
    for (const auto& node : allNodes) node->RefreshUI(); // materials may have gone
    // Last, when the nodes take input again and show their new state.
    controllerFocusGrabber->SetEnabled(true);
}

// It holds pointers off as soon as it comes, and until it has gone.
void UpgradeWindow::FadeScrim(bool show) {
    // Stops a fade still under way, so two never pull at the alpha at once when the grid is closed
    // and opened quickly.
    coverScrimTween.Kill();
    coverScrimTween = TweenAlpha(*coverScrimCanvasGroup, show ? 1 : 0, scrimSeconds);
    if (!show) {
        coverScrimTween.OnCompleted(this, &UpgradeWindow::OnScrimFaded);
        return;
    }
    coverScrimCanvasGroup->SetInteractable(false);
    coverScrimCanvasGroup->SetBlocksRaycasts(true);
}

void UpgradeWindow::OnScrimFaded() {
    coverScrimCanvasGroup->SetInteractable(false);
    coverScrimCanvasGroup->SetBlocksRaycasts(false);
}

void UpgradeWindow::Describe(TypeBuilder<UpgradeWindow>& type) {
    type.Base<PopupWindow>();
    // allowHullTier5Content is not among these, as it comes through its setter.
    type.Fields<&UpgradeWindow::tabbedPanel, &UpgradeWindow::allNodes, &UpgradeWindow::coverScrimCanvasGroup,
                &UpgradeWindow::controllerFocusGrabber, &UpgradeWindow::hullTier5Content>();
}

} // namespace murkwell
