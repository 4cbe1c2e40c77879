#pragma once

#include <string>
#include <vector>

#include "core/prelude.h"
#include "docks/dock_enums.h"
#include "engine/assets/asset.h"
#include "engine/localisation/localised_string.h"
#include "engine/objects/shared.h"

namespace murkwell {

class QuestGridConfig;
class RecipeData;

// What the construction screen shows.
enum class ConstructionViewState {
    NONE,
    CONSTRUCTION_RECIPE, // the ingredients of the tier
    RECIPE_LIST,
    ITEM_RECIPE,          // the ingredients of a recipe from the list
    ITEM_RECIPE_COMPLETE, // made items wait to be picked up
    CANNOT_BE_CONSTRUCTED,
    BUILDING_CONSTRUCTION_COMPLETE, // a talk runs after the building
    DIALOGUE,
    CUTSCENE,
};
inline EnumTable Describe(ConstructionViewState) {
    using enum ConstructionViewState;
    return EnumTable::Of<NONE, CONSTRUCTION_RECIPE, RECIPE_LIST, ITEM_RECIPE, ITEM_RECIPE_COMPLETE,
                         CANNOT_BE_CONSTRUCTED, BUILDING_CONSTRUCTION_COMPLETE, DIALOGUE, CUTSCENE>();
}

// A stage that a building can be brought to.
class BaseDestinationTier {
public:
    BuildingTierId tierId = BuildingTierId::NONE;
    LocalisedString tierNameKey;
    Asset<RecipeData> recipeToCreateThis;
    std::string descriptionDialogueNodeName;
    std::string postConstructionDialogueNodeName;
    ConstructionViewState viewAfterConstruction = ConstructionViewState::NONE;

    virtual ~BaseDestinationTier() = default;

    static void Describe(TypeBuilder<BaseDestinationTier>& type);
};

// One that offers recipes once it is built.
class RecipeListDestinationTier final : public BaseDestinationTier {
public:
    LocalisedString recipeListStringKey;
    std::vector<Asset<RecipeData>> recipes;

    static void Describe(TypeBuilder<RecipeListDestinationTier>& type);
};

// A destination that the player builds up; the first tier decides whether a dock offers it.
class ConstructableDestinationData final : public DataAsset {
public:
    std::vector<Shared<BaseDestinationTier>> tiers;
    Asset<QuestGridConfig> productQuestGrid; // made items wait in its grid
    std::string itemProductPickupReminderDialogueNodeName;

    static void Describe(TypeBuilder<ConstructableDestinationData>& type);
};

} // namespace murkwell
