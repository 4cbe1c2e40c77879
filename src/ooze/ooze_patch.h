#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"

namespace murkwell {

// A part of the sea that ooze covers.
class OozePatch final : public Component {
public:
    float CollectOoze() { return 0; } // what was cleared since the last call
};

} // namespace murkwell
