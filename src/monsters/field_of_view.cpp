/*
 * Looks for a target at intervals and keeps the result in TrackedObject for others to read. A
 * search gathers colliders within a radius, then tests the first by angle and by a ray against
 * obstacles. Between searches the result stands, so it can be as old as timeBetweenSearchesSec.
 */
#include "monsters/field_of_view.h"

#include <glm/geometric.hpp>

#include "engine/math/approach.h"
#include "engine/math/rotations.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/time.h"
#include "engine/physics/physics.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

void FieldOfView::OnFrame() {
    if (Time::now <= timeOfLastSearch + timeBetweenSearchesSec) return;
    timeOfLastSearch = Time::now;
    FindTarget();
}

// Only the first thing in reach is looked at.
Ref<SceneObject> FieldOfView::FindTargetForMask(LayerMask mask) const {
    std::vector<Ref<Collider>> found;
    Physics::OverlapSphere(Position(), viewRadius, mask, found);
    // An empty reference means nothing seen, and FindTarget stores that too, which is how a lost
    // target is forgotten.
    if (found.empty() || !Sees(*found.front()->transform)) return {};
    return found.front()->object;
}

bool FieldOfView::Sees(const Transform& target) const {
    const Vector3 way = target.Position() - Position();
    const Vector3 direction = Normalized(way);
    // viewAngle spans the whole cone, so half of it counts to either side: with 90, a target 44
    // degrees off passes and one at 45 does not.
    if (AngleBetween(direction, transform->Forward()) >= viewAngle / 2) return false;
    // With no distance between eye and target there is no direction to cast along, so the ray is
    // skipped and the target counts as seen.
    return direction == Vector3(0) ||
           !Physics::Cast(
               {.origin = Position(), .direction = direction, .length = glm::length(way), .layers = obstacleMask});
}

void FieldOfView::Describe(TypeBuilder<FieldOfView>& type) {
    type.Base<Component>();
    type.Fields<&FieldOfView::timeBetweenSearchesSec, &FieldOfView::viewRadius, &FieldOfView::viewAngle,
                &FieldOfView::playerMask, &FieldOfView::obstacleMask>();
    type.Property<&FieldOfView::TrackedObject>("TrackedObject");
}

} // namespace murkwell
