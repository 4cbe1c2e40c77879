#pragma once

#include "engine/canvas/layout_group.h"

namespace engine {

// Keeps what layout groups and fitters arrange in order: at the end of a frame it lays out anew what changed.
class Layouts {
public:
    // What a rectangle wants, its children or its being there changed.
    static void MarkChanged(RectTransform& rectangle);
    // Its size may have changed: what it arranges may need another place.
    static void MarkMoved(RectTransform& rectangle);

    // Lays out a rectangle and what it arranges at once.
    static void RebuildNow(RectTransform& rectangle);

    static LayoutWish WishOf(const RectTransform& rectangle, Axis axis);

    static void Run(); // the frame's step

private:
    static bool IsSettled(const RectTransform& rectangle);
    static void Measure(RectTransform& rectangle, Axis axis);
    static void Arrange(RectTransform& rectangle, Axis axis);
};

} // namespace engine
