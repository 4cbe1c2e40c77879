/*
 * Finds faults in all dialogue scripts by going through their steps in the order in which they
 * lie, without following jumps. Check goes over the scripts three times, since each round needs
 * what the one before collected from all of them: the node names, then the nodes that are reached.
 * A stack follows how many values would lie there and which are constants, so that the arguments
 * of calls can be checked. Complain takes the place of a fault from script and at, which must be
 * set before it is called.
 */
#include "engine/dialogue/dialogue_check.h"

#include "engine/localisation/localisation.h"

namespace engine {
namespace {

using Operation = DialogueScript::Operation;

class DialogueChecker {
public:
    DialogueChecker(const DialogueRunner& runner, const DialogueNames& names) : runner(runner), names(names) {}

    std::vector<std::string> Check() {
        const auto scripts = Assets::GetAll<DialogueScript>();
        for (const auto& one : scripts) {
            script = one.Get();
            for (const auto& node : script->nodes) {
                at = node.firstStep;
                if (!nodes.Add(node.name)) Complain("another node has this name too");
            }
        }
        for (const auto& one : scripts) {
            script = one.Get();
            // The member itself counts the steps, so that Complain and NodeAt know the current
            // one.
            for (at = 0; at < script->steps.size(); ++at) CheckStep(script->steps[at]);
        }
        for (const auto& one : scripts) {
            script = one.Get();
            for (const auto& node : script->nodes) {
                at = node.firstStep;
                if (!reached.Contains(node.name) && !names.starts.Contains(node.name)) Complain("nothing leads here");
            }
        }
        return std::move(faults);
    }

private:
    void Complain(const std::string& problem) { faults.push_back(script->PlacedAt(at, problem)); }

    void CheckStep(const DialogueScript::Step& step) {
        switch (step.operation) {
            case Operation::CONSTANT:
                return stack.push_back(&script->constants[step.operand]);
            case Operation::VARIABLE:
                // nullptr stands for a value that is known only when the script runs; it still
                // takes its place, so that the counts stay right.
                return stack.push_back(nullptr);
            case Operation::CALL:
                CheckCall(step, true);
                return stack.push_back(nullptr);
            case Operation::COMMAND:
                return CheckCall(step, false);
            case Operation::SAY:
                Drop(step.count);
                return CheckLine(script->lines[step.operand]);
            case Operation::OFFER:
                Drop(1);
                return CheckLine(script->lines[step.operand]);
            case Operation::GO_TO:
                // A goto from a node to itself doesn't count, or a node that nothing else leads to
                // would seem reached.
                if (script->names[step.operand] != script->NodeAt(at).name) reached.Add(script->names[step.operand]);
                if (!nodes.Contains(script->names[step.operand])) {
                    Complain("there is no node " + script->names[step.operand]);
                }
                return;
            case Operation::JUMP:
            case Operation::CHOOSE:
            case Operation::STOP:
                return;
            case Operation::NEGATE:
            case Operation::NOT:
                // One value goes and one comes. The result isn't worked out, so even a negated
                // constant is unknown from here on.
                stack.back() = nullptr;
                return;
            case Operation::SET:
            case Operation::JUMP_UNLESS:
            case Operation::JUMP_IF_FALSE_OR_TAKE:
            case Operation::JUMP_IF_TRUE_OR_TAKE:
                // Counts as if no jump were made: the value is taken, and the steps after it put
                // their own there.
                return Drop(1);
            default: // of two values one remains
                Drop(1);
                stack.back() = nullptr;
        }
    }

    void CheckCall(const DialogueScript::Step& step, bool isFunction) {
        // Copied before Drop cuts them off the stack. The first argument lies deepest, so they
        // come in the order of the parameters.
        const std::vector arguments(stack.end() - step.count, stack.end());
        Drop(step.count);
        const std::string& name = script->names[step.operand];
        CheckThing(name, arguments);
        // Its owner isn't there yet, so neither the count nor the types are known. The first
        // argument has been checked by name already.
        if (names.laterOperations.Contains(name)) return;
        try {
            // A missing operation, a wrong count and an unfit value all end in the catch below, so
            // a call gets one such complaint at most.
            const auto operation = runner.Find(name, isFunction);
            operation->CheckCount(arguments.size());
            for (std::size_t index = 0; index < arguments.size(); ++index) {
                // Converts the value just to see whether it throws. Of AddItem("cod", $count) only
                // "cod" is looked at.
                if (arguments[index]) operation->parameters[index](*arguments[index]);
            }
        } catch (const DialogueError& error) {
            Complain(name + ": " + error.what());
        }
    }

    void CheckThing(const std::string& name, const std::vector<const DialogueValue*>& arguments) {
        const auto* known = names.things.Find(name);
        if (!known || arguments.empty() || !arguments.front()) return;
        const auto thing = arguments.front()->As<std::string>();
        if (!known->Contains(thing)) Complain(name + ": there is no " + thing);
    }

    void CheckLine(const DialogueScript::Line& line) {
        if (!line.speaker.empty() && !names.speakers.Contains(line.speaker)) {
            Complain("there is no speaker " + line.speaker);
        }
        // The same line may stand in several places, but must have the same tags in each. Its text
        // is looked up only the first time, so a missing one is reported once.
        const auto* known = lines.Find(line.id);
        if (known && (*known)->tags != line.tags) Complain(line.id + " has other tags elsewhere");
        if (known) return;
        lines[line.id] = &line;
        if (!Localisation::Find({DialogueRunner::lineTable, line.id, {}}).isFound) Complain(line.id + " has no text");
    }

    // There must be at least this many values, or the size would wrap around.
    void Drop(std::size_t count) { stack.resize(stack.size() - count); }

    const DialogueRunner& runner;
    const DialogueNames& names;
    const DialogueScript* script = nullptr;
    std::uint32_t at = 0;
    std::vector<const DialogueValue*> stack; // what is known of the values there: constants only
    Set<std::string> nodes;
    Set<std::string> reached; // from other nodes
    Dictionary<std::string, const DialogueScript::Line*> lines;
    std::vector<std::string> faults;
};

} // namespace

std::vector<std::string> CheckDialogue(const DialogueRunner& runner, const DialogueNames& names) {
    return DialogueChecker(runner, names).Check();
}

} // namespace engine
