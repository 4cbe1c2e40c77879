#pragma once

#include "engine/render/mesh.h"
#include "engine/render/renderer.h"
#include "engine/render/viewing.h"

namespace engine {

// Calls add with the box around a renderer, or with several where it is wide: the one around a land is far from its
// form.
template <class Add>
void AddOutline(Renderer& renderer, const View& view, Add add) {
    constexpr float widestThing = 40; // metres
    const Bounds& bounds = renderer.WorldBounds();
    if (std::max(bounds.extents.x, bounds.extents.z) * 2 <= widestThing) return add(bounds);
    const Mesh* mesh = renderer.Shape(view);
    if (!mesh) return;
    const glm::mat4 placement = renderer.Placement();
    for (const Bounds& block : mesh->Blocks()) add(block.Moved(placement));
}

} // namespace engine
