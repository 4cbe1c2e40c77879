#pragma once

#include "engine/math/vectors.h"

namespace engine {

// The light that comes from everywhere, and the haze that hides what is far.
class Environment {
public:
    static inline Colour ambientLight{0.36f, 0.44f, 0.55f, 1};
    static inline Colour fogColour{0.66f, 0.78f, 0.86f, 1};
};

} // namespace engine
