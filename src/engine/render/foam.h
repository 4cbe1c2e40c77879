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
    FoamCover();

    void Gather();
    float At(const Vector2& place) const; // from 0 to 1

private:
    std::vector<Foam> patches;
    std::vector<std::vector<Foam>> squares; // of the sea, each with the patches that reach into it
};

} // namespace engine
