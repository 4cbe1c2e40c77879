#pragma once

#include <span>

#include "engine/input/control.h"

namespace engine {

// A key that acts when it is pressed, and while it is held again after half a second, then ten times a second.
class KeyRepeat {
public:
    bool Acts(std::span<const Control> controls);
    bool Acts(Control control) { return Acts(std::span(&control, 1)); }

private:
    bool isHeld = false; // since it acted first
    double next = 0;
};

} // namespace engine
