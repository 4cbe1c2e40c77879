#pragma once

#include <string>
#include <vector>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/objects/component.h"

namespace engine {
class Material;
class MeshRenderer;
struct Bounds;
} // namespace engine

namespace murkwell {

// Marks an object that can be seen from afar, for the MeshGenerator above it.
class GeneratedMeshComponent final : public Component {
public:
    Ref<MeshRenderer> GetRenderer() const; // what it looks like at its simplest

    static void Describe(TypeBuilder<GeneratedMeshComponent>& type);
};

// Puts what is marked on its object and below it together into one mesh, which stands in for all of them from afar.
// Where nothing is marked, everything counts. That happens when the game has loaded.
class MeshGenerator final : public Component {
public:
    bool configureCullable = true;
    bool createReplacerObject = true;
    Ref<SceneObject> replacerObject; // shows the mesh

    void Generate();
    // The index of the first material with the name, or -1.
    static int Contains(const std::vector<Asset<Material>>& searchList, const std::string& searchName);

    static void Describe(TypeBuilder<MeshGenerator>& type);

private:
    std::vector<Ref<MeshRenderer>> Sources() const;
    Ref<SceneObject> MakeReplacer() const;
    void ConfigureCullable(const Bounds& whole) const;
};

} // namespace murkwell
