#pragma once

#include <string>
#include <vector>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/localisation/localised_string.h"
#include "engine/math/dictionary.h"
#include "engine/objects/component.h"
#include "engine/objects/shared.h"
#include "story/quest_data.h"
#include "story/story_enums.h"

namespace murkwell {

class SpatialItemData;
class SpatialItemInstance;
struct SerializedQuestEntry;

// Moves quests from offer to end. Their progress lives in the save only. A quest never moves back, and whatever has
// happened already does not happen again.
class QuestManager final : public Component {
public:
    static constexpr int order = -600;

    Dictionary<std::string, Asset<QuestData>> allQuests;
    Dictionary<std::string, Asset<QuestStepData>> allQuestSteps;
    Asset<QuestData> introQuest;

    void OfferQuest(const std::string& questId);
    void StartQuest(const std::string& questId, bool silent);
    // Steps before it are skipped. Completing the last one completes the quest.
    void CompleteQuestStep(const std::string& questStepId, bool suppressNotifications, bool suppressUnseenMarkers);
    void CompleteQuest(const std::string& questId, int resolutionIndex, bool silent);

    Asset<QuestData> GetQuestDataById(const std::string& questId) const { return allQuests.GetOr(questId, {}); }
    Asset<QuestStepData> GetQuestStepDataByStepId(const std::string& id) const { return allQuestSteps.GetOr(id, {}); }
    Asset<QuestData> GetQuestDataByStepId(const std::string& id) const { return questsBySteps.GetOr(id, {}); }
    Shared<SerializedQuestEntry> GetQuestEntryById(const std::string& questId) const;
    QuestState GetQuestStateById(const std::string& questId) const;

    bool IsQuestInactive(const std::string& id) const { return GetQuestStateById(id) == QuestState::UNAVAILABLE; }
    bool IsQuestAvailable(const std::string& id) const { return GetQuestStateById(id) == QuestState::OFFERED; }
    bool IsQuestStarted(const std::string& id) const { return GetQuestStateById(id) == QuestState::STARTED; }
    bool IsQuestCompleted(const std::string& id) const { return GetQuestStateById(id) == QuestState::COMPLETED; }
    bool IsIntroQuestCompleted() const { return IsQuestCompleted(introQuest->name); }

    bool GetIsQuestStepCompleted(const std::string& questStepId) const;
    bool GetAreAllQuestStepsCompleted(const std::vector<std::string>& questStepIds) const;
    bool GetAreAllQuestStepsCompleted(const std::vector<Asset<QuestStepData>>& questSteps) const;
    // The step that an offered quest waits for counts too.
    bool GetIsQuestStepActive(const std::string& questStepId) const;

    std::vector<Shared<SerializedQuestEntry>> GetQuestsByState(QuestState state) const;
    std::vector<Asset<QuestStepData>> GetStepDataForAllActiveQuests() const; // offered ones first
    // How a completed quest ended, or else what is to be done now.
    LocalisedString GetShortActiveStepKeyByQuestId(const std::string& questId) const;

    static void Describe(TypeBuilder<QuestManager>& type);

private:
    void OnCreated() override;
    void OnGameStarted();
    void OnGameEnded() { duringGame.End(); }
    void StartIcebreakerErrands();

    void EvaluateUnavailableQuests();
    void EvaluateActiveQuestStepsForCompletion();
    void HandleQuestStateChanged();
    void HandleItemAdded(Shared<SpatialItemInstance> item, bool belongsToPlayer);
    void HandleItemSeen(Shared<SpatialItemInstance> item);
    void HandleItemDestroyed(Asset<SpatialItemData> item, bool playerDestroyed);
    void HandleItemSold(Asset<SpatialItemData> item);
    void CheckForFailure(const std::string& itemId, bool (QuestStepEvent::*recognises)(const std::string&) const);

    SerializedQuestEntry& EntryOf(const std::string& questId); // a new one when there is none
    static bool CanComplete(const SerializedQuestEntry& entry, const QuestData& quest, const std::string& stepId);
    void GoOn(SerializedQuestEntry& entry, const QuestData& quest, const QuestStepData& next,
              bool suppressNotifications, bool suppressUnseenMarkers);
    static void Enter(SerializedQuestEntry& entry, const QuestStepData& step);
    void RemoveMarkers(const std::vector<Asset<MapMarkerData>>& markers, const QuestData& quest) const;
    // Logs when no quest has the step.
    Shared<SerializedQuestEntry> FindEntryOfStep(const std::string& questStepId, const char* asker) const;

    void AddTerminalCommands();
    void ListStates();

    Dictionary<std::string, Asset<QuestData>> questsBySteps;
    Subscriptions duringGame;
};

} // namespace murkwell
