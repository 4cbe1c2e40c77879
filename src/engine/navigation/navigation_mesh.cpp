/*
 * Answers questions about paths and places on a built mesh through a Detour query. A path search
 * first snaps both ends to polygons, then connects them; when the end can't be reached, it
 * connects the start with the nearest point that can. The static functions of Navigation pass
 * their calls on to the current mesh and return empty results without one.
 */
#include "engine/navigation/navigation_mesh.h"

#include <glm/geometric.hpp>
#include <limits>

#include "engine/navigation/navigation_surface.h"

namespace engine {
namespace {

constexpr int mostNodes = 32768;
constexpr int mostPolygons = 2048;
constexpr int mostCorners = 512;

float FlatDistance(const Vector3& a, const Vector3& b) { return glm::distance(Vector2(a.x, a.z), Vector2(b.x, b.z)); }

} // namespace

dtQueryFilter FilterFor(std::int32_t areas) {
    dtQueryFilter filter;
    // One bit per area number: 5 lets through the open surface and area 2, and -1 becomes 0xffff,
    // all sixteen.
    filter.setIncludeFlags(static_cast<unsigned short>(areas & 0xffff));
    return filter;
}

// With a radius of 1 and cells of 0.5 m, reach is 2 m. The mesh ends about a radius before an
// obstacle, so a point right beside one still counts.
NavigationMesh::NavigationMesh(const SurfacePlan& plan)
    : mesh(BuildSurface(plan)), height(plan.centre.y), reach(plan.agentRadius + 2 * plan.cellSize) {
    // A failed build leaves the mesh null and the query unprepared. Nearest then finds nothing,
    // which also ends FindPath before it uses the query.
    if (mesh) query.init(mesh.get(), mostNodes);
}

// Widens a square box eightfold until something is found: with a reach of 2 and a limit of 10, it
// tries 4 and then 10.
std::optional<MeshPlace> NavigationMesh::Nearest(const Vector3& point, float within, std::int32_t areas) {
    if (!mesh) return {};
    const dtQueryFilter filter = FilterFor(areas);
    const Vector3 centre{point.x, height, point.z};
    // Most points lie on the mesh or close to it: look there first.
    for (float span = std::min(within, 2 * reach);; span = std::min(within, span * 8)) {
        const Vector3 extents{span, 1, span};
        MeshPlace found;
        query.findNearestPoly(&centre.x, &extents.x, &filter, &found.polygon, &found.point.x);
        // The box's corners reach farther than its sides. A place out there is refused, as a
        // nearer one may lie just outside a side; a wider box then settles it.
        if (found.polygon && FlatDistance(found.point, centre) <= span) return found;
        if (span >= within) return {};
    }
}

NavigationPath NavigationMesh::FindPath(const Vector3& from, const Vector3& to, std::int32_t areas) {
    const auto start = Nearest(from, reach, areas);
    // However far away: a goal beside the mesh still gets a path, but beyond reach it counts as
    // PARTIAL.
    const auto end = Nearest(to, 1e5f, areas);
    if (!start || !end) return {};
    const dtQueryFilter filter = FilterFor(areas);
    NavigationPath path = Connect(*start, *end, filter);
    // When the goal is cut off, Detour's search returns the way to the closest polygon it got to,
    // so the last polygon tells.
    const bool isReached = !path.polygons.empty() && path.polygons.back() == end->polygon;
    if (!isReached) path = Connect(*start, NearestReachable(*start, to, filter), filter);
    const bool isGoal = isReached && FlatDistance(end->point, to) <= reach;
    path.status = isGoal ? PathStatus::COMPLETE : PathStatus::PARTIAL;
    return path;
}

NavigationPath NavigationMesh::Connect(const MeshPlace& from, const MeshPlace& to, const dtQueryFilter& filter) {
    NavigationPath path;
    path.polygons.resize(mostPolygons);
    int count = 0;
    query.findPath(from.polygon, to.polygon, &from.point.x, &to.point.x, &filter, path.polygons.data(), &count,
                   mostPolygons);
    path.polygons.resize(static_cast<std::size_t>(count));
    path.corners.resize(mostCorners);
    // Here count goes in as the number of polygons and comes back as the number of corners.
    query.findStraightPath(&from.point.x, &to.point.x, path.polygons.data(), count, &path.corners[0].x, nullptr,
                           nullptr, &count, mostCorners);
    path.corners.resize(static_cast<std::size_t>(count));
    return path;
}

MeshPlace NavigationMesh::NearestReachable(const MeshPlace& from, const Vector3& to, const dtQueryFilter& filter) {
    std::vector<dtPolyRef> reachable(mostNodes);
    int count = 0;
    query.findPolysAroundCircle(from.polygon, &from.point.x, 1e5f, &filter, reachable.data(), nullptr, nullptr, &count,
                                mostNodes);
    const Vector3 goal{to.x, height, to.z};
    // Starting with the start itself gives an answer even when the search lists nothing.
    MeshPlace nearest = from;
    for (int index = 0; index < count; ++index) {
        MeshPlace place{reachable[static_cast<std::size_t>(index)], {}};
        query.closestPointOnPoly(place.polygon, &goal.x, &place.point.x, nullptr);
        if (glm::distance(place.point, goal) < glm::distance(nearest.point, goal)) nearest = place;
    }
    return nearest;
}

std::vector<Vector3> NavigationMesh::Edges() const {
    std::vector<Vector3> ends;
    const dtNavMesh* known = mesh.get(); // tiles of a constant mesh are public
    for (int index = 0; known && index < known->getMaxTiles(); ++index) {
        // Slots without a tile have no header.
        const dtMeshTile* tile = known->getTile(index);
        for (int at = 0; tile->header && at < tile->header->polyCount; ++at) {
            const dtPoly& polygon = tile->polys[at];
            for (int side = 0; side < polygon.vertCount; ++side) {
                for (const int corner : {side, (side + 1) % polygon.vertCount}) {
                    const float* place = &tile->verts[3 * polygon.verts[corner]];
                    ends.emplace_back(place[0], place[1], place[2]);
                }
            }
        }
    }
    return ends;
}

std::vector<Vector3> Navigation::Edges() {
    const auto mesh = NavigationMesh::Current();
    return mesh ? mesh->Edges() : std::vector<Vector3>();
}

NavigationPath Navigation::FindPath(const Vector3& from, const Vector3& to, std::int32_t areas) {
    const auto mesh = NavigationMesh::Current();
    return mesh ? mesh->FindPath(from, to, areas) : NavigationPath();
}

std::optional<Vector3> Navigation::Sample(const Vector3& point, float radius, std::int32_t areas) {
    const auto mesh = NavigationMesh::Current();
    const auto place = mesh ? mesh->Nearest(point, radius, areas) : std::nullopt;
    // Nearest measures from above; this also counts height, so a point 5 m over the mesh fails
    // with a radius of 3.
    if (!place || glm::distance(place->point, point) > radius) return {};
    return place->point;
}

} // namespace engine
