/*
 * Carries a rigid body's pose between its transform and Bullet. TakePlace brings in what code did
 * to the transform, BeginStep keeps the pose as the previous one, and EndStep reads the new one
 * from Bullet, so that Show can place the transform between the two. The shown pose and the seen
 * version tell code's changes from the body's own writes. Changes to pieces, mass or kind only
 * make the body outdated; Update then rebuilds the actor.
 */
#include "engine/physics/body.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>

#include "engine/math/rotations.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/transform.h"
#include "engine/physics/physics.h"
#include "engine/physics/physics_world.h"

namespace engine {
namespace {

// Code that moves a body farther than this within a step means a jump, which is not drawn as a movement.
constexpr float longestMove = 1;

// Apart by more than what reading a transform back costs.
bool Differ(float a, float b) { return std::abs(a - b) > 1e-6f * (1 + std::abs(a)); }
bool Differ(const Quaternion& a, const Quaternion& b) {
    return Differ(a.x, b.x) || Differ(a.y, b.y) || Differ(a.z, b.z) || Differ(a.w, b.w);
}

// Gives 0 for a frozen axis and 1 for a free one, to be multiplied into velocities: with only y
// frozen the result is (1, 0, 1).
btVector3 Factor(FrozenAxes frozen, FrozenAxes x, FrozenAxes y, FrozenAxes z) {
    const auto free = [frozen](FrozenAxes axis) {
        return static_cast<int>(frozen) & static_cast<int>(axis) ? 0.0f : 1.0f;
    };
    return {free(x), free(y), free(z)};
}

// The volume of the bounding box in the shape's own space, a rough measure for sharing out the
// mass.
float SizeOf(const btCollisionShape& shape) {
    btVector3 least, most;
    shape.getAabb(btTransform::getIdentity(), least, most);
    const btVector3 size = most - least;
    return size.x() * size.y() * size.z();
}

} // namespace

Body::Body(RigidBody& component) : component(component) {
    actor.body = this;
    // All three poses start alike, so there is no movement to draw yet, and the version is noted
    // so that the starting place does not count as a change.
    current = {component.transform->Position(), component.transform->Rotation()};
    previous = shown = current;
    seenVersion = component.transform->Version();
}

void Body::Add(Piece& piece) {
    actor.pieces.push_back(&piece);
    piece.actor = &actor;
    isStale = true;
    PhysicsWorld::Get().NoteChange();
}

void Body::Remove(Piece& piece) {
    std::erase(actor.pieces, &piece);
    // Leaves at once instead of at the next rebuild, because the actor's shape may be, or contain,
    // the one that this piece owns.
    actor.LeaveWorld();
    isStale = true;
}

btTransform Body::PlaceOfObject() const { return ToBullet(current.position, current.rotation); }

// Measured from the transform as it stands, not from the current pose: after Show it may be
// between two steps. With the object at x = 5 and the piece at 7, both unturned, the result is 2.
btTransform Body::PlaceOfPiece(const Piece& piece) const {
    const Transform& transform = *component.transform;
    return ToBullet(transform.Position(), transform.Rotation()).inverseTimes(piece.Pose());
}

void Body::NoteMoved(Piece& piece) {
    if (piece.collider.object == component.object) return;
    // Where the piece stood, as the object sees it, at the last rebuild. The tolerances below
    // absorb rounding, so that moving the whole body does not cause a rebuild.
    const btTransform known = centreOfMass * piece.inActor;
    const btTransform now = PlaceOfPiece(piece);
    const bool isSame = now.getOrigin().distance(known.getOrigin()) < 1e-3f &&
                        now.getRotation().angleShortestPath(known.getRotation()) < 1e-2f;
    if (!isSame) isStale = true;
}

void Body::Update() {
    // Comes first, because a rebuild puts the actor at the current pose.
    TakePlace();
    if (IsOutdated()) Rebuild();
}

void Body::TakePlace() {
    const Transform& transform = *component.transform;
    if (transform.Version() == seenVersion) return;
    seenVersion = transform.Version();
    const Pose before = current;
    const Pose now{transform.Position(), transform.Rotation()};
    const bool isMovement =
        PhysicsWorld::Get().isInFixedStep && glm::distance(now.position, shown.position) < longestMove;
    // The transform may stand between two poses: only the axes that code has changed are its will.
    for (int axis = 0; axis < 3; ++axis) {
        // Say the transform shows x = 2.5 on the way from 2 to 3, and code changes only y. Then x
        // does not differ from what was shown and the body keeps 3; taking the whole position
        // would throw it back to 2.5.
        if (!Differ(now.position[axis], shown.position[axis])) continue;
        current.position[axis] = now.position[axis];
        // A jump moves the previous pose along, so that nothing is drawn in between. A short move
        // within a step leaves it behind and is drawn as a movement.
        if (!isMovement) previous.position[axis] = now.position[axis];
    }
    if (Differ(now.rotation, shown.rotation)) {
        current.rotation = now.rotation;
        if (!isMovement) previous.rotation = now.rotation;
    }
    shown = now;
    if (current != before) MoveActor();
}

void Body::MoveActor() {
    // Bullet's transform is that of the centre of mass, so the object's place is converted on the
    // way in, and back again in EndStep.
    const btTransform place = PlaceOfObject() * centreOfMass;
    if (IsKinematic()) return actor.Follow(place);
    actor.object.setWorldTransform(place);
    actor.object.setInterpolationWorldTransform(place);
    actor.object.activate(true);
    if (actor.IsInWorld()) PhysicsWorld::Get().Dynamics().updateSingleAabb(&actor.object);
}

void Body::Rebuild() {
    isStale = false;
    wasKinematic = component.isKinematic;
    mass = component.mass;
    // Tells joint links that their constraints, whose frames are relative to the centre of mass,
    // must be made anew.
    ++rebuilds;
    // Must come before Combine, which frees the compound that the actor may still be using.
    actor.LeaveWorld();
    // Bullet takes a mass of 0 as immovable, so a body that is not kinematic gets at least a
    // little.
    const float weight = wasKinematic ? 0 : std::max(mass, 1e-3f);
    // Carries the weight into Combine and the inertia back out. Without pieces it stays as it is.
    btVector3 inertia(weight, weight, weight);
    btCollisionShape& shape = Combine(inertia);
    actor.object.setMassProps(weight, inertia);
    // Comes after setMassProps, which marks a body without mass as static; setting the flags anew
    // leaves a kinematic one merely kinematic.
    actor.object.setCollisionFlags(btCollisionObject::CF_CUSTOM_MATERIAL_CALLBACK |
                                   (wasKinematic ? btCollisionObject::CF_KINEMATIC_OBJECT : 0));
    const btTransform place = PlaceOfObject() * centreOfMass;
    actor.object.setWorldTransform(place);
    actor.object.setInterpolationWorldTransform(place);
    actor.object.updateInertiaTensor();
    actor.object.activate(true);
    actor.EnterWorld(shape);
}

btCollisionShape& Body::Combine(btVector3& inertia) {
    compound.reset();
    const float weight = inertia.x();
    const auto& pieces = actor.pieces;
    if (pieces.empty()) {
        centreOfMass.setIdentity();
        return none;
    }
    if (pieces.size() == 1) {
        // A single shape is used directly, with its own origin as the centre of mass.
        centreOfMass = PlaceOfPiece(*pieces[0]);
        pieces[0]->inActor.setIdentity();
        if (weight > 0) pieces[0]->shape->calculateLocalInertia(weight, inertia);
        return *pieces[0]->shape;
    }
    compound = std::make_unique<btCompoundShape>(true, static_cast<int>(pieces.size()));
    std::vector<btScalar> weights;
    btScalar whole = 0;
    for (const Piece* piece : pieces) {
        compound->addChildShape(PlaceOfPiece(*piece), piece->shape.get());
        weights.push_back(SizeOf(*piece->shape));
        whole += weights.back();
    }
    centreOfMass.setIdentity();
    // Shares the weight by volume: a weight of 3 over volumes 1 and 2 gives 1 and 2. With those
    // pieces at x = 0 and 3, the centre of mass lies at 2. A kinematic body has no weight and
    // keeps its object's place as the centre.
    for (btScalar& each : weights) each *= weight / whole;
    if (weight > 0) compound->calculatePrincipalAxisTransform(weights.data(), centreOfMass, inertia);
    for (int index = 0; index < compound->getNumChildShapes(); ++index) {
        const btTransform inActor = centreOfMass.inverseTimes(compound->getChildTransform(index));
        // The children were added in the order of the pieces, so one index serves both. The bounds
        // are left alone here and worked out once after the loop.
        compound->updateChildTransform(index, inActor, false);
        pieces[static_cast<std::size_t>(index)]->inActor = inActor;
    }
    compound->recalculateLocalAabb();
    return *compound;
}

void Body::BeginStep() {
    // Takes late changes by code first, so that the step's movement is drawn from there.
    TakePlace();
    previous = current;
}

void Body::TakeFrozenAxes() {
    const FrozenAxes frozen = component.frozenAxes;
    actor.object.setLinearFactor(
        Factor(frozen, FrozenAxes::POSITION_X, FrozenAxes::POSITION_Y, FrozenAxes::POSITION_Z));
    actor.object.setAngularFactor(
        Factor(frozen, FrozenAxes::ROTATION_X, FrozenAxes::ROTATION_Y, FrozenAxes::ROTATION_Z));
}

void Body::ApplyForces(float seconds, float shareOfWay) {
    btRigidBody& object = actor.object;
    object.setFriction(component.friction);
    if (IsKinematic()) return actor.BeginStep(shareOfWay);
    if (!object.isActive()) return;
    TakeFrozenAxes();
    // Turns the gathered forces into velocity here and clears them, so that they do not act a
    // second time.
    object.integrateVelocities(seconds);
    object.clearForces();
    btVector3 velocity = object.getLinearVelocity();
    if (component.usesGravity) velocity += ToBullet(Physics::gravity) * seconds;
    // Gravity is added as a velocity, whatever the mass. A drag of 0.5 over 0.02 seconds leaves
    // 0.99 of the speed; the lower bound of 0 keeps a very large drag from reversing it.
    object.setLinearVelocity(velocity * object.getLinearFactor() * std::max(0.0f, 1 - component.drag * seconds));
    object.setAngularVelocity(object.getAngularVelocity() * object.getAngularFactor() *
                              std::max(0.0f, 1 - component.angularDrag * seconds));
}

void Body::EndStep() {
    // A sleeping body has not moved, and a kinematic one gets its pose from its transform.
    if (IsKinematic() || !actor.object.isActive()) return;
    const btTransform place = actor.object.getWorldTransform() * centreOfMass.inverse();
    current = {FromBullet(place.getOrigin()), FromBullet(place.getRotation())};
    PhysicsWorld::Get().Dynamics().updateSingleAabb(&actor.object);
}

// A fraction of 0 shows the previous pose and 1 the current one. TakePlace has to run before it,
// or a change that code made to the transform is overwritten.
bool Body::Show(float fraction) {
    if (IsKinematic()) return false;
    Pose pose = current;
    if (fraction < 1 && previous != current) {
        pose = {glm::mix(previous.position, current.position, fraction),
                Slerp(previous.rotation, current.rotation, fraction)};
    }
    Transform& transform = *component.transform;
    if (pose == shown && transform.Version() == seenVersion) return false;
    transform.SetPose(pose.position, pose.rotation);
    // Notes the version after its own write, or TakePlace would take that for a change by code.
    seenVersion = transform.Version();
    shown = pose;
    return true;
}

} // namespace engine
