#pragma once

#include "engine/physics/collider.h"
#include "engine/render/mesh.h"

namespace engine {

class Surface;

// The triangles of a mesh, or the hull around them: a trigger and a body that physics moves always use the hull.
class MeshCollider final : public Collider {
public:
    Asset<Mesh> mesh;
    bool isConvex = false;

    static void Describe(TypeBuilder<MeshCollider>& type);

private:
    std::unique_ptr<btCollisionShape> MakeShape(const Vector3& scale, bool isConvex) const override;
    Measures Measure() const override;

    // Kept while it is switched off, so that whole lands can come and go while the game runs.
    mutable std::shared_ptr<Surface> surface;
    mutable Measures surfaceMeasures;
    mutable Vector3 surfaceScale{0, 0, 0};
};

} // namespace engine
