#pragma once

#include "engine/render/mesh.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/renderer.h"
#include "engine/render/viewing.h"

namespace engine {

// Calls add with the box around a renderer, or with several where it is large for the eye: the one around a land or a
// boat with its mast is far from its form.
template <class Add>
void AddOutline(Renderer& renderer, const View& view, Add add) {
    constexpr float smallThing = 3, wideThing = 40; // metres
    const Bounds& bounds = renderer.WorldBounds();
    const float width = std::max(bounds.extents.x, bounds.extents.z) * 2;
    const Vector3& eye = view.shadedView ? view.shadedView->position : view.position;
    // What changes its form would need new boxes each time.
    const bool isLarge = width > smallThing && glm::distance(bounds.centre, eye) < 4 * width &&
                         dynamic_cast<const MeshRenderer*>(&renderer);
    if (width <= wideThing && !isLarge) return add(bounds);
    const Mesh* mesh = renderer.Shape(view);
    if (!mesh) return;
    const glm::mat4 placement = renderer.Placement();
    for (const Bounds& block : mesh->Blocks()) add(block.Moved(placement));
}

} // namespace engine
