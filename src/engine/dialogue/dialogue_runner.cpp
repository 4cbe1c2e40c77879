/*
 * Runs a talk as a routine, together with a view. StartNode makes the talk and starts Run, which
 * lets it advance to its next halt and then shows a line, offers options, waits for a command,
 * changes the node or ends. Views, commands and event handlers may stop the talk or start another
 * meanwhile, so the routine shares ownership of its own talk and goes on only while the runner
 * still has the same one.
 */
#include "engine/dialogue/dialogue_runner.h"

#include "engine/console/log.h"
#include "engine/dialogue/dialogue_talk.h"
#include "engine/localisation/localisation.h"
#include "engine/objects/lifecycle.h"
#include "engine/reflection/type_builder.h"

namespace engine {
namespace {

// The view's answer to a call: the first one counts, and one that comes too late is heard by nobody.
class Answer {
public:
    static constexpr int none = -1;

    // A view that is missing or fails gives none.
    template <class Call>
    Answer(const Component& runner, Call call) {
        // Shares the value instead of pointing to this object, since the view may keep the answer
        // and call it when the Answer is long gone.
        const auto take = [value = value](int given = 0) {
            if (!*value) *value = given;
        };
        bool isAsked = false;
        Guarded(runner, "talk with its view", [&] {
            call(take);
            isAsked = true;
        });
        // The call threw before it was through, so no answer may ever come, and the routine would
        // wait for good. An answer that was given before the throw still stands.
        if (!isAsked) take(none);
    }
    bool IsThere() const { return value->has_value(); }
    int Value() const { return value->value_or(none); }

private:
    std::shared_ptr<std::optional<int>> value = std::make_shared<std::optional<int>>();
};

} // namespace

void DialogueRunner::StartNode(const std::string& name) {
    if (IsDialogueRunning())
        return Log::Error("The node " + name + " can't start while " + talk->nextNode + " is running");
    if (!FindNode(name)) return Log::Error("There is no dialogue node " + name);
    talk = std::make_shared<DialogueTalk>(*this, name);
    routine = StartRoutine(Run(talk));
}

void DialogueRunner::Stop() {
    // Without its talk, the loop in Run ends even when Stop is called from within that routine.
    talk.reset();
    routine.Stop();
}

bool DialogueRunner::IsDialogueRunning() const { return talk && routine.IsRunning(); }

Routine DialogueRunner::Run(std::shared_ptr<DialogueTalk> running) {
    co_await NextFrame();
    ChangeNode(*running);
    while (talk == running) {
        const DialogueTalk::Halt halt = running->Advance();
        // The script's own calls may have stopped this talk, and then its halt must not be acted
        // on.
        if (talk != running) break;
        if (halt == DialogueTalk::Halt::LINE) co_await RunLine(running);
        if (halt == DialogueTalk::Halt::OPTIONS) co_await RunOptions(running);
        if (halt == DialogueTalk::Halt::COMMAND && running->command.IsRunning()) co_await running->command;
        if (halt == DialogueTalk::Halt::NODE) ChangeNode(*running);
        if (halt == DialogueTalk::Halt::END) Complete(*running);
    }
}

Routine DialogueRunner::RunLine(std::shared_ptr<DialogueTalk> running) {
    // A line takes two questions to the view: it is finished first and dismissed then. Each wait
    // also ends when the view is gone.
    const Answer finished(*this, [&](const auto& answer) { view->RunLine(running->line, answer); });
    while (view && !finished.IsThere()) co_await NextFrame();
    if (!view || talk != running) co_return;
    const Answer dismissed(*this, [&](const auto& answer) { view->DismissLine(answer); });
    while (view && !dismissed.IsThere()) co_await NextFrame();
}

Routine DialogueRunner::RunOptions(std::shared_ptr<DialogueTalk> running) {
    const Answer chosen(*this, [&](const auto& answer) { view->RunOptions(running->options, answer); });
    while (view && !chosen.IsThere()) co_await NextFrame();
    // This is none, -1, when the view failed or went away before it answered.
    running->Choose(chosen.Value());
}

void DialogueRunner::ChangeNode(DialogueTalk& running) {
    // Empty before the first node is entered, when there is nothing to complete.
    if (!running.node.empty()) Guarded(*this, "onNodeComplete", [&] { onNodeComplete.Raise(running.node); });
    // A handler may have stopped the talk or started another, which must not be moved on from
    // here.
    if (talk.get() != &running) return;
    running.EnterNextNode();
    Guarded(*this, "onNodeStart", [&] { onNodeStart.Raise(running.node); });
}

void DialogueRunner::Complete(const DialogueTalk& running) {
    Guarded(*this, "onNodeComplete", [&] { onNodeComplete.Raise(running.node); });
    if (talk.get() != &running) return;
    // Before the event, so that a handler can start the next talk at once; StartNode would refuse
    // it otherwise.
    talk.reset();
    Guarded(*this, "onDialogueComplete", [&] { onDialogueComplete.Raise(); });
}

void DialogueRunner::Add(const std::string& name, DialogueOperation operation) {
    // Shared, so that whoever got the operation from Find can still use it when the name is given
    // to another.
    operations[name] = std::make_shared<const DialogueOperation>(std::move(operation));
}

std::shared_ptr<const DialogueOperation> DialogueRunner::Find(const std::string& name, bool isFunction) const {
    const auto* found = operations.Find(name);
    // One whose owner is gone counts as missing, and so does a command that is called as a
    // function.
    if (found && (*found)->owner && (*found)->isFunction == isFunction) return *found;
    throw DialogueError(isFunction ? "there is no such function" : "there is no such command");
}

const DialoguePlace* DialogueRunner::FindNode(const std::string& name) {
    // Filled at the first search and kept from then on. When several scripts have a node of the
    // same name, the first one found is used.
    if (nodes.IsEmpty()) {
        for (const auto& script : Assets::GetAll<DialogueScript>()) {
            for (const auto& node : script->nodes) {
                if (!nodes.Contains(node.name)) nodes[node.name] = {script, node.firstStep};
            }
        }
    }
    return nodes.Find(name);
}

std::string DialogueRunner::GetLocalizedLine(const std::string& id, std::vector<TextArgument> substitutions) {
    return Localisation::GetText({lineTable, id, std::move(substitutions)});
}

void DialogueRunner::Describe(TypeBuilder<DialogueRunner>& type) {
    type.Base<Component>();
    type.Fields<&DialogueRunner::view>();
    type.Property<&DialogueRunner::IsDialogueRunning>("IsDialogueRunning");
}

} // namespace engine
