#pragma once

#include <functional>
#include <vector>

#include "engine/dialogue/dialogue_line.h"

namespace engine {

// Shows a talk to the player. A component of the game's canvas derives from it. It answers each call once, inside the
// call or at any later time; further answers are ignored.
class DialogueView {
public:
    virtual ~DialogueView() = default;

    // finished: the player has read the line.
    virtual void RunLine(const DialogueLine& line, std::function<void()> finished) = 0;
    // After each finished line, before anything else. dismissed: it makes room for what comes next.
    virtual void DismissLine(std::function<void()> dismissed) = 0;
    // chosen takes an index in the options, the unavailable ones counted.
    virtual void RunOptions(const std::vector<DialogueOption>& options, std::function<void(int index)> chosen) = 0;
};

} // namespace engine
