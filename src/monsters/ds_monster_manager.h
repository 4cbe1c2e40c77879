#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"

namespace murkwell {

// Wakes the hunter of the smithies when the boat comes into its range.
class DSMonsterManager final : public Component {
public:
    bool SuppressSpawns = false; // for good, once the last voyage has begun

    static void Describe(TypeBuilder<DSMonsterManager>& type);
};

} // namespace murkwell
