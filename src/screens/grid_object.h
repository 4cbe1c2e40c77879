#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"

namespace murkwell {

// The view of an item in a grid or on the cursor.
class GridObject final : public Component {
public:
    static void Describe(TypeBuilder<GridObject>& type);
};

} // namespace murkwell
