#pragma once

#include <vector>

namespace engine {

struct CanvasDrawList;

// Draws canvases over what the screen shows.
void DrawCanvases(const std::vector<const CanvasDrawList*>& lists);

} // namespace engine
