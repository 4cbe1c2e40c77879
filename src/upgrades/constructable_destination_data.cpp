/*
 * Lists for the type builder which fields of a destination and its tiers are described, so that
 * they can be handled by reflection. A field added to one of these classes has to be added here as
 * well to be included.
 */
#include "upgrades/constructable_destination_data.h"

#include "engine/reflection/type_builder.h"
#include "story/quest_grid_config.h"
#include "upgrades/recipe_data.h"

namespace murkwell {

void BaseDestinationTier::Describe(TypeBuilder<BaseDestinationTier>& type) {
    type.Fields<&BaseDestinationTier::tierId, &BaseDestinationTier::tierNameKey,
                &BaseDestinationTier::recipeToCreateThis, &BaseDestinationTier::descriptionDialogueNodeName,
                &BaseDestinationTier::postConstructionDialogueNodeName, &BaseDestinationTier::viewAfterConstruction>();
}

void RecipeListDestinationTier::Describe(TypeBuilder<RecipeListDestinationTier>& type) {
    // Brings in the tier's common fields by way of its base, so just the two that concern the
    // recipe list are named below.
    type.Base<BaseDestinationTier>();
    type.Fields<&RecipeListDestinationTier::recipeListStringKey, &RecipeListDestinationTier::recipes>();
}

void ConstructableDestinationData::Describe(TypeBuilder<ConstructableDestinationData>& type) {
    type.Base<DataAsset>();
    type.Fields<&ConstructableDestinationData::tiers, &ConstructableDestinationData::productQuestGrid,
                &ConstructableDestinationData::itemProductPickupReminderDialogueNodeName>();
}

} // namespace murkwell
