/*
 * Declares the panel that offers recipes and hands the chosen one to its owner through
 * OnRecipeSelected. The entries are fixed places, filled anew by each Show, and the counter's
 * texts and animator are kept apart from them.
 */
#pragma once

#include <vector>

#include "engine/animation/animator.h"
#include "engine/canvas/canvas_group.h"
#include "engine/canvas/rect_transform.h"
#include "engine/events/event.h"
#include "engine/localisation/localised_text.h"
#include "engine/tweens/easing.h"
#include "items/item_data.h"
#include "windows/construction_panel.h"

namespace murkwell {

class RecipeData;
class RecipeEntry;
class RecipeListDestinationTier;

// The recipes of a building, in two rows of places, and how many research parts the player has for them.
class RecipeListPanel final : public ConstructionPanel {
public:
    Event<Asset<RecipeData>> OnRecipeSelected;

    void Show(const RecipeListDestinationTier& recipeList);
    void SwitchToSide() override;
    // A held item keeps the player from switching here, in line with the entries, which ignore
    // clicks during that time.
    bool GetCanSwitchToThisIfHoldingItem() override { return false; }

    static void Describe(TypeBuilder<RecipeListPanel>& type);

private:
    void OnEnabled() override;
    void OnInventoryItemChanged(Asset<SpatialItemData> spatialItemData);
    void OnEntrySelected(Asset<RecipeData> recipe) { OnRecipeSelected.Raise(std::move(recipe)); }
    // Called when an entry asked for a part that couldn't be spent.
    void OnRecipeFailedToSpendResearch() { researchCounterAnimator->SetTrigger("failure"); }

    void SlideHeaderIn();
    void ShowEntries(const std::vector<Asset<RecipeData>>& recipes);
    void UpdateResearchItemCount();

    Ref<RectTransform> headerTransform;
    Ref<SceneObject> bottomRow;
    std::vector<Ref<RecipeEntry>> recipeEntries; // the places, in order
    // More recipes than this bring in bottomRow.
    int entriesPerRow = 0;
    Ref<LocalisedText> localizedTitleString;
    Ref<CanvasGroup> textCanvasGroup;
    // Where the header starts; it slides from here to 0.
    float slideOutX = 0;
    float slideOutDurationSec = 0;
    Easing slideOutEase = Easing::OUT_QUAD;
    float fadeTextDurationSec = 0;
    float fadeTextDelaySec = 0;
    Ref<SceneObject> researchCounterContainer;
    Ref<Animator> researchCounterAnimator;
    Ref<Text> researchItemCount;
    // Given the same text as researchItemCount on each update.
    Ref<Text> researchItemCountCopy;
    // Compared with the changed item to tell whether the counter needs an update.
    Asset<SpatialItemData> researchItemData;
};

} // namespace murkwell
