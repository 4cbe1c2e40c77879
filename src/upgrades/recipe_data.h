/*
 * Defines the recipes and the two views that others take of them: IUpgradeCost for paying and
 * IDisplayableRecipe for showing. RecipeData answers the questions about cost but leaves picture,
 * size and name open, so it stays abstract and each final class fills them in for its own kind of
 * product.
 */
#pragma once

#include <string>

#include "engine/assets/asset.h"
#include "engine/localisation/localised_string.h"
#include "engine/render/texture.h"
#include "upgrades/upgrade_cost.h"

namespace murkwell {

// Declared by name alone, so getters that look inside these types are defined in the source file,
// where the full types are included.
class AbilityData;
class HullUpgradeData;
class QuestGridConfig;
class SpatialItemData;

// What a card needs to show of a recipe.
class IDisplayableRecipe {
public:
    virtual ~IDisplayableRecipe() = default;
    virtual Asset<Sprite> GetSprite() const = 0;
    virtual int GetWidth() const = 0; // in grid cells
    virtual int GetHeight() const = 0;
    virtual LocalisedString GetItemNameKey() const = 0;
    // Kinds of recipe that don't override this report 1, whatever their quantityProduced says;
    // ItemRecipeData passes that field on.
    virtual int GetQuantityProduced() const { return 1; }
};

// Something that is made from materials.
class RecipeData : public DataAsset, public IUpgradeCost, public IDisplayableRecipe {
public:
    std::string recipeId;
    Asset<QuestGridConfig> questGridConfig; // takes the materials
    Decimal cost;
    std::string onRecipeShownDialogueNodeName;
    std::string onRecipeBuiltDialogueNodeName;
    int researchRequired = 0;
    int quantityProduced = 1;

    // HullRecipeData overrides this to add the hull's price, so ask through the getter instead of
    // reading cost.
    Decimal GetMonetaryCost() const override { return cost; }
    std::vector<Shared<ItemCountCondition>> GetItemCost() const override;
    GridKey GetGridKey() const override;

    static void Describe(TypeBuilder<RecipeData>& type);
};

class ItemRecipeData final : public RecipeData {
public:
    Asset<SpatialItemData> itemProduced;

    Asset<Sprite> GetSprite() const override;
    int GetWidth() const override;
    int GetHeight() const override;
    LocalisedString GetItemNameKey() const override;
    int GetQuantityProduced() const override { return quantityProduced; }

    static void Describe(TypeBuilder<ItemRecipeData>& type);
};

class AbilityRecipeData final : public RecipeData {
public:
    Asset<AbilityData> abilityData;

    Asset<Sprite> GetSprite() const override;
    // An ability takes up no cells that could be measured, so its card has a fixed size of 2 by 2.
    int GetWidth() const override { return 2; }
    int GetHeight() const override { return 2; }
    LocalisedString GetItemNameKey() const override;

    static void Describe(TypeBuilder<AbilityRecipeData>& type);
};

class HullRecipeData final : public RecipeData {
public:
    Asset<HullUpgradeData> hullUpgradeData; // paid for besides the recipe

    Decimal GetMonetaryCost() const override;
    Asset<Sprite> GetSprite() const override;
    int GetWidth() const override { return 3; }
    int GetHeight() const override { return 3; }
    LocalisedString GetItemNameKey() const override;

    static void Describe(TypeBuilder<HullRecipeData>& type);
};

class BuildingRecipeData final : public RecipeData {
public:
    LocalisedString buildingNameKey;
    LocalisedString buildingDescriptionKey;

    // A building has no picture here, so whoever draws the card must cope with an empty sprite.
    Asset<Sprite> GetSprite() const override { return {}; }
    int GetWidth() const override { return 1; }
    int GetHeight() const override { return 1; }
    LocalisedString GetItemNameKey() const override { return buildingNameKey; }

    static void Describe(TypeBuilder<BuildingRecipeData>& type);
};

} // namespace murkwell
