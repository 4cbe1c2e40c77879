/*
 * Compiles the text of a .talk file into a DialogueScript in one pass over its lines. CompileLine
 * hands a line to its statement, which emits steps through the ExpressionCompiler into the same
 * script. Open blocks wait on a stack with the jumps whose targets aren't known yet, and EndBranch
 * and EndBlock fill these in. After a faulty line the next one is still compiled, so one run can
 * report faults in several lines, but then no script comes out.
 */
#include <algorithm>
#include <memory>

#include "engine/console/log.h"
#include "engine/dialogue/dialogue_script.h"
#include "engine/dialogue/expression_compiler.h"
#include "engine/dialogue/script_line.h"
#include "engine/reflection/type_builder.h"

namespace engine {
namespace {

using Operation = DialogueScript::Operation;

class ScriptCompiler {
public:
    explicit ScriptCompiler(std::string file) : file(std::move(file)) {}

    // Nothing when the text has a fault.
    std::unique_ptr<DialogueScript> Compile(std::string_view text) {
        while (!text.empty()) {
            const std::size_t end = std::min(text.find('\n'), text.size());
            ++number;
            CompileLine(text.substr(0, end));
            text.remove_prefix(std::min(end + 1, text.size()));
        }
        EndNode();
        return hasFault ? nullptr : std::move(script);
    }

private:
    // An if or a choice that has not ended yet.
    struct Block {
        bool isChoice;
        std::uint32_t line;
        std::optional<std::uint32_t> next;  // the jump to the next option, or to what happens otherwise
        std::vector<std::uint32_t> exits{}; // the jumps to what follows the block
    };

    void Complain(std::uint32_t line, const std::string& problem) {
        Log::Error(file + ":" + std::to_string(line) + ": " + problem);
        hasFault = true;
    }

    void CompileLine(std::string_view text) {
        ScriptLine words(text);
        if (words.IsAtEnd()) return;
        // This and expressions point to words, which lives only as long as this call, so both are
        // set anew before a statement is compiled.
        line = &words;
        expressions.Begin(words, number);
        try {
            CompileStatement();
            words.ExpectEnd();
        } catch (const DialogueError& error) {
            Complain(number, error.what());
        }
    }

    void CompileStatement() {
        if (line->Accept("node")) return BeginNode();
        if (script->nodes.empty()) throw DialogueError("a file begins with a node");
        if (line->Accept("option")) return CompileOption();
        if (line->Accept("end")) return EndBlock();
        // option and end are handled above, so they still get through. Steps of other statements
        // would stand before the first option and belong to none.
        if (!blocks.empty() && blocks.back().isChoice && !blocks.back().next) {
            throw DialogueError("a choice begins with an option");
        }
        if (line->Accept("say")) return CompileSay();
        if (line->Accept("choose")) return blocks.push_back({.isChoice = true, .line = number, .next = {}});
        if (line->Accept("if")) return BeginIf();
        if (line->Accept("else")) return CompileElse();
        if (line->Accept("do")) return CompileCommand();
        if (line->Accept("set")) return CompileSet();
        if (line->Accept("goto")) {
            expressions.Emit(Operation::GO_TO, expressions.IndexOf(line->Word("the node's name")));
        } else if (line->Accept("stop")) {
            expressions.Emit(Operation::STOP);
        } else {
            throw DialogueError("there is no statement " + line->Word("a statement"));
        }
    }

    void BeginNode() {
        EndNode();
        script->nodes.push_back({line->Word("the node's name"), static_cast<std::uint32_t>(script->steps.size())});
    }

    void EndNode() {
        if (script->nodes.empty()) return;
        for (const Block& block : blocks) Complain(block.line, "this has no end");
        blocks.clear();
        // Keeps a node from running on into the next one, and gives the jumps out of a block at
        // the node's end a step to arrive at.
        expressions.Emit(Operation::STOP);
    }

    std::uint32_t AddLine(DialogueScript::Line added) {
        while (line->Accept("#")) added.tags.push_back(line->Word("the tag's name"));
        script->lines.push_back(std::move(added));
        return static_cast<std::uint32_t>(script->lines.size() - 1);
    }

    void CompileSay() {
        DialogueScript::Line said{.id = line->Word("the line's id"), .speaker = {}, .tags = {}};
        if (!line->IsAtEnd() && !line->IsAt('{') && !line->IsAt('#')) {
            // One word is the id alone, two are speaker and id, so with a second word the first
            // moves from id to speaker.
            said.speaker = std::exchange(said.id, line->Word("the line's id"));
        }
        std::uint8_t count = 0;
        for (; line->Accept("{"); ++count) {
            expressions.Compile();
            line->Expect("}");
        }
        expressions.Emit(Operation::SAY, AddLine(std::move(said)), count);
    }

    void CompileOption() {
        if (blocks.empty() || !blocks.back().isChoice) throw DialogueError("an option belongs into a choice");
        EndBranch();
        const std::uint32_t offered = AddLine({.id = line->Word("the option's id"), .speaker = {}, .tags = {}});
        if (line->Accept("if")) {
            expressions.Compile();
        } else {
            // OFFER takes a condition from the stack in any case, so an option without one gets
            // true.
            expressions.EmitConstant(true);
        }
        expressions.Emit(Operation::OFFER, offered);
        // For "choose, option A, say X, option B, say Y, end" the steps are 0 true, 1 OFFER A, 2
        // JUMP 5, 3 SAY X, 4 JUMP 11, 5 true, 6 OFFER B, 7 JUMP 10, 8 SAY Y, 9 JUMP 11, 10 CHOOSE.
        // So the offers are all made before an option's own steps run.
        blocks.back().next = expressions.Emit(Operation::JUMP);
    }

    void BeginIf() {
        const std::uint32_t begin = number;
        expressions.Compile();
        blocks.push_back({.isChoice = false, .line = begin, .next = expressions.Emit(Operation::JUMP_UNLESS)});
    }

    void CompileElse() {
        // A plain else leaves next empty, so a second else in the same block is refused. "else if"
        // sets it again, and another else may follow.
        if (blocks.empty() || blocks.back().isChoice || !blocks.back().next) throw DialogueError("there is no if");
        EndBranch();
        if (!line->Accept("if")) return;
        expressions.Compile();
        blocks.back().next = expressions.Emit(Operation::JUMP_UNLESS);
    }

    // What was said so far goes on behind the block; whoever jumped over it arrives here.
    void EndBranch() {
        Block& block = blocks.back();
        if (!block.next) return;
        // Has to be emitted before JumpHere, so that whoever skipped the branch lands behind this
        // jump and not on it.
        block.exits.push_back(expressions.Emit(Operation::JUMP));
        expressions.JumpHere(*block.next);
        block.next.reset();
    }

    void EndBlock() {
        if (blocks.empty()) throw DialogueError("there is nothing to end");
        EndBranch();
        // Has to come before the exits get their target, or an option that has run its course
        // would arrive at the choice again.
        if (blocks.back().isChoice) expressions.Emit(Operation::CHOOSE);
        for (const std::uint32_t jump : blocks.back().exits) expressions.JumpHere(jump);
        blocks.pop_back();
    }

    void CompileCommand() {
        const std::uint32_t command = expressions.IndexOf(line->Name("the command's name"));
        const std::uint8_t count = expressions.CompileArguments();
        expressions.Emit(Operation::COMMAND, command, count);
    }

    void CompileSet() {
        line->Expect("$");
        // The $ stays part of the name, as in CompileValue, so that SET and VARIABLE use the same
        // key.
        const std::uint32_t variable = expressions.IndexOf('$' + line->Name("the variable's name"));
        line->Expect("=");
        expressions.Compile();
        expressions.Emit(Operation::SET, variable);
    }

    std::string file;
    // Has to be declared before expressions, which takes a reference to it when it is constructed.
    std::unique_ptr<DialogueScript> script = std::make_unique<DialogueScript>();
    ExpressionCompiler expressions{*script};
    ScriptLine* line = nullptr;
    std::uint32_t number = 0;
    std::vector<Block> blocks;
    bool hasFault = false;
};

} // namespace

void DialogueScript::Describe(TypeBuilder<DialogueScript>& type) { type.Base<DataAsset>(); }

const DialogueScript::Node& DialogueScript::NodeAt(std::uint32_t step) const {
    // The nodes are in the order of their first steps, and the first begins at 0, as nothing is
    // emitted before a node. With nodes at 0 and 6, step 5 finds the second as next and gives the
    // first.
    const auto next = std::ranges::upper_bound(nodes, step, {}, &Node::firstStep);
    return *std::prev(next);
}

std::string DialogueScript::PlacedAt(std::uint32_t step, const std::string& problem) const {
    return address + ".talk:" + std::to_string(steps[step].line) + ": in " + NodeAt(step).name + ": " + problem;
}

DataAsset* ReadDialogueScript(const std::string& address, std::span<const std::uint8_t> bytes) {
    const std::string_view text(reinterpret_cast<const char*>(bytes.data()), bytes.size());
    // release hands the script over to the caller to own; after a fault it gives null.
    return ScriptCompiler(address + ".talk").Compile(text).release();
}

} // namespace engine
