/*
 * Decides whether something in a dock should call for attention, from quest steps and visited
 * dialogue nodes. AnyHolds tries a list of conditions through ShouldHighlight, which settles
 * active steps and alwaysHighlight first and goes on to the node, step and extra checks only if
 * neither has decided. The extra conditions are two lists, one that should hold and one that
 * should fail, and both go through Test.
 */
#include "docks/highlight_condition.h"

#include <algorithm>

#include "core/managers.h"
#include "engine/reflection/type_builder.h"
#include "story/murkwell_dialogue_runner.h"
#include "story/quest_data.h"
#include "story/quest_manager.h"

namespace murkwell {
namespace {

bool Holds(const Shared<QuestStepCondition>& condition) { return condition->Evaluate(); }
bool Fails(const Shared<QuestStepCondition>& condition) { return !condition->Evaluate(); }

using Conditions = std::vector<Shared<QuestStepCondition>>;
bool Test(const Conditions& conditions, bool allMust, bool (*isRight)(const Shared<QuestStepCondition>&)) {
    // An empty list sets no demand. Without this line any_of would return false for it, and a list
    // left empty would block the highlight whenever allMust is false.
    if (conditions.empty()) return true;
    return allMust ? std::all_of(conditions.begin(), conditions.end(), isRight)
                   : std::any_of(conditions.begin(), conditions.end(), isRight);
}

} // namespace

bool HighlightConditionExtraData::Evaluate() const {
    const bool isTrueRight = Test(andTheseConditionsTrue, allConditionsMustBeTrue, Holds);
    // Here the flag counts failures. With one condition that holds and one that fails, true gives
    // false and false gives true.
    const bool isFalseRight = Test(andTheseConditionsFalse, allConditionsMustBeFalse, Fails);
    return isTrueRight && isFalseRight;
}

bool HighlightCondition::ShouldHighlight() const {
    const auto& quests = Quests();
    const auto& runner = Runner();
    const auto isActive = [&](const auto& step) { return quests.GetIsQuestStepActive(step->name); };
    const auto isCompleted = [&](const auto& step) { return quests.GetIsQuestStepCompleted(step->name); };

    // An active step is reason enough; without one, nothing else can be.
    if (std::any_of(ifTheseStepsActive.begin(), ifTheseStepsActive.end(), isActive)) return true;
    // Two answers leave here: true for alwaysHighlight, and false when steps are listed but none
    // is active. In the second case the checks below are not reached, even if they would pass.
    if (alwaysHighlight || !ifTheseStepsActive.empty()) return alwaysHighlight;

    const bool isExtraRight = !extraConditions || extraConditions->Evaluate();
    // With two nodes listed and one visited this is still true; it turns false once both were
    // visited. An empty list sets no limit.
    const bool isUnvisited =
        highlightIfNodesUnvisited.empty() || !runner.GetHasVisitedAllNodes(highlightIfNodesUnvisited);
    return isExtraRight && isUnvisited && runner.GetHasVisitedAllNodes(andTheseNodesVisited) &&
           std::none_of(andTheseStepsNotCompleted.begin(), andTheseStepsNotCompleted.end(), isCompleted);
}

// Stops at the first condition that holds. An empty list gives false, so no conditions means no
// highlight.
bool HighlightCondition::AnyHolds(const std::vector<HighlightCondition>& conditions) {
    return std::any_of(conditions.begin(), conditions.end(), [](const auto& one) { return one.ShouldHighlight(); });
}

void HighlightConditionExtraData::Describe(TypeBuilder<HighlightConditionExtraData>& type) {
    type.Base<DataAsset>();
    type.Fields<&HighlightConditionExtraData::allConditionsMustBeTrue,
                &HighlightConditionExtraData::andTheseConditionsTrue,
                &HighlightConditionExtraData::allConditionsMustBeFalse,
                &HighlightConditionExtraData::andTheseConditionsFalse>();
}

void HighlightCondition::Describe(TypeBuilder<HighlightCondition>& type) {
    type.Fields<&HighlightCondition::alwaysHighlight, &HighlightCondition::ifTheseStepsActive,
                &HighlightCondition::highlightIfNodesUnvisited, &HighlightCondition::andTheseNodesVisited,
                &HighlightCondition::andTheseStepsNotCompleted, &HighlightCondition::extraConditions>();
}

} // namespace murkwell
