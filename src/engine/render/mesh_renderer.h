#pragma once

#include "engine/render/mesh.h"
#include "engine/render/renderer.h"

namespace engine {

// Shows a mesh where its object is. The first material goes with the mesh's first part, and so on; parts without one
// take the last.
class MeshRenderer final : public Renderer {
public:
    Asset<Mesh> GetMesh() const { return mesh; }
    void SetMesh(Asset<Mesh> newMesh);

    const Mesh* Shape(const View& /*view*/) override { return mesh.Get(); }

    static void Describe(TypeBuilder<MeshRenderer>& type);

protected:
    Bounds FindWorldBounds() const override;

private:
    Asset<Mesh> mesh;
};

} // namespace engine
