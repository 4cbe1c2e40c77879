#pragma once

#include "engine/render/gl/cells.h"

namespace engine {

struct View;

// Where solid things stand in a view's picture above the water.
Cells SolidCells(const View& view);
// Where the water mirrors them.
Cells MirroredCells(const View& view);

} // namespace engine
