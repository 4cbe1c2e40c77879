#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/dialogue/dialogue_operation.h"
#include "engine/dialogue/dialogue_script.h"
#include "engine/dialogue/dialogue_value.h"
#include "engine/dialogue/dialogue_view.h"
#include "engine/events/event.h"
#include "engine/math/dictionary.h"
#include "engine/objects/component.h"

namespace engine {

class DialogueTalk;

// Lets the player talk: runs the nodes of all .talk files on a view, with the functions and commands that the game
// adds.
//     runner.AddFunction("GetHour", this, &Clock::Hour);         // if GetHour() < 12
//     runner.AddCommand("AddItem", this, &Hold::AddItem);        // do AddItem("cod", 2)
//     runner.AddCommand("PassTime", this, &Clock::PassTime);     // returns a Routine, which the talk waits for
// Whatever goes wrong in a script is logged with its place, and the talk goes on.
class DialogueRunner : public Component {
public:
    static constexpr const char* lineTable = "Dialogue"; // the string table with the texts of all lines

    Ref<DialogueView> view;
    Dictionary<std::string, DialogueValue> variables; // that scripts set, such as "$roll"

    Event<std::string> onNodeStart;    // with each entry, also by a goto
    Event<std::string> onNodeComplete; // before the next node starts
    Event<> onDialogueComplete;        // last of all; not after Stop

    // The node's first step comes in the next frame. Refused, with an error in the log, while a talk is running.
    void StartNode(const std::string& name);
    // Silently, and for good: a command that the talk waits for goes on by itself.
    void Stop();
    bool IsDialogueRunning() const;

    // Functions and commands share their names. The last one to add a name has it, until its owner is gone.
    template <class Owner, class Function>
    void AddFunction(const std::string& name, Owner* owner, Function function) {
        Add(name, DialogueOperation::Make(owner, std::move(function), true));
    }
    template <class Owner, class Function>
    void AddCommand(const std::string& name, Owner* owner, Function function) {
        Add(name, DialogueOperation::Make(owner, std::move(function), false));
    }
    // Throws DialogueError when there is none.
    std::shared_ptr<const DialogueOperation> Find(const std::string& name, bool isFunction) const;
    // nullptr when no script has the node.
    const DialoguePlace* FindNode(const std::string& name);

    // A line's text in the player's language, still with its markup.
    virtual std::string GetLocalizedLine(const std::string& id, std::vector<TextArgument> substitutions);

    static void Describe(TypeBuilder<DialogueRunner>& type);

private:
    void Add(const std::string& name, DialogueOperation operation);
    Routine Run(std::shared_ptr<DialogueTalk> running);
    Routine RunLine(std::shared_ptr<DialogueTalk> running);
    Routine RunOptions(std::shared_ptr<DialogueTalk> running);
    void ChangeNode(DialogueTalk& running);
    void Complete(const DialogueTalk& running);

    Dictionary<std::string, DialoguePlace> nodes; // of all scripts, when the first talk begins
    Dictionary<std::string, std::shared_ptr<const DialogueOperation>> operations;
    std::shared_ptr<DialogueTalk> talk;
    RoutineHandle routine;
};

} // namespace engine
