#include "places/mesh_generator.h"

#include <algorithm>
#include <glm/geometric.hpp>
#include <glm/matrix.hpp>
#include <unordered_set>

#include "core/custom_debug.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/detail_levels.h"
#include "engine/render/mesh_renderer.h"
#include "places/culling_brain.h"

namespace murkwell {
namespace {

// All that is drawn with one material.
struct Layer {
    std::vector<MeshVertex> vertices;
    std::vector<std::uint32_t> indices;

    void Add(const Mesh& mesh, const MeshPart& part, const glm::mat4& placement) {
        const glm::mat3 turn = glm::transpose(glm::inverse(glm::mat3(placement)));
        std::vector<std::uint32_t> places(mesh.vertices.size(), ~0u);
        for (std::uint32_t at = part.firstIndex; at < part.firstIndex + part.indexCount; ++at) {
            std::uint32_t& place = places[mesh.indices[at]];
            if (place == ~0u) {
                place = static_cast<std::uint32_t>(vertices.size());
                MeshVertex vertex = mesh.vertices[mesh.indices[at]];
                vertex.position = Vector3(placement * Vector4(vertex.position, 1));
                vertex.normal = glm::normalize(turn * vertex.normal);
                vertices.push_back(vertex);
            }
            indices.push_back(place);
        }
    }
};

// Meshes put together in the space of one object, with one part for each material.
struct Combination {
    std::vector<Asset<Material>> materials;
    std::vector<Layer> layers;
    bool isFaceted = false;

    void Add(const MeshRenderer& renderer, const glm::mat4& toSpace) {
        const auto mesh = renderer.GetMesh();
        if (!mesh || renderer.materials.size() > mesh->parts.size()) return;
        isFaceted = isFaceted || mesh->isFaceted;
        for (std::size_t part = 0; part < mesh->parts.size(); ++part) {
            LayerOf(MaterialAt(renderer, part)).Add(*mesh, mesh->parts[part], toSpace * renderer.Placement());
        }
    }

    std::shared_ptr<Mesh> MakeMesh() const {
        auto mesh = std::make_shared<Mesh>();
        mesh->isFaceted = isFaceted;
        for (const Layer& layer : layers) {
            const auto first = static_cast<std::uint32_t>(mesh->vertices.size());
            mesh->parts.push_back(
                {static_cast<std::uint32_t>(mesh->indices.size()), static_cast<std::uint32_t>(layer.indices.size())});
            mesh->vertices.insert(mesh->vertices.end(), layer.vertices.begin(), layer.vertices.end());
            for (const std::uint32_t index : layer.indices) mesh->indices.push_back(first + index);
        }
        mesh->Update();
        return mesh;
    }

private:
    // None is the usual one.
    static Asset<Material> MaterialAt(const MeshRenderer& renderer, std::size_t part) {
        const auto& materials = renderer.materials;
        return materials.empty() ? nullptr : materials[std::min(part, materials.size() - 1)];
    }

    Layer& LayerOf(const Asset<Material>& material) {
        const int known = MeshGenerator::Contains(materials, material ? material->name : "");
        if (known >= 0) return layers[known];
        materials.push_back(material);
        return layers.emplace_back();
    }
};

// All below an object, but for what stands there in a simpler form too.
std::vector<Ref<MeshRenderer>> SimplestBelow(const SceneObject& object) {
    std::vector<Ref<MeshRenderer>> all = object.GetAllInChildren<MeshRenderer>(true);
    std::unordered_set<const Renderer*> finer;
    for (const auto& detail : object.GetAllInChildren<DetailLevels>(true)) {
        for (std::size_t level = 0; level + 1 < detail->levels.size(); ++level) {
            for (const auto& renderer : detail->levels[level].renderers) finer.insert(renderer.Get());
        }
    }
    std::erase_if(all, [&](const auto& renderer) { return finer.contains(renderer.Get()); });
    return all;
}

} // namespace

Ref<MeshRenderer> GeneratedMeshComponent::GetRenderer() const {
    const auto detail = object->GetInChildren<DetailLevels>(true);
    if (detail && !detail->levels.empty() && !detail->levels.back().renderers.empty()) {
        if (const auto simplest = detail->levels.back().renderers.front()) return simplest.As<MeshRenderer>();
    }
    return object->GetInChildren<MeshRenderer>(true);
}

int MeshGenerator::Contains(const std::vector<Asset<Material>>& searchList, const std::string& searchName) {
    const auto found = std::ranges::find_if(
        searchList, [&](const auto& material) { return (material ? material->name : "") == searchName; });
    return found == searchList.end() ? -1 : static_cast<int>(found - searchList.begin());
}

std::vector<Ref<MeshRenderer>> MeshGenerator::Sources() const {
    const auto marked = object->GetAllInChildren<GeneratedMeshComponent>(true);
    if (marked.empty()) return SimplestBelow(*object);
    std::vector<Ref<MeshRenderer>> sources;
    for (const auto& source : marked) {
        const auto renderer = source->GetRenderer();
        if (!renderer) CustomDebug::LogWarning("Renderer was null for " + source->Name());
        if (renderer) sources.push_back(renderer);
    }
    return sources;
}

void MeshGenerator::Generate() {
    Combination combination;
    const glm::mat4 toOwnSpace = glm::inverse(transform->LocalToWorld());
    for (const auto& source : Sources()) combination.Add(*source, toOwnSpace);
    const auto mesh = combination.MakeMesh();

    if (!replacerObject && createReplacerObject) replacerObject = MakeReplacer();
    if (!replacerObject) return;
    Transform& place = *replacerObject->transform;
    place.SetLocalPosition(transform->LocalPosition());
    place.SetLocalRotation(transform->LocalRotation());
    place.SetLocalScale(transform->LocalScale());
    if (const auto renderer = replacerObject->Get<MeshRenderer>()) {
        renderer->SetMesh(Asset<Mesh>(mesh.get()));
        renderer->materials = combination.materials;
    }
    if (configureCullable) ConfigureCullable(mesh->bounds.Moved(transform->LocalToWorld()));
}

Ref<SceneObject> MeshGenerator::MakeReplacer() const {
    const auto replacer = SceneObject::Make(Name() + "_replacer", object->Parent());
    replacer->SetActive(false);
    replacer->SetSiblingIndex(object->SiblingIndex() + 1);
    replacer->Add<MeshRenderer>()->castsShadow = false;
    return replacer;
}

void MeshGenerator::ConfigureCullable(const Bounds& whole) const {
    const auto cullable = object->GetOrAdd<Cullable>();
    cullable->replacerObject = replacerObject;
    cullable->sphereRadius = whole.Radius();
    cullable->sphereOffset = whole.centre - Position();
}

void GeneratedMeshComponent::Describe(TypeBuilder<GeneratedMeshComponent>& type) { type.Base<Component>(); }
void MeshGenerator::Describe(TypeBuilder<MeshGenerator>& type) {
    type.Base<Component>();
    type.Fields<&MeshGenerator::configureCullable, &MeshGenerator::createReplacerObject,
                &MeshGenerator::replacerObject>();
}

} // namespace murkwell
