/*
 * Passes a component's calls on to the Bullet body behind it, which it holds from OnEnabled to
 * OnDisabled. Poses, forces and torques go through Current(), which first brings the body up to
 * date with what code has changed; velocities go straight to Bullet. The pose setters write to the
 * transform, and the body follows from there. While the component is switched off, poses come from
 * the transform, velocities read as zero, and pushes or new velocities are dropped.
 */
#include "engine/physics/rigid_body.h"

#include "engine/objects/transform.h"
#include "engine/physics/physics.h"
#include "engine/physics/physics_world.h"
#include "engine/reflection/type_builder.h"

namespace engine {

void RigidBody::OnEnabled() { body = &PhysicsWorld::Get().Add(*this); }
void RigidBody::OnDisabled() {
    PhysicsWorld::Get().Remove(*body);
    body = nullptr;
}

Body* RigidBody::Current() const {
    if (!body) return nullptr;
    // An outdated body is noted before UpdateIfChanged, so that this same call already acts on it.
    // The place and the frozen axes are taken last, on the updated body.
    if (body->IsOutdated()) PhysicsWorld::Get().NoteChange();
    PhysicsWorld::Get().UpdateIfChanged();
    body->TakePlace();
    body->TakeFrozenAxes();
    return body;
}

Vector3 RigidBody::Position() const {
    const Body* current = Current();
    return current ? current->Position() : transform->Position();
}

Quaternion RigidBody::Rotation() const {
    const Body* current = Current();
    return current ? current->Rotation() : transform->Rotation();
}

void RigidBody::SetPosition(const Vector3& position) { transform->SetPosition(position); }
void RigidBody::SetRotation(const Quaternion& rotation) { transform->SetRotation(rotation); }

Vector3 RigidBody::Velocity() const { return body ? FromBullet(body->actor.object.getLinearVelocity()) : Vector3(0); }

void RigidBody::SetVelocity(const Vector3& velocity) {
    if (!body) return;
    body->actor.object.setLinearVelocity(ToBullet(velocity));
    // Bullet doesn't move a sleeping body, so a new velocity would have no effect until something
    // else woke it.
    body->actor.object.activate();
}

Vector3 RigidBody::AngularVelocity() const {
    return body ? FromBullet(body->actor.object.getAngularVelocity()) : Vector3(0);
}

void RigidBody::SetAngularVelocity(const Vector3& velocity) {
    if (!body) return;
    body->actor.object.setAngularVelocity(ToBullet(velocity));
    body->actor.object.activate();
}

void RigidBody::AddForce(const Vector3& force, ForceMode mode) {
    if (const Body* current = Current()) {
        // Pushing at the body's own origin makes the arm zero, so the force moves it without
        // turning it.
        AddForceAt(force, FromBullet(current->actor.object.getWorldTransform().getOrigin()), mode);
    }
}

void RigidBody::AddForceAt(const Vector3& force, const Vector3& point, ForceMode mode) {
    Body* current = Current();
    if (!current || isKinematic) return;
    btRigidBody& object = current->actor.object;
    // Bullet wants the point relative to the centre of mass, but along the world's axes, so only
    // the origin is subtracted.
    const btVector3 arm = ToBullet(point) - object.getWorldTransform().getOrigin();
    const bool ignoresMass = mode == ForceMode::ACCELERATION || mode == ForceMode::VELOCITY_CHANGE;
    // Bullet divides by the mass, so it is multiplied in beforehand where it shouldn't count: at
    // mass 2, an acceleration of 3 becomes a force of 6, and 6 / 2 is 3 again.
    const btVector3 push = ToBullet(force) * (ignoresMass ? object.getMass() : 1);
    object.activate();
    if (mode == ForceMode::FORCE || mode == ForceMode::ACCELERATION) {
        object.applyForce(push, arm);
    } else {
        object.applyImpulse(push, arm);
    }
}

void RigidBody::AddTorque(const Vector3& torque, ForceMode mode) {
    Body* current = Current();
    if (!current || isKinematic) return;
    btRigidBody& object = current->actor.object;
    const bool ignoresMass = mode == ForceMode::ACCELERATION || mode == ForceMode::VELOCITY_CHANGE;
    btVector3 turn = ToBullet(torque);
    // Inertia is to turning what mass is to moving. Bullet keeps its inverse, so inverting that
    // gives the factor that cancels out later.
    if (ignoresMass) turn = object.getInvInertiaTensorWorld().inverse() * turn;
    object.activate();
    if (mode == ForceMode::FORCE || mode == ForceMode::ACCELERATION) {
        object.applyTorque(turn);
    } else {
        object.applyTorqueImpulse(turn);
    }
}

void RigidBody::Describe(TypeBuilder<RigidBody>& type) {
    type.Base<Component>();
    type.Fields<&RigidBody::mass, &RigidBody::drag, &RigidBody::angularDrag, &RigidBody::friction,
                &RigidBody::usesGravity, &RigidBody::isKinematic, &RigidBody::climbs, &RigidBody::frozenAxes>();
    type.Property<&RigidBody::Velocity>("velocity");
    type.Property<&RigidBody::AngularVelocity>("angularVelocity");
}

} // namespace engine
