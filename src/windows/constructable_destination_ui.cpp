/*
 * Runs the screen of a destination where buildings and items are made, as a small state machine
 * around currentViewState. Choosing a tab or a recipe, or finishing one, sets the view and goes
 * through RefreshUI, which shows the matching panel and starts the talk that belongs to it. In the
 * views that wait for a talk the panels stay away, and OnTalkComplete either goes on to the tier's
 * next view or leaves. ShowMainUI must run before these, as it fetches the destination's data that
 * they read.
 */
#include "windows/constructable_destination_ui.h"

#include <algorithm>
#include <numeric>

#include "abilities/player_ability_manager.h"
#include "core/custom_debug.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "docks/destination.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "hold/cursor_proxy.h"
#include "hold/grid_manager.h"
#include "input/murkwell_input_manager.h"
#include "saves/save_data.h"
#include "sound/audio_player.h"
#include "sound/vibration_manager.h"
#include "story/murkwell_dialogue_runner.h"
#include "ui/slide_panel.h"
#include "ui/tab_show_query.h"
#include "ui/tabbed_panel_container.h"
#include "ui/ui_controller.h"
#include "upgrades/constructable_building_manager.h"
#include "upgrades/recipe_data.h"
#include "upgrades/upgrade_manager.h"
#include "windows/attention_callout.h"
#include "windows/item_product_panel.h"
#include "windows/recipe_grid_panel.h"
#include "windows/recipe_list_panel.h"

namespace murkwell {

void ConstructableDestinationUI::OnEnabled() {
    BaseDestinationUI::OnEnabled();
    Listen(buildingTabbedPanel->OnTabChanged, &ConstructableDestinationUI::OnBuildingTabChanged);
    Listen(recipeListPanel->OnRecipeSelected, &ConstructableDestinationUI::OnRecipeSelected);
    Listen(itemProductPanel->OnGridComplete, &ConstructableDestinationUI::OnItemProductPanelComplete);
    Listen(recipeGridPanel->OnRecipeComplete, &ConstructableDestinationUI::OnRecipeGridPanelExitEvent);
    Listen(Events().OnQuestStepCompleted, &ConstructableDestinationUI::OnQuestStepCompleted);
    // A condition on the destination compares it with the one shown here; without this link it
    // stays false.
    for (const auto& callout : attentionCallouts) callout->constructableDestinationUI = this;
}

void ConstructableDestinationUI::ConfigureActionHandlers() {
    for (const GridMode mode : {GridMode::DEFAULT, GridMode::EQUIPMENT, GridMode::STORAGE}) {
        Grids().AddGridActionHandler(mode);
    }
}

void ConstructableDestinationUI::ShowMainUI() {
    isTryingToShowJustConstructedDialogue = false;
    currentViewState = View::NONE;
    ConstructableDestinationData = destination.As<ConstructableDestination>()->constructableDestinationData;
    OfferTabs();
    localizedTitleString->SetReference(destination->titleKey);
    BaseDestinationUI::ShowMainUI();
    // The products' grid is set before the tab is shown, since RefreshUI asks the panel at once
    // whether items wait in it.
    itemProductPanel->SetQuestGridConfig(ConstructableDestinationData->productQuestGrid);
    ShowCurrentTab();
}

void ConstructableDestinationUI::OfferTabs() {
    const auto& tiers = ConstructableDestinationData->tiers;
    // Tiers and tabs are paired by index, and the shorter list sets the number: with 4 tiers and 3
    // tabs, tabs 0, 1 and 2 are offered.
    const std::size_t count = std::min(tiers.size(), buildingTabbedPanel->tabbedPanels.size());
    std::vector<int> tabs(count);
    std::iota(tabs.begin(), tabs.end(), 0);
    buildingTabbedPanel->RequestShowablePanels(std::move(tabs));
    for (std::size_t i = 0; i < count; ++i) {
        const TabUI& tab = *buildingTabbedPanel->tabbedPanels[i].tab;
        tab.tabLocalizedString->SetReference(tiers[i]->tierNameKey);
        tab.tabShowQuery.As<BuildingTabShowQuery>()->BuildingTierId = tiers[i]->tierId;
    }
}

void ConstructableDestinationUI::ShowCurrentTab() { OnBuildingTabChanged(buildingTabbedPanel->currentIndex); }

void ConstructableDestinationUI::OnBuildingTabChanged(int tabIndex) {
    CustomDebug::EditorLog("[ConstructableDestinationUI] OnBuildingTabChanged(" + std::to_string(tabIndex) + ")");
    currentTier = ConstructableDestinationData->tiers.at(tabIndex);
    const auto& buildings = *Game().ConstructableBuildingManager;
    if (buildings.GetIsBuildingConstructed(currentTier->tierId)) {
        // The completion view comes once, right after the building was made. The flag is then
        // dropped, and the next visit to the tab goes straight to viewAfterConstruction.
        currentViewState =
            didJustConstructBuilding ? View::BUILDING_CONSTRUCTION_COMPLETE : currentTier->viewAfterConstruction;
        didJustConstructBuilding = false;
    } else if (buildings.GetCanBuildingBeConstructed(currentTier->tierId)) {
        currentViewState = View::CONSTRUCTION_RECIPE;
        currentRecipeData = currentTier->recipeToCreateThis;
    } else {
        currentViewState = View::CANNOT_BE_CONSTRUCTED;
    }
    RefreshUI();
}

void ConstructableDestinationUI::OnRecipeSelected(Asset<RecipeData> recipe) {
    currentViewState = View::ITEM_RECIPE;
    currentRecipeData = std::move(recipe);
    RefreshUI();
}

void ConstructableDestinationUI::OnItemProductPanelComplete() { ShowCurrentTab(); }

void ConstructableDestinationUI::OnRecipeGridPanelExitEvent(Asset<RecipeData> recipe) {
    CustomDebug::EditorLog("[ConstructableDestinationUI] OnRecipeGridPanelExitEvent(" + (recipe ? recipe->name : "") +
                           ")");
    StopTalk(); // about the recipe
    if (!recipe) {
        currentViewState = View::RECIPE_LIST;
        return RefreshUI();
    }
    dialogueNodeName = recipe->onRecipeBuiltDialogueNodeName;
    // Keeps ChooseNode from putting the list's talk or the pickup reminder in place of the node
    // just set.
    isTryingToShowJustConstructedDialogue = true;
    Make(*recipe);
}

void ConstructableDestinationUI::Make(const RecipeData& recipe) {
    // Items return early, as their products now wait in the panel; the other kinds change the game
    // and let the tab work out its view again.
    if (const auto* item = dynamic_cast<const ItemRecipeData*>(&recipe)) {
        currentViewState = View::ITEM_RECIPE_COMPLETE;
        for (int i = 0; i < item->quantityProduced; ++i) itemProductPanel->AddItemToGrid(*item->itemProduced);
        Game().AudioPlayer->PlaySFX(itemConstructSFX, AudioLayer::SFX_UI);
        Shake(constructItemVibrationData);
        return RefreshUI();
    }
    if (dynamic_cast<const BuildingRecipeData*>(&recipe)) {
        // Its models and the quests hear of it in the talk that follows.
        Game().ConstructableBuildingManager->SetIsBuildingConstructed(currentTier->tierId, true, false);
        // Must be set before ShowCurrentTab at the end, which reads it to choose the completion
        // view.
        didJustConstructBuilding = true;
    }
    if (const auto* ability = dynamic_cast<const AbilityRecipeData*>(&recipe))
        Abilities().UnlockAbility(ability->abilityData);
    if (const auto* hull = dynamic_cast<const HullRecipeData*>(&recipe))
        Game().UpgradeManager->AddUpgrade(hull->hullUpgradeData, false);
    ShowCurrentTab();
}

void ConstructableDestinationUI::RefreshUI() {
    HidePanels();
    OfferTabs();
    // Read before TogglePanels, which can set the panel moving; MoveFocus needs to know how it was
    // before.
    const bool wasShowing = buildingSlidePanel->isShowing;
    // Products not yet picked up outrank whatever view was asked for, so changing tabs doesn't get
    // past them. This comes before ChooseNode and ShowPanel, which go by the view.
    if (itemProductPanel->HasItemsToPickUp()) currentViewState = View::ITEM_RECIPE_COMPLETE;
    CustomDebug::EditorLog("[ConstructableDestinationUI] RefreshUI() currentViewState: " + NameOf(currentViewState));
    ChooseNode();
    const auto panel = ShowPanel();
    // From an item recipe the way out leads back to the list, otherwise out of the destination;
    // OnLeavePressComplete makes the same distinction.
    const char* wayOut = currentViewState == View::ITEM_RECIPE ? "prompt.back" : "prompt.return-to-town";
    for (const auto& action : {leaveAction, leaveActionSecondary}) action->SetPromptString(wayOut);
    hasInput = currentViewState != View::DIALOGUE;
    TogglePanels(!IsWaitingForTalk());
    if (IsWaitingForTalk()) Input().SetActiveActionLayer(ActionLayer::DIALOGUE);
    // A view that waits starts the routine even without a node, because the routine then calls
    // OnTalkComplete and so moves the screen on.
    if (IsWaitingForTalk() || !dialogueNodeName.empty()) {
        StopTalk(); // about another panel
        startingDialogue = StartRoutine(DoStartDialogue());
    }
    MoveFocus(panel, wasShowing);
    EvaluateCallouts();
}

void ConstructableDestinationUI::HidePanels() {
    for (const auto& panel : {recipeGridPanel->object, recipeListPanel->object, itemProductPanel->object})
        panel->SetActive(false);
}

Ref<ConstructionPanel> ConstructableDestinationUI::ShowPanel() {
    switch (currentViewState) {
        case View::CONSTRUCTION_RECIPE:
        case View::ITEM_RECIPE:
            recipeGridPanel->object->SetActive(true);
            recipeGridPanel->Show(currentRecipeData);
            Game().AudioPlayer->PlaySFX(showBlueprintSFX, AudioLayer::SFX_UI, 0.65f);
            return recipeGridPanel;
        case View::RECIPE_LIST:
            recipeListPanel->object->SetActive(true);
            // RECIPE_LIST may be set only while the tier is a RecipeListDestinationTier, as the
            // result of the cast is dereferenced here.
            recipeListPanel->Show(*currentTier.As<RecipeListDestinationTier>());
            return recipeListPanel;
        case View::ITEM_RECIPE_COMPLETE:
            itemProductPanel->object->SetActive(true);
            itemProductPanel->Show();
            return itemProductPanel;
        // Views without a panel end here, such as those that wait for a talk; the empty result
        // tells MoveFocus that there is nothing to switch to.
        default:
            return {};
    }
}

void ConstructableDestinationUI::ChooseNode() {
    // Talk about something just made goes before the standing talk of the list and the product
    // panel. After an item is made its own node stays; once that talk has started, the next
    // refresh takes the pickup reminder. Views not named here leave the node as it is, which lets
    // a building's talk reach BUILDING_CONSTRUCTION_COMPLETE.
    const bool isFree = !isTryingToShowJustConstructedDialogue;
    if (currentViewState == View::CONSTRUCTION_RECIPE || currentViewState == View::ITEM_RECIPE)
        dialogueNodeName = currentRecipeData->onRecipeShownDialogueNodeName;
    if (currentViewState == View::RECIPE_LIST && isFree) dialogueNodeName = currentTier->descriptionDialogueNodeName;
    if (currentViewState == View::ITEM_RECIPE_COMPLETE && isFree)
        dialogueNodeName = ConstructableDestinationData->itemProductPickupReminderDialogueNodeName;
    if (currentViewState == View::DIALOGUE) dialogueNodeName = currentTier->postConstructionDialogueNodeName;
}

// Panels that are still on their way turn around.
void ConstructableDestinationUI::TogglePanels(bool show) {
    Screens().playerTabbedPanel->RequestShowablePanels(destination->playerInventoryTabIndexesToShow);
    for (const auto& panel : {inventorySlidePanel, buildingSlidePanel}) {
        if (panel->willShow != show) panel->Toggle(show, true, false);
    }
}

void ConstructableDestinationUI::MoveFocus(const Ref<ConstructionPanel>& panel, bool wasShowing) {
    // With a controller the focus moves to the new panel only if the building panel was in view
    // before this refresh, so not when the screen first opens.
    if (wasShowing && panel && Input().IsUsingController()) return panel->SwitchToSide();
    if (!Input().IsUsingTouchInput()) return;
    Grids().OnSelectUpdate({});
    Grids().cursorProxy->UpdateShouldShowCursor();
}

void ConstructableDestinationUI::EvaluateCallouts() {
    if (!ConstructableDestinationData) return;
    for (const auto& callout : attentionCallouts) callout->Evaluate();
}

bool ConstructableDestinationUI::IsWaitingForTalk() const {
    return currentViewState == View::BUILDING_CONSTRUCTION_COMPLETE || currentViewState == View::DIALOGUE;
}

void ConstructableDestinationUI::StopTalk() {
    // The order matters: the routine is stopped so that a talk still waiting for the end of the
    // frame doesn't begin, and OnTalkComplete is taken off before the runner stops, so that
    // breaking off a talk can't be taken for its end and move the view on.
    startingDialogue.Stop();
    Runner().onDialogueComplete.Remove(this, &ConstructableDestinationUI::OnTalkComplete);
    Runner().Stop();
    Runner().ShouldAutoResolveNextLine = false;
    Screens().ClearDialogueViewListener();
    Screens().HideDialogueView();
}

Routine ConstructableDestinationUI::DoStartDialogue() {
    co_await EndOfFrame();
    if (IsWaitingForTalk()) Runner().onDialogueComplete.Add(this, &ConstructableDestinationUI::OnTalkComplete);
    // The node is emptied as it is read, so a later refresh doesn't play it again unless it is set
    // anew.
    const std::string node = std::exchange(dialogueNodeName, "");
    if (!node.empty() && node != Runner().PreviousNodeName) {
        isTryingToShowJustConstructedDialogue = false;
        Runner().StartDialogue(node);
    }
    // When no talk was started, none will report its end, and the panels would stay hidden; so the
    // end is declared here.
    if (IsWaitingForTalk() && !Runner().IsDialogueRunning()) OnTalkComplete();
}

void ConstructableDestinationUI::OnTalkComplete() {
    Runner().onDialogueComplete.Remove(this, &ConstructableDestinationUI::OnTalkComplete);
    Screens().HideDialogueView();
    const bool mustLeave = std::exchange(Screens().exitDestinationRequested, false);
    const auto next = currentTier->viewAfterConstruction;
    // The screen also closes when the talk of DIALOGUE is over, as no view follows it, and when
    // the tier names no next view.
    if (mustLeave || currentViewState == View::DIALOGUE || next == View::NONE) return OnLeavePressComplete();
    currentViewState = next;
    RefreshUI();
}

void ConstructableDestinationUI::OnLeavePressComplete() {
    // Steps back to the recipe list through the handler for an empty recipe, and the destination
    // stays open.
    if (currentViewState == View::ITEM_RECIPE) return OnRecipeGridPanelExitEvent({});
    TogglePanels(false);
    StopTalk();
    buildingTabbedPanel->ForgetLastPanelIndex();
    BaseDestinationUI::OnLeavePressComplete();
}

void ConstructableDestinationUI::Describe(TypeBuilder<ConstructableDestinationUI>& type) {
    using Me = ConstructableDestinationUI;
    type.Base<BaseDestinationUI>();
    type.Fields<&Me::inventorySlidePanel, &Me::buildingSlidePanel, &Me::buildingTabbedPanel, &Me::recipeGridPanel,
                &Me::itemProductPanel, &Me::recipeListPanel, &Me::localizedTitleString, &Me::attentionCallouts,
                &Me::constructItemVibrationData, &Me::itemConstructSFX, &Me::showBlueprintSFX>();
    type.Property<&Me::currentViewState>("currentViewState");
}

} // namespace murkwell
