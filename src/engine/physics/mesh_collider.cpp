/*
 * Builds the Bullet shape for a mesh, either a hull made anew at each call or a triangle surface
 * that is kept and reused until the mesh, its version, isConvex or the scale differs.
 */
#include "engine/physics/mesh_collider.h"

#include "engine/physics/shapes.h"
#include "engine/reflection/type_builder.h"

namespace engine {

std::unique_ptr<btCollisionShape> MeshCollider::MakeShape(const Vector3& scale, bool mustBeConvex) const {
    if (!mesh || mesh->indices.size() < 3) return nullptr;
    const bool isHull = isConvex || mustBeConvex;
    if (!isHull && surface && surfaceMeasures == Measure() && surfaceScale == scale) return ShapeOf(surface);
    std::vector<Vector3> corners;
    corners.reserve(mesh->vertices.size());
    for (const MeshVertex& vertex : mesh->vertices) corners.push_back(vertex.position * scale);
    if (isHull) return MakeHull(corners);
    surface = MakeSurface(corners, mesh->indices);
    surfaceMeasures = Measure();
    surfaceScale = scale;
    return ShapeOf(surface);
}

Collider::Measures MeshCollider::Measure() const {
    // The version counts as a length, so a mesh with another version yields another form in
    // Piece::Update and gets a new shape.
    const auto version = static_cast<float>(mesh ? mesh->version : 0);
    return {.lengths = {version, isConvex, 0, 0}, .mesh = mesh.Get()};
}

void MeshCollider::Describe(TypeBuilder<MeshCollider>& type) {
    type.Base<Collider>();
    type.Fields<&MeshCollider::mesh, &MeshCollider::isConvex>();
}

} // namespace engine
