#pragma once

#include "engine/math/vectors.h"

namespace engine {

// The light that comes from everywhere, the haze that hides what is far, and the wind.
class Environment {
public:
    static inline Colour ambientLight{0.5f, 0.61f, 0.74f, 1};
    static inline Colour fogColour{0.8f, 0.89f, 0.92f, 1};
    static inline float wind = 0; // metres a second
    static constexpr Vector3 downwind{0.91f, 0, 0.42f};
};

} // namespace engine
