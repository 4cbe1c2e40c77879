/*
 * Carries quests through offer, start, steps and completion, writing their progress into the
 * save's quest entries and raising events on the way. Game events such as a new day, an added item
 * or a sale lead to evaluations, which compare the loaded quest data with those entries and then
 * call OfferQuest, CompleteQuestStep or CompleteQuest. The events these raise can lead back into
 * the evaluations, so each of them checks the saved state before it changes anything. OnCreated
 * must run first, since it fills the lookups from ids and steps to quests.
 */
#include "story/quest_manager.h"

#include <algorithm>

#include "core/custom_debug.h"
#include "core/data_loader.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/reflection/type_builder.h"
#include "items/item_data.h"
#include "saves/save_data.h"
#include "ui/ui_controller.h"
#include "windows/map_marker_data.h"

namespace murkwell {
namespace {

// The consequence is glued on after the full stop, so it brings its own leading space, or is
// empty. OfferQuest for an unknown id x logs "[QuestManager] OfferQuest(x) could not find valid
// quest with id: x. Will not offer quest." Callers return the call itself, which logs and leaves
// in one statement.
void RefuseToKnow(const std::string& call, const std::string& what, const std::string& consequence) {
    CustomDebug::EditorLogError("[QuestManager] " + call + " could not find valid quest " + what + "." + consequence);
}

// -1 for the step that an offered quest waits for.
int IndexOf(const QuestData& quest, const std::string& stepId) {
    const auto found = std::ranges::find(quest.steps, stepId, [](const auto& step) { return step->name; });
    return found == quest.steps.end() ? -1 : static_cast<int>(found - quest.steps.begin());
}

bool IsAmong(const std::vector<std::string>& names, const std::string& name) {
    return std::ranges::find(names, name) != names.end();
}

// True for an empty list, so a quest without offer conditions that may be offered automatically is
// offered at the next evaluation.
bool AllHold(const std::vector<Shared<QuestStepCondition>>& conditions) {
    return std::ranges::all_of(conditions, [](const auto& condition) { return condition->Evaluate(); });
}

// Whether the step is done, and if so whether nothing is said about it.
struct Completion {
    bool isDone = false;
    bool isSilent = false;
};
// With ANY, the first condition that holds also decides the silence: for one that fails, a silent
// one that holds and a loud one that holds, the step is done silently. With ALL, one loud
// condition is enough to make the step loud. Without conditions, ANY is never done, while ALL is
// done at once and silently. Any other mode is never done here.
Completion Judge(const QuestStepData& step) {
    const auto& conditions = step.completeConditions;
    if (step.conditionMode == ConditionMode::ANY) {
        const auto met = std::ranges::find_if(conditions, [](const auto& condition) { return condition->Evaluate(); });
        return met == conditions.end() ? Completion{} : Completion{true, (*met)->silent};
    }
    if (step.conditionMode != ConditionMode::ALL || !AllHold(conditions)) return {};
    return {true, std::ranges::all_of(conditions, [](const auto& condition) { return condition->silent; })};
}

} // namespace

void QuestManager::OnCreated() {
    CustomDebug::EditorLog("[QuestManager] OnCreated()");
    GameManager& game = Game();
    game.QuestManager = this;
    allQuests = game.DataLoader->allQuests;
    allQuestSteps = game.DataLoader->allQuestSteps;
    for (const auto& [id, quest] : allQuests) {
        const auto own = [&](const Asset<QuestStepData>& step) {
            // The first quest that claims a step keeps it. The lookup has room for one quest per
            // step, and CompleteQuestStep, the marker check and the failure check all rely on it
            // to get from a step to its quest.
            if (step && !questsBySteps.Contains(step->name)) questsBySteps[step->name] = quest;
        };
        std::ranges::for_each(quest->steps, own);
        own(quest->onOfferedQuestStep);
    }
    game.OnGameStarted.Add(this, &QuestManager::OnGameStarted);
    game.OnGameEnded.Add(this, &QuestManager::OnGameEnded);
}

void QuestManager::OfferQuest(const std::string& questId) {
    const std::string call = "OfferQuest(" + questId + ")";
    CustomDebug::EditorLog("[QuestManager] " + call);
    const auto quest = GetQuestDataById(questId);
    if (!quest) return RefuseToKnow(call, "with id: " + questId, " Will not offer quest.");
    // A quest without an entry counts as UNAVAILABLE, so this lets new quests through and stops a
    // second offer from overwriting progress.
    if (!IsQuestInactive(questId)) return;
    const auto entry = MakeShared<SerializedQuestEntry>();
    entry->id = questId;
    entry->state = QuestState::OFFERED;
    // The waiting step is active while the quest is only offered, so it can be judged and
    // completed like the others.
    if (quest->onOfferedQuestStep) entry->activeStepId = quest->onOfferedQuestStep->name;
    Record().questEntries[questId] = entry;
    Events().TriggerQuestStateChanged(questId, QuestState::OFFERED);
}

void QuestManager::StartQuest(const std::string& questId, bool silent) {
    const std::string call = "StartQuest(" + questId + ")";
    CustomDebug::EditorLog("[QuestManager] " + call);
    const auto quest = GetQuestDataById(questId);
    if (!quest) return RefuseToKnow(call, "with id: " + questId, " Will not start quest.");
    if (quest->steps.empty())
        return CustomDebug::EditorLogError("[QuestManager] Quest has no steps. Will not start quest.");
    // An offered quest passes and keeps its entry; its waiting step is replaced by the first step
    // without being recorded as completed.
    if (IsQuestStarted(questId) || IsQuestCompleted(questId)) return;

    SerializedQuestEntry& entry = EntryOf(questId);
    entry.state = QuestState::STARTED;
    Enter(entry, *quest->steps.front());
    if (quest->showUnseenIndicators) {
        entry.hasUnseenUpdate = true;
        Events().TriggerHasUnseenItemsChanged();
    }
    Events().TriggerQuestStateChanged(questId, QuestState::STARTED);
    // Silence holds back the notification only; the events above are raised either way.
    if (!silent) Screens().ShowNotification(NotificationType::QUEST_STARTED, "notification.quest-started");
}

void QuestManager::CompleteQuestStep(const std::string& questStepId, bool suppressNotifications,
                                     bool suppressUnseenMarkers) {
    const std::string call = "CompleteQuestStep(" + questStepId + ")";
    const auto quest = GetQuestDataByStepId(questStepId);
    const auto step = GetQuestStepDataByStepId(questStepId);
    if (!quest || !step) return RefuseToKnow(call, "for step id: " + questStepId, " Will not progress step.");
    const auto entry = GetQuestEntryById(quest->name);
    if (!entry) return CustomDebug::EditorLogError("[QuestManager] " + call + " can't find quest entry in save data.");
    // Handlers and evaluations may ask for a step that has been done or passed meanwhile; such a
    // call ends here without an error.
    if (!CanComplete(*entry, *quest, questStepId)) return;

    // Recorded before anything below raises an event, so that a handler which asks about this
    // step, or tries to complete it again, finds it done. Steps that were skipped are not
    // recorded, and GetIsQuestStepCompleted stays false for them.
    entry->completedStepIds.push_back(questStepId);
    RemoveMarkers(step->mapMarkersToDeleteOnCompletion, *quest);
    // The one is added before the cast, so the waiting step of an offered quest, at -1, leads to
    // step 0. In a quest of three steps, index 2 gives 3, which is past the end and completes the
    // quest.
    const auto next = static_cast<std::size_t>(IndexOf(*quest, questStepId) + 1);
    if (next < quest->steps.size()) {
        GoOn(*entry, *quest, *quest->steps[next], suppressNotifications, suppressUnseenMarkers);
    } else {
        CompleteQuest(quest->name, 0, suppressNotifications);
    }
    // Raised last, when the next step is active or the quest is completed, so listeners see the
    // state after the change.
    Events().TriggerQuestStepCompleted(step);
}

// Compares positions so that a quest can jump ahead but not back. With steps A, B and C and B
// active, A is refused (0 < 1) while C is accepted (2 >= 1). For an offered quest the active
// position is -1, so the waiting step and all the steps proper are accepted.
bool QuestManager::CanComplete(const SerializedQuestEntry& entry, const QuestData& quest, const std::string& stepId) {
    if (entry.state == QuestState::UNAVAILABLE || entry.state == QuestState::COMPLETED) return false;
    if (IsAmong(entry.completedStepIds, stepId)) return false;
    return IndexOf(quest, stepId) >= IndexOf(quest, entry.activeStepId);
}

void QuestManager::GoOn(SerializedQuestEntry& entry, const QuestData& quest, const QuestStepData& next,
                        bool suppressNotifications, bool suppressUnseenMarkers) {
    // Read before the state is set at the end, because finishing the waiting step of an offered
    // quest is announced as a start, not as progress.
    const bool wasStarted = entry.state == QuestState::STARTED;
    Enter(entry, next);
    if (quest.showUnseenIndicators && !suppressUnseenMarkers) entry.hasUnseenUpdate = true;
    if (!suppressNotifications) {
        Events().TriggerHasUnseenItemsChanged();
        if (wasStarted) Screens().ShowNotification(NotificationType::QUEST_UPDATED, "notification.quest-progressed");
        if (!wasStarted) Screens().ShowNotification(NotificationType::QUEST_STARTED, "notification.quest-started");
    }
    entry.state = QuestState::STARTED;
}

// Moves the active step and adds its markers only; the callers set the state and raise the events.
void QuestManager::Enter(SerializedQuestEntry& entry, const QuestStepData& step) {
    entry.activeStepId = step.name;
    for (const auto& marker : step.mapMarkersToAddOnStart) Record().AddMapMarker(*marker, false);
}

// Another quest may still lead there.
void QuestManager::RemoveMarkers(const std::vector<Asset<MapMarkerData>>& markers, const QuestData& quest) const {
    const auto steps = GetStepDataForAllActiveQuests();
    for (const auto& marker : markers) {
        const bool isWanted = std::ranges::any_of(steps, [&](const auto& step) {
            return std::ranges::count(step->mapMarkersToAddOnStart, marker) > 0 &&
                   GetQuestDataByStepId(step->name).Get() != &quest;
        });
        if (!isWanted) Record().RemoveMapMarker(*marker);
    }
}

void QuestManager::CompleteQuest(const std::string& questId, int resolutionIndex, bool silent) {
    const std::string call = "CompleteQuest(" + questId + ")";
    CustomDebug::EditorLog("[QuestManager] " + call);
    const auto quest = GetQuestDataById(questId);
    if (!quest) return RefuseToKnow(call, "with id: " + questId, " Will not complete quest.");
    // Keeps the first resolution: a later call with another index changes nothing.
    if (IsQuestCompleted(questId)) return;

    // Takes a quest that was never offered or started too; an entry is made for it on the spot.
    SerializedQuestEntry& entry = EntryOf(questId);
    entry.resolutionIndex = resolutionIndex;
    // The entry is final before the first event goes out, so a handler that evaluates quests no
    // longer counts this one as active. The active step id stays as it was, and readers have to
    // look at the state as well.
    entry.state = QuestState::COMPLETED;
    entry.hasUnseenUpdate = false;
    RemoveMarkers(quest->mapMarkersToRemoveOnCompletion, *quest);
    Events().TriggerHasUnseenItemsChanged();
    Events().TriggerQuestStateChanged(questId, QuestState::COMPLETED);
    if (!silent) Screens().ShowNotification(NotificationType::QUEST_COMPLETED, "notification.quest-completed");
    Events().TriggerQuestCompleted(quest, resolutionIndex);
}

// Adds to the save when there is no entry, so it is for changes only. Mere questions go through
// GetQuestEntryById, which leaves the save as it is.
SerializedQuestEntry& QuestManager::EntryOf(const std::string& questId) {
    auto& entry = Record().questEntries[questId];
    if (!entry) {
        entry = MakeShared<SerializedQuestEntry>();
        entry->id = questId;
    }
    return *entry;
}

Shared<SerializedQuestEntry> QuestManager::GetQuestEntryById(const std::string& questId) const {
    return Record().questEntries.GetOr(questId, {});
}

QuestState QuestManager::GetQuestStateById(const std::string& questId) const {
    const auto entry = GetQuestEntryById(questId);
    return entry ? entry->state : QuestState::UNAVAILABLE;
}

// Empty in two cases: no quest has the step, which is logged under the name of the asker, or the
// quest has no entry yet, which is normal and stays quiet.
Shared<SerializedQuestEntry> QuestManager::FindEntryOfStep(const std::string& questStepId, const char* asker) const {
    if (const auto quest = GetQuestDataByStepId(questStepId)) return GetQuestEntryById(quest->name);
    RefuseToKnow(std::string(asker) + "(" + questStepId + ")", "for step id: " + questStepId, "");
    return {};
}

bool QuestManager::GetIsQuestStepCompleted(const std::string& questStepId) const {
    const auto entry = FindEntryOfStep(questStepId, "GetIsQuestStepCompleted");
    return entry && IsAmong(entry->completedStepIds, questStepId);
}

// True for an empty list. An id that belongs to no quest is logged and counts as not completed.
bool QuestManager::GetAreAllQuestStepsCompleted(const std::vector<std::string>& questStepIds) const {
    return std::ranges::all_of(questStepIds, [this](const auto& id) { return GetIsQuestStepCompleted(id); });
}

bool QuestManager::GetAreAllQuestStepsCompleted(const std::vector<Asset<QuestStepData>>& questSteps) const {
    return std::ranges::all_of(questSteps, [this](const auto& step) { return GetIsQuestStepCompleted(step->name); });
}

bool QuestManager::GetIsQuestStepActive(const std::string& questStepId) const {
    const auto entry = FindEntryOfStep(questStepId, "GetIsQuestStepActive");
    // The state is needed because a completed quest keeps the id of its last active step.
    return entry && entry->activeStepId == questStepId && entry->state != QuestState::COMPLETED;
}

// Gives a list of its own, so callers can go through it while handlers add entries to the save.
std::vector<Shared<SerializedQuestEntry>> QuestManager::GetQuestsByState(QuestState state) const {
    std::vector<Shared<SerializedQuestEntry>> found;
    for (const auto& [id, entry] : Record().questEntries) {
        if (entry->state == state) found.push_back(entry);
    }
    return found;
}

std::vector<Asset<QuestStepData>> QuestManager::GetStepDataForAllActiveQuests() const {
    std::vector<Asset<QuestStepData>> steps;
    for (const QuestState state : {QuestState::OFFERED, QuestState::STARTED}) {
        for (const auto& entry : GetQuestsByState(state)) {
            const auto step = GetQuestStepDataByStepId(entry->activeStepId);
            // Leaves out entries whose step or quest the loaded data doesn't know, so callers can
            // use the steps without a null check.
            if (step && allQuests.Contains(entry->id)) steps.push_back(step);
        }
    }
    return steps;
}

LocalisedString QuestManager::GetShortActiveStepKeyByQuestId(const std::string& questId) const {
    const auto quest = GetQuestDataById(questId);
    const auto entry = GetQuestEntryById(questId);
    // A completed quest without resolution keys goes on to the text of the step that was active
    // last.
    if (quest && entry->state == QuestState::COMPLETED && !quest->resolutionKeys.empty())
        return quest->ResolutionKey(entry->resolutionIndex);
    const auto step = GetQuestStepDataByStepId(entry->activeStepId);
    return step ? step->shortActiveKey : LocalisedString();
}

// Handlers may change quests and so bring on further evaluations, within these: each operation looks first at what the
// save says by now.
void QuestManager::EvaluateUnavailableQuests() {
    // The ids are gathered before the first offer, so all conditions are judged on the same state.
    // Offering one quest can bring on a nested evaluation that offers another from this list;
    // OfferQuest then finds it no longer inactive and does nothing.
    std::vector<std::string> offers;
    for (const auto& [id, quest] : allQuests) {
        if (!IsQuestInactive(id) || !quest->canBeOfferedAutomatically) continue;
        if (AllHold(quest->offerConditions)) offers.push_back(id);
    }
    for (const std::string& id : offers) OfferQuest(id);
}

void QuestManager::EvaluateActiveQuestStepsForCompletion() {
    // The list is fixed when the loop begins. A step may be completed by a handler before its turn
    // comes, and CompleteQuestStep then refuses it. A step that becomes active meanwhile is not in
    // this list and waits for another evaluation.
    for (const auto& step : GetStepDataForAllActiveQuests()) {
        if (!step->allowAutomaticCompletion) continue;
        const auto [isDone, isSilent] = Judge(*step);
        if (isDone) CompleteQuestStep(step->name, isSilent, isSilent);
    }
}

// The member pointer chooses which question is put to the failure events, so selling and
// destroying share one search. The first event that recognises the item gives the resolution
// index. Failure has no state of its own: the quest ends as COMPLETED, and the index tells the
// outcome.
void QuestManager::CheckForFailure(const std::string& itemId,
                                   bool (QuestStepEvent::*recognises)(const std::string&) const) {
    for (const auto& step : GetStepDataForAllActiveQuests()) {
        if (!step->canBeFailed) continue;
        const auto met = std::ranges::find_if(step->failureEvents,
                                              [&](const auto& event) { return ((*event).*recognises)(itemId); });
        if (met == step->failureEvents.end()) continue;
        CompleteQuest(GetQuestDataByStepId(step->name)->name, (*met)->resolutionIndex, false);
    }
}

void QuestManager::OnGameStarted() {
    AddTerminalCommands();
    GameEvents& events = Events();
    duringGame.Add(events.OnDayChanged, this, &QuestManager::EvaluateUnavailableQuests);
    duringGame.Add(events.OnQuestStateChanged, this, &QuestManager::HandleQuestStateChanged);
    duringGame.Add(events.OnItemAdded, this, &QuestManager::HandleItemAdded);
    duringGame.Add(events.OnItemSeen, this, &QuestManager::HandleItemSeen);
    duringGame.Add(events.OnBuildingConstructed, this, &QuestManager::EvaluateActiveQuestStepsForCompletion);
    duringGame.Add(events.OnItemDestroyed, this, &QuestManager::HandleItemDestroyed);
    duringGame.Add(events.OnItemSold, this, &QuestManager::HandleItemSold);
    // Comes after the subscriptions, so the state changes of errands started here already reach
    // HandleQuestStateChanged.
    StartIcebreakerErrands();
}

// Older games had none, and marked all parts of it until the last one was found.
void QuestManager::StartIcebreakerErrands() {
    if (!IsQuestStarted("white_gate") || !GetIsQuestStepCompleted("white_gate_ask")) return;
    if (GetIsQuestStepCompleted("white_gate_parts")) return;
    // Runs at each game start in this phase of the quest; StartQuest passes over errands that are
    // started or completed already.
    for (const auto& errand : GetQuestDataById("white_gate")->subquests) StartQuest(errand->name, true);
}

void QuestManager::HandleQuestStateChanged() {
    // Offers come first, so that the waiting step of a quest just offered is judged in the same
    // pass.
    EvaluateUnavailableQuests();
    EvaluateActiveQuestStepsForCompletion();
}

void QuestManager::HandleItemAdded(Shared<SpatialItemInstance>, bool belongsToPlayer) {
    if (belongsToPlayer) EvaluateActiveQuestStepsForCompletion();
}

void QuestManager::HandleItemSeen(Shared<SpatialItemInstance>) { EvaluateActiveQuestStepsForCompletion(); }

// The flag is ignored: the loss counts whoever destroyed the item.
void QuestManager::HandleItemDestroyed(Asset<SpatialItemData> item, bool) {
    CheckForFailure(item->id, &QuestStepEvent::OnItemDestroyed);
}
void QuestManager::HandleItemSold(Asset<SpatialItemData> item) {
    CheckForFailure(item->id, &QuestStepEvent::OnItemSold);
}

void QuestManager::Describe(TypeBuilder<QuestManager>& type) {
    type.Base<Component>();
    // Registers introQuest only; the quest dictionaries are filled in OnCreated.
    type.Fields<&QuestManager::introQuest>();
}

} // namespace murkwell
