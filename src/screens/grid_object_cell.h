#pragma once

#include "core/prelude.h"
#include "engine/math/vectors.h"
#include "engine/objects/trackable.h"

namespace murkwell {

class GridCell;
class GridObject;

// One cell of an item's shape, which finds the grid's cell below it.
class GridObjectCell {
public:
    GridObjectCell(Ref<GridObject> parentObject, const Vector2& anchoredPosition, const IntVector2& coords)
        : ParentObject(std::move(parentObject)), Coords(coords), anchoredPosition(anchoredPosition) {}

    Ref<GridObject> ParentObject;
    IntVector2 Coords; // in the shape

    Ref<GridCell> DoHitTest() const;

private:
    Vector2 anchoredPosition; // its middle, from that of the item
};

} // namespace murkwell
