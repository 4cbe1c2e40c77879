#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/objects/component.h"
#include "engine/objects/shared.h"

namespace murkwell {

class AttentionCallout;
class ConstructableDestinationData;
class ConstructableDestinationUI;
class QuestStepData;
class RecipeData;
class RecipeEntry;

// Why something on the construction screen is marked.
class AttentionCalloutCondition {
public:
    virtual ~AttentionCalloutCondition() = default;
    virtual bool Evaluate(const AttentionCallout& callout) const = 0;

    static void Describe(TypeBuilder<AttentionCalloutCondition>& type);
};

// A quest wants something built at this destination.
struct ConstructionTierCalloutCondition final : AttentionCalloutCondition {
    Asset<ConstructableDestinationData> matchingDestinationData;
    Asset<QuestStepData> activeQuestStepData;

    bool Evaluate(const AttentionCallout& callout) const override;

    static void Describe(TypeBuilder<ConstructionTierCalloutCondition>& type);
};

// A quest wants something made by this recipe.
struct RecipeEntryCalloutCondition final : AttentionCalloutCondition {
    Asset<RecipeData> recipeData;
    Asset<QuestStepData> activeQuestStepData;

    bool Evaluate(const AttentionCallout& callout) const override;

    static void Describe(TypeBuilder<RecipeEntryCalloutCondition>& type);
};

// Marks a tab or a recipe while one of its conditions holds. Its owner says when to look.
class AttentionCallout final : public Component {
public:
    Ref<ConstructableDestinationUI> constructableDestinationUI; // of a tab; it sets itself
    Ref<RecipeEntry> recipeEntry;                               // or of a recipe

    void Evaluate();

    static void Describe(TypeBuilder<AttentionCallout>& type);

private:
    void OnDisabled() override;

    Ref<SceneObject> attentionCalloutObject;
    std::vector<Shared<AttentionCalloutCondition>> conditions;
};

} // namespace murkwell
