#pragma once

#include "engine/math/vectors.h"
#include "hold/grid_enums.h"

namespace murkwell {

struct CellStateExtensions {
    static Colour GetColor(CellState cellState); // that a cell takes on below a held item
};

} // namespace murkwell
