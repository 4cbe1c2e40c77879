#pragma once

#include <string>

namespace engine {

// The text that players copy from one program to another. Without a window it stays in this one.
class Clipboard {
public:
    static std::string Text();
    static void SetText(const std::string& text);
};

} // namespace engine
