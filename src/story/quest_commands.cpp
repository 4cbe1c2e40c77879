#include "core/custom_debug.h"
#include "engine/console/console.h"
#include "saves/save_data.h"
#include "story/quest_manager.h"

// The quest manager's developer commands.
namespace murkwell {
namespace {

template <class Value>
void ListNames(const Dictionary<std::string, Value>& named) {
    std::string names;
    for (const auto& [name, value] : named) names += name + ", ";
    CustomDebug::EditorLog(names);
}

} // namespace

void QuestManager::AddTerminalCommands() {
    const auto add = [this](const char* name, auto run, int arguments, const char* help) {
        Console::Add(name, {this, run}, arguments, arguments, help);
    };
    add(
        "quest.list", [this](const ConsoleArguments&) { ListNames(allQuests); }, 0, "Lists all quest ids.");
    add(
        "quest.steps.list", [this](const ConsoleArguments&) { ListNames(allQuestSteps); }, 0,
        "Lists all quest step ids.");
    add(
        "quest.offer", [this](const ConsoleArguments& arguments) { OfferQuest(arguments[0].Text()); }, 1,
        "Offers a quest e.g. 'quest.offer MyQuestId' marks the MyQuestId quest as offered.");
    add(
        "quest.start", [this](const ConsoleArguments& arguments) { StartQuest(arguments[0].Text(), false); }, 1,
        "Starts a quest e.g. 'quest.start MyQuestId' starts the MyQuestId quest.");
    add(
        "quest.step",
        [this](const ConsoleArguments& arguments) { CompleteQuestStep(arguments[0].Text(), false, false); }, 1,
        "Completes a quest step e.g. 'quest.step MyQuestStepId' completes the MyQuestStepId step");
    add(
        "quest.complete", [this](const ConsoleArguments& arguments) { CompleteQuest(arguments[0].Text(), 0, false); },
        1, "Completes a quest e.g. 'quest.start MyQuestId' completes the MyQuestId quest");
    add(
        "quest.states", [this](const ConsoleArguments&) { ListStates(); }, 0,
        "Lists all quests in the player's save state");
}

void QuestManager::RemoveTerminalCommands() {
    for (const char* name : {"quest.list", "quest.steps.list", "quest.offer", "quest.start", "quest.step",
                             "quest.complete", "quest.states"})
        Console::Remove(name);
}

void QuestManager::ListStates() {
    CustomDebug::EditorLog("======== START ========");
    for (const auto& [state, title] : {std::pair{QuestState::OFFERED, "OFFERED:"},
                                       {QuestState::STARTED, "STARTED:"},
                                       {QuestState::COMPLETED, "COMPLETED:"}}) {
        CustomDebug::EditorLog(title);
        for (const auto& entry : GetQuestsByState(state)) {
            const bool isOver = state == QuestState::COMPLETED;
            CustomDebug::EditorLog(isOver ? entry->id : entry->id + " @ " + entry->activeStepId);
        }
    }
    CustomDebug::EditorLog("========= END =========");
}

} // namespace murkwell
