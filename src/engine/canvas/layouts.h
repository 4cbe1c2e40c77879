#pragma once

#include "engine/canvas/rect_transform.h"

namespace engine {

// Keeps what layout groups and fitters arrange in order: at the end of a frame it lays out anew what changed.
class Layouts {
public:
    // Its wishes, its children or its being there changed.
    static void MarkChanged(RectTransform& rectangle);
    // Its size may have changed: what it arranges may need another place.
    static void MarkMoved(RectTransform& rectangle);

    // Lays out a rectangle and what it arranges at once.
    static void RebuildNow(RectTransform& rectangle);

    static void Run(); // the frame's step
};

} // namespace engine
