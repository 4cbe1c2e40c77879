/*
 * Joins many meshes into one simplified mesh that can replace them from afar. Generate() gathers
 * the renderers through Sources(), and Combination simplifies their meshes and sorts the parts by
 * material, all in the space of the generator's own object. The result goes to a replacer object
 * with the same local placement, and a Cullable is told of it together with a sphere around the
 * whole.
 */
#include "places/mesh_generator.h"

#include <algorithm>
#include <glm/matrix.hpp>
#include <unordered_map>
#include <unordered_set>

#include "core/custom_debug.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/detail_levels.h"
#include "engine/render/mesh_renderer.h"
#include "places/culling_brain.h"
#include "places/scatter/baked_instance.h"

namespace murkwell {
namespace {

// Flags turn around their pole, and lamps shine from where they are: both are lost in a common mesh.
bool LooksForItsObject(const Material& material) {
    return material.HasKeyword("WAVING") || material.shader == "halo" || material.shader == "gleam";
}

// What goes together in the space of one object, with a list for each material.
struct Combination {
    std::vector<Asset<Material>> materials;
    std::vector<std::vector<CombineInstance>> parts;

    void Add(const MeshRenderer& renderer, const glm::mat4& toSpace) {
        const auto mesh = FromAfar(renderer.GetMesh());
        // With more materials than mesh parts the two can't be matched by index, so the whole
        // renderer is left out.
        if (!mesh || renderer.materials.size() > mesh->parts.size()) return;
        for (std::size_t part = 0; part < mesh->parts.size(); ++part) {
            const auto material = MaterialOf(renderer, part);
            if (material && LooksForItsObject(*material)) continue;
            // Read from right to left: the placement takes the part into the world, and toSpace
            // takes it from there into the common space.
            PartOf(material).push_back({mesh, part, toSpace * renderer.Placement()});
        }
    }

private:
    // Simplifies each mesh once and keeps the result, so renderers that share a mesh share its
    // simple form too. A null mesh comes back as null.
    const Asset<Mesh>& FromAfar(const Asset<Mesh>& mesh) {
        constexpr float finest = 1.2f; // metres that can be told apart from where they are shown
        auto& form = forms[mesh.Get()];
        if (mesh && !form) form = Asset<Mesh>(std::make_shared<Mesh>(mesh->FromAfar(finest)).get());
        return form;
    }

    // Materials count as the same when their names match, and a missing one goes by the empty
    // name. Both lists grow together, so parts[i] belongs to materials[i]. The reference holds
    // only until another list is added, so it has to be used at once.
    std::vector<CombineInstance>& PartOf(const Asset<Material>& material) {
        const int known = MeshGenerator::Contains(materials, material ? material->name : "");
        if (known >= 0) return parts[known];
        materials.push_back(material);
        return parts.emplace_back();
    }

    std::unordered_map<const Mesh*, Asset<Mesh>> forms;
};

// All below an object, but for what stands there in a simpler form too.
std::vector<Ref<MeshRenderer>> SimplestBelow(const SceneObject& object) {
    std::vector<Ref<MeshRenderer>> all = object.GetAllInChildren<MeshRenderer>(true);
    std::unordered_set<const Renderer*> finer;
    for (const auto& detail : object.GetAllInChildren<DetailLevels>(true)) {
        // The last level is the simplest and is spared: of three levels, 0 and 1 count as finer.
        // Adding 1 to the level, rather than taking it from the size, keeps an empty list from
        // wrapping round.
        for (std::size_t level = 0; level + 1 < detail->levels.size(); ++level) {
            for (const auto& renderer : detail->levels[level].renderers) finer.insert(renderer.Get());
        }
    }
    std::erase_if(all, [&](const auto& renderer) { return finer.contains(renderer.Get()); });
    return all;
}

} // namespace

// Takes the first renderer of the last detail level. Without levels, or where that one is empty or
// null, it falls back to a mesh renderer found on the object or below it.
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
        // A marked object without a renderer is reported and passed over, as Generate()
        // dereferences every source.
        if (!renderer) CustomDebug::LogWarning("Renderer was null for " + source->Name());
        if (renderer) sources.push_back(renderer);
    }
    return sources;
}

void MeshGenerator::Generate() {
    Combination combination;
    // The mesh is built in this object's own space, which is why the replacer can take over its
    // local position, rotation and scale below.
    const glm::mat4 toOwnSpace = glm::inverse(transform->LocalToWorld());
    for (const auto& source : Sources()) combination.Add(*source, toOwnSpace);
    const auto mesh = CombineMeshes(combination.parts);

    // A replacer that was set beforehand or made by an earlier call is used again. Without one,
    // and without leave to make one, neither the placement nor the Cullable is touched.
    if (!replacerObject && createReplacerObject) replacerObject = MakeReplacer();
    if (!replacerObject) return;
    Transform& place = *replacerObject->transform;
    place.SetLocalPosition(transform->LocalPosition());
    place.SetLocalRotation(transform->LocalRotation());
    place.SetLocalScale(transform->LocalScale());
    if (const auto renderer = replacerObject->Get<MeshRenderer>()) {
        renderer->SetMesh(mesh);
        // In the order of the part lists that went into the mesh, so each part keeps its own
        // material.
        renderer->materials = combination.materials;
    }
    if (configureCullable) ConfigureCullable(mesh->bounds.Moved(transform->LocalToWorld()));
}

// Makes the replacer next to this object under the same parent, so that equal local values put
// both in the same place. It starts inactive and thus doesn't show on top of what it replaces.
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
    // Measured from this object in world axes: a centre at (10, 2, 0) and an object at (8, 0, 0)
    // give (2, 2, 0).
    cullable->sphereOffset = whole.centre - Position();
}

void GeneratedMeshComponent::Describe(TypeBuilder<GeneratedMeshComponent>& type) { type.Base<Component>(); }
void MeshGenerator::Describe(TypeBuilder<MeshGenerator>& type) {
    type.Base<Component>();
    type.Fields<&MeshGenerator::configureCullable, &MeshGenerator::createReplacerObject,
                &MeshGenerator::replacerObject>();
}

} // namespace murkwell
