/*
 * Compiles expressions by recursive descent into steps for a stack: operands first, then the
 * operation that takes them. Each level calls the one that binds tighter, from or, and, not and
 * comparisons down to sums, products, the minus sign and single values. Begin has to set the line
 * first, as the levels read from it. A fault throws DialogueError and leaves the steps emitted so
 * far in the script.
 */
#include "engine/dialogue/expression_compiler.h"

#include <algorithm>
#include <limits>

namespace engine {

std::uint32_t ExpressionCompiler::Emit(Operation operation, std::uint32_t operand, std::uint8_t count) {
    script.steps.push_back({operation, count, operand, number});
    return static_cast<std::uint32_t>(script.steps.size() - 1);
}

void ExpressionCompiler::EmitConstant(const DialogueValue& value) {
    script.constants.push_back(value);
    Emit(Operation::CONSTANT, static_cast<std::uint32_t>(script.constants.size() - 1));
}

std::uint32_t ExpressionCompiler::IndexOf(const std::string& name) {
    const auto known = std::find(script.names.begin(), script.names.end(), name);
    // Worked out before push_back, which may invalidate known. For a new name this is the old
    // size, which is where the name is going to stand.
    const auto index = static_cast<std::uint32_t>(known - script.names.begin());
    if (known == script.names.end()) script.names.push_back(name);
    return index;
}

void ExpressionCompiler::JumpHere(std::uint32_t jump) {
    script.steps[jump].operand = static_cast<std::uint32_t>(script.steps.size());
}

void ExpressionCompiler::CompileShortcut(std::string_view word, Operation jump, Level operand) {
    (this->*operand)();
    while (line->Accept(word)) {
        // For "a or b or c" the steps are 0 a, 1 jump to 3, 2 b, 3 jump to 5, 4 c. A true a is
        // kept, meets the jump at 3 and is sent on to 5.
        const std::uint32_t isDecided = Emit(jump);
        (this->*operand)();
        JumpHere(isDecided);
    }
}

void ExpressionCompiler::CompileChain(std::initializer_list<Sign> signs, Level operand) {
    (this->*operand)();
    for (;;) {
        const auto sign = std::ranges::find_if(signs, [&](const Sign& one) { return line->Accept(one.text); });
        if (sign == signs.end()) return;
        (this->*operand)();
        // Emitted right after each right operand, so chains are worked out from the left: 7 - 2 -
        // 1 becomes 7, 2, SUBTRACT, 1, SUBTRACT, which is 4.
        Emit(sign->operation);
    }
}

void ExpressionCompiler::Compile() {
    CompileShortcut("or", Operation::JUMP_IF_TRUE_OR_TAKE, &ExpressionCompiler::CompileAnd);
}

void ExpressionCompiler::CompileAnd() {
    CompileShortcut("and", Operation::JUMP_IF_FALSE_OR_TAKE, &ExpressionCompiler::CompileNot);
}

void ExpressionCompiler::CompileNot() {
    // It takes in a whole comparison: "not $a == 1" negates the result of "$a == 1".
    if (!line->Accept("not")) return CompileComparison();
    CompileNot();
    Emit(Operation::NOT);
}

void ExpressionCompiler::CompileComparison() {
    // The signs are tried in this order, so <= and >= stand before < and >, with which they begin.
    CompileChain({{"==", Operation::EQUAL},
                  {"!=", Operation::NOT_EQUAL},
                  {"<=", Operation::LESS_OR_EQUAL},
                  {">=", Operation::GREATER_OR_EQUAL},
                  {"<", Operation::LESS},
                  {">", Operation::GREATER}},
                 &ExpressionCompiler::CompileSum);
}

void ExpressionCompiler::CompileSum() {
    CompileChain({{"+", Operation::ADD}, {"-", Operation::SUBTRACT}}, &ExpressionCompiler::CompileProduct);
}

void ExpressionCompiler::CompileProduct() {
    CompileChain({{"*", Operation::MULTIPLY}, {"/", Operation::DIVIDE}, {"%", Operation::REMAINDER}},
                 &ExpressionCompiler::CompileSigned);
}

void ExpressionCompiler::CompileSigned() {
    if (!line->Accept("-")) return CompileValue();
    if (const auto literal = line->Literal()) return EmitConstant(-literal->As<Decimal>());
    CompileSigned();
    Emit(Operation::NEGATE);
}

void ExpressionCompiler::CompileValue() {
    if (const auto literal = line->Literal()) return EmitConstant(*literal);
    if (line->Accept("(")) {
        Compile();
        return line->Expect(")");
    }
    if (line->Accept("$")) {
        Emit(Operation::VARIABLE, IndexOf('$' + line->Name("the variable's name")));
        return;
    }
    const std::uint32_t function = IndexOf(line->Name("a value"));
    const std::uint8_t count = CompileArguments();
    Emit(Operation::CALL, function, count);
}

std::uint8_t ExpressionCompiler::CompileArguments() {
    line->Expect("(");
    std::uint8_t count = 0;
    if (line->Accept(")")) return count;
    do {
        Compile();
        // The count has to fit into the byte of a step. The 255th argument is refused, so it can't
        // wrap round to 0.
        if (++count == std::numeric_limits<std::uint8_t>::max()) throw DialogueError("that is too much for one call");
    } while (line->Accept(","));
    line->Expect(")");
    return count;
}

} // namespace engine
