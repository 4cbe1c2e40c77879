/*
 * Blends the picture effects of enabled volumes at a place. OnEnabled and OnDisabled keep
 * enabledVolumes sorted by priority; Blend goes through it from the lowest up, weighs each volume
 * with WeightAt and moves the result towards the active effects of its profile, so that higher
 * volumes cover lower ones.
 */
#include "engine/render/volume.h"

#include <algorithm>
#include <glm/geometric.hpp>
#include <limits>

#include "engine/objects/scene_object.h"
#include "engine/physics/collider.h"
#include "engine/reflection/type_builder.h"

namespace engine {
namespace {

std::vector<Volume*> enabledVolumes;

void MoveTo(VolumeEffect& effect, const VolumeEffect& wanted, float weight) {
    const auto mix = [&](float& from, float to) { from += (to - from) * weight; };
    mix(effect.intensity, wanted.intensity);
    mix(effect.colour.r, wanted.colour.r);
    mix(effect.colour.g, wanted.colour.g);
    mix(effect.colour.b, wanted.colour.b);
}

} // namespace

// The first effect of the kind counts. The pointer leads into the vector, so it must not be kept
// while effects are added or removed.
VolumeEffect* VolumeProfile::Find(EffectKind kind) {
    const auto found = std::ranges::find(effects, kind, &VolumeEffect::kind);
    return found == effects.end() ? nullptr : &*found;
}

float Volume::WeightAt(const Vector3& place) const {
    if (isGlobal) return weight;
    float distance = std::numeric_limits<float>::infinity();
    for (const auto& component : object->Components()) {
        const auto* collider = dynamic_cast<const Collider*>(component.get());
        if (collider) distance = std::min(distance, glm::distance(collider->ClosestPoint(place), place));
    }
    // Answered first, so that a blendDistance of 0 is never divided by. Below, 1 metre of 4 turns
    // a weight of 0.8 into 0.6; without a collider the distance stays infinite and gives 0.
    if (distance == 0) return weight;
    return distance < blendDistance ? weight * (1 - distance / blendDistance) : 0;
}

std::array<VolumeEffect, effectKindCount> Volume::Blend(const Vector3& place) {
    std::array<VolumeEffect, effectKindCount> blended;
    for (const Volume* volume : enabledVolumes) {
        const float weight = volume->profile ? std::clamp(volume->WeightAt(place), 0.0f, 1.0f) : 0;
        if (weight == 0) continue;
        for (const VolumeEffect& effect : volume->profile->effects) {
            // An intensity of 0 becomes 0.5 at full weight, and a higher volume's 1 at half weight
            // then makes it 0.75.
            if (effect.isActive) MoveTo(blended[static_cast<std::size_t>(effect.kind)], effect, weight);
        }
    }
    return blended;
}

void Volume::OnEnabled() {
    // Among equals the newest goes last and covers the others. Priority is read just here, so it
    // must stay the same while the volume is enabled.
    const auto place =
        std::ranges::upper_bound(enabledVolumes, priority, {}, [](const Volume* one) { return one->priority; });
    enabledVolumes.insert(place, this);
}

void Volume::OnDisabled() { std::erase(enabledVolumes, this); }

void VolumeEffect::Describe(TypeBuilder<VolumeEffect>& type) {
    type.Fields<&VolumeEffect::kind, &VolumeEffect::isActive, &VolumeEffect::intensity, &VolumeEffect::colour>();
}

void VolumeProfile::Describe(TypeBuilder<VolumeProfile>& type) {
    type.Base<DataAsset>();
    type.Fields<&VolumeProfile::effects>();
}

void Volume::Describe(TypeBuilder<Volume>& type) {
    type.Base<Component>();
    type.Fields<&Volume::profile, &Volume::isGlobal, &Volume::blendDistance, &Volume::weight, &Volume::priority>();
}

} // namespace engine
