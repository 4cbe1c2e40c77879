/*
 * Runs the harvest game from the start press to the landed catch, and moves the tray for catches
 * put aside. OnStartPressed leads to StartGame; OnFrame then polls the minigame and calls
 * CompleteGame at full progress, which lands the catch through SpawnItem. The harvesting state and
 * the interact listener opened in StartGame are closed in CompleteGame, so the two have to change
 * together. The tray and its help text have separate tweens, killed before either is put away.
 */
#include <algorithm>

#include "core/custom_debug.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/canvas/canvas_tweens.h"
#include "engine/canvas/graphic_effect.h"
#include "engine/canvas/image.h"
#include "engine/localisation/localised_text.h"
#include "fishing/catches.h"
#include "fishing/harvest_minigame_view.h"
#include "fishing/harvest_poi.h"
#include "fishing/minigames/harvest_minigame.h"
#include "hold/grid_manager.h"
#include "hold/grid_object.h"
#include "input/control_prompt_entry_ui.h"
#include "input/murkwell_input_manager.h"
#include "input/murkwell_player_action.h"
#include "items/item_manager.h"
#include "saves/save_data.h"
#include "settings/settings_save_data.h"
#include "story/quest_manager.h"
#include "story/tutorial/tutorial_popup.h"
#include "ui/screen_side_switcher.h"

namespace murkwell {
namespace {

constexpr float traySeconds = 0.75f;
constexpr float trayRise = 245; // above its place, before it slides in
constexpr float helpTextGap = 3;

// Read by ShowTutorial and written by CompleteTutorial; a changed prefix would no longer match
// saved flags, and tutorials already played would show again.
std::string PlayedKey(HarvestMinigameType type) { return "played-minigame-type-" + NameOf(type); }

Tween SlideToY(SceneObject& object, float y) {
    return TweenAnchoredPosition(*RectTransform::Of(&object), {0, y}, traySeconds).Ease(Easing::OUT_EXPONENTIAL);
}

// Above its place, out of sight.
void PutAway(SceneObject& object) {
    RectTransform& rectangle = *RectTransform::Of(&object);
    rectangle.SetAnchoredPosition({0, rectangle.Height()});
}

} // namespace

void HarvestMinigameView::OnStartPressed() {
    if (!activeMinigame || !difficultyConfig) {
        return CustomDebug::LogError("[HarvestMinigameView] There is no minigame for " + itemDataToHarvest->id);
    }
    StartGame();
    Input().RemoveActionListener({startMinigameAction}, ActionLayer::UI_WINDOW);
}

void HarvestMinigameView::StartGame() {
    Events().ToggleActivelyHarvesting(true);
    ShowTutorial();
    progressBar->object->SetActive(true);
    progressBarIcon->object->SetActive(true);
    cannotStartText->object->SetActive(false);
    controlPromptEntryUI->Init(minigameInteractAction, ControlPromptMode::CUSTOM);
    controlPromptLocalizedTextField->SetReference(interactString);
    controlPromptShiny->Stop();

    // Without undamaged equipment the game still starts, but it has no targets, the prompt gives
    // way to the reason text and presses are not listened for, so progress is left to the minigame
    // alone.
    const bool showTargets = HasUndamagedEquipment();
    activeMinigame->StartGame(difficultyConfig, currentPOI, showTargets, GrantTrophyNotch(*currentPOI, showTargets));
    if (showTargets) {
        minigameInteractAction->Enable();
        Input().AddActionListener({minigameInteractAction}, ActionLayer::UI_WINDOW);
    } else {
        controlPromptEntryUIContainer->SetActive(false);
        cannotStartText->object->SetActive(true);
    }
}

// A damaged rod gives nothing to learn with.
void HarvestMinigameView::ShowTutorial() {
    if (Settings().tutorials != 1 || !HasUndamagedEquipment()) return;
    const auto step = tutorialDictionary.GetOr(activeMinigameType, nullptr);
    if (!step || !tutorialPopup || Record().GetBoolVariable(PlayedKey(activeMinigameType), false)) return;
    // Showing the popup does not mark it as played; CompleteTutorial does, and only if the popup
    // is still showing when it runs.
    tutorialPopup->SetData(step);
    tutorialPopup->Show(nullptr);
}

void HarvestMinigameView::OnInteractPressed() {
    if (activeMinigame) activeMinigame->OnMinigameInteractPress();
}

void HarvestMinigameView::OnFrame() {
    // Progress counts only while the game runs; a stopped one left at 1 must not land a second
    // catch.
    if (!activeMinigame || !activeMinigame->IsGameRunning) return;
    ShowProgress();
    if (activeMinigame->Progress >= 1) CompleteGame();
}

void HarvestMinigameView::ShowProgress() {
    const float progress = activeMinigame->Progress;
    progressBar->SetFillAmount(1 - progress);
    RectTransform& icon = progressBarIcon->Rectangle();
    // Negative when the minimum lies below the maximum, so the icon sinks as the bar empties. With
    // a minimum of 10, a maximum of 110 and progress 0.25, way is -100, the icon stands at 110 -
    // 25 = 85 and the bar is 0.75 full. The clamp keeps the icon between the two heights.
    const float way = progressBarIconMinY - progressBarIconMaxY;
    icon.SetAnchoredPosition({icon.AnchoredPosition().x, progressBarIconMaxY + std::clamp(progress, 0.0f, 1.0f) * way});
}

void HarvestMinigameView::CompleteGame() {
    activeMinigame->StopGame();
    CompleteTutorial();
    RefreshHarvestTarget();
    // Asked at the end of each game, so a quest completed meanwhile can bring the tray while the
    // screen is open.
    if (!IsStorageTrayShowing && storageTrayUnlockQuest && Quests().IsQuestCompleted(storageTrayUnlockQuest->name)) {
        ShowStorageTray();
    }
    progressBarIcon->object->SetActive(false);
    minigameInteractAction->Disable(true);
    Input().RemoveActionListener({minigameInteractAction}, ActionLayer::UI_WINDOW);
    Events().ToggleActivelyHarvesting(false);
    Game().ScreenSideSwitcher->OnSideBecomeActive(ScreenSide::NONE);
    // DidHitSpecialTarget is read after StopGame, so stopping a minigame must not clear it.
    SpawnItem(activeMinigame->DidHitSpecialTarget);
    controlPromptEntryUIContainer->SetActive(false); // until the catch is stowed
}

void HarvestMinigameView::CompleteTutorial() {
    if (!tutorialPopup || !tutorialPopup->IsShowing) return;
    Record().SetBoolVariable(PlayedKey(activeMinigameType), true);
    const auto step = tutorialDictionary.GetOr(activeMinigameType, nullptr);
    if (step) Events().TriggerTutorialStepCompleted(step->stepId, step->stepName);
    tutorialPopup->Hide();
}

void HarvestMinigameView::SpawnItem(bool isTrophy) {
    // Land decides both the item and whether the spot loses stock; if it does not, OnHarvested
    // returns without touching the spot.
    const auto [item, lowersStock] = Land(*itemDataToHarvest, *currentPOI, isTrophy);
    currentPOI->OnHarvested(lowersStock);
    Grids().AddItemOfTypeToCursor(item, GridObjectState::BEING_HARVESTED);
    Items().SetItemSeen(item);
    Events().TriggerFishCaught();
    const auto& spotData = currentPOI->harvestPOIData;
    Events().TriggerHarvestZoneCatch(item, spotData ? spotData->id : "");
    itemDataToHarvest = nullptr;
}

void HarvestMinigameView::OnProgressRemoved() {
    if (isCurrentHarvestSpotInOoze) Grids().TryAddDarkSplashToInventory();
}

void HarvestMinigameView::ShowStorageTray() {
    storageTrayContainer->SetActive(true);
    ScreenSideSwitcher& switcher = *Game().ScreenSideSwitcher;
    switcher.RegisterActivationResponder(this, ScreenSide::LEFT);
    switcher.RegisterSwitchResponder(this, ScreenSide::LEFT);
    IsStorageTrayShowing = true;
    // Starts the tray 245 above its resting place to give the slide a way to go; otherwise it
    // would begin wherever the tray was last left.
    RectTransform::Of(storageTrayContainer.Get())->SetAnchoredPosition({0, trayRise});
    storageTrayTween = SlideToY(*storageTrayContainer, 0);
}

// What was left in it goes back into the sea.
void HarvestMinigameView::ResetStorageTray() {
    storageTrayTween.Kill();
    PutAway(*storageTrayContainer);
    IsStorageTrayShowing = false;
    // Has to run before Clear empties the grid. With two fish and one other item left, the discard
    // count rises by 2 and three destroyed events are raised.
    for (const auto& item : storageTrayGrid->spatialItems) {
        const auto data = item->GetItemData<SpatialItemData>();
        if (data->itemSubtype == ItemSubtype::FISH) Record().SetFishDiscardCount(Record().FishDiscardCount() + 1);
        Events().TriggerItemDestroyed(data, false);
    }
    storageTrayGrid->Clear(true);
    storageTrayContainer->SetActive(false);
}

void HarvestMinigameView::OnStorageTrayChanged() {
    const bool hasItems = !storageTrayGrid->spatialItems.empty();
    // Acts only on a change between empty and filled: the first item shows the text, a second does
    // nothing, and removing the last hides it.
    if (hasItems != isStorageTrayHelpTextShowing) ToggleStorageTrayHelpText(hasItems);
}

void HarvestMinigameView::ToggleStorageTrayHelpText(bool show) {
    isStorageTrayHelpTextShowing = show;
    storageTrayHelpTextTween.Kill();
    // Showing starts from the hidden place; hiding starts from wherever the killed slide left the
    // text, so it does not jump.
    if (show) PutAway(*storageTrayHelpTextContainer);
    const float height = RectTransform::Of(storageTrayHelpTextContainer.Get())->Height();
    storageTrayHelpTextTween = SlideToY(*storageTrayHelpTextContainer, show ? helpTextGap : height);
}

void HarvestMinigameView::ResetStorageTrayHelpText() {
    ScreenSideSwitcher& switcher = *Game().ScreenSideSwitcher;
    switcher.UnregisterActivationResponder(this, ScreenSide::LEFT);
    switcher.UnregisterSwitchResponder(this, ScreenSide::LEFT);
    storageTrayHelpTextTween.Kill();
    PutAway(*storageTrayHelpTextContainer);
    isStorageTrayHelpTextShowing = false;
}

} // namespace murkwell
