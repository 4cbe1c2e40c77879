#include "story/quest_data.h"

#include <algorithm>

#include "core/managers.h"
#include "docks/dock_data.h"
#include "engine/reflection/type_builder.h"
#include "items/item_data.h"
#include "saves/save_data.h"
#include "story/item_counts.h"
#include "story/murkwell_dialogue_runner.h"
#include "story/speaker_data.h"
#include "windows/map_marker_data.h"

namespace murkwell {

void QuestStepCondition::Describe(TypeBuilder<QuestStepCondition>& type) { type.Fields<&QuestStepCondition::silent>(); }

void QuestStepEvent::Describe(TypeBuilder<QuestStepEvent>& type) { type.Fields<&QuestStepEvent::resolutionIndex>(); }

LocalisedString QuestData::ResolutionKey(int resolutionIndex) const {
    if (resolutionKeys.empty()) return {};
    return resolutionKeys[std::clamp<std::size_t>(resolutionIndex, 0, resolutionKeys.size() - 1)];
}

bool QuestStepData::CanBeShown() const {
    return std::ranges::all_of(showConditions, [](const auto& condition) { return condition->Evaluate(); });
}

int QuestStepData::HandedIn(const std::string& itemId) const {
    return Record().GetNumItemInGridById(itemId, Record().GetGridByKey(handedInAt).Get());
}

int QuestStepData::OnBoard(const std::string& itemId) {
    return ItemCounts::InInventory(itemId) + ItemCounts::InTrawlNet(itemId);
}

bool QuestStepData::HasSomethingToHandIn() const {
    const auto isReady = [this](const auto& wanted) {
        const int missing = StillWanted(wanted.first);
        return missing > 0 && OnBoard(wanted.first) >= missing;
    };
    return wantedItems.IsEmpty() || std::ranges::any_of(wantedItems, isReady);
}

bool QuestStepData::Marks(const MapMarkerData& place) const {
    const std::string& sought = place.soughtItemId;
    if (wantedItems.Contains(sought)) return StillWanted(sought) > OnBoard(sought);
    return !Record().historyOfItemsOwned.Contains(sought);
}

int QuestStepData::StillWanted(const std::string& itemId) const {
    const int* wanted = wantedItems.Find(itemId);
    return wanted ? std::max(*wanted - HandedIn(itemId), 0) : 0;
}

LocalisedString QuestStepData::Filled(const LocalisedString& text) const {
    if (!waitsSinceMarker.empty()) {
        const int days = Runner().GetDaysSinceTemporalMarker(waitsSinceMarker);
        return text.With({std::max(waitsForDays - days, 0)});
    }
    if (wantedItems.IsEmpty()) return text;
    std::vector<TextArgument> counts;
    for (const auto& [id, wanted] : wantedItems) {
        counts.insert(counts.end(), {std::min(OnBoard(id) + HandedIn(id), wanted), wanted});
    }
    return text.With(counts);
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
                &QuestStepData::longActiveKey, &QuestStepData::completedKey, &QuestStepData::wantedItems,
                &QuestStepData::handedInAt, &QuestStepData::waitsSinceMarker, &QuestStepData::waitsForDays,
                &QuestStepData::hideIfThisStepIsComplete, &QuestStepData::showAtDock, &QuestStepData::stepDock,
                &QuestStepData::showAtSpeaker, &QuestStepData::stepSpeaker, &QuestStepData::scriptRootNode,
                &QuestStepData::showConditions, &QuestStepData::canBeFailed, &QuestStepData::failureEvents,
                &QuestStepData::allowAutomaticCompletion, &QuestStepData::conditionMode,
                &QuestStepData::completeConditions>();
}

} // namespace murkwell
