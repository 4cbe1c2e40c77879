#include "engine/render/foam.h"

#include <algorithm>
#include <glm/common.hpp>
#include <glm/geometric.hpp>

#include "engine/render/particle_system.h"

namespace engine {

void FoamCover::Gather() {
    patches.clear();
    ParticleSystem::AddFoam(patches);
    if (patches.empty()) return;
    Vector2 low = patches.front().middle, high = low;
    for (const Foam& patch : patches) {
        low = glm::min(low, patch.middle - patch.radius);
        high = glm::max(high, patch.middle + patch.radius);
    }
    area = {low.x, low.y, high.x - low.x, high.y - low.y};
}

float FoamCover::At(const Vector2& place) const {
    if (patches.empty() || !area.Contains(place)) return 0;
    float strength = 0;
    for (const Foam& patch : patches) {
        const Vector2 away = (place - patch.middle) / patch.radius;
        strength += patch.strength * std::max(1 - glm::dot(away, away), 0.0f);
    }
    return std::min(strength, 1.0f);
}

} // namespace engine
