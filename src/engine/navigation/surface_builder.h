#pragma once

#include <recastnavigation/DetourNavMesh.h>

#include <memory>
#include <vector>

#include "engine/math/vectors.h"

namespace engine {

struct DetourDeleter {
    void operator()(dtNavMesh* mesh) const { dtFreeNavMesh(mesh); }
};

struct MarkedArea {
    Vector3 least{0, 0, 0};
    Vector3 most{0, 0, 0};
    int number = 0;
};

// What a flat navigation mesh is made from.
struct SurfacePlan {
    Vector3 centre{0, 0, 0};
    Vector2 size{0, 0};
    float agentRadius = 1;
    float draught = 0.5f;
    float headroom = 1000;
    float cellSize = 0.5f;
    std::vector<Vector3> obstacles; // three corners a triangle
    std::vector<MarkedArea> areas;
};

// Empty when nothing of the surface is free.
std::unique_ptr<dtNavMesh, DetourDeleter> BuildSurface(const SurfacePlan& plan);

} // namespace engine
