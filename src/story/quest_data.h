#pragma once

#include <string>
#include <vector>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/localisation/localised_string.h"
#include "engine/objects/shared.h"
#include "story/story_enums.h"

namespace murkwell {

class DockData;
class MapMarkerData;
class QuestStepData;
class SpeakerData;

// Something that must be so before a quest is offered, or a step shown or completed.
class QuestStepCondition {
public:
    bool silent = false; // a step completed because of it makes no fuss

    virtual ~QuestStepCondition() = default;
    virtual bool Evaluate() const = 0;

    static void Describe(TypeBuilder<QuestStepCondition>& type);
};

// Something that ends a quest while one of its steps is active.
class QuestStepEvent {
public:
    int resolutionIndex = 0; // how the quest ends then

    virtual ~QuestStepEvent() = default;
    virtual bool OnItemDestroyed(const std::string& /*itemId*/) const { return false; }
    virtual bool OnItemSold(const std::string& /*itemId*/) const { return false; }

    static void Describe(TypeBuilder<QuestStepEvent>& type);
};

class QuestData final : public DataAsset {
public:
    LocalisedString titleKey;
    LocalisedString summaryKey;
    std::vector<LocalisedString> resolutionKeys; // by the quest's resolution
    std::vector<Asset<MapMarkerData>> mapMarkersToRemoveOnCompletion;
    bool showUnseenIndicators = true;
    std::vector<Asset<QuestStepData>> steps;
    std::vector<Asset<QuestData>> subquests;
    Asset<QuestStepData> onOfferedQuestStep; // active while the quest is offered; completing it starts the quest
    bool canBeOfferedAutomatically = false;
    std::vector<Shared<QuestStepCondition>> offerConditions; // all must hold
    std::string PS5Subtask;

    // The last one for those beyond; none when the quest says nothing about its end.
    LocalisedString ResolutionKey(int resolutionIndex) const;

    static void Describe(TypeBuilder<QuestData>& type);
};

class QuestStepData final : public DataAsset {
public:
    std::vector<Asset<MapMarkerData>> mapMarkersToAddOnStart;
    std::vector<Asset<MapMarkerData>> mapMarkersToDeleteOnCompletion;
    bool hiddenWhenActive = false;
    bool hiddenWhenComplete = false;
    LocalisedString shortActiveKey;
    LocalisedString longActiveKey;
    LocalisedString completedKey;
    Asset<QuestStepData> hideIfThisStepIsComplete;
    bool showAtDock = false;
    Asset<DockData> stepDock;
    bool showAtSpeaker = false;
    Asset<SpeakerData> stepSpeaker;
    std::string scriptRootNode;
    std::vector<Shared<QuestStepCondition>> showConditions; // all must hold
    bool canBeFailed = false;
    std::vector<Shared<QuestStepEvent>> failureEvents;
    bool allowAutomaticCompletion = false;
    ConditionMode conditionMode = ConditionMode::ALL;
    std::vector<Shared<QuestStepCondition>> completeConditions;

    bool CanBeShown() const;

    static void Describe(TypeBuilder<QuestStepData>& type);
};

} // namespace murkwell
