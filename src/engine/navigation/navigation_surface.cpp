/*
 * Keeps the list of enabled surfaces and turns the newest one's settings, obstacle triangles and
 * marked areas into a mesh. Building waits until Current is first asked; the result is kept until
 * Build is called again or the surface is disabled.
 */
#include "engine/navigation/navigation_surface.h"

#include <algorithm>

#include "engine/navigation/navigation_mesh.h"
#include "engine/objects/scene.h"
#include "engine/objects/transform.h"
#include "engine/physics/physics.h"
#include "engine/reflection/type_builder.h"

namespace engine {
namespace {

std::vector<Ref<NavigationSurface>> surfaces; // the newest last

MarkedArea Mark(const NavigationArea& area) {
    const Vector3 centre = area.Position();
    // So tall that the area's own height hardly matters. The box follows the world's axes,
    // whatever the object's rotation.
    const Vector3 half{area.size.x * 0.5f, 1e4f, area.size.y * 0.5f};
    return {centre - half, centre + half, std::clamp(area.number, 0, 15)};
}

} // namespace

void NavigationSurface::OnEnabled() { surfaces.emplace_back(*this); }

void NavigationSurface::OnDisabled() {
    std::erase(surfaces, Ref<NavigationSurface>(*this));
    // Agents may still hold the old mesh; it goes with the last of its owners.
    mesh = nullptr;
}

void NavigationSurface::Build() {
    const float height = Position().y;
    SurfacePlan plan{.centre = Position(),
                     .size = size,
                     .agentRadius = agentRadius,
                     .draught = draught,
                     .headroom = headroom,
                     .cellSize = cellSize,
                     .obstacles = Physics::StandingTriangles(obstacles, height - draught, height + headroom),
                     .areas = {}};
    for (const auto& area : Scenes::FindAll<NavigationArea>()) plan.areas.push_back(Mark(*area));
    // A new object each time: agents compare pointers to notice that they must change over.
    mesh = std::make_shared<NavigationMesh>(plan);
}

std::shared_ptr<NavigationMesh> NavigationMesh::Current() {
    if (surfaces.empty()) return nullptr;
    NavigationSurface& surface = *surfaces.back();
    // A build that failed still leaves a NavigationMesh, an empty one, so it isn't repeated at
    // each call.
    if (!surface.mesh) surface.Build();
    return surface.mesh;
}

void NavigationSurface::Describe(TypeBuilder<NavigationSurface>& type) {
    type.Base<Component>();
    type.Fields<&NavigationSurface::size, &NavigationSurface::agentRadius, &NavigationSurface::draught,
                &NavigationSurface::headroom, &NavigationSurface::cellSize, &NavigationSurface::obstacles>();
    type.Method<&NavigationSurface::Build>("Build");
}

void NavigationArea::Describe(TypeBuilder<NavigationArea>& type) {
    type.Base<Component>();
    type.Fields<&NavigationArea::size, &NavigationArea::number>();
}

} // namespace engine
