/*
 * Holds the data that designers' assets supply for a highlight and the two types that judge it. A
 * HighlightCondition may point to a shared HighlightConditionExtraData for tests on quest
 * conditions.
 */
#pragma once

#include <string>
#include <vector>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/objects/shared.h"

namespace murkwell {

class QuestStepCondition;
class QuestStepData;

class HighlightConditionExtraData final : public DataAsset {
public:
    bool allConditionsMustBeTrue = true; // or else one is enough
    std::vector<Shared<QuestStepCondition>> andTheseConditionsTrue;
    bool allConditionsMustBeFalse = true;
    // These count as right when they evaluate to false; an empty list passes.
    std::vector<Shared<QuestStepCondition>> andTheseConditionsFalse;

    bool Evaluate() const;

    static void Describe(TypeBuilder<HighlightConditionExtraData>& type);
};

// Says when a button of a dock calls for attention.
struct HighlightCondition {
    // Outranks the other fields.
    bool alwaysHighlight = false;
    // If this is not empty, it decides alone unless alwaysHighlight is set.
    std::vector<Asset<QuestStepData>> ifTheseStepsActive;
    std::vector<std::string> highlightIfNodesUnvisited; // one of them
    std::vector<std::string> andTheseNodesVisited;
    // One completed step is enough to end the highlight.
    std::vector<Asset<QuestStepData>> andTheseStepsNotCompleted;
    // Optional; when unset it counts as passed.
    Asset<HighlightConditionExtraData> extraConditions;

    bool ShouldHighlight() const;
    static bool AnyHolds(const std::vector<HighlightCondition>& conditions);

    static void Describe(TypeBuilder<HighlightCondition>& type);
};

} // namespace murkwell
