#pragma once

#include "engine/math/vectors.h"

namespace engine {

class Mesh;

// A lump of smoke.
struct Puff {
    Vector3 middle;
    float radius;
    Colour colour;
    float chance;    // from it follow its form and how it is turned
    Vector3 stretch; // the way in which it is torn, as long as the share by which that makes it longer
};

void AddPuff(Mesh& mesh, const Puff& puff);

} // namespace engine
