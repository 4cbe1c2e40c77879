/*
 * Keeps a switched-on collider and Bullet in step. Update compares a new Form with the last one:
 * if they differ, Change takes the piece out and builds its shape and place again, while a mere
 * move is passed on to the body or to the piece's own actor. A solid collider with a body lives in
 * that body's actor; triggers and colliders without a body use their own, which Follow moves and
 * BeginStep prepares for the speed with which it pushes.
 */
#include "engine/physics/piece.h"

#include <algorithm>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <glm/vector_relational.hpp>

#include "engine/objects/scene_object.h"
#include "engine/physics/body.h"
#include "engine/physics/physics_world.h"

namespace engine {
namespace {

// What code moves farther than this in a step jumps: it pushes nobody.
constexpr btScalar longestPush = 1;
int lastPiece = 0;

} // namespace

Vector3 ShapeScale(const Transform& transform) { return glm::max(transform.Scale(), 1e-4f); }

Actor::Actor() : object(btRigidBody::btRigidBodyConstructionInfo(0, nullptr, nullptr)) {
    object.setUserPointer(this);
    object.setSleepingThresholds(0.05f, 0.05f);
}

Actor::~Actor() { LeaveWorld(); }

void Actor::EnterWorld(btCollisionShape& shape) {
    LeaveWorld();
    isInWorld = true;
    object.setCollisionShape(&shape);
    // Who may meet is decided by the world's filter, not by groups.
    PhysicsWorld::Get().Dynamics().addRigidBody(&object, btBroadphaseProxy::AllFilter, btBroadphaseProxy::AllFilter);
}

void Actor::LeaveWorld() {
    if (isInWorld) PhysicsWorld::Get().Dynamics().removeRigidBody(&object);
    isInWorld = false;
}

void Actor::Follow(const btTransform& pose) {
    const bool jumps = pose.getOrigin().distance(object.getWorldTransform().getOrigin()) > longestPush;
    object.setWorldTransform(pose);
    // Bullet derives the pushing speed from the way between the two poses; with both equal, a jump
    // has none.
    if (jumps) object.setInterpolationWorldTransform(pose);
    object.forceActivationState(ACTIVE_TAG);
    object.setDeactivationTime(0);
    wasMoved = true;
    if (!hasEverMoved) {
        // The world's filter has to be asked again now that this can move, which entering anew
        // brings about; neighbours are woken first, while their manifolds exist.
        hasEverMoved = true;
        PhysicsWorld::Get().WakeNeighbours(*this);
        if (isInWorld) EnterWorld(*object.getCollisionShape());
    }
    if (isInWorld) PhysicsWorld::Get().Dynamics().updateSingleAabb(&object);
}

void Actor::BeginStep(btScalar share) {
    if (!isInWorld || !object.isActive()) return;
    const btTransform& pose = object.getWorldTransform();
    btTransform before = object.getInterpolationWorldTransform();
    // A way of 0.5 with a share of 0.2 starts at 0.4, so the step sees 0.1 and its speed fits the
    // longer time.
    before.setOrigin(pose.getOrigin().lerp(before.getOrigin(), share));
    object.setInterpolationWorldTransform(wasMoved ? before : pose);
    if (!wasMoved) {
        object.setLinearVelocity(btVector3(0, 0, 0));
        object.setAngularVelocity(btVector3(0, 0, 0));
        object.forceActivationState(ISLAND_SLEEPING);
    }
    wasMoved = false;
}

Piece::Piece(Collider& collider) : collider(collider), id(++lastPiece), actor(&own) {}

Piece::~Piece() { Leave(); }

btTransform Piece::Pose() const {
    const Transform& transform = *collider.transform;
    return ToBullet(transform.ToWorld(collider.Measure().centre), transform.Rotation());
}

Piece::Form Piece::NewForm(bool hasMoved) {
    Form now = form;
    now.measures = collider.Measure();
    now.layer = collider.object->layer;
    now.isTrigger = collider.isTrigger;
    if (hasMoved) {
        const Vector3 scale = ShapeScale(*collider.transform);
        // Differences under a thousandth keep the old scale, so rounding in the transform does not
        // rebuild the shape: 2.001 still passes for 2.
        const bool isSame = glm::all(glm::lessThan(glm::abs(scale - form.scale), form.scale * 1e-3f));
        if (!isSame) now.scale = scale;
    }
    if (hasMoved && seenParentChanges != SceneObject::parentChanges) mustFindBody = true;
    if (mustFindBody) now.body = Body::Of(collider.Body());
    mustFindBody = false;
    seenParentChanges = SceneObject::parentChanges;
    now.isConvex = now.isTrigger || (now.body && !now.body->IsKinematic());
    return now;
}

void Piece::Update() {
    const std::uint32_t version = collider.transform->Version();
    // ShapeScale never gives 0, so a zero scale marks a piece that has not been built yet or has
    // lost its body.
    const bool isNew = form.scale == Vector3(0);
    const bool hasMoved = isNew || version != seenVersion;
    seenVersion = version;
    const Form newForm = NewForm(hasMoved);
    if (isNew || newForm != form) return Change(newForm);
    if (!hasMoved || !shape) return;
    if (IsSolidPartOfBody()) {
        form.body->NoteMoved(*this);
    } else {
        own.Follow(Pose());
    }
}

void Piece::Change(const Form& newForm) {
    // Must come before form and shape are replaced: it takes the piece out of the old body, and
    // Bullet still points to the old shape.
    Leave();
    form = newForm;
    shape = collider.MakeShape(form.scale, form.isConvex);
    if (!shape) return;
    shape->setUserPointer(this);
    if (IsSolidPartOfBody()) {
        form.body->Add(*this);
        return;
    }
    inActor.setIdentity();
    own.pieces = {this};
    // Lets the filter keep a trigger from meeting its own body.
    own.body = form.body;
    own.isTrigger = form.isTrigger;
    const int response = form.isTrigger ? btCollisionObject::CF_NO_CONTACT_RESPONSE : 0;
    own.object.setCollisionFlags(btCollisionObject::CF_KINEMATIC_OBJECT |
                                 btCollisionObject::CF_CUSTOM_MATERIAL_CALLBACK | response);
    own.object.setWorldTransform(Pose());
    own.object.setInterpolationWorldTransform(Pose());
    own.EnterWorld(*shape);
}

void Piece::Leave() {
    PhysicsWorld::Get().WakeNeighbours(*actor);
    if (actor != &own) form.body->Remove(*this);
    actor = &own;
    own.LeaveWorld();
}

void Piece::LoseBody() {
    Leave();
    // The empty form makes the next Update build the piece as new.
    form = {};
    mustFindBody = true;
}

} // namespace engine
