/*
 * Picks one of the virtual cameras below its object each time it is asked, and hands that one back
 * in place of itself. The choice is kept between calls and changes only when its view is blocked
 * or it is no longer active; without any candidates the camera shows itself.
 */
#include "engine/cameras/best_shot_camera.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "engine/objects/scene_object.h"
#include "engine/physics/physics.h"
#include "engine/reflection/type_builder.h"

namespace engine {

void BestShotCamera::OnDisabled() {
    VirtualCamera::OnDisabled();
    // Once enabled again, it chooses afresh by priority.
    chosen = nullptr;
}

VirtualCamera& BestShotCamera::Shown(float seconds) {
    auto shots = object->GetAllInChildren<VirtualCamera>();
    std::erase_if(shots, [&](const auto& shot) { return shot == Ref<VirtualCamera>(this) || !shot->IsEnabled(); });
    if (shots.empty()) return *this;
    std::ranges::stable_sort(shots, std::greater(), [](const auto& shot) { return shot->priority; });
    // All of them move before the first test, since IsClear judges them by where they stand now.
    for (const auto& shot : shots) shot->Move(seconds);
    const bool isStillThere = chosen && chosen->IsActiveAndEnabled();
    if (isStillThere && IsClear(*chosen)) return *chosen;
    const auto best = std::ranges::find_if(shots, [&](const auto& shot) { return IsClear(*shot); });
    if (best != shots.end()) {
        chosen = *best;
    } else if (!isStillThere) {
        // With every view blocked, a choice that is still active stays; otherwise the highest
        // priority wins, so chosen is set from here on.
        chosen = shots.front();
    }
    return *chosen;
}

bool BestShotCamera::IsClear(const VirtualCamera& shot) const {
    if (!shot.lookAt) return true;
    const Vector3 way = shot.lookAt->Position() - shot.Position();
    const float length = glm::length(way);
    if (length == 0) return true;
    const auto hit = Physics::Cast({shot.Position(), way, length, blockingLayers, false});
    // Hitting a part of the target, or something that the target is a part of, doesn't count as
    // blocked.
    return !hit || hit->collider->object->IsBelow(*shot.lookAt->object) ||
           shot.lookAt->object->IsBelow(*hit->collider->object);
}

void BestShotCamera::Describe(TypeBuilder<BestShotCamera>& type) {
    type.Base<VirtualCamera>();
    type.Fields<&BestShotCamera::blockingLayers>();
}

} // namespace engine
