#pragma once

#include "engine/render/mesh.h"

namespace engine {

// The underside of one heavy cover of clouds: bulges that hang down between creases. It repeats itself on
// all sides.
class CloudCeiling {
public:
    static constexpr float side = 9900; // metres until it does
    static constexpr int squares = 9;   // along each side
    static constexpr float width = side / squares;

    // One part for each square. A corner's uv is the square's middle, its red says how far it hangs down.
    static Mesh Make();
    static Vector2 MiddleOf(int square);
};

} // namespace engine
