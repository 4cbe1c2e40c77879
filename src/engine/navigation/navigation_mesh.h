#pragma once

#include <recastnavigation/DetourNavMeshQuery.h>

#include "engine/navigation/navigation.h"
#include "engine/navigation/surface_builder.h"

namespace engine {

struct MeshPlace {
    dtPolyRef polygon = 0;
    Vector3 point{0, 0, 0};
};

// A built surface, and the questions it answers.
class NavigationMesh {
public:
    explicit NavigationMesh(const SurfacePlan& plan);
    // Of the newest surface that is switched on; made now if it has not been yet.
    static std::shared_ptr<NavigationMesh> Current();

    // None when the nearest place lies farther away than reach, seen from above.
    std::optional<MeshPlace> Nearest(const Vector3& point, float reach, std::int32_t areas);
    NavigationPath FindPath(const Vector3& from, const Vector3& to, std::int32_t areas);

    std::vector<Vector3> Edges() const;

    float Height() const { return height; }
    // So far beside the mesh a point still counts as on it.
    float Reach() const { return reach; }
    dtNavMeshQuery& Query() { return query; }

private:
    NavigationPath Connect(const MeshPlace& from, const MeshPlace& to, const dtQueryFilter& filter);
    MeshPlace NearestReachable(const MeshPlace& from, const Vector3& to, const dtQueryFilter& filter);

    std::unique_ptr<dtNavMesh, DetourDeleter> mesh;
    dtNavMeshQuery query;
    float height;
    float reach;
};

dtQueryFilter FilterFor(std::int32_t areas);

} // namespace engine
