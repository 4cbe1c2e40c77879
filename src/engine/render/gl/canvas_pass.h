#pragma once

#include <span>
#include <vector>

#include "engine/math/vectors.h"

namespace engine {

struct CanvasDrawList;

// Both draw on the bound surface, which is as large as the screen.
// Canvases over what is there.
void DrawCanvases(const std::vector<const CanvasDrawList*>& lists);
// Nothing but canvases in parts of it: each as its lower left and its upper right corner, in shares of the surface.
void RedrawCanvases(const std::vector<const CanvasDrawList*>& lists, std::span<const Vector4> parts);

} // namespace engine
