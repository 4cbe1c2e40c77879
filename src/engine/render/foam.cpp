#include "engine/render/foam.h"

#include <algorithm>
#include <glm/common.hpp>
#include <glm/geometric.hpp>

#include "engine/render/particle_system.h"

namespace engine {
namespace {

float MiddleX(const Foam& patch) { return patch.middle.x; }

} // namespace

void FoamCover::Gather() {
    patches.clear();
    ParticleSystem::AddFoam(patches);
    std::ranges::sort(patches, {}, MiddleX);
    widest = 0;
    for (const Foam& patch : patches) widest = std::max(widest, patch.radius);
}

float FoamCover::At(const Vector2& place) const {
    float strength = 0;
    auto patch = std::ranges::lower_bound(patches, place.x - widest, {}, MiddleX);
    for (; patch != patches.end() && patch->middle.x < place.x + widest; ++patch) {
        const Vector2 away = (place - patch->middle) / patch->radius;
        strength += patch->strength * std::max(1 - glm::dot(away, away), 0.0f);
    }
    return std::min(strength, 1.0f);
}

} // namespace engine
