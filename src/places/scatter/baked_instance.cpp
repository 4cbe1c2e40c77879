/*
 * Merges many placed mesh parts into one mesh, so that a single renderer can show them.
 * AddInstance records a mesh, a part and a placement, and Bake hands the records to CombineMeshes,
 * which runs a Combiner over each. New records don't show before Bake; Reset drops them and
 * empties the mesh. HolderOf keeps one holder for each material.
 */
#include "places/scatter/baked_instance.h"

#include <algorithm>
#include <array>
#include <glm/geometric.hpp>
#include <glm/gtc/matrix_inverse.hpp>
#include <glm/gtc/matrix_transform.hpp>
#include <glm/gtc/quaternion.hpp>
#include <glm/matrix.hpp>

#include "engine/objects/transform.h"

namespace murkwell {
namespace {

// Collects faces of several meshes in one.
class Combiner {
public:
    // A negative determinant means that the placement mirrors, as a scale of (-1, 1, 1) does. The
    // inverse transpose keeps normals upright on their faces when the scale differs between axes.
    Combiner(Mesh& combined, const CombineInstance& source)
        : combined(combined),
          source(source),
          isMirrored(glm::determinant(glm::mat3(source.placement)) < 0),
          turn(glm::inverseTranspose(glm::mat3(source.placement))),
          places(source.mesh->vertices.size(), missing) {}

    void AddFaces() {
        const MeshPart& part = source.mesh->parts.at(source.part);
        // Needs three whole indices, so a remainder is left out: 7 indices give the triangles at 0
        // and 3.
        for (std::uint32_t at = part.firstIndex; at + 2 < part.firstIndex + part.indexCount; at += 3) {
            std::array corners{source.mesh->indices[at], source.mesh->indices[at + 1], source.mesh->indices[at + 2]};
            // Mirroring reverses the winding, and the swap restores it. It spares corners[2],
            // whose normal and colour Add takes for a flat face.
            if (isMirrored) std::swap(corners[0], corners[1]);
            for (const std::uint32_t corner : corners) combined.indices.push_back(Add(corner, corners[2]));
        }
    }

private:
    static constexpr std::uint32_t missing = ~0u;

    // Among smooth ones, each corner of a flat face says itself what its last one says for all.
    std::uint32_t Add(std::uint32_t corner, std::uint32_t last) {
        const bool isFlat = source.mesh->isFaceted && !combined.isFaceted;
        // Smooth corners are copied once and then shared. Flat ones get a copy for each face, as
        // one vertex may belong to faces with different normals.
        if (!isFlat && places[corner] != missing) return places[corner];
        MeshVertex vertex = source.mesh->vertices[corner];
        if (isFlat) {
            vertex.normal = source.mesh->vertices[last].normal;
            vertex.colour = source.mesh->vertices[last].colour;
        }
        vertex.position = Vector3(source.placement * Vector4(vertex.position, 1));
        // The turn also changes the length: under a scale of 2 a normal comes out half as long.
        vertex.normal = glm::normalize(turn * vertex.normal);
        combined.vertices.push_back(vertex);
        return places[corner] = static_cast<std::uint32_t>(combined.vertices.size()) - 1;
    }

    Mesh& combined;
    const CombineInstance& source;
    const bool isMirrored;
    const glm::mat3 turn;
    std::vector<std::uint32_t> places; // of its corners among the combined ones
};

} // namespace

Asset<Mesh> CombineMeshes(const std::vector<std::vector<CombineInstance>>& parts) {
    const auto combined = std::make_shared<Mesh>();
    // Must be settled before the first Combiner runs, because Add reads it. A single smooth mesh
    // makes the whole smooth.
    combined->isFaceted = std::ranges::all_of(parts, [](const auto& part) {
        return std::ranges::all_of(part, [](const CombineInstance& one) { return one.mesh->isFaceted; });
    });
    for (const auto& part : parts) {
        // Each part is a start and a count: 12 indices added after 30 give {30, 12}. An empty list
        // still gets a part, so part numbers match list numbers.
        const auto first = static_cast<std::uint32_t>(combined->indices.size());
        for (const CombineInstance& instance : part) Combiner(*combined, instance).AddFaces();
        combined->parts.push_back({first, static_cast<std::uint32_t>(combined->indices.size()) - first});
    }
    combined->Update();
    return Asset<Mesh>(combined.get());
}

BakedInstance::BakedInstance(const Ref<SceneObject>& parent, Asset<Material> material)
    : meshRenderer(SceneObject::Make("BakedInstance", parent)->Add<MeshRenderer>()), material(std::move(material)) {
    if (this->material) meshRenderer->materials = {this->material};
}

bool BakedInstance::AddInstance(const SceneObject& instance, std::size_t part) {
    const auto shown = instance.Get<MeshRenderer>();
    if (!shown || !shown->GetMesh()) return false;
    const Transform& place = *instance.transform;
    const glm::mat4 moved = glm::translate(glm::mat4(1), place.LocalPosition()) * glm::mat4_cast(place.LocalRotation());
    combineInstances.push_back({shown->GetMesh(), part, glm::scale(moved, place.LocalScale())});
    return true;
}

void BakedInstance::Bake() { meshRenderer->SetMesh(CombineMeshes({combineInstances})); }

void BakedInstance::Reset() {
    combineInstances.clear();
    meshRenderer->SetMesh(CombineMeshes({}));
    meshRenderer->transform->SetLocalPosition({0, 0, 0});
    meshRenderer->transform->SetLocalRotation({1, 0, 0, 0});
}

void BakedInstance::Destroy() {
    if (meshRenderer) DestroyNow(meshRenderer->object);
}

Asset<Material> MaterialOf(const MeshRenderer& renderer, std::size_t part) {
    const auto& materials = renderer.materials;
    // Parts beyond the last material share it: with 2 materials, part 5 takes number 1.
    return materials.empty() ? nullptr : materials[std::min(part, materials.size() - 1)];
}

BakedInstance& HolderOf(const Asset<Material>& material, std::vector<BakedInstance>& holders,
                        const Ref<SceneObject>& parent) {
    const auto found = std::ranges::find(holders, material, &BakedInstance::material);
    // Adding a holder may move the others in the vector, so a reference from an earlier call must
    // not be kept across this one.
    return found != holders.end() ? *found : holders.emplace_back(parent, material);
}

} // namespace murkwell
