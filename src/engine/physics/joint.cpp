/*
 * Enters a joint into the physics world while it is enabled; JointLink makes the constraint from
 * the fields described here.
 */
#include "engine/physics/joint.h"

#include "engine/physics/physics_world.h"
#include "engine/reflection/type_builder.h"

namespace engine {

void Joint::OnEnabled() { PhysicsWorld::Get().Add(*this); }
void Joint::OnDisabled() { PhysicsWorld::Get().Remove(*this); }

void Joint::Describe(TypeBuilder<Joint>& type) {
    type.Base<Component>();
    type.Fields<&Joint::connectedBody, &Joint::anchor, &Joint::swing>();
}

} // namespace engine
