/*
 * Holds the few rules of the quest data itself: which closing text fits a resolution, and whether
 * a step may be shown. The rest registers the fields of quests and steps, and those that concrete
 * conditions and events take over from their base types.
 */
#include "story/quest_data.h"

#include <algorithm>

#include "docks/dock_data.h"
#include "engine/reflection/type_builder.h"
#include "story/speaker_data.h"
#include "windows/map_marker_data.h"

namespace murkwell {

void QuestStepCondition::Describe(TypeBuilder<QuestStepCondition>& type) { type.Fields<&QuestStepCondition::silent>(); }

void QuestStepEvent::Describe(TypeBuilder<QuestStepEvent>& type) { type.Fields<&QuestStepEvent::resolutionIndex>(); }

LocalisedString QuestData::ResolutionKey(int resolutionIndex) const {
    // Has to come before the clamp, whose upper bound size() - 1 would wrap around for an empty
    // list.
    if (resolutionKeys.empty()) return {};
    // With three keys, index 1 gives the second, and index 5 is clamped to 2, the last.
    return resolutionKeys[std::clamp<std::size_t>(resolutionIndex, 0, resolutionKeys.size() - 1)];
}

// A step without showConditions can be shown, as all_of is true for an empty list. The check stops
// at the first condition that fails.
bool QuestStepData::CanBeShown() const {
    return std::ranges::all_of(showConditions, [](const auto& condition) { return condition->Evaluate(); });
}

void QuestData::Describe(TypeBuilder<QuestData>& type) {
    type.Base<DataAsset>();
    type.Fields<&QuestData::titleKey, &QuestData::summaryKey, &QuestData::resolutionKeys,
                &QuestData::mapMarkersToRemoveOnCompletion, &QuestData::showUnseenIndicators, &QuestData::steps,
                &QuestData::subquests, &QuestData::onOfferedQuestStep, &QuestData::canBeOfferedAutomatically,
                &QuestData::offerConditions, &QuestData::PS5Subtask>();
}

void QuestStepData::Describe(TypeBuilder<QuestStepData>& type) {
    type.Base<DataAsset>();
    type.Fields<&QuestStepData::mapMarkersToAddOnStart, &QuestStepData::mapMarkersToDeleteOnCompletion,
                &QuestStepData::hiddenWhenActive, &QuestStepData::hiddenWhenComplete, &QuestStepData::shortActiveKey,
                &QuestStepData::longActiveKey, &QuestStepData::completedKey, &QuestStepData::hideIfThisStepIsComplete,
                &QuestStepData::showAtDock, &QuestStepData::stepDock, &QuestStepData::showAtSpeaker,
                &QuestStepData::stepSpeaker, &QuestStepData::scriptRootNode, &QuestStepData::showConditions,
                &QuestStepData::canBeFailed, &QuestStepData::failureEvents, &QuestStepData::allowAutomaticCompletion,
                &QuestStepData::conditionMode, &QuestStepData::completeConditions>();
}

} // namespace murkwell
