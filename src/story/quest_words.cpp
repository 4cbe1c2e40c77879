/*
 * Registers the words by which dialogue scripts read and change quests, saved variables, map
 * markers and the runner's settings. Functions give a value back to the script, commands act. The
 * quest manager and the save are fetched when a word is used, not when it is registered. The words
 * that change the runner itself hold a reference to it, so it has to outlive them.
 */
#include "core/game_manager.h"
#include "core/managers.h"
#include "engine/math/random.h"
#include "saves/save_data.h"
#include "story/dialogue_words.h"
#include "story/murkwell_dialogue_runner.h"
#include "story/quest_manager.h"

// Words for quests, for what a talk keeps in the save, for marks on the map, and for the talk itself.
namespace murkwell {

void AddQuestWords(MurkwellDialogueRunner& runner) {
    // The auto parameter lets one helper take lambdas as well as pointers to member functions,
    // such as GetHasVisitedNode below.
    const auto function = [&runner](const char* name, auto answer) { runner.AddFunction(name, &runner, answer); };
    const auto command = [&runner](const char* name, auto act) { runner.AddCommand(name, &runner, act); };
    using Text = std::string;

    function("GetIsQuestInactive", [](const Text& questId) { return Quests().IsQuestInactive(questId); });
    function("GetIsQuestAvailable", [](const Text& questId) { return Quests().IsQuestAvailable(questId); });
    function("GetIsQuestStarted", [](const Text& questId) { return Quests().IsQuestStarted(questId); });
    function("GetIsQuestCompleted", [](const Text& questId) { return Quests().IsQuestCompleted(questId); });
    // Relies on the order of QuestState: UNAVAILABLE and OFFERED both lie below STARTED, so a
    // quest that was not offered yet passes too.
    function("GetIsQuestCanBeStarted",
             [](const Text& questId) { return Quests().GetQuestStateById(questId) < QuestState::STARTED; });
    // Asks the same as GetIsQuestStarted, so scripts may use either name.
    function("GetIsQuestInProgress", [](const Text& questId) { return Quests().IsQuestStarted(questId); });
    function("GetIsQuestStepActive", [](const Text& stepId) { return Quests().GetIsQuestStepActive(stepId); });
    function("GetIsQuestStepCompleted", [](const Text& stepId) { return Quests().GetIsQuestStepCompleted(stepId); });
    command("SetQuestAvailable", [](const Text& questId) { Quests().OfferQuest(questId); });
    // The flag makes the start silent: false here, true in the next word.
    command("SetQuestStarted", [](const Text& questId) { Quests().StartQuest(questId, false); });
    command("SetQuestStartedSilent", [](const Text& questId) { Quests().StartQuest(questId, true); });
    // Resolution 0 stands in where the script names none, so this does the same as
    // SetQuestCompletedWithResolution with 0.
    command("SetQuestCompleted", [](const Text& questId) { Quests().CompleteQuest(questId, 0, false); });
    command("SetQuestCompletedWithResolution",
            [](const Text& questId, int resolutionIndex) { Quests().CompleteQuest(questId, resolutionIndex, false); });
    // As with starting a quest, the second argument is what sets the plain word apart from the
    // silent one. The third is false for both.
    command("SetQuestStepCompleted", [](const Text& stepId) { Quests().CompleteQuestStep(stepId, false, false); });
    command("SetQuestStepCompletedSilent", [](const Text& stepId) { Quests().CompleteQuestStep(stepId, true, false); });

    // The second argument is the fallback for a key without a value: false here, 0 for numbers.
    function("GetBoolVariable", [](const Text& key) { return Record().GetBoolVariable(key, false); });
    command("SetBoolVariable", [](const Text& key, bool value) { Record().SetBoolVariable(key, value); });
    function("GetIntVariable", [](const Text& key) { return Record().GetIntVariable(key, 0); });
    command("SetIntVariable", [](const Text& key, int value) { Record().SetIntVariable(key, value); });
    command("AdjustIntVariable", [](const Text& key, int change) { Record().AdjustIntVariable(key, change); });

    command("AddMapMarker", [](const Text& name, bool seen) { Record().AddMapMarker(name, seen); });
    command("RemoveMapMarker", [](const Text& name) { Record().RemoveMapMarker(name); });

    function("GetHasVisitedNode", &MurkwellDialogueRunner::GetHasVisitedNode);
    command("AutoResolveNextLine", [&runner] { runner.ShouldAutoResolveNextLine = true; });
    // Sets both flags, whereas AutoResolveNextLine leaves the immediate one as it was.
    command("ImmediatelyResolveNextLine",
            [&runner] { runner.ShouldImmediatelyResolveNextLine = runner.ShouldAutoResolveNextLine = true; });
    command("ShowUnavailableOptions", [&runner](bool show) { runner.ShouldShowUnavailableOptions = show; });
    command("SetRollDice", [&runner](int maxExclusive) {
        // The upper end is excluded: 6 gives 0 to 5, so a script that wants a die from 1 to 6 adds
        // one. With 0 or less there is no range to draw from, and the roll is 0.
        runner.variables["$roll"] = maxExclusive > 0 ? Random::Range(0, maxExclusive) : 0;
    });
}

} // namespace murkwell
