/*
 * Opens and closes the inventory, the dock's destinations, the conversation view and the game over
 * dialog. Opening a destination hides the dock and records its screen; closing undoes both and
 * reports the window as closed at the end of the frame. Both paths finish by deciding afresh
 * whether the inventory tab shows, since isAtDestination may have changed. The game over dialog
 * sends its answer back to OnConfirmationResult, which has the loader reload the game or return to
 * the title.
 */
#include "boat/player.h"
#include "core/application_events.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "docks/base_destination_ui.h"
#include "docks/dock.h"
#include "docks/dock_ui.h"
#include "docks/market_destination.h"
#include "engine/canvas/canvas_tweens.h"
#include "hold/grid_manager.h"
#include "hold/inventory_panel_tab.h"
#include "input/murkwell_input_manager.h"
#include "start/scene_loader.h"
#include "story/murkwell_dialogue_view.h"
#include "ui/dialog_manager.h"
#include "ui/player_tabs.h"
#include "ui/slide_panel.h"
#include "ui/tabbed_panel_container.h"
#include "ui/text_banner_with_subtitle_ui.h"
#include "ui/ui_controller.h"

namespace murkwell {
namespace {

constexpr float dockDelaySeconds = 0.2f;
constexpr float gameOverFadeSeconds = 0.4f;

const std::vector<int> cargoTab{PlayerTab::CARGO};
const std::vector<int> cargoAndStorageTabs{PlayerTab::CARGO, PlayerTab::STORAGE};
const std::vector<int> playerTabs{PlayerTab::CABIN, PlayerTab::CARGO, PlayerTab::NET};

} // namespace

// It leads to the cargo wherever nothing else is going on.
void UIController::CheckInventoryPanelTabShouldShow() {
    if (!inventoryPanelTab) return;
    const auto& boat = Game().Player;
    // With no boat this is false, and the tab then depends on the dock or on the cargo being open.
    const bool isAtSea = !IsHarvesting && boat && !boat->IsDocked;
    const bool isCargoOpen = inventorySlidePanel && inventorySlidePanel->willShow;
    // Any one of these hides the tab, whatever speaks for it. In port with {DOCK} alone it shows;
    // once ShowDestination has set isAtDestination it goes, even with the cargo open.
    const bool isElsewhere = IsShowing(UIWindowType::DIALOGUE) || isAtDestination || IsInCutscene ||
                             Input().GetActiveActionLayer() == ActionLayer::PHOTO_MODE;
    inventoryPanelTab->object->SetActive((IsOnlyDockShowing() || isAtSea || isCargoOpen) && !isElsewhere);
}

Ref<RectTransform> UIController::GetTooltipAreaForShowingGrids() const {
    // None or one active grid gives the single area, two or more the double.
    return Grids().GetNumActiveGrids() < 2 ? tooltipAreaSingleGrid : tooltipAreaDoubleGrid;
}

void UIController::OnMaintenanceModeToggled(bool enabled) {
    if (repairModeBanner) enabled ? repairModeBanner->AnimateIn() : repairModeBanner->AnimateOut();
}

void UIController::ToggleInventory(bool show) {
    // The tabs are requested on closing as well, unlike in ToggleInventoryAll.
    playerTabbedPanel->RequestShowablePanels(playerTabs);
    inventorySlidePanel->Toggle(show, false, false);
    const auto dock = Game().Player->CurrentDock;
    // The dock's screen and the inventory take turns: one goes as the other comes. Without a
    // current dock there is nothing to swap.
    if (dock) show ? dockUI->HideUI() : dockUI->Show(dock, dockDelaySeconds);
}

void UIController::ToggleInventorySolo(bool showing) { ToggleInventoryAll(showing, false, cargoTab); }
void UIController::ToggleInventoryAndStorage(bool showing) { ToggleInventoryAll(showing, false, cargoAndStorageTabs); }
void UIController::ToggleInventoryAdHoc(bool showing, const std::vector<int>& showablePanels) {
    ToggleInventoryAll(showing, false, showablePanels);
}

void UIController::ToggleInventoryAll(bool showing, bool canInterrupt, const std::vector<int>& playerTabsToShow) {
    if (showing) playerTabbedPanel->RequestShowablePanels(playerTabsToShow);
    inventorySlidePanel->Toggle(showing, canInterrupt, false);
}

void UIController::SetIsShowingQuestGrid(bool val) {
    // Set before the event, so that listeners reading the flag find the new value.
    IsShowingQuestGrid = val;
    Events().TriggerQuestGridViewChange();
}

void UIController::ShowDestination(Ref<BaseDestination> destination) {
    if (destination.As<UndockDestination>()) dockUI->Leave();
    if (const auto screen = ScreenOf(destination)) {
        // The record is complete before Show runs, so anything the screen calls back into finds
        // the new destination.
        isAtDestination = true;
        currentDestination = destination;
        currentDestinationUI = screen;
        dockUI->HideUI();
        screen->Show(destination);
    }
    CheckInventoryPanelTabShouldShow();
}

// A shipyard is a market too.
Ref<BaseDestinationUI> UIController::ScreenOf(const Ref<BaseDestination>& destination) const {
    // Asked ahead of the market, or a shipyard would be given marketDestinationUI.
    if (destination.As<ShipyardDestination>()) return shipyardDestinationUI;
    if (destination.As<MarketDestination>()) return marketDestinationUI;
    if (destination.As<StorageDestination>()) return storageDestinationUI;
    if (destination.As<CharacterDestination>()) return characterDestinationUI;
    if (destination.As<RestDestination>()) return restDestinationUI;
    if (destination.As<ResearchDestination>()) return researchDestinationUI;
    if (destination.As<UpgradeDestination>()) return upgradeDestinationUI;
    if (destination.As<ConstructableDestination>()) return constructableDestinationUI;
    if (destination.As<OverflowStorageDestination>()) return overflowStorageUI;
    // ShowDestination then records no destination.
    return {};
}

void UIController::HideCurrentDestination(float dockDelay) {
    if (currentDestinationUI) {
        currentDestinationUI->Hide();
        // The window type is passed by value, because currentDestinationUI is cleared just below,
        // before the routine gets to use it.
        StartRoutine(RemoveWindow(currentDestinationUI->windowType));
    }
    currentDestination = nullptr;
    currentDestinationUI = nullptr;
    // Cleared before the tab is decided below, which would otherwise stay hidden.
    isAtDestination = false;
    HideDialogueView();
    dockUI->Show(Game().Player->CurrentDock, dockDelay);
    CheckInventoryPanelTabShouldShow();
}

Routine UIController::RemoveWindow(UIWindowType windowType) {
    co_await EndOfFrame();
    ApplicationEvents::Instance->TriggerUIWindowToggled(windowType, false);
}

void UIController::HideDialogueView() {
    // Lets HideCurrentDestination call this for every destination, with or without a conversation.
    if (!dialogueView || !IsShowing(UIWindowType::DIALOGUE)) return;
    dialogueView->Hide();
    ApplicationEvents::Instance->TriggerUIWindowToggled(UIWindowType::DIALOGUE, false);
}

void UIController::ShowDialoguePortrait(const std::string& id) {
    if (dialogueView) dialogueView->ShowPortrait(id);
}

void UIController::HideDialoguePortrait() {
    if (dialogueView) dialogueView->HidePortrait(true);
}

void UIController::ClearDialogue() {
    if (dialogueView) dialogueView->ClearDialogue();
}

void UIController::ClearDialogueViewListener() {
    if (dialogueView) dialogueView->ClearDialogueViewListener();
}

void UIController::ShowGameOverDialog() {
    // The fade starts before the dialog is asked for and isn't waited on.
    if (gameCanvasGroup) TweenAlpha(*gameCanvasGroup, 0, gameOverFadeSeconds).Unscaled();
    const DialogOptions options{
        .text = "dialog.game-over",
        .buttonOptions = {{.buttonString = "button.return-to-menu", .id = static_cast<int>(GameOverDialogResult::MENU)},
                          {.buttonString = "button.load-last-save",
                           .id = static_cast<int>(GameOverDialogResult::RELOAD)}},
        .disableGameCanvas = true,
        .showScrim = true,
        .useDeathScreenPopup = true};
    Game().DialogManager->ShowDialog(options, {this, &UIController::OnConfirmationResult});
}

void UIController::OnConfirmationResult(const DialogButtonOptions& chosen) {
    const auto& loader = Game().Loader;
    // The menu button comes back with id 1, which is MENU and loads the title; id 0 is RELOAD.
    const auto result = static_cast<GameOverDialogResult>(chosen.id);
    if (result == GameOverDialogResult::RELOAD) loader->ReloadGame();
    if (result == GameOverDialogResult::MENU) loader->LoadTitleFromGame();
}

} // namespace murkwell
