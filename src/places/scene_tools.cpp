/*
 * Holds three small components that share no state: one centres an object on its children, one
 * puts a body back when it is disabled, and one logs a count of particle systems. Recenter and
 * TempCount are described as methods to be called by name, while the reset runs from OnDisabled.
 */
#include "places/scene_tools.h"

#include <vector>

#include "core/custom_debug.h"
#include "engine/objects/scene.h"
#include "engine/physics/rigid_body.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/particle_system.h"

namespace murkwell {

void ObjectRecenter::Recenter() {
    const auto children = object->Children();
    // Without children the average below would divide by zero.
    if (children.empty()) return;
    std::vector<Vector3> places;
    Vector3 sum{0, 0, 0};
    // The places are noted before the parent moves, since moving it carries the children along.
    // Children at x = 2 and x = 6 bring it to 4, and the second loop then puts them back at 2 and
    // 6.
    for (const auto& child : children) sum += places.emplace_back(child->transform->Position());
    transform->SetPosition(sum / static_cast<float>(children.size()));
    for (std::size_t index = 0; index < children.size(); ++index) {
        children[index]->transform->SetPosition(places[index]);
    }
}

void RigidBodyVelocityResetter::OnDisabled() {
    if (!rigidBody) return;
    // The speed is cleared too, or the body would carry its old motion on from the restored place.
    rigidBody->SetVelocity({0, 0, 0});
    rigidBody->transform->SetLocalEulerAngles(baseRotation);
    rigidBody->transform->SetLocalPosition(basePosition);
}

void PoolRoutineRunner::TempCount() {
    const std::size_t count = Scenes::FindAll<ParticleSystem>(true).size();
    CustomDebug::Log("[PoolRoutineRunner] TempCount() " + std::to_string(count));
}

void ObjectRecenter::Describe(TypeBuilder<ObjectRecenter>& type) {
    type.Base<Component>();
    type.Method<&ObjectRecenter::Recenter>("Recenter");
}
void RigidBodyVelocityResetter::Describe(TypeBuilder<RigidBodyVelocityResetter>& type) {
    type.Base<Component>();
    type.Fields<&RigidBodyVelocityResetter::rigidBody, &RigidBodyVelocityResetter::basePosition,
                &RigidBodyVelocityResetter::baseRotation>();
}
void PoolRoutineRunner::Describe(TypeBuilder<PoolRoutineRunner>& type) {
    type.Base<Component>();
    type.Method<&PoolRoutineRunner::TempCount>("TempCount");
}

} // namespace murkwell
