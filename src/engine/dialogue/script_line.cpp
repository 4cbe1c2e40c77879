/*
 * Reads a line piece by piece from the front. What is still unread is the view rest, and a reader
 * that succeeds cuts its piece off, so there is no other position to keep. The public readers skip
 * blanks and a trailing comment first, while Text relies on Literal to have found the opening
 * quote. Since rest is only a view, the characters must outlive the ScriptLine.
 */
#include "engine/dialogue/script_line.h"

#include <algorithm>

namespace engine {
namespace {

bool IsDigit(char letter) { return letter >= '0' && letter <= '9'; }

bool IsPartOfName(char letter) {
    return IsDigit(letter) || letter == '_' || (letter >= 'a' && letter <= 'z') || (letter >= 'A' && letter <= 'Z');
}

std::size_t LengthOf(std::string_view text, bool (*isPart)(char)) {
    return static_cast<std::size_t>(std::find_if_not(text.begin(), text.end(), isPart) - text.begin());
}

} // namespace

void ScriptLine::SkipBlanks() {
    // With nothing but blanks the search gives npos, which min turns into the full length, as
    // remove_prefix may not go past the end.
    rest.remove_prefix(std::min(rest.find_first_not_of(" \t\r"), rest.size()));
    if (rest.starts_with("//")) rest = {};
}

std::string ScriptLine::Take(std::size_t length) {
    std::string taken(rest.substr(0, length));
    rest.remove_prefix(length);
    return taken;
}

bool ScriptLine::IsAtEnd() {
    SkipBlanks();
    return rest.empty();
}

void ScriptLine::ExpectEnd() {
    if (!IsAtEnd()) throw DialogueError('"' + std::string(rest) + "\" does not belong here");
}

bool ScriptLine::IsAt(char letter) {
    SkipBlanks();
    return rest.starts_with(letter);
}

bool ScriptLine::Accept(std::string_view sign) {
    SkipBlanks();
    if (!rest.starts_with(sign)) return false;
    const bool isWord = IsPartOfName(sign.back());
    // A word must end here, so "true" isn't accepted in "trueish". Other signs have no such check:
    // "<" also matches the start of "<=".
    if (isWord && rest.size() > sign.size() && IsPartOfName(rest[sign.size()])) return false;
    rest.remove_prefix(sign.size());
    return true;
}

void ScriptLine::Expect(std::string_view sign) {
    if (Accept(sign)) return;
    const std::string found = rest.empty() ? "the end of the line" : '"' + std::string(rest) + '"';
    throw DialogueError('"' + std::string(sign) + "\" belongs here, not " + found);
}

std::string ScriptLine::Word(std::string_view whatFor) {
    SkipBlanks();
    const std::size_t length = std::min(rest.find_first_of(" \t\r{#"), rest.size());
    if (length == 0) throw DialogueError(std::string(whatFor) + " is missing");
    return Take(length);
}

std::string ScriptLine::Name(std::string_view whatFor) {
    SkipBlanks();
    const std::size_t length = LengthOf(rest, &IsPartOfName);
    if (length == 0) throw DialogueError(std::string(whatFor) + " is missing");
    return Take(length);
}

std::optional<DialogueValue> ScriptLine::Literal() {
    if (Accept("true")) return true;
    if (Accept("false")) return false;
    if (IsAt('"')) return Text();
    // Only blanks are gone by now, so the caller can try another reading. A minus is no digit, so
    // -3 ends here too.
    if (rest.empty() || !IsDigit(rest.front())) return std::nullopt;
    const std::string digits = Take(LengthOf(rest, [](char letter) { return IsDigit(letter) || letter == '.'; }));
    const auto number = Decimal::Parse(digits);
    if (!number) throw DialogueError(digits + " is no number");
    return *number;
}

DialogueValue ScriptLine::Text() {
    std::string text;
    for (std::size_t at = 1; at < rest.size(); ++at) {
        if (rest[at] == '"') {
            rest.remove_prefix(at + 1);
            return text;
        }
        // A backslash lets the next character through as it stands: \" gives a quote, \n the
        // letter n.
        const bool isEscaped = rest[at] == '\\' && at + 1 < rest.size();
        text += rest[isEscaped ? ++at : at];
    }
    throw DialogueError("a text has no closing quote");
}

} // namespace engine
