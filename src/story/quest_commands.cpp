/*
 * Gives developers console commands that list quests and steps and push a quest forward by its id.
 * The commands that change something pass the typed id straight to a QuestManager method, while
 * the listing ones only write to the editor log through CustomDebug.
 */
#include "core/custom_debug.h"
#include "engine/console/console.h"
#include "saves/save_data.h"
#include "story/quest_manager.h"

// The quest manager's developer commands.
namespace murkwell {
namespace {

// Works for quests and quest steps alike, since only the keys are read.
template <class Value>
void ListNames(const Dictionary<std::string, Value>& named) {
    std::string names;
    // The last name gets the separator too: ids A and B give "A, B, ". An empty dictionary logs an
    // empty line.
    for (const auto& [name, value] : named) names += name + ", ";
    CustomDebug::EditorLog(names);
}

} // namespace

void QuestManager::AddTerminalCommands() {
    using Arguments = ConsoleArguments;
    const auto listQuests = [this](const Arguments&) { ListNames(allQuests); };
    const auto listSteps = [this](const Arguments&) { ListNames(allQuestSteps); };
    // The commands that read arguments[0] are registered below with 1, 1, and those that ignore
    // their arguments with 0, 0.
    const auto offer = [this](const Arguments& arguments) { OfferQuest(arguments[0].Text()); };
    const auto start = [this](const Arguments& arguments) { StartQuest(arguments[0].Text(), false); };
    const auto completeStep = [this](const Arguments& arguments) {
        CompleteQuestStep(arguments[0].Text(), false, false);
    };
    const auto complete = [this](const Arguments& arguments) { CompleteQuest(arguments[0].Text(), 0, false); };
    Console::Add(
        this, {{"quest.list", listQuests, 0, 0, "Lists all quest ids."},
               {"quest.steps.list", listSteps, 0, 0, "Lists all quest step ids."},
               {"quest.offer", offer, 1, 1,
                "Offers a quest e.g. 'quest.offer MyQuestId' marks the MyQuestId quest as offered."},
               {"quest.start", start, 1, 1, "Starts a quest e.g. 'quest.start MyQuestId' starts the MyQuestId quest."},
               {"quest.step", completeStep, 1, 1,
                "Completes a quest step e.g. 'quest.step MyQuestStepId' completes the MyQuestStepId step"},
               {"quest.complete", complete, 1, 1,
                "Completes a quest e.g. 'quest.start MyQuestId' completes the MyQuestId quest"},
               {"quest.states", &QuestManager::ListStates, 0, 0, "Lists all quests in the player's save state"}});
}

void QuestManager::ListStates() {
    CustomDebug::EditorLog("======== START ========");
    // Only these three states are printed, in this order; UNAVAILABLE quests have no heading.
    for (const auto& [state, title] : {std::pair{QuestState::OFFERED, "OFFERED:"},
                                       {QuestState::STARTED, "STARTED:"},
                                       {QuestState::COMPLETED, "COMPLETED:"}}) {
        CustomDebug::EditorLog(title);
        for (const auto& entry : GetQuestsByState(state)) {
            const bool isOver = state == QuestState::COMPLETED;
            // An offered or started quest prints as "MyQuestId @ MyQuestStepId", a completed one
            // as its id alone.
            CustomDebug::EditorLog(isOver ? entry->id : entry->id + " @ " + entry->activeStepId);
        }
    }
    CustomDebug::EditorLog("========= END =========");
}

} // namespace murkwell
