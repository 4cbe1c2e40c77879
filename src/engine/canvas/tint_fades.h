#pragma once

#include "engine/canvas/graphic.h"

namespace engine {

// The tints of graphics that are on their way to another colour.
class TintFades {
public:
    static void Start(Graphic& graphic, const Colour& target, float seconds);
    static void Run(); // the frame's step

private:
    static void Set(Graphic& graphic, const Colour& tint);
};

} // namespace engine
