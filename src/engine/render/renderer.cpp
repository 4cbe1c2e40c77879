/*
 * Holds what renderers share: their materials, their cached bounds and their entry in Viewing
 * while enabled. Bounds are found again only when asked for after a move or a MarkReshaped, and
 * the pose number rises in the same step.
 */
#include "engine/render/renderer.h"

#include <algorithm>

#include "engine/objects/transform.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/viewing.h"

namespace engine {

Asset<Material> Renderer::OwnMaterial(std::size_t index) {
    Asset<Material>& material = materials.at(index);
    ownMaterials.resize(materials.size());
    // A second call finds its own copy and keeps it; a material that was exchanged since is copied
    // anew.
    if (material != ownMaterials[index]) ownMaterials[index] = material = Assets::CopyOf(material);
    return material;
}

const Bounds& Renderer::WorldBounds() const {
    if (isPlaced && placedVersion == transform->Version()) return worldBounds;
    worldBounds = FindWorldBounds();
    placedVersion = transform->Version();
    isPlaced = true;
    // The counter is common to all renderers, so no two share a number.
    pose = ++lastPose;
    return worldBounds;
}

std::uint64_t Renderer::Pose() const {
    // Brings the number up to date, as it changes only there.
    WorldBounds();
    return pose;
}

glm::mat4 Renderer::Placement() const { return transform->LocalToWorld(); }

const Material& Renderer::UsualMaterial() const {
    static const Material material;
    return material;
}

const Material& Renderer::MaterialOf(std::size_t part) const {
    if (materials.empty()) return UsualMaterial();
    // Parts beyond the list take the last material: with 2 of them, part 5 uses index 1. The check
    // for an empty list must come first, or size() - 1 would wrap around.
    const auto& material = materials[std::min(part, materials.size() - 1)];
    return material ? *material : UsualMaterial();
}

const Material& PlainSpriteMaterial() {
    static const Material material = [] {
        Material made;
        made.shader = "sprite";
        return made;
    }();
    return material;
}

void Renderer::OnEnabled() { Viewing::Add(*this); }

void Renderer::OnDisabled() { Viewing::Remove(*this); }

void Renderer::Describe(TypeBuilder<Renderer>& type) {
    type.Base<Component>();
    type.Fields<&Renderer::materials, &Renderer::sortingLayer, &Renderer::sortingOrder, &Renderer::castsShadow,
                &Renderer::visibilityChanged>();
    type.Property<&Renderer::IsVisible>("IsVisible");
}

} // namespace engine
