#pragma once

#include <string>
#include <vector>

#include "docks/base_destination_ui.h"
#include "engine/audio/audio_clip.h"
#include "engine/localisation/localised_text.h"
#include "upgrades/constructable_destination_data.h"

namespace murkwell {

class AttentionCallout;
class ConstructionPanel;
class ItemProductPanel;
class QuestStepData;
class RecipeGridPanel;
class RecipeListPanel;
class SlidePanel;
class TabbedPanelContainer;
class VibrationData;

// A building that the player brings from tier to tier, and in which he makes things. Beside his cargo it shows what
// the tier of the current tab has to offer: its materials, its recipes, or what was made.
class ConstructableDestinationUI final : public BaseDestinationUI {
public:
    Asset<murkwell::ConstructableDestinationData> ConstructableDestinationData;
    ConstructionViewState currentViewState = ConstructionViewState::NONE;

    static void Describe(TypeBuilder<ConstructableDestinationUI>& type);

private:
    using View = ConstructionViewState;

    void OnEnabled() override;
    void ConfigureActionHandlers() override;
    void ShowMainUI() override;
    void OnLeavePressComplete() override;

    void OnBuildingTabChanged(int tabIndex);
    void OnRecipeSelected(Asset<RecipeData> recipe);
    void OnRecipeGridPanelExitEvent(Asset<RecipeData> recipe); // none when the player went back
    void OnItemProductPanelComplete();
    void OnQuestStepCompleted(Asset<QuestStepData>) { EvaluateCallouts(); }

    void OfferTabs();
    void ShowCurrentTab();
    void Make(const RecipeData& recipe);
    void RefreshUI();
    void HidePanels();
    Ref<ConstructionPanel> ShowPanel(); // none in views without one
    void ChooseNode();
    void TogglePanels(bool show);
    void MoveFocus(const Ref<ConstructionPanel>& panel, bool wasShowing);
    void EvaluateCallouts();

    // Some views are only a talk, and another follows when it ends.
    bool IsWaitingForTalk() const;
    Routine DoStartDialogue();
    void StopTalk();
    void OnTalkComplete();

    Ref<SlidePanel> inventorySlidePanel;
    Ref<SlidePanel> buildingSlidePanel;
    Ref<TabbedPanelContainer> buildingTabbedPanel; // a tab a tier
    Ref<RecipeGridPanel> recipeGridPanel;
    Ref<ItemProductPanel> itemProductPanel;
    Ref<RecipeListPanel> recipeListPanel;
    Ref<LocalisedText> localizedTitleString;
    std::vector<Ref<AttentionCallout>> attentionCallouts;
    Asset<VibrationData> constructItemVibrationData;
    AssetReference<AudioClip> itemConstructSFX;
    AssetReference<AudioClip> showBlueprintSFX;

    Shared<BaseDestinationTier> currentTier;
    Asset<RecipeData> currentRecipeData;
    std::string dialogueNodeName;                       // to be played next
    bool isTryingToShowJustConstructedDialogue = false; // which no other talk may replace
    bool didJustConstructBuilding = false;
    RoutineHandle startingDialogue;
};

} // namespace murkwell
