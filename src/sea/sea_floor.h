#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"

namespace murkwell {

// How deep the sea is around its object. Charts are drawn from it; where several overlap, the smallest counts.
class SeaFloor final : public Component {
public:
    float depth = 0;    // metres
    float radius = 0;   // metres; 0 is that of the zone at its object
    float slope = 0.4f; // metres that the water gets deeper with each metre from a shore, down to the depth

    static void Describe(TypeBuilder<SeaFloor>& type);
};

} // namespace murkwell
