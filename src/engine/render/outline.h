#pragma once

#include <array>

#include "engine/render/mesh.h"
#include "engine/render/renderer.h"
#include "engine/render/viewing.h"

namespace engine {

// Calls add with the corners of a renderer's box, or, where it is wide, with those of each of its faces: the box around
// a land is far from its form.
template <class Add>
void AddOutline(Renderer& renderer, const View& view, Add add) {
    constexpr float widestThing = 40; // metres
    const Bounds& bounds = renderer.WorldBounds();
    if (std::max(bounds.extents.x, bounds.extents.z) * 2 <= widestThing) return add(CornersOf(bounds));
    const Mesh* mesh = renderer.Shape(view);
    if (!mesh) return;
    const glm::mat4 placement = renderer.Placement();
    std::array<Vector3, 3> face;
    for (std::size_t corner = 0; corner < mesh->indices.size(); ++corner) {
        face[corner % 3] = placement * Vector4(mesh->vertices[mesh->indices[corner]].position, 1);
        if (corner % 3 == 2) add(face);
    }
}

} // namespace engine
