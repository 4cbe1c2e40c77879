#pragma once

#include <cstdint>
#include <vector>

#include "engine/canvas/draw_list.h"
#include "engine/render/cells.h"

namespace engine {

// What a canvas looked like, to tell where it looks different now.
class SeenCanvas {
public:
    // Marks where it does.
    void Look(const CanvasDrawList& now, Cells& changed);
    const Cells& Covered() const { return covered; }

private:
    CanvasDrawList list;
    std::vector<std::uint64_t> pictures; // of its batches
    Cells covered;
};

} // namespace engine
