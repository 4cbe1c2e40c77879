#pragma once

#include <vector>

#include "engine/math/vectors.h"

namespace engine {

// A round patch of foam on the sea.
struct Foam {
    Vector2 middle;
    float radius;
    float strength;
};

// All the foam that lies on the sea at a moment.
class FoamCover {
public:
    void Gather();
    float At(const Vector2& place) const; // from 0 to 1

private:
    std::vector<Foam> patches; // from west to east
    float widest = 0;          // radius
};

} // namespace engine
