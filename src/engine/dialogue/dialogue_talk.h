#pragma once

#include <string>
#include <vector>

#include "engine/dialogue/dialogue_line.h"
#include "engine/dialogue/dialogue_runner.h"
#include "engine/dialogue/dialogue_script.h"

namespace engine {

// One talk on its way through the scripts.
class DialogueTalk {
public:
    // What has to happen before it can go on.
    enum class Halt { LINE, OPTIONS, COMMAND, NODE, END };

    DialogueTalk(DialogueRunner& runner, std::string firstNode) : nextNode(std::move(firstNode)), runner(runner) {}

    Halt Advance();

    std::string node;
    std::string nextNode;
    DialogueLine line;
    std::vector<DialogueOption> options;
    RoutineHandle command; // that it waits for

    void EnterNextNode();
    void Choose(int index);
    void Complain(const std::string& problem) const;

private:
    using Operation = DialogueScript::Operation;
    using Step = DialogueScript::Step;

    // Nothing when it goes on at once.
    std::optional<Halt> Run(const Step& step);
    DialogueValue Calculate(const Step& step);
    DialogueResult Call(const Step& step, bool isFunction);
    void Say(const Step& step);
    void Offer(const Step& step);
    bool CanChoose();
    bool CanGoTo(const std::string& name);
    void JumpIf(bool wanted, const Step& step);
    bool IsLost();

    DialogueValue Take();
    std::vector<DialogueValue> Take(std::size_t count);
    // What is neither true nor false is reported and counts as false.
    bool TakeTruth();

    DialogueRunner& runner;
    Asset<DialogueScript> script;
    std::uint32_t position = 0; // of the next step
    std::vector<DialogueValue> stack;
    std::vector<std::uint32_t> choices; // where it goes on after each option
    std::uint64_t frame = 0;
    int stepsInFrame = 0;
};

} // namespace engine
