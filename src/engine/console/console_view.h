#pragma once

#include "engine/console/console.h"
#include "engine/console/console_line.h"

namespace engine {

// The console's window over the upper part of the screen, or over all of it. The key left of 1 opens and closes it;
// with Shift it is the large one. While it is open, the game gets no keys.
class ConsoleView {
public:
    static void RunFrame(); // the frame's step
};

} // namespace engine
