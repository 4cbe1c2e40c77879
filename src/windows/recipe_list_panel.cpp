/*
 * Spreads a building's recipes over a fixed set of entries and keeps the research part counter up
 * to date. Show sets the title, decides whether the counter is needed and animates the header
 * before filling the entries. What the entries report comes back through the listeners set in
 * OnEnabled: a selection is passed on to the panel's own event, and a failed payment plays an
 * animation on the counter.
 */
#include "windows/recipe_list_panel.h"

#include <algorithm>

#include "boat/player.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/canvas/canvas_tweens.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "upgrades/constructable_destination_data.h"
#include "upgrades/recipe_data.h"
#include "upgrades/research_helper.h"
#include "windows/recipe_entry.h"

namespace murkwell {

void RecipeListPanel::OnEnabled() {
    ConstructionPanel::OnEnabled();
    for (const auto& entry : recipeEntries) {
        Listen(entry->OnRecipeSelected, &RecipeListPanel::OnEntrySelected);
        Listen(entry->OnRecipeFailedToSpendResearch, &RecipeListPanel::OnRecipeFailedToSpendResearch);
    }
    Listen(Events().OnItemInventoryChanged, &RecipeListPanel::OnInventoryItemChanged);
    // The helper has to count first, because the next line only reads its total.
    Game().ResearchHelper->UpdatePartCount();
    UpdateResearchItemCount();
}

void RecipeListPanel::Show(const RecipeListDestinationTier& recipeList) {
    localizedTitleString->SetReference(recipeList.recipeListStringKey);
    // Looks at what the recipes require, not at what is left, so the counter also shows when all
    // of them are researched.
    researchCounterContainer->SetActive(
        std::ranges::any_of(recipeList.recipes, [](const auto& recipe) { return recipe->researchRequired > 0; }));
    SlideHeaderIn();
    ShowEntries(recipeList.recipes);
    Game().Player->CanMoveInstalledItems = true;
}

void RecipeListPanel::SlideHeaderIn() {
    TweenAnchoredX(*headerTransform, 0, slideOutDurationSec).From(slideOutX).Ease(slideOutEase);
    TweenAlpha(*textCanvasGroup, 1, fadeTextDurationSec).From(0).Delay(fadeTextDelaySec);
}

void RecipeListPanel::ShowEntries(const std::vector<Asset<RecipeData>>& recipes) {
    // With 4 entries per row, 4 recipes leave the bottom row off and a fifth brings it in.
    bottomRow->SetActive(static_cast<int>(recipes.size()) > entriesPerRow);
    for (std::size_t i = 0; i < recipeEntries.size(); ++i) {
        // Places past the end of the list are switched off: with 3 recipes, those from index 3 on.
        // The rest are enabled before Init binds their new recipe.
        recipeEntries[i]->object->SetActive(i < recipes.size());
        if (i >= recipes.size()) continue;
        recipeEntries[i]->Init(recipes[i]);
        recipeEntries[i]->AnimateIn();
    }
}

// Focus goes to the first place, so there has to be at least one.
void RecipeListPanel::SwitchToSide() { recipeEntries.front()->Select(); }

void RecipeListPanel::OnInventoryItemChanged(Asset<SpatialItemData> spatialItemData) {
    // Other items can't change the counter.
    if (spatialItemData == researchItemData) UpdateResearchItemCount();
}

void RecipeListPanel::UpdateResearchItemCount() {
    researchItemCount->SetText("x" + std::to_string(Game().ResearchHelper->TotalPartCount));
    researchItemCountCopy->SetText(researchItemCount->GetText());
}

void RecipeListPanel::Describe(TypeBuilder<RecipeListPanel>& type) {
    using Me = RecipeListPanel;
    type.Base<ConstructionPanel>();
    type.Fields<&Me::headerTransform, &Me::bottomRow, &Me::recipeEntries, &Me::entriesPerRow, &Me::localizedTitleString,
                &Me::textCanvasGroup, &Me::slideOutX, &Me::slideOutDurationSec, &Me::slideOutEase,
                &Me::fadeTextDurationSec, &Me::fadeTextDelaySec, &Me::researchCounterContainer,
                &Me::researchCounterAnimator, &Me::researchItemCount, &Me::researchItemCountCopy,
                &Me::researchItemData>();
}

} // namespace murkwell
