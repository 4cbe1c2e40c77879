#pragma once

#include <memory>

#include "engine/render/mesh.h"
#include "engine/render/renderer.h"

namespace engine {

// Shows a mesh where its object is. The first material goes with the mesh's first part, and so on; parts without one
// take the last.
class MeshRenderer final : public Renderer {
public:
    Asset<Mesh> GetMesh() const { return mesh; }
    void SetMesh(Asset<Mesh> newMesh);

    // How much of the mesh's other forms is mixed in, from 0 to 100.
    float BlendShapeWeight(std::size_t index) const { return index < weights.size() ? weights[index] : 0; }
    void SetBlendShapeWeight(std::size_t index, float weight);

    const Mesh* Shape(const View& view) override;

    static void Describe(TypeBuilder<MeshRenderer>& type);

protected:
    Bounds FindWorldBounds() const override;

private:
    const Mesh* Formed() const; // with the blend shapes

    Asset<Mesh> mesh;
    std::vector<float> weights;
    float shownFinest = 0; // of the last form for far away
    mutable std::unique_ptr<Mesh> blended;
    mutable bool isBlended = false; // as the weights say
};

} // namespace engine
