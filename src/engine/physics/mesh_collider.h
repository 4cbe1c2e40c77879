#pragma once

#include "engine/physics/collider.h"
#include "engine/render/mesh.h"

namespace engine {

// The triangles of a mesh, or the hull around them: a trigger and a body that physics moves always use the hull.
class MeshCollider final : public Collider {
public:
    Asset<Mesh> mesh;
    bool isConvex = false;

    static void Describe(TypeBuilder<MeshCollider>& type);

private:
    std::unique_ptr<btCollisionShape> MakeShape(const Vector3& scale, bool isConvex) const override;
    Measures Measure() const override;
};

} // namespace engine
