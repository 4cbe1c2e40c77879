#pragma once

#include "core/prelude.h"
#include "engine/math/vectors.h"
#include "engine/objects/trackable.h"

namespace murkwell {

class GridCell;
class GridObject;

// One cell of an item's shape, which finds the cell of a grid below it.
struct GridObjectCell {
    Ref<GridObject> ParentObject;
    IntVector2 Coords{0, 0}; // in the shape
    Vector2 position{0, 0};  // of its middle, from the item's

    Ref<GridCell> DoHitTest() const;
};

} // namespace murkwell
