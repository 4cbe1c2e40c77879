#pragma once

#include <vector>

#include "engine/physics/collider.h"

namespace engine {

// Two solid colliders that touch, as one of them sees it.
struct Contact {
    Collider& own;
    Collider& other;
    std::vector<Vector3> points; // none when they part
};

} // namespace engine
