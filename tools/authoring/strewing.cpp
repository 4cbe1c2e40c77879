/*
 * Turns what a template makes when it is instantiated into a new template beside it. Both entry
 * points make a live copy with Make, collect WrittenObjects relative to its root and hand them to
 * WriteTemplate. Strew runs the scatters and woods and writes down their items and baked meshes,
 * while Merge groups the copy's own mesh parts by material and bakes each group. AddBaked serves
 * both and writes the mesh files before the template that names them.
 */
#include "authoring/strewing.h"

#include <algorithm>
#include <glm/matrix.hpp>
#include <stdexcept>

#include "authoring/content_files.h"
#include "engine/math/random.h"
#include "engine/math/rotations.h"
#include "engine/objects/scene.h"
#include "places/scatter/place_trees.h"

using namespace engine;
using namespace murkwell;

namespace authoring {
namespace {

Ref<SceneObject> Make(const std::string& address) {
    const auto source = Assets::Get<ObjectTemplate>(address);
    if (!source) throw std::runtime_error("there is no template " + address);
    // Instances need a scene to live in, so one is made when none is active. The editing flag is
    // set before Instantiate, so it already holds when the scatters come into being, and it stays
    // set.
    if (!Scenes::Active()) Scenes::Make("Workbench");
    ObjectScatter::isEditing = true;
    return Instantiate(source);
}

// As it lies below the root.
WrittenObject Describe(const Transform& item, const SceneObject& root) {
    const Transform& whole = *root.transform;
    // Relative to the root, so that the new template can stand anywhere: an item with a scale of 6
    // under a root with 2 is written with 3.
    return {.name = item.object->name,
            .position = whole.ToLocal(item.Position()),
            .rotation = ToEuler(glm::inverse(whole.Rotation()) * item.Rotation()),
            .scale = item.Scale() / whole.Scale()};
}

void AddPlaced(const std::vector<PlacedPrefab>& placed, const SceneObject& root, std::vector<WrittenObject>& written) {
    for (const auto& [item, prefab] : placed) {
        if (!item->object->IsActiveSelf()) continue;
        const auto renderer = item->object->Get<MeshRenderer>();
        const bool isHidden = renderer && !renderer->IsEnabled();
        // The renderer is one of the two components. A hidden item with more to it, such as a
        // further component or a child, is kept and marked as hidden.
        const bool isOnlyLooks = item->object->Components().size() == 2 && item->object->ChildCount() == 0;
        if (isHidden && isOnlyLooks) continue;
        WrittenObject object = Describe(*item, root);
        object.sourceTemplate = prefab->address;
        object.isHidden = isHidden;
        written.push_back(object);
    }
}

void AddBaked(const std::vector<const BakedInstance*>& baked, const SceneObject& root, const std::string& address,
              std::vector<WrittenObject>& written) {
    if (baked.empty()) return;
    std::vector<Asset<Mesh>> meshes;
    for (const BakedInstance* one : baked) meshes.push_back(one->meshRenderer->GetMesh());
    const auto addresses = WriteMeshes(address + "_meshes", meshes);
    // Relies on WriteMeshes giving one address for each mesh, in the order they were passed.
    for (std::size_t index = 0; index < baked.size(); ++index) {
        WrittenObject object = Describe(*baked[index]->meshRenderer->transform, root);
        object.name = "Merged";
        object.mesh = addresses[index];
        if (baked[index]->material) object.material = baked[index]->material->address;
        written.push_back(object);
    }
}

} // namespace

void Strew(const std::string& address) {
    const auto root = Make(address);
    const std::string target = address + "_strewn";
    std::vector<WrittenObject> written;
    std::vector<const BakedInstance*> baked;
    for (const auto& scatter : root->GetAllInChildren<ObjectScatter>()) {
        // Seeded anew for each scatter, so that its result doesn't hang on how many random numbers
        // the ones before it drew.
        Random::Seed(static_cast<std::uint64_t>(scatter->seed));
        scatter->Refresh(true);
        AddPlaced(scatter->instancesCache, *root, written);
        // These pointers lead into the scatter's own list, which must not change until AddBaked
        // has read it below.
        for (const BakedInstance& one : scatter->bakedInstances) baked.push_back(&one);
    }
    for (const auto& woods : root->GetAllInChildren<PlaceTrees>()) {
        Random::Seed(static_cast<std::uint64_t>(woods->seed));
        AddPlaced(woods->DoPlace(), *root, written);
    }
    AddBaked(baked, *root, target, written);
    if (written.empty()) throw std::runtime_error(address + " strews nothing");
    WriteTemplate(target, root->name + " Strewn", written);
}

void Merge(const std::string& address) {
    const auto root = Make(address);
    const glm::mat4 toRoot = glm::inverse(root->transform->LocalToWorld());
    std::vector<BakedInstance> merged;
    for (const auto& renderer : root->GetAllInChildren<MeshRenderer>()) {
        if (!renderer->IsActiveAndEnabled() || !renderer->GetMesh()) continue;
        for (std::size_t part = 0; part < renderer->GetMesh()->parts.size(); ++part) {
            // Moved into the root's space, so that where the root stands doesn't matter. HolderOf
            // may add to the list, so its reference is used at once and not kept.
            HolderOf(MaterialOf(*renderer, part), merged, root)
                .combineInstances.push_back({renderer->GetMesh(), part, toRoot * renderer->transform->LocalToWorld()});
        }
    }
    if (merged.empty()) throw std::runtime_error(address + " shows no mesh");
    std::vector<const BakedInstance*> baked;
    // Pointers are taken only now that the list has stopped growing. Bake comes first, as AddBaked
    // reads the finished mesh from the renderer.
    for (BakedInstance& one : merged) {
        one.Bake();
        baked.push_back(&one);
    }
    std::vector<WrittenObject> written;
    AddBaked(baked, *root, address + "_merged", written);
    WriteTemplate(address + "_merged", root->name + " Merged", written);
}

} // namespace authoring
