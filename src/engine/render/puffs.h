#pragma once

#include "engine/math/vectors.h"

namespace engine {

class Mesh;

// A lump of smoke.
struct Puff {
    Vector3 middle;
    float radius;
    Quaternion rotation;
    Vector3 stretch; // the way in which wind tears it, as long as the share by which that makes it longer
    Colour colour;
};

void AddPuff(Mesh& mesh, const Puff& puff);

} // namespace engine
