/*
 * Picks the mesh that a renderer shows: the shared asset itself while all weights are 0, or else a
 * private copy with the weighted offsets added. The setters only clear isBlended and report the
 * change; the copy is built when Formed is next asked, for drawing or for the bounds. Only the
 * unblended mesh can give way to a form for far away.
 */
#include "engine/render/mesh_renderer.h"

#include <algorithm>
#include <cmath>

#include "engine/objects/transform.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/distant_forms.h"
#include "engine/render/viewing.h"

namespace engine {

void MeshRenderer::SetMesh(Asset<Mesh> newMesh) {
    mesh = newMesh;
    isBlended = false;
    MarkReshaped();
}

void MeshRenderer::SetBlendShapeWeight(std::size_t index, float weight) {
    // An index past the end reads as 0, so setting 0 there doesn't lengthen the list.
    if (BlendShapeWeight(index) == weight) return;
    if (weights.size() <= index) weights.resize(index + 1);
    weights[index] = weight;
    isBlended = false;
    MarkReshaped();
}

const Mesh* MeshRenderer::Formed() const {
    if (!mesh || std::ranges::all_of(weights, [](float weight) { return weight == 0; })) return mesh.Get();
    if (isBlended) return blended.get();
    if (!blended) blended = std::make_unique<Mesh>();
    blended->CopyForm(*mesh);
    for (std::size_t index = 0; index < std::min(weights.size(), mesh->blendShapes.size()); ++index) {
        const auto& offsets = mesh->blendShapes[index].offsets;
        // A weight of 50 moves each vertex by half of its offset.
        const float share = weights[index] / 100;
        for (std::size_t vertex = 0; vertex < offsets.size(); ++vertex) {
            blended->vertices[vertex].position += offsets[vertex] * share;
        }
    }
    blended->Update();
    isBlended = true;
    return blended.get();
}

const Mesh* MeshRenderer::Shape(const View& view) {
    const Mesh* formed = Formed();
    if (!formed || formed == blended.get()) return formed;
    return &DistantForms::Seen(*formed, *this, view, shownFinest);
}

Bounds MeshRenderer::FindWorldBounds() const {
    const Mesh* formed = Formed();
    return formed ? formed->bounds.Moved(transform->LocalToWorld()) : Bounds{Position(), {}};
}

void MeshRenderer::Describe(TypeBuilder<MeshRenderer>& type) {
    type.Base<Renderer>();
    type.Fields<&MeshRenderer::mesh, &MeshRenderer::weights>();
}

} // namespace engine
