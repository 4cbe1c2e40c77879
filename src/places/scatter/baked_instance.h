#pragma once

#include <glm/mat4x4.hpp>
#include <vector>

#include "core/prelude.h"
#include "engine/objects/scene_object.h"
#include "engine/render/mesh_renderer.h"

namespace murkwell {

// A part of a mesh, and where it goes.
struct CombineInstance {
    Asset<Mesh> mesh;
    std::size_t part = 0;
    glm::mat4 placement{1};
};

// One mesh with a part for each of these lists.
Asset<Mesh> CombineMeshes(const std::vector<std::vector<CombineInstance>>& parts);

// Shows many things of one material as a single mesh.
class BakedInstance {
public:
    BakedInstance(const Ref<SceneObject>& parent, Asset<Material> material);

    std::size_t Size() const { return combineInstances.size(); }
    // Where it lies below its parent. False when it shows no mesh.
    bool AddInstance(const SceneObject& instance, std::size_t part = 0);
    void Bake();
    void Reset();
    void Destroy();

    Ref<MeshRenderer> meshRenderer;
    Asset<Material> material;
    std::vector<CombineInstance> combineInstances;
};

// None when the part does without.
Asset<Material> MaterialOf(const MeshRenderer& renderer, std::size_t part);
// The one for the material, which is made below the parent when it is missing.
BakedInstance& HolderOf(const Asset<Material>& material, std::vector<BakedInstance>& holders,
                        const Ref<SceneObject>& parent);

} // namespace murkwell
