#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <vector>

#include "engine/assets/asset.h"
#include "engine/dialogue/dialogue_value.h"

namespace engine {

// A .talk file, compiled into steps for a stack of values. content/story/README.md says what authors write.
class DialogueScript final : public DataAsset {
public:
    enum class Operation : std::uint8_t {
        // They put a value on the stack, in place of those that they take.
        CONSTANT, // operand: of constants
        VARIABLE, // operand: of names
        CALL,     // operand: of names, count: arguments
        NEGATE,
        NOT,
        ADD,
        SUBTRACT,
        MULTIPLY,
        DIVIDE,
        REMAINDER,
        EQUAL,
        NOT_EQUAL,
        LESS,
        LESS_OR_EQUAL,
        GREATER,
        GREATER_OR_EQUAL,
        // They go to the step operand. The first two keep the value when they do and take it when they don't.
        JUMP_IF_FALSE_OR_TAKE,
        JUMP_IF_TRUE_OR_TAKE,
        JUMP_UNLESS,
        JUMP,
        SAY,     // operand: of lines, count: what to put into the text
        OFFER,   // operand: of lines; takes the condition. What follows the choice begins two steps further on.
        CHOOSE,  // between the lines offered since the last choice
        COMMAND, // operand: of names, count: arguments
        SET,     // operand: of names
        GO_TO,   // operand: of names
        STOP,
    };

    struct Step {
        Operation operation;
        std::uint8_t count = 0;
        std::uint32_t operand = 0;
        std::uint32_t line = 0; // of the file
    };
    struct Line {
        std::string id;
        std::string speaker;
        std::vector<std::string> tags;
    };
    struct Node {
        std::string name;
        std::uint32_t firstStep;
    };

    std::vector<Node> nodes;
    std::vector<Step> steps;
    std::vector<Line> lines;
    std::vector<DialogueValue> constants;
    std::vector<std::string> names;

    const Node& NodeAt(std::uint32_t step) const;
    // As in "talks/harbour.talk:12: in Harbour_Root: there is no node Harbour_Offer".
    std::string PlacedAt(std::uint32_t step, const std::string& problem) const;

    static void Describe(TypeBuilder<DialogueScript>& type);
};

struct DialoguePlace {
    Asset<DialogueScript> script;
    std::uint32_t step = 0;
};

// Logs what can't be read; a file with a fault gives nothing.
DataAsset* ReadDialogueScript(const std::string& address, std::span<const std::uint8_t> bytes);

} // namespace engine
