/*
 * Lets the player lay a recipe's materials into a grid and pay to have it made. Show binds the
 * recipe, finds or creates its grid and draws the card, the price and the button; afterwards
 * changes in the grid and in the funds each update their own part. Buying takes the money, empties
 * the grid and raises OnRecipeComplete with the recipe, while the back button raises it with none.
 */
#include "windows/recipe_grid_panel.h"

#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/localisation/localised_text.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "hold/grid_manager.h"
#include "saves/save_data.h"
#include "story/quest_grid_config.h"
#include "story/quest_grid_panel.h"
#include "texts/number_text.h"
#include "ui/basic_button_wrapper.h"
#include "ui/slide_panel.h"
#include "ui/tooltips/tooltip_cost_section.h"
#include "upgrades/recipe_data.h"
#include "windows/constructable_item_ui.h"

namespace murkwell {

void RecipeGridPanel::OnEnabled() {
    ConstructionGridPanel::OnEnabled();
    Listen(Events().OnPlayerFundsChanged, &RecipeGridPanel::OnPlayerFundsChanged);
    Listen(backToBlueprintsButton->OnClick, &RecipeGridPanel::OnBackButtonClicked);
    Listen(bottomButton->OnClick, &RecipeGridPanel::OnPurchaseButtonClicked);
}

void RecipeGridPanel::OnDisabled() {
    ConstructionGridPanel::OnDisabled();
    // Stays off until OnStateChanged has checked the grid again.
    if (bottomButton) bottomButton->SetInteractable(false);
}

void RecipeGridPanel::Show(Asset<RecipeData> recipe) {
    currentRecipe = std::move(recipe);
    questGridConfig = currentRecipe->questGridConfig;
    currentGrid = Record().GetGridByKey(questGridConfig->gridKey);
    // A grid is created only if the record has none under this key; otherwise the player finds the
    // materials laid in before.
    if (!currentGrid) currentGrid = QuestGridPanel::CreateGridWithConfig(*questGridConfig, true);
    // The event tells only of changes, so the price is drawn once by hand. This needs
    // currentRecipe to be set already.
    OnPlayerFundsChanged(Record().Funds(), 0);
    ShowGrid();
    ExpandGrid();
    ShowCard();
    OnStateChanged();
}

void RecipeGridPanel::ExpandGrid() {
    // A tween left from an earlier show would compete for the same size.
    Tweens::KillAll(*gridBackgroundTransform);
    TweenSize(*gridBackgroundTransform, gridSize, gridExpandDurationSec)
        .From({gridSize.x, 0})
        .Delay(gridExpandDelaySec)
        .Ease(gridExpandEase);
}

void RecipeGridPanel::ShowCard() {
    const auto building = currentRecipe.As<BuildingRecipeData>();
    backToBlueprintsButton->object->SetActive(!building);
    // Both cards are closed first, since the previous recipe may have used the other one.
    itemUI->Close();
    buildingUI->Close();
    building ? buildingUI->Init(*building) : itemUI->Init(*currentRecipe);
}

void RecipeGridPanel::OnStateChanged() {
    // Grid and funds can change before a recipe has been shown.
    if (!currentRecipe) return;
    // Depends on the materials alone; the funds are checked when the button is pressed.
    bottomButton->SetInteractable(IsComplete());
    itemUI->OnPercentageRecipeCompleteChanged(
        TooltipUpgradeCostIcon::ShowAll(*currentRecipe, materialIconTemplate, materialIcons));
}

void RecipeGridPanel::OnPlayerFundsChanged(Decimal total, Decimal /*change*/) {
    if (!currentRecipe) return;
    const Decimal price = currentRecipe->GetMonetaryCost();
    // With a price of 100, funds of 80 give the negative colour, while exactly 100 gives the plain
    // text.
    const std::string text = total < price ? MoneyText(price, MurkwellColorTypeEnum::NEGATIVE) : MoneyText(price);
    bottomButton->localizedString->SetReference(
        (price > 0 ? bottomButtomStringWithCost : bottomButtomStringFree).With({text}));
}

void RecipeGridPanel::OnPurchaseButtonClicked() {
    // A copy of the handle, so the event below still names this recipe if a handler changes
    // currentRecipe.
    const Asset<RecipeData> recipe = currentRecipe;
    if (!slidePanelParent->isShowing || !IsComplete() || Record().Funds() < recipe->GetMonetaryCost()) return;
    Game().AddFunds(-recipe->cost);
    currentGrid->Clear(true); // with all that lies there
    OnRecipeComplete.Raise(recipe);
}

void RecipeGridPanel::Describe(TypeBuilder<RecipeGridPanel>& type) {
    using Me = RecipeGridPanel;
    type.Base<ConstructionGridPanel>();
    type.Fields<&Me::backToBlueprintsButton, &Me::bottomButton, &Me::bottomButtomStringWithCost,
                &Me::bottomButtomStringFree, &Me::itemUI, &Me::buildingUI, &Me::materialIcons,
                &Me::materialIconTemplate, &Me::gridBackgroundTransform, &Me::gridSize, &Me::gridExpandDurationSec,
                &Me::gridExpandDelaySec, &Me::gridExpandEase, &Me::slidePanelParent>();
}

} // namespace murkwell
