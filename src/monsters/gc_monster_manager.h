#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"

namespace murkwell {

// Lets the hunter of the cliffs out when the boat comes near its holes.
class GCMonsterManager final : public Component {
public:
    bool SuppressSpawns = false; // for good, once the last voyage has begun

    static void Describe(TypeBuilder<GCMonsterManager>& type);
};

} // namespace murkwell
