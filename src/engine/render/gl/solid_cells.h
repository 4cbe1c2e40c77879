#pragma once

#include "engine/render/cells.h"

namespace engine {

struct Bounds;
struct View;

// Where solid things stand in a view's picture above the water.
Cells SolidCells(const View& view);
// Where the water mirrors them.
Cells MirroredCells(const View& view);

// Where it mirrors something.
void MarkImage(Cells& cells, const Bounds& mirrored, const View& view);
// Where something throws its shadow, as far down as one sees into the water.
void MarkShadow(Cells& cells, const Bounds& caster, const Vector3& sunwards, const View& view);
bool ShowsIn(const Cells& cells, const Bounds& bounds, const View& view);

} // namespace engine
