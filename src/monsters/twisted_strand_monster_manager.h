#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"

namespace murkwell {

// Lets the creature of the mangroves rise where the boat passes.
class TwistedStrandMonsterManager final : public Component {
public:
    bool SuppressSpawns = false; // for good, once the last voyage has begun
    bool IsMonsterSpawned = false;

    static void Describe(TypeBuilder<TwistedStrandMonsterManager>& type);
};

} // namespace murkwell
