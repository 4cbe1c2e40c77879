#pragma once

#include <limits>

#include "core/prelude.h"
#include "engine/objects/component.h"

namespace murkwell {

// A cloud of spores that spoils the catch of the boat that sails into it, and is gone then.
class SporeCollision final : public Component {
public:
    float delayBetweenEffects = 0; // seconds, for all clouds together

    static void Describe(TypeBuilder<SporeCollision>& type);

private:
    void OnTriggerEntered(Collider& other) override;
    static bool SpoilCatch(); // false when there is none

    static inline double timeOfLastEffect = -std::numeric_limits<double>::infinity();
};

} // namespace murkwell
