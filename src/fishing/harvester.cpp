/*
 * Runs harvest mode as the enabled state of this component: OnEnabled sets up input, camera,
 * inventory and view, and OnDisabled takes them down. The view depends on IsAtrophyMode, then
 * IsCrabBaitMode, then CurrentHarvestPOI, so these must be set before SetEnabled(true). Leaving
 * becomes possible once the inventory panel has finished showing, and is withdrawn while an item
 * is held.
 */
#include "fishing/harvester.h"

#include "core/custom_debug.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/cameras/best_shot_camera.h"
#include "engine/cameras/free_look_camera.h"
#include "engine/reflection/type_builder.h"
#include "fishing/harvest_minigame_view.h"
#include "fishing/harvest_poi.h"
#include "fishing/occasional_grid_panel.h"
#include "fishing/quick_harvest_grid_panel.h"
#include "hold/grid_manager.h"
#include "hold/grid_object.h"
#include "input/murkwell_input_manager.h"
#include "input/murkwell_player_action.h"
#include "sound/audio_player.h"
#include "ui/slide_panel.h"
#include "ui/ui_controller.h"

namespace murkwell {
namespace {

UIController& Interface() { return *Game().UI; }

// When a game ends in harvest mode, its screens may have gone before the boat.
bool IsGameLeaving() {
    const auto& game = GameManager::Instance;
    return !GameEvents::Instance || !game || !game->GridManager || !game->UI || !game->UI->inventorySlidePanel ||
           !game->UI->harvestMinigameView;
}

} // namespace

void Harvester::OnCreated() {
    const auto& controls = *Input().Controls;
    leaveAction = MakeShared<MurkwellPlayerActionPress>("prompt.leave", controls.Back);
    leaveAction->showInControlArea = true;
    leaveAction->priority = 1;
    leaveActionSecondary = MakeShared<MurkwellPlayerActionPress>("prompt.leave", controls.BackSecondary);
    for (const auto& action : {leaveAction, leaveActionSecondary}) {
        if (const auto& audio = Game().AudioPlayer) action->SubmitAudioClip = audio->DefaultSubmitAudio;
        action->OnPressComplete.Add(this, &Harvester::OnLeaveActionPressed);
    }
    harvestMinigameView = Interface().harvestMinigameView;
    // Harvest mode starts off; HarvestPOIHandler turns it on after a completed press.
    SetEnabled(false);
}

void Harvester::OnEnabled() {
    Grids().AddGridActionHandler(GridMode::DEFAULT);
    GameEvents& events = Events();
    // An item on the cursor takes the leave actions away, so that the mode cannot be closed with
    // it in hand; placing or removing it brings them back.
    Listen(events.OnItemPickedUp, &Harvester::ForbidLeaving);
    Listen(events.OnItemPlaceComplete, &Harvester::AllowLeaving);
    Listen(events.OnItemRemovedFromCursor, &Harvester::AllowLeaving);
    Interface().IsHarvesting = true;
    Interface().CheckInventoryPanelTabShouldShow();
    if (IsAtrophyMode) {
        if (atrophyVCam) atrophyVCam->SetEnabled(true);
    } else if (harvestVCam) {
        harvestVCam->SetEnabled(true);
    }
    // Listens before ToggleInventorySolo is called, so that the end of the showing is not missed,
    // which would leave the player without a way out.
    Listen(Interface().inventorySlidePanel->OnShowFinish, &Harvester::OnInventoryShown);
    events.ToggleHarvestMode(true);
    Interface().ToggleInventorySolo(true);
    ShowView();
}

// Crab pots open a grid, and the atrophy and bait modes the quick grid, so none of them has the
// minigame.
bool Harvester::HasMinigame() const {
    return !IsAtrophyMode && !IsCrabBaitMode && CurrentHarvestPOI && !CurrentHarvestPOI->IsCrabPotPOI();
}

// The two modes are tested before the spot, so they open even without one. With no mode and no
// spot, nothing is shown.
void Harvester::ShowView() {
    if (IsAtrophyMode) return ShowQuickHarvestGrid(QuickHarvestGridMode::ATROPHY);
    if (IsCrabBaitMode) return ShowQuickHarvestGrid(QuickHarvestGridMode::CRAB_BAIT);
    if (!CurrentHarvestPOI) return;
    CurrentHarvestPOI->IsCrabPotPOI() ? ShowHarvestGrid() : harvestMinigameView->Show(CurrentHarvestPOI);
}

void Harvester::OnDisabled() {
    // The steps below use these screens without testing them, so the whole cleanup is skipped once
    // one is gone.
    if (IsGameLeaving()) return;
    Grids().ClearActionHandlers();
    Interface().IsHarvesting = false;
    Interface().CheckInventoryPanelTabShouldShow();
    ForbidLeaving();
    // Also clears the mode flags, so listeners to ToggleHarvestMode(false) below find them already
    // off.
    HideView();
    if (harvestVCam) harvestVCam->SetEnabled(false);
    if (atrophyVCam) atrophyVCam->SetEnabled(false);
    Events().ToggleHarvestMode(false);
    Interface().ToggleInventorySolo(false);
}

void Harvester::HideView() {
    if (IsAtrophyMode || IsCrabBaitMode) {
        HideQuickHarvestGrid();
        // The flags hold for one session. Left set, they would open the quick grid at the next
        // ordinary spot.
        IsAtrophyMode = false;
        IsCrabBaitMode = false;
        return;
    }
    // Nobody knows which of them shows a spot that has gone.
    const bool isGone = !CurrentHarvestPOI;
    if (isGone || CurrentHarvestPOI->IsCrabPotPOI()) HideHarvestGrid();
    if (isGone || !CurrentHarvestPOI->IsCrabPotPOI()) harvestMinigameView->Hide();
}

void Harvester::OnInventoryShown() {
    // Needed once per session, as OnEnabled adds it anew; later showings of the panel then do not
    // bring the leave actions back.
    Interface().inventorySlidePanel->OnShowFinish.Remove(this, &Harvester::OnInventoryShown);
    AllowLeaving();
}

void Harvester::AllowLeaving() {
    Input().AddActionListener({leaveAction, leaveActionSecondary}, ActionLayer::UI_WINDOW);
}
void Harvester::ForbidLeaving() {
    Input().RemoveActionListener({leaveAction, leaveActionSecondary}, ActionLayer::UI_WINDOW);
}

void Harvester::OnLeaveActionPressed() {
    // The leave actions are mostly withdrawn in these cases, but RequestExit comes here without
    // any input, so the state is tested again.
    if (Grids().currentlyHeldObject || !Interface().inventorySlidePanel->isShowing) return;
    // Runs OnDisabled, so the views are down before ToggleActivelyHarvesting(false) goes out.
    SetEnabled(false);
    Events().ToggleActivelyHarvesting(false);
}

void Harvester::ShowHarvestGrid() {
    CustomDebug::EditorLog("[Harvester] ShowHarvestGrid()");
    if (const auto& panel = Interface().occasionalGridPanel) panel->Show(CurrentHarvestPOI);
}
void Harvester::HideHarvestGrid() {
    CustomDebug::EditorLog("[Harvester] HideHarvestGrid()");
    if (const auto& panel = Interface().occasionalGridPanel) panel->Hide();
}
void Harvester::ShowQuickHarvestGrid(QuickHarvestGridMode mode) {
    // The spot may be null here, as ShowView chooses these modes before it tests for one.
    if (const auto& panel = Interface().quickHarvestGridPanel) panel->Show(CurrentHarvestPOI, mode);
}
void Harvester::HideQuickHarvestGrid() {
    if (const auto& panel = Interface().quickHarvestGridPanel) panel->Hide();
}

// Bound by the same conditions as the button: with an item in hand or the inventory hidden,
// nothing happens and the caller is not told.
void Harvester::RequestExit() {
    CustomDebug::EditorLog("[Harvester] RequestExit()");
    OnLeaveActionPressed();
}

void Harvester::Describe(TypeBuilder<Harvester>& type) {
    type.Base<Component>();
    type.Fields<&Harvester::playerVCam, &Harvester::harvestVCam, &Harvester::atrophyVCam>();
}

} // namespace murkwell
