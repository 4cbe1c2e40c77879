#pragma once

#include <vector>

#include "engine/math/vectors.h"

namespace engine {

class Mesh;
struct View;

// Four corners around a middle, in the order of their making.
void StartQuads(Mesh& mesh);
void AddQuad(Mesh& mesh, const Vector3& middle, const Vector3& halfRight, const Vector3& halfUp, const Colour& colour,
             const Rect& uv = {0, 0, 1, 1});

// A small picture that always faces the camera, such as a particle.
struct Billboard {
    Vector3 position{0, 0, 0};
    Vector2 size{1, 1};
    float rotation = 0; // degrees, clockwise as seen
    Colour colour;
    Rect uv{0, 0, 1, 1};
};

// In the space of the view's world. mesh is filled anew; for renderers that shape themselves for each view.
void BuildBillboards(const std::vector<Billboard>& billboards, const View& view, Mesh& mesh);

} // namespace engine
