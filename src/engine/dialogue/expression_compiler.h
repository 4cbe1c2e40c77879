#pragma once

#include <cstdint>
#include <initializer_list>
#include <string>
#include <string_view>

#include "engine/dialogue/dialogue_script.h"
#include "engine/dialogue/script_line.h"

namespace engine {

// Adds steps to a script that work out the expressions of a line.
class ExpressionCompiler {
public:
    using Operation = DialogueScript::Operation;
    explicit ExpressionCompiler(DialogueScript& script) : script(script) {}

    void Begin(ScriptLine& newLine, std::uint32_t newNumber) {
        line = &newLine;
        number = newNumber;
    }
    std::uint32_t Emit(Operation operation, std::uint32_t operand = 0, std::uint8_t count = 0);
    void EmitConstant(const DialogueValue& value);
    std::uint32_t IndexOf(const std::string& name);
    // Lets an earlier jump lead to the next step.
    void JumpHere(std::uint32_t jump);

    void Compile();
    // What stands in brackets behind a name, and how many they are.
    std::uint8_t CompileArguments();

private:
    struct Sign {
        std::string_view text;
        Operation operation;
    };
    using Level = void (ExpressionCompiler::*)();

    void CompileChain(std::initializer_list<Sign> signs, Level operand);
    void CompileShortcut(std::string_view word, Operation jump, Level operand);
    void CompileAnd();
    void CompileNot();
    void CompileComparison();
    void CompileSum();
    void CompileProduct();
    void CompileSigned();
    void CompileValue();

    DialogueScript& script;
    ScriptLine* line = nullptr;
    std::uint32_t number = 0;
};

} // namespace engine
