/*
 * Takes a game from its start to the harbour and then through talks and quest steps. TalkTo, Hear
 * and BringGlass each open a dialogue and hear it through, the first two by way of HearOut. What
 * was said gathers in heard, which HasHeard searches, while StepOf and IsMarked read the quests
 * and the record directly.
 */
#pragma once

#include "game/captain.h"
#include "input/murkwell_input_manager.h"
#include "story/quest_manager.h"

// Goes wherever somebody sends him.
class Errand : public Captain {
public:
    explicit Errand(bool isNewcomer = false) {
        game.skipsGreeting = !isNewcomer;
        game.BeginGame();
        if (isNewcomer) Listen();
        WaitForHarbour();
    }

    // Says all that, and hears what comes of it.
    void TalkTo(const std::string& person, const std::vector<std::string>& answers = {}) {
        Use("'" + person + "'");
        HearOut(answers);
        WaitForHarbour();
    }
    // The same wherever the boat is.
    void Hear(const std::string& node, const std::vector<std::string>& answers = {}) {
        murkwell::Runner().StartDialogue(node);
        // No person is clicked here, so the input layer has to be set by hand before an answer can
        // be used.
        murkwell::Input().SetActiveActionLayer(murkwell::ActionLayer::DIALOGUE);
        HearOut(answers);
    }
    // Listens once before the first answer and once after each, so no answers means a single
    // Listen.
    void HearOut(const std::vector<std::string>& answers) {
        Listen();
        for (const std::string& answer : answers) {
            Use("'" + answer + "'");
            Listen();
        }
    }

    void LayIn(const std::string& id, int x = 0, int y = 0) {
        game("until 3 QuestGridPanel.slidePanel.isShowing");
        game("frames 60");
        Captain::LayIn(id, x, y);
    }
    void BringGlass(const std::string& id) {
        Use("'Ebbe, harbour keeper'");
        Listen();
        Use("'About the lamp's glass …'");
        Listen();
        LayIn(id);
        WatchScene();
        Listen();
        WaitForHarbour();
    }

    // Whether the last talk, or one before it, said that.
    bool HasHeard(const std::string& words) {
        return std::ranges::any_of(heard, [&](const auto& line) { return line.find(words) != line.npos; });
    }

    murkwell::QuestManager& Quests() { return *murkwell::Game().QuestManager; }
    std::string StepOf(const std::string& quest) {
        const auto entry = Quests().GetQuestEntryById(quest);
        // A quest without an entry gives an empty string, and a completed one gives "done"
        // whatever step it still holds.
        if (!entry) return "";
        return entry->state == murkwell::QuestState::COMPLETED ? "done" : entry->activeStepId;
    }
    bool IsMarked(const std::string& marker) {
        return std::ranges::any_of(murkwell::Record().mapMarkers, [&](const auto& one) { return one->id == marker; });
    }
};
