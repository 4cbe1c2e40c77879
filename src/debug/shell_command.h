#pragma once

#include <string>
#include <vector>

#include "core/prelude.h"
#include "engine/objects/component.h"

namespace engine {
class Button;
class TextInput;
} // namespace engine

namespace murkwell {

// A button that runs lines of the console: what is written beside it, or else its own.
class ShellCommand final : public Component {
public:
    std::string command;
    bool runSequence = false; // commandSequence in place of command
    std::vector<std::string> commandSequence;
    Ref<TextInput> textInput;

    void RunShellCommand();
    void RunShellCommandSequence();
    void RunCustomCommand();

    static void Describe(TypeBuilder<ShellCommand>& type);

private:
    void OnFirstFrame() override;

    Ref<Button> _button;
};

} // namespace murkwell
