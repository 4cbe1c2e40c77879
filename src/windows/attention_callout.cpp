/*
 * Shows or hides a mark by asking a list of conditions. The callout passes itself to them, and
 * they compare the tab or recipe it belongs to with their own data and ask whether a quest step is
 * active. Nothing here watches for changes: the mark is as old as the last call of Evaluate.
 */
#include "windows/attention_callout.h"

#include <algorithm>

#include "core/managers.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "story/quest_data.h"
#include "story/quest_manager.h"
#include "upgrades/constructable_destination_data.h"
#include "upgrades/recipe_data.h"
#include "windows/constructable_destination_ui.h"
#include "windows/recipe_entry.h"

namespace murkwell {
namespace {

// A condition without a step doesn't hold; steps are looked up by the name of their asset.
bool IsActive(const Asset<QuestStepData>& step) { return step && Quests().GetIsQuestStepActive(step->name); }

} // namespace

bool ConstructionTierCalloutCondition::Evaluate(const AttentionCallout& callout) const {
    // A callout that no screen has set itself on has nothing to compare, so the condition is
    // false. The refs are checked before they are used.
    const auto& screen = callout.constructableDestinationUI;
    return matchingDestinationData && screen && screen->ConstructableDestinationData == matchingDestinationData &&
           IsActive(activeQuestStepData);
}

bool RecipeEntryCalloutCondition::Evaluate(const AttentionCallout& callout) const {
    const auto& entry = callout.recipeEntry;
    return recipeData && entry && entry->RecipeData == recipeData && IsActive(activeQuestStepData);
}

void AttentionCallout::Evaluate() {
    // One condition that holds is enough, and a callout without conditions stays hidden.
    attentionCalloutObject->SetActive(
        std::ranges::any_of(conditions, [this](const auto& condition) { return condition->Evaluate(*this); }));
}

void AttentionCallout::OnDisabled() {
    if (attentionCalloutObject) attentionCalloutObject->SetActive(false);
}

void AttentionCalloutCondition::Describe(TypeBuilder<AttentionCalloutCondition>&) {}

void ConstructionTierCalloutCondition::Describe(TypeBuilder<ConstructionTierCalloutCondition>& type) {
    type.Base<AttentionCalloutCondition>();
    type.Fields<&ConstructionTierCalloutCondition::matchingDestinationData,
                &ConstructionTierCalloutCondition::activeQuestStepData>();
}

void RecipeEntryCalloutCondition::Describe(TypeBuilder<RecipeEntryCalloutCondition>& type) {
    type.Base<AttentionCalloutCondition>();
    type.Fields<&RecipeEntryCalloutCondition::recipeData, &RecipeEntryCalloutCondition::activeQuestStepData>();
}

void AttentionCallout::Describe(TypeBuilder<AttentionCallout>& type) {
    type.Base<Component>();
    // constructableDestinationUI is left out, as the screen sets it when it is enabled.
    type.Fields<&AttentionCallout::recipeEntry, &AttentionCallout::attentionCalloutObject,
                &AttentionCallout::conditions>();
}

} // namespace murkwell
