/*
 * Registers the physics components with the reflection, one line for each class; a new component
 * class needs its own line here.
 */
#include "engine/physics/types.h"

#include "engine/physics/joint.h"
#include "engine/physics/mesh_collider.h"
#include "engine/physics/physics.h"
#include "engine/reflection/type_builder.h"

namespace engine {

void AddPhysicsTypes() {
    Types::Add<RigidBody>();
    Types::Add<BoxCollider>();
    Types::Add<SphereCollider>();
    Types::Add<CapsuleCollider>();
    Types::Add<MeshCollider>();
    Types::Add<Joint>();
}

} // namespace engine
