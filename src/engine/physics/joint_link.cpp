/*
 * Keeps a Bullet constraint in step with a joint and the bodies it connects. Update makes it anew
 * when a body is replaced or rebuilt, and releases it when one is missing. The anchors are kept
 * relative to the objects and converted to the centres of mass for each new constraint.
 */
#include "engine/physics/joint_link.h"

#include <glm/trigonometric.hpp>

#include "engine/objects/scene_object.h"
#include "engine/physics/physics_world.h"

namespace engine {

void JointLink::Update() {
    Body* newOwn = Body::Of(joint.object->Get<RigidBody>());
    Body* newOther = Body::Of(joint.connectedBody);
    // No connected body means the world, but one that is set and switched off leaves the joint
    // without a constraint.
    const bool isComplete = newOwn && newOwn != newOther && (newOther || !joint.connectedBody);
    if (!isComplete) return Release();
    const bool isAnother = !constraint || newOwn != own || newOther != other;
    // Each count only grows, so for the same two bodies the sum changes when either is rebuilt.
    const int rebuilds = newOwn->rebuilds + (newOther ? newOther->rebuilds : 0);
    if (!isAnother && rebuilds == seenRebuilds) return;
    Release();
    own = newOwn;
    other = newOther;
    seenRebuilds = rebuilds;
    // After a mere rebuild the old anchors stay, so the bodies keep the places in which they were
    // connected.
    if (isAnother) TakeAnchors();
    Constrain();
}

void JointLink::TakeAnchors() {
    const btTransform anchor(own->PlaceOfObject().getRotation(), ToBullet(joint.transform->ToWorld(joint.anchor)));
    inOwn = own->PlaceOfObject().inverseTimes(anchor);
    inOther = other ? other->PlaceOfObject().inverseTimes(anchor) : anchor;
}

void JointLink::Constrain() {
    const btTransform ownFrame = own->centreOfMass.inverseTimes(inOwn);
    if (other) {
        constraint = std::make_unique<btGeneric6DofSpring2Constraint>(
            other->actor.object, own->actor.object, other->centreOfMass.inverseTimes(inOther), ownFrame);
    } else {
        constraint = std::make_unique<btGeneric6DofSpring2Constraint>(own->actor.object, ownFrame);
        // The constructor takes the world's frame from where the body is now; this puts back the
        // anchor from when it was connected.
        constraint->getFrameOffsetA() = inOther;
    }
    constraint->setLinearLowerLimit({0, 0, 0});
    constraint->setLinearUpperLimit({0, 0, 0});
    for (int axis = 0; axis < 3; ++axis) {
        const float most = glm::radians(joint.swing[axis]);
        // A lower limit above the upper one leaves the axis free.
        const bool isFree = joint.swing[axis] >= 180;
        // Axes 3 to 5 are the turns. A swing of 45 allows about 0.785 radians to either side.
        constraint->setLimit(axis + 3, isFree ? 1 : -most, isFree ? -1 : most);
    }
    PhysicsWorld::Get().Dynamics().addConstraint(constraint.get(), true);
    own->actor.object.activate();
}

void JointLink::Release() {
    // The world holds a plain pointer to the constraint, so it is removed there before it is
    // freed.
    if (constraint) PhysicsWorld::Get().Dynamics().removeConstraint(constraint.get());
    constraint.reset();
    own = other = nullptr;
}

} // namespace engine
