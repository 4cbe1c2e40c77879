/*
 * Lets a button run console commands: a typed line, a sequence or a single fixed command. Which of
 * them is settled once, in the first frame, and each line goes through RunLine.
 */
#include "debug/shell_command.h"

#include "core/custom_debug.h"
#include "engine/canvas/button.h"
#include "engine/canvas/text_input.h"
#include "engine/console/console.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {
namespace {

// Logs before it runs, so the log names the command even if running it fails.
void RunLine(const std::string& caller, const std::string& line) {
    CustomDebug::LogWarning("[ShellCommand] " + caller + "\"" + line + "\"");
    Console::Run(line);
}

} // namespace

void ShellCommand::OnFirstFrame() {
    _button = object->Get<Button>();
    // A text input goes before runSequence, so with both set the sequence isn't used. Later
    // changes to these fields don't change what the click is bound to.
    const auto run = textInput     ? &ShellCommand::RunCustomCommand
                     : runSequence ? &ShellCommand::RunShellCommandSequence
                                   : &ShellCommand::RunShellCommand;
    _button->onClick.Add(this, run);
}

void ShellCommand::RunShellCommand() { RunLine("RunShellCommand ", command); }

void ShellCommand::RunShellCommandSequence() {
    CustomDebug::LogWarning("[ShellCommand] RunShellCommandSequence");
    for (const std::string& line : commandSequence) RunLine("", line);
}

void ShellCommand::RunCustomCommand() {
    if (!textInput) return;
    // What was typed replaces the command held until now.
    command = textInput->Value();
    RunLine("RunCustomCommand ", command);
}

void ShellCommand::Describe(TypeBuilder<ShellCommand>& type) {
    type.Base<Component>();
    type.Fields<&ShellCommand::command, &ShellCommand::runSequence, &ShellCommand::commandSequence,
                &ShellCommand::textInput>();
}

} // namespace murkwell
