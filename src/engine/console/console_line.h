#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace engine {

// The line that is being written in the console, with those written before it.
class ConsoleLine {
public:
    const std::string& Text() const { return text; }
    std::size_t Caret() const { return caret; } // the byte that it stands before

    void Type(std::string_view typed);
    void Erase(); // what stands before the caret
    void MoveCaret(int letters);
    void MoveCaretToEnd() { caret = text.size(); }
    void MoveCaretToStart() { caret = 0; }

    // Completes the name of a command as far as it is clear, and prints the possible ones when there are several.
    void Complete();
    // Towards older lines with -1, back with 1.
    void Recall(int step);
    // Runs it and begins an empty one.
    void Enter();

private:
    void Set(std::string newText);

    std::string text;
    std::size_t caret = 0;
    std::vector<std::string> written;
    std::size_t recalled = 0; // after the last one, the line is new
};

} // namespace engine
