#pragma once

#include "engine/render/mesh.h"

namespace engine {

// The underside of one heavy cover of clouds: bulges that hang down between creases, and showers and scraps
// below it. It repeats itself on all sides.
class CloudCeiling {
public:
    static constexpr float side = 9900; // metres until it does
    static constexpr int squares = 9;   // along each side
    static constexpr float width = side / squares;

    // One part for each square, and a last one for what hangs below. A corner's uv is the middle of what moves along
    // with it. Its red says how far it hangs down.
    static Mesh Make();
    static Vector2 MiddleOf(int square);
};

} // namespace engine
