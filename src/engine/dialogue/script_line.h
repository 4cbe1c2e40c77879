#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/dialogue/dialogue_value.h"

namespace engine {

// A line of a talk file, read from left to right. What can't be read throws DialogueError.
class ScriptLine {
public:
    explicit ScriptLine(std::string_view text) : rest(text) {}

    // Nothing but a comment is left.
    bool IsAtEnd();
    void ExpectEnd();
    bool IsAt(char letter);
    // Moves on when the sign or the whole word stands here.
    bool Accept(std::string_view sign);
    void Expect(std::string_view sign);
    // Up to the next blank, tag or bracket.
    std::string Word(std::string_view whatFor);
    // Of letters, digits and underscores.
    std::string Name(std::string_view whatFor);
    // A number, a text in quotes, true or false.
    std::optional<DialogueValue> Literal();

private:
    void SkipBlanks();
    std::string Take(std::size_t length);
    DialogueValue Text();

    std::string_view rest;
};

} // namespace engine
