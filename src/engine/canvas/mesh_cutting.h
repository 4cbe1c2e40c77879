#pragma once

#include "engine/canvas/canvas_painter.h"

namespace engine {

// The room between two parallel lines, with an opacity for each of them that changes evenly in between.
struct MeshStrip {
    Vector2 across; // of length 1
    float from;     // how far along it the lines lie
    float to;
    float opacityFrom = 1;
    float opacityTo = 1;
};

// Adds what lies in the strip of a part of a mesh to another mesh. look says how it is drawn; with a colour it is a
// silhouette of that colour.
void AddStrip(const CanvasMesh& mesh, const CanvasMesh::Part& part, const MeshStrip& strip, const Colour* silhouette,
              CanvasMesh& result);

} // namespace engine
