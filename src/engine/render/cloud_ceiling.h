#pragma once

#include "engine/render/mesh.h"

namespace engine {

// The underside of one heavy cover of clouds, whose bulges hang down between sharp creases. It repeats itself on all
// sides, and each of its parts is a square of it.
class CloudCeiling {
public:
    static constexpr float side = 8800; // metres
    static constexpr int squares = 8;   // along each side

    // A corner's uv is the middle of its square; the colour of a face says how far it hangs down, then its chance.
    static Mesh Make();
    static Vector2 MiddleOf(int square);
    // From 0 in the creases to 1 where it hangs lowest.
    static float Bulge(const Vector2& place);
};

} // namespace engine
