#include "engine/render/gl/way_cleared.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "engine/cameras/camera.h"
#include "engine/objects/scene_object.h"
#include "engine/render/mesh.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/outline.h"
#include "engine/render/renderer.h"
#include "engine/render/viewing.h"

namespace engine {
namespace {

// Ropes, posts, flags and people hide little: no piece of them is wide in two directions.
bool IsSlight(const Renderer& renderer, const Mesh& mesh) {
    constexpr float wide = 0.5f; // metres from its middle
    return dynamic_cast<const MeshRenderer*>(&renderer) && std::ranges::all_of(mesh.Blocks(), [](const Bounds& piece) {
               return (piece.extents.x < wide) + (piece.extents.y < wide) + (piece.extents.z < wide) > 1;
           });
}

// As far as the camera sees before the place that it keeps clear.
float RoomBefore(const View& view) {
    const Vector4& clearing = view.camera->clearing;
    return glm::distance(view.position, Vector3(clearing)) - clearing.w;
}

// Where even a flag hides everything. Posts and ropes pass by, and others hang on them.
bool IsAtCamera(const View& view, const Renderer& renderer) {
    constexpr float largest = 2; // metres from its middle
    const Bounds& bounds = renderer.WorldBounds();
    const float near = std::min(0.4f * RoomBefore(view), 0.8f * view.camera->clearing.w); // as for the shader
    return bounds.Radius() < largest && bounds.DistanceTo(view.position) < near;
}

bool IsInTheWay(const View& view, Renderer& renderer) {
    if (renderer.WorldBounds().DistanceTo(view.position) > RoomBefore(view)) return false;
    if (!GivesWay(renderer.MaterialOf(0).shader)) return false; // spares shaping the sea
    const Mesh* mesh = renderer.Shape(view);
    return mesh && !mesh->isGround && (!IsSlight(renderer, *mesh) || IsAtCamera(view, renderer));
}

bool IsUpright(const Renderer& renderer) {
    constexpr float largest = 14; // metres from its middle
    const Bounds& bounds = renderer.WorldBounds();
    return bounds.Radius() <= largest && std::max(bounds.extents.x, bounds.extents.z) <= 1.5f * bounds.extents.y;
}

// That it belongs to. None for what is too large to be left out.
Ref<Renderer> WholeOf(Renderer& renderer) {
    Ref<Renderer> whole;
    for (Ref<SceneObject> at = renderer.object; at; at = at->Parent()) {
        const auto next = at->Get<Renderer>();
        if (next && !IsUpright(*next)) break;
        if (next) whole = next;
    }
    return whole;
}

bool Hides(const View& view, Renderer& renderer) {
    const Vector4& clearing = view.camera->clearing;
    const Vector3 sight = Vector3(clearing) - view.position;
    bool hides = false;
    AddOutline(renderer, view, [&](const Bounds& box) {
        const float share = glm::dot(box.centre - view.position, sight) / glm::dot(sight, sight);
        hides = hides || (share > 0 && box.DistanceTo(view.position + sight * share) < clearing.w / 4 * share);
    });
    return hides;
}

} // namespace

WayCleared::WayCleared(const View& view) {
    if (!view.camera || view.camera->clearing.w == 0) return;
    const Vector4& clearing = view.camera->clearing;
    for (Renderer* renderer : view.seen) {
        if (IsLeftOut(*renderer) || !IsInTheWay(view, *renderer)) continue;
        const bool isSlight = IsSlight(*renderer, *renderer->Shape(view));
        const Ref<Renderer> whole = isSlight ? Ref<Renderer>() : WholeOf(*renderer);
        if (!whole) {
            opened.push_back(renderer);
        } else if (glm::distance(whole->WorldBounds().centre, Vector3(clearing)) >= clearing.w &&
                   Hides(view, *renderer)) {
            for (const auto& part : whole->object->GetAllInChildren<Renderer>()) leftOut.push_back(part.Get());
        }
    }
}

bool WayCleared::IsLeftOut(const Renderer& renderer) const { return std::ranges::count(leftOut, &renderer) > 0; }

bool WayCleared::IsOpened(const Renderer& renderer) const { return std::ranges::count(opened, &renderer) > 0; }

} // namespace engine
