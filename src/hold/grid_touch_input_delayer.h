#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"

namespace murkwell {

// While it is on, a finger that is already down selects nothing in the grids.
class GridTouchInputDelayer final : public Component {
public:
    static void Describe(TypeBuilder<GridTouchInputDelayer>& type);

private:
    void OnEnabled() override;
    void OnDisabled() override;
};

} // namespace murkwell
