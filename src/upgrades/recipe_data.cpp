/*
 * Answers what a recipe costs and how its product looks on a card, mostly by passing the question
 * on to the assets that the recipe points to. Materials and grid key come from the quest grid,
 * while picture, name and size come from the product.
 */
#include "upgrades/recipe_data.h"

#include "abilities/ability_data.h"
#include "engine/reflection/type_builder.h"
#include "items/item_data.h"
#include "story/quest_grid_config.h"
#include "upgrades/upgrade_data.h"

namespace murkwell {

// Reads straight through questGridConfig, as GetGridKey does, so the recipe must have one before
// either is called.
std::vector<Shared<ItemCountCondition>> RecipeData::GetItemCost() const { return questGridConfig->ItemCosts(); }
GridKey RecipeData::GetGridKey() const { return questGridConfig->gridKey; }

// The getters of an item recipe need itemProduced to be set; the card's size follows the item's
// own size in the grid.
Asset<Sprite> ItemRecipeData::GetSprite() const { return itemProduced->sprite; }
int ItemRecipeData::GetWidth() const { return itemProduced->GetWidth(); }
int ItemRecipeData::GetHeight() const { return itemProduced->GetHeight(); }
LocalisedString ItemRecipeData::GetItemNameKey() const { return itemProduced->itemNameKey; }

Asset<Sprite> AbilityRecipeData::GetSprite() const { return abilityData->icon; }
LocalisedString AbilityRecipeData::GetItemNameKey() const { return abilityData->nameKey; }

// Adds the recipe's own cost to the price of the hull: a cost of 50 and a hull at 200 make 250.
Decimal HullRecipeData::GetMonetaryCost() const { return cost + hullUpgradeData->monetaryCost; }
Asset<Sprite> HullRecipeData::GetSprite() const { return hullUpgradeData->hullSprite; }
LocalisedString HullRecipeData::GetItemNameKey() const { return hullUpgradeData->titleKey; }

void RecipeData::Describe(TypeBuilder<RecipeData>& type) {
    type.Base<DataAsset>();
    type.Fields<&RecipeData::recipeId, &RecipeData::questGridConfig, &RecipeData::cost,
                &RecipeData::onRecipeShownDialogueNodeName, &RecipeData::onRecipeBuiltDialogueNodeName,
                &RecipeData::researchRequired, &RecipeData::quantityProduced>();
}

void ItemRecipeData::Describe(TypeBuilder<ItemRecipeData>& type) {
    type.Base<RecipeData>();
    type.Fields<&ItemRecipeData::itemProduced>();
}

void AbilityRecipeData::Describe(TypeBuilder<AbilityRecipeData>& type) {
    type.Base<RecipeData>();
    type.Fields<&AbilityRecipeData::abilityData>();
}

void HullRecipeData::Describe(TypeBuilder<HullRecipeData>& type) {
    type.Base<RecipeData>();
    type.Fields<&HullRecipeData::hullUpgradeData>();
}

void BuildingRecipeData::Describe(TypeBuilder<BuildingRecipeData>& type) {
    type.Base<RecipeData>();
    type.Fields<&BuildingRecipeData::buildingNameKey, &BuildingRecipeData::buildingDescriptionKey>();
}

} // namespace murkwell
