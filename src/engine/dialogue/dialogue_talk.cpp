/*
 * Carries one talk through its compiled steps, with a stack for the values that are being worked
 * out. EnterNextNode sets script and position, so it has to come before the first Advance. Advance
 * runs step after step until one needs the outside: a line to show, options, a command, another
 * node or the end. The caller reads what was left in the public fields, answers with Choose or
 * EnterNextNode where that is due, and calls Advance again. Faults in a script are logged with
 * their place, and the talk goes on where it can.
 */
#include "engine/dialogue/dialogue_talk.h"

#include "engine/console/log.h"
#include "engine/objects/time.h"

namespace engine {
namespace {

using Operation = DialogueScript::Operation;

bool IsInOrder(Operation operation, const Decimal& left, const Decimal& right) {
    switch (operation) {
        case Operation::LESS:
            return left < right;
        case Operation::LESS_OR_EQUAL:
            return left <= right;
        case Operation::GREATER:
            return left > right;
        default:
            return left >= right;
    }
}

DialogueValue Combine(Operation operation, const DialogueValue& left, const DialogueValue& right) {
    // Equality comes first because it also works on texts and truth values; everything below needs
    // decimals. As<Decimal> reads texts with a number too, so "2" + 3 gives 5.
    if (operation == Operation::EQUAL) return left.Equals(right);
    if (operation == Operation::NOT_EQUAL) return !left.Equals(right);
    const auto a = left.As<Decimal>(), b = right.As<Decimal>();
    switch (operation) {
        case Operation::ADD:
            return a + b;
        case Operation::SUBTRACT:
            return a - b;
        case Operation::MULTIPLY:
            return a * b;
        case Operation::DIVIDE:
            return a / b;
        case Operation::REMAINDER:
            return a % b;
        default:
            return IsInOrder(operation, a, b);
    }
}

std::string Written(const std::string& name, const std::vector<DialogueValue>& arguments) {
    std::string written;
    for (const DialogueValue& argument : arguments) written += (written.empty() ? "" : ", ") + argument.Written();
    return name + "(" + written + ")";
}

} // namespace

// Advance has already moved position past the running step, so the step to blame is the one
// before. A jump may therefore change position only after whatever can complain.
void DialogueTalk::Complain(const std::string& problem) const { Log::Error(script->PlacedAt(position - 1, problem)); }

DialogueTalk::Halt DialogueTalk::Advance() {
    for (;;) {
        const Step& step = script->steps[position++];
        if (IsLost()) return Halt::END;
        try {
            if (const auto halt = Run(step)) return *halt;
        } catch (const std::exception& error) {
            Complain(error.what());
            // A calculation that fails has taken its operands already. The empty value stands in
            // for its result, so that later steps find the stack as deep as they expect.
            stack.emplace_back();
        }
    }
}

std::optional<DialogueTalk::Halt> DialogueTalk::Run(const Step& step) {
    switch (step.operation) {
        case Operation::JUMP:
            position = step.operand;
            return {};
        case Operation::JUMP_UNLESS:
            if (!TakeTruth()) position = step.operand;
            return {};
        case Operation::JUMP_IF_FALSE_OR_TAKE:
        case Operation::JUMP_IF_TRUE_OR_TAKE:
            JumpIf(step.operation == Operation::JUMP_IF_TRUE_OR_TAKE, step);
            return {};
        case Operation::SAY:
            Say(step);
            return Halt::LINE;
        case Operation::OFFER:
            Offer(step);
            return {};
        case Operation::CHOOSE:
            return CanChoose() ? std::optional(Halt::OPTIONS) : std::nullopt;
        case Operation::COMMAND:
            command = Call(step, false).routine;
            return Halt::COMMAND;
        case Operation::SET:
            runner.variables[script->names[step.operand]] = Take();
            return {};
        case Operation::GO_TO:
            return CanGoTo(script->names[step.operand]) ? std::optional(Halt::NODE) : std::nullopt;
        case Operation::STOP:
            return Halt::END;
        default:
            stack.push_back(Calculate(step));
            return {};
    }
}

DialogueValue DialogueTalk::Calculate(const Step& step) {
    switch (step.operation) {
        case Operation::CONSTANT:
            return script->constants[step.operand];
        case Operation::VARIABLE: {
            const DialogueValue* variable = runner.variables.Find(script->names[step.operand]);
            return variable ? *variable : DialogueValue();
        }
        case Operation::CALL:
            return Call(step, true).value;
        case Operation::NEGATE:
            return -Take().As<Decimal>();
        case Operation::NOT:
            return !Take().As<bool>();
        default: {
            // The right operand was put on the stack last, so it comes off first: 7 - 2 takes 2,
            // then 7. It needs its own statement, as C++ doesn't fix the order in which arguments
            // are worked out.
            const DialogueValue right = Take();
            return Combine(step.operation, Take(), right);
        }
    }
}

DialogueResult DialogueTalk::Call(const Step& step, bool isFunction) {
    const std::string& name = script->names[step.operand];
    const auto arguments = Take(step.count);
    DialogueResult result;
    try {
        const auto operation = runner.Find(name, isFunction);
        // Set before the operation runs, so that a call that throws still gives its neutral value.
        // If Find throws, the value stays empty; either way one value comes back.
        result.value = operation->neutral;
        result = operation->Run(arguments);
    } catch (const std::exception& error) {
        Complain(Written(name, arguments) + ": " + error.what());
    }
    return result;
}

void DialogueTalk::Say(const Step& step) {
    const DialogueScript::Line& said = script->lines[step.operand];
    std::vector<TextArgument> substitutions;
    for (const DialogueValue& value : Take(step.count)) substitutions.push_back(value.ToTextArgument());
    line = {.id = said.id, .speaker = said.speaker, .text = {}, .attributes = {}, .tags = said.tags};
    Guarded(said.id.c_str(), [&] { line.text = runner.GetLocalizedLine(said.id, std::move(substitutions)); });
    line.attributes = TakeMarkup(line.text);
}

void DialogueTalk::Offer(const Step& step) {
    const DialogueScript::Line& offered = script->lines[step.operand];
    DialogueOption option{.line = {.id = offered.id, .speaker = {}, .text = {}, .attributes = {}, .tags = offered.tags},
                          .isAvailable = TakeTruth()};
    Guarded(offered.id.c_str(), [&] { option.line.text = runner.GetLocalizedLine(offered.id, {}); });
    options.push_back(std::move(option));
    // position is already the step behind OFFER, which is the jump over the option's own steps.
    // With OFFER at step 1, the jump is step 2 and the option goes on at 3.
    choices.push_back(position + 1);
}

// Without an available option the player could never answer, so both lists are emptied and the
// talk goes on behind the choice. An empty list of options ends the same way.
bool DialogueTalk::CanChoose() {
    if (std::ranges::any_of(options, &DialogueOption::isAvailable)) return true;
    Complain("no option can be chosen");
    options.clear();
    choices.clear();
    return false;
}

void DialogueTalk::Choose(int index) {
    // A negative index becomes a huge number and so fails the same check as one that is too large.
    const auto chosen = static_cast<std::size_t>(index);
    if (chosen < choices.size()) {
        position = choices[chosen];
    } else {
        Complain("there is no option " + std::to_string(index));
    }
    options.clear();
    choices.clear();
}

bool DialogueTalk::CanGoTo(const std::string& name) {
    if (!runner.FindNode(name)) {
        Complain("there is no node " + name);
        return false;
    }
    nextNode = name;
    return true;
}

// The node has to exist, as the result is dereferenced. CanGoTo sees to that for a goto; for the
// first node it is up to whoever begins the talk.
void DialogueTalk::EnterNextNode() {
    const DialoguePlace& place = *runner.FindNode(nextNode);
    script = place.script;
    position = place.step;
    node = nextNode;
}

// For "a or b", wanted is true: a true a goes back on the stack as the result and b is jumped
// over. A false a is gone for good, and the value of b becomes the result. For "and" it is the
// other way round.
void DialogueTalk::JumpIf(bool wanted, const Step& step) {
    if (TakeTruth() != wanted) return;
    stack.emplace_back(wanted);
    position = step.operand;
}

// Scripts that go round in circles without a line would never let the frame end.
bool DialogueTalk::IsLost() {
    constexpr int most = 100'000;
    // The count starts again with a new frame, so only steps within one frame add up, and the
    // 100,000th ends the talk.
    if (std::exchange(frame, Time::frame) != Time::frame) stepsInFrame = 0;
    if (++stepsInFrame < most) return false;
    Complain("this never ends");
    return true;
}

DialogueValue DialogueTalk::Take() {
    DialogueValue taken = std::move(stack.back());
    stack.pop_back();
    return taken;
}

std::vector<DialogueValue> DialogueTalk::Take(std::size_t count) {
    // The values keep the order in which they were put there: with 1, 2, 3 on the stack, Take(2)
    // gives 2, 3. The stack must hold at least count values.
    const auto first = stack.end() - static_cast<std::ptrdiff_t>(count);
    std::vector<DialogueValue> taken(std::make_move_iterator(first), std::make_move_iterator(stack.end()));
    stack.erase(first, stack.end());
    return taken;
}

bool DialogueTalk::TakeTruth() {
    try {
        return Take().As<bool>();
    } catch (const DialogueError& error) {
        Complain(error.what());
        return false;
    }
}

} // namespace engine
