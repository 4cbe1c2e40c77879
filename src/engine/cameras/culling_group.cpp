/*
 * Compares each group's spheres with what its camera sees and raises an event for those whose
 * visibility or distance band changed. Run goes through the living groups, and Watch first records
 * all new states, then tells of them. So a handler that asks IsVisible or BandOf gets this frame's
 * answer for all spheres, not just for its own.
 */
#include "engine/cameras/culling_group.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "engine/objects/lifecycle.h"
#include "engine/objects/transform.h"
#include "engine/render/viewing.h"

namespace engine {
namespace {

std::vector<CullingGroup*> allGroups;

} // namespace

CullingGroup::CullingGroup() { allGroups.push_back(this); }

CullingGroup::~CullingGroup() { Dispose(); }

void CullingGroup::Dispose() {
    std::erase(allGroups, this);
    changed.Clear();
    ++generation;
}

void CullingGroup::SetSpheres(std::vector<BoundingSphere> newSpheres) {
    spheres = std::move(newSpheres);
    states.assign(spheres.size(), {});
    isTold.assign(spheres.size(), false);
    ++generation;
}

void CullingGroup::Run() {
    // Handlers may create or dispose of groups, which changes allGroups, so the loop goes over a
    // copy.
    const std::vector<Ref<CullingGroup>> all(allGroups.begin(), allGroups.end());
    for (const auto& group : all) {
        if (group && group->camera) group->Watch();
    }
}

void CullingGroup::Watch() {
    const View view(*camera);
    const Vector3 from = reference ? reference->Position() : view.position;
    std::vector<SphereState> news;
    for (std::size_t index = 0; index < spheres.size(); ++index) {
        const auto& [centre, radius] = spheres[index];
        const float distance = glm::distance(centre, from) - radius;
        // The distance is to the sphere's surface, below 0 from inside it. With limits 10 and 20,
        // a distance of 10 gives band 0, 15 gives band 1 and 25 gives band 2.
        const auto limit = std::ranges::lower_bound(limits, distance);
        const SphereState now{index, view.Sees(centre, radius), static_cast<int>(limit - limits.begin())};
        SphereState& known = states[index];
        if (isTold[index] && now.isVisible == known.isVisible && now.band == known.band) continue;
        known = now;
        isTold[index] = true;
        news.push_back(now);
    }
    const KeepAlive watching(*this);
    const std::uint32_t watched = generation;
    for (const SphereState& state : news) {
        // A handler that calls SetSpheres or Dispose raises the generation; the rest of the news
        // is then about spheres that are gone.
        if (generation != watched || !camera) return;
        Guarded(*camera, "a culling group", [&] { changed.Raise(state); });
    }
}

} // namespace engine
