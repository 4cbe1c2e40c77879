#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"

namespace murkwell {

// The view of one cell of a grid.
class GridCell final : public Component {
public:
    static void Describe(TypeBuilder<GridCell>& type);
};

} // namespace murkwell
