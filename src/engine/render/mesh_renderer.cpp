#include "engine/render/mesh_renderer.h"

#include "engine/objects/transform.h"
#include "engine/reflection/type_builder.h"

namespace engine {

void MeshRenderer::SetMesh(Asset<Mesh> newMesh) {
    mesh = newMesh;
    MarkReshaped();
}

Bounds MeshRenderer::FindWorldBounds() const {
    return mesh ? mesh->bounds.Moved(transform->LocalToWorld()) : Bounds{Position(), {}};
}

void MeshRenderer::Describe(TypeBuilder<MeshRenderer>& type) {
    type.Base<Renderer>();
    type.Fields<&MeshRenderer::mesh>();
}

} // namespace engine
