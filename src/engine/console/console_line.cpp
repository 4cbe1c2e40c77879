/*
 * Edits a single command line and remembers the lines entered. The caret is a byte offset that
 * MoveCaret keeps at the beginning of a letter. Enter empties the line, stores it and hands it to
 * the Console, Recall steps through the stored ones, and Complete asks the Console for matching
 * names.
 */
#include "engine/console/console_line.h"

#include <algorithm>

#include "engine/console/console.h"

namespace engine {
namespace {

// Within a letter of several bytes.
bool IsInside(const std::string& text, std::size_t place) {
    return place < text.size() && (static_cast<unsigned char>(text[place]) & 0xc0) == 0x80;
}

std::string CommonBeginning(const std::vector<std::string>& names) {
    std::string common = names.front();
    for (const auto& name : names) {
        // Cuts down to what each name shares: "sail" and "save" leave "sa". The list must not be
        // empty.
        common.resize(static_cast<std::size_t>(std::ranges::mismatch(common, name).in1 - common.begin()));
    }
    return common;
}

} // namespace

void ConsoleLine::Set(std::string newText) {
    text = std::move(newText);
    caret = text.size();
}

void ConsoleLine::Type(std::string_view typed) {
    text.insert(caret, typed);
    caret += typed.size();
}

void ConsoleLine::Erase() {
    // MoveCaret finds where the letter begins, so all its bytes go. At the start of the line
    // nothing is erased.
    const std::size_t end = caret;
    MoveCaret(-1);
    text.erase(caret, end - caret);
}

void ConsoleLine::MoveCaret(int letters) {
    for (; letters < 0 && caret > 0; ++letters) {
        do --caret;
        while (IsInside(text, caret));
    }
    for (; letters > 0 && caret < text.size(); --letters) {
        do ++caret;
        while (IsInside(text, caret));
    }
}

void ConsoleLine::Complete() {
    if (text.find(' ') != std::string::npos) return;
    const auto names = Console::Completions(text);
    if (names.empty()) return;
    if (names.size() == 1) return Set(names.front() + " ");
    Set(CommonBeginning(names));
    std::string list;
    for (const auto& name : names) list += name + "  ";
    Console::Print(list);
}

void ConsoleLine::Recall(int step) {
    const auto place = static_cast<std::ptrdiff_t>(recalled) + step;
    // The place after the last stored line is allowed too and stands for an empty line.
    if (place < 0 || place > std::ssize(written)) return;
    recalled = static_cast<std::size_t>(place);
    Set(recalled == written.size() ? "" : written[recalled]);
}

void ConsoleLine::Enter() {
    const std::string line = std::exchange(text, "");
    caret = 0;
    if (line.empty()) return;
    // A line entered twice in a row is stored once.
    if (written.empty() || written.back() != line) written.push_back(line);
    recalled = written.size();
    Console::Print("> " + line);
    Console::Run(line);
}

} // namespace engine
