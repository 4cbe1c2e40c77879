#pragma once

#include <span>

#include "engine/math/vectors.h"

namespace engine {

class Mesh;

// Where smoke was given off at one moment.
struct PlumeRing {
    Vector3 middle;
    float radius;
    Colour colour;
    int seed; // of its bulges
};

// One body around a row of rings, of which the first one is the youngest. Its faces are broad and lit as a whole, each
// by its last corner. The corners' uv.x goes through 0 where the eye sees its outline.
void AddPlume(Mesh& mesh, std::span<const PlumeRing> rings, const Vector3& eye);

} // namespace engine
